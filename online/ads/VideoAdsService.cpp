/*
 * Leads a rewarded video from the request to the player's gift. ShowRewardedVideo keeps the three
 * actions and asks for a load, OnAdsAdLoaded shows what has loaded, and the ending or a failure
 * picks the action to run. The banner goes through the same load, and only the placement name
 * tells the two apart. Init has to come first, because IsReady is false until the platform is
 * initialized.
 */
#include "VideoAdsService.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include "L.h"

// Callers may leave an action empty. The others run after the platform's callback has returned, so
// they can ask for the next video.
static void RunLater(const VideoAdsService::Action &action)
{
    if (action) AsyncManager::AddAction(action);
}

bool VideoAdsService::IsEnablePlatform() const
{
    const bool supported = VideoAdsPlatform::IsSupported();
    DebugHelper::L(L::F("VideoAdsService.IsSupported?: {0}", supported));
    return supported;
}

bool VideoAdsService::IsReady() const
{
    if (!IsEnablePlatform()) return false;
    const bool initialized = VideoAdsPlatform::IsInitialized();
    DebugHelper::L(L::F("VideoAdsService.isInitialized?: {0}", initialized));
    return initialized;
}

void VideoAdsService::Init()
{
    if (!IsEnablePlatform()) return;
    // The platform keeps this object as its listener, so it must live as long as answers can come.
    VideoAdsPlatform::Initialize(ThisGameID(), false, this);
    VideoAdsPlatform::SetMetaData("privacy", "mode", "none");
    IsBannerShown = false;
}

void VideoAdsService::ShowRewardedVideo(const Action &OKAction, const Action &SkipAction, const Action &NGAction)
{
    DebugHelper::L("VideoAdsService.ShowRewardedVideo");
    if (!IsReady()) return;
    // Kept before the load is asked for, since the answer finds its action in these members.
    OnReward = OKAction;
    OnSkipped = SkipAction;
    OnFailed = NGAction;
    VideoAdsPlatform::Load(GetPlacementIDVideo(), this);
}

void VideoAdsService::ShowBanner()
{
    if (IsReady() && !IsBannerShown) VideoAdsPlatform::Load(GetPlacementIDBanner(), this);
}

void VideoAdsService::HideBanner()
{
    if (!IsBannerShown) return;
    VideoAdsPlatform::HideBanner();
    IsBannerShown = false;
}

// ---- what the platform tells

void VideoAdsService::OnAdsAdLoaded(const QString &placement)
{
    DebugHelper::L(L::F("VideoAdsService.Load Success: {0}", placement));
    if (placement == GetPlacementIDBanner()) {
        VideoAdsPlatform::ShowBanner();
        // Set only when the banner has loaded, so one that failed can be asked for again.
        IsBannerShown = true;
    } else if (placement == GetPlacementIDVideo()) {
        // A loaded video plays without a further call from the game.
        VideoAdsPlatform::Show(placement, this);
    }
}

void VideoAdsService::OnAdsFailedToLoad(const QString &placement, const QString &error, const QString &message)
{
    // The placeholders put the error before the placement, as in [NO_FILL:reward].
    DebugHelper::L(L::F("VideoAdsService.Load Failed: [{1}:{0}] {2}", placement, error, message));
    RunLater(OnFailed);
}

void VideoAdsService::OnAdsShowComplete(const QString &placement, VideoAdsPlatform::Completion completion)
{
    using Completion = VideoAdsPlatform::Completion;
    // Only a completed video earns the gift; an unknown ending counts as a failure, not as a skip.
    RunLater(completion == Completion::Completed ? OnReward : completion == Completion::Skipped ? OnSkipped : OnFailed);
}

void VideoAdsService::OnAdsShowFailure(const QString &placement, const QString &error, const QString &message)
{
    DebugHelper::L(L::F("VideoAdsService.OnAdsShowFailure: [{1}:{0}] {2}", placement, error, message));
    RunLater(OnFailed);
}

void VideoAdsService::OnAdsShowStart(const QString &placement)
{
    DebugHelper::L("VideoAdsService.OnAdsShowStart: " + placement);
}
void VideoAdsService::OnAdsShowClick(const QString &placement)
{
    DebugHelper::L("VideoAdsService.OnAdsShowClick: " + placement);
}
void VideoAdsService::OnInitializationComplete() { DebugHelper::L("VideoAdsService.OnInitializationComplete"); }

void VideoAdsService::OnInitializationFailed(const QString &error, const QString &message)
{
    DebugHelper::L(L::F("VideoAdsService.OnInitializationFailed: [{0}] {1}", error, message));
}
