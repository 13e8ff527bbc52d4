#include "ExMasterData.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "StoredUserData2.h"
#include "UserData.h"

namespace {

// How much of a reward the player has, and how much more can be bought.
struct Limits {
    double Possessed = 0;
    bool CanBuy = true;
    double Most = 1;  // in one purchase
    double Total = 1;
};

constexpr double Endless = std::numeric_limits<double>::max();
using LimitsOf = std::function<Limits(const ExMasterData &)>;

StoredUserData2 &Save() { return *UserData::ThisData(); }

// Purchases of so many units that still fit; none when a purchase gives nothing.
double Fitting(double room, double units) { return units > 0 ? double(N::Floor(room / units)) : 0; }

LimitsOf Currency(double (*current)())
{
    return [=](const ExMasterData &) { return Limits{current(), true, 10, Endless}; };
}

LimitsOf Once(bool (*owned)(const QString &))
{
    return [=](const ExMasterData &row) {
        const bool has = owned(row.RewardMasterID());
        return Limits{double(has), !has, 1, 1};
    };
}

LimitsOf Capacity(int (*size)(), int GameVariables::*most)
{
    return [=](const ExMasterData &row) {
        const double has = size(), limit = Masters::Values.*most, units = row.RewardAmount();
        return Limits{has, limit - units >= has, Fitting(limit - has, units), limit};
    };
}

LimitsOf Tickets(int (*held)())
{
    return [=](const ExMasterData &row) {
        const double has = held(), units = row.RewardAmount();
        return Limits{has, 999 - units >= has, std::min(99., Fitting(999 - has, units)), 999};
    };
}

// Contracts and lab parts share one store each; what counts as possessed differs.
Limits Stored(const ExMasterData &row, double possessed, double held, double room)
{
    return {possessed, held < room, row.Repeatable() ? std::min(20., room - held) : 1, room};
}

Limits Contracts(const ExMasterData &row, bool ofThisRow)
{
    const auto &contracts = Save().Contracts;
    const auto isThis = [&](const auto &contract) {
        const ExMasterData *origin = contract->GetOrigianlMaster();
        return origin && origin->ID == row.RewardMasterID();
    };
    const double same = ofThisRow ? std::count_if(contracts.cbegin(), contracts.cend(), isThis) : contracts.size();
    return Stored(row, same, contracts.size(), UserData::PossContractLimit());
}

Limits LabParts(const ExMasterData &row, bool ofThisRow)
{
    const auto &parts = Save().PossLabParts;
    const auto isThis = [&](const auto &part) { return part->ThisMasterID() == row.RewardMasterID(); };
    const double same = ofThisRow ? std::count_if(parts.cbegin(), parts.cend(), isThis) : parts.size();
    return Stored(row, same, parts.size(), UserData::LAB_NUM_MAX());
}

Limits RandomAmulets(const ExMasterData &)
{
    const QStringList owned = UserData::GainedAmulet();
    const double left = MasterQuery::GetRandomBoxAmuletList(&owned).size();
    return {double(owned.size()), left > 0, std::min(20., left), double(MasterQuery::GetRandomBoxAmuletList().size())};
}

double RecentSeasonPoints()
{
    const ExMasterData *season = MasterQuery::RecentSeasonEvent();
    return season ? UserData::CurrentSeasonPoint(season) : 0;
}

Limits Bargains(const ExMasterData &row)
{
    Limits limits = Capacity(UserData::BargainStockNum, &GameVariables::PlayerBargainCap)(row);
    limits.Most =
        Fitting(limits.Total - limits.Possessed, row.RewardAmount() * Masters::Values.PlayerBargainCapPerPurchase);
    return limits;
}

const QHash<QString, LimitsOf> &Kinds()
{
    // clang-format off
    static const QHash<QString, LimitsOf> kinds{
        {"Soulstone", Currency(UserData::CurrentSoulstone)},
        {"PSoulstone", Currency(UserData::CurrentSoulstone)},
        {"GoldShard", Currency([] { return UserData::GoldenShard().Current(); })},
        {"FoD", Currency([] { return UserData::FoD().Current(); })},
        {"DarkStudy", Currency([] { return Save().DarkStudy.Current(); })},
        {"DriedLeaf", Currency([] { return Save().StockDriedLeaf.Current(); })},
        {"SeasonPoint", Currency(RecentSeasonPoints)},
        {"Job", Once(UserData::HasJob)},
        {"JobSkin", Once([](const QString &id) { return Masters::GetByID(id) && UserData::HasSkin(id); })},
        {"Amulet", Once(UserData::HasAmulet)},
        {"FreeCost", Once([](const QString &) { return UserData::HasStrKey("FreeCost"); })},
        {"FreeLab", Once([](const QString &) { return UserData::HasStrKey("FreeLab"); })},
        {"AnyKey", [](const ExMasterData &row) { return Limits{double(UserData::HasStrKey(row.RewardMasterID()))}; }},
        {"AdsGift", [](const ExMasterData &) { return Limits{}; }},
        {"Food", [](const ExMasterData &row) { return Contracts(row, true); }},
        {"RandFood", [](const ExMasterData &row) { return Contracts(row, false); }},
        {"LabParts", [](const ExMasterData &row) { return LabParts(row, true); }},
        {"RandParts", [](const ExMasterData &row) { return LabParts(row, false); }},
        {"RandAmulet", RandomAmulets},
        {"CharaCap", Capacity(UserData::CHARA_NUM_MAX, &GameVariables::PlayerCharaCapMax)},
        {"PartsCap", Capacity(UserData::LAB_NUM_MAX, &GameVariables::PlayerLabPartsCapMax)},
        {"BargainNum", Bargains},
        {"BargainNum+", Capacity(UserData::BargainStockNum, &GameVariables::PlayerBargainCap)},
        {"DetentionMax", Capacity(UserData::TempJailMax, &GameVariables::JailTempSlotMaxLimit)},
        {"JailMax", Capacity(UserData::JailMax, &GameVariables::JailSlotMax)},
        {"CMarketMax", Capacity(UserData::CorpseMarketLineupMax, &GameVariables::CorpseMarketLineupMaxLimit)},
        {"TradeinMax", Capacity(UserData::TradeinCorpseLineupMax, &GameVariables::TradeinCorpseLineupMaxLimit)},
        {"AdvPresetMax", Capacity(UserData::AdventurePresetMax, &GameVariables::AdventurePresetMaxLimit)},
        {"PossContractCap", Capacity(UserData::PossContractLimit, &GameVariables::NewContractPossNumLimitMax)},
        {"LabSet", Capacity(UserData::MaxNumLabSet, &GameVariables::PlayerLabSetMax)},
        {"FreeCostPoss", Tickets(UserData::NumFreeCostPoss)},
        {"FreeChestPoss", Tickets(UserData::NumFreeChestPoss)},
        {"RebirthPoss", Tickets(UserData::NumFreeRebirthPoss)},
    };
    // clang-format on
    return kinds;
}

Limits Of(const ExMasterData &row)
{
    const auto kind = Kinds().constFind(row.RewardType());
    if (kind != Kinds().constEnd()) return (*kind)(row);
    const ExMasterData *currency = Masters::GetByID(row.RewardType());
    if (!currency) return {};
    if (currency->MasterType == "season")
        return {currency->IsActiveNow() ? RecentSeasonPoints() : Save().StockDriedLeaf.Current(), true, 10, 10};
    if (currency->MasterType == "freecurrency") return {UserData::GetFreeCurrency(currency->ID), true, 10, 10};
    return {};
}

}

double ExMasterData::RewardCurrentPossessedNum() const { return Of(*this).Possessed; }
double ExMasterData::RewardPurchaseMinNum() const { return Of(*this).CanBuy; }
double ExMasterData::RewardPurchaseMaxNum() const { return Of(*this).Most; }
double ExMasterData::RewardPurchaseTotalMaxNum() const { return Of(*this).Total; }

QString ExMasterData::ShopItemHelpDesc() const
{
    if (const QString own = DispDesc(); !own.isEmpty()) return own;
    const QString &kind = RewardType();
    if (kind == "FoD" || kind == "Soulstone" || kind == "DarkStudy" || kind == "DriedLeaf")
        return L::S("WD-Exchange-Currency");
    const ExMasterData *named = Masters::GetByID(RewardMasterID());
    if (!named) return "";
    if (kind == "JobSkin")
        return L::S("DC-Desc-JobSkinShopItem", named->ThisParent() ? named->ThisParent()->DispName() : QString());
    if (kind == "Job") return named->DispDesc();
    if (kind == "Amulet") return named->DispDesc().isEmpty() ? named->SkillNodeDetailBodys() : named->DispDesc();
    if (kind == "Food") return named->GetFoodDesc();
    const ExMasterData *effect = kind == "LabParts" ? MasterQuery::GetParamByKey(named->ParamKey()) : nullptr;
    return effect ? effect->DispDesc() : QString("");
}
