/*
 * Sets the speed of the frame clock; the reset is forced, so it works even while the player's
 * switch refuses other changes.
 */
#include "BrackwellInitializer.h"
#include "Frame.h"
#include "ServerTimeManager.h"
#include "UserData.h"

void ServerTimeManager::SetTotalTimeScale(double value, bool force)
{
    if (force || !UserData::HasStrKey("BattleSpeedOff")) Frame::I().TimeScale = value;
}

void ServerTimeManager::ResetTotalTimeScale()
{
    SetTotalTimeScale(BrackwellInitializer::UseAutoTest ? BrackwellInitializer::AutoTestSpeedScale() : 1, true);
}
