/*
 * Puts one copy of a chosen template at a random offset and angle.
 */
#include "test_sandbox.h"
#include "GOHelper.h"
#include "N.h"
#include <QQuickItem>
#include <QtMath>

void test_sandbox::Spawn(int number)
{
    QQuickItem *copy = GOHelper::AddNewPrefab(prefabs.value(number - 1), Object());
    if (!copy) return;
    // The root spreads copies evenly by area: a draw of 250 gives 4 * 0.5 = 2, and that radius
    // encloses a quarter of the disc.
    const double angle = qDegreesToRadians(double(N::Dice(0, 360))),
                 distance = 4 * std::sqrt(N::Dice(0, 1001) / 1000.0);
    copy->setPosition({distance * std::cos(angle), distance * std::sin(angle)});
    copy->setRotation(N::Dice(0, 360));
}
