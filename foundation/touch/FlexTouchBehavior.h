/*
 * Offers the behaviour of TouchableBehavior to QML as a separate type, unchanged.
 */
#pragma once
#include "TouchableBehavior.h"

class FlexTouchBehavior : public TouchableBehavior {
    Q_OBJECT
    QML_ELEMENT
public:
    using TouchableBehavior::TouchableBehavior;
};
