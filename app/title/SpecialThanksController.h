#pragma once
#include "AttachVisualText.h"
#include "ScrollView.h"
#include "Tween.h"

// The credits, which scroll by themselves from the top whenever they show.
class SpecialThanksController : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString txtThanks MEMBER TxtThanks)

public:
    using Behaviour::Behaviour;
    WIRED(ScrollView, scroll, Scroll);
    WIRED(AttachVisualText, lblBody, LblBody);
    QString TxtThanks;  // asset with the names, one a line

protected:
    void OnEnable() override;
    void OnDisable() override { Tween::Kill(tween); }

private:
    Tween::Handle tween = 0;
};
