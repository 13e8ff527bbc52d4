#pragma once
#include "Routine.h"
#include "TouchableBehavior.h"

// Plays an effect when its object appears, is clicked, or both. It still sounds when the object is gone by then.
class SoundThrower : public TouchableBehavior {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(bool autoCast MEMBER AutoCast)
    Q_PROPERTY(bool castWhenClick MEMBER CastWhenClick)
    Q_PROPERTY(float castTime MEMBER CastTime)
    Q_PROPERTY(FIXED_SOUND thisSound MEMBER ThisSound)

public:
    enum FIXED_SOUND { BLANK = 0, OK = 1 };  // play the key; play "cursor"
    Q_ENUM(FIXED_SOUND)

    using TouchableBehavior::TouchableBehavior;

    QString key;
    bool AutoCast = false;
    bool CastWhenClick = false;
    float CastTime = 0;  // game time before it sounds
    FIXED_SOUND ThisSound = BLANK;

    void OnClickEvent() override;
    void CastSound();  // after CastTime
    void DoAction();   // now

protected:
    void OnWake() override;
    void OnEnable() override;
};
