/*
 * Turns a raw score into the points a character gains, through a chain of percentage rates, and
 * books them. AddScoreByCurrentEnemy sends the current enemy's score through CalcedGainScore into
 * GainScore, which changes CurrentScore and passes the new total on to statistics, missions and
 * achievements. IsOverForScorePerProgress uses the same calculation as a yardstick and changes
 * nothing.
 */
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// Each step gives a whole number.

double StoredCharaData::CalcedGainScore(double score, bool ignoreFloor, bool isBoss) const
{
    if (!ignoreFloor) {
        // Full rate up to progress 15, then one percent less per step: 40 gives 75. The clamp
        // keeps at least 1 percent.
        score = N::RatedPer(score, 100.0 - std::clamp(ProgressInFloor - 15, 0, 99));
        // Floor 60 gives a rate of 80; from floor 100 on it is 0.
        score = N::RatedPer(score, 100.0 - 2 * std::clamp(CurrentFloor - 50, 0, 50));
    }
    if (const ExMasterData *dungeon = ThisDungeon()) score = N::RatedPer(score, dungeon->ScoreRate());

    double room = 100;
    if (CurrentRoom)
        for (const ExMasterData *state : CurrentRoom->ThisRoomStateList()) room = N::RatedPer(room, state->ScoreRate());
    // The limit caps the product of all room states, not each one.
    score = N::RatedPer(score, std::min(room, double(Masters::Values.RoomScoreRateMaxLimit)));

    double burdens = 100;
    // Burdens add up instead of multiplying: rate 10 at amount 3 and rate 5 at amount 2 make 140.
    for (const auto &[curse, amount] : SpreadCurses)
        if (const ExMasterData *row =
                amount.Current() > 0 ? Masters::GetOneByKey("spreadcurse", "ParamKey", curse) : nullptr)
            burdens += int(row->ScoreRate() * amount.Current());
    score = N::RatedPer(score, burdens);
    return isBoss && CharaBattler->HasP("Endlessdream") ? score * 4 : score;
}

void StoredCharaData::GainScore(double score)
{
    CurrentScore = N::Range(0.0, CurrentScore + score, Run::CurrentMaxScore());
    UserData::OnHeaderChange.Invoke();
    using Total = UserData::ANALYTICS_KEY;
    const ExMasterData *dungeon = ThisDungeon();
    const Total total = dungeon && dungeon->ForVersus() ? Total::SCORE_VERSUS : Total::SCORE;
    if (CurrentScore > UserData::GetAnalyticsJobValue(JobID, total))
        UserData::AnalyticsSetJobValue(JobID, total, CurrentScore);
    UserData::AnalyticsSetValue(total, CurrentScore);
    UserData::SetMissionsValue("Score", CurrentScore);
    if (dungeon) UserData::SetMissionsValue("Score-" + dungeon->ID, CurrentScore);
    if (CurrentScore >= 1'000'000) UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_SCORE100"), 1000);
    if (CurrentScore >= 10'000'000) UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_SCORE1000"), 1000);
}

void StoredCharaData::AddScoreByCurrentEnemy(bool ignoreFloor, bool isBoss)
{
    if (CurrentEnemyBattler) GainScore(CalcedGainScore(CurrentEnemyBattler->PossScore(), ignoreFloor, isBoss));
}

bool StoredCharaData::IsOverForScorePerProgress() const
{
    // ProgressSum is the divisor, so zero has to be ruled out first.
    return ProgressSum > 0 && CalcedGainScore(200'000, false, false) < CurrentScore / ProgressSum;
}
