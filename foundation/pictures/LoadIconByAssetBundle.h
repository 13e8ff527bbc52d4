#pragma once
#include "Behaviour.h"
#include <QColor>

// Shows one icon on its own object, a picture, whenever that is switched on.
class LoadIconByAssetBundle : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QColor targetColor MEMBER TargetColor)

public:
    using Behaviour::Behaviour;
    QString key;
    QColor TargetColor = Qt::white;

    void SetImage();

protected:
    void OnEnable() override { SetImage(); }
};
