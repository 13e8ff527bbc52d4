#pragma once
#include "AttachVisualText.h"
#include "ScrollView.h"
#include "Tween.h"

// The credits, which scroll by themselves from the top whenever they show.
class SpecialThanksController : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ScrollView *scroll MEMBER Scroll)
    Q_PROPERTY(AttachVisualText *lblBody MEMBER LblBody)
    Q_PROPERTY(QString txtThanks MEMBER TxtThanks)

public:
    using Behaviour::Behaviour;
    QPointer<ScrollView> Scroll;
    QPointer<AttachVisualText> LblBody;
    QString TxtThanks;  // asset with the names, one a line

protected:
    void OnEnable() override;
    void OnDisable() override { Tween::Kill(tween); }

private:
    Tween::Handle tween = 0;
};
