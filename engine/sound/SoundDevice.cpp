#include "SoundDevice.h"
#include <QElapsedTimer>
#include <QFile>
#include <QHash>
#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <atomic>
#include <map>
#include <memory>
#include <sndfile.h>
#include <vector>

namespace {

constexpr int Rate = 44100, Sides = 2, PieceLength = 1024;  // samples lie in frames, one of each side

// A file of sound, read while it plays. The mixer itself would read it to its end first, and be silent meanwhile.
class Track {
public:
    explicit Track(const QString &path) : file(sf_open(QFile::encodeName(path), SFM_READ, &form))
    {
        if (file && form.samplerate == Rate && form.channels == Sides && form.frames > 0) return;
        qWarning("%s", qPrintable("This can't be played: " + path + ", " + sf_strerror(file)));
        sf_close(std::exchange(file, nullptr));
    }
    ~Track() { sf_close(file); }
    Q_DISABLE_COPY_MOVE(Track)

    bool IsReadable() const { return file; }
    int Length() const { return int(form.frames); }
    void GoTo(quint64 milliseconds) { sf_seek(file, sf_count_t(milliseconds * Rate / 1000) % form.frames, SEEK_SET); }

    // After its end it begins anew. Coding leaves a small step there, which the beginning takes up.
    void Read(qint16 *samples, int frames)
    {
        while (frames > 0) {
            int read = int(sf_readf_float(file, piece, std::min(frames, PieceLength)));
            if (read == 0) {
                sf_seek(file, 0, SEEK_SET);
                read = int(sf_readf_float(file, piece, std::min(frames, PieceLength)));
                if (read == 0) return;
                for (int side = 0; side < Sides; ++side) step[side] = last[side] - piece[side];
                stepLeft = 1;
            }
            for (int i = 0; i < read; ++i, stepLeft = std::max(0.f, stepLeft - 2.f / PieceLength))
                for (int side = 0; side < Sides; ++side) {
                    last[side] = piece[i * Sides + side];
                    *samples++ = qint16(32767 * std::clamp(last[side] + step[side] * stepLeft, -1.f, 1.f));
                }
            frames -= read;
        }
    }

private:
    SF_INFO form{};
    SNDFILE *file;
    float piece[PieceLength * Sides], last[Sides]{}, step[Sides]{}, stepLeft = 0;
};

// Whatever sounds: it rises at the beginning and dies away before the end, which would tick otherwise.
class Veil {
public:
    void Lift() { goal = 1; }
    void Fall()
    {
        goal = 0;
        for (int patience = 50; level > 0 && patience > 0; --patience) SDL_Delay(10);  // a service may hang
        SDL_Delay(100);  // what was mixed is still to be heard
    }
    static void Apply(int, void *sound, int size, void *self)
    {
        Veil &veil = *static_cast<Veil *>(self);
        auto *samples = static_cast<qint16 *>(sound);
        const float goal = veil.goal, most = 1.f / (Rate / 20);
        float level = veil.level;
        for (int i = 0; i < size / int(sizeof(qint16)); ++i) {
            if (i % Sides == 0) level += std::clamp(goal - level, -most, most);
            samples[i] = qint16(float(samples[i]) * level);
        }
        veil.level = level;
    }

private:
    std::atomic<float> level = 0, goal = 0;
};

class Mixer : public SoundDevice {
public:
    Mixer() { clock.start(); }
    ~Mixer() override { Close(); }

    void Open() override
    {
        if (isOpen && HasEnded()) Close();
        if (isOpen) return;
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0
              && Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, Sides, PieceLength, nullptr, 0) == 0;
        if (!isOpen) return Leave();
        Mix_AllocateChannels(16);
        Mix_ReserveChannels(MusicChannels);
        Mix_RegisterEffect(MIX_CHANNEL_POST, Veil::Apply, nullptr, &veil);
        veil.Lift();
        PlayMusic(std::exchange(playing, ""), 1);
    }

    void Close() override
    {
        if (!isOpen) return;
        veil.Fall();
        NoteWhereMusicIsLeft();
        Mix_HaltChannel(-1);
        Mix_CloseAudio();
        Leave();
        isOpen = false;
    }

    // Channels take turns, so that tracks fade while the next one rises. A track that was left a short while ago goes
    // on from there: most fights are shorter than the first bars of their music.
    void PlayMusic(const QString &file, int fade) override
    {
        if (file == playing) return;
        if (!isOpen) {
            playing = file;
            return;
        }
        auto track = std::make_unique<Track>(file);
        if (!track->IsReadable()) return;
        StopMusic(fade);
        turn = (turn + 1) % MusicChannels;
        Mix_HaltChannel(turn);
        const qint64 now = clock.elapsed();
        const Left last = left.value(file, {0, -Forgotten});
        const qint64 from = now - last.At < Forgotten ? last.Position : 0;
        track->GoTo(from);
        begun = now - from;
        playing = file;
        Mix_RegisterEffect(turn, PlayTrack, EndTrack, track.release());
        Mix_FadeInChannel(turn, &silence, -1, fade);
    }

    void StopMusic(int fade) override
    {
        NoteWhereMusicIsLeft();
        playing.clear();
        if (!isOpen || Mix_FadeOutChannel(turn, fade) > 0) return;
        if (Mix_FadingChannel(turn) == MIX_FADING_IN) Mix_HaltChannel(turn);  // too new to be heard, and to fade
    }

    void PlayEffect(const QString &file) override
    {
        if (!isOpen) return;
        Effect &effect = effects[file];
        if (effect.Samples.empty()) {
            Track track(file);
            if (!track.IsReadable()) return;
            effect.Samples.resize(size_t(track.Length() * Sides));
            track.Read(effect.Samples.data(), track.Length());
            effect.Chunk = ChunkOf(effect.Samples, effectVolume);
        }
        Mix_PlayChannel(-1, &effect.Chunk, 0);
    }

    void SetVolumes(double music, double effect) override
    {
        silence.volume = Uint8(music * MIX_MAX_VOLUME);
        effectVolume = Uint8(effect * MIX_MAX_VOLUME);
        for (auto &[file, known] : effects) known.Chunk.volume = effectVolume;
    }

private:
    static constexpr int MusicChannels = 4;
    static constexpr qint64 Forgotten = 3 * 60'000;  // milliseconds
    struct Effect {
        std::vector<qint16> Samples;
        Mix_Chunk Chunk;
    };
    struct Left {
        qint64 Position = 0, At = 0;  // within the track; by the clock
    };

    static Mix_Chunk ChunkOf(std::vector<qint16> &samples, Uint8 volume)
    {
        return {0, reinterpret_cast<Uint8 *>(samples.data()), Uint32(samples.size() * sizeof(qint16)), volume};
    }
    static void PlayTrack(int, void *sound, int size, void *track)
    {
        static_cast<Track *>(track)->Read(static_cast<qint16 *>(sound), size / int(sizeof(qint16) * Sides));
    }
    static void EndTrack(int, void *track) { delete static_cast<Track *>(track); }

    // The sound service has ended, or the device was pulled out.
    static bool HasEnded()
    {
        SDL_Event event;
        constexpr auto gone = SDL_AUDIODEVICEREMOVED;
        while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, gone, gone) > 0)
            if (event.adevice.which) return true;  // not one that nobody uses
        return false;
    }
    void NoteWhereMusicIsLeft()
    {
        if (!playing.isEmpty()) left[playing] = {clock.elapsed() - begun, clock.elapsed()};
    }
    static void Leave()
    {
        SDL_Quit();
        SDL_TLSCleanup();
    }

    bool isOpen = false;
    Veil veil;
    QElapsedTimer clock;
    int turn = 0;
    QString playing;
    qint64 begun = 0;  // when its first bar was, or would have been, heard
    QHash<QString, Left> left;
    std::vector<qint16> nothing = std::vector<qint16>(PieceLength * Sides);
    Mix_Chunk silence = ChunkOf(nothing, MIX_MAX_VOLUME);  // sounds for ever where music plays, and is filled there
    std::map<QString, Effect> effects;
    Uint8 effectVolume = MIX_MAX_VOLUME;
};

}  // namespace

SoundDevice *MakeSoundDevice() { return new Mixer; }
