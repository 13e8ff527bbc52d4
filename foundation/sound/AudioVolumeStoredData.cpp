/*
 * Loads and saves the two volumes as one JSON record. Load tries the record first, then the
 * separate preference values, and at last the defaults of 0.5. Save writes only the record, which
 * from then on goes before the preferences.
 */
#include "AudioVolumeStoredData.h"
#include "Preferences.h"
#include "SaveFiles.h"

DESCRIBE(AudioVolumeStoredData, FIELDS(BGMVolume, SEVolume))

AudioVolumeStoredData AudioVolumeStoredData::Load()
{
    try {
        if (SaveFiles::Has(SaveFiles::DefaultFile, KEY_SAVE))
            return Json::Read<AudioVolumeStoredData>(SaveFiles::Read(SaveFiles::DefaultFile, KEY_SAVE));
    } catch (const std::runtime_error &damage) {
        // A damaged record only warns, and loading goes on with the preferences below.
        qWarning("The volumes can't be read: %s", damage.what());
    }
    AudioVolumeStoredData volume;  // older installations kept them here
    volume.BGMVolume = float(Preferences::Number("BGMVolume", volume.BGMVolume));
    volume.SEVolume = float(Preferences::Number("SEVolume", volume.SEVolume));
    return volume;
}

void AudioVolumeStoredData::Save() const { SaveFiles::Write(SaveFiles::DefaultFile, KEY_SAVE, Json::Write(*this)); }
