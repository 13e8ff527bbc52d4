#pragma once
#include "AttachVisualBase.h"
#include <limits>

class AttachVisualSlider : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using AttachVisualBase::AttachVisualBase;
    double val = 0, max = std::numeric_limits<double>::max(), min = 0;

    void SetBody(double v, double x, double n = 0);
    void SetBody(double v);
    double GetValue() const;  // 0 without a slider
    bool HasUI() const override;
    void SetVisual() override;
};
