/*
 * Writes one figure into its label, between a prefix and a suffix. SetValue chooses between the
 * completion of a collection, counted by CollectionOf, and a plain statistic. Completion also
 * updates the share property, while Statistic may hide the whole object.
 */
#include "TextForUserAnalytics.h"
#include "DateHelper.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "S.h"
#include "SceneObject.h"

namespace {

struct Collection {
    qsizetype Held = 0, Total = 0;
};

Collection Bosses(const QList<int> &kinds)
{
    const auto counts = [&](const ExMasterData *enemy) { return enemy && kinds.contains(enemy->BossFlg()); };
    // The player's enemies are looked up by ID before the test; an ID that finds no row is null
    // and isn't counted.
    return {std::ranges::count_if(UserData::DictEnemy(), counts, Masters::GetByID),
        std::ranges::count_if(Masters::GetAll("enemy"), counts)};
}

Collection CollectionOf(TextForUserAnalytics::COMPLETE_KEY key)
{
    using enum TextForUserAnalytics::COMPLETE_KEY;
    switch (key) {
    case COMPLETE_ENEMY_ALL: return {UserData::DictEnemy().size(), Masters::GetAll("enemy").size()};
    case COMPLETE_BOSS: return Bosses({1, 2, 5, 9});
    case COMPLETE_CONQUEST: return Bosses({3});
    case COMPLETE_DISASTER: return Bosses({4});
    case COMPLETE_SKILL: return {UserData::DictSkill().size(), MasterQuery::GetDictSkillList().size()};
    case COMPLETE_AMULET: {  // a chest's may be an ordinary skill
        const MasterRows amulets = MasterQuery::GetSkillForAmuletList();
        return {std::ranges::count_if(amulets, &UserData::HasAmulet, &ExMasterData::ID), amulets.size()};
    }
    case COMPLETE_FOOD: return {UserData::GainedFood().size(), Masters::GetAll("food").size()};
    case COMPLETE_LEGEND: return {UserData::GainedLegendary().size(), Masters::GetAll("legendarm").size()};
    case COMPLETE_JOB: return {UserData::GainedJob().size(), MasterQuery::GetSelectableJobs().size()};
    case COMPLETE_ALL: break;
    default: return {};
    }
    Collection all{UserData::GainedJob().size(), Masters::GetAll("job").size()};  // also jobs that can't be chosen
    // Bosses, conquests and disasters are enemies already counted under COMPLETE_ENEMY_ALL, so
    // adding them would count them twice. COMPLETE_ALL must stay out of this list, or the call
    // would recurse without end.
    for (const auto part : {COMPLETE_ENEMY_ALL, COMPLETE_SKILL, COMPLETE_AMULET, COMPLETE_FOOD, COMPLETE_LEGEND}) {
        const auto [held, total] = CollectionOf(part);
        all.Held += held;
        all.Total += total;
    }
    return all;
}

}  // namespace

void TextForUserAnalytics::SetValue()
{
    LblTarget->SetText(Prefix + (UseComplete ? Completion() : Statistic()) + Suffix);
}

QString TextForUserAnalytics::Completion()
{
    const auto [held, total] = CollectionOf(ComKey);
    // 45 held of 60 give 0.75, shown as 75.0; an empty collection gives 0.
    share = total ? float(held) / float(total) : 0;
    // Must follow the assignment, so that bindings to share read the new value.
    emit counted();
    return S::F("{0}/{1} ({2}%)", held, total, TextFormat::Number(share * 100, "0.0"));
}

QString TextForUserAnalytics::Statistic()
{
    // Returns before the test below, so the time played never hides its object.
    if (UserKey == UserData::ANALYTICS_KEY::PLAY_TIME_SUM)
        return DateHelper::SecToTimeFormat(std::trunc(UserData::FreeVal("PlaySec")));
    const double value = UserData::GetAnalyticsValue(UserKey);
    SceneObject::SetActive(Object(), value > 0 || IsParent);
    return TextFormat::Number(value, "N0");
}
