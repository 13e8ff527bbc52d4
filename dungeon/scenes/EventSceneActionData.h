#pragma once
#include "DateTime.h"
#include "OrderedMap.h"
#include <QList>

class ExMasterData;

// One action of an event scene's answer, as designers write it: {"Type":"HealHP","Value":"30"}. Absent or unreadable
// numbers are 0.
class EventSceneActionData : public OrderedMap<QString> {
public:
    static QList<EventSceneActionData> ReadList(
        const QString &json);  // raises JsonError for what is no list of actions

    QString Body(const QString &key) const;
    double Val(const QString &key) const;
    bool Is(const QString &key) const { return Val(key) > 0; }
    DateTime Date(const QString &key) const;  // the smallest date when unreadable

    QString Type() const { return Body("Type"); }
    double Value() const { return Val("Value"); }
    double Turn() const { return Val("Turn"); }
    QString MID() const { return Body("MID"); }
    ExMasterData *ThisMaster() const;  // the row whose ID is MID
    ExMasterData *ThisParam() const;   // the effect whose ParamKey is MID
};

// Does what an action says, with the adventurer, the rooms ahead and the player's profile. Most actions leave a short
// text of their result in the run's LastMessage. An unknown type does nothing.
void RunEventSceneAction(const EventSceneActionData &action);
