#pragma once
#include "Random.h"
#include <QQuickItem>
#include <QStringList>
#include <functional>

// A player without a plan: taps, double-taps and holds whatever a finger can reach, scrolls lists, types into fields
// and presses the back key. Its draws are its own, so a seed gives the same walk through the same game.
//
//   Walker walker(7);
//   for (int i = 0; i < 1000; ++i) ASSERT_TRUE(walker.Step() && Sound()) << walker.Trail();
class Walker {
public:
    explicit Walker(quint32 seed) : dice(seed) {}

    std::function<bool(const QQuickItem *)> Avoids;  // what it never touches: ways out of the walk, quitting
    QStringList Words;                               // typed into fields, beside its own awkward ones

    bool Step();                // one action and a short wait; false at an error dialog or when nothing can be touched
    bool AwaitHands();          // until no fade or overlay covers the screen; false when one stays
    std::string Trail() const;  // the last actions, and what went wrong
    int Draw(int count) { return dice.Next(0, count); }

    static bool Reaches(const QQuickItem *item);    // a finger could touch it now
    static QString PathOf(const QQuickItem *item);  // the object names down to it, as StageTest::Find takes them

private:
    void Act(const QList<QQuickItem *> &targets);
    void Touch(QQuickItem *target);
    void TypeInto(QQuickItem *field, QPointF place);
    void Note(const QString &what, const QQuickItem *target = nullptr);
    QList<QQuickItem *> Targets() const;

    SeededRandom dice;
    QStringList trail;
};
