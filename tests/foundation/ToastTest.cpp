#include "TestMain.h"
#include "Frame.h"
#include "Button.h"
#include "GOHelper.h"
#include "GridPopupRow.h"
#include "ReceiveDialogManager.h"
#include "SceneObject.h"
#include "Template.h"
#include "ToastManager.h"

class ToastTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { width: 450; height: 800; ToastLine { } }");
    }
    static QString Shown()
    {
        const ToastManager *toasts = ToastManager::Instance();
        return SceneObject::IsActive(toasts->GOPanel) ? toasts->LblBody->Text() : QString("-");
    }
};

TEST_F(ToastTest, ToastsWaitForEachOtherInGameTime)
{
    for (const char *text : {"Saved.", "Saved.", "Full."}) ToastManager::AddBody(text);
    EXPECT_EQ(ToastManager::BodyStock.size(), 2) << "equal ones wait, too";
    Stage::I().Step(200);
    EXPECT_EQ(ToastManager::BodyStock.size(), 2);
    Stage::I().Step(20);
    EXPECT_EQ(ToastManager::BodyStock.size(), 1);
    Stage::I().Step(210);
    EXPECT_EQ(Shown(), "Full.");
    Frame::I().TimeScale = 0;
    Stage::I().Step(600);
    EXPECT_EQ(Shown(), "Full.");
    Frame::I().TimeScale = 10;
    Stage::I().Step(25);
    EXPECT_EQ(Shown(), "-");
}

TEST_F(ToastTest, ATouchAnywhereShowsTheNextAndStillReachesItsButton)
{
    auto *button = qobject_cast<Button *>(Make("GameButton { z: -1; x: 180; y: 80; text: 'Take' }"));
    int taken = 0;
    QObject::connect(button, &Button::clicked, [&] { ++taken; });
    for (const char *text : {"one", "two"}) ToastManager::AddBody(text);
    Stage::I().Tap(button);
    EXPECT_EQ(taken, 1);
    EXPECT_EQ(Shown(), "two");
    Stage::I().Tap(QPointF(5, 790));
    EXPECT_EQ(Shown(), "-");
    Stage::I().Tap(QPointF(5, 790));
    EXPECT_EQ(Shown(), "-");
}

TEST_F(ToastTest, ATapOnTheLineOpensNothingThatItCovers)
{
    auto *status = qobject_cast<Button *>(Make("GameButton { z: -1; width: 270; height: 34; text: '12:00' }"));
    int opened = 0;
    QObject::connect(status, &Button::clicked, [&] { ++opened; });
    for (const char *text : {"one", "two"}) ToastManager::AddBody(text);
    for (const char *next : {"two", "-"}) {
        Stage::I().Tap(status);
        EXPECT_EQ(Shown(), next);
        EXPECT_EQ(opened, 0) << next;
    }
    Stage::I().Step(10);
    Stage::I().Tap(status);
    EXPECT_EQ(opened, 1);
}

TEST_F(ToastTest, TheTapThatOpensALineLeavesItThoughItEndsWithinAFrame)
{
    auto *button = qobject_cast<Button *>(Make("GameButton { z: -1; x: 180; y: 80; text: 'Take' }"));
    QObject::connect(button, &Button::clicked, [] { ToastManager::AddBody("Full."); });
    const auto tapShortly = [&] {
        Stage::I().Press(Stage::I().MiddleOf(button));
        Stage::I().Release(Stage::I().MiddleOf(button));
        Stage::I().Step(5);
    };
    tapShortly();
    EXPECT_EQ(Shown(), "Full.");
    Stage::I().Tap(QPointF(5, 790));
    EXPECT_EQ(Shown(), "-");
    ToastManager::AddBody("Saved.");
    tapShortly();
    EXPECT_EQ(Shown(), "Full.") << "the next one";
}

TEST_F(ToastTest, NewsComesInALightOfItsColour)
{
    const auto below = [](int frames) {
        Stage::I().Step(frames);
        return Stage::I().Picture().pixelColor(140, 60);
    };
    const QColor dark = below(1);
    const struct {
        const char *Text;
        int Hue;  // -1: no light
    } cases[] = {{"Full.", -1}, {"HP <color=#F00>-7</color> / <color=#0FF>+5</color>", 7},
        {"HP <color=#F00>-2</color>", -1},  // in a row of one colour the first is enough
        {"<color=#99cc55>HP +3</color>", 86}, {"Full.", -1}};
    for (const auto &[text, hue] : cases) {
        SCOPED_TRACE(text);
        ToastManager::AddBody(text);
        while (Shown() != text) ToastManager::OpenDialog();
        const QColor lit = below(15);
        if (hue < 0) EXPECT_EQ(lit, dark);
        else EXPECT_NEAR(lit.hue(), hue, 15);
        EXPECT_EQ(below(60), dark) << "it is over before it tires";
    }
}

TEST_F(ToastTest, APopupRisesVanishesAndIsUsedAgain)
{
    QQuickItem *parent = Make("Item { }");
    QQmlComponent *component = Template::ByName("PopupRow");
    QPointer<QQuickItem> popup = GOHelper::AddNewUI(component, parent);
    const auto *row = SceneObject::Get<GridPopupRow>(popup);
    const_cast<GridPopupRow *>(row)->SetData("128");
    EXPECT_FALSE(SceneObject::IsActive(row->ImgIcon));
    Stage::I().Step(125);
    EXPECT_EQ(popup->y(), -40);
    Stage::I().Step(20);
    EXPECT_TRUE(SceneObject::IsActive(popup));
    Stage::I().Step(10);
    EXPECT_FALSE(SceneObject::IsActive(popup));
    EXPECT_EQ(GOHelper::AddNewUI(component, parent), popup);
    Stage::I().Step(2);
    EXPECT_GT(popup->y(), -2) << "it starts from its place again";
}

TEST_F(ToastTest, OnlyAWorthyGiftComesInAChest)
{
    QQuickItem *dialog = Make("ReceiveDialog { width: 450; height: 800 }");
    auto *manager = SceneObject::Get<ReceiveDialogManager>(dialog);
    int ended = 0;
    const QPointF rest = manager->ImgChest->position();
    manager->SetVisual("A leaf", "cur_soulstone", false, [&] { ++ended; });
    Stage::I().Step(7);
    EXPECT_FALSE(SceneObject::IsActive(manager->GOAnime));
    EXPECT_EQ(manager->ImgChest->position(), rest);
    for (int i = 0; i < 50; ++i) {
        manager->SetVisual("Soulstones x 120", "cur_soulstone", true, [&] { ++ended; });
        Stage::I().Step(7);
    }
    EXPECT_NE(manager->ImgChest->rotation(), 0);
    EXPECT_LT(QLineF(manager->ImgChest->position(), rest).length(), 5) << "it doesn't wander off";
    Tap("take");
    EXPECT_EQ(ended, 1);
    const double angle = manager->ImgChest->rotation();
    Stage::I().Step(7);
    EXPECT_EQ(manager->ImgChest->rotation(), angle) << "it goes on behind the closed dialog";
}
