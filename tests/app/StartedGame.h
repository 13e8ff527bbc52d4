/*
 * Runs the whole game for a test and lets it be restarted. SetUp ties the machine's clock,
 * language and network to members of the fixture, so a test can change them while the game runs.
 * Start goes through Quit, which stores the preferences and clears the running game, and then
 * loads the first scene again, while the service keeps running. The Arrive helpers wait for a
 * scene and the state Idle, because taps and answers need a game that has come to rest.
 */
#pragma once
#include "BanCheckService.h"
#include "ConfirmManager.h"
#include "ControllerInit.h"
#include "ControllerTitle.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "EmergeData.h"
#include "ExDropdownManager.h"
#include "Frame.h"
#include "GameService.h"
#include "Http.h"
#include "LocalServer.h"
#include "Machine.h"
#include "Masters.h"
#include "PP.h"
#include "PlatformLoginManager.h"
#include "Preferences.h"
#include "RemoteConfigManager.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "TermStore.h"
#include "TestMain.h"
#include "UserData.h"
#include <QTemporaryDir>

// The whole game from its first frame on: real content, the game's own service, and a data folder that outlives
// restarts.
class StartedGame : public StageTest {
protected:
    void SetUp() override
    {
        Machine::I().UtcNow = [this] { return utc; };
        Machine::I().Language = [this] { return language; };
        Machine::I().Reachable = [this] { return reachable; };
        service = std::make_unique<GameService>();
    }
    // The game goes first, since it may still talk to the service until it is closed.
    void TearDown() override
    {
        Quit();
        service.reset();
    }

    void Start()
    {
        Quit();
        Preferences::Reload();
        Machine::I().OpenedLinks.clear();
        Stage::I().Open({.Headless = true});
        Scenes::I().Load("start");
    }
    void Quit()
    {
        // Has to come before the teardown, so that what the game has set is there for the Reload
        // in Start.
        Preferences::Flush();
        StageTest::TearDown();
        FreshMachine::ForgetTheGame();
        Masters::Clear();
    }

    // What operators have settled, for the starts from now on.
    void Announce(const QString &json)
    {
        // Replaces the whole page, so nothing of an earlier announcement remains.
        service->Local()->Do([&](GameServer &server) { server.Now.Pages["settings"] = json; });
    }
    static void KnowTheGame()  // neither terms nor invitations
    {
        PP::Set("Agree.EULA");
        PP::Set(ControllerInit::PLAYER_PREFS_LANG_TRANS_VOLUNTEER);
        Preferences::Flush();
    }

    static bool ReachScene(const QString &scene, double seconds = 60)
    {
        return Stage::I().StepUntil([&] { return Scenes::I().Current() == scene; }, seconds);
    }
    void ArriveAtTitle()
    {
        // A failed ASSERT leaves only this helper. The calling test goes on with its next line.
        ASSERT_TRUE(ReachScene("title") && Reach("Idle"))
            << Scenes::I().Current().toStdString() << ' ' << State().toStdString();
        Settle();
    }
    void StartIntoTown()
    {
        KnowTheGame();
        Start();
        ArriveAtTitle();
        if (!Question().isEmpty()) Answer(false);
        Tap("start");
        ArriveInTown();
    }
    static void ArriveInTown()
    {
        ASSERT_TRUE(ReachScene("town"));
        // Closes at most eight pages and gives the town five seconds before each, so one that
        // never comes to rest fails below after about 40 seconds.
        for (int page = 0; page < 8 && !Reach("Idle", 5); ++page) Back();  // season and news
        ASSERT_EQ(State(), "Idle");
        Settle();
    }
    // A row of the open pick-one dialog: itself, or its button.
    static void TapRow(int number)
    {
        // For a number beyond the last row, value gives null, which the check below reports.
        QQuickItem *row = ExDropdownManager::Instance()->Grid->GridRows.value(number);
        ASSERT_TRUE(row) << number;
        const auto buttons = row->findChildren<QQuickItem *>("button");
        Tap(!buttons.isEmpty() && buttons.first()->isVisible() ? buttons.first() : row);
    }
    // Needs a title that exists, so call it only after ArriveAtTitle.
    static ControllerTitle &Title() { return *ControllerTitle::Instance(); }

    const QDir folder = Machine::I().Data;
    std::unique_ptr<GameService> service;
    double utc = FreshMachine::FirstUtc;
    QString language = "English";
    bool reachable = true;
};
