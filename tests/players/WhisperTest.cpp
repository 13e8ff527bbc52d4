#include "ChattingTown.h"
#include "NewHeaderScreen.h"
#include "TaggedText.h"
#include "dungeon/LiveRun.h"
#include <QDirIterator>

static constexpr auto Channel = "Chat.English";

class WhisperTest : public ChattingTown {
protected:
    void SetUp() override
    {
        ChattingTown::SetUp();
        Arrive();
    }
    static void Reopen()
    {
        Tap("list/close");
        Tap("whisper");
    }
};

TEST_F(WhisperTest, AShortenedPostDoesNotEndInHalfAnEmoji)
{
    const QString start(17, 'a');
    EXPECT_EQ(RelayChatStoredData("", "", "", start + "🔥🔥").ShortBody(), start + "...");
}

TEST_F(WhisperTest, APostStandsFirstAndReplacesTheOneBefore)
{
    InviteTownsfolk();
    Tap("whisper");
    Photograph("whispers");
    const qsizetype before = Rows().size();
    Post("see https://example.org/stones");
    EXPECT_TRUE(Toasted("TEXT_ALERT_CAN_NOT_USE_URL"));
    Post("");
    EXPECT_EQ(Rows().size(), before);

    Post("Twenty-one characters");
    EXPECT_TRUE(TopRow().contains("Twenty-one charact..."));
    TapRow(0);
    EXPECT_EQ(Message(), "Twenty-one characters");  // whole, and not to be reported
    Answer(true);
    Tap("list/balk");
    ExpectMessage("TEXT_ALERT_DATA_MOVE_DELAY");

    Pass(301);
    Post("Just twenty letters.");
    EXPECT_TRUE(TopRow().contains("Just twenty letters."));
    EXPECT_EQ(Rows().size(), before + 1);
    EXPECT_FALSE(Shows("loading"));
}

TEST_F(WhisperTest, TheFieldTakesAsManyLettersAsArrive)
{
    Tap("whisper");
    Post(QString(400, 'a'));
    TapRow(0);
    EXPECT_EQ(Message(), QString(300, 'a'));
    Answer(true);
    Pass(301);
    Tap("list/balk");
    Tap("input/field");
    Stage::I().Type(QString(301, 'b'));
    EXPECT_EQ(InputTextConfirmManager::Instance()->IPFBody->Text().size(), 300);
    Tap("input/cancel");
    InputTextConfirmManager::OpenIPFDialog("Another question", "OK", "Cancel", {}, QString(400, 'c'));
    EXPECT_EQ(InputTextConfirmManager::Instance()->IPFBody->Text().size(), 400);
}

TEST_F(WhisperTest, AClockThatWasAheadHoldsNoWordsBack)
{
    Tap("whisper");
    Pass(2 * 86'400);
    Post("The day after tomorrow");
    TapRow(0);
    Answer(true);
    Pass(-2 * 86'400);
    Post("Today");
    EXPECT_TRUE(TopRow().contains("Today")) << TopRow().toStdString();
}

TEST_F(WhisperTest, ReadingThemIsAMission)
{
    Save().Missions.Finished.append("MS000101");
    UserData::AddMainMissions();
    Tap("whisper");
    EXPECT_TRUE((Save().Missions.Dealing + Save().Missions.Finished).contains("MS000133"));
}

TEST_F(WhisperTest, TheListServesForTenMinutes)
{
    Tap("whisper");
    Say("ann", Channel, "Late news");
    Pass(500);
    Reopen();
    ASSERT_TRUE(Shows("list"));
    EXPECT_FALSE(TopRow().contains("Late news"));
    Pass(101);
    Reopen();
    EXPECT_TRUE(TopRow().contains("Late news"));
}

TEST_F(WhisperTest, AReportNamesTheTruePosterAndWaitsAMinute)
{
    Store("eve", Channel, RelayChatStoredData(UserData::UserID(), "Ann", "", "Rude words").ToJson());
    Tap("whisper");
    TapRow(0);
    EXPECT_EQ(Question(), "Rude words");
    Answer(true);
    Type("");
    EXPECT_TRUE(Toasted("TEXT_ALERT_RANKING_REPORT_OK"));
    QByteArray written;
    for (QDirIterator files(folder.filePath("reports"), QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
        if (QFile file(files.next()); file.open(QFile::ReadOnly)) written += file.readAll();
    EXPECT_TRUE(written.contains("Rude words") && written.contains("\"eve\""));

    TapRow(0);
    Answer(true);
    ExpectMessage("TEXT_ALERT_DATA_MOVE_DELAY");
}

TEST_F(WhisperTest, NothingThatOthersStoreSpoilsTheList)
{
    Tap("whisper");
    const qsizetype before = Rows().size();
    Store("m1", Channel, "no JSON");
    Store("m2", Channel, "[1,2]");
    Store("m3", Channel, QString(20'000, '['));
    Say("m4", Channel, QString(5'000'000, 'x'));
    Store("m5", Channel, "{}");
    Store("m6", Channel,
        RelayChatStoredData("m6", "<size=48>" + QString(5000, 'W'), "../../server.db",
            "</size><b>" + QString("\n<color=#F00>").repeated(1000))
            .ToJson());
    Pass(601);
    Reopen();
    Photograph("whispers-hostile");
    ASSERT_EQ(Rows().size(), before + 1);
    EXPECT_LT(TopRow().size(), 100);
    EXPECT_EQ(Rows()[0]->DispImage, UserData::AvatarImagePath());
    TapRow(0);
    Photograph("whisper-hostile");
    EXPECT_LT(Question().size(), 400);
    EXPECT_TRUE(TaggedText::Read(Question()).Formats.isEmpty());
}

TEST_F(WhisperTest, SaysWhatIsWrongWithTheService)
{
    FailNextRequest();
    Tap("whisper");
    ExpectError("HDR-WHS-005");
    Tap("whisper");
    FailNextRequest();
    Post("Anybody?");
    ExpectError("HDR-WHS-022");
    Tap("list/balk");
    EXPECT_EQ(InputTextConfirmManager::Instance()->IPFBody->Text(), "Anybody?") << "nobody writes it twice";
    Tap("input/cancel");
    Post(" Nobody? ");  // the failure has started no cool-down
    ASSERT_FALSE(Rows().isEmpty());
    EXPECT_EQ(Rows().first()->FilterText, UserData::UserByName() + ";Nobody?");
    Tap("list/close");

    Machine::I().Reachable = [] { return false; };
    Tap("whisper");
    ExpectError("HDR-WHS-003");
    NewHeaderScreen::ResetVisual();
    EXPECT_FALSE(Shows("whisper"));
}

using WhisperInARun = LiveRun;

TEST_F(WhisperInARun, TheButtonComesWithTheLogin)
{
    Chara().CurrentRoom->ClearEvents();
    Enter("SelectRoom");
    StageTest::Tap("whisper");
    EXPECT_TRUE(StageTest::Shows("list/balk"));
}
