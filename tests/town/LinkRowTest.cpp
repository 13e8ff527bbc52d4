#include "ArrivedTown.h"
#include "L.h"
#include "TermStore.h"

// An announcement's button in the town, bound to one operation of its link row.
class LinkRow : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        UserData::SetStrKey("SeasonNews-SE000001");
        Arrive();
    }
    static void Press(const QByteArray &operation, const QByteArray &settings = "")
    {
        const QByteArray qml = "GameButton { objectName: 'link'; y: 300; z: 99; width: 99; onClicked: row." + operation
                             + "; NewsPrefabRowManager { id: row; " + settings + " } }";
        Tap(Make(qml));
    }
};

TEST_F(LinkRow, LeadsIntoTheTown)
{
    const std::pair<const char *, const char *> ways[] = {{"OpenSeasonEvent()", "seasonPanel"},
        {"OpenSeasonShop()", "shopPanel"}, {"OpenMission()", "list"}, {"OpenItemShop()", "dropdown"},
        {"OpenLab()", "labPanel"}};
    for (const auto &[operation, screen] : ways) {
        ASSERT_FALSE(Shows(screen)) << operation;
        Press(operation + QByteArray(" || row.DestroyThis()"));
        Settle();
        EXPECT_TRUE(Shows(screen)) << operation;
        EXPECT_FALSE(Shows("link"));
        Back();
    }
}

TEST_F(LinkRow, SharesTellsAndShowsAPage)
{
    Press("Tweet()", "tweetBody: 'plain'");
    EXPECT_EQ(Machine::I().Clipboard(), "plain");
    Press("Tweet()", "tweetBody: 'plain'; tweetLang: 'WORD_CLOSE'");
    EXPECT_EQ(Machine::I().Clipboard(), L::S("WORD_CLOSE"));
    Press("OpenDialog()", "dialogLang: 'WORD_FREE_LAB'");
    EXPECT_EQ(Message(), L::S("WORD_FREE_LAB"));
    Answer(true);

    TermStore::I().Import("Key,Type,Desc,English,Japanese\nPage,,,season.LongWakeBanner,\n");
    Press("OpenPrefabDialog()", "dialogLang: 'Page'");
    EXPECT_TRUE(Shows("document/banner"));
    Press("CloseAllDialogs()");
    EXPECT_FALSE(Shows("document"));
}
