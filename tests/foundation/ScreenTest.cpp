/*
 * Checks the size of the drawn picture, the sharpness of icons after a resize and the stored
 * screen mode. The tests open the stage anew in the sizes they need and compare its picture or the
 * preferences. Choices are written to the preferences, which are therefore emptied after each
 * test.
 */
#include "TestMain.h"
#include "Preferences.h"
#include "Q.h"
#include "SSC.h"

class ScreenTest : public StageTest {
protected:
    void TearDown() override
    {
        Preferences::DeleteAll();
        StageTest::TearDown();
    }
    static void OpenScreen(QSize size) { Stage::I().Open({.Headless = true, .RootLayer = "", .Size = size}); }
};

// The limit applies to the height of an upright screen: 1024 for quality 0, 1600 for -1 and 800
// for 1. The width follows in proportion and is cut, 1080 * 1024 / 2340 = 472.6 giving 472. An
// unknown quality such as 7 counts as 0, and the wide screen keeps its full size.
TEST_F(ScreenTest, EachQualityLimitsTheDrawnPictureButNeverEnlargesIt)
{
    struct {
        QSize Screen;
        int Quality;
        QSize Picture;
    } const cases[] = {
        {{1080, 2340}, 0, {472, 1024}},
        {{1080, 2340}, -1, {738, 1600}},
        {{1080, 2340}, 1, {369, 800}},
        {{1080, 2340}, 7, {472, 1024}},
        {{720, 1280}, -1, {720, 1280}},
        {{1920, 1080}, 0, {1920, 1080}},
    };
    for (const auto &[screen, quality, picture] : cases) {
        OpenScreen(screen);
        Q::ApplyChangingQuality(quality);
        EXPECT_EQ(Stage::I().PictureSize(), picture) << quality;
    }
    EXPECT_TRUE(Q::QualityIsNormal()) << "without a choice";
}

TEST_F(ScreenTest, AnEnlargedWindowSoonShowsItsIconsAsSharpAsANewOne)
{
    const QSize large(900, 1600);
    const auto open = [](QSize size) {
        OpenScreen(size);
        Make("Item { Picture { icon: 'ui_star'; width: 48; height: 48 }"
             " Picture { objectName: 'page'; icon: 'ui_lock'; y: 50; width: 48; height: 48 } }");
        return Stage::I().Picture();
    };
    const QImage wanted = open(large);
    open({450, 800});
    Stage::I().Resize(large);
    EXPECT_NE(Stage::I().Picture(), wanted) << "while it is dragged each size lasts for a moment";
    QQuickItem *page = Stage::I().Find("page");
    // The second icon is hidden while the sharper ones are drawn. It has to be just as sharp when
    // it shows again, or the pictures would differ.
    page->setVisible(false);
    Stage::I().Step(15);
    page->setVisible(true);
    EXPECT_EQ(Stage::I().Picture(), wanted);
}

TEST_F(ScreenTest, OnlyAChangeOfTheScreenModeIsKept)
{
    // The screen is not full to begin with, so this call changes nothing and must store nothing.
    SSC::S()->SetFullscreenSetting(false);
    EXPECT_FALSE(Preferences::Has("Screen.Full.Mode"));
    SSC::S()->SetFullscreenSetting(true);
    EXPECT_EQ(Preferences::Int("Screen.Full.Mode"), 1);
    SSC::S()->ApplyStored();
    EXPECT_FALSE(SSC::S()->IsNotFullscreen());
    SSC::S()->SetFullscreenSetting(false);
    // Going back is a change as well, so it is stored: 3 for the window, where 1 stood for the
    // full screen.
    EXPECT_EQ(Preferences::Int("Screen.Full.Mode"), 3);
}
