/*
 * Checks which object a manager's static instance refers to as scenes come and go. Active objects
 * are found by themselves in the order they were made, while SetInstance overrides that search.
 * The debug switch is shared, so it is turned off after each test.
 */
#include "SafeActionManager.h"
#include "TestMain.h"

class SingletonTest : public StageTest {
protected:
    void TearDown() override
    {
        DebugHelper::CanUse = false;
        StageTest::TearDown();
    }
};

TEST_F(SingletonTest, IsTheFirstActiveObjectInTheScenes)
{
    using Manager = SafeActionManager;
    // The missing instance is reported only to the log, so the switch has to be on before the
    // capture begins.
    DebugHelper::CanUse = true;
    testing::internal::CaptureStderr();
    EXPECT_EQ(Manager::Instance(), nullptr);
    EXPECT_EQ(Manager::Instance(), nullptr);
    const QString log = QString::fromStdString(testing::internal::GetCapturedStderr());
    // A failed search is not remembered: both calls search again and both report.
    EXPECT_EQ(log.count("An instance of SafeActionManager is needed in the scene, but there is none."), 2);

    QQuickItem *off = Make("Item { visible: false; SafeActionManager {} }");
    QQuickItem *first = Make("Item { SafeActionManager {} }");
    QQuickItem *second = Make("Item { SafeActionManager {} }");
    EXPECT_EQ(Manager::Instance(), SceneObject::Get<Manager>(first));
    SceneObject::Destroy(first);
    EXPECT_EQ(Manager::Instance(), SceneObject::Get<Manager>(second));
    // Naming the instance directly works even for the hidden object that the search has passed
    // over.
    Manager::SetInstance(SceneObject::Get<Manager>(off));
    EXPECT_EQ(Manager::Instance(), SceneObject::Get<Manager>(off));
}
