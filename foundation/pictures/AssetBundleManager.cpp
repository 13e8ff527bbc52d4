#include "AssetBundleManager.h"
#include "AsyncManager.h"
#include "ContentStore.h"
#include "ErrorService.h"
#include "Frame.h"
#include "Preferences.h"
#include "ServiceHandlingManager.h"
#include "SoundClip.h"
#include "Template.h"
#include "TextFormat.h"
#include <QCoreApplication>
#include <QImage>
#include <QThreadPool>

// ---- the content as a whole

void AssetBundleManager::Init2(const BoolAction &OnEnd)
{
    try {
        ContentStore::Reload();
        ContentStore::Keys();
    } catch (const ContentError &error) {
        OnException(error);
    }
    BundlesPrepared = true;
    AsyncManager::RunBoolReturn(OnEnd, true);
}

static bool IsLabel(const QString &key) { return key == AssetBundleManager::KEY_ALL_PREPARE || key == "First"; }

static bool IsDelivered(const QString &key)
{
    using enum ContentStore::Kind;
    for (const auto kind : {Data, Picture, Icon, Sound})
        if (ContentStore::Has(key, kind)) return true;
    return false;
}

void AssetBundleManager::Prepare(const QString &key, const BoolAction &OnEnd)
{
    bool found = IsLabel(key);
    try {
        found = found || IsDelivered(key);
    } catch (const ContentError &error) {
        LastException = error.what();
    }
    if (found) {
        if (AssetBundleManager *manager = Instance()) manager->BundlesPrepared = true;
    } else {
        Fail(key, "Prepare.",
            TextFormat::Fill("Asset Prepare Error! There is no Data. :{0} :{1}", TextFormat::Texts(key, "Failed")));
    }
    AsyncManager::RunBoolReturn(OnEnd, found);
}

void AssetBundleManager::ClearCache(const Action &OnEnd, const Action &OnFailed)
{
    try {
        ContentStore::Reload();
        ContentStore::Keys();
    } catch (const ContentError &error) {
        LastException = error.what();
        DebugHelper::W("x - ClearCache.");
        Preferences::Set(PP_KEY_AUTO_CLEAR_CACHE, 1);
        Preferences::Flush();
        if (OnFailed) OnFailed();
        return;
    }
    DebugHelper::L("o - ClearCache.");
    Preferences::Delete(PP_KEY_AUTO_CLEAR_CACHE);
    Preferences::Flush();
    if (OnEnd) OnEnd();
}

bool AssetBundleManager::NeedClearCache() { return Preferences::Int(PP_KEY_AUTO_CLEAR_CACHE) > 0; }

// ---- what went wrong

void AssetBundleManager::OnException(const std::exception &error) { LastException = error.what(); }

void AssetBundleManager::Fail(const QString &key, const QString &section, const QString &warning)
{
    HandledException.Set(key, LastException);
    ServiceHandlingManager<ErrorService>::S()->SetSectionErrorHistory(section + key, LastException);
    DebugHelper::W(warning);
}

void AssetBundleManager::Reset()
{
    LastException.clear();
    HandledException = {};
}

// ---- single assets

static void Read(const QString &key, QString &text) { text = ContentStore::Text(key); }
static void Read(const QString &key, QByteArray &bytes) { bytes = ContentStore::Bytes(key); }

static void Read(const QString &key, SoundClip &clip) { clip.File = ContentStore::Path(key, ContentStore::Sound); }

static void Read(const QString &key, QQmlComponent *&made)
{
    made = Template::ByName(ContentStore::BareKey(key));
    if (!made) throw ContentError(("No template: " + key).toStdString());
}

template<class T> void AssetBundleManager::GetAsset(const QString &, const QString &key, const OnLoaded<T> &OnEnd)
{
    T asset{};
    bool found = true;
    try {
        Read(key, asset);
    } catch (const ContentError &error) {
        LastException = error.what();
        Fail(key, "GetAsset.", "GetAsset Error! There is no Data.:" + key);
        found = false;
    }
    if (OnEnd) OnEnd(found, asset);
}

// Pictures take longer to read than a frame lasts.
template<> void AssetBundleManager::GetAsset(const QString &, const QString &key, const OnLoaded<QImage> &OnEnd)
{
    const auto answer = [key, OnEnd](const QImage &picture) {
        if (picture.isNull()) Fail(key, "GetAsset.", "GetAsset Error! There is no Data.:" + key);
        if (OnEnd) OnEnd(!picture.isNull(), picture);
    };
    QString path;
    try {
        path = ContentStore::Path(key, ContentStore::Picture);
    } catch (const ContentError &error) {
        LastException = error.what();
        return answer({});
    }
    // Whatever the answer holds must be let go of by the game's own thread: it is moved there and back.
    auto back = [answer, busy = std::make_shared<Frame::Outstanding>()](const QImage &picture) mutable {
        busy.reset();
        Frame::Guard("picture", [&] { answer(picture); });
    };
    QThreadPool::globalInstance()->start([path, back = std::move(back)]() mutable {
        QImage picture(path);
        picture.setDevicePixelRatio(2);  // as the build draws them
        QMetaObject::invokeMethod(
            QCoreApplication::instance(), [picture, back = std::move(back)]() mutable { back(picture); },
            Qt::QueuedConnection);
    });
}

template<class T> void AssetBundleManager::Exist(const QString &key, const BoolAction &OnEnd)
{
    GetAsset<T>("", key, [OnEnd](bool found, const T &) {
        if (OnEnd) OnEnd(found);
    });
}

template void AssetBundleManager::GetAsset(const QString &, const QString &, const OnLoaded<QString> &);
template void AssetBundleManager::GetAsset(const QString &, const QString &, const OnLoaded<QByteArray> &);
template void AssetBundleManager::GetAsset(const QString &, const QString &, const OnLoaded<SoundClip> &);
template void AssetBundleManager::GetAsset(const QString &, const QString &, const OnLoaded<QQmlComponent *> &);
template void AssetBundleManager::Exist<QString>(const QString &, const BoolAction &);
template void AssetBundleManager::Exist<QByteArray>(const QString &, const BoolAction &);
template void AssetBundleManager::Exist<QImage>(const QString &, const BoolAction &);
template void AssetBundleManager::Exist<QQmlComponent *>(const QString &, const BoolAction &);
