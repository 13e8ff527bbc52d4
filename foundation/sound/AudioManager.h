#pragma once
#include "AudioVolumeStoredData.h"
#include "Singleton.h"
#include <QSet>

// Music, effects and their volumes. A key is a bare name or "audio." and a name. Missing sounds only warn.
class AudioManager : public Behaviour, public Singleton<AudioManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList attachedSEClips MEMBER AttachedSEClips)

public:
    using Behaviour::Behaviour;

    AudioVolumeStoredData Volume;
    QStringList AttachedSEClips;                 // effects at hand without looking in the content
    static inline QSet<QString> RecentPlayedSE;  // within the last 0.3 s

    static void PlayBGM(const QString &key);  // the track that plays already goes on
    static void PlaySE(const QString &key);   // the same one at most once in 0.3 s of game time
    static bool ContainSE(const QString &key);

    static float BGMVolume();
    static void SetBGMVolume(float value);
    static float SEVolume();
    static void SetSEVolume(float value);
    static void Save();

protected:
    void OnStart() override;
    void OnDestroy() override;
    void OnPaused(bool paused) override;

private:
    static inline QString lastBGM;
};
