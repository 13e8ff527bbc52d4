/*
 * Looks after lab parts: the store, the parts fitted to jobs, saved sets, prices and the daily
 * bargain list. New parts go into the store by effect and amount, until the player's own sort
 * logic rearranges it. EquipPartsToJob does not take the part out of the store; LostLabParts is
 * the separate call for that. The bargain list holds only IDs, drawn by rarity in numbers that
 * grow with BargainStockNum and then sorted by rank.
 */
#include "DeployManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UserData.h"

using Row = ExMasterData;

// ---- the store of parts, in the order of effects and amounts

static bool GoesBefore(const StoredLabPartsData &a, const StoredLabPartsData &b)
{
    const Row *effectA = a.ThisEffect(), *effectB = b.ThisEffect();
    // A part whose effect is unknown counts as order 0. Equal orders fall back to the amount.
    const double orderA = effectA ? effectA->Order() : 0, orderB = effectB ? effectB->Order() : 0;
    return orderA < orderB || (orderA == orderB && a.value < b.value);
}

void UserData::AddNewLabParts(const Row *lab, bool) { AddNewLabParts(StoredLabPartsData::Made(*lab->StateFromThis())); }

// The player may have sorted the store otherwise; the place is counted all the same.
void UserData::AddNewLabParts(const LabParts &st, bool)
{
    auto &parts = Live().PossLabParts;
    parts.insert(
        std::count_if(parts.begin(), parts.end(), [&](const LabParts &part) { return GoesBefore(*part, *st); }), st);
}

void UserData::LostLabParts(const LabParts &st) { Live().PossLabParts.removeOne(st); }

UserData::LabParts UserData::GetPartsByID(const QString &openkey)
{
    for (const LabParts &part : Look().PossLabParts)
        if (part->OpenKey == openkey) return part;
    return nullptr;
}

bool UserData::HasFullLabParts() { return Look().PossLabParts.size() >= LAB_NUM_MAX(); }

// ---- parts on jobs; a job with a record counts as owned

void UserData::EquipPartsToJob(const QString &jobid, const LabParts &part)
{
    Live().OwnJob(jobid).Remodels.append(part);
    AddMissionsValue("AttachParts", 1);
}

void UserData::RemoveAllPartsFromJob(const QString &jobid)
{
    // The exchange empties the job's list first, and the loop runs over the old one. Each part
    // returns to the store as a new record, with its star carried over explicitly.
    for (const LabParts &part : std::exchange(Live().OwnJob(jobid).Remodels, {})) {
        const LabParts copy = StoredLabPartsData::Made(*part);
        copy->Star = part->Star;
        AddNewLabParts(copy);
    }
}

void UserData::ResetRemodel(const Row *job) { RemoveAllPartsFromJob(job->ID); }
void UserData::AddRemodelData(const Row *job, const State &s)
{
    Live().OwnJob(job->ID).Remodels.append(StoredLabPartsData::Made(*s));
}

std::shared_ptr<StoredEquipData> UserData::GetRemodelList(const Row *job)
{
    auto item = std::make_shared<StoredEquipData>();
    if (const auto record = Look().JobDataByID(job->ID))
        for (const LabParts &part : record->Remodels) item->States.append(part);
    return item;
}

int UserData::GetRemodelNum(const Row *job)
{
    const auto record = Look().JobDataByID(job->ID);
    return record ? int(record->Remodels.size()) : 0;
}

QString UserData::RemodelJobName(const Row *job)
{
    const int parts = GetRemodelNum(job);
    return job->DispName() + (parts > 0 ? L::CL("+" + QString::number(parts), "0F0") : "");
}

bool UserData::JobHasRareParts(const Row *job)
{
    const auto record = Look().JobDataByID(job->ID);
    return record && std::any_of(record->Remodels.begin(), record->Remodels.end(), [](const LabParts &part) {
        return part->ThisRarity() >= 5;
    });
}

// ---- prices

static double LabPrice(const QList<int> &prices, int index)
{
    return DeployManager::Values.CalcedLabPrice(GameVariables::PriceAt(prices, index));
}

bool UserData::EnableFreeLab() { return HasStrKey("FreeLab"); }
double UserData::CostForRemodel(const Row *job)
{
    // The price goes by the parts already fitted: the first is looked up with index 0, the third
    // with index 2. FreeLab waives this cost but not that of development.
    return EnableFreeLab() ? 0 : LabPrice(Masters::Values.RemodelCostForNum, GetRemodelNum(job));
}
double UserData::CostForDevelopLabParts(int level)
{
    return LabPrice(Masters::Values.LabPartsDevelopCostForNum, level);
}

// ---- sets

int UserData::MaxNumLabSet() { return int(FreeVal("LabSetMax")) + 1; }
// One set comes without purchase, so LabSetMax 4 means five sets; with PlayerLabSetMax at 5 no
// more can be bought.
bool UserData::BuyableMaxNumLabSet() { return MaxNumLabSet() < Masters::Values.PlayerLabSetMax; }

void UserData::AddNewLabSet(const QString &nm, const Row *job)
{
    auto set = std::make_shared<StoredLabSetData>();
    set->Name = nm;
    if (const auto record = Look().JobDataByID(job->ID)) set->SetLabPartsSet(record->Remodels);
    Live().LabSet.append(set);
}

// ---- how the player sorts the store

static constexpr auto SortKey = "LabSortLogic";

void UserData::FillDefaultSortLogic()
{
    if (PossKey(SortKey).isEmpty()) SetPossKey(SortKey, "Lk:Rr:Nm");
}

void UserData::InsertTopSortLogic(const QString &s)
{
    // Needed before the split: an empty text would split into one empty key, and the default keys
    // would be missing. Choosing Nm then turns "Lk:Rr:Nm" into "Nm:Lk:Rr".
    FillDefaultSortLogic();
    if (s != "Lk" && s != "Rr" && s != "Nm") return;
    QStringList keys = PossKey(SortKey).split(':');
    keys.removeAll(s);
    SetPossKey(SortKey, (QStringList(s) + keys).join(':'));
}

void UserData::SortLabPartsListByStoredLogic()
{
    FillDefaultSortLogic();
    const QStringList keys = PossKey(SortKey).split(':');

    // Rarity and name are worked out once per part here, not again at each comparison.
    struct Entry {
        LabParts Part;
        int Rarity;
        QString Name;
    };
    QList<Entry> entries;
    for (const LabParts &part : Look().PossLabParts)
        entries.append({part, part->ThisRarity(), S::ForSortBody(part->NoTagStateName())});

    std::stable_sort(entries.begin(), entries.end(), [&](const Entry &a, const Entry &b) {
        // The first key that differs decides: under the default order starred parts lead, then
        // higher rarity, then the name. Parts alike in all keys keep their places, thanks to the
        // stable sort.
        for (const QString &key : keys) {
            if (key == "Lk" && a.Part->Star != b.Part->Star) return a.Part->Star;
            if (key == "Rr" && a.Rarity != b.Rarity) return a.Rarity > b.Rarity;
            if (const int names = key == "Nm" ? S::CompareNames(a.Name, b.Name) : 0) return names < 0;
        }
        return false;
    });
    for (qsizetype i = 0; i < entries.size(); ++i) Live().PossLabParts[i] = entries[i].Part;
}

// ---- the bargain list of the day

void UserData::ClearBargainList(bool IsForce)
{
    // An empty list is filled even without force; the day change forces a new one.
    if (!IsForce && !Look().PartsBargainList.isEmpty()) return;
    Live().PartsBargainList = PublishNewLabPartsBargainList();
    SortLabPartsBargainItems();
}

int UserData::BargainStockNum()
{
    const GameVariables &values = Masters::Values;
    // With a minimum of 10, 2 per purchase, BargainNum 3 and BargainNum+ 1 the stock is 10 + 6 + 1
    // = 17, unless the cap is lower.
    const double bought = FreeVal("BargainNum") * values.PlayerBargainCapPerPurchase + FreeVal("BargainNum+");
    return int(N::Range(double(values.PlayerBargainDefaultMin), values.PlayerBargainDefaultMin + bought,
        double(values.PlayerBargainCap)));
}

// Four, three, two and one of the rarities 1 to 4; further places go to the rarities 2, 3, 1, 2, 3, 1, ...
QStringList UserData::PublishNewLabPartsBargainList()
{
    int counts[] = {4, 3, 2, 1};
    // A stock of 12 adds places 10 and 11, which are indices 1 and 2, giving 4, 4, 3 and 1. The
    // first ten stay even if the stock is smaller.
    for (int place = 10; place < BargainStockNum(); ++place) ++counts[place % 3];
    QStringList ids;
    for (int rarity = 1; rarity <= 4; ++rarity)
        ids += GetNewRandomLabByRankDistinct(rarity, rarity, counts[rarity - 1]);
    return ids;
}

QStringList UserData::GetNewRandomLabByRankDistinct(int rank, int seed, int num)
{
    QStringList ids;
    for (const Row *lab : MasterQuery::GetRandomLabsByRank(rank, seed).mid(0, num)) ids.append(lab->ID);
    return ids;
}

void UserData::SortLabPartsBargainItems()
{
    const auto place = [](const QString &id) {
        const Row *lab = Masters::GetByID(id);
        // Pairs compare by rank first and then by order; (0, 0) puts an ID without a row ahead of
        // ranks from 1 up.
        return lab ? std::pair(lab->Rank(), int(lab->Order())) : std::pair(0, 0);
    };
    QStringList &ids = Live().PartsBargainList;
    std::stable_sort(ids.begin(), ids.end(), [&](const QString &a, const QString &b) { return place(a) < place(b); });
}

void UserData::AddLabPartsBargainItemByRandom(int rank, int seed)
{
    // Appended at the end without sorting; when the query finds nothing the list stays as it is.
    if (const Row *lab = MasterQuery::GetNewRandomLabByRank(rank, seed)) Live().PartsBargainList.append(lab->ID);
}

void UserData::RemoveLabPartsBargainItem(const QString &id) { Live().PartsBargainList.removeOne(id); }
