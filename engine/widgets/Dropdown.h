#pragma once
#include "Button.h"
#include <QStringList>

// One of several texts; a click opens the choice. `changed` tells of every new choice, except one set silently.
class Dropdown : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList options READ Options WRITE SetOptions NOTIFY optionsChanged)
    Q_PROPERTY(int index READ Index WRITE SetIndex NOTIFY indexChanged)
    Q_PROPERTY(QString chosen READ Chosen NOTIFY indexChanged)
    Q_PROPERTY(bool isOpen READ IsOpen WRITE SetOpen NOTIFY isOpenChanged)
    Q_PROPERTY(QQuickItem *overlay READ Overlay CONSTANT)

public:
    using Button::Button;

    QStringList Options() const { return options; }
    void SetOptions(const QStringList &value);  // the choice stays when there still is one at its place
    int Index() const { return index; }
    void SetIndex(int value);
    void SetIndexSilently(int value);
    QString Chosen() const { return options.value(index); }
    bool IsOpen() const { return open; }
    void SetOpen(bool value);
    QQuickItem *Overlay() const;         // above everything, where the open choice stands
    Q_INVOKABLE void Choose(int value);  // by the player, from the open choice

signals:
    void changed(int index);
    void optionsChanged();
    void indexChanged();  // for the look, also when set silently
    void isOpenChanged();

protected:
    void Click() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    bool Hold(int value);
    QStringList options;
    int index = 0;
    bool open = false;
};
