#pragma once
#include "VideoAdsPlatform.h"
#include <functional>

// Videos that the player watches for a gift. Ask IsReady first: without the service nothing happens and no action runs.
// Else exactly one of the three runs, in a later frame; a late answer runs the actions given last.
class VideoAdsService : public VideoAdsPlatform::Listener {
public:
    using Action = std::function<void()>;

    QString GameIDAndroid = "cindervaults", GameIDiOS;
    QString BannerPlacementIDAndroid = "banner", BannerPlacementIDiOS;
    QString RewardVideoPlacementIDAndroid = "reward", RewardVideoPlacementIDiOS;
    Action OnReward, OnSkipped, OnFailed;
    bool IsBannerShown = false;

    void Init();  // once, at the start
    bool IsEnablePlatform() const;
    bool IsReady() const;
    QString ThisGameID() const { return GameIDAndroid; }
    QString GetPlacementIDBanner() const { return BannerPlacementIDAndroid; }
    QString GetPlacementIDVideo() const { return RewardVideoPlacementIDAndroid; }

    void ShowRewardedVideo(const Action &OKAction, const Action &SkipAction, const Action &NGAction);
    void ShowBanner();
    void HideBanner();

    void OnAdsShowFailure(const QString &placement, const QString &error, const QString &message) override;
    void OnAdsShowStart(const QString &placement) override;
    void OnAdsShowClick(const QString &placement) override;
    void OnAdsShowComplete(const QString &placement, VideoAdsPlatform::Completion completion) override;
    void OnInitializationComplete() override;
    void OnInitializationFailed(const QString &error, const QString &message) override;
    void OnAdsAdLoaded(const QString &placement) override;
    void OnAdsFailedToLoad(const QString &placement, const QString &error, const QString &message) override;
};
