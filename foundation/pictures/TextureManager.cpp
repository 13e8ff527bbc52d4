#include "TextureManager.h"
#include "AssetBundleManager.h"
#include "AsyncManager.h"
#include "BrackWWW.h"
#include "ContentStore.h"
#include "DeployManager.h"
#include "LoadingManager.h"
#include <QCache>

// Pictures by the key that was asked for; those not seen for long make room.
static QCache<QString, QImage> &TexturePool()
{
    static QCache<QString, QImage> pool(20 * 1024);  // kilobytes: a backdrop and a dozen figures
    return pool;
}

static bool IsPrepared()
{
    const AssetBundleManager *bundles = AssetBundleManager::Instance();
    return bundles && bundles->BundlesPrepared;
}

// Counted, not drawn: what is shown must not move the game's dice. Never 0, which stands for no request.
static int NextLoadNumber()
{
    static int last = 0;
    return last = last % 100'000'000 + 1;
}

static void Show(Picture *target, const QString &name, const QImage &picture, const QColor &color)
{
    target->SetPicture(name, picture);
    if (!target->IsBlank()) target->SetColor(color);
}

void TextureManager::SetSpriteImage(
    Picture *Target, const QString &key, const QColor &FinishColor, const BoolAction &OnEnd)
{
    const QString name = ContentStore::BareKey(key);
    if (!Target || !IsPrepared()) return AsyncManager::RunBoolReturn(OnEnd, false);
    if (!Target->IsBlank() && Target->Name() == name) {
        Target->SetColor(FinishColor);
        return AsyncManager::RunBoolReturn(OnEnd, false);
    }
    Target->SetColor(Qt::transparent);
    const TextureManager *manager = Instance();
    if (!manager || !manager->IconSprite) return AsyncManager::RunBoolReturn(OnEnd, false);
    const QImage icon = manager->IconSprite(name);
    if (!icon.isNull()) Show(Target, name, icon, FinishColor);
    else if (!name.isEmpty()) DebugHelper::W("Can not find icon @" + name);
    AsyncManager::RunBoolReturn(OnEnd, !icon.isNull());
}

void TextureManager::SetImage(Picture *Target, const QString &key, const QColor &FinishColor, const BoolAction &OnEnd)
{
    if (!IsPrepared()) return AsyncManager::RunBoolReturn(OnEnd, false);
    if (!Target) return;
    if (!Target->IsBlank() && Target->Name() == key) {
        Target->SetColor(FinishColor);
        return AsyncManager::RunBoolReturn(OnEnd, false);
    }
    Target->SetColor(Qt::transparent);
    const int number = Target->LoadNumber = NextLoadNumber();
    LoadTexture(key, [=, target = QPointer(Target)](bool loaded, const QImage &picture) {
        if (target && target->LoadNumber == number) {
            if (!loaded) return;
            Show(target, ContentStore::BareKey(key), picture, FinishColor);
        }
        AsyncManager::RunBoolReturn(OnEnd, true);
    });
}

void TextureManager::LoadTexture(const QString &key, const OnPicture &OnEnd)
{
    if (const QImage *known = TexturePool().object(key)) return OnEnd(true, QImage(*known));
    const QString bundle = key.contains('.') ? key.section('.', 0, 0) : "texture";
    AssetBundleManager::GetAsset<QImage>(bundle, ContentStore::BareKey(key), [=](bool loaded, const QImage &picture) {
        if (loaded) TexturePool().insert(key, new QImage(picture), int(picture.sizeInBytes() / 1024) + 1);
        else DebugHelper::W("TextureManager LoadTexture Failed! @" + key);
        OnEnd(loaded, picture);
    });
}

void TextureManager::LoadSprite(const QString &key, const OnPicture &OnEnd)
{
    if (!OnEnd) return;
    const TextureManager *manager = Instance();
    if (!manager || !manager->IconSprite) return OnEnd(false, {});
    if (const QImage icon = manager->IconSprite(ContentStore::BareKey(key)); !icon.isNull()) OnEnd(true, icon);
}

void TextureManager::SetImageByURL(
    Picture *Target, const QString &url, const QColor &FinishColor, const BoolAction &OnEnd)
{
    if (!Target) return AsyncManager::RunBoolReturn(OnEnd, false);
    Target->SetColor(Qt::transparent);
    const int number = Target->LoadNumber = NextLoadNumber();
    BrackWWW::Get(url)
        .SetIndicator(LoadingManager::ProgressNotifier())
        .SetTryNum(DeployManager::Values.DownloadTryNumLimitBasic)
        .DoGetTexture(
            [=, target = QPointer(Target)](const QImage &picture) {
                if (target && target->LoadNumber == number) Show(target, url, picture, FinishColor);
                AsyncManager::RunBoolReturn(OnEnd, true);
            },
            [=](const std::exception &error) {
                DebugHelper::W(error.what());
                AsyncManager::RunBoolReturn(OnEnd, false);
            });
}

void TextureManager::PrepareIconSprite(const Atlas &file)
{
    if (TextureManager *manager = Instance()) manager->IconSprite = file;
}

void TextureManager::UnloadAllResources() { TexturePool().clear(); }
