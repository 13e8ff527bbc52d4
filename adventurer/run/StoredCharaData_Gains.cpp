#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "TextFormat.h"
#include "UserData.h"

int StoredCharaData::CurrentLuck() const
{
    const ExMasterData *dungeon = ThisDungeon();
    int base = dungeon ? dungeon->DefaultLuck() : 0;
    if (CurrentThemedFloorParam() == "GoodDirection")
        if (const ExMasterData *blessing = Masters::GetByID("FT0024"))
            base = N::RatedPer(base, blessing->LevelPower0());
    double luck = std::max(1.0, CharaBattler->PVal("Luck") - CharaBattler->PVal("Unlucky"));
    if (CharaBattler->HasP("EFJ00054")) luck *= 2;  // Vow of Poverty
    luck = N::Round((luck + 100) * base / 100);
    if (CharaBattler->HasP("DemonForged")) luck = N::Round(N::Range(1.0, luck * 0.9, luck));
    if (GetSpreadCurseValue("FSP00025") > 0) luck = N::Round(N::Range(1.0, luck * 0.8, luck));  // Broken Mirror
    return int(luck);
}

int StoredCharaData::LuckedRangingValue(int min, int max, int luck) const
{
    const int chance = luck < 0 ? CurrentLuck() : luck;
    int value = min;
    while (N::Dice() < chance && value < max) ++value;
    return N::Range(min, value, max);
}

// ---- currencies

int StoredCharaData::GainedStone(double value) const
{
    const StoredBattlerData &fighter = *CharaBattler;
    double times = fighter.HasP("GoldenCat") ? 2 : 1;
    if (fighter.ReachesLevel2("GoldenCat")) times += 0.5;
    if (fighter.ReachesLevel1("GoldenCat")) times += 0.5;
    if (fighter.HasP("Greed")) {
        int chance = fighter.ReachesLevel2("Greed") ? 10'000 : Masters::Values.GreedCanWorkRate;
        if (fighter.ReachesLevel1("Greed")) chance *= 2;
        if (N::Dice(0, 10'000) < chance) times += 1;
    }
    if (fighter.HasP("Collector") && N::Dice(0, 10'000) < Masters::Values.GreedCanWorkRate) times += 1;
    if (fighter.HasP("Glory")) times += 2;
    times += std::max(Run::CurrentDifficulty() - 1, 0);
    if (CurrentFloor > 100) times += 1;
    return MasterQuery::DropSoulstone(N::Int(times * value));
}

int StoredCharaData::GainedFod(int value) const
{
    if (CharaBattler->HasP("SupportLab")) value *= 2;
    if (CharaBattler->HasP("EFL00079")) value *= 3;  // Death's Clerk
    if (CharaBattler->HasP("Collector") && N::Dice(0, 10'000) < Masters::Values.GreedCanWorkRate) value *= 2;
    return CurrentFloor > 100 ? value * 2 : value;
}

double StoredCharaData::GainSoulstoneByThisChara(double val)
{
    if (CharaBattler->HasP("EFJ00054")) return 0;  // Vow of Poverty
    UserData::GainSoulstone(val, "EnemyDrop");
    CharaBattler->PopWord("WORD_BATTLE_POP_GAIN_STONE", TextFormat::Number(val));
    UserData::OnHeaderChange.Invoke();
    return val;
}
