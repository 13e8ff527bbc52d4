/*
 * Passes the banner on to HouseAds under an owner name of its own, and keeps the removal of ads as
 * a preference that counts when above 0.
 */
#include "BannerAdsPlatform.h"
#include "HouseAds.h"
#include "Preferences.h"

static constexpr auto Removed = "Ads.Removed";

bool BannerAdsPlatform::AreAdsRemoved() { return Preferences::Int(Removed) > 0; }
void BannerAdsPlatform::RemoveAds() { Preferences::Set(Removed, 1); }
void BannerAdsPlatform::ShowSmartBannerAtBottom() { HouseAds::ShowBanner("banner"); }
void BannerAdsPlatform::HideBanner() { HouseAds::HideBanner("banner"); }

void BannerAdsPlatform::Reset()
{
    Initialized = true;
    HasConsent = false;
    Preferences::Delete(Removed);
    HouseAds::Reset();
}
