#include "TestMain.h"
#include "AudioManager.h"
#include "ErrorManager.h"
#include "Frame.h"
#include "FullDisk.h"
#include "Machine.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include "ServiceThread.h"
#include "Sound.h"
#include "operators/GameProcess.h"
#include <QElapsedTimer>
#include <QFileInfo>
#include <QTcpServer>
#include <QThread>
#include <span>

class SoundTest : public StageTest {
protected:
    void SetUp() override
    {
        SaveFiles::Delete(SaveFiles::DefaultFile, AudioVolumeStoredData::KEY_SAVE);
        StageTest::SetUp();
        before = Sound::Played().size();
    }
    QStringList Heard() const
    {
        QStringList names;
        for (const QString &file : Sound::Played().mid(before)) names << QFileInfo(file).baseName();
        return names;
    }
    qsizetype before = 0;
};

TEST_F(SoundTest, AnEffectSoundsOnceInThreeTenthsOfASecond)
{
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList()) << "nobody plays without the manager";
    Make("Item { AudioManager {} }");
    for (const char *key : {"audio.gold", "gold", "heal", "no such sound"}) AudioManager::PlaySE(key);
    Stage::I().Step(17);
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList({"gold", "heal"}));
    Stage::I().Step(2);
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList({"gold", "heal", "gold"}));
    Frame::I().TimeScale = 2;  // the blows of a fight at double speed are all heard
    Stage::I().Step(10);
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList({"gold", "heal", "gold", "gold"}));
}

TEST_F(SoundTest, TheTrackThatPlaysIsNotStartedAgain)
{
    Make("Item { AudioManager {} }");
    for (const char *key : {"audio.town", "town", "audio.battle", "no such track", "battle", "town"})
        AudioManager::PlayBGM(key);
    EXPECT_EQ(Heard(), QStringList({"town", "battle", "town"}));
    EXPECT_TRUE(ErrorManager::S()->GetJsonHistory().contains("GetAsset.no such track")) << "a report tells of it";
}

TEST_F(SoundTest, VolumesComeFromTheirFileAndBeforeItFromTheOldPlace)
{
    Preferences::Set("BGMVolume", 0.25);
    QQuickItem *first = Make("Item { AudioManager {} }");
    Stage::I().Step();
    EXPECT_EQ(AudioManager::BGMVolume(), 0.25f);
    EXPECT_EQ(AudioManager::SEVolume(), 0.5f);
    AudioManager::SetSEVolume(0.75);
    AudioManager::Save();
    Preferences::Set("BGMVolume", 1.0);
    SceneObject::Destroy(first);
    Make("Item { AudioManager {} }");
    Stage::I().Step();
    EXPECT_EQ(AudioManager::BGMVolume(), 0.25f);
    EXPECT_EQ(AudioManager::SEVolume(), 0.75f);
}

TEST_F(SoundTest, AThrowerSoundsWhenItAppearsAndWhenItIsClickedThoughItIsGoneByThen)
{
    Make("Item { AudioManager {} }");
    QQuickItem *bell = Make("Item { width: 50; height: 50; SoundThrower { key: 'heal'; autoCast: true; castWhenClick: "
                            "true; castTime: 0.5 } }");
    Stage::I().Step(40);
    EXPECT_EQ(Heard(), QStringList({"heal"}));
    Stage::I().Tap({25, 25});
    SceneObject::Destroy(bell);
    Stage::I().Step(40);
    EXPECT_EQ(Heard(), QStringList({"heal", "heal"}));

    Make("Item { SoundThrower { key: 'heal'; autoCast: true; thisSound: SoundThrower.OK } }");
    EXPECT_EQ(Heard().last(), "cursor");
}

TEST_F(SoundTest, AButtonThatClosesItsOwnPanelClicks)
{
    Make(
        "Item { AudioManager {} Item { id: panel; width: 50; height: 50; GameButton { anchors.fill: parent; onClicked: "
        "panel.visible = false } } }");
    Stage::I().Step();
    Stage::I().Tap({25, 25});
    Stage::I().Step();
    EXPECT_EQ(Heard(), QStringList({"cursor"}));
}

// What comes out of the loudspeaker goes into a file: two sides in turn, 44100 times a second.
class Loudspeaker : public SoundTest {
protected:
    void SetUp() override
    {
        SoundTest::SetUp();
        qputenv("SDL_AUDIODRIVER", "disk");
        qputenv("SDL_DISKAUDIOFILE", QFile::encodeName(heard));
        qputenv("SDL_DISKAUDIODELAY", "1");
        Machine::I().Headless = false;
        Make("Item { AudioManager {} }");
        AudioManager::PlayBGM("town");
    }
    void TearDown() override
    {
        EXPECT_TRUE(ServiceThread::EndAll(GameProcess::Patience));
        Machine::I().Headless = true;
        for (const char *name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIOFILE", "SDL_DISKAUDIODELAY"}) qunsetenv(name);
        SoundTest::TearDown();
    }
    bool IsOn() const
    {
        const QFileInfoList open = QDir("/proc/self/fd").entryInfoList(QDir::Files | QDir::System);
        return std::ranges::any_of(open, [&](const QFileInfo &file) { return file.symLinkTarget() == heard; });
    }
    bool Plays() const { return QFileInfo(heard).size() > 1'000'000; }
    static bool Await(const std::function<bool()> &done)
    {
        QElapsedTimer waited;
        for (waited.start(); !done() && waited.elapsed() < GameProcess::Patience;) QThread::msleep(1);
        return done();
    }

    // A file of half a second in which all samples are the same.
    static constexpr int ToneLength = 22'050;
    static QString Tone(qint16 sample)
    {
        QFile file(Machine::I().Data.filePath(QString::number(sample) + ".wav"));
        EXPECT_TRUE(file.open(QFile::WriteOnly));
        QDataStream wave(&file);
        wave.setByteOrder(QDataStream::LittleEndian);
        constexpr quint32 size = ToneLength * 4;
        wave.writeRawData("RIFF", 4);
        wave << size + 36;
        wave.writeRawData("WAVEfmt ", 8);
        wave << quint32(16) << quint16(1) << quint16(2) << quint32(44'100) << quint32(4 * 44'100) << quint16(4)
             << quint16(16);
        wave.writeRawData("data", 4);
        wave << size;
        for (int i = 0; i < 2 * ToneLength; ++i) wave << sample;
        return file.fileName();
    }
    // Whether that sample comes out so many times a side without a break, within the next half minute of sound.
    bool Hears(int sample, int times)
    {
        constexpr qint64 halfMinute = 30 * 4 * 44'100;
        bool found = false;
        const auto listen = [&] {
            QFile file(heard);
            if (!file.open(QFile::ReadOnly) || !file.seek(listened)) return false;
            const QByteArray sound = file.readAll();
            const std::span samples(reinterpret_cast<const qint16 *>(sound.data()), size_t(sound.size() / 2));
            const auto isNear = [](int a, int b) { return std::abs(a - b) < 5; };
            found = std::search_n(samples.begin(), samples.end(), 2 * times, sample, isNear) != samples.end();
            return found || sound.size() > halfMinute;
        };
        Await(listen);
        listened = QFileInfo(heard).size() / 4 * 4;
        return found;
    }
    qint64 listened = 0;

    const QString heard = Machine::I().Data.filePath("heard");
};

TEST_F(Loudspeaker, MusicRestsWithTheGameOutlivesTheServiceAndDiesAwayAtTheEnd)
{
    ASSERT_TRUE(Await([&] { return Plays(); }));
    Behaviour::TellPaused(true);
    ASSERT_TRUE(Await([&] { return !IsOn(); }));
    QThread::msleep(2100);  // every two seconds the service is looked for
    EXPECT_FALSE(IsOn());
    QFile::remove(heard);
    Behaviour::TellPaused(false);
    ASSERT_TRUE(Await([&] { return Plays(); }));
    {
        const FullDisk gone(0);
        ASSERT_TRUE(Await([&] { return QFileInfo(heard).size() == 0; })) << "nobody looks for it";
    }
    ASSERT_TRUE(Await([&] { return Plays(); }));

    ASSERT_TRUE(ServiceThread::EndAll(GameProcess::Patience));
    QFile file(heard);
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    const QByteArray sound = file.readAll();
    const std::span samples(reinterpret_cast<const qint16 *>(sound.data()), size_t(sound.size()) / sizeof(qint16));
    const auto loudest = [&](size_t from, size_t count) {
        int most = 0;
        for (const qint16 sample : samples.subspan(from, count)) most = std::max(most, std::abs(int(sample)));
        return most;
    };
    EXPECT_GT(loudest(0, samples.size()), 1000);
    size_t end = samples.size();
    while (end > 0 && samples[end - 1] == 0) --end;
    EXPECT_LT(loudest(end - 20, 20), 150) << "however loud the music was, its last moment is next to nothing";
}

TEST_F(Loudspeaker, OnePiecePlaysForEverAndEffectsAreAsLoudAsThePlayerWants)
{
    const QString low = Tone(1000), high = Tone(10'000), effect = Tone(4000);
    Sound::SetMusicVolume(1);
    Sound::SetEffectVolume(1);
    Sound::PlayMusic(low, 0);
    EXPECT_TRUE(Hears(1000, 3 * ToneLength)) << "after its end it begins anew";
    Sound::PlayMusic(high, 0);
    EXPECT_TRUE(Hears(10'000, 3 * ToneLength)) << "the piece before has gone";
    Sound::PlayEffect(effect);
    EXPECT_TRUE(Hears(14'000, ToneLength / 2));
    EXPECT_TRUE(Hears(10'000, ToneLength / 2));
    Sound::SetEffectVolume(0.5);
    Sound::PlayEffect(effect);
    EXPECT_TRUE(Hears(12'000, ToneLength / 2)) << "also one that has sounded before";
}

// Whoever connects waits for ever.
TEST_F(SoundTest, AHangingServiceDoesNotKeepTheGameFromEnding)
{
    QTcpServer service;
    ASSERT_TRUE(service.listen(QHostAddress::LocalHost));
    GameProcess game({"--data", Machine::I().Data.path()},
        {{"PULSE_SERVER", "tcp:127.0.0.1:" + QString::number(service.serverPort())},
            {"SDL_AUDIODRIVER", "pulseaudio"}});
    ASSERT_TRUE(service.waitForNewConnection(GameProcess::Patience));
    game.terminate();
    EXPECT_EQ(game.Status(), 0) << game.Said;
}
