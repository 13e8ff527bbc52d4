/*
 * Passes sound requests from the frames to a device that only the service's thread touches. Each
 * call records or changes what it needs at once and posts the rest as work, which runs later and
 * in order. Since work can wait behind a slow device, it checks when it runs whether it is still
 * wanted. In a headless run nothing is posted.
 */
#include "Sound.h"
#include "Machine.h"
#include "ServiceThread.h"
#include "SoundDevice.h"
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QLibrary>
#include <atomic>
#include <memory>

namespace {

class Player {
public:
    template<class Work> void Do(Work work)
    {
        if (Machine::I().Headless) return;
        service.Do([this, work] {
            if (device) work(*device);
        });
    }
    void Remember(const QString &file)
    {
        if (played.size() == 1000) played.removeFirst();
        played.append(file);
    }
    void TellVolumes()
    {
        // The volumes are copied into the work, as the frames may change them while it waits.
        Do([music = musicVolume, effect = effectVolume](SoundDevice &device) { device.SetVolumes(music, effect); });
    }

    // Atomic, because the frames write these two while the service's thread reads them.
    std::atomic<int> newestMusic = 0;
    std::atomic<bool> rests = false;
    QStringList played;
    double musicVolume = 1, effectVolume = 1;

private:
    void Begin()
    {
        QLibrary library(QCoreApplication::applicationDirPath() + "/sound.so");
        const auto make = reinterpret_cast<decltype(&MakeSoundDevice)>(library.resolve("MakeSoundDevice"));
        // Without the library the device stays null: later work is skipped and no timer starts.
        if (!make) return qWarning("There is no sound: %s", qPrintable(library.errorString()));
        device.reset(make());
        device->Open();
        // The sound service may come late, or end and come back.
        service.Repeat(2000, [this] {
            if (!rests) device->Open();
        });
    }

    std::unique_ptr<SoundDevice> device;  // only its thread touches it
    // Declared after the device, so it is destroyed first and its thread has ended before the
    // pointer goes.
    ServiceThread service{[this] { Begin(); }, [this] { device.reset(); }};
};

Player &ThePlayer()
{
    static Player player;
    return player;
}

// Never below 1: 0.25 gives 250, while 0 gives 1.
int Milliseconds(double seconds) { return std::max(1, int(seconds * 1000)); }

}  // namespace

void Sound::PlayMusic(const QString &file, double fadeSeconds)
{
    Player &player = ThePlayer();
    player.Remember(file);
    // Of two tracks queued as 1 and 2, the first finds 2 as the newest and doesn't play.
    player.Do([&player, file, fadeSeconds, number = ++player.newestMusic](SoundDevice &device) {
        if (number == player.newestMusic) device.PlayMusic(file, Milliseconds(fadeSeconds));
    });
}

void Sound::StopMusic(double fadeSeconds)
{
    Player &player = ThePlayer();
    // Raising the number also cancels tracks that are still waiting.
    ++player.newestMusic;
    player.Do([fadeSeconds](SoundDevice &device) { device.StopMusic(Milliseconds(fadeSeconds)); });
}

void Sound::PlayEffect(const QString &file)
{
    ThePlayer().Remember(file);
    // The half second counts from the request, not from when the work runs.
    ThePlayer().Do([file, late = QDeadlineTimer(500)](SoundDevice &device) {
        if (!late.hasExpired()) device.PlayEffect(file);  // what a hanging service has missed isn't made up for
    });
}

void Sound::Rest(bool rests)
{
    Player &player = ThePlayer();
    player.rests = rests;
    // Reads the flag when it runs: after a quick rest and return, both works may find it false and
    // just open the device.
    player.Do([&player](SoundDevice &device) { player.rests ? device.Close() : device.Open(); });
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
