#pragma once
#include <QString>

// A sound as AssetBundleManager::GetAsset hands it out.
struct SoundClip {
    QString File;
};
