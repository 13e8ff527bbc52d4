#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include "Widgets.h"
#include <functional>

// Signs the player in to the device's games service, once a run, and reports to it. While signed out there is nothing
// to report, and that counts as success. Its scene object closes the loading overlay when it shows.
class PlatformLoginManager : public Behaviour, public Singleton<PlatformLoginManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using BoolAction = std::function<void(bool)>;

    WIRED_OPTIONAL(Button, btnLogin, BtnLogin);  // for a scene with a sign-in button; ours signs in at the start
    WIRED_OPTIONAL(Label, lblBtn, LblBtn);
    bool AndroidActivated = false;
    static inline bool ConnectTried = false;
    static void LoginPlatform(const BoolAction &OnEnd, bool last = false);
    static QString LoginID();  // "" when signed out
    static QString LoginIDForGSS() { return LoginID().replace('_', '-'); }
    static QString LegacyID() { return ""; }
    static bool IsEnablePlatformLogin();

    static void SendPlatformAchivement(const QString &key, double score, const BoolAction &OnEnd);  // 1000: finished
    static void SendPlatformLeaderboard(const QString &key, double score, const BoolAction &OnEnd);

    // These do nothing.
    static void SendPlatformProgress(const QString &key, double score, const BoolAction &OnEnd) {}
    static void ResetPlatformAchivement() {}
    static void _ExternalPlatformLoginGetValueGID(const QString &value) {}

    void SetVisual();

protected:
    void OnEnable() override { SetVisual(); }
};
