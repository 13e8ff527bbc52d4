#include "BattleManager.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "Frame.h"
#include "L.h"
#include "Masters.h"
#include "PP.h"
#include "SceneObject.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

static const std::shared_ptr<StoredCharaData> &Chara() { return Run::CurrentChara; }
static Fighter Player() { return Chara() ? Chara()->CharaBattler : nullptr; }
static Fighter Enemy() { return Chara() ? Chara()->CurrentEnemyBattler : nullptr; }

// Between rooms the adventurer stands on the panel of the room choice.
BattlerPanel *BattleManager::PanelOf(bool enemy)
{
    if (enemy) return EnemyBattlerVisual;
    if (SceneObject::IsActive(Object())) return PlayerBattlerVisual;
    const ControllerMain *run = ControllerMain::Instance();
    const bool betweenRooms = run && run->RoomProgress && SceneObject::IsActive(run->RoomProgress->Object());
    return betweenRooms ? run->RoomProgress->PlayerVisual : PlayerBattlerVisual;
}

// ---- a battle opens and ends

void BattleManager::SetDataInit()
{
    IsRunning = true;
    if (PlayerBattlerVisual) PlayerBattlerVisual->SetBattler(Player());
    if (EnemyBattlerVisual) EnemyBattlerVisual->SetBattler(Enemy());
    ClearRunaway();
    CloseRunSnap();
    SetPlayerSkillList();
    if (Chara()) PP::Set(Run::PLAYER_PREFS_KEY_IN_BATTLE + Chara()->OpenKey);
}

void BattleManager::ClearVisuals()
{
    for (const auto &panel : {PlayerBattlerVisual, EnemyBattlerVisual})
        if (panel) panel->ClearAllPops();
    SetNewLevel("");
}

void BattleManager::SetNewLevel(const QString &text)
{
    newLevel = text;
    emit newLevelChanged();
}

void BattleManager::TellNewLevel(int before)
{
    const auto named = [](int level) { return "Lv" + QString::number(level); };
    SetNewLevel(named(before) + " → " + L::CL(named(Player()->Level()), "FD6"));
}

// ---- the player's skills

void BattleManager::SetPlayerSkillList()
{
    if (!SkillList || !Player()) return;
    SkillList->SetListCommon(Player()->Skills, OnTap());
}

UsingSkillListManager::OnTap BattleManager::OnTap()
{
    return WhileAlive(this, [this](bool, RowDataBase *row) {
        const HeldSkill skill = static_cast<UsableSkillRowData *>(row)->Skill;  // outlives the row
        OnClickSelectedSkill(skill);
    });
}

void BattleManager::UpdateSkillList()
{
    if (SkillList && SceneObject::IsActive(Object())) SkillList->UpdateList();
}

// ---- taps

static bool WaitsForPick() { return Run::WaitOperation && ControllerMain::CanOperate(); }

void BattleManager::OnUpdate()
{
    const ControllerMainv3 *steps = ControllerMainv3::Instance();
    if (std::exchange(holdDoubles, steps && steps->HoldDoubles()) != holdDoubles) emit holdDoublesChanged();
    if (std::exchange(waiting, WaitsForPick()) == waiting) return;
    waitingSince = Frame::I().RealTime();
    emit waitingChanged();
}

// The step machine takes one answer and goes on at once.
static void Pick(const BattleManager::HeldSkill &skill)
{
    Run::TempSelectedSkill.reset();
    Player()->LastUsedSkill = skill;
    if (ControllerMainv3 *machine = ControllerMainv3::Instance()) machine->OnDoneSelectPAct();
}

// Now, or as soon as the player's turn comes: either may have changed while a question was open.
void BattleManager::Choose(const HeldSkill &skill)
{
    if (!Player()) return;
    if (WaitsForPick()) return Pick(skill);
    Run::TempSelectedSkill = skill;
    UpdateSkillList();
}

// A quick thumb taps again what is being carried out, until it has seen that its turn is back. Where that skill was
// used up, it meets the next one, which has moved into its place. Where none was ready, the turn passes without one.
bool BattleManager::IsSecondTap(const HeldSkill &skill) const
{
    const HeldSkill &used = Player()->LastUsedSkill;
    const bool seesTurn = waiting && Frame::I().RealTime() >= waitingSince + 0.4;
    return !seesTurn && (skill == used || !Player()->Skills.contains(used));
}

// Nobody has to use up what doesn't come back, only because nothing else is ready. But in silence waiting brings
// nothing back, and who is confused uses a skill in any case.
static bool MayWaitForOthers(const StoredBattlerData &fighter)
{
    const auto comesBack = [&](const auto &held) {
        return held->CanUse() && fighter.CanUseSkill(*held) && !fighter.IsRemovingSkill(*held);
    };
    return !Run::InRoom("RoomSilent") && !fighter.IsConfused() && std::ranges::none_of(fighter.Skills, comesBack);
}

void BattleManager::OnClickSelectedSkill(const HeldSkill &skill)
{
    const StoredBattlerData *owner = skill->Parent();
    if (!owner || !Player()) return;
    if (!owner->HasUsableSkill()) {
        if (WaitsForPick()) Pick(nullptr);
        return;
    }
    if (!skill->CanUse()) {
        if (IsSecondTap(skill)) return;
        if (!WaitsForPick() || !MayWaitForOthers(*Player()))
            return TellByKey("TEXT_CANT_USE_SKILL", WhileAlive(this, [this] { CheckNoSkills(); }));
        AskFirst(L::S("TEXT_CONFIRM_PASS_TURN"), L::S("WORD_DO_CONFIRM"), WhileAlive(this, [this] {
            PointerArea::LetRead(Object());  // a second tap would meet a skill or the way to the escape
            Choose(nullptr);
        }));
        return ConfirmManager::AvoidFinger();
    }
    const bool asks =
        skill->SkillID == Masters::Values.BasicEscapeSkillID && UserData::HasStrKey(UserData::KEY_CONFIRM_ON_ESCAPE);
    if (!asks) return Choose(skill);
    AskToEscape(WhileAlive(this, [=, this] { Choose(skill); }));
}

void BattleManager::AskToEscape(const std::function<void()> &OnYes)
{
    const bool isFree = Player() && Player()->HasP("Withdrawal");
    AskFirst(L::S(isFree ? "TEXT_CONFIRM_ESCAPE_FREE" : "TEXT_CONFIRM_ESCAPE"), L::S("WORD_DO_CONFIRM"), OnYes);
}

// Only while the choice is the player's: an action that has begun still needs its skill.
void BattleManager::CheckNoSkills()
{
    if (WaitsForPick() && Player() && !Player()->HasUsableSkill()) Player()->CantUseAnySkill();
}

// ---- the escape, a page beside the skills

// Its skill is none of the fighter's own.
void BattleManager::AddRunaway()
{
    const ExMasterData *escape = Masters::GetByID(Masters::Values.BasicEscapeSkillID);
    if (!RunawaySkillList || !Player() || !escape) return;
    if (Player()->HasP("Decisivebattle") || !RunawaySkillList->GridRows.isEmpty()) return;
    auto row = std::make_shared<UsableSkillRowData>();
    row->Skill = std::make_shared<StoredUsingSkillData>();
    row->Skill->SkillID = escape->ID;
    row->OnTapEvent = OnTap();
    RunawaySkillList->AddNewRow(row);
}

void BattleManager::ClearRunaway()
{
    if (RunawaySkillList) RunawaySkillList->ClearList();
}

void BattleManager::CloseRunSnap()
{
    if (SnapRun) SnapRun->SetX(1);
}
