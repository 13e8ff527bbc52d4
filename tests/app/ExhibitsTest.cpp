/*
 * Drives the page of small behaviours as a player would: the fixture opens the gallery without a
 * window, picks English and goes to the exhibits scene. From there the tests tap buttons, count
 * steps and look at which objects are visible, still alive or changed in their text. Some leave
 * the scene again to see what outlives it.
 */
#include "TestMain.h"
#include "Comment.h"
#include "GameLanguage.h"
#include "GridExchangeCurrencyRow.h"
#include "Label.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "ThermalManager.h"

// The small behaviours, used by taps on the gallery's second page.
class ExhibitsTest : public StageTest {
protected:
    // English is chosen first because the tests compare English texts.
    void SetUp() override
    {
        Stage::I().Open({.Headless = true});
        Scenes::I().Load("gallery");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("Exhibits"); }));
        Tap("English");
        Tap("Exhibits");
        ASSERT_EQ(Scenes::I().Current(), "exhibits");
    }
    // The name must belong to a Label; for anything else the cast gives null and the read fails.
    static std::string Read(const char *name) { return qobject_cast<Label *>(Find(name))->Text().toStdString(); }
};

TEST_F(ExhibitsTest, PooledObjectsGoBackAndStartAfresh)
{
    const char *const cases[][2] = {{"Spark", "spark"}, {"Roll", "stone"}};
    for (const auto &[button, object] : cases) {
        // The item of the first round is kept, and the second round must show that same item: it
        // went back to the pool and wasn't made anew.
        QPointer<QQuickItem> first;
        for (int round = 0; round < 2; ++round) {
            Stage::I().Tap(Find(button));
            // The object is still there after 110 steps and gone after 20 more, in both rounds, so
            // a reused one gets its full time again.
            Stage::I().Step(110);
            ASSERT_TRUE(Shows(object)) << object << round;
            if (round == 0) first = Find(object);
            EXPECT_EQ(Find(object), first) << object;
            Stage::I().Step(20);
            EXPECT_FALSE(Shows(object)) << object << round;
        }
    }
}

TEST_F(ExhibitsTest, AKeepsakeOutlivesItsSceneButNotItsTime)
{
    Tap("Keep");
    // The pointer turns null when the note is destroyed, which tells a destroyed note from a
    // hidden one.
    const QPointer<QQuickItem> note = Find("keepsake");
    Tap("close");
    EXPECT_EQ(Scenes::I().Current(), "gallery");
    EXPECT_TRUE(Shows("keepsake"));
    EXPECT_TRUE(Stage::I().StepUntil([&] { return !note; }, 8));
}

TEST_F(ExhibitsTest, TheBackKeyGoesToTheNewestThatIsOpen)
{
    // B is opened before A, so Back has to close A first. The objects tapped after them don't take
    // the key, and with both notes closed it leaves the scene.
    for (const char *button : {"OpenB", "OpenA", "Keep", "Spark", "Roll"}) {
        Stage::I().Tap(Find(button));
        Stage::I().Step(10);
    }
    Photograph("exhibits-lifetimes");
    Back();
    EXPECT_FALSE(Shows("noteA"));
    EXPECT_TRUE(Shows("noteB"));
    Back();
    EXPECT_FALSE(Shows("noteB"));
    EXPECT_EQ(Scenes::I().Current(), "exhibits");
    Back();
    EXPECT_EQ(Scenes::I().Current(), "gallery");
}

TEST_F(ExhibitsTest, LabelsAndRowsTellWhatTheirBehavioursDid)
{
    // clang-format off
    const struct { const char *Tapped, *Label, *Text; } cases[] = {
        {"Widgets", "oneKey", "Close"}, {"Widgets", "chain", "Close (strong) (lucky)"},
        {"Korean", "font", "Set in Noto Sans CJK KR"}, {"English", "font", "Set in Cindervaults Body"},
        {"Russian", "font", "Set in Vollkorn"},
        {"Sample", "keys", "BtnByKeyCode notes the key A."},
        {"simple", "touched", "Touched last: GridSimpleRow"}, {"flex", "touched", "Touched last: FlexTouchBehavior"},
    };
    // clang-format on
    for (const auto &[tapped, label, text] : cases) {
        // The rows share one scene and run in order: the first opens the page on which the later
        // ones find their buttons.
        Tap(tapped);
        ASSERT_TRUE(Shows(label)) << label;
        EXPECT_EQ(Read(label), text) << tapped;
    }
    Photograph("exhibits-widgets");
    EXPECT_FALSE(Shows("Spark")) << "one page is open at a time";
    // Tapping Russian changed the font of the sample, not the language of the game.
    EXPECT_EQ(GameLanguage::Name(), "English");
}

TEST_F(ExhibitsTest, MarksStayAndCommentsGo)
{
    Tap("Widgets");
    EXPECT_TRUE(SceneObject::FindActive<GridExchangeCurrencyRow>());
    EXPECT_TRUE(SceneObject::FindActive<ThermalManager>());
    // Unlike the two marks above, a Comment leaves no component behind in the running scene.
    EXPECT_FALSE(SceneObject::Get<Comment>(Scenes::I().Scene("exhibits")));
}

TEST_F(ExhibitsTest, TheEndOfTheWebVersionLeadsToTheSave)
{
    Preferences::Set("TT-SaveDataMgr", 1);  // without the first visit's question
    Scenes::I().Load("savedata");
    // Which button appears first isn't fixed, so either one counts as arrival.
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("useCode") || Shows("publish"); }));
    Settle();
    Tap("savedata/close");
    Tap("fromWeb");
    EXPECT_TRUE(Message().contains("web version has closed"));
    Answer(true);
    Photograph("web-end");
    Tap("webEnd/data");
    EXPECT_TRUE(Stage::I().StepUntil([] { return Shows("useCode"); }));
}
