/*
 * Keeps the skills a fighter holds: their order, whether one can be used, random picks, and how
 * use or loss shortens the list. ReduceSkillLevelByUsing and LoseSkill both take a skill away
 * through RemoveSkill, which lets a fighter who is not an enemy remember a skill of its job once
 * the list is empty. The two Selected picks read the player's list from Run::CurrentChara,
 * whichever fighter they are called on.
 */
#include "BMQ.h"
#include "BattlerPanel.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"

// ---- order: by the skill rows, then without a mod, then by level or by the mods

void StoredBattlerData::SortSKills()
{
    struct Place {
        double Skill, Mod;
        QString ID;
        bool HasMod;
        int Level;
        bool operator<(const Place &other) const
        {
            // The levels change sides here, so the higher one comes first: for the same skill
            // without a mod at levels 3 and 1, the test compares 1 with 3 and puts level 3 ahead.
            // The other fields ascend, and as false sorts before true, skills without a mod lead.
            return std::tie(Skill, ID, HasMod, Mod, other.Level)
                 < std::tie(other.Skill, other.ID, other.HasMod, other.Mod, Level);
        }
    };
    // A missing skill row counts as order 0. With a mod the level is set to 0, so such skills tie
    // whatever their level, and the stable sort leaves them as they stood.
    const auto placeOf = [](const HeldSkill &skill) {
        const ExMasterData *row = skill->ThisSkill(), *mod = skill->ThisSkillMod();
        return Place{row ? row->Order() : 0, mod ? mod->Order() : 0, skill->SkillID, mod != nullptr,
            mod ? 0 : skill->SkillLevelPlus};
    };
    std::stable_sort(
        Skills.begin(), Skills.end(), [&](const HeldSkill &a, const HeldSkill &b) { return placeOf(a) < placeOf(b); });
}

// ---- what can be used

bool StoredBattlerData::HasUsableSkill() const
{
    return !HasP("Runaway")
        && std::any_of(Skills.cbegin(), Skills.cend(), [](const HeldSkill &skill) { return skill->IsEndedCooldown(); });
}

bool StoredBattlerData::CanUseSkill(const StoredUsingSkillData &skill) const
{
    // A negative cost counts as 0, and a barrier equal to the cost is enough.
    return barrier >= std::max(skill.UseBarrierAmount(), 0);
}

bool StoredBattlerData::IsInnerConfused() const
{
    return HasP("Confuse") || HasP("Frenzy") || HasP("Automata") || HasP("Animalization") || Run::InRoom("RoomDoll")
        || OpponentHas("Disgusting") || HasCurse("Confuse");
}

// Willpower counts here but not in IsInnerConfused, which PassBattleTurn asks for Lunatichigh.
bool StoredBattlerData::IsConfused() const { return IsInnerConfused() && !HasP("Willpower"); }
bool StoredBattlerData::IsInsanity() const
{
    return HasOpponent() && Run::CurrentChara->CurrentEnemyBattler
        && Run::CurrentChara->CurrentEnemyBattler->HasP("Disgusting");
}

// ---- picks

StoredBattlerData::HeldSkill StoredBattlerData::PickCompletelyRandomSkill() const
{
    // Null for an empty list, which DealStateOnRandomSkill and GainRandomSkillLevel test for.
    return Skills.isEmpty() ? nullptr : Skills[N::Dice(0, int(Skills.size()))];
}

StoredBattlerData::HeldSkill StoredBattlerData::RandomConsumableSkill() const
{
    // Filtered in a copy, so Skills itself keeps its entries.
    Records<StoredUsingSkillData> consumable = Skills;
    consumable.removeIf(
        [](const HeldSkill &skill) { return !skill->ThisSkill() || skill->ThisSkill()->OnceOnlyNum() <= 0; });
    return BMQ::GetRandomPick(consumable);
}

static Records<StoredUsingSkillData> PlayersSkills()
{
    return Run::CurrentChara ? Run::CurrentChara->CharaBattler->Skills : Records<StoredUsingSkillData>();
}

StoredBattlerData::HeldSkill StoredBattlerData::SelectedAbsoluteSkill() const
{
    return BMQ::GetRandomPick(PlayersSkills());
}

StoredBattlerData::HeldSkill StoredBattlerData::SelectedConfusedSkill() const
{
    Records<StoredUsingSkillData> ready = PlayersSkills();
    ready.removeIf([](const HeldSkill &skill) { return !skill->IsEndedCooldown(); });
    // An entry left in the list proves that CurrentChara exists, since PlayersSkills gives an
    // empty list without one.
    if (!ready.isEmpty() && Run::CurrentChara->CharaBattler->HasP("Lunatic")) return ready.last();
    return BMQ::GetRandomPick(ready);
}

// ---- using up and losing

static bool LosesEverySkill(const StoredBattlerData &fighter)
{
    return fighter.Skills.size() > 3 && fighter.HasCurse("FSP00018");  // Single Use
}

bool StoredBattlerData::IsRemovingSkill(const StoredUsingSkillData &skill) const
{
    // The mod Infinite and the state Reusing save a once-only skill, but not from the curse: with
    // four skills held each use costs one, with three the usual rule is back.
    return LosesEverySkill(*this) || (skill.UseOnceOnly() && skill.ModKey() != "Infinite" && !HasP("Reusing"));
}

void StoredBattlerData::ReduceSkillLevelByUsing(const HeldSkill &skill)
{
    const int uses = HasP("SurprisedBox") ? EffectRows::LevelPower1("SurprisedBox") + 1 : 1;
    // A plus level is spent in place of the skill, except under the curse, where levels give no
    // protection.
    if (skill->SkillLevelPlus > 0 && !LosesEverySkill(*this)) skill->LevelDown(uses);
    else RemoveSkill(skill);
}

bool StoredBattlerData::RemoveSkill(const HeldSkill &skill)
{
    if (!Skills.removeOne(skill)) return false;
    RememberASkill();
    return true;
}

void StoredBattlerData::RememberASkill()
{
    // The job is looked up only for a fighter who is not an enemy and has no skill left; otherwise
    // known stays empty, remembered is null and nothing is added.
    const ExMasterData *job = IsEnemy || !Skills.isEmpty() ? nullptr : Masters::GetByID(JobID);
    const MasterRows known = job ? job->PossSkillData() : MasterRows();
    const auto striking = std::find_if(
        known.cbegin(), known.cend(), [](const ExMasterData *row) { return row && row->HasTag("foratk"); });
    const ExMasterData *remembered = striking != known.cend() ? *striking : known.value(0);
    if (!remembered) return;
    auto skill = std::make_shared<StoredUsingSkillData>();
    skill->Init(*this, remembered->ID);
    Skills.append(skill);
    if (BattleScreen::Shown()) BattleScreen::Shown()->SetPlayerSkillList();
}

void StoredBattlerData::LoseSkill(const HeldSkill &skill)
{
    // A skill that is not held shows and plays nothing.
    if (!RemoveSkill(skill)) return;
    if (HasVisual()) {
        const ExMasterData *row = skill->ThisSkill();
        AddPopupVisual(L::CL("-" + (row ? skill->DispName() : skill->SkillID), "F00"), row ? row->DispImage() : "");
    }
    UpdateSkillList();
    BattleScreen::PlaySE("audio.debuff");
}

// ---- states and levels on skills

void StoredBattlerData::DealStateOnSkill(const HeldSkill &skill, const ExMasterData *effect, int value, int turns)
{
    if (!effect || !Skills.contains(skill)) return;
    skill->AddSkillState(effect->ParamKey(), value, turns);
    PopGained(effect);
    BattleScreen::PlaySE(effect->IsGood() ? "audio.buff" : "audio.debuff");
}

void StoredBattlerData::DealStateOnRandomSkill(const ExMasterData *effect, int value, int turns)
{
    if (const HeldSkill skill = PickCompletelyRandomSkill()) DealStateOnSkill(skill, effect, value, turns);
}

void StoredBattlerData::GainRandomSkillLevel(int up)
{
    if (const HeldSkill skill = PickCompletelyRandomSkill()) skill->LevelUp(up);
}

void StoredBattlerData::UpdateSkillList()
{
    if (BattleScreen::Shown()) BattleScreen::Shown()->UpdateSkillList();
    if (IsEnemy) SetHPVisual();  // its next move stands there, too
}
