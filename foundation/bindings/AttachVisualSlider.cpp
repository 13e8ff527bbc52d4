#include "AttachVisualSlider.h"
#include "Slider.h"

void AttachVisualSlider::SetBody(double v, double x, double n)
{
    max = x;
    min = n;
    SetBody(v);
}

void AttachVisualSlider::SetBody(double v)
{
    val = v;
    AfterSetBody();
}

double AttachVisualSlider::GetValue() const { return HasUI() ? Widget<Slider>()->Value() : 0; }
bool AttachVisualSlider::HasUI() const { return Widget<Slider>(); }

void AttachVisualSlider::SetVisual()
{
    auto *slider = Widget<Slider>();
    if (!slider) return;
    slider->SetMax(max);
    slider->SetMin(min);
    slider->SetValue(val);
}
