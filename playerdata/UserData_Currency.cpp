#include "DUVManager.h"
#include "DeployManager.h"
#include "LogService.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PlatformLoginManager.h"
#include "S.h"
#include "ServiceKeys.h"
#include "StoredPaidItem.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

// ---- soulstones

double UserData::CurrentSoulstone() { return Look().Soulstone.Current(); }
void UserData::GainSoulstone(double value, const QString &) { Live().Soulstone.Gain(value); }
void UserData::PurchaseSoulstone(double value, const QString &) { Live().Soulstone.Purchase(value); }
void UserData::UseSoulstone(double value, const QString &) { Live().Soulstone.Use(value); }
bool UserData::EnoughSoulstone(double value) { return value <= CurrentSoulstone(); }
bool UserData::IsPurchaseUser() { return Look().Soulstone.paid > 0; }

void UserData::ApplyTempPayingSoulstone()
{
    if (TempPayingSoulstone > 0) GainSoulstone(TempPayingSoulstone);
    if (TempPayingSoulstone < 0) UseSoulstone(-TempPayingSoulstone);
    ResetTempPayingSoulstone();
}

QString UserData::VisualSoulstone()
{
    const QString body = TextFormat::Number(CurrentSoulstone() + TempPayingSoulstone);
    if (TempPayingSoulstone == 0) return body;
    return TextFormat::Fill(TempPayingSoulstone > 0 ? "<color=#0FF>{0}</color>" : "<color=#F00>{0}</color>", {body});
}

// ---- flags of death, golden shards, dark study, dried leaves

NumberSet &UserData::FoD() { return Look().FlagOfDeath; }
void UserData::GainFoD(double val, const QString &) { Live().FlagOfDeath.Gain(val); }
void UserData::UseFoD(double val, const QString &) { Live().FlagOfDeath.Use(val); }

Currency &UserData::GoldenShard() { return Look().GoldenShard; }
void UserData::UseGoldenShard(double val, const QString &) { Live().GoldenShard.Use(val); }

void UserData::GainGoldShard(double val, const QString &)
{
    DUVManager::S()->SendSimpleLog({}, {"Action", "GainGS", "Amount", TextFormat::Number(val)});
    Live().GoldenShard.Gain(val);
}

// What was earned in play is spent first.
void UserData::GetGoldShardRemainings(double &gain, double &paid, double &used, double &remain)
{
    const Currency &shards = GoldenShard();
    gain = shards.gain;
    paid = shards.paid;
    used = shards.used;
    remain = std::max(0.0, paid - std::max(0.0, used - gain));
}

void UserData::GainDarkStudy(double val, const QString &) { Live().DarkStudy.Gain(val); }
void UserData::LoseDarkStudy(double val, const QString &) { Live().DarkStudy.Use(val); }
bool UserData::EnoughDarkStudy(double val) { return Look().DarkStudy.Enough(val); }

void UserData::GainDriedLeaf(double value, const QString &)
{
    Live().StockDriedLeaf.Gain(value);
    Live().DriedLeaf.Gain(value);
}

void UserData::LoseDriedLeaf(double value, const QString &)
{
    Live().DriedLeaf.Use(value);
    Live().StockDriedLeaf.Use(value);
}

// ---- season points

double UserData::CurrentSeasonPoint(const ExMasterData *season) { return Look().SeasonPoint.Amount(season->ID); }
double UserData::TotalSeasonPoint(const ExMasterData *season) { return Look().SeasonPoint[season->ID].gain; }
bool UserData::EnoughSeasonPoint(const ExMasterData *season, double value)
{
    return Look().SeasonPoint.Enough(season->ID, value);
}
void UserData::ReduceSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Lose(season->ID, value);
}
void UserData::SetSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Set(season->ID, value);
}

void UserData::GainSeasonPoint(double value, const QString &cause)
{
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent()) GainSeasonPoint(season, value, cause);
    else GainDriedLeaf(value, cause);
}

void UserData::GainSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Gain(season->ID, value);
    if (DeployManager::HasInternet()) SetMissionsValue("GainSP-" + season->ID, TotalSeasonPoint(season));
}

// ---- free currencies

static QString ValueOf(const QString &currency)
{
    const ExMasterData *row = Masters::GetByID(currency);
    return row && row->MasterType == "freecurrency" ? row->ParamKey() : "";
}

double UserData::GetFreeCurrency(const QString &key)
{
    const QString value = ValueOf(key);
    return value.isEmpty() ? 0 : GetFreeValue(value);
}

void UserData::GainFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) AddFreeValue(value, val, true);
}

void UserData::LoseFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) ReduceFreeValue(value, val, true);
}

void UserData::SetFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) SetFreeValue(value, val);
}

// ---- what was bought with money
//
// A service only knows what it has sold itself, and the player keeps the sum of all. So the save remembers the last
// total of each: under the number that the service gave to the player's record, or else under its address. Saves come
// into reports, so the address isn't readable.

static constexpr auto Sold = "Sold-";
static constexpr auto SoldSomewhere = "Sold-?";  // an older save knows a sum, and not who has sold it
static constexpr auto MoveIsSettled = "MovedToCV2";

static bool BeginToTellSellersApart(StoredUserData2 &profile)
{
    if (profile.FreeVals.contains(SoldSomewhere)) return false;
    profile.FreeVals.Set(SoldSomewhere, profile.GoldenShard.paid);
    return true;
}

static void AddUpSold(StoredUserData2 &profile)
{
    double more = -profile.GoldenShard.paid;
    for (const auto &[key, total] : profile.FreeVals)
        if (key.startsWith(Sold)) more += total.Current();
    profile.GoldenShard.Purchase(more);
    profile.Soulstone.Purchase(more);  // which may also hold gifts that count as bought
}

qint64 UserData::SetLoadedCurrencyData(const OrderedMap<qint64> &amounts)
{
    DebugHelper::W("CurrencyData = " + QString::fromUtf8(Json::Write(amounts)));
    const auto amount = [&](const char *key) { return amounts.contains(key) ? amounts.at(key) : 0; };
    const double total = double(amount("gs") + amount("goldshard"));
    const bool isNumbered = amounts.contains("ledger");
    const QString seller = Sold
                         + (isNumbered ? QString::number(amounts.at("ledger"))
                                       : S::NewSHA256(ServiceKeys::Configured().Address).left(16));

    StoredUserData2 &profile = Live();
    PossItems &sold = profile.FreeVals;
    const bool isOlderSave = BeginToTellSellersApart(profile);
    // The service that an older save hears first is most likely the one that it heard last. Later on, only a record
    // without a number can have been part of that sum.
    if (!sold.contains(seller) && (isOlderSave || !isNumbered)) sold.Lose(SoldSomewhere, total);
    sold.Set(seller, total);
    AddUpSold(profile);
    return qint64(profile.GoldenShard.paid);
}

qint64 UserData::SetLoadedCurrencyMoved(qint64 value)
{
    Live().GoldenShard.moved = double(value);
    return value;
}

// Other services may not answer for long, or never again. Their totals grow; the sum that nobody has claimed shrinks.
static void KeepSold(StoredUserData2 &profile, const PossItems &before)
{
    PossItems &sold = profile.FreeVals;
    if (!before.contains(SoldSomewhere)) return;
    for (const auto &[key, total] : before) {
        if (!key.startsWith(Sold)) continue;
        const bool isNew = !sold.contains(key);
        const auto [less, more] = std::minmax({sold.Amount(key), total.Current()});
        sold.Set(key, key == SoldSomewhere && !isNew ? less : more);
    }
    AddUpSold(profile);
}

void UserData::KeepPurchases(const StoredUserData2 &replaced)
{
    if (replaced.UserID == Look().UserID) {
        KeepSold(Live(), replaced.FreeVals);
        if (replaced.StrSet.Has(MoveIsSettled)) SettleMove(replaced.GoldenShard.moved);
    }
    auto &waiting = Live().TempPurchasing;
    const auto isKnown = [&](const auto &purchase) {
        return std::ranges::any_of(waiting, [&](const auto &one) { return one && one->OpenKey == purchase->OpenKey; });
    };
    for (const auto &purchase : replaced.TempPurchasing)
        if (purchase && !isKnown(purchase)) waiting.append(purchase);
}

StoredPaidItem UserData::ConvertToPaidItem(const PossItems &items)
{
    StoredPaidItem paid;
    for (const auto &[id, amount] : items)
        if (const ExMasterData *row = Masters::GetByID(id))
            paid.Set(row->ItemType(), row->StoreKey(), row->Platform(), Json::WholeNumber(amount.Current()));
    return paid;
}

QString UserData::GSTransferKey() { return PlatformLoginManager::LoginID() + ".gs-transfer"; }

void UserData::SettleMove(double amount)
{
    if (!CheckStrKeyYet(MoveIsSettled)) return;
    Currency &shards = Live().GoldenShard;
    shards.moved = std::max(0.0, std::min(amount, shards.Current() + shards.moved));
}

// Bought shards may have been moved to the sequel. Its store tells: this game's gets the record first, and keeps it
// when the move then fails. The record is the sign-in's, which several accounts on a device share.
static void _GetCurrentCurrencyAmount_CheckMoved(qint64 paid, const std::function<void(bool, double)> &OnEnd)
{
    const auto onStock = [=](const DUVService::DUVStockedData &record) {
        const Currency &shards = UserData::GoldenShard();
        const bool isOthers = !record.poster.isEmpty() && record.poster != UserData::UserID();
        if (record.IsExists() && !isOthers) UserData::SettleMove(double(record.amount));
        else if (!UserData::HasStrKey(MoveIsSettled) && UserData::ThisData()->TransferCV2Log.isEmpty())
            UserData::SetLoadedCurrencyMoved(0);  // an earlier version took it for moved
        OnEnd(true, double(paid) - shards.moved);
    };
    const auto onError = [=](const QString &error) {
        LogService::ToWarn(error);
        OnEnd(false, double(paid));
    };
    DUVManager::S()->GetStock(UserData::GSTransferKey(), UserData::UserPS(), onStock, onError, UserData::Sequel);
}

void UserData::GetCurrentCurrencyAmount(const std::function<void(bool, double)> &OnEnd)
{
    const auto onStock = [=](const DUVService::DUVStockedDataArrayAmount &economy) {
        if (!economy.IsExists()) {
            BeginToTellSellersApart(Look());
            return OnEnd(true, 0);
        }
        const qint64 paid = SetLoadedCurrencyData(economy.amount);
        if (IsEnablePlatformLogin()) _GetCurrentCurrencyAmount_CheckMoved(paid, OnEnd);
        else OnEnd(true, double(paid));
    };
    const auto onError = [=](const QString &error) {
        LogService::ToWarn(error);
        OnEnd(false, 0);
    };
    DUVManager::S()->GetStockAmount(UserID() + ".economy", UserPS(), onStock, onError);
}

void UserData::GetAndSetCurrentCurrencyAmount(const BoolAction &OnEnd)
{
    GetCurrentCurrencyAmount([=](bool loaded, double) {
        if (OnEnd) OnEnd(loaded);
    });
}
