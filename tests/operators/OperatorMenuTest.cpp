/*
 * Works an operator's two tools, the dropdown behind the status button and the debug dialog in a
 * run's menu, and checks what they change in the save, the run and the services. The rights come
 * from an AdminID that equals the player's own id, read from the settings file in the first
 * fixture and set through RemoteConfigManager in the second. The helpers find rows by key and wait
 * for the grid after a pick, since a pick may load other rows. Battle modes, failure switches and
 * speed are static, so the second fixture puts them back.
 */
#include "AdminFuncService.h"
#include "BrackwellInitializer.h"
#include "ExDropdownManager.h"
#include "ExMasterData.h"
#include "GamesPlatform.h"
#include "GridExDropdownRow.h"
#include "InputTextConfirmManager.h"
#include "MasterQuery.h"
#include "PlatformSaveService.h"
#include "RK.h"
#include "RemoteConfigManager.h"
#include "SaveFiles.h"
#include "StonePurchaseManager.h"
#include "StoredLabPartsData.h"
#include "StoredRoomData.h"
#include "ToastManager.h"
#include "VideoAdsManager.h"
#include "app/StartedGame.h"
#include "dungeon/LiveRun.h"
#include "facilities/RoomVisit.h"
#include <gmock/gmock.h>

namespace {
using Eyes = StageTest;
using RoomVisit::Toast;

const auto &Rows() { return ExDropdownManager::Instance()->Grid->GridRows; }
// Dereferences without a check, so the item has to be a row of this dropdown.
const RowDataExDropdown &Choice(QQuickItem *row) { return *SceneObject::Get<GridExDropdownRow>(row)->ThisData; }
void AwaitRows()
{
    Stage::I().StepUntil([] { return !ExDropdownManager::Instance()->Grid->UnderLoading; });
    Eyes::Settle();
}

// Declines the question that the status button asks first. It doesn't check that the dropdown came
// up, so a case can also use it to show that the menu stays shut.
void OpenMenu()
{
    Eyes::Tap("status");
    Eyes::Answer(false);
    AwaitRows();
}

// Goes by the key, because a row's text changes with the state it shows. A missing key ends only
// this helper; the failure is noted and the case goes on.
void Pick(const QString &key)
{
    const auto row = std::ranges::find(Rows(), key, [](QQuickItem *row) { return Choice(row).InnerKey; });
    ASSERT_NE(row, Rows().end()) << key.toStdString();
    Eyes::Tap(row->data());
    AwaitRows();
}

// The key is copied before the pick, which may replace the row it was read from.
QString PickFirst()
{
    const QString key = Choice(Rows().first()).InnerKey;
    Pick(key);
    return key;
}

// The cast gives null for a missing item and for one that is no TextField, and the assertion then
// names the path.
void Fill(const char *field, const QString &text)
{
    auto *input = qobject_cast<TextField *>(Eyes::Find(field));
    ASSERT_TRUE(input) << field;
    input->SetText(text);
}

// Empty when the room has no event or several, so a comparison with a type also proves that older
// events were replaced and not added to.
QString OnlyEventOf(StoredRoomData &room)
{
    return room.NewRoomEvents.size() == 1 ? room.Recent()->RoomType : QString();
}

void Give(const QString &text)
{
    Fill("input/field", text);
    Eyes::Tap("input/ok");
}
}

class BecomingOperator : public StartedGame {
protected:
    // Starts the game a second time so that it reads the new settings. The order counts: the file
    // is complete before the restart, the game has quit before its service goes, and the new
    // service stands before the game starts again.
    void EnterTown(const QByteArray &settings)
    {
        QFile file(folder.filePath("settings.json"));
        // The file stays open until the function ends, so without the flush the restarted game
        // might find it empty.
        ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(settings) && file.flush());
        Quit();
        // The assignment alone would build the new service while the old one still existed.
        service.reset();
        service = std::make_unique<GameService>();
        KnowTheGame();
        Start();
        ArriveAtTitle();
        Tap("start");
        ASSERT_TRUE(ReachScene("town"));
        ArrivedTown::ReadSeasonPage();
        // Clears whatever greets the player. Each of at most 30 rounds declines an open question
        // or message, or lets the town settle when there is none, until the state is Idle and
        // nothing is asked.
        for (int i = 0; i < 30 && (State() != "Idle" || !(Question() + Message()).isEmpty()); ++i)
            (Question() + Message()).isEmpty() ? Settle() : Answer(false);
        Settle();
    }
};

TEST_F(BecomingOperator, TakesTheOwnIdInTheSettingsFile)
{
    // Neither a torn settings file nor an IsAdmin key in the save may give the rights.
    EnterTown("{\"AdminID\":");
    UserData::SetStrKey("IsAdmin");
    OpenMenu();
    EXPECT_FALSE(Shows("dropdown"));
    UserData::SaveDataImmediately();

    EnterTown(R"({"AdminID":")" + UserData::UserID().toUtf8() + "\"}");
    Photograph("operator-town");
    EXPECT_FALSE(Shows("logLines")) << "the log lies over nothing until it is wanted";
    Tap("logTab");
    Photograph("operator-log");
    Tap("logLines");
    EXPECT_FALSE(Shows("logLines"));
    OpenMenu();
    Photograph("operator-menu");
    ASSERT_TRUE(Shows("dropdown"));
    EXPECT_EQ(Rows().size(), 31);
    const double before = UserData::CurrentSoulstone();
    Pick("Curr");
    // A text that is no number grants nothing and leaves the menu open for another try; 700 is
    // added to the balance and closes it.
    Give("many");
    EXPECT_TRUE(Shows("dropdown"));
    Pick("Curr");
    Give("700");
    EXPECT_EQ(UserData::CurrentSoulstone(), before + 700);
    EXPECT_FALSE(Shows("dropdown"));
    Photograph("operator-currency");

    OpenMenu();
    Pick("CheckUDL");
    EXPECT_THAT(Message().toStdString(), testing::ContainsRegex("^[A-Z0-9]+: ")) << "the copy that the start found";
}

class OperatorInRun : public LiveRun {
protected:
    void SetUp() override
    {
        LiveRun::SetUp();
        DeployManager::SetValues({});
        RemoteConfigManager::S()->Set({{"AdminID", UserData::UserID()}});
        MeetEnemy();
        Enter("SelectPAct");
    }
    void TearDown() override
    {
        UserData::DebugNextPlayerBattleMode = UserData::DebugNextEnemyBattleMode = UserData::DEFAULT;
        UserData::SaveFailed = StonePurchaseManager::ForceFail = AdminFuncService::NeverSleep = false;
        // The case with the switches leaves 3 here, while the one with automatic play counts on 8.
        BrackwellInitializer::SetAutoTestSpeedScale(8);
        DeployManager::SetIsShowPerf(false);
        VideoAdsPlatform::Reset();
        LiveRun::TearDown();
    }
    // The value of the first state with this key, or 0 without one, so a state worth 0 looks the
    // same as none.
    static double Timed(const char *key)
    {
        for (const auto &state : Hero().TempParamList)
            if (state->ParamKey == key) return state->value;
        return 0;
    }
};

TEST_F(OperatorInRun, SwitchesShowTheirStateAndCancelCloses)
{
    OpenMenu();
    ASSERT_EQ(Rows().size(), 41);
    // Each row is picked twice, which switches it on and then off again. It is looked up anew
    // after the pick, because its text has been rewritten.
    for (const int row : {2, 3, 4, 10}) {
        for (const char *colour : {"<color=#FB0>", "<color=#999>"}) {
            Pick(Choice(Rows()[row]).InnerKey);
            EXPECT_TRUE(Choice(Rows()[row]).Body.startsWith(colour)) << row;
        }
    }
    // A pick moves the mode one step on, so three picks lead from DEFAULT through the other two
    // and back.
    for (const auto mode : {UserData::INVINCIBLE, UserData::EASYDEATH, UserData::DEFAULT}) {
        Pick("PInvin");
        EXPECT_EQ(UserData::DebugNextPlayerBattleMode, mode);
        Pick("EInvin");
        EXPECT_EQ(UserData::DebugNextEnemyBattleMode, mode);
    }
    Photograph("operator-menu-run");
    // 3 is taken and 0 is refused, so the scale reads 3 both times.
    for (const char *speed : {"3", "0"}) {
        Pick("ATSpeed");
        Give(speed);
        EXPECT_EQ(BrackwellInitializer::AutoTestSpeedScale(), 3);
    }
    Pick("SetTime");
    Give("2031-05-05 12:00:00");
    // Only year and month are compared, so neither the seconds that pass nor a shift of some hours
    // matters.
    EXPECT_EQ(ServerTimeManager::Now().ToText("yyyy-MM"), "2031-05");
    Pick("WebHelp");
    Tap("pageClose");
    Tap("dropdown/cancel");
    EXPECT_FALSE(Shows("dropdown"));
}

TEST_F(OperatorInRun, AutomaticPlayRunsEightTimesAsFastUntilItIsSwitchedOff)
{
    UserData::DebugNextPlayerBattleMode = UserData::DebugNextEnemyBattleMode = UserData::INVINCIBLE;  // the fight lasts
    OpenMenu();
    for (const bool on : {true, false}) {
        Pick("AutoTest");
        EXPECT_EQ(DeployManager::IsAutoTest(), on);
        EXPECT_TRUE(Choice(Rows().first()).Body.startsWith(on ? "<color=#FB0>" : "<color=#999>"));
        EXPECT_EQ(Frame::I().TimeScale, on ? 8 : 1);
    }
}

TEST_F(OperatorInRun, EveryEndOfATestVideoIsTold)
{
    VideoAdsManager::S()->Init();
    OpenMenu();
    const std::pair<VideoAdsPlatform::Answer, const char *> cases[] = {
        {VideoAdsPlatform::Complete, "ビデオ表示を開始!"}, {VideoAdsPlatform::Skip, "スキップ"},
        {VideoAdsPlatform::FailToLoad, "エラーを検知"}};
    for (const auto &[answer, told] : cases) {
        VideoAdsPlatform::NextAnswers = answer;
        Pick("TestVideoAds");
        // An outcome may be told in a toast or in a message; joining the two lets one check serve
        // all three.
        EXPECT_THAT((Toast() + Message()).toStdString(), testing::HasSubstr(told));
    }
}

TEST_F(OperatorInRun, AnAchievementIsReportedAndACoolDownStartedOnce)
{
    OpenMenu();
    // The same key is given twice: the first starts a wait of 15 seconds, the second meets it
    // still running. That text is compared only up to "sec=", since the seconds left vary.
    for (const char *told : {"Retakeをセットしました。 key=door sec=15", "まだ待機中です。 key=door sec="}) {
        Pick("TestRetakeFunc");
        Give("door");
        EXPECT_THAT(Toast().toStdString(), testing::StartsWith(told));
    }
    Pick("AchieveAdd");
    // The pick has put another list into the same dropdown, and the next pick searches that one.
    EXPECT_EQ(Rows().size(), 14);
    Pick("KEY_PLATFORM_ACHIVE_SLAIN");
    EXPECT_TRUE(GamesPlatform::Achievements().contains(L::S("KEY_PLATFORM_ACHIVE_SLAIN")));
    EXPECT_EQ(Toast(), "実績を登録しました。");
}

TEST_F(OperatorInRun, GrantsReachAccountAndAdventurer)
{
    const auto grant = [](const char *list) {
        OpenMenu();
        Pick(list);
        return PickFirst();
    };
    EXPECT_TRUE(UserData::HasAmulet(grant("UAmulet")));
    EXPECT_TRUE(UserData::HasFood(grant("UFood")));
    const QString lab = grant("ULab");
    ASSERT_EQ(Save().PossLabParts.size(), 1);
    EXPECT_EQ(Save().PossLabParts.first()->ThisMasterID(), lab);
    EXPECT_FALSE(Shows("dropdown"));

    // Ends as the last Ranking job that the player lacks; granting one already held would prove
    // nothing.
    QString job;
    for (const ExMasterData *row : Masters::GetAllWithTag("job", "Ranking"))
        if (!UserData::HasJob(row->ID)) job = row->ID;
    OpenMenu();
    Pick("UJob");
    Pick(job);
    EXPECT_TRUE(UserData::HasJob(job));

    OpenMenu();
    Pick("Roamer");
    ASSERT_FALSE(Chara().ProgressRooms.isEmpty());
    for (const auto &room : Chara().ProgressRooms) EXPECT_EQ(OnlyEventOf(*room), "pcorpse");
    // The menu is still open after Roamer, so it isn't opened again.
    Pick("CState");
    Pick(MasterQuery::GetParamByKey("STR")->ID);
    Give("7");
    EXPECT_EQ(Timed("STR"), 7);
    EXPECT_EQ(Toast(), "付与しました！ +7 STR(10T)");
    // Giving a state leaves the menu open too. It is closed here because grant starts from the
    // status button.
    Tap("dropdown/cancel");

    const QString skill = grant("CSkill");
    EXPECT_EQ(Hero().Skills.first()->ThisSkill()->ID, skill);
    Tap("dropdown/cancel");
    const QString key = Masters::GetByID(grant("CFood"))->ParamKey();
    Give("7");
    // At least 7 and not exactly 7, which leaves room for what the hero already had of this
    // parameter.
    EXPECT_TRUE(std::ranges::any_of(
        Hero().SortedFoodParamList(), [&](const auto &state) { return state->ParamKey == key && state->value >= 7; }));
}

TEST_F(OperatorInRun, StorageTestsDoWhatTheySay)
{
    UserData::SaveDataImmediately();
    OpenMenu();
    Pick("CheckPPKeys");
    Answer(true);
    EXPECT_EQ(Message(), "結果: 10000/10000");
    Answer(true);
    // The first two counts have to be refused. Each round starts by checking that there is no
    // file, so the second and third also show that the count before them wrote nothing; 12 then
    // writes 12 bytes.
    for (const char *count : {"2000000000", "-1", "12"}) {
        EXPECT_FALSE(SaveFiles::Exists("Test.Fill.Blank"));
        Pick("FillBlankSaveFile");
        Give(count);
    }
    Answer(true);
    EXPECT_EQ(SaveFiles::Read("Test.Fill.Blank", "Test.Fill.Blank").size(), 12);
    Pick("TempPay");
    EXPECT_EQ(Save().TempPurchasing.size(), 1);
    // These only have to run without a failure. DeleteAllPPs must stay last, because its question
    // is the one declined below.
    for (const char *harmless :
        {"MakeJson", "MakeBytes", "Note", "ResetRetakeDL", "TestBanner", "CGear", "DeleteAllPPs"})
        Pick(harmless);
    Answer(false);
    // The note survives the declined deletion and goes with the accepted one.
    EXPECT_TRUE(Preferences::Has("Admin.Note.Test"));
    Pick("DeleteAllPPs");
    Answer(true);
    EXPECT_FALSE(Preferences::Has("Admin.Note.Test"));
}

TEST_F(OperatorInRun, EveryPlaceOfTheSaveCanBeSpoiled)
{
    UserData::SaveDataImmediately();
    const auto local = [] { return SaveFiles::Read(UserData::SAVE_FILE, UserData::SAVE_FILE); };
    const QByteArray sound = local();
    OpenMenu();
    Pick("EnterInvalidDataToSaveFile");
    // The file must neither be emptied nor stay as it was: it has to hold other bytes.
    EXPECT_FALSE(local().isEmpty() || local() == sound);

    Pick("EnterInvalidDataToPLSave");
    QByteArray cloud;
    PlatformSaveService::I().LoadCloud([&](bool, const QByteArray &data, const QString &) { cloud = data; });
    // The cloud may answer in a later frame, so the copy is looked at only after this.
    Settle();
    EXPECT_EQ(cloud.size(), 32);

    ASSERT_TRUE(SaveFiles::Write(SaveFiles::DefaultFile, "kept", "1"));
    // After a No the file is still there, after a Yes it is gone, so Exists has to differ from the
    // answer both times.
    for (const bool yes : {false, true}) {
        Pick("DeleteAllSaveFile");
        Answer(yes);
        EXPECT_NE(SaveFiles::Exists(SaveFiles::DefaultFile), yes);
    }
    Answer(true);

    Pick("ForceFailSave");
    // The flag is left set here, and TearDown clears it for the next case.
    EXPECT_TRUE(UserData::SaveFailed);
}

TEST_F(OperatorInRun, TheDebugDialogEditsTheRunAndDecidesTheNextRoom)
{
    Tap("menu");
    Photograph("operator-run-menu");
    Tap("menuDebug");
    Photograph("operator-debug");
    // 12 is taken; 0 and x are refused and leave the floor at 12. Score and count below treat 3
    // and x alike.
    for (const char *floor : {"12", "0", "x"}) {
        Fill("debugDialog/floor", floor);
        EXPECT_EQ(Chara().CurrentFloor, 12);
    }
    for (const char *number : {"3", "x"}) {
        Fill("debugDialog/score", number);
        Fill("debugDialog/count", number);
        EXPECT_EQ(Chara().CurrentScore, 3);
        EXPECT_EQ(Run::GainAchiveCount, 3);
    }
    // The first entry spells out std::pair, because the list's type can't be deduced from braces
    // alone. Each tap has to replace the event of the tap before, or OnlyEventOf would be empty.
    for (const auto &[button, event] : {std::pair("debugDialog/boss", "boss"), {"debugDialog/roamer", "roamer"},
             {"debugDialog/season", "seasonboss"}, {"debugDialog/alter", "battle"}}) {
        Tap(button);
        EXPECT_EQ(OnlyEventOf(*Chara().ProgressRooms[1]), event);
    }
    EXPECT_EQ(Chara().ProgressRooms[1]->RoomState, 24);

    // A mode other than the default, so that the next tap can be seen to overwrite the player's
    // mode as well.
    UserData::DebugNextPlayerBattleMode = UserData::EASYDEATH;
    Tap("debugDialog/invincibleEnemy");
    EXPECT_EQ(UserData::DebugNextEnemyBattleMode, UserData::INVINCIBLE);
    EXPECT_EQ(UserData::DebugNextPlayerBattleMode, UserData::DEFAULT) << "either switch writes both";
    Tap("debugDialog/invinciblePlayer");
    EXPECT_EQ(UserData::DebugNextPlayerBattleMode, UserData::INVINCIBLE);
    Tap("debugDialog/invincibleEnemy");
    Tap("debugDialog/slay");
    EXPECT_EQ(Foe().HP(), 0);
    Tap("debugDialog/close");

    Tap("menu");
    // The version entry of the run's menu leads to a floor field of its own, apart from the one in
    // the debug dialog.
    Tap("runMenu/version");
    Fill("gotoFloor", "30");
    Tap("goto");
    EXPECT_EQ(Chara().CurrentFloor, 30);
}

TEST_F(OperatorInRun, ASlainPlayerIsLeftWithOneHitPointAndDeadlyPoison)
{
    Tap("menu");
    Tap("menuDebug");
    Tap("debugDialog/slayPlayer");
    // Unlike the enemy, who drops straight to 0, the player keeps one point and gets a poison
    // above the full hit points.
    EXPECT_EQ(Hero().HP(), 1);
    EXPECT_GT(Timed("Poison"), Hero().MaxHP());
}

TEST_F(OperatorInRun, APlayersCorpseIsLeftOrSearched)
{
    const auto answer = [&](const char *button) {
        Tap("menu");
        Tap("menuDebug");
        Tap(button);
        Settle();
    };
    // Sets the hero before a corpse: the old events go, so that the inserted one is alone, the
    // enemy is taken away, and the main scene is loaded again to begin from this data.
    const auto meet = [] {
        Chara().CurrentRoom->ClearEvents();
        Chara().InsertRecentEvent(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE);
        Chara().CurrentEnemyBattler = nullptr;
        bool loaded = false;
        Scenes::I().Load("main", [&] { loaded = true; });
        // The wait for the load comes first, so that Reach doesn't answer for the scene that is
        // being replaced.
        ASSERT_TRUE(Stage::I().StepUntil([&] { return loaded; }) && Reach("RoomEvent"));
        Settle();
    };
    answer("debugDialog/searchCorpse");
    EXPECT_EQ(OnlyEventOf(*Chara().CurrentRoom), "battle") << "only a corpse is answered";
    Photograph("debug-dialog-corpse");

    meet();
    answer("debugDialog/searchCorpse");
    EXPECT_EQ(OnlyEventOf(*Chara().CurrentRoom), "coapse");
    meet();
    answer("debugDialog/leaveCorpse");
    EXPECT_TRUE(Reach("SelectRoom"));
}

TEST_F(OperatorInRun, OtherPlayersHaveNoDebugButtonAndAloneAreRanked)
{
    // No scores are sent while the AdminID is the player's own. Emptying the remote configuration
    // takes the rights away in the middle of the run, and the menu follows.
    EXPECT_FALSE(RK::S()->CanSendScore());
    RemoteConfigManager::S()->Set({});
    EXPECT_TRUE(RK::S()->CanSendScore());
    Tap("menu");
    EXPECT_TRUE(Shows("menuTown") && !Shows("menuDebug"));
}
