#include "TestMain.h"
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "ScreenNoticeService.h"

class NoticesTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { width: 450; height: 800; MessageDialog { } ConfirmDialog { } }");
        Preferences::DeleteAll();
    }
    void TearDown() override
    {
        Preferences::DeleteAll();
        StageTest::TearDown();
    }
    // Answers what shows until nothing does, and tells what that was.
    static QStringList Read()
    {
        QStringList read;
        for (;; Stage::I().Step()) {
            if (const auto *dialog = DialogManager::Instance(); SceneObject::IsActive(dialog->GOPanel)) {
                read << dialog->LblOK->Text();
                DialogManager::Instance()->CloseDialog();
            } else if (const auto *question = ConfirmManager::Instance(); SceneObject::IsActive(question->GOPanel)) {
                read << question->LblOK->Text() + '/' + question->LblCancel->Text();
                ConfirmManager::Instance()->CloseDialog(false);
            } else {
                return read;
            }
        }
    }
};

TEST_F(NoticesTest, AScreenShowsItsNoticesInOrderAndSomeOnlyOnce)
{
    ScreenNoticeService service;
    service.ConfigList = {{.ID = "a", .ScreenKey = "Shop", .IsOnceOnly = true, .BtnOK = "WORD_OK"},
        {.ID = "b", .ScreenKey = "Town", .BtnOK = "WORD_CLOSE"},
        {.ID = "c", .ScreenKey = "Shop", .ThisType = NoticeType::CONFIRM, .BtnOK = "WORD_YES", .BtnCancel = "WORD_NO"},
        {.ID = "d", .ScreenKey = "Shop", .IsOnceOnly = true, .BtnOK = "WORD_STOP"}};
    int ended = 0;
    service.StartCheckNotice("Nowhere", [&] { ++ended; });
    EXPECT_EQ(ended, 1) << "at once";
    service.StartCheckNotice("Shop", [&] { ++ended; });
    EXPECT_EQ(Read(), QStringList({"OK", "Yes/No", "Stop"}));
    EXPECT_EQ(ended, 2);
    service.StartCheckNotice("Shop", [&] { ++ended; });
    EXPECT_EQ(Read(), QStringList("Yes/No"));
    EXPECT_EQ(ended, 3);
}

TEST_F(NoticesTest, TheContentsOwnNoticesAreRead)
{
    ASSERT_FALSE(ScreenNoticeService::I().ConfigList.isEmpty());
    EXPECT_EQ(ScreenNoticeService::I().ConfigList[0].ScreenKey, "Main.Payment");
}
