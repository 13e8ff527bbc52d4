#pragma once
#include <QStringList>

// One looping music channel with cross-fade, and effects over it. Opening the device and reading files happen beside
// the frames and never hold one up. Without sound hardware or a display everything is silent and goes on as usual;
// when the sound service comes late or back, so does the music.
class Sound {
public:
    static void PlayMusic(const QString &file, double fadeSeconds);  // the track that already plays goes on
    static void StopMusic(double fadeSeconds);
    static void PlayEffect(const QString &file);
    static void SetMusicVolume(double volume);  // 0..1
    static void SetEffectVolume(double volume);
    static void Rest(bool rests);  // while nobody looks: silent, and the music goes on afterwards
    static QStringList Played();   // the last files asked for, newest last, also in silence
};
