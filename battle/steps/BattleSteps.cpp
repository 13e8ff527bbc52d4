#include "BattleSteps.h"
#include "AsyncManager.h"
#include "Masters.h"
#include "PlayedChara.h"

static StoredBattlerData &Enemy() { return *Run::CurrentChara->CurrentEnemyBattler; }

bool BattleSteps::Initiate()
{
    const auto opening = Player().InitiateSkill();
    Player().SetStackedActionCleared();
    if (Enemy().ActOrder() < Player().ActOrder() && !Enemy().Initiated) {
        Enemy().Initiated = true;
        Enemy().PopWord("MasterName-FD000012");
        return false;
    }
    if (!opening || Player().Initiated) return false;
    Player().Initiated = true;
    Player().SetActOrder(Player().ActOrder() - 1);
    Player().LastUsedSkill = opening;
    opening->SetInitiating(true);
    return true;
}

bool BattleSteps::IsPlayersTurn() { return Enemy().ActOrder() >= Player().ActOrder(); }

// ---- choices

static void PickInConfusion()
{
    Player().LastUsedSkill = Player().SelectedConfusedSkill();
    Player().PopWord(Player().IsInsanity() ? "WORD_BATTLE_POP_DISTRACT" : "WORD_BATTLE_POP_CONFUSE");
}

bool BattleSteps::PickByItself()
{
    if (Player().SuccessRunaway() || !Player().HasUsableSkill()) Player().CantUseAnySkill();
    else if (Player().IsConfused()) PickInConfusion();
    else if (Run::TempSelectedSkill && Run::TempSelectedSkill->CanUse())
        Player().LastUsedSkill = Run::TempSelectedSkill;
    else return false;
    return true;
}

void BattleSteps::ConfirmPick()
{
    const auto &picked = Player().LastUsedSkill;
    if (picked && picked->SkillID == Masters::Values.BasicEscapeSkillID) return;
    if (!Player().HasUsableSkill()) Player().CantUseAnySkill();
    else if (Player().IsConfused()) PickInConfusion();
}

void BattleSteps::PickForEnemy() { Enemy().LastUsedSkill = Enemy().NextUsingSkill(); }

// ---- actions

static void PassTurn(StoredBattlerData &fighter)
{
    fighter.SetActOrder(fighter.ActOrder() + 1);
    fighter.PastBattlerTurn();
    fighter.UpdateSkillList();
}

// The after-effects follow when the skill has run, however long that takes.
static StoredBattlerData::Seconds AfterWait(const Fighter &fighter, const BattleSteps::Action &OnEnd)
{
    return [fighter, OnEnd](double seconds) {
        AsyncManager::AddScaledAction(seconds, [fighter, OnEnd] { fighter->AfterUseSkill(OnEnd); });
    };
}

// It lasts until the player has moved, been answered, and moves again.
static void CountFirstRound(bool isPlayersMove)
{
    StoredBattlerData &enemy = Enemy();
    if (isPlayersMove != (enemy.FirstRoundSteps % 2 == 0)) return;
    if (++enemy.FirstRoundSteps == 3) enemy.LoseFreeKeys(Run::BATTLER_NEW_STRANGER);
}

void BattleSteps::ActAsPlayer(const Action &OnEnd)
{
    Run::WaitOperation = false;
    Run::TempSelectedSkill.reset();
    const Fighter player = Run::CurrentChara->CharaBattler;
    CountFirstRound(true);
    if (player->UseTurnCurrent() || !player->LastUsedSkill) PassTurn(*player);
    if (!player->LastUsedSkill || player->IsDead()) player->AfterUseSkill(OnEnd);
    else player->UseSkill(player->LastUsedSkill, AfterWait(player, OnEnd));
}

void BattleSteps::ActAsEnemy(const Action &OnEnd)
{
    const Fighter enemy = Run::CurrentChara->CurrentEnemyBattler;
    CountFirstRound(false);
    PassTurn(*enemy);
    if (!enemy->LastUsedSkill || enemy->IsDead()) enemy->AfterUseSkill(OnEnd);
    else enemy->UseSkillForEnemy(AfterWait(enemy, OnEnd));
}

// ---- the end of a turn

bool BattleSteps::EndTurn()
{
    for (StoredBattlerData *fighter : {&Player(), &Enemy()}) fighter->SetActOrder(fighter->ActOrder() - 1);
    if (!Player().HasUsableSkill() && !Enemy().HasUsableSkill())
        for (StoredBattlerData *fighter : {&Player(), &Enemy()}) fighter->ReduceCooldownToAllSkill(1, true, false);
    return !IsOver();
}

bool BattleSteps::IsOver() { return Player().SuccessRunaway() || Player().IsDead() || Enemy().IsDead(); }
