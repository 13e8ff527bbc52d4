/*
 * Turns rewards into what the player owns, whether they wait in the gift box or are granted at
 * once. Shared tables map a kind to its effect: Amounts for kinds with a number, Possessions for
 * kinds with an ID or key, while GrantByRow serves seasons and free currencies. CanTakeGift tests
 * a boxed gift by the same tables from which TakeGiftContents then grants it.
 * TakeMissionGiftContents grants directly, and for the kinds in Draws it returns what was drawn.
 */
#include "BMQ.h"
#include "DUVManager.h"
#include "LogService.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UserData.h"

using Row = ExMasterData;
using U = UserData;

// ---- the box

void UserData::AddGiftIntoBox(const Gift &gift) { Live().GiftBox.append(gift); }

void UserData::ReceiveGifts(const QList<Gift> &gifts)
{
    for (const Gift &gift : gifts) {
        if (!CheckStrKeyYet("Gift-" + gift->openkey)) continue;
        AddGiftIntoBox(gift);
        DUVManager::S()->SendSimpleLog({}, {"Action", "TakeGift", "gift", gift->openkey});
    }
}

// ---- what the kinds of reward do, from the box and granted at once alike

using ByAmount = std::function<void(double)>;
struct ByRow {
    const char *Table;  // whose row it names; none: any text
    void (*Give)(const QString &id);
};

static const QHash<QString, ByAmount> &Amounts()
{
    // Built once, on first use. The limits are raised before a list is made anew, because the
    // list's length is computed from the raised value. The counter names are captured by value, as
    // the closures outlive the loop variables.
    static const QHash<QString, ByAmount> amounts = [] {
        // clang-format off
        QHash<QString, ByAmount> all{
            {"Soulstone", [](double n) { U::GainSoulstone(n); }},
            {"PSoulstone", [](double n) { U::PurchaseSoulstone(n); }},
            {"GoldShard", [](double n) { U::GainGoldShard(n); }},
            {"FoD", [](double n) { U::GainFoD(n); }},
            {"DarkStudy", [](double n) { U::GainDarkStudy(n); }},
            {"DriedLeaf", [](double n) { U::GainDriedLeaf(n); }},
            {"PossContractCap", [](double n) { U::GainPossContractLimit(N::RoundToInt(n)); }},
            {"CMarketMax", [](double n) { U::AddFreeValue("CMarketMax", n, false); U::MakeBlankCorpseMarketList(); }},
            {"TradeinMax", [](double n) { U::AddFreeValue("CTradeinMax", n, false); U::MakeBlankTradeinCorpseList(); }},
        };
        // clang-format on
        for (const QString counter : {"CharaCap", "PartsCap", "JailMax", "DetentionMax", "AdvPresetMax", "FreeCostPoss",
                 "FreeChestPoss", "RebirthPoss"})
            all[counter] = [=](double n) { U::AddFreeValue(counter, n, false); };
        for (const QString counter : {"BargainNum", "BargainNum+"})
            all[counter] = [=](double n) {
                // BargainStockNum reads both counters, so the amount must be added before the
                // forced refill; the other way round the new list would still have the old length.
                U::AddFreeValue(counter, n, false);
                U::ClearBargainList(true);
            };
        return all;
    }();
    return amounts;
}

static void AddLabParts(const QString &id)
{
    if (const Row *lab = Masters::GetByID(id)) U::AddNewLabParts(lab);
}

static void OpenKey(const QString &key)
{
    U::SetStrKey(key);
    U::AddMainMissions();
    U::GainSeasonPoint(0);  // new missions hear of the season's points
}

static const QHash<QString, ByRow> &Possessions()
{
    // clang-format off
    static const QHash<QString, ByRow> possessions{
        {"FreeCost", {nullptr, [](const QString &) { U::SetStrKey("FreeCost"); }}},
        {"FreeLab", {nullptr, [](const QString &) { U::SetStrKey("FreeLab"); }}},
        {"AnyKey", {nullptr, OpenKey}},
        {"Job", {"job", [](const QString &id) { U::AddNewJob(id); }}},
        {"Amulet", {"skill", [](const QString &id) { U::AddNewAmulet(id); }}},
        {"Food", {"food", [](const QString &id) { U::AddNewFood(id); }}},
        {"JobSkin", {"jobskin", [](const QString &id) { U::GainNewSkin(Masters::GetByID(id)); }}},
        {"LabParts", {"lab", AddLabParts}},
    };
    // clang-format on
    return possessions;
}

// A season that is over gives dried leaves.
static void GrantByRow(const QString &id, double points, double currency)
{
    // Points count only for a season and currency only for a free currency, so callers may pass
    // different amounts; an unknown ID or a row of another table grants nothing.
    const Row *row = Masters::GetByID(id);
    if (!row) return;
    if (row->MasterType == "season")
        return row->IsActiveNow() ? U::GainSeasonPoint(row, points) : U::GainDriedLeaf(points);
    if (row->MasterType != "freecurrency") return;
    U::GainFreeCurrency(id, currency);
    U::AddMissionsValue("GainedFreeVal-" + id, currency);
}

// ---- out of the box

static double Number(const QString &content)
{
    double number;
    // Throwing here stops the grant before an amount is applied, so a malformed text is not
    // mistaken for zero.
    if (!TextFormat::ParseNumber(content, number)) throw FormatError("a gift of no amount: " + content.toStdString());
    return number;
}

static bool IsOfTable(const Row *row, const QString &table) { return row && row->MasterType == table; }

bool UserData::CanTakeGift(const GiftData &gift)
{
    const QString &kind = gift.category, &content = gift.content;
    if (Possessions().contains(kind)) {
        const char *table = Possessions()[kind].Table;
        // With no table any content will do; otherwise the content must be the ID of a row in that
        // very table, so a Job gift naming a food row is refused.
        return !table || IsOfTable(Masters::GetByID(content), table);
    }
    // An AdsGift names its row in the content. For the other kinds the kind itself may be a row's
    // ID, with the content as the amount.
    const Row *row = Masters::GetByID(kind == "AdsGift" ? content : kind);
    if (kind == "AdsGift") return row && !row->RewardType().isEmpty();
    const bool isCounted = Amounts().contains(kind) || kind == "SeasonPoint" || kind == "LabSet"
                        || IsOfTable(row, "season") || IsOfTable(row, "freecurrency");
    double number;
    // The order matters: number has a value only once ParseNumber has succeeded. Zero and negative
    // amounts are refused.
    return isCounted && TextFormat::ParseNumber(content, number) && number > 0;
}

void UserData::TakeGiftContents(const Gift &gift)
{
    DUVManager::S()->SendSimpleLog({}, {"Action", "TakeGift", "gift", gift->openkey});
    const QString &kind = gift->category, &content = gift->content;
    if (Amounts().contains(kind)) return Amounts()[kind](Number(content));
    if (Possessions().contains(kind)) return Possessions()[kind].Give(content);
    if (kind == "SeasonPoint") return GainDriedLeaf(Number(content));
    if (kind == "LabSet") return AddFreeValue("LabSetMax", Number(content), false);
    const Row *row = Masters::GetByID(kind == "AdsGift" ? content : kind);
    if (!row) return;
    // Counts as one completion of the row's reward; the returned list is dropped, as the draws
    // have granted their gifts already.
    if (kind == "AdsGift") TakeMissionGiftContents(row, 1);
    else if (row->MasterType == "season" || row->MasterType == "freecurrency")
        GrantByRow(kind, Number(content), Number(content));
}

// ---- at once

static UserData::Gift Drawn(const char *category, const QString &content, const QString &memo)
{
    // Only describes a reward that its draw has already granted. Its category is one of
    // Possessions, so taking it through the box would grant it a second time.
    return std::make_shared<GiftData>(GiftData{S::R(8), category, content, memo});
}

static UserData::Gift RandomAmulet(const Row *)
{
    // Read anew for each draw, so an amulet gained by the previous draw is in the list handed to
    // the query.
    const QStringList owned = U::GainedAmulet();
    const Row *amulet = BMQ::GetRandomPick(MasterQuery::GetRandomBoxAmuletList(&owned));
    if (!amulet) throw std::runtime_error("every amulet of the box is owned");
    U::AddNewAmulet(amulet->ID);
    return Drawn("Amulet", amulet->ID, amulet->SkillDetailTextWithCooldown());
}

static UserData::Gift RandomContract(const Row *)
{
    const Row *food = BMQ::GetRandomPick(MasterQuery::GetRandomBoxContractList());
    if (!food) throw std::runtime_error("there is no contract for the box");
    U::AddNewFood(food->ID);
    return Drawn("Food", food->ID, food->GetFoodDesc());
}

static UserData::Gift RandomParts(const Row *mission)
{
    const int level = int(mission->RewardAmount());
    UserData::LabParts part = MasterQuery::GetNewRandomLabByDev(level);
    // One more try if the first gave no part or a part without a master row; after that either
    // lack throws, before the mission count or the store is touched.
    if (!part || !part->GetPartsMaster()) part = MasterQuery::GetNewRandomLabByDev(level);
    if (!part) throw std::runtime_error(S::F("No parts! @{0} a={1}", mission->ID, level).toStdString());
    const Row *lab = part->GetPartsMaster();
    if (!lab) throw std::runtime_error(S::F("No parts.Master! k={0} v={1}", part->ParamKey, part->value).toStdString());
    U::AddMissionsValue("DevNewParts", 1);
    U::AddNewLabParts(part);
    return Drawn("LabParts", lab->ID, part->VisualStateName());
}

static const QHash<QString, UserData::Gift (*)(const Row *mission)> &Draws()
{
    static const QHash<QString, UserData::Gift (*)(const Row *)> draws{
        {"RandAmulet", RandomAmulet}, {"RandFood", RandomContract}, {"RandParts", RandomParts}};
    return draws;
}

// What was drawn before a failure stays. Only amulets may run out.
static QList<UserData::Gift> Draw(const Row *mission, int num)
{
    QList<UserData::Gift> drawn;
    try {
        while (num-- > 0) drawn.append(Draws()[mission->RewardType()](mission));
    } catch (const std::exception &failure) {
        // With three amulets asked for and one left, the caller gets a list of one. The other
        // kinds pass the failure on, so their caller gets no list.
        LogService::ToWarn(failure.what());
        if (mission->RewardType() != "RandAmulet") throw;
    }
    return drawn;
}

QList<UserData::Gift> UserData::TakeMissionGiftContents(const Row *mission, int num)
{
    const QString &kind = mission->RewardType(), &named = mission->RewardMasterID();
    const double each = mission->RewardAmount();
    // Draws come first, as only they fill the returned list. Soulstone with 50 each and num 3
    // grants 150; Food and LabParts are given num times, the remaining possessions once.
    if (Draws().contains(kind)) return Draw(mission, num);
    if (Amounts().contains(kind)) Amounts()[kind](each * num);
    else if (kind == "SeasonPoint") GainDriedLeaf(each);
    else if (kind == "LabSet") AddFreeValue("LabSetMax", each * num, true);
    else if (kind == "NextBonus") SetNextBonus(named, each);
    else if (kind == "Food" || kind == "LabParts")
        for (int i = 0; i < num; ++i) Possessions()[kind].Give(named);
    else if (Possessions().contains(kind)) Possessions()[kind].Give(named);
    else GrantByRow(kind, each, each * num);
    return {};
}

bool UserData::AlreadyHaveMissionGiftContents(const Row *mission)
{
    // Only amulets and jobs are looked up; for the other kinds the answer is false, even if the
    // player owns the thing.
    const QString &kind = mission->RewardType();
    return (kind == "Amulet" && HasAmulet(mission->RewardMasterID()))
        || (kind == "Job" && HasJob(mission->RewardMasterID()));
}
