#pragma once

class QString;

// The machine's loudspeaker, used by one thread only. It is a library of its own: the sound libraries bring fifty
// others along, which would hold up the first picture. So the program loads it with the first sound.
class SoundDevice {
public:
    virtual ~SoundDevice() = default;

    virtual void Open() = 0;   // also again, when the service has ended or wasn't there yet; the music goes on
    virtual void Close() = 0;  // what sounds dies away

    virtual void PlayMusic(const QString &file, int fade) = 0;  // milliseconds
    virtual void StopMusic(int fade) = 0;
    virtual void PlayEffect(const QString &file) = 0;
    virtual void SetVolumes(double music, double effect) = 0;  // 0..1
};

extern "C" SoundDevice *MakeSoundDevice();
