#include "QualityHelper.h"
#include "Preferences.h"
#include "Stage.h"

int QualityHelper::GetQualityValue() { return Preferences::Int(Key); }

void QualityHelper::ApplyChangingQuality(int q)
{
    Stage::I().SetFrameRate(q == -1 ? 60 : 30);
    Stage::I().SetHighestPicture(q == -1 ? 1600 : q == 1 ? 800 : 1024);
}
