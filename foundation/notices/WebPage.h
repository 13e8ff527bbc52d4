#pragma once
#include "Behaviour.h"
#include "PageText.h"

struct HttpReply;

// What WebViewManager lays over the game in place of a browser's view: pages of the game's own, and plain ones of the
// web as far as PageText shows them. What isn't plain leaves for the browser.
class WebPage : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title READ Title NOTIFY changed)
    Q_PROPERTY(QString body READ Body NOTIFY changed)
    Q_PROPERTY(bool loading READ IsLoading NOTIFY changed)
    Q_PROPERTY(bool followed READ HasFollowed NOTIFY changed)
    Q_PROPERTY(bool ofTheWeb READ IsOfTheWeb NOTIFY changed)
    Q_PROPERTY(double shown MEMBER Shown NOTIFY moved)

public:
    using Behaviour::Behaviour;

    QString GivenTitle;  // until the page tells its own
    double Shown = 0;    // 0 below the screen, 1 in its place

    QString Title() const;
    QString Body() const { return way.isEmpty() ? "" : way.last().Text.Body; }
    bool IsLoading() const { return !wanted.isEmpty(); }
    bool HasFollowed() const { return way.size() > 1; }  // a link: there is a page to go back to
    bool IsOfTheWeb() const;                             // a browser can open it, too

    Q_INVOKABLE void Load(const QString &address);
    Q_INVOKABLE void GoBack();  // also the back key: to the page before; from the first one it asks to close
    Q_INVOKABLE void OpenInBrowser();

signals:
    void changed();
    void moved();
    void closeAsked();
    void left(const QString &address);  // for the browser
    void failed();                      // there is no first page

protected:
    void OnUpdate() override;

private:
    struct Stop {
        QString Address;
        PageText Text;
    };
    void Show(const QString &address, const PageText &text);
    void Arrive(const HttpReply &reply);
    void Fail();

    QList<Stop> way;  // the pages that led here; this one is the last
    QString wanted;   // the address that is on its way
};
