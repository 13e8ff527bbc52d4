#pragma once
#include <QMap>
#include <QString>

// The foreign service that lends videos and a banner. This one stands in for it on machines without: HouseAds shows an
// advertisement of the game's own, and nothing leaves the machine. Listeners are told in a later frame.
class VideoAdsPlatform {
public:
    enum class Completion { Skipped, Completed, Unknown };

    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnAdsShowFailure(const QString &placement, const QString &error, const QString &message) = 0;
        virtual void OnAdsShowStart(const QString &placement) = 0;
        virtual void OnAdsShowClick(const QString &placement) = 0;
        virtual void OnAdsShowComplete(const QString &placement, Completion completion) = 0;
        virtual void OnInitializationComplete() = 0;
        virtual void OnInitializationFailed(const QString &error, const QString &message) = 0;
        virtual void OnAdsAdLoaded(const QString &placement) = 0;
        virtual void OnAdsFailedToLoad(const QString &placement, const QString &error, const QString &message) = 0;
    };

    static bool IsSupported() { return Supported; }
    static bool IsInitialized() { return isInitialized; }
    static void Initialize(const QString &gameID, bool testMode, Listener *listener);
    static void SetMetaData(const QString &group, const QString &key, const QString &value)
    {
        MetaData[group + "." + key] = value;
    }
    static void Load(const QString &placement, Listener *listener);
    static void Show(const QString &placement, Listener *listener);
    static void ShowBanner();
    static void HideBanner();

    // What it answers. Play: the player sees the house's advertisement and decides.
    enum Answer { Play, Complete, Skip, EndOddly, FailToLoad, FailToShow };
    static inline Answer NextAnswers = Play;
    static inline bool Supported = true;
    static inline QMap<QString, QString> MetaData;
    static void Reset();

private:
    static inline bool isInitialized = false;
};
