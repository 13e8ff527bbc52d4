/*
 * Describes the profile's save text and answers questions about play time, save date and owned
 * jobs. Needed parts go through their own reader and writer, which share the bits of Missing, so a
 * null read from a save comes out as null again instead of as an empty part.
 */
#include "StoredUserData2.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "SavedTime.h"
#include "ServerTimeManager.h"
#include "S.h"

// Part and Flag are template arguments, so the two lambdas need no captures and one template
// serves each needed member.
template<auto Part, int Flag> static RecordMember Needed(const char *name)
{
    using Save = StoredUserData2;
    return {name,
        [](const void *record, JsonWriter &out) {
            const auto &save = *static_cast<const Save *>(record);
            // The bit decides, not the content: a part filled after loading is still written as
            // null while its bit is set.
            if (save.Missing & Flag) out.Null();
            else Json::WriteTo(out, save.*Part);
        },
        [](void *record, JsonReader &in) {
            auto &save = *static_cast<Save *>(record);
            // With Missing at 1, a null DriedLeaf (4) gives 5, and a later read with a value gives
            // 1 again. This has to look at the token before ReadFrom consumes it.
            save.Missing = in.Next() == JsonReader::Null ? save.Missing | Flag : save.Missing & ~Flag;
            Json::ReadFrom(in, save.*Part);
        }};
}
// The flag's name is pasted together: NEEDED(Jails) uses JailsPart, so a needed member must have
// an enumerator of its name plus "Part".
#define NEEDED(part)                                                                                                   \
    {                                                                                                                  \
        Needed<&Self::part, Self::part##Part>(#part)                                                                   \
    }

DESCRIBE(StoredUserData2,
    FIELDS(UserID, UserPS, Soulstone, GoldenShard, FlagOfDeath, DarkStudy, SeasonPoint, PurchaseHistory),
    NEEDED(StrSet), FIELDS(FreeVals, PossKeys, JobList, Missions, Analytics, StockedBonus), NEEDED(Charas),
    FIELDS(PossLabParts, LabSet, GiftBox), NEEDED(DriedLeaf),
    FIELDS(StockDriedLeaf, PartsBargainList, DevLabPartsStock, TempPurchasing, JobPreset), NEEDED(Jails),
    NEEDED(TempJails),
    FIELDS(AdvLog, AdvPreset, CorpseMarket, TradeinCorpse, Contracts, NameFriendHunt, SeedForFriendHunt, TransferCV2Log,
        LastSavedAt))

StoredUserData2::StoredUserData2() : UserID(S::RandomString(16))
{
    PossKeys.Set("RecentNews", ServerTimeManager::Now());
}

qint64 StoredUserData2::ThisPlaySec() const
{
    const auto seconds = FreeVals.find("PlaySec");
    return seconds == FreeVals.end() ? 0 : Json::WholeNumber(seconds->second.Current());
}

DateTime StoredUserData2::ThisLastSaved() const
{
    return ServerTimeManager::TryParse(LastSavedAt).value_or(DateTime());
}

StoredJobData &StoredUserData2::OwnJob(const QString &id)
{
    // Asking for a job adds it to the profile; use JobDataByID just to look. The reference stays
    // valid as long as JobList or another owner holds the record.
    if (const auto job = JobDataByID(id)) return *job;
    const auto job = std::make_shared<StoredJobData>();
    job->ID = id;
    JobList.Gain(job);
    return *job;
}

std::shared_ptr<StoredJobData> StoredUserData2::JobDataByID(const QString &id) const
{
    for (const auto &job : JobList)
        if (job->ID == id) return job;
    return nullptr;
}

// A row of the list of saves that can be restored; key: where the copy lay.
QString StoredUserData2::strRowForRestoreBackup(const QString &key) const
{
    // A key without an entry here, such as "BKU1", is shown in "990".
    static const QHash<QString, QString> colors{
        {"PP2", "0FF"}, {"FS", "099"}, {"PLT", "909"}, {"GSS", "909"}, {"NEW", "900"}};
    const QString name = key == "PLT" ? L::S("WD-Current-CloudSave-Platform-" + DeployManager::PlatformName())
                                      : L::S("WD-SaveBackupSlotName-" + key);
    return L::S("LB-Save-Backup", L::CL(name, colors.value(key, "990")), SavedTimeText(ThisLastSaved()),
        DateHelper::SecToTimeFormat(double(ThisPlaySec())));
}
