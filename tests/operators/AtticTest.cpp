/*
 * Taps through the index of the attic scene and checks the page, toast, message or link that an
 * exhibit leads to. The fixture arrives in the town first, then loads the attic and waits for its
 * button and the Idle state. Cases pick an exhibit with Choose and read the screen with Shows,
 * Words and Message. Unread whispers and opened links are static state, so they are reset after
 * each case.
 */
#include "CharaCreationManager.h"
#include "ExMasterData.h"
#include "GridPanelBase.h"
#include "L.h"
#include "Label.h"
#include "NewHeaderScreen.h"
#include "NewsHeadlineManager.h"
#include "NewsListManager.h"
#include "facilities/RoomVisit.h"
#include "town/ArrivedTown.h"

// What today's game has no way to, as an operator reaches it.
class InTheAttic : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Scenes::I().Load("attic");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("openAttic"); }));
        ASSERT_TRUE(Reach("Idle"));
        Settle();
    }
    void TearDown() override
    {
        UserData::UnreadWhisper = 0;
        Machine::I().OpenedLinks.clear();
        ArrivedTown::TearDown();
    }
    // Needs the attic's button within reach, so a page that covers it has to be closed before the
    // next call.
    static void Choose(const QByteArray &exhibit)
    {
        Tap("openAttic");
        Tap(("atticIndex/" + exhibit).constData());
        Settle();
    }
    // Joins the texts of the visible labels at and below an item, parents before children: two
    // labels "a" and "b" give "a|b". A hidden item hides its whole branch, and a null one gives an
    // empty string.
    static QString Words(const char *path)
    {
        QStringList words;
        // A std::function, because the lambda has to call itself by name.
        const std::function<void(QQuickItem *)> gather = [&](QQuickItem *item) {
            if (!item || !item->isVisible()) return;
            if (auto *label = qobject_cast<Label *>(item)) words.append(label->Text());
            for (QQuickItem *child : item->childItems()) gather(child);
        };
        gather(Find(path));
        return words.join('|');
    }
};

TEST_F(InTheAttic, EachPageShowsItsRows)
{
    service->InviteTownsfolk();
    Settle();
    Tap("openAttic");
    Photograph("attic");
    Back();
    // Words needs to be only a part of what the page says. The versus text is made with an empty
    // number and trimmed, so the count on the page plays no part.
    const struct {
        const char *Exhibit, *Page;
        QString Words;
    } pages[] = {
        {"whispers", "olderWhispers", "Maren|The well is colder tonight.|No Name"},
        {"versus", "wins", L::S("WORD_WIN_NUM", "").trimmed()},
        {"pictures", "portraits", Masters::GetFirst("enemy")->DispName()},
        {"news", "latestNews", NewsHeadlineManager::Instance()->StockedNews->at(0)->Title},
        {"signIn", "platform", "This build counts as Android."},
    };
    for (const auto &[exhibit, page, words] : pages) {
        Choose(exhibit);
        Photograph(QString("attic-") + exhibit);
        EXPECT_TRUE(Words(page).contains(words)) << Words(page).toStdString();
        EXPECT_FALSE(Shows("platform/elsewhere"));
        Back();
        EXPECT_FALSE(Shows(page));
    }
}

TEST_F(InTheAttic, TheNewestNewsStandFirstAndOpenTheirPages)
{
    // The day comes with its weekday, as in "Fri, 25", which gives the date "Fri, 25 Dec 2026
    // 03:00:00 GMT".
    const auto item = [](const QString &title, const QString &day) {
        return "<item><title>" + title + "</title><link>https://news/" + title + "</link><pubDate>" + day
             + " Dec 2026 03:00:00 GMT</pubDate></item>";
    };
    const auto tapFirstOf = [](const QString &items, int count) {
        NewsHeadlineManager::Instance()->LoadNewsByXml("<rss><channel>" + items + "</channel></rss>", {});
        Choose("news");
        const auto &rows = SceneObject::FindActive<NewsListManager>()->GridRows;
        // A wrong count leaves only the lambda: the tap is skipped and the case goes on.
        ASSERT_EQ(rows.size(), count);
        Tap(rows[0]);
        Back();
    };
    // The older item stands first in the feed, so "new" can reach the top row only by its date.
    tapFirstOf(item("old", "Mon, 21") + item("new", "Fri, 25"), 2);
    tapFirstOf(item("only", "Fri, 25"), 1);  // in a row that was used before
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList({"https://news/new", "https://news/only"}));
}

TEST_F(InTheAttic, APictureOpensLarge)
{
    Choose("pictures");
    Tap("portraits/gearCell");
    Photograph("attic-picture");
    Tap("pictureDetail/details");
    const ExMasterData *enemy = Masters::GetFirst("enemy");
    EXPECT_TRUE(Message().contains(enemy->DispName()) && Message().contains(enemy->DispDesc()));
}

TEST_F(InTheAttic, TheGridOfContractsChoosesNone)
{
    Choose("contracts");
    // Chosen before the two steps below, the exhibit answers with a toast.
    EXPECT_TRUE(RoomVisit::Toast().contains("new adventurer"));

    UserData::SetStrKey("Food-" + Masters::GetFirst("food")->ID);
    Visit("newAdventurer");
    Choose("contracts");
    Photograph("attic-contracts");
    const CharaCreationManager &creation = *CharaCreationManager::Instance();
    // QList::value gives a null row instead of reading out of range when the grid has fewer than
    // two.
    Tap(creation.GridCommon->GridRows.value(1));
    EXPECT_FALSE(creation.CurrentFood || Shows("gear"));
}

TEST_F(InTheAttic, ANoticeWaitsAtTheMenuUntilItIsAnswered)
{
    // Read anew at each call: the menu button is dark red while a notice waits and black once it
    // is answered, whichever the answer.
    const auto colour = [] { return NewHeaderScreen::Instance()->ImgBtnMenu->property("color").value<QColor>(); };
    const struct {
        const char *Button, *Text;
        bool Follows;
    } notices[] = {{"version", "DC-Alt-Realtime-VersionUp", true}, {"hotfix", "DC-Alt-Realtime-Hotfix", false},
        {"webpage", "DC-Alt-Realtime-Webpage", true}};
    for (const auto &[button, text, follows] : notices) {
        Choose(button);
        EXPECT_EQ(colour().name(), "#800000");
        Tap("menu");
        EXPECT_TRUE(Question().startsWith(L::S(text))) << button;
        // The same flag is the answer and the expectation: an accepted notice opens a document, a
        // declined one doesn't.
        Answer(follows);
        EXPECT_EQ(colour().name(), "#000000");
        Settle();
        EXPECT_EQ(Shows("document"), follows) << button;
        // The document takes a Back of its own.
        if (follows) Back();
        Back();
    }
}

TEST_F(InTheAttic, ARankingIsToldAndAWhisperMarked)
{
    Choose("ranking");
    EXPECT_TRUE(RoomVisit::Toast().contains("Maren"));

    // Checked before the exhibit is chosen, so that the mark below can only come from it.
    EXPECT_FALSE(Shows("whisper/unread"));
    Choose("whisper");
    EXPECT_TRUE(Shows("whisper/unread"));
    Photograph("whisper-unread");
    Tap("whisper");
    EXPECT_FALSE(Shows("whisper/unread"));
}

TEST_F(InTheAttic, AnAnnouncementLeadsIntoTheTown)
{
    const std::pair<const char *, const char *> ways[] = {{"toSeason", "seasonPanel"}, {"toSeasonShop", "shopPanel"},
        {"toMissions", "list"}, {"toShop", "dropdown"}, {"toLab", "labPanel"}};
    for (const auto &[button, screen] : ways) {
        // A screen left open by the round before would let the check below pass for nothing, so
        // each has to start closed.
        ASSERT_FALSE(Shows(screen)) << button;
        Choose("page");
        Tap(button);
        Settle();
        EXPECT_TRUE(Shows(screen)) << button;
        EXPECT_FALSE(Shows("document"));
        Back();
    }
}

TEST_F(InTheAttic, AnAnnouncementSharesTellsAndDropsAButton)
{
    Choose("shareText");
    EXPECT_EQ(Machine::I().Clipboard(), "Down the well!");
    Choose("shareAddress");
    EXPECT_EQ(Machine::I().Clipboard(), L::S("TEXT_SHARE_URL_FOR_WEB"));
    Choose("message");
    EXPECT_EQ(Message(), L::S("MasterDesc-SE000001"));
    Answer(true);

    Choose("page");
    Photograph("attic-announcement");
    Tap("dismiss");
    // The button takes only itself away; the announcement around it stays.
    EXPECT_TRUE(Shows("announcement") && !Shows("dismiss"));
}
