#pragma once
#include "Json.h"

// The player's two volumes, kept on the device.
struct AudioVolumeStoredData {
    static constexpr auto KEY_SAVE = "Config.Volume";
    float BGMVolume = 0.5f;
    float SEVolume = 0.5f;
    RECORD

    static AudioVolumeStoredData Load();
    void Save() const;
};
