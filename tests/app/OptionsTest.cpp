/*
 * Drives the options dialog in the town, and at times on the title, and checks what it shows and
 * what it keeps. A test arrives, opens the dialog, chooses a tab, changes controls and presses
 * either applyOptions or closeOptions; the outcome is then read from UserData, Preferences and the
 * managers concerned. Controls can be pressed only while their page is showing, so the tab comes
 * first. Reopening the dialog shows whether a kept value finds its way back into the control.
 */
#include "AudioVolumeStoredData.h"
#include "UDL.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "Frame.h"
#include "GridExDropdownRow.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "Label.h"
#include "OptionDialogManager.h"
#include "PSaveDataMgr.h"
#include "QualityHelper.h"
#include "Slider.h"
#include "S.h"
#include "SaveDataMgrService.h"
#include "TextField.h"
#include "Toggle.h"
#include "town/ArrivedTown.h"

// The options as a player uses them, by taps.
class OptionsTest : public ArrivedTown {
protected:
    void TearDown() override
    {
        // The pattern is static and would go on masking names in later tests.
        S::SetBadWords("");
        ArrivedTown::TearDown();
    }
    // Notices that greet the player are closed.
    static void Arrive()
    {
        Open();
        // Each round waits a while for the town to become idle and then presses Escape on whatever
        // holds it up. Ten rounds are the limit, so a notice that won't close ends in the failed
        // check below and not in an endless loop.
        for (int notice = 0; notice < 10 && State() != "Idle"; ++notice) {
            Stage::I().StepUntil([] { return State() == "Idle"; }, 2);
            Stage::I().Key(Qt::Key_Escape);
        }
        ASSERT_EQ(State(), "Idle");
        Stage::I().Step(30);
    }
    static void OpenOptions()
    {
        OptionDialogManager::OpenDialog();
        Stage::I().Step(20);
    }
    static void Press(const QString &name)
    {
        // A failed ASSERT leaves only this helper, not the test that called it, and it needs a
        // function that returns void.
        ASSERT_TRUE(Shows(qPrintable(name))) << name.toStdString();
        Stage::I().Tap(Stage::I().Find(name));
        Stage::I().Step(30);
    }
    static void ApplyAndReopen()
    {
        // Applying closes the dialog, so the controls read afterwards were filled anew from what
        // was kept.
        Press("applyOptions");
        ASSERT_FALSE(Shows("options"));
        OpenOptions();
    }
    // Gives null when the object is absent or of another type, and the callers use the result
    // unchecked, so the name and T must match.
    template<class T> static T *Get(const char *name) { return qobject_cast<T *>(Stage::I().Find(name)); }
};

// Inverted marks a switch whose key holds the opposite: fastBattle is on while BattleSpeedOff is
// not set. Go by this flag and not by the key's wording, as NoBtlShake is expected to be set while
// shake is on.
TEST_F(OptionsTest, EverySwitchIsKeptInItsPlace)
{
    // clang-format off
    const struct { const char *Page, *Switch, *Key; bool Inverted; } cases[] = {
        {"tab0", "fullscreen", "Screen.Full.Mode", false},
        {"tab1", "fastBattle", "BattleSpeedOff", true},   {"tab1", "alwaysFast", "AlwaysAcceralate", false},
        {"tab1", "confirmEscape", "EscapeConfirm", false}, {"tab1", "popupIcons", "HideBtlIcon", true},
        {"tab1", "shake", "NoBtlShake", false},           {"tab1", "vibration", "Vive", false},
        {"tab1", "battleMusic", "NoUseBattleBGM", true},  {"tab1", "bossMusic", "NoUseBossBGM", true},
        {"tab1", "ownDeath", "PKilledSEOff", true},       {"tab1", "enemyDeath", "EKilledSEOff", true},
        {"tab2", "notifications", "LocalNotice", false},  {"tab2", "ranking", "UseNetwork", false},
        {"tab2", "score", "Config.Visible.Score", true},  {"tab2", "backKey", "NoCancelShortcut", true},
    };
    // clang-format on
    const auto isSet = [](const char *key) { return UserData::HasStrKey(key) || Preferences::Int(key) == 1; };
    Arrive();
    OpenOptions();
    Press("tab1");
    EXPECT_FALSE(Shows("vibration")) << "this machine can't";
    Press("closeOptions");
    // Even an empty function counts as being able to vibrate. The dialog was closed first because
    // it is on opening that the switch has to turn up.
    Machine::I().Vibrate = [] {};
    OpenOptions();
    for (const auto &each : cases) {
        // The page is chosen once for both turns, so a dialog reopened after Apply has to stand on
        // the same tab.
        Press(each.Page);
        // The first turn leaves the opposite of the starting value and the second restores it, so
        // both directions are tried whatever the default is.
        for (int turn = 0; turn < 2; ++turn) {  // over and back
            // A switch lives either in UserData, where the mere presence of the key counts, or in
            // Preferences as the number 1; isSet accepts both.
            const bool before = isSet(each.Key);
            // For example, with BattleSpeedOff absent, false != true gives true and fastBattle
            // must be on.
            EXPECT_EQ(Get<Toggle>(each.Switch)->IsOn(), before != each.Inverted) << each.Switch;
            Press(each.Switch);
            // Pressing moves only the control; the key must not follow before Apply.
            EXPECT_EQ(isSet(each.Key), before) << each.Switch;
            ApplyAndReopen();
            EXPECT_EQ(isSet(each.Key), !before) << each.Switch;
        }
    }
}

TEST_F(OptionsTest, VolumesAndBrightnessAndPictureQuality)
{
    Arrive();
    OpenOptions();
    Get<Slider>("music")->SetValue(0.25);
    Get<Slider>("effects")->SetValue(1);
    Get<Slider>("brightnessSlider")->SetValue(-1);
    EXPECT_TRUE(Shows("brightness")) << "the veil shows while the slider moves";
    // At -1 the veil is black at half opacity.
    EXPECT_EQ(Stage::I().Find("brightness")->property("color").value<QColor>(), QColor::fromRgbF(0, 0, 0, 0.5));
    Press("resetBrightness");
    EXPECT_FALSE(Shows("brightness"));
    Get<Slider>("brightnessSlider")->SetValue(0.5);
    Press("quality");
    Press("option0");
    Press("closeOptions");
    EXPECT_EQ(AudioVolumeStoredData::Load().BGMVolume, 0.5f) << "nothing is kept without Apply";

    OpenOptions();
    EXPECT_EQ(Get<Slider>("music")->Value(), 0.5);
    EXPECT_TRUE(Shows("brightness"));
    Press("resetBrightness");
    EXPECT_FALSE(Shows("brightness")) << "though the slider is in the middle";
    Get<Slider>("music")->SetValue(0.25);
    Get<Slider>("brightnessSlider")->SetValue(0.5);
    Press("quality");
    Press("option0");
    Press("applyOptions");
    // Exact comparison works because 0.25 and 0.5 have exact binary forms.
    EXPECT_EQ(AudioVolumeStoredData::Load().BGMVolume, 0.25f);
    // The effects slider was set to 1 only before the dialog was closed without Apply, so the old
    // 0.5 must still be here.
    EXPECT_EQ(AudioVolumeStoredData::Load().SEVolume, 0.5f);
    EXPECT_TRUE(QualityHelper::QualityIsGood());
    // The kept brightness has to hold in another scene too, with no options dialog open.
    Scenes::I().Load("title");
    Stage::I().StepUntil([] { return Scenes::I().Current() == "title"; });
    Stage::I().Step();
    EXPECT_TRUE(Shows("brightness"));
}

TEST_F(OptionsTest, TheBackKeyClosesAnOpenChoiceBeforeThePage)
{
    Arrive();
    OpenOptions();
    // Leaves a change waiting, to see that closing a list doesn't drop it.
    Press("localSaveOnly");
    const bool changed = Get<Toggle>("localSaveOnly")->IsOn();
    for (const char *choice : {"language", "quality"}) {
        Press(choice);
        EXPECT_TRUE(Shows("option1"));
        Back();
        EXPECT_FALSE(Shows("option1"));
        ASSERT_TRUE(Shows("options"));
    }
    EXPECT_EQ(Get<Toggle>("localSaveOnly")->IsOn(), changed) << "and what was changed stays to be applied";
    // With no list open the same key now closes the page itself.
    Back();
    EXPECT_FALSE(Shows("options"));
}

TEST_F(OptionsTest, ANameIsFilteredOrRefused)
{
    Arrive();
    DeployManager::Values.InvalidNameList = {"Admin"};
    S::SetBadWords("[Cc]urse");
    OpenOptions();
    Press("tab2");
    EXPECT_EQ(Get<TextField>("userName")->Text(), "No Name");
    EXPECT_EQ(Get<TextField>("userID")->Text(), UserData::UserID());
    // Applying without typing stores the shown "No Name" as the name itself.
    ApplyAndReopen();
    EXPECT_EQ(UserData::PossKey("ByName"), "No Name");
    // The cases build on each other. A name that contains a listed word is refused whole, so "An
    // Admin" leaves the "Ada" of the case before; a match of the pattern is only masked, and "Old
    // curse" is kept as "Old ****".
    const struct {
        const char *Typed, *Kept;
    } cases[] = {{"Ada", "Ada"}, {"An Admin", "Ada"}, {"Old curse", "Old ****"}};
    for (const auto &[typed, kept] : cases) {
        Get<TextField>("userName")->SetText(typed);
        ApplyAndReopen();
        EXPECT_EQ(UserData::PossKey("ByName"), kept);
        EXPECT_EQ(Get<TextField>("userName")->Text(), kept);
    }
}

// Whoever notes a code that is cut off can't open the account again.
TEST_F(OptionsTest, TheWidestCodesAreReadWhole)
{
    const auto expectWhole = [](const char *name, const QString &code) {
        const auto *field = qobject_cast<TextField *>(Find(name));
        ASSERT_TRUE(field) << name;
        EXPECT_EQ(field->Text(), code);
        // Text() returns the whole code even when part of it is scrolled out of sight, so the laid
        // out width is also held against the room between the paddings.
        EXPECT_LE(field->contentWidth(), field->width() - field->leftPadding() - field->rightPadding()) << name;
    };
    Arrive();
    // The letter w is among the widest of a proportional face, and the id and password keep their
    // real lengths, so codes of the same length should need no more room.
    const QString id(UserData::UserID().size(), 'w'), password(UserData::UserPS().size(), 'W'), code(32, 'W');
    UserData::SetUserID(id);
    UserData::SetUserPS(password);
    SaveDataMgrService::SetCurrentBKCode(code);
    OpenOptions();
    Press("tab2");
    Press("showPassword");
    expectWhole("userID", id);
    expectWhole("password", password);
    Press("closeOptions");
    DUVManager::S()->SetCredit(id, password);
    // Publishing asks first; after the yes the code arrives in an input dialog, which may take a
    // while.
    PSaveDataMgr::Instance()->OnClickPublishBK();
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("input/field"); }));
    expectWhole("input/field", code);
    const auto *field = qobject_cast<TextField *>(Find("input/field"));
    const QString face = field->font().family();
    // This dialog uses the same field again, so a face set for the code has to be taken back.
    InputTextConfirmManager::OpenIPFDialog("A name?", "OK", "Cancel", {});
    EXPECT_NE(field->font().family(), face) << "other texts keep their own face";
}

TEST_F(OptionsTest, APortraitIsFoundAmongManyAndKept)
{
    // Makes every enemy known, so that the list of portraits is long enough to need the filter.
    for (const ExMasterData *enemy : Masters::GetAll("enemy")) UserData::AddNewEnemyToDict(enemy->ID);
    Arrive();
    OpenOptions();
    Press("tab2");
    Press("avatar");
    Stage::I().Step(60);
    const ExMasterData *other = Masters::GetByID("EN000001");
    // Typed in lower case to show that the filter ignores case.
    Get<TextField>("filter")->SetText(other->DispName().toLower());
    Stage::I().Step(5);
    const QList<QPointer<QQuickItem>> &rows = ExDropdownManager::Instance()->Grid->GridRows;
    // Rows that the filter drops stay in GridRows and are merely hidden, so the first visible one
    // is the match.
    const auto row = std::ranges::find_if(rows, [](const QQuickItem *item) { return item->isVisible(); });
    ASSERT_NE(row, rows.end());
    Photograph("options-avatar-found");
    EXPECT_TRUE(SceneObject::IsActive(SceneObject::Get<GridExDropdownRow>(*row)->GMOImageSlot));
    Stage::I().Tap(*row);
    Stage::I().Step(20);
    // Unlike the volumes, a portrait is kept by the tap on its row and needs no Apply.
    Press("closeOptions");
    EXPECT_EQ(UserData::PossKey("AvatarJob"), other->ID);
    EXPECT_EQ(UserData::AvatarImagePath(), other->DispImage());
}

TEST_F(OptionsTest, WithoutDoubleSpeedTheGameSlowsDownAtOnce)
{
    Arrive();
    ServerTimeManager::SetTotalTimeScale(2, false);
    OpenOptions();
    Press("tab1");
    Press("fastBattle");
    Press("applyOptions");
    EXPECT_EQ(Frame::I().TimeScale, 1);
    // Asking for double speed again must have no effect while the switch is off.
    ServerTimeManager::SetTotalTimeScale(2, false);
    EXPECT_EQ(Frame::I().TimeScale, 1);
}

TEST_F(OptionsTest, AnotherLanguageIsAnnounced)
{
    Arrive();
    OpenOptions();
    Press("language");
    Press("option1");
    // The choice alone changes nothing; the language turns with Apply.
    EXPECT_EQ(GameLanguage::Name(), "English");
    Press("applyOptions");
    EXPECT_EQ(GameLanguage::Name(), "Japanese");
    EXPECT_EQ(Message(), L::S("DC-Alt-AfterChangeLang"));
}

TEST_F(OptionsTest, ALanguageThatIsNotListedGivesWayToTheShownOne)
{
    Arrive();
    // The list has no entry for this language and shows another; applying the untouched page then
    // stores the one shown.
    DeployManager::SetLn("French");
    OpenOptions();
    Press("applyOptions");
    EXPECT_EQ(DeployManager::Ln(), "English");
}

TEST_F(OptionsTest, AllContentIsFetchedAfterAQuestion)
{
    Arrive();
    OpenOptions();
    Press("download");
    Press("ok");
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Shows("loading"); }));
    EXPECT_EQ(Message(), L::S("DC-Alt-AfterDownloadAssets"));
}

TEST_F(OptionsTest, TheTitleLeavesTheProfileAlone)
{
    Scenes::I().Load("title");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "title"; }));
    Stage::I().Step(60);
    // In the town, Apply writes the name field even when nobody typed in it. The title has no such
    // page, so the whole set of strings is compared to show that nothing was written.
    const QByteArray before = Json::Write(Save().StrSet);
    OpenOptions();
    EXPECT_FALSE(Shows("tab1"));
    Press("localSaveOnly");
    Press("applyOptions");
    EXPECT_TRUE(UDL::IsIgnoreAutoRestore());
    EXPECT_EQ(Json::Write(Save().StrSet), before);
}
