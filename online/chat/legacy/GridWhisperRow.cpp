/*
 * Fills whichever of the picture and labels are wired, passing name and body through Stranger
 * first.
 */
#include "GridWhisperRow.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "Stranger.h"
#include "TextureManager.h"

void GridWhisperRow::SetVisual()
{
    GridRowBase::SetVisual();
    if (!ThisData) return;
    // An ID that no job has falls back to the first job.
    const ExMasterData *job = Masters::GetByID(ThisData->img);
    if (!job) job = Masters::GetFirst("job");
    if (ImgJob && job) TextureManager::SetImage(ImgJob, job->DispImage());
    if (LblName) LblName->SetText(Stranger::Name(ThisData->ByName()));
    if (LblBody) LblBody->SetText(Stranger::Words(ThisData->body));
}
