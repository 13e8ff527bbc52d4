#pragma once
#include <QString>

// One looping music channel with cross-fade and one effects channel. A machine without sound hardware plays in silence.
class Sound {
public:
    static void PlayMusic(const QString &file, double fadeSeconds);   // the playing track goes on
    static void StopMusic(double fadeSeconds);
    static void PlayEffect(const QString &file);
    static void SetMusicVolume(double volume);                        // 0..1
    static void SetEffectVolume(double volume);
    static bool HasDevice();
    static QStringList Played();                                      // file names asked for, newest last, with or without a device
};
