/*
 * Plays through the first scene: its list of rooms, the name field and the depth slider with its
 * two buttons.
 */
#include "TestMain.h"
#include "Label.h"
#include "Scenes.h"
#include "Slider.h"
#include "SceneObject.h"

TEST_F(StageTest, TheFirstSceneAnswersItsWidgets)
{
    Scenes::I().Load("first");
    QQuickItem *rooms = nullptr;
    ASSERT_TRUE(Stage::I().StepUntil([&] { return (rooms = Stage::I().Find("rooms")) != nullptr; }));
    const auto count = [&] { return SceneObject::Children(rooms).size(); };
    Stage::I().Step(3);
    // Rows are added over several frames, so an early count is still short.
    EXPECT_LT(count(), 12) << "the list fills over frames";
    Stage::I().Step(20);
    EXPECT_EQ(count(), 12);

    Stage::I().Tap(Stage::I().Find("name"));
    Stage::I().Type("Ada");
    EXPECT_EQ(qobject_cast<Label *>(Stage::I().Find("welcome"))->ReadText(), "Go well, Ada. ご武運を。");

    auto *depth = qobject_cast<Slider *>(Stage::I().Find("depth"));
    depth->SetValue(41);
    Stage::I().Tap(Stage::I().Find("descend"));
    EXPECT_EQ(depth->Value(), 42);
    // Descending starts the list again. Returning starts it once more before that fill is done,
    // and the total must still be 12, with no rows from both.
    EXPECT_LT(count(), 12);
    Stage::I().Tap(Stage::I().Find("return"));
    EXPECT_EQ(depth->Value(), 1);
    Stage::I().Step(20);
    EXPECT_EQ(count(), 12) << "the newer fill overtakes the older one";
}
