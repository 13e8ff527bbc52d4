#include "Sound.h"
#include "Machine.h"
#include "SoundDevice.h"
#include <QCoreApplication>
#include <QLibrary>
#include <QThreadPool>
#include <atomic>
#include <memory>

namespace {

struct Player {
    Player()
    {
        hand.setMaxThreadCount(1);
        hand.setExpiryTimeout(-1);
    }
    ~Player()
    {
        hand.start([this] { device.reset(); });
        hand.waitForDone();
    }

    template<class Work> void Do(Work work)
    {
        if (Machine::I().Headless) return;
        hand.start([this, work] {
            if (!device) device.reset(Open());
            if (device && device->IsOpen()) work(*device);
        });
    }
    static SoundDevice *Open()
    {
        QLibrary library(QCoreApplication::applicationDirPath() + "/sound.so");
        const auto open = reinterpret_cast<decltype(&OpenSoundDevice)>(library.resolve("OpenSoundDevice"));
        if (!open) qWarning("There is no sound: %s", qPrintable(library.errorString()));
        return open ? open() : nullptr;
    }
    void Remember(const QString &file)
    {
        if (played.size() == 1000) played.removeFirst();
        played.append(file);
    }
    void TellVolumes()
    {
        Do([music = musicVolume, effect = effectVolume](SoundDevice &device) { device.SetVolumes(music, effect); });
    }

    std::unique_ptr<SoundDevice> device;  // only the hand touches it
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
    player.Do([&player, file, fadeSeconds, number = ++player.newestMusic](SoundDevice &device) {
        if (number == player.newestMusic) device.PlayMusic(file, Milliseconds(fadeSeconds));
    });
}

void Sound::StopMusic(double fadeSeconds)
{
    Player &player = ThePlayer();
    ++player.newestMusic;
    player.Do([fadeSeconds](SoundDevice &device) { device.StopMusic(Milliseconds(fadeSeconds)); });
}

void Sound::PlayEffect(const QString &file)
{
    ThePlayer().Remember(file);
    ThePlayer().Do([file](SoundDevice &device) { device.PlayEffect(file); });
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
