#include "AdminFuncService.h"
#include "BrackwellInitializer.h"
#include "Currency.h"
#include "ExDropdownManager.h"
#include "ExMasterData.h"
#include "GridExDropdownRow.h"
#include "InputTextConfirmManager.h"
#include "RemoteConfigManager.h"
#include "SaveFiles.h"
#include "StonePurchaseManager.h"
#include "StoredLabPartsData.h"
#include "StoredRoomData.h"
#include "ToastManager.h"
#include "app/StartedGame.h"
#include "dungeon/LiveRun.h"
#include <gmock/gmock.h>

namespace {
using Eyes = StageTest;

const auto &Rows() { return ExDropdownManager::Instance()->Grid->GridRows; }
const RowDataExDropdown &Choice(QQuickItem *row) { return *SceneObject::Get<GridExDropdownRow>(row)->ThisData; }
void AwaitRows()
{
    Stage::I().StepUntil([] { return !ExDropdownManager::Instance()->Grid->UnderLoading; });
    Eyes::Settle();
}

void OpenMenu()
{
    Eyes::Tap("status");
    Eyes::Answer(false);
    AwaitRows();
}

void Pick(const QString &key)
{
    const auto row = std::ranges::find(Rows(), key, [](QQuickItem *row) { return Choice(row).InnerKey; });
    ASSERT_NE(row, Rows().end()) << key.toStdString();
    Eyes::Tap(row->data());
    AwaitRows();
}

QString PickFirst()
{
    const QString key = Choice(Rows().first()).InnerKey;
    Pick(key);
    return key;
}

void Fill(const char *field, const QString &text)
{
    auto *input = qobject_cast<TextField *>(Eyes::Find(field));
    ASSERT_TRUE(input) << field;
    input->SetText(text);
}

void Give(const QString &text)
{
    Fill("input/field", text);
    Eyes::Tap("input/ok");
}
}

class BecomingOperator : public StartedGame {
protected:
    void EnterTown(const QByteArray &settings)
    {
        QFile file(folder.filePath("settings.json"));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(settings) && file.flush());
        Quit();
        service.reset();
        service = std::make_unique<GameService>();
        KnowTheGame();
        Start();
        ArriveAtTitle();
        Tap("start");
        ASSERT_TRUE(ReachScene("town"));
        UserData::SetStrKey("SeasonNews-SE000001");
        for (int i = 0; i < 30 && (State() != "Idle" || !(Question() + Message()).isEmpty()); ++i)
            (Question() + Message()).isEmpty() ? Settle() : Answer(false);
        Settle();
    }
};

TEST_F(BecomingOperator, TakesTheOwnIdInTheSettingsFile)
{
    EnterTown("{\"AdminID\":");
    UserData::SetStrKey("IsAdmin");
    OpenMenu();
    EXPECT_FALSE(Shows("dropdown"));
    UserData::SaveDataImmediately();

    EnterTown(R"({"AdminID":")" + UserData::UserID().toUtf8() + "\"}");
    OpenMenu();
    Photograph("operator-menu");
    ASSERT_TRUE(Shows("dropdown"));
    EXPECT_EQ(Rows().size(), 31);
    const double before = UserData::CurrentSoulstone();
    Pick("Curr");
    Give("many");
    EXPECT_TRUE(Shows("dropdown"));
    Pick("Curr");
    Give("700");
    EXPECT_EQ(UserData::CurrentSoulstone(), before + 700);
    EXPECT_FALSE(Shows("dropdown"));
    Photograph("operator-currency");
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
        BrackwellInitializer::SetAutoTestSpeedScale(8);
        DeployManager::SetIsShowPerf(false);
        LiveRun::TearDown();
    }
};

TEST_F(OperatorInRun, SwitchesShowTheirStateAndCancelCloses)
{
    OpenMenu();
    ASSERT_EQ(Rows().size(), 41);
    for (const int row : {2, 3, 4, 10}) {
        for (const char *colour : {"<color=#FB0>", "<color=#999>"}) {
            Pick(Choice(Rows()[row]).InnerKey);
            EXPECT_TRUE(Choice(Rows()[row]).Body.startsWith(colour)) << row;
        }
    }
    for (const auto mode : {UserData::INVINCIBLE, UserData::EASYDEATH, UserData::DEFAULT}) {
        Pick("EInvin");
        EXPECT_EQ(UserData::DebugNextEnemyBattleMode, mode);
    }
    Photograph("operator-menu-run");
    for (const char *speed : {"3", "0"}) {
        Pick("ATSpeed");
        Give(speed);
        EXPECT_EQ(BrackwellInitializer::AutoTestSpeedScale(), 3);
    }
    Pick("SetTime");
    Give("2031-05-05 12:00:00");
    EXPECT_EQ(ServerTimeManager::Now().ToText("yyyy-MM"), "2031-05");
    Pick("WebHelp");
    Tap("document/close");
    Tap("dropdown/cancel");
    EXPECT_FALSE(Shows("dropdown"));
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

    const QString skill = grant("CSkill");
    EXPECT_EQ(Hero().Skills.first()->ThisSkill()->ID, skill);
    Tap("dropdown/cancel");
    const QString key = Masters::GetByID(grant("CFood"))->ParamKey();
    Give("7");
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
    for (const char *count : {"2000000000", "-1", "12"}) {
        EXPECT_FALSE(SaveFiles::Exists("Test.Fill.Blank"));
        Pick("FillBlankSaveFile");
        Give(count);
    }
    Answer(true);
    EXPECT_EQ(SaveFiles::Read("Test.Fill.Blank", "Test.Fill.Blank").size(), 12);
    Pick("TempPay");
    EXPECT_EQ(Save().TempPurchasing.size(), 1);
    for (const char *harmless :
        {"MakeJson", "MakeBytes", "Note", "ResetRetakeDL", "TestBanner", "CGear", "DeleteAllPPs"})
        Pick(harmless);
    Answer(false);
    EXPECT_TRUE(Preferences::Has("Admin.Note.Test"));
    Pick("DeleteAllPPs");
    Answer(true);
    EXPECT_FALSE(Preferences::Has("Admin.Note.Test"));
}

TEST_F(OperatorInRun, TheDebugDialogEditsTheRunAndForcesABoss)
{
    Tap("menu");
    Photograph("operator-run-menu");
    Tap("menuDebug");
    Photograph("operator-debug");
    for (const char *floor : {"12", "0", "x"}) {
        Fill("debugDialog/floor", floor);
        EXPECT_EQ(Chara().CurrentFloor, 12);
    }
    Tap("debugDialog/boss");
    EXPECT_EQ(Chara().ProgressRooms[1]->NewRoomEvents.size(), 1);
    EXPECT_EQ(Chara().ProgressRooms[1]->Recent()->RoomType, "boss");
    Tap("debugDialog/slay");
    EXPECT_EQ(Foe().HP(), 0);
    Tap("debugDialog/close");

    Tap("menu");
    Tap("runMenu/version");
    Fill("gotoFloor", "30");
    Tap("goto");
    EXPECT_EQ(Chara().CurrentFloor, 30);
}

TEST_F(OperatorInRun, OtherPlayersHaveNoDebugButton)
{
    RemoteConfigManager::S()->Set({});
    Tap("menu");
    EXPECT_TRUE(Shows("menuTown") && !Shows("menuDebug"));
}
