/*
 * Turns the stored quality into two Stage settings: -1 gives 60 and 1600, 1 gives 30 and 800, and
 * other values give 30 and 1024.
 */
#include "QualityHelper.h"
#include "Preferences.h"
#include "Stage.h"

int QualityHelper::GetQualityValue() { return Preferences::Int(Key); }

static void SetTargetFrame(int q) { Stage::I().SetFrameRate(q == -1 ? 60 : 30); }
static void SetScreenRate(int q) { Stage::I().SetHighestPicture(q == -1 ? 1600 : q == 1 ? 800 : 1024); }

void QualityHelper::ApplyChangingQuality(int q)
{
    SetTargetFrame(q);
    SetScreenRate(q);
}
