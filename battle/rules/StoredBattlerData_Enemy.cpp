#include "BMQ.h"
#include "BadContent.h"
#include "BattlerPanel.h"
#include "ExMasterData.h"
#include "N.h"
#include "Random.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"

// ---- opening and planned moves

StoredBattlerData::HeldSkill StoredBattlerData::InitiateSkill() const
{
    const auto opening = std::find_if(Skills.cbegin(), Skills.cend(),
        [](const HeldSkill &skill) { return skill->ThisSkill() && skill->CanUseInit(); });
    return opening == Skills.cend() ? nullptr : *opening;
}

StoredBattlerData::HeldSkill StoredBattlerData::NextUsingSkill() const
{
    return DrawnMove(&StoredUsingSkillData::IsEndedCooldown);
}

StoredBattlerData::HeldSkill StoredBattlerData::DrawnMove(
    const std::function<bool(const StoredUsingSkillData &)> &isReady) const
{
    SeededRandom random{quint32(SeedForNextAction)};
    HeldSkill next;
    int smallest = 0;
    for (const HeldSkill &skill : Skills) {
        if (!isReady(*skill)) continue;
        const int draw = random.Next(0, std::numeric_limits<int>::max());
        if (next && draw >= smallest) continue;
        next = skill;
        smallest = draw;
    }
    return next;
}

// ---- the enemy's action

// A battle that has ended meanwhile is settled by its end step alone.
void StoredBattlerData::UseSkillForEnemy(const Seconds &OnEnd)
{
    const HeldSkill skill = NextUsingSkill();
    Run::LastAttacker = shared_from_this();
    LastUsedSkill = skill;
    LastMod = {};
    SeedForNextAction = N::Dice(0, 100'000'000);
    if (!skill) {
        if (OnEnd) OnEnd(0);
        return;
    }
    LastMod = skill->ModKey();
    _UseSkillForEnemy_Using_Consume(skill);
    _UseSkillForEnemy_Using_Do(skill, OnEnd);
}

void StoredBattlerData::_UseSkillForEnemy_Using_Consume(const HeldSkill &skill)
{
    skill->SetCooldown();
    if (skill->UseOnceOnly() && LastMod != "Infinite" && !HasP("Reusing")) Skills.removeOne(skill);
    SetVisualInstantly();
    AnnounceSkill(skill, skill->ObsName());
}

void StoredBattlerData::_UseSkillForEnemy_Using_Do(const HeldSkill &skill, const Seconds &OnEnd)
{
    SkillNodes nodes = GetNewSkillEffects(skill);
    if (CanUseSkill(*skill)) UseSkillBarrierCost(*skill);
    else nodes.clear();
    Run::Count("USEDSKILLNUM");
    DoSkillEffect(nodes, false, OnEnd);
}

// ---- setting up enemies

// How long a skill of a new enemy still has to wait: on the hardest dungeons not at all.
static int FirstCooldown(int full)
{
    const int difficulty = Run::CurrentDifficulty();
    if (difficulty >= 4) return 0;
    return difficulty >= 2 ? N::Dice(0, full) : full;
}

void StoredBattlerData::SetSkillsForEnemy()
{
    const ExMasterData *enemy = ThisEnemy();
    if (!enemy) return;
    Skills.clear();
    for (const ExMasterData *row : enemy->PossSkillData()) {
        if (!row) {
            BadContent::Report("the enemy " + enemy->ID + " names a skill without a row");
            continue;
        }
        auto skill = std::make_shared<StoredUsingSkillData>();
        skill->Init(*this, row->ID, row->Cooldown());
        skill->LastCooldown = FirstCooldown(row->Cooldown());
        Skills.append(skill);
    }
    if (Run::CurrentChara && Run::CurrentChara->CharaBattler->HasP("Arbiter"))
        Skills.removeOne(BMQ::GetRandomPick(Skills));

    for (const StateRecord &state : enemy->EnemyStateIn()) {
        const ExMasterData *effect = state->ThisEffect();
        const int difficulty = Run::CurrentDifficulty();
        if (difficulty <= 3 && effect && effect->RarityRelated())
            state->value = N::Round(state->value * (difficulty + 6) / 10);
        EquipParamList.append(state);
    }
    SetCurrentParamList();
    std::stable_sort(Skills.begin(), Skills.end(),
        [](const HeldSkill &a, const HeldSkill &b) { return a->ThisSkillCooldownBase() > b->ThisSkillCooldownBase(); });
}

void StoredBattlerData::ConvertEnemyLevel(int target)
{
    for (const auto &item : std::as_const(Equips)) item->ConvertTargetLevel(target, level);
    level = target;
    SetEquipParamList();
    SetCurrentParamList();
}

// ---- the player's way out

void StoredBattlerData::CheckRunaway()
{
    Run::ContinuousTurn = 0;
    if (!HasCurse("FSP00067") && BattleScreen::Shown()) BattleScreen::Shown()->AddRunaway();  // No Way Back
}
