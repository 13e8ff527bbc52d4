/*
 * Plays music and effects by looking clips up in the "audio" bundle and handing their files to
 * Sound. The volumes live in the manager's Volume: they are loaded at the start, changed by the
 * setters and written only by Save. The track name and the recent effects are static, so they are
 * shared beyond one manager object.
 */
#include "AudioManager.h"
#include "AssetBundleManager.h"
#include "AsyncManager.h"
#include "ContentStore.h"
#include "Sound.h"
#include "SoundClip.h"

void AudioManager::OnStart()
{
    Volume = AudioVolumeStoredData::Load();
    Sound::SetMusicVolume(Volume.BGMVolume);
    Sound::SetEffectVolume(Volume.SEVolume);
}

void AudioManager::OnDestroy()
{
    // The static state would outlive this object, and a later manager would then refuse to start
    // the same track again.
    lastBGM.clear();
    RecentPlayedSE.clear();
}

void AudioManager::OnPaused(bool paused) { Sound::Rest(paused); }

void AudioManager::PlayBGM(const QString &key)
{
    const QString name = ContentStore::BareKey(key);
    if (name == lastBGM) return;
    // The callback holds references to key and name, so it has to run before GetAsset returns.
    AssetBundleManager::GetAsset<SoundClip>("audio", name, [&](bool found, const SoundClip &clip) {
        if (!found) return DebugHelper::W("PlayBgm Error! @" + key);
        Sound::PlayMusic(clip.File, 1);
        // Remembered only after a clip was found, so a missing track is looked up again at the
        // next call.
        lastBGM = name;
    });
}

void AudioManager::PlaySE(const QString &key)
{
    const QString name = ContentStore::BareKey(key);
    if (RecentPlayedSE.contains(name) || !Instance()) return;
    AssetBundleManager::GetAsset<SoundClip>("audio", name, [&](bool found, const SoundClip &clip) {
        if (!found) return DebugHelper::W("PlaySE Error!");
        Sound::PlayEffect(clip.File);
        RecentPlayedSE.insert(name);
        // The name is copied because this action runs after PlaySE has returned.
        AsyncManager::AddScaledAction(0.3, [name] { RecentPlayedSE.remove(name); });
    });
}

bool AudioManager::ContainSE(const QString &key)
{
    const AudioManager *manager = Instance();
    return manager && manager->AttachedSEClips.contains(key);
}

static AudioVolumeStoredData *Live()
{
    AudioManager *manager = AudioManager::Instance();
    // Without a manager the getters give the default volumes, the setters still reach Sound, and
    // Save does nothing.
    return manager ? &manager->Volume : nullptr;
}

float AudioManager::BGMVolume() { return Live() ? Live()->BGMVolume : AudioVolumeStoredData().BGMVolume; }
float AudioManager::SEVolume() { return Live() ? Live()->SEVolume : AudioVolumeStoredData().SEVolume; }

void AudioManager::SetBGMVolume(float value)
{
    if (Live()) Live()->BGMVolume = value;
    Sound::SetMusicVolume(value);
}

void AudioManager::SetSEVolume(float value)
{
    if (Live()) Live()->SEVolume = value;
    Sound::SetEffectVolume(value);
}

void AudioManager::Save()
{
    if (Live()) Live()->Save();
}
