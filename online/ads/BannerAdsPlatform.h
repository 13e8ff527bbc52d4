#pragma once

// The foreign service that lends the banner. This one stands in for it on machines without: HouseAds shows a strip of
// the game's own. Whoever bought the ads away keeps them away, over all starts.
class BannerAdsPlatform {
public:
    static bool IsInitialized() { return Initialized; }
    static void GrantConsent() { HasConsent = true; }
    static bool AreAdsRemoved();
    static void ShowSmartBannerAtBottom();
    static void HideBanner();
    static void DestroyBanner() { HideBanner(); }
    static void RemoveAds();  // for good; the consent stays

    // For tests.
    static inline bool Initialized = true;
    static inline bool HasConsent = false;
    static void Reset();
};
