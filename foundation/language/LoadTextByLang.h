#pragma once
#include "Behaviour.h"

// Fills the label it stands in with a localised text at every showing. With KEY_TIER each further text wraps the ones
// before it, as its "{0}".
class LoadTextByLang : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(LoadType thisType MEMBER ThisType)
    Q_PROPERTY(QString key MEMBER Key)
    Q_PROPERTY(QStringList keys MEMBER Keys)

public:
    using Behaviour::Behaviour;
    enum LoadType { KEY = 0, KEY_TIER = 1 };
    Q_ENUM(LoadType)

    LoadType ThisType = KEY;
    QString Key;
    QStringList Keys;

protected:
    void OnEnable() override;
};
