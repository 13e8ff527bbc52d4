/*
 * Fills a row with one job's picture, name and statistics, read from the player's data by job ID,
 * and works out its share of dungeon marks won.
 */
#include "GridCharaAnalyticsRow.h"
#include "Masters.h"
#include "TextFormat.h"
#include "TextureManager.h"
#include "UserData.h"

// Each dungeon that is open to living adventurers has three marks to be won.
static float ClearRate(const QString &job)
{
    int marks = 0, won = 0;
    for (const ExMasterData *dungeon : Masters::GetAll("dungeon")) {
        if (!dungeon->ListVisible() || !dungeon->IsActiveNow() || dungeon->DungeonValue("JailOnly") > 0) continue;
        // The empty suffix stands for the mark stored under the dungeon's plain ID.
        for (const char *mark : {"", "-Last", "-100F"}) {
            ++marks;
            won += UserData::GetAnalyticsJobCleared(job, dungeon->ID + mark);
        }
    }
    // With 10 dungeons counted there are 30 marks; 12 won give 0.4, a fraction and not yet a
    // percentage. No dungeon gives 0 instead of a division by zero.
    return marks ? float(won) / float(marks) : 0;
}

const ExMasterData *GridCharaAnalyticsRow::ThisJob() const
{
    return ThisData ? Masters::GetByID(ThisData->jobid) : nullptr;
}

void GridCharaAnalyticsRow::SetVisual()
{
    const ExMasterData *job = ThisJob();
    if (!job) return;
    using enum UserData::ANALYTICS_KEY;
    const auto figure = [&](auto key) { return TextFormat::Number(UserData::GetAnalyticsJobValue(job->ID, key)); };
    TextureManager::SetImage(ImgJob, job->DispImage());
    LblName->SetText(job->DispName());
    LblScore->SetText(figure(SCORE));
    LblFloor->SetText(figure(CLEARFLOOR));
    LblPlayed->SetText(figure(PLAYNUM));
    LblVersus->SetText(figure(SCORE_VERSUS));
    LblRate->SetText(TextFormat::Number(ClearRate(job->ID), "0.00%"));
}
