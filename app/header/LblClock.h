#pragma once
#include "Behaviour.h"
#include "Label.h"

// The line of small signs in the header: service, version, platform, clock, battery. A tap begins a problem report.
class LblClock : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(Label, lblTarget, LblTarget);

    Q_INVOKABLE void OnClickClock();
    static void StartSendReport();  // takes the picture, then asks what happened
    static void DoSendReport(const QString &memo);
    static inline QString Unsent;  // what the player wrote, until it has arrived

protected:
    void OnEnable() override { StartRoutine(KeepTime()); }
    void OnUpdate() override;

private:
    static Routine CreateReport();
    Routine KeepTime();
    QString Status() const;
    double frameTime = 0;  // smoothed
};
