#pragma once
#include "AssetBundleManager.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "GameLanguage.h"
#include "GameService.h"
#include "Http.h"
#include "Machine.h"
#include "Masters.h"
#include "Preferences.h"
#include "Run.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TestMain.h"
#include "UserData.h"
#include <QTemporaryDir>

// The town as a player finds it after the title: real content, the game's own service, a profile that is loaded.
class ArrivedTown : public StageTest {
public:
    // Through a door of the home panel, or by the menu's entry of that name.
    static void Visit(const char *door)
    {
        if (!Shows(door)) Tap("menu");
        Tap(door);
    }
    // The page that the town shows once a season: read in every case that doesn't ask for it.
    static void ReadSeasonPage(bool read = true) { UserData::SetStrKey("SeasonNews-SE000001", read); }

protected:
    void SetUp() override
    {
        GameLanguage::Choose("English");
        service = std::make_unique<GameService>();
        Stage::I().Open({.Headless = true});
        int loading = 2;
        AssetBundleManager::Instance()->Init2([&](bool) { --loading; });
        Masters::Instance()->Init([&](bool loaded) { loading -= loaded; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return !loading && SceneObject::FindActive<DialogManager>(); }));
        UserData::PreparedForSave = true;
        ReadSeasonPage();
    }
    void TearDown() override
    {
        StageTest::TearDown();
        FreshMachine::ForgetTheGame();
        service.reset();
        Masters::Clear();
    }

    static StoredUserData2 &Save() { return *UserData::ThisData(); }
    static void Open()
    {
        bool opened = false;
        Scenes::I().Load("town", [&] { opened = true; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return opened; }));
    }
    static void Arrive()
    {
        Open();
        ASSERT_TRUE(Reach("Idle")) << State().toStdString();
        Stage::I().Step(30);  // covers and overlay have gone
    }

    const QDir folder = Machine::I().Data;
    std::unique_ptr<GameService> service;
};
