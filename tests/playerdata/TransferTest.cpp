/*
 * Plays the move of bought shards from start to end, with the test answering the dialogs and
 * reading their texts. Run opens the scene and returns what was said, and Stored asks the service
 * what either game has on record. A move leaves marks on the device, in the shard's moved amount
 * and the profile's TransferCV2Log, and a record on the service. Several tests wipe the device's
 * marks to show what the service's record alone brings about.
 */
#include "ConfirmManager.h"
#include "DUVManager.h"
#include "DialogManager.h"
#include "GamesPlatform.h"
#include "SavedGame.h"
#include "Scenes.h"
#include "TermStore.h"
#include "TransferCV2LogData.h"

// Golden shards go to the next game, through its real scene and the service's two stores.
class Transfer : public SavedGame {
protected:
    void SetUp() override
    {
        SavedGame::SetUp();
        Make("Item { width: 450; height: 800; MessageDialog { } ConfirmDialog { } LoadingOverlay { } }");
        TermStore::I().SetLanguage("English");
        TermStore::I().Import(
            "Key,Type,Desc,English\nDC-Cfm-TransferGS-ToCV2,,,Move {3} of {1}?\nDC-Alt-TransferGS-ToCV2-Done,,,moved\n"
            "DC-Err-TransferGS-ToCV2-Already,,,already\nDC-Err-TransferGS-ToCV2-DUV,,,no server\n"
            "DC-Err-TransferGS-ToCV2-Platform,,,signed out\nDC-Err-TransferGS-ToCV2-NoRemain,,,{3} left\n"
            "TEXT_ERROR_GET_SERVER_DATA,,,failed\n");
        Login();
        // 100 gained and 50 paid, less 120 used, leave 30. That is the "30 of 50" in the dialogs:
        // what is left, out of what was paid.
        UserData::GoldenShard().Gain(100);
        UserData::GoldenShard().SetPaid(50);
        UserData::GoldenShard().Use(120);
    }
    void TearDown() override
    {
        TermStore::I().Reset();
        SavedGame::TearDown();
    }
    static void Login()
    {
        DUVManager::S()->CheckLogin({});
        Stage::I().Step(3);
    }
    static void AskService()  // as every start does
    {
        EXPECT_TRUE(Answer([](const auto &OnEnd) { UserData::GetAndSetCurrentCurrencyAmount(OnEnd); }));
    }
    // The service's count replaces the paid amount and isn't added to it. After a first pack of 50
    // the profile from SetUp still has 50 paid, and the dialog still says "30 of 50".
    void Buy(const char *receipt)
    {
        server->Now.Products = {{"pack", 50}};
        DUVManager::S()->AddPay(receipt, UserData::UserID(), UserData::UserPS(), "", "", "pack", 1, 1, 0, {});
        AskService();
    }
    // Opens the scene and gives the answer, when it asks; what it says in the end.
    static std::string Run(bool agrees = true)
    {
        Scenes::I().LoadOnTop("transfer-cv2");
        std::string said;
        // Runs again and again while the stage steps. The question is stored with a space behind
        // it and the message is appended, so a refusal gives "Move 30 of 50? " and nothing more.
        // It is over when something was said and the scene has closed.
        const auto isOver = [&] {
            if (ConfirmManager::Instance()->GOPanel->isVisible()) {
                said = ConfirmManager::Instance()->LblBody->Text().toStdString() + ' ';
                ConfirmManager::Instance()->CloseDialog(agrees);
            }
            if (DialogManager::Instance()->GOPanel->isVisible()) {
                said += DialogManager::Instance()->LblBody->Text().toStdString();
                DialogManager::Instance()->CloseDialog();
            }
            return !said.empty() && !Scenes::I().Scene("transfer-cv2");
        };
        EXPECT_TRUE(Stage::I().StepUntil(isOver, 20)) << said;
        // The scene turns to the other game's store on its way, and has to come back whatever the
        // outcome.
        EXPECT_EQ(DUVManager::S()->GameName, "cv1");
        // Waits until nothing covers the screen, so that the next run doesn't meet the end of this
        // one.
        EXPECT_TRUE(Stage::I().StepUntil([] { return !IsCovered(); }, 5)) << said;
        return said;
    }
    // The amount that a game's store knows of; -1: no record.
    static int Stored(const char *game)
    {
        std::optional<int> amount;
        DUVManager::S()->SetCurrentGame(game);
        DUVManager::S()->GetStock(
            UserData::GSTransferKey(), UserData::UserPS(),
            [&](const auto &record) { amount = record.IsExists() ? int(record.amount) : -1; }, {}, game);
        EXPECT_TRUE(Stage::I().StepUntil([&] { return amount.has_value(); }, 5));
        // Goes back to the own game and logs in again, so that the calls that follow find things
        // as they were. A result of -2 means that no answer came.
        DUVManager::S()->SetCurrentGame("cv1");
        Login();
        return amount.value_or(-2);
    }
};

TEST_F(Transfer, MovesWhatWasBoughtAndNotSpentOnce)
{
    EXPECT_EQ(Run(false), "Move 30 of 50? ");
    EXPECT_EQ(Stored("cv2"), -1);
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
    // Both stores keep the 30. The next run is refused without a question, because the device
    // knows of the move by itself.
    EXPECT_EQ(Stored("cv1"), 30);
    EXPECT_EQ(Stored("cv2"), 30);
    EXPECT_EQ(UserData::GoldenShard().Current(), 0);
    EXPECT_EQ(Run(), "already");
    // The test saves nothing itself, so the amount and the log found after loading were stored by
    // the game.
    Restart();
    Load();
    EXPECT_EQ(UserData::GoldenShard().moved, 30);
    EXPECT_EQ(Json::Read<TransferCV2LogData>(UserData::ThisData()->TransferCV2Log.toUtf8()).MoveRemain, 30);
}

TEST_F(Transfer, AnotherDeviceMovedBefore)
{
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
    // Without these two the device asks its question again, and only the service's record stops
    // the move. The moved amount stays 0, since nothing was taken from this device.
    UserData::ThisData()->TransferCV2Log = "";
    UserData::GoldenShard().moved = 0;
    EXPECT_EQ(Run(), "Move 30 of 50? already");
    EXPECT_EQ(UserData::GoldenShard().moved, 0);
    EXPECT_EQ(Run(), "already") << "now without asking the service";
}

TEST_F(Transfer, AFailureMovesNothingAndCanBeRepeated)
{
    // From 0 to 5 answers, each of the six requests is once the first to fail. Even when only the
    // last one is lost, the device notes nothing and the next run asks again instead of saying
    // "already".
    for (int answered = 0; answered < 6; ++answered) {  // a login and a request for each of three steps
        answersLeft = answered;
        EXPECT_EQ(Run(), "Move 30 of 50? failed") << answered;
        EXPECT_EQ(UserData::GoldenShard().moved, 0);
        EXPECT_EQ(UserData::ThisData()->TransferCV2Log, "");
        answersLeft = -1;
        Login();
    }
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
}

// The answer is lost, and the player goes on as the message says.
TEST_F(Transfer, WhatWasSpentBeforeTheMoveWasKnownStaysSpent)
{
    Buy("first");
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
    // Wipes all that the device knew of the move, as if the service had stored it and the reply
    // had never come.
    UserData::SetStrKey("MovedToCV2", false);
    UserData::ThisData()->TransferCV2Log = "";
    UserData::GoldenShard().moved = 0;
    // Of the 30 that seem to be left, 20 are spent. The service then reports 30 as moved, which is
    // 20 more than there is, and the balance shows 0 and not less.
    UserData::GoldenShard().Use(20);
    AskService();
    EXPECT_EQ(UserData::GoldenShard().Current(), 0);
    // A new pack gives its full 50, not 30: the 20 spent twice aren't charged to it. The second
    // round sends the same receipt and adds nothing.
    for (int start = 0; start < 2; ++start) {
        Buy("second");
        EXPECT_EQ(UserData::GoldenShard().Current(), 50);
    }
}

TEST_F(Transfer, AnOlderSaveBringsNothingBack)
{
    const auto older = std::make_shared<StoredUserData2>();
    older->UserID = UserData::UserID();
    Buy("first");
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
    const auto replaced = UserData::ThisData();
    UserData::SetThisData(older);
    // Carries the paid and the moved amount over together. With the paid 50 alone, the older save
    // would offer the moved 30 again.
    UserData::KeepPurchases(*replaced);
    EXPECT_EQ(older->GoldenShard.paid, 50);
    EXPECT_EQ(older->GoldenShard.moved, 30);
}

TEST_F(Transfer, AnotherAccountWithTheSameSignInKeepsItsOwn)
{
    Buy("first");
    EXPECT_EQ(Run(), "Move 30 of 50? moved");
    UserData::SetThisData(std::make_shared<StoredUserData2>());
    UserData::ResetIDPS();
    DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS());
    Login();
    Buy("second");
    // The move is on record for the sign-in that both accounts share, so this one can't move its
    // shards. It doesn't pay for the other's move either: all 50 are still there after asking the
    // service.
    EXPECT_EQ(Run(), "Move 50 of 50? already");
    AskService();
    EXPECT_EQ(UserData::GoldenShard().Current(), 50);
}

TEST_F(Transfer, SaysWhyNothingCanBeMoved)
{
    // Uses up the 30 that are left. Each reason below is added to the ones before it, so the
    // answers also show their rank: signed out comes before nothing left, and a missing account on
    // the service before both.
    UserData::GoldenShard().Use(30);
    EXPECT_EQ(Run(), "0 left");
    GamesPlatform::SetAuthenticated(false);
    EXPECT_EQ(Run(), "signed out");
    DUVManager::S()->SetCredit("", "");
    EXPECT_EQ(Run(), "no server");
}
