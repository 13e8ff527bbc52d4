#pragma once
#include "Label.h"
#include "UserData.h"

// One figure of the player's statistics: a count, the time played, or how complete a collection is.
class TextForUserAnalytics : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isParent MEMBER IsParent)
    Q_PROPERTY(bool useComplete MEMBER UseComplete)
    Q_PROPERTY(UserData::ANALYTICS_KEY userKey MEMBER UserKey)
    Q_PROPERTY(COMPLETE_KEY comKey MEMBER ComKey)
    Q_PROPERTY(QString prefix MEMBER Prefix)
    Q_PROPERTY(QString suffix MEMBER Suffix)
    Q_PROPERTY(float share MEMBER share NOTIFY counted)

public:
    using Behaviour::Behaviour;

    enum COMPLETE_KEY {
        COMPLETE_ALL,
        COMPLETE_ENEMY_ALL,
        COMPLETE_BOSS,
        COMPLETE_CONQUEST,
        COMPLETE_DISASTER,
        COMPLETE_SKILL,
        COMPLETE_AMULET,
        COMPLETE_FOOD,
        COMPLETE_LEGEND,
        COMPLETE_JOB
    };
    Q_ENUM(COMPLETE_KEY)

    WIRED(Label, lblTarget, LblTarget);
    bool IsParent = false;  // shows at 0 too; the others hide their object then
    bool UseComplete = false;
    UserData::ANALYTICS_KEY UserKey{};
    COMPLETE_KEY ComKey = COMPLETE_ALL;
    QString Prefix, Suffix;

    void SetValue();

signals:
    void counted();

private:
    QString Completion();
    QString Statistic();
    float share = 0;  // of a collection, 0..1
};
