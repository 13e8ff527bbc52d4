#include "ChattingTown.h"
#include "ExMasterData.h"
#include "ExDropdownManager.h"
#include "S.h"
#include "m_union.h"

class UnionTest : public ChattingTown {
protected:
    void SetUp() override
    {
        ChattingTown::SetUp();
        Arrive();
    }
    static void Earn(int floors, int runs)
    {
        UserData::SetFreeValue("ClearedFloorMax", floors);
        UserData::SetFreeValue("ChallengedCount", runs);
    }
    void Found(const QString &code, const QString &who)
    {
        other.CreateGroup(code, who, who, "The Wellers", who, "", {});
        Settle();
    }
    void Enter(const QString &code, const QString &who)
    {
        other.JoinGroup(code, who, who, who, "", {});
        Stage::I().Step(2);
    }
    static void Join(const QString &code)
    {
        Tap("unionPanel/join");
        Type(code);
    }
    static void Reopen()
    {
        Tap("unionPanel/close");
        Visit("union");
    }
    static void ChooseUnion(int index) { Tap(ExDropdownManager::Instance()->Grid->GridRows.value(index)); }
    static Syndicate2Service &Syndicate() { return Syndicate2Service::I(); }
};

TEST_F(UnionTest, TheUnionChangesOnceAWeek)
{
    Visit("union");
    Photograph("union-alone");
    EXPECT_EQ(TextAt("unionPanel/name"), "The Rope");
    Tap("unionPanel/change");
    Photograph("union-choice");
    Tap("dropdown/button");
    EXPECT_TRUE(Message().contains("neutral"));
    Answer(true);
    Tap("dropdown/cancel");
    EXPECT_FALSE(Shows("dropdown")) << "nobody has to change";
    Tap("unionPanel/change");
    ChooseUnion(0);
    ExpectMessage("DC-Err-SameUnion");
    ChooseUnion(1);
    Answer(true);
    ExpectMessage("DC-Alt-Changed");
    EXPECT_EQ(TextAt("unionPanel/name"), "The Spade");

    Tap("unionPanel/change");
    ChooseUnion(2);
    ExpectMessage("DC-Err-CantChangeUnionTime");
    Pass(7 * 86400 + 1);
    ChooseUnion(2);
    Answer(true);
    ExpectMessage("DC-Alt-Changed");
    EXPECT_EQ(UserData::GetCurrentUnionMaster()->ID, "UN000003");
    Back();
    EXPECT_FALSE(Shows("unionPanel"));
}

TEST_F(UnionTest, JoinChatHuntAndLeave)
{
    InviteTownsfolk();
    Tap("whisper");
    QString code;
    for (const auto &row : Rows())
        if (row->FilterText.contains("code: ")) code = row->FilterText.section("code: ", 1);
    Tap("list/close");
    Visit("union");
    for (const auto &[floors, runs] : {std::pair(9, 500), std::pair(500, 24)}) {
        Earn(floors, runs);
        Tap("unionPanel/join");
        ExpectMessage("DC-Err-Need-Floor-For-Join-Syndicate");
    }
    Earn(10, 25);
    Join(code);
    ExpectMessage("DC-Alt-Join-Syndicate");
    Photograph("union-member");
    Tap("unionPanel/code");
    ExpectMessage("DC-Alt-Copied");
    EXPECT_EQ(S::PasteFromClipboard(), code);

    Tap("unionPanel/chat");
    EXPECT_FALSE(Rows().isEmpty());
    Post("Good evening, everybody below");
    Photograph("union-chat");
    TapRow(0);
    EXPECT_EQ(Message(), "Good evening, everybody below");
    Answer(true);
    Tap("list/balk");
    ExpectMessage("TEXT_ALERT_DATA_MOVE_DELAY");
    Tap("list/close");
    Tap("unionPanel/members");
    Photograph("union-members");
    TapRow(0);
    EXPECT_EQ(Question(), "");  // only the owner removes
    Tap("list/close");
    Tap("unionPanel/close");

    const auto isOffered = [] { return Masters::GetAllEnables("dungeon").contains(Masters::GetByID("DG900002")); };
    EXPECT_FALSE(isOffered());
    Visit("hunt");
    ExpectMessage("DC-Help-Hunt");
    Tap("huntPanel/friend");
    EXPECT_EQ(Rows().size(), Syndicate().GetNumSyndicateMembers() - 1);
    const auto member = Rows().first();
    TapRow(0);
    Answer(true);
    ExpectMessage("DC-Alt-Set-SharedHunt");
    Photograph("hunt-friend");
    EXPECT_TRUE(TextAt("huntPanel/friend/label").contains(member->DispBody));
    EXPECT_EQ(Save().SeedForFriendHunt, S::ConvertToInt(member->OpenKey));
    EXPECT_TRUE(isOffered());
    Tap("huntPanel/close");

    Visit("union");
    Tap("unionPanel/leave");
    EXPECT_EQ(Question(), L::S("DC-Cfm-LeaveSyndicate"));
    Answer(true);
    ExpectMessage("DC-Alt-Leave-Syndicate");
    Pass(3 * 86400 - 600);
    Tap("unionPanel/join");
    ExpectMessage("DC-Alt-Cfm-Need-Wait3Days");
    Pass(601);
    Join(code);
    ExpectMessage("DC-Alt-Join-Syndicate");
}

TEST_F(UnionTest, TheOwnerFoundsRemovesAndDisbands)
{
    Visit("union");
    Earn(24, 500);
    Tap("unionPanel/create");
    ExpectMessage("DC-Err-Need-Floor-For-Create-Syndicate");
    Earn(25, 100);
    Tap("unionPanel/create");
    Type("Night Shift" + QString(3000, '!'));
    ExpectMessage("DC-Alt-Create-Syndicate");
    EXPECT_TRUE(TextAt("unionPanel/syndicate").contains("Night Shift"));

    Enter(Syndicate().GetCurrentSyndicateID(), "{1}<b>");
    Reopen();
    EXPECT_TRUE(TextAt("unionPanel/status").contains("2/50"));
    Tap("unionPanel/members");
    TapRow(0);
    EXPECT_EQ(Question(), "");
    FailNextRequest();
    TapRow(1);
    EXPECT_FALSE(Question().contains("<b>"));
    Answer(true);
    ExpectError("TWN-SYN-051");
    TapRow(1);
    Answer(true);
    ExpectMessage("DC-Alt-Kick-Syndicate");
    Tap("list/close");
    EXPECT_TRUE(TextAt("unionPanel/status").contains("1/50"));

    Tap("unionPanel/leave");
    EXPECT_EQ(Question(), L::S("DC-Cfm-RemoveSyndicate"));
    Answer(true);
    ExpectMessage("DC-Alt-Leave-Syndicate");
    Tap("unionPanel/create");
    ExpectMessage("DC-Alt-Cfm-Need-Wait3Days");
}

// Removed by its owner, while the screen is open or not.
TEST_F(UnionTest, WhoWasRemovedCanGoOn)
{
    Found("Open", "bob");
    Earn(10, 25);
    Visit("union");
    const auto remove = [this] {
        other.KickGroup("Open", "bob", "bob", UserData::UserID(), {});
        Settle();
    };
    Join("Open");
    ExpectMessage("DC-Alt-Join-Syndicate");
    remove();
    Reopen();
    EXPECT_TRUE(Shows("unionPanel/join"));

    Join("Open");
    ExpectMessage("DC-Alt-Join-Syndicate");
    remove();
    FailNextRequest();
    Tap("unionPanel/leave");
    Answer(true);
    ExpectError("TWN-SYN-022");
    EXPECT_TRUE(Shows("unionPanel/join"));

    Join("Open");
    ExpectMessage("DC-Alt-Join-Syndicate");
    remove();
    Tap("unionPanel/leave");
    Answer(true);
    ExpectMessage("DC-Alt-Leave-Syndicate");
    EXPECT_TRUE(Shows("unionPanel/join"));
}

TEST_F(UnionTest, WhatIsKnownHoldsWhileNobodyAnswers)
{
    Found("Open", "bob");
    Earn(10, 25);
    Visit("union");
    Join("Open");
    Answer(true);
    FailNextRequest();
    Reopen();
    EXPECT_TRUE(Shows("unionPanel/leave"));
}

TEST_F(UnionTest, SaysWhyJoiningFailed)
{
    Found("Full", "ann");
    for (int i = 1; i < 50; ++i) Enter("Full", "m" + QString::number(i));
    Found("Open", "bob");
    Earn(10, 25);
    Visit("union");
    FailNextRequest();
    Join("Open");
    ExpectError("TWN-SYN-011");
    Join("Nowhere");
    ExpectError("TWN-SYN-012");
    Join("Full");
    ExpectError("TWN-SYN-013");

    other.JoinGroup("Open", UserData::UserID(), UserData::UserPS(), "On another phone", "", {});
    Settle();
    Join("Open");
    ExpectError("TWN-SYN-014");
    EXPECT_TRUE(Shows("unionPanel/leave"));
}

TEST_F(UnionTest, EveryShowingKeepsTheChatForFiveMinutesMore)
{
    Found("Open", "bob");
    Earn(10, 25);
    Visit("union");
    Join("Open");
    Answer(true);
    FailNextRequest();
    Tap("unionPanel/chat");
    ExpectError("TWN-SYN-031");
    Tap("unionPanel/chat");
    Say("bob", "Chat.Open", "Late news");
    for (const auto &[seconds, posts] : {std::pair(200, 0), std::pair(200, 0), std::pair(301, 1)}) {
        Tap("list/close");
        Pass(seconds);
        Tap("unionPanel/chat");
        EXPECT_EQ(Rows().size(), posts);
        EXPECT_FALSE(Shows("loading"));
    }
}

TEST_F(UnionTest, HuntsWithoutASyndicate)
{
    Visit("hunt");
    ExpectMessage("DC-Help-Hunt");
    Photograph("hunt");
    Tap("huntPanel/own");
    EXPECT_TRUE(Message().startsWith("Bosses: "));
    Answer(true);
    Tap("huntPanel/friend");
    ExpectMessage("DC-Error-Not-Join-Syndicate");
    Tap("huntPanel/help");
    Answer(true);
    Tap("document/close");
    Back();

    UserData::SetFriendSeedForHunt("Ann", 77);
    Visit("hunt");
    EXPECT_EQ(Message(), "");
    Tap("huntPanel/friend");
    Answer(true);
    ExpectMessage("DC-Alt-Remove-SharedHunt");
    EXPECT_EQ(Save().SeedForFriendHunt, 0);
}

using UnionInJapanese = ChattingTown;

TEST_F(UnionInJapanese, EveryScreenSpeaksIt)
{
    GameLanguage::Choose("Japanese");
    Arrive();
    InviteTownsfolk();
    Visit("union");
    Photograph("union-ja");
    EXPECT_EQ(TextAt("unionPanel/name"), "縄組");
    Back();
    Visit("hunt");
    Answer(true);
    Photograph("hunt-ja");
    EXPECT_TRUE(TextAt("huntPanel/own/label").startsWith("自分の狩り"));
    Tap("whisper");
    Photograph("whispers-ja");
    EXPECT_GE(Rows().size(), 10);
}
