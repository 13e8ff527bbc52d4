/*
 * Manages the lists of corpses and contracts and how long each may grow. Limits start from a
 * standard value, add what the player has bought and are clamped. A corpse enters detention
 * through AddTempJail and moves on to jail, or comes to jail from the market; what detention
 * cannot hold turns into gifts for the box. The market and trade-in lists are rebuilt whole with
 * random rarities. Contracts follow the player's stored order of sort keys, which both insertion
 * and sorting consult.
 */
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "S.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

// ---- how many there is room for

static int Limit(int standard, const QString &bought, int least, int most)
{
    // The bought amount is added before rounding and clamping: standard 3 and bought 4 with a
    // range of 3 to 6 give 6.
    return N::Range(least, N::RoundToInt(standard + UserData::FreeVal(bought)), most);
}

int UserData::TempJailMax()
{
    const GameVariables &values = Masters::Values;
    return Limit(values.JailTempSlotMax, "DetentionMax", values.JailTempSlotMax, values.JailTempSlotMaxLimit);
}

int UserData::JailMax() { return Limit(Masters::Values.JailSlotMin, "JailMax", 1, Masters::Values.JailSlotMax); }

int UserData::CorpseMarketLineupMax()
{
    const GameVariables &values = Masters::Values;
    return Limit(values.CorpseMarketLineupDefaultMax, "CMarketMax", values.CorpseMarketLineupDefaultMax,
        values.CorpseMarketLineupMaxLimit);
}

int UserData::TradeinCorpseLineupMax()
{
    const GameVariables &values = Masters::Values;
    return Limit(values.TradeinCorpseLineupDefaultMax, "CTradeinMax", values.TradeinCorpseLineupDefaultMax,
        values.TradeinCorpseLineupMaxLimit);
}

// ---- detention and jail

static void GiveForRelease(const QString &key, const QString &category, const QString &content)
{
    auto gift = std::make_shared<GiftData>();
    gift->openkey = key;
    gift->category = category;
    gift->content = content;
    gift->memo = L::S("WORD_MSG_AUTO_SELL_JAIL");
    UserData::AddGiftIntoBox(gift);
}

void UserData::AddTempJail(const Corpse &target)
{
    auto &detained = Live().TempJails;
    detained.append(target);
    // The newcomer is appended first and the oldest leave from the front, so it stays as long as
    // there is room for one. A loop rather than a single step also handles a list that was already
    // over the limit.
    while (detained.size() > TempJailMax()) {
        const Corpse oldest = detained.takeFirst();
        const QString key = "Jail:" + target->OpenKey + ":";
        if (const double stones = oldest->AbandonSS(); stones > 0)
            GiveForRelease(key + "SS", "Soulstone", TextFormat::Number(stones));
        if (const double fragments = oldest->AbandonFoD(); fragments > 0)
            GiveForRelease(key + "FoD", "FoD", TextFormat::Number(fragments));
        if (const ExMasterData *lab = oldest->AbandonLabParts()) GiveForRelease(key + "LP", "LabParts", lab->ID);
    }
}

void UserData::AddToJail(const Corpse &target)
{
    // Compares pointers: the same object is not added twice, but another record with an equal
    // OpenKey would be.
    if (!Live().Jails.contains(target)) Live().Jails.append(target);
}

void UserData::MoveTempToJail(const Corpse &target)
{
    AddToJail(target);
    Live().TempJails.removeOne(target);
    AddMissionsValue("IntoJail", 1);
}

void UserData::RemoveFromJail(const Corpse &target)
{
    Live().Jails.removeOne(target);
    Live().TempJails.removeOne(target);
}

// ---- market and trade-in

template<class T> static std::shared_ptr<T> ByOpenKey(const Records<T> &records, const QString &key)
{
    const auto found =
        std::find_if(records.begin(), records.end(), [&](const auto &record) { return record->OpenKey == key; });
    return found == records.end() ? nullptr : *found;
}

void UserData::MoveJailDataFromMarket(const QString &OpenKey)
{
    // This copy of the shared pointer keeps the record alive between leaving the market and
    // entering the jail.
    const Corpse corpse = ByOpenKey(Look().CorpseMarket, OpenKey);
    if (!corpse) return;
    Live().CorpseMarket.removeOne(corpse);
    Live().Jails.append(corpse);
}

// A rarity that no job has leaves its place out.
static void Add(Records<StoredJailData> &lineup, const UserData::Corpse &corpse)
{
    if (corpse) lineup.append(corpse);
}

void UserData::MakeBlankCorpseMarketList()
{
    Records<StoredJailData> lineup;
    for (int place = CorpseMarketLineupMax(); place > 0; --place) {
        // Each roll under 50 raises the rarity by one, up to 5: rolls of 20, 49 and 50 end at 3.
        int rarity = 1;
        while (rarity < 5 && N::Dice(0, 100) < 50) ++rarity;
        Add(lineup, StoredJailData::CreateNew(MasterQuery::RandomJailJob(rarity), 0));
    }
    Live().CorpseMarket = lineup;
}

void UserData::MakeBlankTradeinCorpseList()
{
    Records<StoredJailData> lineup;
    for (int place = TradeinCorpseLineupMax(); place > 0; --place) {
        int rarity = 1;
        while (N::Dice(0, 100) < 60 && rarity < 5) ++rarity;
        Add(lineup, StoredJailData::CreateTradein(MasterQuery::RandomJailJob(rarity)));
    }
    Live().TradeinCorpse = lineup;
}

// ---- contracts

int UserData::PossContractLimit()
{
    const GameVariables &values = Masters::Values;
    return Limit(values.NewContractPossNumLimitDefault, "Poss.Limit.Contract+", values.NewContractPossNumLimitDefault,
        values.NewContractPossNumLimitMax);
}

void UserData::GainPossContractLimit(int val) { AddFreeValue("Poss.Limit.Contract+", val, true); }
// Holding exactly the limit is not too many.
bool UserData::HasTooManyContract() { return Look().Contracts.size() > PossContractLimit(); }
UserData::Contract UserData::FindContract(const QString &key) { return ByOpenKey(Look().Contracts, key); }
void UserData::LoseNewContract(const Contract &target) { Live().Contracts.removeOne(target); }

void UserData::GainNewContract(const ExMasterData *food)
{
    SetStrKey("Food-" + food->ID);
    auto &contracts = Live().Contracts;
    const Contract made = StoredContractData::MakeByFoodMaster(food);
    const auto comesFirst = [&](const Contract &own) { return SortLogicForContractList(own, made) < 0; };
    // In a sorted list the number of contracts that come first is the place of the new one; among
    // equals it goes in front.
    contracts.insert(std::count_if(contracts.begin(), contracts.end(), comesFirst), made);
}

QStringList UserData::GetContractListSortList()
{
    if (PossKey("ContractSortLogic").isEmpty()) SetPossKey("ContractSortLogic", "st,nm,pr");
    return PossKey("ContractSortLogic").split(',');
}

void UserData::SetContractListSortList(const QString &key)
{
    QStringList keys = GetContractListSortList();
    keys.removeAll(key);
    SetPossKey("ContractSortLogic", (QStringList(key) + keys).join(','));
    // The new order must be stored before the sort, which reads it back for every comparison.
    // Choosing pr turns "st,nm,pr" into "pr,st,nm".
    auto &contracts = Live().Contracts;
    std::stable_sort(contracts.begin(), contracts.end(),
        [](const Contract &a, const Contract &b) { return SortLogicForContractList(a, b) < 0; });
}

int UserData::SortLogicForContractList(const Contract &a, const Contract &b)
{
    for (const QString &key : GetContractListSortList()) {
        int order = 0;
        // Negative puts a first: starred before plain, and for pr an a of 300 against a b of 500
        // gives 200, so the dearer b leads.
        if (key == "st") order = int(b->IsStar) - int(a->IsStar);
        if (key == "nm") order = S::CompareNames(S::ForSortBody(a->ByName), S::ForSortBody(b->ByName));
        if (key == "pr") order = b->SellPrice() - a->SellPrice();
        if (order != 0) return order;
    }
    return 0;
}
