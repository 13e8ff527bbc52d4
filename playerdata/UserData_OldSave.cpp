/*
 * Turns a save of the older layout into a new StoredUserData2 and leaves the old one's fields as
 * they are. What has the same shape is copied; single counters, texts and flags become entries
 * under string keys in FreeVals, PossKeys and StrSet. Other UserData methods look such keys up by
 * the same spelling, so changing one here would lose what the player had.
 */
#include "StoredEquipData.h"
#include "StoredUserData.h"
#include "UserData.h"

static void GainKeys(StringSet &keys, const char *prefix, const QList<QString> &ids)
{
    // An empty ID is dropped, or the bare prefix would become a key of its own.
    for (const QString &id : ids)
        if (!id.isEmpty()) keys.Gain(prefix + id);
}

// Each state of a job's old item becomes one lab part on that job.
static void FitOldParts(StoredJobData &job, const StoredEquipData &item)
{
    for (const auto &state : item.States) {
        if (!state) continue;
        auto part = std::make_shared<StoredLabPartsData>();
        part->ParamKey = state->ParamKey;
        part->EffectID = state->EffectID;
        part->value = state->value;
        job.Remodels << part;
    }
}

UserData::Profile UserData::ConvertUserDataTo2(const StoredUserData &old)
{
    auto save = std::make_shared<StoredUserData2>();
    save->Charas = old.Charas;
    save->Analytics = old.Analytics;
    save->PartsBargainList = old.PartsBargainList;
    save->DevLabPartsStock = old.DevLabPartsStock;
    save->TempPurchasing = old.TempPurchasing;
    save->JobPreset = old.JobPreset;
    save->PossLabParts = old.PossLabParts;
    save->UserID = old.OpenKey;

    save->Soulstone.gain = old.GainedSoulstone;
    // Bought stones count for both currencies: 300 bought gives 300 in Soulstone.paid and in
    // GoldenShard.paid. What was used is charged to Soulstone alone.
    save->Soulstone.paid = save->GoldenShard.paid = old.PurchaseSoulstone;
    save->Soulstone.used = old.UsedSoulstone;
    if (old.FlagmentOfDeath) {
        save->FlagOfDeath.gain = old.FlagmentOfDeath->Gained;
        save->FlagOfDeath.used = old.FlagmentOfDeath->Used;
    }

    const std::pair<const char *, double> counters[] = {{"PlaySec", old.PlaySec},
        {"ClearedFloorMax", double(old.ClearedFloorMax)}, {"ChallengedCount", old.ChallengedCount},
        {"PickupEquipCount", old.PickupEquipCount}, {"PickupSkillCount", old.PickupSkillCount},
        {"KillRoamerCount", old.KillRoamerCount}, {"Glyph", double(old.GlyphFlgs)}};
    for (const auto &[key, value] : counters) save->FreeVals.Set(key, value);
    // Comes after the fixed counters, so a free value of the same name wins.
    for (const auto &[key, value] : old.FreeValues) save->FreeVals.Set(key, value);

    for (const QString &id : old.GainedJob)
        if (!id.isEmpty()) save->OwnJob(id);
    // OwnJob hands back the job's data, and a job known just from its old item becomes owned too.
    for (const auto &[id, item] : old.JobRemovels)
        if (item && !id.isEmpty()) FitOldParts(save->OwnJob(id), *item);

    save->Missions = old.MainMissions;
    // The main missions have to be assigned first, as that replaces the whole object. Where both
    // hold an ID, the daily value wins, while the two lists are simply joined and may name it
    // twice.
    for (const auto &[id, value] : old.DailyMissions.Values) save->Missions.Values[id] = value;
    save->Missions.Dealing += old.DailyMissions.Dealing;
    save->Missions.Finished += old.DailyMissions.Finished;

    const std::pair<const char *, QString> texts[] = {{"Stone1000", old.Stone1000AppearTime},
        {"Stone100", old.Stone100AppearRealTime}, {"ResetDaily", old.ResetDailyTime},
        {"RecentNews", old.RecetnWatchNews}, {"LastJob", old.LastSelectedJob}, {"LastDungeon", old.LastSelectedDungeon},
        {"LastName", old.LastCharaName}, {"SavedPlatform", old.LastSavedPlatform}};
    for (const auto &[key, value] : texts) save->PossKeys.Set(key, value);
    for (const auto &[season, value] : old.GainedSeasonPoint) save->SeasonPoint.Set(season, value);

    GainKeys(save->StrSet, "Food-", old.GainedFood);
    GainKeys(save->StrSet, "Amulet-", old.GainedAmulet);
    // Skills, enemies and used jobs share one prefix; DictSkill and DictEnemy later pick out their
    // own by going through their tables.
    for (const auto &ids : {old.DictSkill, old.DictEnemy, old.UsedJob}) GainKeys(save->StrSet, "Dict-", ids);
    for (const int number : old.FinishedTutorials)
        if (number > 0) save->StrSet.Gain("Tutorial-" + QString::number(number));
    GainKeys(save->StrSet, "Dict-", old.GainedLegenadry);
    GainKeys(save->StrSet, "Gift-", old.FinishedGifts);

    const std::pair<const char *, bool> flags[] = {{"KillSatan", old.KilledSatan}, {"OpenDisaster", old.OpenedDisaster},
        {"FinishReview", old.ReviewFinished}, {"PurchaseRecommend", old.PurchaseRecommendFinished},
        {"PurchaseOnce", old.PurchasedOnceOnly}, {"LocalNotice", old.UseLocalNotice}, {"UseNetwork", old.UseRanking},
        {"Vive", old.UseMobileVive}, {"IsAdmin", old.IsAdminAccount}};
    // A flag is stored just when it is set; a missing key stands for false.
    for (const auto &[key, isSet] : flags)
        if (isSet) save->StrSet.Gain(key);
    for (const QString &id : old.ClearedDungeon) save->StrSet.Gain("Clear-" + id);
    return save;
}
