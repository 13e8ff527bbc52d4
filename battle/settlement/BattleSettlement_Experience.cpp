/*
 * Turns a victory into experience and levels, then applies the perks that go with it.
 * SettleExperience has to run before SettleLevel: its steps build up victory.Base and the
 * percentage victory.Rate, and GainExp at the end adds the result to the hero's experience, which
 * LevelUp compares with the next threshold. The order within the first table is part of the
 * result, because some steps scale Base while others overwrite it. The second table works mostly
 * on the hero's skills, passives and states.
 */
#include "AsyncManager.h"
#include "BMQ.h"
#include "BattlerPanel.h"
#include "DebugHelper.h"
#include "EffectRows.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "Random.h"
#include "Run.h"
#include "UserData.h"
#include "Victory.h"

namespace {

// ---- what the victory is worth

void RewardBoss(Victory &victory)
{
    // Replaces the ordinary worth of 30 per level that the first row has set: a boss of level 20
    // counts 6000 instead of 600.
    if (!victory.Foe.IsBoss) return;
    victory.Base = victory.Foe.Level() * 300;
    victory.Hero.AddNewParam("Luck", 25, 1, 0, false);
    victory.Hero.SetCurrentParamList();
}

void Forget(Victory &victory)
{
    // Mindful cancels the loss entirely. Otherwise the value is a percentage taken off: 30 leaves
    // 700 of 1000.
    if (victory.Hero.HasP("Forget") && !victory.Hero.HasP("Mindful"))
        victory.Base = N::Int(victory.Base * (100 - victory.Hero.PVal("Forget")) / 100);
}

void Tire(Victory &victory)
{
    // Progress up to 15 costs nothing, and each point beyond takes one percent: at 40 the base is
    // rated at 75 percent. The clamp to 99 leaves at least one percent however long the stay.
    const int beyond = std::clamp(victory.Chara.ProgressInFloor - 15, 0, 99);
    if (beyond > 0) victory.Base = N::RatedPer(victory.Base, 100.0 - beyond);
}

void BossBonus(Victory &victory)
{
    if (!victory.Foe.IsBoss || !victory.Hero.HasP("BossBonus")) return;
    victory.Base *= victory.Hero.ReachesLevel1("BossBonus") ? 2.5 : 2;
    // The level 2 check counts as 0 or 1, so it adds one stone after GainedStone and is not scaled
    // by it.
    victory.Chara.GainSoulstoneByThisChara(victory.Chara.GainedStone(1) + victory.Hero.ReachesLevel2("BossBonus"));
}

void CompareLevels(Victory &victory)
{
    // The tests build on each other. For a hero of level 20, a foe of level 19 gives half, one of
    // level 14 is also below 15 and gives a quarter, and one of level 9 is below 10 and gives a
    // base of 1. The last limit is an integer division, so level 21 has 10 as well.
    const int own = victory.Hero.Level(), beaten = victory.Foe.Level();
    if (beaten < own) victory.Base *= 0.5;
    if (own * 0.75f > beaten) victory.Base *= 0.5;
    if (beaten < own / 2) victory.Base = 1;
}

void GainExp(Victory &victory)
{
    // Rate and the random factor are both percentages, hence the division by 10,000: a base of 600
    // at rate 100 with a roll of 90 gives 540. The lower limit of 1 catches bases that earlier
    // steps have cut to almost nothing.
    const double gain = std::max(1.f, N::Round(victory.Rate * victory.Base * Random::Range(85, 115) / 10'000));
    // Done ahead of the returns below, so that it also happens for heroes who gain no experience.
    UserData::FinishedTutorial(3);
    victory.Hero.RemoveTempParam("Runaway");

    victory.Phase = "Exp-Gain";
    const ExMasterData *dungeon = victory.Chara.ThisDungeon();
    if (dungeon && dungeon->ForVersus()) return;
    if (victory.Hero.HasCurse("FSP00072") || victory.Hero.HasP("EF000184")  // Finished Learning, Closed Book
        || (victory.Foe.IsBoss && victory.Hero.HasCurse("FSP00070")))       // Unimpressed
        return;
    if (victory.Hero.HasVisual()) victory.Hero.AddPopupVisual(L::CL(L::S("WORD_POPUP_EXP", gain), "0FF"));
    victory.Hero.SetExp(victory.Hero.Exp() + gain);
}

// clang-format off
const Victory::Step worth[] = {
    {"", [](Victory &victory) { victory.Base = victory.Foe.Level() * 30; }},
    {"Boss-Exp,Luck", RewardBoss},
    {"Elite-Exp", [](Victory &victory) { if (victory.RoomType == Run::ROOM_TYPE_RISKY) victory.Base *= 2; }},
    {"DungeonExp", [](Victory &victory) {
        // Zero leaves the base alone; 20 rates it at 80 percent. The DropExp row that follows sets
        // Base afresh, so neither this cut nor the doubling for a risky room reaches a foe with
        // that state.
        if (const double less = victory.Chara.ThisDungeonValue("Exp")) victory.Base = N::RatedPer(victory.Base, 100 - less);
    }},
    {"DropExp", [](Victory &victory) { if (victory.Foe.HasP("DropExp")) victory.Base = victory.Foe.Level() * 300; }},
    {"PVal-Experience", [](Victory &victory) { victory.Rate += victory.Hero.PVal("Experience"); }},
    {"PVal-Forget", Forget},
    {"spCurse-Forget", [](Victory &victory) { victory.Base = N::Int(victory.Base * (1 - 0.25 * victory.Chara.GetSpreadCurseValue("Forget"))); }},
    {"PVal-Roadofthorns", [](Victory &victory) { if (victory.Hero.HasP("Roadofthorns")) victory.Base *= 2; }},
    {"PVal-CostofPower", [](Victory &victory) {
        // The cost of this perk ends once it reaches level 2.
        if (victory.Hero.HasP("CostofPower") && !victory.Hero.ReachesLevel2("CostofPower")) victory.Base = N::Int(victory.Base * 0.5);
    }},
    {"PVal-Sagacity", [](Victory &victory) { if (victory.Hero.HasP("Sagacity")) victory.Rate += 100; }},
    {"PVal-Squirrelly", [](Victory &victory) { if (victory.Hero.HasP("Squirrelly")) victory.Rate += 100; }},
    {"Exp-fatigue", Tire},
    {"PVal-BossBonus", BossBonus},
    {"spcurse-RoomPeace", [](Victory &victory) { if (victory.Chara.ContainCurrentRoomState("RoomPeace")) victory.Base = 1; }},
    {"PVal-Archeology", [](Victory &victory) {
        // Throws away what the rows above made of Base, but not Rate: at rate 200 and an even
        // roll, GainExp still turns this 1 into 2 if CompareLevels leaves it alone.
        if (victory.Hero.HasP("Archeology") || victory.Chara.CurrentThemedFloorParam() == "Exp1Drop2") victory.Base = 1;
    }},
    {"Exp-LowLevel", CompareLevels},
    {"Exp-Confirm", GainExp},
};
// clang-format on

// ---- levels

bool Lucky(int percent) { return N::Dice() < percent; }

// The effect must not be null. The current list is set again afterwards, so callers need not do it
// for this passive.
void GainPassive(Victory &victory, const ExMasterData *effect, double value)
{
    victory.Hero.AddFoodParam(effect->ParamKey(), value);
    victory.Hero.SetCurrentParamList();
}

// Effects related to rarity count five times their default: 2 becomes 10.
double RandomValueOf(const ExMasterData &effect) { return effect.DefaultValue() * (effect.RarityRelated() ? 5 : 1); }

void LootByEnemy(Victory &victory)
{
    // Three independent gifts. A foe with DropItem on an Exp1Drop2 floor leaves gear twice; that
    // floor makes up for the base of 1 in the experience table.
    if (victory.Foe.HasP("GiveLuck")) {
        victory.Hero.AddNewParam("Luck", victory.Foe.PVal("GiveLuck"), 1, 0, false);
        victory.Hero.SetCurrentParamList();
    }
    if (victory.Foe.HasP("DropItem")) victory.Chara.AddLootEquippableGearsCommon(true);
    if (victory.Chara.CurrentThemedFloorParam() == "Exp1Drop2") victory.Chara.AddLootEquippableGearsCommon(true);
}

void GrowByBoss(Victory &victory)
{
    if (!victory.InBossRoom()) return;
    StoredBattlerData &hero = victory.Hero;
    if (hero.HasP("Advancement")) hero.AddFoodParam("Enpowered", EffectRows::LevelPower0("Advancement"));
    if (!hero.HasP("WorldUpheaval")) return;
    const int slot = N::Dice(0, 3);
    // The slot is 0, 1 or 2; a hero who wears fewer items may draw an empty one and then gets
    // nothing.
    if (slot >= hero.Equips.size()) return;
    // The old item is still read for its number of states, which the new one takes over.
    hero.Equips[slot] = victory.Chara.CreateRandomNewEquip(slot, int(hero.Equips[slot]->States.size()), 3);
    hero.SetEquipParamList();
    hero.SetCurrentParamList();
}

void Grow(Victory &victory)
{
    // A state found on two items stands in this list twice and is twice as likely to be drawn. The
    // hero receives the default value of its effect, not the value on the item.
    Records<StoredStateData> states;
    for (const auto &item : std::as_const(victory.Hero.Equips))
        for (const StateRecord &state : std::as_const(item->States))
            if (const ExMasterData *effect = state->ThisEffect();
                effect && !effect->LevelRelated() && effect->Rarity() >= 1 && effect->Rarity() <= 3)
                states.append(state);
    if (states.isEmpty()) return;
    const ExMasterData *effect = states[N::Dice(0, int(states.size()))]->ThisEffect();
    victory.Hero.AddFoodParam(effect->ParamKey(), effect->DefaultValue());
    victory.Hero.PopWon(effect);
}

void Alter(Victory &victory)
{
    auto &passives = victory.Hero.FoodParamList;
    // One passive goes before the new one comes, so the newcomer cannot be the one removed. With
    // an empty list there is only a gain.
    if (!passives.isEmpty()) passives.removeAt(N::Dice(0, int(passives.size())));
    if (const ExMasterData *effect = Masters::PickRand(Masters::GetAllWithTag("effect", "Illusion")))
        GainPassive(victory, effect, RandomValueOf(*effect));
}

// A levelled state of what the adventurer wears gets one better.
void Embezzle(Victory &victory)
{
    StoredBattlerData &hero = victory.Hero;
    // A copy, so that filtering does not undress the hero. The records in it are shared, so the
    // raised value below still lands on the worn item.
    Records<StoredEquipData> items = hero.Equips;
    items.removeIf([](const auto &item) { return item->States.isEmpty(); });
    if (items.isEmpty()) return;
    Records<StoredStateData> states = items[N::Dice(0, int(items.size()))]->States;
    // The item is drawn before its states are filtered, so the perk can come to nothing even if
    // another item has a levelled state.
    states.removeIf([](const StateRecord &state) { return !state->ThisEffect() || !state->ThisEffect()->UseLevel(); });
    const StateRecord state = BMQ::GetRandomPick(states);
    if (!state) return;
    state->value += 1;
    if (hero.HasVisual()) hero.AddPopupVisual(L::CL("+" + state->ThisEffect()->DispName() + "!", "0F0"));
    hero.SetEquipParamList();
    hero.SetCurrentParamList();
}

// Half a second later, while the settlement still waits.
void ShowLevelUp(const Fighter &hero, bool inBossRoom)
{
    // Has to come first, so that the maximum HP and the shield below are those of the new level.
    hero->SetCurrentParamList();
    // Till Death, No Celebration
    const bool forbidden = (inBossRoom && hero->HasCurse("FSP00026")) || hero->HasCurse("FSP00064");
    // Keeps HP that already exceeds the maximum: 120 of 100 stays 120.
    if (!forbidden) hero->SetHP(std::max(hero->HP(), hero->MaxHP()));
    // Emptied first, so that the new shield replaces the old one instead of adding to it.
    hero->SetShield(0);
    hero->GainShield(hero->MyShield(), true, "Shield");
    hero->SetVisualInstantly();
    if (hero->HasVisual()) hero->AddPopupVisual(L::CL(L::S("WORD_POPUP_LEVELUP") + "!", "FB0"));
}

void CelebrateLevel(Victory &victory)
{
    StoredBattlerData &hero = victory.Hero;
    const GameVariables &values = Masters::Values;
    BattleScreen::PlaySE("audio.lvup");
    // The callback outlives this call, so it holds the hero through a shared pointer and takes the
    // room's answer now; by the time it runs, the adventurer may be on the next floor.
    AsyncManager::AddScaledAction(
        0.5, [hero = hero.shared_from_this(), boss = victory.InBossRoom()] { ShowLevelUp(hero, boss); });
    victory.Chara.AddAdventureLog(L::S("WORD_POPUP_LEVELUP") + ": Lv" + QString::number(hero.Level()));
    if (hero.HasP("Absolutepower") && Lucky(values.AbsolutepowerEnableRate))
        if (const auto skill = BMQ::GetRandomPick(hero.Skills)) skill->LevelUp(1);
    if (hero.HasP("Growth") && Lucky(values.GrowthEnableRate)) Grow(victory);
    if (hero.HasP("Infinitechance") && Lucky(values.InfinitechanceEnableRate)) hero.AddRandomUniqueParamEternal(0);
    if (hero.HasP("Alteration")) Alter(victory);
    if (hero.HasP("Embezzle") && Lucky(hero.PPowByLv("Embezzle", 0))) Embezzle(victory);
    // Assigned, not added: it replaces the seconds gathered so far, while later steps still add
    // theirs.
    victory.Wait = 1.5;
}

void LevelUp(Victory &victory)
{
    StoredBattlerData &hero = victory.Hero;
    // One gain can carry the hero over several levels, since the threshold is read again on each
    // pass. The flag is set only after a pass, and the celebration follows once, whatever the
    // number of levels.
    for (; hero.Exp() >= hero.NeedExpNext(); victory.LeveledUp = true) hero.SetLevel(hero.Level() + 1);
    LootByEnemy(victory);
    GrowByBoss(victory);
    victory.Phase = "After-Levelup";
    if (victory.LeveledUp) CelebrateLevel(victory);
    else if (hero.HasP("Souleater") && hero.HP() < hero.MaxHP()) hero.HealHP(hero.MaxHP());
}

// ---- perks of every victory

void ShiftSkillLevels(Victory &victory)
{
    const auto skill = victory.Hero.HasP("Blasphemy") ? BMQ::GetRandomPick(victory.Hero.Skills) : nullptr;
    // A throw up to 49 raises the drawn skill; a higher one lowers it unless EnableLevel2 holds.
    // No skill drawn means neither.
    if (skill && N::Dice() <= 49) skill->LevelUp(1);
    else if (skill && !skill->EnableLevel2()) skill->LevelDown(1);
    if (!victory.InBossRoom()) return;
    const auto skills = victory.Hero.Skills;
    for (const auto &growing : skills)
        if (growing->ModKey() == "Growing") growing->LevelUp(1);
}

const ExMasterData *DrawItemEffect(Victory &victory)
{
    // May find no effect, so both perks that draw here, Changeling and Yogini, test the result for
    // null.
    const int rarity = victory.Chara.LuckedRangingValue(1, 3, 35);
    return MasterQuery::RandomItemEffect(rarity, {0, 1, 2, 3, 4}, N::Dice(0, 3));
}

void ChangeOrDieWithBoss(Victory &victory)
{
    if (victory.InBossRoom() && victory.Hero.HasP("Changeling")) {
        if (const ExMasterData *effect = DrawItemEffect(victory)) {
            GainPassive(victory, effect, effect->DefaultValue());
            if (victory.Hero.HasVisual()) victory.Hero.AddPopupVisual(L::CL("+" + effect->DispName(), "0FF"));
        }
    }
    DebugHelper::L(L::F("FSP00026: {0}", victory.Chara.GetSpreadCurseValue("FSP00026")));
    DebugHelper::L(L::F("In a boss's room: {0}", int(victory.InBossRoom())));
    if (victory.InBossRoom() && victory.Hero.HasCurse("FSP00026")) {  // the bosses take the adventurer along
        // The cause is named before HP falls to 0. ShowLevelUp tests the same curse, so its
        // delayed healing does not bring the hero back.
        victory.Hero.SlayerCauseName = L::S("MasterName-FSP00026");
        victory.Hero.SetHP(0);
        victory.Hero.SetHPVisual();
    }
}

void GiveYoginiState(Victory &victory)
{
    const ExMasterData *effect = victory.Hero.HasP("Yogini") ? DrawItemEffect(victory) : nullptr;
    if (!effect) return;
    const double value = effect->DefaultValue();
    // Effects related to level are scaled to the hero's level; others keep their default value.
    victory.Hero.AddNewParam(effect->ParamKey(),
        effect->LevelRelated() ? StoredBattlerData::LevelRatedValue(value, victory.Hero.Level(), 1) : value, 10);
    victory.Hero.SetCurrentParamList();
}

// A robber gives back one of the passive states that it holds.
void TakeBack(Victory &victory)
{
    if (!victory.Foe.FreeKeys.Has("StealPlayer")) return;
    Records<StoredStateData> states = victory.Foe.FoodParamList;
    // Works on a copy, so the robber keeps its own list. Only good states with a rarity above 0
    // can come back, and their value is worked out anew from the effect, not taken from the
    // robber.
    states.removeIf([](const StateRecord &state) { return !state->IsGood() || state->ThisEffect()->Rarity() <= 0; });
    const StateRecord state = BMQ::GetRandomPick(states);
    if (!state) return;
    GainPassive(victory, state->ThisEffect(), RandomValueOf(*state->ThisEffect()));
    victory.Hero.PopWon(state->ThisEffect());
}

// clang-format off
const Victory::Step levels[] = {
    {"Exp-Levelup", LevelUp},
    {"After-Levelup", ShiftSkillLevels},
    {"After-Levelup-Voiceofgod", [](Victory &victory) {
        // Only the temporary states are cleared of ailments; passives and worn items are left
        // alone.
        if (victory.Hero.HasP("Voiceofgod")) victory.Hero.TempParamList.removeIf([](const StateRecord &state) { return !state->IsGood(); });
    }},
    {"After-Levelup-Study", [](Victory &victory) { if (victory.Hero.HasP("Study")) GainPassive(victory, EffectRows::Row("IncPower"), 5); }},
    {"After-Levelup-Changeling", ChangeOrDieWithBoss},
    {"After-Levelup-Yogini", GiveYoginiState},
    {"Remove-DelayDamage", [](Victory &victory) { if (victory.Hero.HasP("DelayDamage")) victory.Hero.RemoveTempParam("DelayDamage"); }},
    {"After-Levelup-StealCorpse", TakeBack},
};
// clang-format on

}

void SettleExperience(Victory &victory) { victory.Run(worth); }
void SettleLevel(Victory &victory) { victory.Run(levels); }
