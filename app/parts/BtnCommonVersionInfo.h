#pragma once
#include "Behaviour.h"
#include "Label.h"

// The version on a screen. For operators it opens a menu that gives currencies and changes the run.
class BtnCommonVersionInfo : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool inRun READ InRun NOTIFY opened)

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblVersion, LblVersion);
    WIRED(QQuickItem, goMenu, GOMenu);  // above everything while it is open
    bool DevMenu = false;               // it is open

    double gainval = 0;  // what the menu's fields hold
    int gotoflr = 0;
    QString newevemid, newstate;
    int stval = 0;

    Q_INVOKABLE void DoAction();
    Q_INVOKABLE void GainCurrencies(const QString &amount);
    Q_INVOKABLE void GoToFloor(const QString &floor);
    Q_INVOKABLE void PutEvent(const QString &id);  // in every room ahead
    Q_INVOKABLE void EarnPassive(const QString &id, const QString &amount);
    Q_INVOKABLE void Close();

signals:
    void opened();

protected:
    void OnEnable() override;

private:
    static bool InRun();  // an adventurer is in the dungeon
};
