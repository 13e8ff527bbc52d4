#include "TestMain.h"
#include "AssetBundleManager.h"
#include "DataRowCommmonPrefab.h"
#include "DialogManager.h"
#include "L.h"
#include "Machine.h"
#include "PrefabDialogManager.h"
#include "SceneObject.h"
#include "VCCommonPrefab.h"

class DocumentTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Machine::I().OpenedLinks.clear();
        Make("Item { width: 450; height: 800; AssetBundleManager { } TextureManager { } LangManager { } DocumentDialog "
             "{ } MessageDialog { } }");
        AssetBundleManager::Instance()->Init2({});
        Stage::I().Step(10);
    }
    static void Show(const QString &body)
    {
        PrefabDialogManager::OpenRawBodyPrefabs(body, {});
        Stage::I().Step(2);
    }
    static VCCommonPrefab *Row(int row)
    {
        return SceneObject::Get<VCCommonPrefab>(PrefabDialogManager::Instance()->List->RowView(row));
    }
    static QString Text(int row) { return Row(row)->LblBody->Text(); }
    static bool IsOpen() { return Stage::I().Find("document")->isVisible(); }
    static void TapButton() { Stage::I().Tap(Stage::I().Find("documentButton")); }
};

TEST_F(DocumentTest, EachLineBecomesARowOfItsKind)
{
    Show(" \nH;WORD_OK\nT;WORD_CLOSE;-1;80\nT;WORD_CLOSE\nX;a__b;1;40\nQ;whatever;; 24 \nR;season01;;220\n");
    EXPECT_EQ(Text(0), L::S("WORD_OK"));
    EXPECT_EQ(Row(0)->Object()->height(), 56);
    EXPECT_EQ(Text(1), L::S("WORD_CLOSE"));
    EXPECT_EQ(Row(1)->Object()->size(), QSizeF(368, 80));
    EXPECT_EQ(Row(1)->LblBody->hAlign(), QQuickText::AlignLeft);
    EXPECT_EQ(DataRowCommmonPrefab("T;WORD_CLOSE").PrefabSize(), 0);
    EXPECT_EQ(Text(3), "a\nb");
    EXPECT_EQ(Row(3)->LblBody->hAlign(), QQuickText::AlignRight);
    EXPECT_EQ(Text(4), "whatever");
    Stage::I().Step(5);
    EXPECT_EQ(Row(5)->ImgStand->size(), QSizeF(368, 220));
    EXPECT_EQ(Row(5)->ImgStand->scale(), 1);
}

TEST_F(DocumentTest, ATextThatDoesNotFitItsWordsLeavesItsRowEmptyAndTheRestStanding)
{
    const ExpectedFailure failure("Failed Format!");
    Show("T;TEXT_CONFIRM_BUY_SHOPITEM.WORD_OK;0;30\nT;TEXT_CONFIRM_BUY_SHOPITEM.WORD_OK.WORD_CLOSE;0;30");
    EXPECT_EQ(Text(0), "");
    EXPECT_EQ(Text(1), L::S("TEXT_CONFIRM_BUY_SHOPITEM", L::S("WORD_OK"), L::S("WORD_CLOSE")));
    Stage::I().Close();  // while the failure is expected: rows are drawn anew when the language is put back
}

TEST_F(DocumentTest, ButtonsOpenLinksNotesPagesAndScreens)
{
    Show("B;WORD_OK;URL;https://example.invalid/x");
    TapButton();
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList({"https://example.invalid/x"}));
    Show("B;WORD_OK;URL;file:///etc/passwd");
    TapButton();
    EXPECT_EQ(Machine::I().OpenedLinks.size(), 1);

    Show("B;WORD_OK;Dialog;a__b");
    TapButton();
    EXPECT_EQ(DialogManager::Instance()->LblBody->Text(), "a\nb");
    EXPECT_TRUE(IsOpen());
    DialogManager::Instance()->CloseDialog();

    Show("B;WORD_OK;Prefab;document.help_town");
    TapButton();
    EXPECT_GT(PrefabDialogManager::Instance()->CurrentBodys.size(), 3);

    int opened = 0;
    PrefabDialogManager::OpenMissions = [&] { ++opened; };
    Show("B;WORD_OK;Mission");
    TapButton();
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(IsOpen());
    PrefabDialogManager::OpenMissions = {};
    Show("B;WORD_OK;Mission");
    TapButton();
    EXPECT_FALSE(IsOpen()) << "outside the town it only closes";
}

TEST_F(DocumentTest, WhatCanNotBeLoadedStillEnds)
{
    const ExpectedFailure failure("No template None");
    int ended = 0;
    PrefabDialogManager::OpenCommonPrefabs("document.none", [&] { ++ended; });
    PrefabDialogManager::OpenDialog("prefab.None", [&] { ++ended; });
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(IsOpen());
    PrefabDialogManager::OpenCommonPrefabs("document.help_town", [&] { ++ended; });
    EXPECT_TRUE(IsOpen());
    PrefabDialogManager::Instance()->CloseDialog();
    EXPECT_EQ(ended, 3);
}
