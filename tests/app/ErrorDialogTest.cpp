/*
 * Follows an error from its code to the dialog the player sees and to what happens on closing it:
 * a link, a support message, a callback, or a report and the end of the game. The scene holds the
 * dialogs and the cover for fading, and the tests close them by hand. Quitting and opening links
 * are only recorded, so that the tests can count them.
 */
#include "ConfirmManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "TermStore.h"
#include "TestMain.h"
#include "WebHelper.h"

class ErrorDialogTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Machine::I().Language = [] { return "English"; };
        TermStore::I().Reset();
        // Help and link are looked up by the code with a prefix, so X-1 has both, and X-2, used
        // below, has neither.
        TermStore::I().Import("Key,Type,Desc,English,Japanese\nHELP-X-1,,,Turn it off and "
                              "on.,\nURL-X-1,,,https://example.org/x1,\n");
        Make("Item { width: 450; height: 800; ConfirmDialog { } MessageDialog { }"
             "  Rectangle { id: cover; visible: false } FadeManager { imgFade: cover } }");
        // Counting in place of quitting keeps the test process alive.
        Machine::I().Quit = [this](int) { ++quits; };
    }
    void TearDown() override
    {
        StageTest::TearDown();
        // The recorded links live in the shared Machine and would otherwise be counted by the next
        // test.
        Machine::I().OpenedLinks.clear();
        TermStore::I().Reset();
        WebHelper::CurrentReport.reset();
    }
    // Closes the question with yes or no, then steps so that the callback it leads to can run.
    static void Answer(bool opensLink)
    {
        ConfirmManager::Instance()->CloseDialog(opensLink);
        Stage::I().Step(2);
    }
    int quits = 0;
};

TEST_F(ErrorDialogTest, ShowsTheCodeHelpAndALink)
{
    int ends = 0;
    DeployManager::OpenErrorDialog("X-1", "It broke.", [&] { ++ends; });
    const QString shown = ConfirmManager::Instance()->LblBody->Text();
    for (const char *part : {"X-1", "Turn it off and on.", "It broke.", "https://example.org/x1"})
        EXPECT_TRUE(shown.contains(part)) << part << " in " << qPrintable(shown);
    Answer(false);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());
    DeployManager::OpenErrorDialog("X-1", "It broke.", [&] { ++ends; });
    Answer(true);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList("https://example.org/x1"));

    DeployManager::OpenErrorDialog("X-2", "It broke again.", [&] { ++ends; });
    EXPECT_EQ(ConfirmManager::Instance()->LblBody->Text(), "Error X-2\n\n\n\nIt broke again.") << "an empty help line";
    // Without a link of its own, yes leads to a second dialog. The callback waits until that one
    // is closed too, so the count stays at 2 until then.
    Answer(true);
    EXPECT_FALSE(DialogManager::Instance()->LblBody->Text().isEmpty()) << "the game's own page of support";
    EXPECT_EQ(ends, 2);
    DialogManager::Instance()->CloseDialog();
    Stage::I().Step(2);
    EXPECT_EQ(ends, 3);
    // The one link is still that of X-1.
    EXPECT_EQ(Machine::I().OpenedLinks.size(), 1);
}

TEST_F(ErrorDialogTest, WithoutACodeItIsAMessage)
{
    int ends = 0;
    DeployManager::OpenErrorDialog("HDR-WHS-005", [&] { ++ends; });
    EXPECT_EQ(DialogManager::Instance()->LblBody->Text(), "HDR-WHS-005");
    DialogManager::Instance()->CloseDialog();
    Stage::I().Step(2);
    EXPECT_EQ(ends, 1);
}

TEST_F(ErrorDialogTest, AFatalErrorIsReportedAndEndsTheGame)
{
    DeployManager::OpenErrorDialogClosingApp("DGN-RRL-001", "no such room", true);
    // The game may not end before the player has closed the dialog; the quit then follows after
    // some more steps.
    EXPECT_EQ(quits, 0);
    Answer(false);
    EXPECT_TRUE(Stage::I().StepUntil([&] { return quits > 0; }, 5));
    const QDir reports(Machine::I().Data.filePath("reports"));
    ASSERT_FALSE(reports.entryList(QDir::Dirs | QDir::NoDotAndDotDot).isEmpty());
    // Folders are listed by name, so the last is the one with the highest name.
    QFile file(reports.filePath(reports.entryList(QDir::Dirs | QDir::NoDotAndDotDot).last()) + "/report.json");
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    EXPECT_TRUE(file.readAll().contains("DGN-RRL-001 no such room"));
}

TEST_F(ErrorDialogTest, WhoMayNotPlayCannotGoOn)
{
    DeployManager::CloseForNotPlayable("Closed for repairs.");
    // As quitting is only counted here, the game runs on. The message must therefore open again
    // after each closing, and each closing asks to quit once more.
    for (int closed = 1; closed <= 2; ++closed) {
        DialogManager::Instance()->CloseDialog();
        Stage::I().Step(2);
        EXPECT_EQ(quits, closed);
        EXPECT_TRUE(SceneObject::IsActive(DialogManager::Instance()->GOPanel));
    }
}
