/*
 * Puts the banner up only with a network, a ready platform and ads not bought away. Showing is
 * static, so all instances share it, and HideBanner does nothing without it. The watching routine
 * only takes the banner down; a new ShowBanner must bring it back.
 */
#include "BannerAdsManager.h"
#include "BannerAdsPlatform.h"
#include "BrackwellInitializer.h"
#include "DateHelper.h"

void BannerAdsManager::ShowBanner()
{
    if (!BrackwellInitializer::CanNet()) return;
    BannerAdsPlatform::GrantConsent();
    if (!IsReady()) return;
    BannerAdsPlatform::ShowSmartBannerAtBottom();
    Showing = true;
}

bool BannerAdsManager::IsReady() { return BannerAdsPlatform::IsInitialized() && !BannerAdsPlatform::AreAdsRemoved(); }

void BannerAdsManager::HideBanner()
{
    if (!Showing) return;
    BannerAdsPlatform::HideBanner();
    Showing = false;
}

void BannerAdsManager::DestroyBanner()
{
    BannerAdsPlatform::DestroyBanner();
    // From here on IsReady is false, so ShowBanner refuses.
    BannerAdsPlatform::RemoveAds();
    Showing = false;
}

Routine BannerAdsManager::WatchNetwork()
{
    while (true) {
        co_await DateHelper::GetWaitForSec(WaitSec);
        if (!BrackwellInitializer::CanNet()) HideBanner();
    }
}
