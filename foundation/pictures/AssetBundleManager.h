#pragma once
#include "Behaviour.h"
#include "PossStrSet.h"
#include "Singleton.h"

class QImage;
class QQmlComponent;

// The gate to everything that designers wrote. Assets are found by their bare key, the bundle's name only helps to read
// the call. They come with the program: nothing is downloaded, the labels "Prepare" and "First" always succeed.
class AssetBundleManager : public Behaviour, public Singleton<AssetBundleManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using BoolAction = std::function<void(bool)>;
    template<class T> using OnLoaded = std::function<void(bool, const T &)>;

    static constexpr auto KEY_ALL_PREPARE = "Prepare";
    static constexpr auto PP_KEY_AUTO_CLEAR_CACHE = "AB.Cache.Clear.Auto";  // 1: the last clearing failed

    bool BundlesPrepared = false;               // no picture is shown before
    static inline QString LastException;        // of the content, whatever asked for it
    static inline PossStrSet HandledException;  // by the label or asset that failed, for error reports

    void Init2(const BoolAction &OnEnd);  // answers true, a frame later
    static void Prepare(const QString &key, const BoolAction &OnEnd);

    // T is QString (a text), QByteArray, QImage (a picture) or QQmlComponent * (an object template). The answer comes
    // inside the call, except for pictures: those are read beside the game, so that no frame waits for them.
    template<class T> static void GetAsset(const QString &asset, const QString &key, const OnLoaded<T> &OnEnd);
    template<class T> static void Exist(const QString &key, const BoolAction &OnEnd);

    // Content is read anew from now on. Answers inside the call; after a failure the next start tries again.
    static void ClearCache(const Action &OnEnd, const Action &OnFailed);
    static bool NeedClearCache();

    void OnException(const std::exception &error);
    static void Reset();  // as at the start of the program (tests)

private:
    static void Fail(const QString &key, const QString &section, const QString &warning);
};
