#include "Sound.h"
#include "Machine.h"
#include <QHash>
#include <QThreadPool>
#include <SDL.h>
#include <SDL_mixer.h>
#include <atomic>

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

// Everything of the sound library, used only by the one thread of `Player::hand`.
class Device {
public:
    void Close()
    {
        if (state == Open) {
            Mix_HaltChannel(-1);
            for (Mix_Chunk *chunk : tracks) Mix_FreeChunk(chunk);
            for (Mix_Chunk *chunk : effects) Mix_FreeChunk(chunk);
            Mix_CloseAudio();
        }
        SDL_Quit();
        SDL_TLSCleanup();
    }

    bool IsOpen()
    {
        if (state == Untried) {
            SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
            const bool opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0
                             && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
            state = opened ? Open : Silent;
            if (opened) {
                Mix_AllocateChannels(16);
                Mix_ReserveChannels(int(std::size(tracks)));
            }
        }
        return state == Open;
    }

    // Channels take turns, so that tracks fade while the next one rises. A track that was left a short while ago goes
    // on from there: most fights are shorter than the first bars of their music.
    void PlayMusic(const QString &file, int fade)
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

    void StopMusic(int fade)
    {
        if (!playing.isEmpty()) left[playing] = {SDL_GetTicks64() - begun, SDL_GetTicks64()};
        playing.clear();
        if (Mix_Playing(turn)) Mix_FadeOutChannel(turn, fade);
    }

    void PlayEffect(const QString &file)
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

    void SetVolumes(int music, int effect)
    {
        musicVolume = music;
        effectVolume = effect;
        for (Mix_Chunk *track : tracks)
            if (track) Mix_VolumeChunk(track, music);
        for (Mix_Chunk *chunk : effects)
            if (chunk) Mix_VolumeChunk(chunk, effect);
    }

private:
    enum { Untried, Open, Silent } state = Untried;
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

struct Player {
    Player()
    {
        hand.setMaxThreadCount(1);
        hand.setExpiryTimeout(-1);
    }
    ~Player()
    {
        hand.start([this] { device.Close(); });
        hand.waitForDone();
    }

    template<class Work> void Do(Work work)
    {
        if (Machine::I().Headless) return;
        hand.start([this, work] {
            if (device.IsOpen()) work(device);
        });
    }
    void Remember(const QString &file)
    {
        if (played.size() == 1000) played.removeFirst();
        played.append(file);
    }
    void TellVolumes()
    {
        Do([music = int(musicVolume * MIX_MAX_VOLUME), effect = int(effectVolume * MIX_MAX_VOLUME)](
               Device &device) { device.SetVolumes(music, effect); });
    }

    Device device;
    QThreadPool hand;
    std::atomic<int> newestMusic = 0;
    QStringList played;
    double musicVolume = 1, effectVolume = 1;
};

Player &ThePlayer()
{
    static Player player;
    return player;
}

int Milliseconds(double seconds) { return std::max(1, int(seconds * 1000)); }

}  // namespace

void Sound::PlayMusic(const QString &file, double fadeSeconds)
{
    Player &player = ThePlayer();
    player.Remember(file);
    player.Do([&player, file, fadeSeconds, number = ++player.newestMusic](Device &device) {
        if (number == player.newestMusic) device.PlayMusic(file, Milliseconds(fadeSeconds));
    });
}

void Sound::StopMusic(double fadeSeconds)
{
    Player &player = ThePlayer();
    ++player.newestMusic;
    player.Do([fadeSeconds](Device &device) { device.StopMusic(Milliseconds(fadeSeconds)); });
}

void Sound::PlayEffect(const QString &file)
{
    ThePlayer().Remember(file);
    ThePlayer().Do([file](Device &device) { device.PlayEffect(file); });
}

void Sound::SetMusicVolume(double volume)
{
    ThePlayer().musicVolume = std::clamp(volume, 0.0, 1.0);
    ThePlayer().TellVolumes();
}

void Sound::SetEffectVolume(double volume)
{
    ThePlayer().effectVolume = std::clamp(volume, 0.0, 1.0);
    ThePlayer().TellVolumes();
}

QStringList Sound::Played() { return ThePlayer().played; }
