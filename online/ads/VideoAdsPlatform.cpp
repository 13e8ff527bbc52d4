/*
 * Answers like an advertising service, through the listener and from actions given to AsyncManager
 * instead of inside the call. NextAnswers is read when such an action runs, so a change made after
 * the call still counts. The listener is held as a bare pointer and must outlive its answers.
 */
#include "VideoAdsPlatform.h"
#include "AsyncManager.h"
#include "HouseAds.h"

void VideoAdsPlatform::Initialize(const QString &gameID, bool testMode, Listener *listener)
{
    // Set at once, so IsInitialized is already true before the listener is told.
    isInitialized = Supported;
    AsyncManager::AddAction([listener] {
        if (isInitialized) listener->OnInitializationComplete();
        else listener->OnInitializationFailed("UNSUPPORTED", "This device shows no videos.");
    });
}

void VideoAdsPlatform::Load(const QString &placement, Listener *listener)
{
    AsyncManager::AddAction([=] {
        if (NextAnswers == FailToLoad) listener->OnAdsFailedToLoad(placement, "NO_FILL", "There is nothing to show.");
        else listener->OnAdsAdLoaded(placement);
    });
}

void VideoAdsPlatform::Show(const QString &placement, Listener *listener)
{
    AsyncManager::AddAction([=] {
        // This failure comes without a start before it.
        if (NextAnswers == FailToShow) return listener->OnAdsShowFailure(placement, "NOT_READY", "It can't be shown.");
        listener->OnAdsShowStart(placement);
        switch (NextAnswers) {
        case Complete: return listener->OnAdsShowComplete(placement, Completion::Completed);
        case Skip: return listener->OnAdsShowComplete(placement, Completion::Skipped);
        case EndOddly: return listener->OnAdsShowComplete(placement, Completion::Unknown);
        default: break;
        }
        HouseAds::PlayVideo([=](bool toTheEnd) {
            // A video closed early, or one that had no layer to stand in, counts as skipped.
            listener->OnAdsShowComplete(placement, toTheEnd ? Completion::Completed : Completion::Skipped);
        });
    });
}

// The owner differs from the one BannerAdsPlatform uses, so hiding one banner leaves the strip up
// while the other is wanted.
void VideoAdsPlatform::ShowBanner() { HouseAds::ShowBanner("video"); }
void VideoAdsPlatform::HideBanner() { HouseAds::HideBanner("video"); }

void VideoAdsPlatform::Reset()
{
    NextAnswers = Play;
    Supported = true;
    isInitialized = false;
    MetaData.clear();
    HouseAds::Reset();
}
