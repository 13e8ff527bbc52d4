#include "Mock190222_MasterNinja.h"
#include "Frame.h"
#include <QMatrix4x4>
#include <QQuickItem>
#include <private/qquicktranslate_p.h>

void Mock190222_MasterNinja::OnWake()
{
    auto *scale = new QQuickScale(Object());
    scale->appendToItem(Object());
}

void Mock190222_MasterNinja::OnUpdate()
{
    const double step = Frame::I().GameStep();
    if ((sinceTurn += step) >= 0.25) {
        sinceTurn = 0;
        width = -width;
    }
    width += width < 0 ? -0.2 * step : 0.2 * step;
    height += 0.2 * step;
    auto *scale = Object()->findChild<QQuickScale *>(QString(), Qt::FindDirectChildrenOnly);
    scale->setOrigin(QVector3D(float(Object()->width() / 2), float(Object()->height() / 2), 0));
    scale->setXScale(width);
    scale->setYScale(height);
}
