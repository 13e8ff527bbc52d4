#include "AsyncManager.h"
#include "AudioManager.h"
#include "BattlerVisualCore.h"
#include "ExMasterData.h"
#include "GOHelper.h"
#include "Label.h"
#include "Machine.h"
#include "Picture.h"
#include "Run.h"
#include "SceneObject.h"
#include "StoredCharaData.h"
#include "TextureManager.h"
#include "Tween.h"
#include "UserData.h"
#include "WhileAlive.h"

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
    emit struck();
    if (Parent && !Parent->IsEnemy && UserData::HasStrKey(UserData::KEY_VIVE) && Machine::I().Vibrate)
        Machine::I().Vibrate();
}

void BattlerVisualCore::DisappearDieForEnemy()
{
    if (!Parent) return;
    isGone = true;
    const ExMasterData *enemy = Parent->ThisEnemy();
    if (enemy && !enemy->SlainSound().isEmpty() && !UserData::HasStrKey(UserData::KEY_SAVE_FLG_E_KILLED_SE_OFF))
        AudioManager::PlaySE(enemy->SlainSound());
    if (ImgBattler) Tween::Color(ImgBattler, "color", QColor(255, 255, 255, 0), {.Duration = 1});
}
