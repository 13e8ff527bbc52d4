#include "TestMain.h"
#include "Frame.h"
#include "GOHelper.h"
#include "SceneObject.h"
#include "TouchableBehavior.h"

static QStringList touches;

class TouchLogger : public TouchableBehavior {
    Q_OBJECT
public:
    using TouchableBehavior::TouchableBehavior;
    void Note(const char *hook) { touches << Object()->objectName() + "." + hook; }
    void OnClickEvent() override { Note("click"); }
    void OnClick2ndEvent() override { Note("second"); }
    void OnLongClickEvent() override { Note("long"); }
    void OnDragInEvent() override { Note("drag in"); }
    void OnDragIn2ndEvent() override { Note("drag in again"); }
};

class TouchTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { Item { objectName: 'a'; width: 100; height: 100 } Item { objectName: 'b'; x: 100; width: 100; "
             "height: 100 } }");
        for (const char *name : {"a", "b"}) SceneObject::Add<TouchLogger>(Stage::I().Find(name));
        touches.clear();
    }
    static constexpr QPointF a{50, 50}, b{150, 50};
};

TEST_F(TouchTest, ASecondClickIsTheNextOneOnTheObjectThatHadTheLastFirstClick)
{
    Stage::I().Tap(a);
    Stage::I().Step(600);
    Stage::I().Tap(a);
    Stage::I().Tap(b);
    Stage::I().Tap(a);
    EXPECT_EQ(touches, QStringList({"a.click", "a.second", "b.click", "a.click"}));
}

TEST_F(TouchTest, AHeldPressGivesOneLongClickAtAnySpeed)
{
    for (const double speed : {0.5, 1.0, 8.0}) {
        touches.clear();
        Frame::I().TimeScale = speed;
        Stage::I().Press(a);
        Stage::I().Step(17);
        EXPECT_EQ(touches, QStringList()) << speed;
        Stage::I().Step(60);
        EXPECT_EQ(touches, QStringList({"a.long"})) << speed;
        Stage::I().MoveTo(b);
        Stage::I().Release(b);
    }
    touches.clear();
    Frame::I().TimeScale = 0;
    Stage::I().Press(a);
    Stage::I().Step(60);
    EXPECT_EQ(touches, QStringList());
}

TEST_F(TouchTest, SlidingAHeldFingerBackOntoTheLastClickedObjectIsADragInto)
{
    Stage::I().Tap(a);
    Stage::I().Press(b);
    Stage::I().MoveTo(a);
    Stage::I().MoveTo(b);
    Stage::I().Release(b);
    EXPECT_EQ(touches, QStringList({"a.click", "a.drag in again", "b.click"}));
}

TEST_F(TouchTest, PooledCopiesComeBackInTheirTemplatesPlace)
{
    QQuickItem *scene = Make("Item { property Component row: Component { Item { x: 7; width: 30; height: 20 } } Item { "
                             "objectName: 'list' } }");
    auto *row = scene->property("row").value<QQmlComponent *>();
    QQuickItem *list = Stage::I().Find("list");
    const QPointer<QQuickItem> first = GOHelper::AddLoadedUI(row, list);
    EXPECT_EQ(first->position(), QPointF(7, 0));
    first->setPosition({90, 90});
    GOHelper::DespawnAllChildren(list);
    EXPECT_TRUE(list->childItems().isEmpty());
    EXPECT_FALSE(SceneObject::IsActiveSelf(first));
    EXPECT_EQ(GOHelper::AddLoadedUI(row, list), first) << "used again";
    EXPECT_EQ(first->position(), QPointF(7, 0));
    EXPECT_NE(GOHelper::AddUnpooledUI(row, list), first);
    GOHelper::RemoveAllChildren(list);
    EXPECT_TRUE(first.isNull());
}

TEST_F(TouchTest, ThePointerIsMeasuredFromTheMiddleOfAScreen800High)
{
    Stage::I().MoveTo({225, 400});
    EXPECT_EQ(GOHelper::MouseRelatedPosition(), QPointF(0, 0));
    Stage::I().MoveTo({450, 0});
    EXPECT_EQ(GOHelper::MouseRelatedPosition(), QPointF(225, 400));
}
#include "TouchTest.moc"
