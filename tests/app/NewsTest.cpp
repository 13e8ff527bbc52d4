/*
 * Takes the news from feed text to headline, list and dialog. A false transport answers requests
 * with the fixture's feed, so the text alone decides what the service said. Some tests give XML
 * straight to the headline manager and look at the stored items; others open a scene, in which the
 * roll shows the items one after another and a tap acts on their tags. Dates decide the order in
 * which news roll and are read.
 */
#include "ConfirmManager.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "Frame.h"
#include "Http.h"
#include "Machine.h"
#include "NewsDataManager.h"
#include "NewsHeadlineManager.h"
#include "NewsRollManager.h"
#include "Preferences.h"
#include "TermStore.h"
#include "TestMain.h"
#include "UserData.h"

// A scene with news; the service's feed is a text.
class NewsTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        TermStore::I().SetLanguage("English");
        DUVManager::S()->UseServer("http://service");
        // An empty feed stands for a server error with status 500. The function holds on to the
        // fixture, which is why TearDown resets Http.
        Http::Transport = [this](const HttpRequest &, const Http::OnReply &answer) {
            answer({feed.isEmpty() ? 500 : 200, feed.toUtf8(), {}, {}});
            return true;
        };
    }
    void TearDown() override
    {
        Http::Reset();
        DeployManager::Reset();
        Preferences::Delete(UserData::KEY_PP_CONFIG_NEWS_FADE);
        Machine::I().OpenedLinks.clear();
        StageTest::TearDown();
    }

    static QString Item(const QString &title, const QString &date, const QString &more = "")
    {
        return "<item><title>" + title + "</title><link>https://news/" + title.left(1) + "</link><pubDate>" + date
             + "</pubDate>" + more + "</item>";
    }
    static QString Feed(const QString &items) { return "<rss><channel>" + items + "</channel></rss>"; }

    // Expects the answer one step after the call and not within it; if none comes, value() throws.
    static bool Load(NewsHeadlineManager &manager, const QString &xml)
    {
        std::optional<bool> answer;
        manager.LoadNewsByXml(xml, [&](bool ok) { answer = ok; });
        EXPECT_FALSE(answer) << "never inside the call";
        Stage::I().Step();
        return answer.value();
    }
    static QString Titles(const NewsList &list)
    {
        QStringList titles;
        for (const auto &news : list) titles.append(news->Title);
        return titles.join(' ');
    }

    // Feed and preferences must be set before this, as the scene loads its news during the steps.
    void Open()
    {
        scene = Make("Item { width: 450; height: 800; NewsHeadlineManager { } NewsRoll { y: 100 } DropdownDialog { } "
                     "MessageDialog { } ConfirmDialog { } }");
        roll = SceneObject::GetInChildren<NewsRollManager>(scene);
        Stage::I().Step(3);
    }
    static bool Asks() { return ConfirmManager::Instance()->GOPanel->isVisible(); }
    static bool Says() { return DialogManager::Instance()->GOPanel->isVisible(); }

    QString feed;
    QQuickItem *scene = nullptr;
    NewsRollManager *roll = nullptr;
};

TEST_F(NewsTest, FeedsAreCleanedAndCut)
{
    NewsHeadlineManager manager;
    QString many;
    for (char name = 'a'; name <= 'l'; ++name) many += Item(QChar(name), "Mon, 21 Dec 2026 03:00:00 GMT");
    EXPECT_TRUE(Load(manager, Feed(many)));
    // Twelve items go in, a to l, and the first nine are kept.
    EXPECT_EQ(Titles(*manager.StockedNews), "a b c d e f g h i");

    // A title from another namespace must not overwrite the item's own.
    EXPECT_TRUE(Load(manager, Feed(Item("own", "x", "<x:title xmlns:x='urn:x'>other</x:title>"))));
    EXPECT_EQ(Titles(*manager.StockedNews), "own");

    EXPECT_TRUE(Load(manager,
        Feed(Item("one\n<![CDATA[&]]>\r\n<b>two</b>", "x",
            "<description><![CDATA[<p>A <a "
            "href='x'>fine</a>\nday</p>]]></description><category>open-lab</category><category>b</category>"))));
    const RSSNews &news = *manager.StockedNews->first();
    // Tags and line breaks are dropped and nothing is put in their place, so "fine" and "day" in
    // the body run together.
    EXPECT_EQ(news.Title, "one&two");
    EXPECT_EQ(news.Body, "A fineday");
    EXPECT_EQ(news.Tags, QStringList({"open-lab", "b"}));
    EXPECT_EQ(news.PostDate(), DateTime()) << "an unreadable date is the oldest";

    EXPECT_TRUE(Load(manager, "<rss><channel/></rss>"));
    EXPECT_TRUE(manager.StockedNews->isEmpty());
}

TEST_F(NewsTest, BrokenAndHostileFeedsAreRefused)
{
    const QString good = Item("good", "Mon, 21 Dec 2026 03:00:00 GMT");
    // A hundred thousand nested elements would overflow the stack of a reader that calls itself
    // for each level.
    const QString deep = QString("<a>").repeated(100'000) + QString("</a>").repeated(100'000);
    // clang-format off
    const struct { const char *What; QString Xml; const char *Left; } cases[] = {
        {"blank", "", "good"},
        {"no xml", "Not found", ""},
        {"cut off", Feed(good).chopped(9), ""},
        {"an item without a date", Feed(good + "<item><title>t</title><link>l</link></item>"), "good"},
        {"an outside entity", "<!DOCTYPE r [<!ENTITY e SYSTEM 'file:///etc/passwd'>]>" + Feed(Item("&e;", "x")), ""},
        {"entities that grow", "<!DOCTYPE r [<!ENTITY a 'aaaaaaaaaa'><!ENTITY b '&a;&a;&a;&a;&a;'>]>" + Feed(Item("&b;", "x")), ""},
        {"an unknown entity", Feed(Item("&e;", "x")), ""},
        {"too large", Feed(good + QString(2'000'000, ' ')), ""},
        {"an overlong link", Feed("<item><title>t</title><pubDate>x</pubDate><link>https://" + QString(5000, 'a') + "</link></item>"), ""},
    };
    // clang-format on
    for (const auto &[what, xml, left] : cases) {
        NewsHeadlineManager manager;
        // Each row starts with a good item in a new manager, so the last column tells what a
        // refusal leaves. A blank text keeps the item, and broken or forbidden XML empties the
        // list.
        ASSERT_TRUE(Load(manager, Feed(good)));
        EXPECT_FALSE(Load(manager, xml)) << what;
        EXPECT_EQ(Titles(*manager.StockedNews), left) << what;
    }
    NewsHeadlineManager manager;
    ASSERT_TRUE(Load(manager, Feed("<item><title>" + deep + "flat</title><link>l</link><pubDate>x</pubDate></item>")))
        << "nesting costs no stack";
    EXPECT_EQ(Titles(*manager.StockedNews), "flat");
    ASSERT_TRUE(Load(manager, Feed(Item(QString(100'000, 'x'), "x"))));
    // An overlong title is cut, whereas an overlong link gets the feed refused.
    EXPECT_LT(manager.StockedNews->first()->Title.size(), 300);
}

TEST_F(NewsTest, HeadlinesRollNewestFirst)
{
    feed = Feed(Item("old", "Mon, 21 Dec 2026 03:00:00 GMT") + Item("undated", "soon")
                + Item("newest", "Fri, 25 Dec 2026 03:00:00 +0000"));
    // A small value, so that the typing can be caught halfway: after a few steps some but not all
    // of the six letters are there.
    Preferences::Set(UserData::KEY_PP_CONFIG_NEWS_FADE, 0.05);
    Open();
    ASSERT_TRUE(roll->Current);
    EXPECT_EQ(roll->Current->Title, "newest");
    Stage::I().Step(6);
    const QString typing = roll->LblBody->Text();
    EXPECT_TRUE(typing.size() > 0 && typing.size() < 6 && QString("newest").startsWith(typing)) << typing.toStdString();

    const double begun = Frame::I().RealTime();
    // Real time runs on while the scale is 0. The 600 steps last more than ten seconds, as checked
    // below, and don't add a letter.
    Frame::I().TimeScale = 0;  // the headline stands; its typing doesn't go on
    Stage::I().Step(600);
    EXPECT_EQ(roll->LblBody->Text(), typing);
    Frame::I().TimeScale = 1;
    ASSERT_TRUE(Stage::I().StepUntil([&] { return roll->LblBody->Text() == "newest"; }));
    Preferences::Set(UserData::KEY_PP_CONFIG_NEWS_FADE, 0.0);  // takes effect with the next one
    const double typed = Frame::I().RealTime();
    EXPECT_GT(typed, begun + 10);
    ASSERT_TRUE(Stage::I().StepUntil([&] { return roll->LblBody->Text() == "old"; }));
    // The next headline comes five seconds after the last one was complete. "old" is there at
    // once, because the delay is now 0.
    EXPECT_NEAR(Frame::I().RealTime() - typed, 5, 0.1);
    // News with an unreadable date count as the oldest and roll last.
    ASSERT_TRUE(Stage::I().StepUntil([&] { return roll->LblBody->Text() == "undated"; }));
    ASSERT_TRUE(Stage::I().StepUntil([&] { return roll->LblBody->Text() == "newest"; })) << "and from the beginning";
}

TEST_F(NewsTest, FailuresShowInTheHeadline)
{
    feed = "";
    Open();
    EXPECT_EQ(roll->LblBody->ReadText(), "TWN-NWS-001 Failed to load news!");
    const auto answered = [](const QString &text) {
        // The callback is left empty, as the tests look at the list and not at the answer.
        return NewsHeadlineManager::Instance()->LoadNewsByXml(text, {}), Stage::I().Step();
    };
    answered(Feed(Item("late", "x")));
    roll->OnClickOpenList();
    // After a failed load, news that arrive later in the manager don't reach the roll.
    EXPECT_TRUE(roll->list->isEmpty()) << "the roll has a list of its own";
    // The old scene has to be gone before Open makes the next, since the managers are found
    // through Instance().
    SceneObject::Destroy(scene);
    Stage::I().Step();

    feed = Feed("");
    Open();
    EXPECT_EQ(roll->LblBody->ReadText(), "TWN-NWS-002 Failed to load news!");
    // An empty feed is a good load, so here the roll shares the manager's list and sees the late
    // item.
    answered(Feed(Item("late", "x")));
    EXPECT_EQ(Titles(*roll->list), "late") << "one list for both";
    SceneObject::Destroy(scene);
    Stage::I().Step();

    DeployManager::CompleteOfflineMode = true;
    Open();
    EXPECT_EQ(roll->LblBody->ReadText(), "No connection with the news server.");
}

TEST_F(NewsTest, ATapDoesWhatTheTagsSay)
{
    // clang-format off
    const struct { const char *Tags; bool Says, Asks; } cases[] = {
        {"", false, false},
        {"<category>open-dialog</category>", true, false},
        {"<category>open-dialog</category><category>open-url</category>", true, true},
        {"<category>&lt;![CDATA[open-dialog]]&gt;</category>", true, false},
        {"<category> open-dialog</category>", false, true},
        {"<category>open-shop</category>", false, true},      // this isn't the town
    };
    // clang-format on
    for (const auto &[tags, says, asks] : cases) {
        // Tags must match exactly: with a blank in front, open-dialog is an unknown tag and leads
        // to the question about the link. An escaped CDATA wrapper is taken off first. With both
        // tags, message and question open together; with none, the tap does nothing.
        feed = Feed(Item("n", "x", QString("<description>Body</description>") + tags));
        Open();
        Stage::I().Tap(Stage::I().Find("headline"));
        EXPECT_EQ(Says(), says) << tags;
        EXPECT_EQ(Asks(), asks) << tags;
        if (says) EXPECT_TRUE(Message().endsWith("\n\nBody"));
        if (asks) {
            ConfirmManager::Instance()->CloseDialog(true);
            Stage::I().Step(2);
            EXPECT_EQ(Machine::I().OpenedLinks, QStringList{"https://news/n"});
            // The list is compared as a whole, so the next row needs it empty.
            Machine::I().OpenedLinks.clear();
        }
        SceneObject::Destroy(scene);
        Stage::I().Step();
    }
}

TEST_F(NewsTest, OnlyWebAddressesOpen)
{
    feed = Feed("<item><title>t</title><pubDate>x</pubDate><link>file:///etc/passwd</link><category>open-url</"
                "category></item>");
    Open();
    roll->OnClickNews();
    // Even when the player says yes, a file address isn't opened.
    ConfirmManager::Instance()->CloseDialog(true);
    Stage::I().Step(2);
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());
}

TEST_F(NewsTest, TheListOpensWhatIsChosen)
{
    feed = Feed(Item("old", "Mon, 21 Dec 2026 03:00:00 GMT",
                    "<category>open-dialog</category><description>The old one</description>")
                + Item("new", "Fri, 25 Dec 2026 03:00:00 GMT"));
    Open();
    Stage::I().Tap(Stage::I().Find("newsList"));
    QQuickItem *list = Stage::I().Find("dropdown");
    ASSERT_TRUE(list->isVisible());
    // The rows need some steps to appear before they can be counted and tapped.
    Stage::I().Step(20);
    const auto rows = ExDropdownManager::Instance()->Grid->GridRows;
    ASSERT_EQ(rows.size(), 2);
    // The newest stands first, so the second row is the old one, although the feed names it first.
    Stage::I().Tap(rows[1]);
    Stage::I().Step(3);
    EXPECT_TRUE(Message().endsWith("\n\nThe old one"));
    EXPECT_FALSE(list->isVisible());
}

TEST_F(NewsTest, NewsAreReadFromTheOldestOn)
{
    SceneObject::Add<UserData>(Stage::I().Canvas());
    NewsHeadlineManager manager;
    ASSERT_TRUE(
        Load(manager, Feed(Item("c", "Fri, 25 Dec 2026 03:00:00 GMT") + Item("a", "Mon, 21 Dec 2026 03:00:00 GMT")
                           + Item("b", "Tue, 22 Dec 2026 03:00:00 GMT") + Item("undated", "x"))));
    // Reading starts from the oldest possible date. The undated item has that same date, so it
    // doesn't count as newer and is missing from the result.
    UserData::SetPossDate(UserData::KEY_RECENT_NEWS, DateTime());
    QString order;
    while (const auto news = manager.GetRecentNews()) {
        order += news->Title;
        // Marking an item as read moves the stored date on to it. Without this the same item would
        // come back and the loop wouldn't end.
        NewsDataManager::ReadTargetNews(*news);
    }
    EXPECT_EQ(order, "abc");
}
