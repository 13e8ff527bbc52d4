#include "AsyncManager.h"
#include "AudioManager.h"
#include "BattlerVisualCore.h"
#include "ExMasterData.h"
#include "GOHelper.h"
#include "Label.h"
#include "Machine.h"
#include "Picture.h"
#include "QualityHelper.h"
#include "Run.h"
#include "SceneObject.h"
#include "StoredCharaData.h"
#include "TextureManager.h"
#include "Tween.h"
#include "UserData.h"
#include "WhileAlive.h"
#include <QPainter>

// ---- what is told

static QString Trimmed(const QString &text)
{
    const auto strip = [](QStringView view, QChar blank) {
        while (view.startsWith(blank)) view = view.mid(1);
        while (view.endsWith(blank)) view.chop(1);
        return view;
    };
    return strip(strip(text, ' '), QChar(0x3000)).toString();
}

void BattlerVisualCore::AddPopup(const QString &body, const QString &img)
{
    if (!SceneObject::IsActive(Object())) return;
    if (Parent && Parent->HasOpponent()) AddBattleLog(body);  // between rooms the last fight stays readable
    if (img.isEmpty() || UserData::HasStrKey(UserData::KEY_HIDE_BATTLE_ICON))
        return StockedPopList.append({Trimmed(body), ""});
    TextureManager::LoadSprite(img, [&](bool found, const QImage &) {
        if (found) StockedPopList.append({Trimmed(body), img});
    });
}

void BattlerVisualCore::AddBattleLog(const QString &body)
{
    if (Parent && Run::CurrentChara) Run::CurrentChara->AddBattleLogList(Parent->NameForLog(), body);
}

void BattlerVisualCore::TellNow()
{
    if (!StockedPopList.isEmpty()) StockedPopList.last().IsFelt = true;
}

void BattlerVisualCore::ClearAllPops()
{
    StockedPops.clear();
    if (PopupTarget) GOHelper::DespawnAllChildren(PopupTarget);
}

void BattlerVisualCore::DoActionPopup(const QString &body)
{
    const int key = ++EnemyActionPopKey;
    SceneObject::SetActive(GOEnemySkill, true);
    if (LblEnemySkill) LblEnemySkill->SetText(body);
    emit acted();
    AsyncManager::AddDelayedAction(1.5, WhileAlive(this, [this, key] {
        if (EnemyActionPopKey == key) SceneObject::SetActive(GOEnemySkill, false);
    }));
}

// ---- what is felt

static constexpr double Push = 15;  // away from the opponent: the enemy upwards, the adventurer down

void BattlerVisualCore::PushImage(double value)
{
    if (!Parent || !ImgBattler) return;
    Tween::Kill(ImgBattler);
    ImgBattler->setPosition({0, (Parent->IsEnemy ? -Push : Push) * value});
    Tween::MoveY(ImgBattler, 0, {.Duration = 1});
}

void BattlerVisualCore::ShakeFrame()
{
    const bool shakesFrame = !UserData::UseBattleShake();
    QQuickItem *shaken = shakesFrame ? GOShaker.data() : ImgBattler.data();
    if (shaken) {
        if (!shakesFrame) PushImage();
        Tween::Kill(shaken);
        if (shakesFrame) shaken->setPosition({});
        Tween::ShakePosition(shaken, 10, 100, 90, true, {.Duration = 1, .OnComplete = [=] {
                                                             if (!shakesFrame) Tween::MoveY(shaken, 0, {});
                                                         }});
    }
    if (Parent && !Parent->IsEnemy && UserData::HasStrKey(UserData::KEY_VIVE) && Machine::I().Vibrate)
        Machine::I().Vibrate();
}

// The motif of an icon as a sign of light, without its frame and its dark ground.
static QImage SignOf(const QImage &icon)
{
    constexpr int size = 256, frame = size / 8;
    QImage sign = icon.scaled(size, size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    sign.convertTo(QImage::Format_ARGB32);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            QRgb &at = reinterpret_cast<QRgb *>(sign.scanLine(y))[x];
            const int light = std::max({qRed(at), qGreen(at), qBlue(at)});
            const int heat = qRed(at) > 2 * qGreen(at) ? 2 : 1;  // red signs are seen on reddened figures, too
            const auto lit = [heat](int part) { return std::min(heat * part, 255); };
            const bool isGround = light <= 80 || std::min({x, y, size - x, size - y}) < frame;
            at = isGround ? 0 : qRgba(lit(qRed(at)), lit(qGreen(at)), lit(qBlue(at)), std::min((light - 80) * 6, 255));
        }
    QImage glow = sign.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    for (const int soft : {80, 20, 40, 80, size})
        glow = glow.scaled(soft, soft, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    QPainter painter(&glow);
    painter.setCompositionMode(QPainter::CompositionMode_Plus);
    painter.drawImage(0, 0, sign);
    return glow;
}

bool BattlerVisualCore::IsLively() { return !QualityHelper::QualityIsFast(); }

void BattlerVisualCore::Strike(const QString &icon, double weight)
{
    const bool hasSign = ImgStrike && IsLively() && !icon.isEmpty();
    if (hasSign && ImgStrike->Name() != icon) {
        const QImage image = Picture::LoadIcon(icon);
        ImgStrike->SetPicture(icon, image.isNull() ? image : SignOf(image));
    }
    emit struck(weight, hasSign);
}

void BattlerVisualCore::DisappearDieForEnemy()
{
    if (!Parent) return;
    const bool burns = IsLively() && !SceneObject::IsActive(ImgEffectPetrify);
    if (!burns && !Parent->IsEnemy) return;  // the adventurer stays where they fell
    isGone = true;
    const ExMasterData *enemy = Parent->ThisEnemy();
    if (enemy && !enemy->SlainSound().isEmpty() && !UserData::HasStrKey(UserData::KEY_SAVE_FLG_E_KILLED_SE_OFF))
        AudioManager::PlaySE(enemy->SlainSound());
    if (ImgBattler) Tween::Color(ImgBattler, "color", QColor(255, 255, 255, 0), {.Duration = 1});
}
