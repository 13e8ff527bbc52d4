/*
 * Sets up the battle screen on a headless stage around the fighters of FightTest. SetUp opens the
 * stage and loads the texts before the fight, then makes the managers and lastly the view, whose
 * visuals it keeps; a test calls Begin when its fighters are ready.
 */
#pragma once
#include "AssetBundleManager.h"
#include "BattleManager.h"
#include "ContentStore.h"
#include "FightTest.h"
#include "Label.h"
#include "SceneObject.h"
#include "TermStore.h"
#include "TestMain.h"

// The battle screen beside the fight of FightTest, on a stage with the game's texts and pictures.
class ScreenTest : public FightTest {
protected:
    BattleManager *battle = nullptr;
    BattlerVisualCore *mine = nullptr, *theirs = nullptr;

    void SetUp() override
    {
        Stage::I().Open({.Headless = true, .RootLayer = ""});
        for (const char *table : {"import-prepared", "import-lang"}) TermStore::I().Import(ContentStore::Text(table));
        FightTest::SetUp();
        Make("Item { AssetBundleManager { } TextureManager { } MessageDialog { } ToastLine { } }");
        // Marks the bundles as ready before the view is made.
        AssetBundleManager::Instance()->BundlesPrepared = true;
        Make("BattleView { }");
        battle = BattleManager::Instance();
        mine = battle->PlayerBattlerVisual;
        theirs = battle->EnemyBattlerVisual;
    }
    void TearDown() override
    {
        // The fight goes first, while the stage it was set on is still open.
        FightTest::TearDown();
        Stage::I().Close();
        TermStore::I().Reset();
    }
    void Begin()
    {
        battle->SetDataInit();
        // A few frames let the view take up the new data.
        Stage::I().Step(3);
    }

    static QQuickItem *Make(const char *qml) { return StageTest::Make(qml); }
    static bool IsShown(const QQuickItem *object) { return SceneObject::IsActive(object); }
    static std::string Read(const Label *label) { return label->ReadText().toStdString(); }
};
