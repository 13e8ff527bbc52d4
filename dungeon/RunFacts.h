#pragma once
#include "Behaviour.h"

// What the views of a run draw by themselves: the floor, the adventurer's health, and its figures at the end.
class RunFacts : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int floor MEMBER floor NOTIFY changed)
    Q_PROPERTY(double health MEMBER health NOTIFY changed)
    Q_PROPERTY(double maxHealth MEMBER maxHealth NOTIFY changed)
    Q_PROPERTY(bool burdened MEMBER burdened NOTIFY changed)
    Q_PROPERTY(QString giver MEMBER giver NOTIFY changed)  // the picture of who makes an offer; empty: the adventurer

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE static double RevivalPrice();  // in golden shards; 0 while a free revival is held
    Q_INVOKABLE QString Figure(const QString &statistic) const;
    Q_INVOKABLE QString Fate() const;      // who killed the adventurer, and with what, or the hall of fame; else empty
    Q_INVOKABLE static bool IsHonoured();  // nobody did: the run ended in the hall of fame

signals:
    void changed();

protected:
    void OnUpdate() override;

private:
    int floor = 1;
    double health = 0, maxHealth = 1;
    bool burdened = false;
    QString giver;
};
