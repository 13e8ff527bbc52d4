/*
 * Animates a picture by its scale alone.
 */
#include "Mock190222_MasterNinja.h"
#include "Frame.h"

void Mock190222_MasterNinja::OnUpdate()
{
    const double step = Frame::I().GameStep();
    if ((sinceTurn += step) >= 0.25) {
        sinceTurn = 0;
        width = -width;
    }
    // Width grows away from zero on either side, so the mirrored picture grows as well.
    width += width < 0 ? -0.2 * step : 0.2 * step;
    height += 0.2 * step;
    Scale->setProperty("xScale", width);
    Scale->setProperty("yScale", height);
}
