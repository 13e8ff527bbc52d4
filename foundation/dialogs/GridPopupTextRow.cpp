#include "GridPopupTextRow.h"
#include "Frame.h"
#include "GOHelper.h"
#include "Tween.h"
#include <QQuickItem>

void GridPopupTextRow::OnEnable()
{
    AutoDelete = AutoDeleteTime;
    Tween::Move(Object(), {}, {.Duration = 0, .OnComplete = [this, row = QPointer(Object())] {
                                   if (MoveTo.x() != 0) Tween::MoveX(row, MoveTo.x(), {.Duration = MoveTime});
                                   if (MoveTo.y() != 0) Tween::MoveY(row, -MoveTo.y(), {.Duration = MoveTime});
                               }});
}

void GridPopupTextRow::OnUpdate()
{
    AutoDelete -= Frame::I().GameStep();
    if (AutoDelete > 0) return;
    Tween::Kill(Object());
    GOHelper::Despawn(Object());
}
