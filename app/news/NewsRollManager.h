#pragma once
#include "Label.h"
#include "RSSNews.h"
#include "Singleton.h"

// Types one headline after another; a tap does what its tags say:
//
//   open-dialog   shows the item's text
//   open-shop, open-season, open-lab, open-mission, open-operoom   open that place of the town
//   anything else, and places that can't be reached here           asks to open the item's page in the browser
class NewsRollManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblBody, LblBody);
    double ViewSpeed = 0.1;                                         // seconds a character, as the options say
    std::shared_ptr<NewsList> list = std::make_shared<NewsList>();  // the manager's own, once that has loaded
    std::shared_ptr<RSSNews> Current;                               // on screen

    Q_INVOKABLE void OnClickNews()
    {
        if (Current) _OnClickNews(*Current);
    }
    Q_INVOKABLE void OnClickOpenList();
    void _OnClickNews(const RSSNews &target);
    void DoOpenURLThisRow(const RSSNews &target, const QString &url = "");
    void DoPopText();  // the next headline

protected:
    void OnStart() override { Load(); }

private:
    static constexpr double SecondsToNextTry = 30;
    void Load();  // until the feed has come
    void Tell(const QString &text, const QString &colour);
};
