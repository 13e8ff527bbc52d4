#include "Ambience.h"
#include "CancelOperationManager.h"
#include "Frame.h"
#include "PointerInput.h"
#include "QualityHelper.h"

static constexpr double Tick = 1.0 / 24, LivelySeconds = 8, SlowingSeconds = 4;

// Whatever lies over a scene can be left by the back key.
static bool IsCovered()
{
    const CancelOperationManager *back = CancelOperationManager::Instance();
    return back && !back->Nodes.isEmpty();
}

void Ambience::OnUpdate()
{
    const double step = Frame::I().RealStep();
    untouched = PointerInput::IsHeld() ? 0 : untouched + step;
    if (IsCovered() || QualityHelper::QualityIsFast()) return;
    owed += step * std::clamp(1 - (untouched - LivelySeconds) / SlowingSeconds, 0.0, 1.0);
    if (owed < Tick) return;
    Time += std::exchange(owed, 0);
    emit ticked();
}
