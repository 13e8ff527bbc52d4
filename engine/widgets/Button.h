#pragma once
#include "PointerArea.h"

// A thing to press: `clicked` comes only while it is interactable. Text and icon are drawn by its look.
class Button : public PointerArea {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text READ Text WRITE SetText NOTIFY textChanged)
    Q_PROPERTY(QString icon READ Icon WRITE SetIcon NOTIFY iconChanged)

public:
    using PointerArea::PointerArea;

    QString Text() const { return text; }
    void SetText(const QString &value);
    QString Icon() const { return icon; }  // key of a picture
    void SetIcon(const QString &value);
    void Press();  // as if the player had clicked it

signals:
    void textChanged();
    void iconChanged();

private:
    QString text, icon;
};
