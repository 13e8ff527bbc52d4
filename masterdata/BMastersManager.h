#pragma once
#include "Behaviour.h"

// Installs the small tables when its scene object starts.
class BMastersManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    QString LoadAssetName = "masters";
    static QString LoadedHash;  // MD5 of the content, for problem reports

    void LoadAsset();

protected:
    void OnStart() override { LoadAsset(); }
};
