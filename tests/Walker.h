#pragma once
#include "Random.h"
#include <QMap>
#include <QQuickItem>
#include <QStringList>
#include <functional>

// A player without a plan: taps, double-taps, holds and drags whatever a finger can reach, most gladly what it has
// touched least; scrolls lists, types into fields, presses the back key, and doesn't always wait for a fade to end.
// Its draws are its own, so a seed gives the same walk through the same game.
//
//   Walker walker(7);
//   for (int i = 0; i < 1000; ++i) ASSERT_TRUE(walker.Step() && Sound()) << walker.Trail();
class Walker {
public:
    explicit Walker(quint32 seed) : dice(seed) {}

    std::function<bool(const QQuickItem *)> Avoids;  // what it never touches: ways out of the walk, quitting
    std::function<bool()> IsOver;                    // the game has quit: there is nothing to wait for
    QStringList Words;                               // typed into fields, beside its own awkward ones
    QStringList ExcusedErrors;                       // codes of the error dialogs that are no fault now

    bool Step();       // one action and a short wait; false at an error dialog or when nothing can be touched
    bool PressBack();  // the same with the back key
    bool StepOn(QQuickItem *target);  // and with something that is within reach
    bool AwaitHands();                // until no fade or overlay covers the screen; false when one stays
    int Draw(int count) { return dice.Next(0, count); }
    template<class List> auto AnyOf(const List &list) { return list[Draw(int(std::size(list)))]; }

    void Note(const QString &what, const QQuickItem *target = nullptr);
    std::string Trail() const;  // the last notes: actions, and what went wrong
    int Actions = 0;
    QMap<QString, int> Touches;  // of every kind of thing that was within its reach

    static bool Reaches(const QQuickItem *item);    // a finger could touch it now
    static QQuickItem *WayBack();                   // a button within reach that closes or cancels
    static QString PathOf(const QQuickItem *item);  // the object names down to it, as StageTest::Find takes them
    static bool IsPartOf(const QQuickItem *item, const char *qmlType);

private:
    QQuickItem *ChooseTarget();
    void Act(QQuickItem *target);
    void Fidget();
    void Touch(QQuickItem *target);
    void Drag(QPointF from);
    void TypeInto(QQuickItem *field, QPointF place);
    void TapUnlessAvoided(QPointF place);
    bool ShowsNoError();
    bool HasEnded() const { return IsOver && IsOver(); }

    SeededRandom dice;
    QStringList trail;
    QPointF lastPlace;
};
