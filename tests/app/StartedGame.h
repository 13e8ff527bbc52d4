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
#include "PPFlgHelper.h"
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
        before = Machine::I().Data;
        Machine::I().Data = QDir(folder.path());
        Preferences::Reload();
        Machine::I().UtcNow = [this] { return utc; };
        Machine::I().Language = [this] { return language; };
        Machine::I().Reachable = [this] { return reachable; };
        service = std::make_unique<GameService>();
    }
    void TearDown() override
    {
        Quit();
        service.reset();
        Machine::Reset();
        Machine::I().Data = before;
        Preferences::Reload();
    }

    void Start()
    {
        Quit();
        Preferences::Reload();
        Machine::I().OpenedLinks.clear();
        Stage::I().Open({.Headless = true});
        Scenes::I().Load("start");
    }
    // Whatever lives as long as the program.
    void Quit()
    {
        Preferences::Flush();
        StageTest::TearDown();
        Http::Reset();
        DeployManager::Reset();
        ServerTimeManager::Reset();
        TermStore::I().Reset();
        Masters::Clear();
        RemoteConfigManager::SetS(std::make_shared<BWRemoteConfigService>());
        BanCheckService::I() = {};
        EmergeData::I() = {};
        DUVManager::S()->IsLogin = false;
        PlatformLoginManager::ConnectTried = false;
        UserData::PreparedForSave = false;
        UserData::IsNewAccount = false;
        ControllerInit::UseLangSelector = false;
        DebugHelper::CanUse = false;
    }

    // What operators have settled, for the starts from now on.
    void Announce(const QString &json)
    {
        service->Local()->Do([&](GameServer &server) { server.Now.Pages["settings"] = json; });
    }
    static void KnowTheGame()  // neither terms nor invitations
    {
        PPFlgHelper::Set("Agree.EULA");
        PPFlgHelper::Set(ControllerInit::PLAYER_PREFS_LANG_TRANS_VOLUNTEER);
        Preferences::Flush();
    }

    static QString State()
    {
        const StateMachine *machine = SceneObject::FindActive<StateMachine>();
        return machine ? machine->Current() : "";
    }
    static bool Reach(const QString &state, double seconds = 60)
    {
        return Stage::I().StepUntil([&] { return State() == state; }, seconds);
    }
    static bool ReachScene(const QString &scene, double seconds = 60)
    {
        return Stage::I().StepUntil([&] { return Scenes::I().Current() == scene; }, seconds);
    }
    void ArriveAtTitle()
    {
        ASSERT_TRUE(ReachScene("title") && Reach("Idle"))
            << Scenes::I().Current().toStdString() << ' ' << State().toStdString();
        Settle();
    }
    static void Settle() { Stage::I().Step(30); }  // covers and overlay have gone

    static void Tap(QQuickItem *item)
    {
        ASSERT_TRUE(item && item->isVisible());
        Stage::I().Tap(item);
        Settle();
    }
    static void Tap(const char *name)
    {
        SCOPED_TRACE(name);
        Tap(Stage::I().Find(name));
    }
    static void Answer(bool ok)  // the question, else the message
    {
        const ConfirmManager *question = ConfirmManager::Instance();
        Tap(Question().isEmpty() ? DialogManager::Instance()->LblOK : ok ? question->LblOK : question->LblCancel);
    }
    // A row of the open pick-one dialog: itself, or its button.
    static void TapRow(int number)
    {
        QQuickItem *row = ExDropdownManager::Instance()->Grid->GridRows.value(number);
        ASSERT_TRUE(row) << number;
        const auto buttons = row->findChildren<QQuickItem *>("button");
        Tap(!buttons.isEmpty() && buttons.first()->isVisible() ? buttons.first() : row);
    }
    static bool Shows(const char *name)
    {
        const QQuickItem *item = Stage::I().Find(name);
        return item && item->isVisible();
    }
    template<class Dialog> static QString TextOf()
    {
        const Dialog *dialog = Dialog::Instance();
        return dialog && SceneObject::IsActive(dialog->GOPanel) ? dialog->LblBody->Text() : "";
    }
    static QString Question() { return TextOf<ConfirmManager>(); }
    static QString Message() { return TextOf<DialogManager>(); }
    static ControllerTitle &Title() { return *ControllerTitle::Instance(); }

    QTemporaryDir folder;
    std::unique_ptr<GameService> service;
    double utc = 1'768'446'000;  // 2026-01-15 12:00:00 in Japan
    QString language = "English";
    bool reachable = true;

private:
    QDir before;
};
