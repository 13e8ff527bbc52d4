#pragma once
#include "Behaviour.h"

class Label;

// Gives the label it stands in the font of the player's language, once one was chosen. Without a label it goes.
class FontHandler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString defaultFont MEMBER DefaultFont)
    Q_PROPERTY(QString fontKr MEMBER FontKr)
    Q_PROPERTY(QString fontRu MEMBER FontRu)

public:
    using Behaviour::Behaviour;
    QString DefaultFont, FontKr, FontRu;  // families

    void SetFont(Label *label) const;

protected:
    void OnEnable() override;
};
