#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "StoredCharaData.h"
#include "UserData.h"

// ---- a new floor

void StoredCharaData::GainCurrentFloor(int count)
{
    CurrentFloor += count;
    UserData::AddMainMissions();
    if (GetSpreadCurseValue("FSP00035") > 0)                                                          // Long Stairs
        CharaBattler->AddCooldownToAllSkill(Masters::Values.SpreadCurseOnFloorSlowRate, "FSP00035");  // Long Stairs
    if (CharaBattler->HasP("EF000191")) {                                                             // Far Side
        CharaBattler->AddFoodParam("EF000190", 1);                                                    // Far Echo
        CharaBattler->SetCurrentParamList();
    }
}

void StoredCharaData::SetNewFloor()
{
    CurrentBossRate = CharaBattler->HasP("Itletsyoufly") ? Masters::Values.ItletsyouflyGainRate : 0;
    ProgressInFloor = 0;
    AfterProgress = true;
}

int StoredCharaData::CurrentFloorArea() const { return N::Int(CurrentFloor / 10.0) * 10; }

// ---- themes: now and then a floor has a rule of its own

void StoredCharaData::SetNextThemedFloor() { FreeVals.Set("NextThemed", CurrentFloor + N::Dice(5, 25)); }

void StoredCharaData::CheckNextThemedFloor()
{
    RemoveFloorTheme();
    if (FreeVals.Amount("NextThemed") != CurrentFloor) return;
    SetFloorTheme(PickOneThemeFloor());
    SetNextThemedFloor();
}

ExMasterData *StoredCharaData::PickOneThemeFloor() const
{
    const ExMasterData *dungeon = ThisDungeon();
    return dungeon ? MasterQuery::GetRandomPick(MasterQuery::GetAllAvailableFloorThemes(dungeon, CurrentFloor))
                   : nullptr;
}

void StoredCharaData::SetFloorTheme(const ExMasterData *theme)
{
    CurrentFloorTheme = theme ? std::make_shared<MasterID>(theme->ID) : nullptr;
}
