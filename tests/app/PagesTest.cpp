#include "L.h"
#include "StartedGame.h"
#include "ToastManager.h"
#include "WebViewManager.h"

// Pages that the title's menu lays over the game. The policy of this game stands on a site of its own.
class PagesTest : public StartedGame {
protected:
    void SetUp() override
    {
        StartedGame::SetUp();
        KnowTheGame();
        Start();
        ArriveAtTitle();
        TermStore::I().Import("Key,English\nURL-HELP-PRIVACY-POLICY,https://site/legal/policy\n");
        Http::Transport = [this](const HttpRequest &request, const Http::OnReply &answer) {
            if (!request.Address.startsWith("https://site/")) return false;
            asked << request.Address.mid(12);
            // A path that a test has not filled in counts as a dead link.
            const HttpReply missing{404, "<p>Not here.</p>", {}, "text/html"};
            answer(pages.value(asked.last(), missing));
            return true;
        };
    }
    // Without settling, the test can act while the page is still on its way.
    static void OpenPolicy(bool settles = true)
    {
        Tap("menu");
        TapRow(2);
        if (settles) Settle();
    }
    static HttpReply Html(const char *text) { return {200, text, {}, "text/html; charset=utf-8"}; }
    // The view is null while no page is open; the text keeps the comparison from reading through
    // it.
    static QString Body() { return WebViewManager::webView ? WebViewManager::webView->Body() : "(closed)"; }
    static QString Title() { return WebViewManager::webView ? WebViewManager::webView->Title() : "(closed)"; }

    QMap<QString, HttpReply> pages;
    QStringList asked;
};

TEST_F(PagesTest, AStrangersPageIsReadAndNothingElse)
{
    // Mixes what may stay with what must go. Styles, scripts, images and attributes vanish, h1
    // becomes h2 and list items become numbered paragraphs. The relative link "more" resolves
    // against /legal/policy to /legal/more, while links of other schemes lose the link and keep
    // their text.
    pages["/legal/policy"] = Html(
        "<html><head><title>Policy</title><style>p { color: #000 }</style><link rel=stylesheet href='/style.css'>"
        "<script>document.write('<p>script</p>')</script></head><body background='file:///etc/hostname'>"
        "<h1>What we <i>keep</i></h1><p style='color:black'>Your <b>saves</b> &amp; nothing&lt;more&gt;.<br>Ever.</p>"
        "<img src='file:///etc/hostname'><img src='qrc:/builtin.csv'><img src='https://site/spy.png'>"
        "<ol><li>one</li><li>two</li></ol><p><a href='more'>More</a> <a href='file:///etc/passwd'>file</a> "
        "<a href='qrc:/x'>qrc</a> <a href='javascript:alert(1)'>js</a> <a "
        "href='page:site_terms'>own</a></p></body></html>");
    pages["/legal/more"] = Html("<p>That is all.</p>");
    OpenPolicy();
    EXPECT_EQ(Title(), "Policy");
    EXPECT_EQ(Body().toStdString(),
        "<h2>What we <i>keep</i></h2><p>Your <b>saves</b> &amp; nothing&lt;more&gt;.<br>Ever.</p><p class=\"item\">1. "
        "one</p><p class=\"item\">2. two</p>"
        "<p><a href=\"https://site/legal/more\">More</a> file qrc js own</p>");
    Photograph("page-of-the-web");

    WebViewManager::webView->Load("https://site/legal/more");
    Settle();
    EXPECT_EQ(Body(), "<p>That is all.</p>");
    WebViewManager::webView->Load("https://site/legal/gone");
    Settle();
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("TEXT_ERROR_GET_SERVER_DATA"));
    EXPECT_EQ(Body(), "<p>That is all.</p>") << "a dead link leaves the page";
    // The browser gets the address of the page on show, not of the dead link tried last.
    Tap("pageBrowser");
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList("https://site/legal/more"));
    Back();
    EXPECT_EQ(Title(), "Policy");
    Back();
    EXPECT_FALSE(Shows("webPage"));
    EXPECT_TRUE(Shows("start"));
    // The policy stands here once although Back returned to it, so going back asks for nothing.
    EXPECT_EQ(asked, QStringList({"/legal/policy", "/legal/more", "/legal/gone"})) << "nothing that the page names";
}

TEST_F(PagesTest, OneThatDoesNotComeTellsSo)
{
    // Nothing is in pages yet, so the answer is a 404.
    OpenPolicy();
    EXPECT_EQ(Message(), L::S("TEXT_ERROR_GET_SERVER_DATA"));
    EXPECT_FALSE(Shows("webPage"));
    Answer(true);

    pages["/legal/policy"] = Html("<p>Late.</p>");
    Http::AnswerDelay = 5;
    OpenPolicy(false);
    Stage::I().Step(60);
    EXPECT_TRUE(Shows("webPage"));
    Photograph("page-on-its-way");
    Back();
    // The condition is never true, so this just lets a time of 6 pass, longer than the delay of 5.
    // The answer thus comes after the page was closed and must neither reopen it nor raise a
    // message.
    Stage::I().StepUntil([] { return false; }, 6);
    EXPECT_FALSE(Shows("webPage"));
    EXPECT_EQ(Message(), "");
    Tap("menu");
    Back();
    EXPECT_FALSE(Shows("dropdown")) << "the back key is the dialogs' again";
}

TEST_F(PagesTest, WhatIsNoPlainPageLeavesForTheBrowser)
{
    pages["/legal/policy"] = {200, "%PDF", {}, "application/pdf"};
    OpenPolicy();
    const QString found = "https://" + WebViewManager::OutboundRedirect + "s://elsewhere";
    TermStore::I().Import("Key,English\nURL-HELP-PRIVACY-POLICY," + found + "\n");
    OpenPolicy();
    // The first link left because of its content type, the second because it contains
    // OutboundRedirect, and it is passed on unchanged.
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList({"https://site/legal/policy", found}));
    EXPECT_FALSE(Shows("webPage"));
    EXPECT_EQ(Message(), "");
}

TEST_F(PagesTest, EveryOpeningEndsOnce)
{
    QStringList said;
    // The first callback notes an opening that ended, the second one that failed. Both run after
    // this lambda has returned, so address is captured by value.
    const auto open = [&](const char *address) {
        WebViewManager::OpenURL(
            address, "", [&, address] { said << address; }, [&, address] { said << QString("no ") + address; });
    };
    pages["/a"] = pages["/b"] = Html("<p>x</p>");
    open("https://site/a");
    open("https://site/b");  // two taps in one frame
    open("file:///etc/passwd");
    // Even the refused file address is not answered within the call.
    EXPECT_EQ(said, QStringList());
    Settle();
    EXPECT_EQ(said, QStringList({"https://site/a", "https://site/b", "no file:///etc/passwd"}));
    EXPECT_FALSE(Shows("webPage"));

    open("https://site/a");
    Settle();
    Stage::I().Tap(Find("pageClose"));
    Stage::I().Key(Qt::Key_Escape);
    Settle();
    // The button and Escape both close the page, yet said grows from three to four, not five.
    EXPECT_EQ(said.size(), 4);
    EXPECT_TRUE(Shows("start"));
    SceneObject::Destroy(WebViewManager::Instance()->ReferRect);
    open("https://site/a");
    Settle();
    EXPECT_EQ(said.last(), "no https://site/a") << "there is no place for it";
}
