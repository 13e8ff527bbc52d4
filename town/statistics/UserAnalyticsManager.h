#pragma once
#include "Button.h"
#include "TextForUserAnalytics.h"

// The statistics panel: its figures are counted whenever it opens.
class UserAnalyticsManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    QList<QPointer<TextForUserAnalytics>> Targets;
    Q_INVOKABLE void Add(TextForUserAnalytics *figure) { Targets.append(figure); }
    WIRED(Button, btnPlatform, BtnPlatform);  // to the achievements, for those signed in

    Q_INVOKABLE void OnClickOpenPlatform() { UserData::OpenPlatformAchivement(); }

protected:
    void OnEnable() override;
};
