/*
 * Taps a save button in a small scene and checks what the player sees while the save runs and
 * after it. The fixture builds that scene on top of SavedGame and steps it twice before a test
 * begins. The tests then step the stage and read the loading panel, the message panel and the slot
 * SAVE_KEY2.
 */
#include "ControllerMain.h"
#include "DialogManager.h"
#include "LoadingManager.h"
#include "NeedToSaveWebManager.h"
#include "SaveHelper.h"
#include "SavedGame.h"

class ManualSave : public SavedGame {
protected:
    void SetUp() override
    {
        SavedGame::SetUp();
        Make("Item { width: 450; height: 800; LoadingOverlay { } MessageDialog { }"
             " Item { objectName: 'holder'; width: 100; height: 60; NeedToSaveWebManager { id: manual; goButton: save }"
             "        GameButton { id: save; objectName: 'save'; onClicked: manual.OnClickSave() } } }");
        Stage::I().Step(2);
    }
    static bool Says() { return SceneObject::IsActive(DialogManager::Instance()->GOPanel); }
    static void Tap() { Stage::I().Tap(Stage::I().Find("save")); }
};

TEST_F(ManualSave, TakesAMomentAndSaysSo)
{
    Tap();
    // The save is slow on purpose: after 80 steps the overlay is up and the slot still empty,
    // after 190 the slot is filled and the message shows.
    Stage::I().Step(80);
    EXPECT_FALSE(SaveHelper::ExistSave(UserData::SAVE_KEY2));
    EXPECT_TRUE(SceneObject::IsActive(LoadingManager::Instance()->GOPanel));
    Stage::I().Step(110);
    EXPECT_TRUE(SaveHelper::ExistSave(UserData::SAVE_KEY2));
    EXPECT_TRUE(Says());
}

TEST_F(ManualSave, ABusyDungeonIsNotInterrupted)
{
    SceneObject::Add<ControllerMain>(Make("Item { }"));
    Tap();
    EXPECT_FALSE(SceneObject::IsActive(LoadingManager::Instance()->GOPanel));
}

TEST_F(ManualSave, ButtonsAreHiddenAndShownTogether)
{
    const QQuickItem *save = Stage::I().Find("save");
    NeedToSaveWebManager::SetState(false);
    EXPECT_FALSE(save->isVisible());
    NeedToSaveWebManager::SetState(true);
    EXPECT_TRUE(save->isVisible());
    SceneObject::SetActive(Stage::I().Find("holder"), false);
    // Deactivating the parent is enough to take the button out of the static list.
    EXPECT_TRUE(NeedToSaveWebManager::GOList.isEmpty());
}

TEST_F(ManualSave, WithoutSavingTheGameCantGoOn)
{
    SceneObject::Add<ControllerMain>(Make("Item { objectName: 'dungeon' }"));
    UserData::SaveErrorRestart();
    // Closing the dialog doesn't end the state: it is back within three steps, round after round.
    for (int time = 0; time < 3; ++time) {
        Stage::I().Step(3);
        EXPECT_TRUE(Says()) << time;
        EXPECT_EQ(Stage::I().Find("dungeon"), nullptr);
        DialogManager::Instance()->CloseDialog();
        EXPECT_FALSE(Says());
    }
}
