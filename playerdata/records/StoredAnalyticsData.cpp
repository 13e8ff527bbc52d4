#include "StoredAnalyticsData.h"
#include "Masters.h"
#include "ServerTimeManager.h"

DESCRIBE(StoredAnalyticsData::StoredJobAnalyticsData, FIELDS(JobId, Values, Cleared))
DESCRIBE(StoredAnalyticsData, FIELDS(Values, Jobs))
DESCRIBE(UserPurchaseReceiptData, FIELDS(mShopItem, Num, Paid, Moved, At))
DESCRIBE(UserPurchaseHistoryStoredData, FIELDS(TotalPurchased, RecentPurchased))

using Job = StoredAnalyticsData::StoredJobAnalyticsData;
static constexpr double Most = 999'999'999'999;

static void Add(double &value, double val) { value = std::min(value + val, Most); }
static void Raise(double &value, double val) { value = std::min(std::max(value, val), Most); }

template<class Value> static Value Get(const OrderedMap<Value> &values, const QString &key)
{
    const auto found = values.find(key);
    return found == values.end() ? Value() : found->second;
}

static Job &JobOf(StoredAnalyticsData &data, const QString &jid)
{
    std::shared_ptr<Job> &job = data.Jobs[jid];
    if (!job) job = std::make_shared<Job>();
    return *job;
}

void StoredAnalyticsData::AddValue(const QString &target, double val) { Add(Values[target], val); }
void StoredAnalyticsData::SetValue(const QString &target, double val) { Raise(Values[target], val); }
double StoredAnalyticsData::GetValue(const QString &target) const { return Get(Values, target); }

void StoredAnalyticsData::AddJobValue(const QString &jid, const QString &target, double val)
{
    Add(JobOf(*this, jid).Values[target], val);
}
void StoredAnalyticsData::SetJobValue(const QString &jid, const QString &target, double val)
{
    Raise(JobOf(*this, jid).Values[target], val);
}

double StoredAnalyticsData::GetJobValue(const QString &jid, const QString &target) const
{
    const auto job = Get(Jobs, jid);
    return job ? Get(job->Values, target) : 0;
}

void StoredAnalyticsData::SetJobCleared(const QString &jid, const QString &target)
{
    JobOf(*this, jid).Cleared[target] = true;
}

bool StoredAnalyticsData::GetJobCleared(const QString &jid, const QString &target) const
{
    const auto job = Get(Jobs, jid);
    return job && Get(job->Cleared, target);
}

void UserPurchaseHistoryStoredData::AddPaid(
    const ExMasterData *master, int purchasedNum, const QString &paidCurrency, double paidNum, double afterNum)
{
    TotalPurchased.Gain(master->ID, purchasedNum);

    auto receipt = std::make_shared<UserPurchaseReceiptData>();
    receipt->mShopItem = std::make_shared<MasterID>(master->ID);
    receipt->Num = purchasedNum;
    receipt->Paid.Set(paidCurrency, paidNum);
    receipt->Moved =
        std::make_shared<CurrencyMoveHistoryData>(CurrencyMoveHistoryData{paidCurrency, -paidNum, afterNum});
    receipt->At = ServerTimeManager::Now2().Current();
    RecentPurchased.prepend(receipt);
    if (RecentPurchased.size() > Masters::Values.PlayerPurchaseHistoryMax)
        RecentPurchased.resize(std::max(0, Masters::Values.PlayerPurchaseHistoryMax));
}
