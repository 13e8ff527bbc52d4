#include "DUVManager.h"
#include "DeployManager.h"
#include "LogService.h"
#include "Masters.h"
#include "N.h"
#include "PlatformLoginManager.h"
#include "S.h"
#include "ServiceKeys.h"
#include "StoredPaidItem.h"
#include "StoredUserData2.h"
#include "UserData.h"

using Totals = OrderedMap<qint64>;

// ---- who has sold what
//
// A service only knows what it has sold itself, and the player keeps the sum of all. So the save remembers the last
// total of each: under the number that the service gave to the player's record, or else under its address. Saves come
// into reports, so the address isn't readable.

static constexpr auto Sold = "Sold-";
static constexpr auto SoldSomewhere = "Sold-?";  // an older save knows a sum, and not who has sold it
static constexpr auto MoveIsSettled = "MovedToCV2";

static bool IsNumbered(const Totals &amounts) { return amounts.contains("ledger"); }

static QString SellerOf(const Totals &amounts)
{
    if (IsNumbered(amounts)) return Sold + QString::number(amounts.at("ledger"));
    return Sold + S::NewSHA256(ServiceKeys::Configured().Address).left(16);
}

static double Total(const Totals &amounts)
{
    const auto amount = [&](const char *key) { return amounts.contains(key) ? amounts.at(key) : 0; };
    return double(amount("gs") + amount("goldshard"));
}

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

qint64 UserData::SetLoadedCurrencyData(const Totals &amounts)
{
    DebugHelper::W("CurrencyData = " + QString::fromUtf8(Json::Write(amounts)));
    StoredUserData2 &profile = Live();
    PossItems &sold = profile.FreeVals;
    const QString seller = SellerOf(amounts);
    const bool isOlderSave = BeginToTellSellersApart(profile);
    // The service that an older save hears first is most likely the one that it heard last. Later on, only a record
    // without a number can have been part of that sum.
    if (!sold.contains(seller) && (isOlderSave || !IsNumbered(amounts))) sold.Lose(SoldSomewhere, Total(amounts));
    sold.Set(seller, Total(amounts));
    AddUpSold(profile);
    return qint64(profile.GoldenShard.paid);
}

// ---- receipts
//
// A service that comes back with an older file has forgotten what it sold since. So the save keeps the newest receipts,
// named by seller and id, and sends them again when a total has fallen. Each is credited once: what operators have
// taken back stays gone.

static constexpr int MostReceipts = 50;

static QStringList ReceiptsOf(const StoredUserData2 &profile, const QString &seller)  // oldest first
{
    QStringList names;
    for (const auto &[name, receipt] : profile.PossKeys)
        if (name.startsWith(seller)) names << name;
    return names;
}

static void KeepReceipt(StoredUserData2 &profile, const QString &name, const QString &receipt)
{
    profile.PossKeys.Set(name, receipt);
    const QStringList all = ReceiptsOf(profile, Sold);
    for (int old = 0; old < all.size() - MostReceipts; ++old) profile.PossKeys.erase(all[old]);
}

static QStringList ReceiptsToRepeat(const Totals &amounts)
{
    StoredUserData2 &profile = *UserData::ThisData();
    const QString seller = SellerOf(amounts);
    const bool hasFallen = profile.FreeVals.contains(seller) && Total(amounts) < profile.FreeVals.Amount(seller);
    return hasFallen ? ReceiptsOf(profile, seller + '.') : QStringList();
}

void UserData::SendPurchase(const StoredPurchasingData &purchase, const std::function<void(const Totals &)> &OnEnd,
    const std::function<void(const QString &)> &OnError)
{
    DUVManager::S()->AddPay(purchase.ServiceID(), UserID(), UserPS(), DeployManager::PlatformName(),
        purchase.ReceiptBody, purchase.ItemID, 1, N::Int(purchase.Product()->Price()), 0, OnEnd, OnError);
}

// One after another: the last answer is the service's word on all of them.
static void Repeat(QStringList receipts, const Totals &heard, const std::function<void(const Totals &)> &OnEnd,
    const std::function<void(const QString &)> &OnError)
{
    if (receipts.isEmpty()) return OnEnd(heard);
    const QString name = receipts.takeFirst(), receipt = UserData::PossKey(name);
    StoredPurchasingData purchase;
    purchase.ServerReceiptID = name.section('.', 1);
    purchase.ItemID = receipt.section(' ', 0, 0);
    purchase.ReceiptBody = receipt.section(' ', 1);
    const auto goOn = [=](const Totals &amounts) { Repeat(receipts, amounts, OnEnd, OnError); };
    if (!purchase.Product()) return goOn(heard);
    UserData::SendPurchase(purchase, goOn, [=](const QString &error) {
        error == ServiceKeys::UnknownProduct ? goOn(heard) : OnError(error);  // that one will never count again
    });
}

void UserData::AcceptPurchase(const StoredPurchasingData &purchase, const Totals &amounts)
{
    KeepReceipt(Live(), SellerOf(amounts) + '.' + purchase.ServiceID(), purchase.ItemID + ' ' + purchase.ReceiptBody);
    if (ReceiptsToRepeat(amounts).isEmpty()) SetLoadedCurrencyData(amounts);
    else GetAndSetCurrentCurrencyAmount([](bool) { OnHeaderChange.Invoke(); });
}

// ---- a save takes another one's place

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
    StoredUserData2 &profile = Live();
    const bool isNew = profile.LastSavedAt.isEmpty();  // it still gets the account of the one before
    if (isNew || replaced.UserID == profile.UserID) {
        KeepSold(profile, replaced.FreeVals);
        for (const QString &receipt : ReceiptsOf(replaced, Sold))
            KeepReceipt(profile, receipt, replaced.PossKeys.Get(receipt));
        if (replaced.StrSet.Has(MoveIsSettled)) SettleMove(replaced.GoldenShard.moved);
    }
    auto &waiting = profile.TempPurchasing;
    const auto isKnown = [&](const auto &purchase) {
        return std::ranges::any_of(waiting, [&](const auto &one) { return one && one->OpenKey == purchase->OpenKey; });
    };
    for (const auto &purchase : replaced.TempPurchasing)
        if (purchase && !isKnown(purchase)) waiting.append(purchase);
}

// ---- what has moved to the sequel

qint64 UserData::SetLoadedCurrencyMoved(qint64 value)
{
    Live().GoldenShard.moved = double(value);
    return value;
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
    const auto onPaid = [=](qint64 paid) {
        if (IsEnablePlatformLogin()) _GetCurrentCurrencyAmount_CheckMoved(paid, OnEnd);
        else OnEnd(true, double(paid));
    };
    const auto onStock = [=](const DUVService::DUVStockedDataArrayAmount &economy) {
        if (!economy.IsExists()) {
            BeginToTellSellersApart(Look());
            return OnEnd(true, 0);
        }
        Repeat(
            ReceiptsToRepeat(economy.amount), economy.amount,
            [=](const Totals &amounts) { onPaid(SetLoadedCurrencyData(amounts)); },
            [=](const QString &error) {  // what was known before holds until the next time
                LogService::ToWarn(error);
                onPaid(qint64(GoldenShard().paid));
            });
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

StoredPaidItem UserData::ConvertToPaidItem(const PossItems &items)
{
    StoredPaidItem paid;
    for (const auto &[id, amount] : items)
        if (const ExMasterData *row = Masters::GetByID(id))
            paid.Set(row->ItemType(), row->StoreKey(), row->Platform(), Json::WholeNumber(amount.Current()));
    return paid;
}
