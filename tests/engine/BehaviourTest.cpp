/*
 * Logs the hooks that a behaviour receives as words in one static list and compares that list with
 * an expected order. A logger is attached to an item made from QML text, and the tests then drive
 * it by switching objects on and off, destroying them or stepping frames. The list outlives a
 * single test, so SetUp empties it each time.
 */
#include "Behaviour.h"
#include "SceneObject.h"
#include "Template.h"
#include "TestMain.h"

static QStringList hooks;

class HookLogger : public Behaviour {
    Q_OBJECT
public:
    using Behaviour::Behaviour;
    QString Name;

protected:
    void Note(const char *hook) { hooks << (Name.isEmpty() ? QString(hook) : Name + "." + hook); }
    void OnWake() override { Note("wake"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnUpdate() override
    {
        // Updates in a row are logged once, so the expected lists don't depend on how many frames
        // were stepped: Step(2) still gives one "update".
        if (!hooks.endsWith("update")) Note("update");
    }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
};

class BehaviourTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        hooks.clear();
    }
};

TEST_F(BehaviourTest, AnInactiveObjectWakesButIsNotEnabled)
{
    QQuickItem *parent = Make("Item { visible: false; Item { objectName: 'inner' } }");
    SceneObject::Add<HookLogger>(Stage::I().Find("inner"));
    EXPECT_EQ(hooks, QStringList({"wake"}));
    Stage::I().Step();
    // The frame before this ran with the parent hidden and logged nothing; start has to wait for a
    // frame after enable.
    SceneObject::SetActive(parent, true);
    EXPECT_EQ(hooks, QStringList({"wake", "enable"}));
    Stage::I().Step(2);
    SceneObject::SetActive(parent, false);
    // Going off and on between two frames logs disable and enable, but no second start.
    SceneObject::SetActive(parent, true);
    Stage::I().Step();
    EXPECT_EQ(hooks, QStringList({"wake", "enable", "start", "update", "disable", "enable", "update"}));
}

TEST_F(BehaviourTest, ADestroyedObjectReadsAsNoneAtOnce)
{
    QQuickItem *parent = Make("Item { Item { objectName: 'inner' } }");
    const QPointer<QQuickItem> inner = Stage::I().Find("inner");
    const QPointer<HookLogger> behaviour = SceneObject::Add<HookLogger>(inner);
    EXPECT_EQ(SceneObject::FindActive<HookLogger>(), behaviour);
    SceneObject::Destroy(parent);
    // Destroy has to run the child's last hooks and clear both QPointers before it returns, as no
    // frame is stepped until later.
    EXPECT_EQ(hooks, QStringList({"wake", "enable", "disable", "destroy"}));
    EXPECT_FALSE(inner);
    EXPECT_FALSE(behaviour);
    EXPECT_EQ(SceneObject::FindActive<HookLogger>(), nullptr);
    Stage::I().Step();
    EXPECT_TRUE(SceneObject::Children(Stage::I().Canvas()).size() < 2);
}

TEST_F(BehaviourTest, AFieldThatGoesWhileSomebodyWritesTakesNoMoreKeys)
{
    QQuickItem *parent = Make("Item { FocusScope { TextField { objectName: 'field'; width: 100; height: 40 } } }");
    // Kept as a bare address because it is compared after the field is gone and must not be
    // dereferenced then.
    const void *field = Stage::I().Find("field");
    Stage::I().Tap({50, 20});
    ASSERT_EQ(Stage::I().Window()->activeFocusItem(), field);
    SceneObject::Destroy(parent);
    ASSERT_NE(Stage::I().Window()->activeFocusItem(), field);
    Stage::I().Type("a");
}

TEST_F(BehaviourTest, ABehaviourRemovesOnlyItself)
{
    const QPointer<QQuickItem> item = Make("Item {}");
    SceneObject::Add<HookLogger>(item)->Remove();
    Stage::I().Step(2);
    EXPECT_TRUE(item);
    EXPECT_TRUE(SceneObject::Behaviours(item).isEmpty());
}

TEST_F(BehaviourTest, ReturnedCopiesAreTakenAgainActive)
{
    QQmlComponent component(Stage::I().Engine());
    component.setData("import QtQuick\nItem { width: 7 }", QUrl());
    QQuickItem *parent = Make("Item {}");
    QQuickItem *copy = Template::Take(&component, parent);
    SceneObject::Add<HookLogger>(copy);
    Template::Return(copy);
    // A second Return must not put the copy in the pool twice, or both Takes below would hand out
    // the same item.
    Template::Return(copy);
    EXPECT_FALSE(SceneObject::IsActiveSelf(copy));
    EXPECT_TRUE(SceneObject::Children(parent).isEmpty());
    EXPECT_EQ(Template::Take(&component, parent), copy);
    EXPECT_NE(Template::Take(&component, parent), copy);
    EXPECT_EQ(hooks, QStringList({"wake", "enable", "disable", "enable"}));
    Template::Return(parent);  // not the pool's: only a warning
    EXPECT_TRUE(SceneObject::IsActiveSelf(parent));
}

#include "BehaviourTest.moc"
