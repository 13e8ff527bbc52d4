#pragma once
#include "SceneObject.h"

// Shows an object only while a condition holds (or, with ForEnable off, while it doesn't). It looks when it is enabled,
// and the game asks all of them to look again after a change.
class ConditionEnableer : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(DATA_TYPE thisType MEMBER ThisType)
    Q_PROPERTY(bool forEnable MEMBER ForEnable)

public:
    using Behaviour::Behaviour;
    enum DATA_TYPE {
        SAVE_FAILED = 0,   // the last save
        EXIST_GIFT = 1,    // in the gift box
        ONLINE_ONLY = 2,   // a network, but not the game's service
        FULL_CONNECT = 3,  // both
        PLATFORM_ON = 4,   // signed in
        OFFLINE = 5,
        CURRENT_CHARA_LOW_DUR = 6,  // the adventurer is too frail for its floor
        CURRENT_CHARA_LOW_LVL = 7,  // or too inexperienced
        CURRENT_SEASON_PASS = 8,
        EXIST_UNSENT_PAYMENT = 9,
        USING_ADS = 10,  // a video is ready
    };
    Q_ENUM(DATA_TYPE)

    DATA_TYPE ThisType = SAVE_FAILED;
    WIRED_OPTIONAL(QQuickItem, target, Target);  // none: its own object
    bool ForEnable = true;

    static inline QList<QPointer<ConditionEnableer>> Targets;  // those enabled now
    void SetVisual();
    static void SetVisualAll();
    void SetGOActive(bool holds) { SceneObject::SetActive(Target, holds == ForEnable); }

protected:
    void OnEnable() override;
    void OnDisable() override { Targets.removeOne(this); }
};
