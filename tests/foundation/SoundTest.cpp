#include "TestMain.h"
#include "AudioManager.h"
#include "ErrorManager.h"
#include "Frame.h"
#include "GOHelper.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include "Sound.h"
#include <QFileInfo>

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
    Frame::I().TimeScale = 0;
    for (const char *key : {"audio.gold", "gold", "heal", "no such sound"}) AudioManager::PlaySE(key);
    Stage::I().Step(17);
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList({"gold", "heal"}));
    Stage::I().Step(2);
    AudioManager::PlaySE("gold");
    EXPECT_EQ(Heard(), QStringList({"gold", "heal", "gold"}));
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
