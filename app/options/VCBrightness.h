#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include <QColor>
#include <QQuickItem>

// A veil over everything: white brightens, black darkens. Every new scene begins with the stored brightness.
class VCBrightness : public Behaviour, public Singleton<VCBrightness> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QColor thisColor MEMBER ThisColor NOTIFY colorChanged)

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, target, Target);
    QColor ThisColor = QColor(0, 0, 0, 0);

    void SetBrightness(float val);  // -1..1; 0 is none

signals:
    void colorChanged();

protected:
    void OnStart() override;

private:
    void ApplyStored();
};
