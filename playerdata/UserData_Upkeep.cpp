#include "BrackwellInitializer.h"
#include "CloseGaps.h"
#include "DataIsNullException.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "ErrorManager.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PP.h"
#include "Run.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

// The next rooms anew. When that fails the old ones stay, and the next start tries again.
static void RenewRooms(StoredCharaData &chara)
{
    const auto before = std::exchange(chara.ProgressRooms, {});
    try {
        chara.LayOutRoomsAhead();
    } catch (const std::exception &failure) {
        DebugHelper::W("[AfterLoadOrInit.Rooms] " + QString::fromUtf8(failure.what()));
        ErrorManager::S()->SetSectionErrorHistory("AfterLoadOrInit.Rooms", failure.what());
        chara.ProgressRooms = before;
    }
}

static void PayForClosedFight(StoredCharaData &chara)
{
    const double before = chara.CurrentScore;
    chara.CurrentScore = std::max(0.0, double(N::Round(before * 0.9f)));
    if (const double lost = before - chara.CurrentScore; lost > 0)
        UserData::ClosedFights.append(L::S("TEXT_ALERT_LEFT_IN_FIGHT", chara.ByName, S::F("{0:N0}", lost)));
}

// A run that an older version left, or that was closed in the middle of a fight: that costs a tenth of its score, at
// every start until the fight is over. Who has died has lost enough.
static void Mend(StoredCharaData &chara)
{
    auto &rooms = chara.ProgressRooms;
    const bool hasGaps = rooms.contains(nullptr);
    chara.Repair();
    const auto isOld = [](const auto &room) { return !room->RoomTypes.isEmpty(); };
    if (hasGaps || rooms.isEmpty() || std::any_of(rooms.begin(), rooms.end(), isOld)) RenewRooms(chara);
    if (chara.CurrentRoom) chara.CurrentRoom->RoomTypes.clear();
    if (chara.ProgressRooms.size() >= 2) chara.ProgressRooms[1]->Closed = false;
    if (!chara.CharaBattler->IsDead() && PP::Get(Run::PLAYER_PREFS_KEY_IN_BATTLE + chara.OpenKey))
        PayForClosedFight(chara);
    for (const auto &fighter : {chara.CharaBattler, chara.CurrentEnemyBattler})
        if (fighter) fighter->Skills.removeIf([](const auto &skill) { return skill->SkillID.isEmpty(); });
    chara.CharaBattler->RememberASkill();
}

// Corpses of jobs that the game no longer has.
static void RemoveUnknown(Records<StoredJailData> &corpses)
{
    corpses.removeIf([](const auto &corpse) { return !corpse->JobID.ThisMaster(); });
}

static bool IsOver(const ExMasterData *season)
{
    const ExMasterData *span = season->EnableSpan();
    return span && ServerTimeManager::Now2().Get() > span->UniversalSpanTo();
}

// Points of seasons that are over can be spent as dried leaves.
static void CountDriedLeaves(StoredUserData2 &profile)
{
    profile.DriedLeaf.gain = profile.StockDriedLeaf.gain;
    for (const ExMasterData *season : Masters::GetAll("season"))
        if (IsOver(season)) profile.DriedLeaf.gain += UserData::CurrentSeasonPoint(season);
}

// Contracts were unlock keys once.
static void ConvertContracts(StoredUserData2 &profile)
{
    if (UserData::CheckStrKeyYet("Convert.Contract"))
        for (const QString &id : UserData::GainedFood()) UserData::GainNewContract(Masters::GetByID(id));

    if (profile.Contracts.isEmpty() || !UserData::CheckStrKeyYet("DictAdd.Contract")) return;
    for (const auto &contract : profile.Contracts) {
        if (contract->AddNum > 0) continue;
        const ExMasterData *food =
            Masters::GetOneByCond("food", [&](const ExMasterData *row) { return row->DispName() == contract->ByName; });
        if (food) UserData::SetStrKey("Food-" + food->ID);
    }
}

static void CloseAllGaps(StoredUserData2 &profile)
{
    CloseGaps(profile.Charas, profile.JobList, profile.StockedBonus, profile.PossLabParts, profile.LabSet,
        profile.GiftBox, profile.TempPurchasing, profile.Jails, profile.TempJails, profile.CorpseMarket,
        profile.TradeinCorpse, profile.Contracts, profile.PurchaseHistory.RecentPurchased);
    for (const auto &job : profile.JobList) CloseGaps(job->Remodels);
    for (const auto &contract : profile.Contracts) CloseGaps(contract->States);
    for (const auto *corpses : {&profile.Jails, &profile.TempJails, &profile.CorpseMarket, &profile.TradeinCorpse})
        for (const auto &corpse : *corpses) CloseGaps(corpse->Params, corpse->Skills);
    for (const auto &stock : profile.DevLabPartsStock) CloseGaps(profile.DevLabPartsStock[stock.first]);
}

void UserData::AfterLoadOrInit()
{
    using Save = StoredUserData2;
    Save &profile = Look();
    if (profile.Missing & Save::CharasPart) throw CharaDataIsNullException("Charas is null");
    CloseAllGaps(profile);

    const DateTime now = ServerTimeManager::Now();
    if (PossDate("Stone100") == DateTime()) SetPossDate("Stone100", now.AddHours(16));
    if (PossDate("Stone1000") == DateTime()) SetPossDate("Stone1000", now.AddMinutes(N::Dice(15, 60)));

    ClosedFights.clear();
    for (const auto &chara : profile.Charas) Mend(*chara);
    for (const auto &chara : profile.Charas)
        if (chara->OpenKey.isEmpty()) chara->OpenKey = S::R(16);

    if (FreeVal("KilledProphet") > 0) AddDungeonCleared("DG000000");
    if (FreeVal("OpenedHell") > 0) AddDungeonCleared("DG000001");

    if (CheckStrKeyYet("LabSort")) {
        const auto order = [](const LabParts &part) {
            const ExMasterData *effect = part->ThisEffect();
            return effect ? effect->Order() : 0;
        };
        std::stable_sort(profile.PossLabParts.begin(), profile.PossLabParts.end(),
            [&](const LabParts &a, const LabParts &b) { return order(a) < order(b); });
    }
    RemoveUnknown(profile.CorpseMarket);
    RemoveUnknown(profile.TradeinCorpse);
    if (profile.TradeinCorpse.isEmpty()) MakeBlankTradeinCorpseList();

    if (profile.Missing & Save::JailsPart || BrackwellInitializer::ForceErrorCode == "Usr.Aft.001")
        throw JailDataIsNullException("Jails is null");
    if (profile.Missing & Save::TempJailsPart) throw TempJailDataIsNullException("TempJails is null");
    if (profile.Missing & Save::DriedLeafPart) throw DriedLeafDataIsNullException("DriedLeaf is null");
    RemoveUnknown(profile.Jails);
    RemoveUnknown(profile.TempJails);
    CountDriedLeaves(profile);
    if (profile.Missing & Save::StrSetPart) {
        DataIsNullException failure("StrSet is null");
        failure.SetInfo("ThisData.StrSet is null");
        throw failure;
    }

    ConvertContracts(profile);
    if (profile.DriedLeaf.used > 0) profile.StockDriedLeaf.used = profile.DriedLeaf.used;
    profile.DriedLeaf.used = profile.StockDriedLeaf.used;
    SetPossKey("ClientVersion", DeployManager::CurrentGameVersion());
}

QStringList UserData::UserStoredKeyList()
{
    return {"soulstone", "goldenshard", "fod", "sep", "sset", "fval", "posskey", "mission", "analytics", "labparts",
        "charas", "job", "dleaf", "sbonus", "labset", "giftbox", "jail", "tjail", "advpreset", "cmarket", "ctradein",
        "darkstudy"};
}
