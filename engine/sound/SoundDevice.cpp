#include "SoundDevice.h"
#include <QHash>
#include <QString>
#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

namespace {

// Coding leaves a small step where the end of a looping track meets its beginning; the beginning takes it up.
void CloseCircle(Mix_Chunk *track)
{
    auto *samples = reinterpret_cast<qint16 *>(track->abuf);  // two sides in turn
    const int count = int(track->alen / sizeof(qint16)), reach = 1024;
    if (count < 2 * reach) return;
    const int step[] = {samples[count - 2] - samples[0], samples[count - 1] - samples[1]};
    for (int i = 0; i < reach; ++i)
        samples[i] = qint16(std::clamp(samples[i] + step[i % 2] * (reach - i) / reach, -32768, 32767));
}

// Lets a looping track begin at this time of it.
void TurnCircle(Mix_Chunk *track, quint64 milliseconds)
{
    auto *frames = reinterpret_cast<quint32 *>(track->abuf);  // both sides at once
    const quint64 count = track->alen / sizeof(quint32);
    if (count) std::rotate(frames, frames + milliseconds * 44100 / 1000 % count, frames + count);
}

class Mixer : public SoundDevice {
public:
    Mixer()
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0
              && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
        if (!isOpen) return;
        Mix_AllocateChannels(16);
        Mix_ReserveChannels(int(std::size(tracks)));
    }
    ~Mixer() override
    {
        if (isOpen) {
            Mix_HaltChannel(-1);
            for (Mix_Chunk *chunk : tracks) Mix_FreeChunk(chunk);
            for (Mix_Chunk *chunk : effects) Mix_FreeChunk(chunk);
            Mix_CloseAudio();
        }
        SDL_Quit();
        SDL_TLSCleanup();
    }
    bool IsOpen() const override { return isOpen; }

    // Channels take turns, so that tracks fade while the next one rises. A track that was left a short while ago goes
    // on from there: most fights are shorter than the first bars of their music.
    void PlayMusic(const QString &file, int fade) override
    {
        if (file == playing) return;
        Mix_Chunk *track = Mix_LoadWAV(file.toUtf8().constData());
        if (!track) {
            qWarning("%s", qPrintable("Music can't be played: " + file + ", " + Mix_GetError()));
            return;
        }
        CloseCircle(track);
        StopMusic(fade);
        turn = (turn + 1) % int(std::size(tracks));
        Mix_HaltChannel(turn);
        if (tracks[turn]) Mix_FreeChunk(tracks[turn]);
        tracks[turn] = track;
        const quint64 now = SDL_GetTicks64();
        const Left last = left.value(file);
        const quint64 from = last.At && now - last.At < 3 * 60'000 ? last.Position : 0;
        TurnCircle(track, from);
        begun = now - from;
        playing = file;
        Mix_VolumeChunk(track, musicVolume);
        Mix_FadeInChannel(turn, track, -1, fade);
    }

    void StopMusic(int fade) override
    {
        if (!playing.isEmpty()) left[playing] = {SDL_GetTicks64() - begun, SDL_GetTicks64()};
        playing.clear();
        if (Mix_Playing(turn)) Mix_FadeOutChannel(turn, fade);
    }

    void PlayEffect(const QString &file) override
    {
        Mix_Chunk *&effect = effects[file];
        if (!effect) effect = Mix_LoadWAV(file.toUtf8().constData());
        if (!effect) {
            qWarning("%s", qPrintable("Sound can't be played: " + file + ", " + Mix_GetError()));
            return;
        }
        Mix_VolumeChunk(effect, effectVolume);
        Mix_PlayChannel(-1, effect, 0);
    }

    void SetVolumes(double music, double effect) override
    {
        musicVolume = int(music * MIX_MAX_VOLUME);
        effectVolume = int(effect * MIX_MAX_VOLUME);
        for (Mix_Chunk *track : tracks)
            if (track) Mix_VolumeChunk(track, musicVolume);
        for (Mix_Chunk *chunk : effects)
            if (chunk) Mix_VolumeChunk(chunk, effectVolume);
    }

private:
    bool isOpen = false;
    int turn = 0;
    QString playing;
    quint64 begun = 0;  // when its first bar was, or would have been, heard
    struct Left {
        quint64 Position = 0, At = 0;  // within the track; by the clock
    };
    QHash<QString, Left> left;
    Mix_Chunk *tracks[4] = {};
    QHash<QString, Mix_Chunk *> effects;
    int musicVolume = MIX_MAX_VOLUME;
    int effectVolume = MIX_MAX_VOLUME;
};

}  // namespace

SoundDevice *OpenSoundDevice() { return new Mixer; }
