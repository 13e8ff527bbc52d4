/*
 * Opens each piece of the gallery by its button and reads the "answer" label, where the piece
 * reports how it was closed. SetUp taps the language first, so both tests run once in English and
 * once in Japanese.
 */
#include "TestMain.h"
#include "Label.h"
#include "Preferences.h"
#include "Scenes.h"
#include "ToastManager.h"

// The gallery as a player uses it: every piece is opened, read and closed by taps.
class GalleryTest : public StageTest, public testing::WithParamInterface<const char *> {
protected:
    void SetUp() override
    {
        Stage::I().Open({.Headless = true});
        Scenes::I().Load("gallery");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "gallery"; }));
        // The parameter is the name of the language button itself.
        Tap(GetParam());
    }
    static QString Read(const char *name) { return qobject_cast<Label *>(Stage::I().Find(name))->Text(); }
};

TEST_P(GalleryTest, EveryDialogAnswersItsButtons)
{
    // clang-format off
    const struct { const char *Opener, *Button, *Answer; } cases[] = {
        {"Message", "ok", "read"}, {"LongMessage", "ok", "read"}, {"HostileMessage", "ok", "read"},
        {"Confirm", "ok", "yes"}, {"Confirm", "cancel", "no"}, {"LongConfirm", "cancel", "no"}, {"PictureConfirm", "ok", "yes"},
        {"Notices", "ok", "told"},
        {"Receive", "take", "taken"}, {"ReceiveChest", "take", "taken"}, {"Page", "pageClose", "closed"},
    };
    // clang-format on
    for (const auto &[opener, button, answer] : cases) {
        // Openers, buttons and answers are object names and fixed words, so the same table serves
        // both languages.
        Tap(opener);
        EXPECT_TRUE(Stage::I().Find(button)->isVisible()) << opener;
        Tap(button);
        EXPECT_EQ(Read("answer"), answer) << opener;
        // Gives the closed piece time to go before the next is opened.
        Stage::I().Step(20);
    }
    Tap("Input");
    Stage::I().Type("Ann");
    Tap("ok");
    EXPECT_EQ(Read("answer"), "yes: Ann");
}

TEST_P(GalleryTest, CoversComeAndGo)
{
    // The steps are counted by hand to catch the cover midway: visible after 10, cleared after 60
    // more.
    Stage::I().Tap(Find("Fade"));
    Stage::I().Step(10);
    EXPECT_TRUE(Stage::I().Find("fade")->isVisible());
    Stage::I().Step(60);
    EXPECT_EQ(Read("answer"), "clear");
    Tap("Load");
    EXPECT_TRUE(Stage::I().Find("loading")->isVisible());
    Stage::I().Step(200);
    EXPECT_EQ(Read("answer"), "loaded");
    Tap("Toast");
    EXPECT_GT(ToastManager::AutoClose, 0);
}

INSTANTIATE_TEST_SUITE_P(Languages, GalleryTest, testing::Values("English", "Japanese"));
