#pragma once
#include "Behaviour.h"
#include "Singleton.h"

// The banner below the scenes, for players who never paid. Stands in every scene that shows one: the banner goes with
// the scene, and within waitSec when the network is lost. Scenes get that much less height while it shows.
class BannerAdsManager : public Behaviour, public Singleton<BannerAdsManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double waitSec MEMBER WaitSec)

public:
    using Behaviour::Behaviour;
    static inline bool Showing = false;
    double WaitSec = 30;

    static void ShowBanner();
    static bool IsReady();
    static void HideBanner();
    static void DestroyBanner();  // turns ads off for good

protected:
    void OnStart() override { StartRoutine(WatchNetwork()); }
    void OnDestroy() override { HideBanner(); }

private:
    Routine WatchNetwork();
};
