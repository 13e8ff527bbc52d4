#include "Program.h"
#include "BrackwellInitializer.h"
#include "ClosingStep.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "EndWatch.h"
#include "Frame.h"
#include "GameService.h"
#include "GameLanguage.h"
#include "Http.h"
#include "L.h"
#include "Machine.h"
#include "Preferences.h"
#include "Random.h"
#include "SSC.h"
#include "SSS.h"
#include "SampleProfile.h"
#include "SaveDataScene.h"
#include "SaveFiles.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "Stage.h"
#include "StateMachine.h"
#include "UDL.h"
#include "UserData.h"
#include <QScopeGuard>
#include <QTemporaryDir>
#include <cstdio>
#include <unistd.h>

namespace {
constexpr double TimeLimit = 600;           // seconds of the game's own clock until a run gives up
constexpr double AutoTestTimeLimit = 7200;  // the life of an adventurer fits in
constexpr auto FirstPicture = "picture", SaveScene = "savedata";
constexpr double SettleTime = 2;  // lets lists fill and covers fade before the run ends or a picture is taken

struct {
    ProgramOptions options;
    int arrivals = 0;
    bool reached = false;
    bool awaitsSave = false;  // the scene that was asked for is still to come
    QString error;
} run;

void End(int status) { Machine::I().Quit(status); }

static bool IsTown(const QString &scene) { return scene == "town" || scene == "attic"; }

// "town" and 3 of "town:3"
QString Goal() { return run.options.Until.section(':', 0, 0); }
int ArrivalsWanted() { return std::max(1, run.options.Until.section(':', 1).toInt()); }

void Reach(const QString &name)
{
    if (run.awaitsSave) return;
    const bool settled = run.options.Until.isEmpty() && run.options.Headless && !run.options.Screenshot.isEmpty();
    if (run.options.Until == FirstPicture) {
        run.reached = true;
        Stage::I().Picture();
        End(0);
        return;
    }
    if (run.reached || (name != Goal() && !settled) || ++run.arrivals < ArrivalsWanted()) return;
    run.reached = true;
    // Playing stops at the goal. The town still closes its greetings, so that it can be seen, but sends nobody down.
    if (Scenes::I().Current() != "town") BrackwellInitializer::UseAutoTest = false;
    Frame::I().Delay(SettleTime, [] { End(0); });
}

// Town and dungeon by themselves get what the scenes before them would have left behind.
void Load(const QString &scene)
{
    if (IsTown(scene) || scene == "main") SampleProfile::Prepare();
    ClosingStep("DGN-ROM-002", [&] {
        if (scene == "main") SampleProfile::BeginRun();
        Scenes::I().Load(scene);
    });
}

void OpenWhenLoaded(const QString &scene)
{
    run.awaitsSave = !UDL::IsLoadFinished();
    if (run.awaitsSave) Frame::I().Delay(0.1, [scene] { OpenWhenLoaded(scene); });
    else Load(scene);
}

// A scene that skips the start would play on an empty profile and save it over the folder's own.
void Open(const QString &scene)
{
    const bool findsSave = scene == "start" || scene == SaveScene;
    if (findsSave || run.options.Data.isEmpty()) return Load(scene);
    SaveDataScene::OnlyReads = true;
    Scenes::I().Load(SaveScene);
    OpenWhenLoaded(scene);
}

void TellWhenDialogsAreThere(const QString &text)
{
    if (SceneObject::FindActive<DialogManager>()) DeployManager::CloseForNotPlayable(text);
    else Frame::I().Delay(0, [=] { TellWhenDialogsAreThere(text); });
}

// What can't be opened, mostly since a start by sudo. Played without, it would be replaced. Backups can wait.
QString UnreadableSave()
{
    const QDir &data = Machine::I().Data;
    if (access(QFile::encodeName(data.path()).constData(), R_OK | X_OK) != 0 && errno == EACCES)
        return data.absolutePath();
    for (const char *name : {"preferences", UserData::SAVE_FILE})
        if (!SaveFiles::CanOpen(name)) return data.absoluteFilePath(name);
    return "";
}

// Nothing of the folder may change: what the window needs lies in one that is thrown away.
int RefuseToPlay(const QString &reason)
{
    const QString language = GameLanguage::Name();
    std::fprintf(stderr, "%s\n", qPrintable(reason));
    if (run.options.Headless || run.options.AutoTest) return 1;

    const QTemporaryDir ownData;
    Machine::I().Data = ownData.path();
    Preferences::Reload();
    GameLanguage::Choose(language);
    const EndWatch watch;
    Stage::I().Open({});
    const auto close = qScopeGuard([] { Stage::I().Close(); });
    TellWhenDialogsAreThere(reason);
    Stage::I().Loop();
    return 1;
}

int Play()
{
    if (!run.options.Until.isEmpty())
        Frame::I().Delay(ArrivalsWanted() * (run.options.AutoTest ? AutoTestTimeLimit : TimeLimit), [] {
            if (!run.reached) Program::TellError("time ran out");
        });
    const int status = Stage::I().Loop();
    if (run.options.Until.isEmpty() || run.reached) return status;
    std::fprintf(stderr, "%s was not reached: %s\n", qPrintable(run.options.Until),
        run.error.isEmpty() ? "the program quit" : qPrintable(run.error));
    return 1;
}
}

bool Program::IsAtGoal() { return run.reached; }

void Program::TellError(const QString &text)
{
    if (run.options.Until.isEmpty() || run.reached || !run.error.isEmpty()) return;
    run.error = text.isEmpty() ? "an error was shown" : text;
    End(1);
}

void Program::EndUnwatched(const QString &reason)
{
    if (!run.options.Headless && !run.options.AutoTest) return;
    std::fprintf(stderr, "%s\n", qPrintable(reason));
    End(1);
}

int Program::Run(const ProgramOptions &options)
{
    run.options = options;
    std::optional<QTemporaryDir> ownData;  // a scene by itself never touches the player's save
    if (!options.Data.isEmpty()) Machine::I().Data = options.Data;
    else if (!options.Scene.isEmpty()) Machine::I().Data = ownData.emplace().path();
    if (!Machine::I().Content.exists()) return RefuseToPlay(L::S("DC-Err-NoContent", Machine::I().Content.path()));
    const bool hasFolder = Machine::I().Data.mkpath(".");
    if (const QString file = UnreadableSave(); !file.isEmpty())
        return RefuseToPlay(L::S("DC-Err-CanNotReadSave", file));
    if (!hasFolder && !options.Data.isEmpty())
        return RefuseToPlay(L::S("DC-Err-NoDataFolder", Machine::I().Data.absolutePath()));
    if (SSS::S()->IsDuplicated()) return RefuseToPlay(L::S("DC-Err-AppIsAlreadyRunning"));
    const auto leave = qScopeGuard([] { SSS::SetS({}); });  // the next start needn't wait for sound that dies away
    if (options.Seed) Random::Seed(*options.Seed);
    QObject::connect(&Scenes::I(), &Scenes::Opened, Reach);
    StateMachine::OnEntered = Reach;
    BrackwellInitializer::UseAutoTest = options.AutoTest;
    if (options.AutoTest)
        Machine::I().OpenLink = [](const QString &address) {
            Machine::I().OpenedLinks.append(address);
            return true;
        };

    const EndWatch watch;
    std::optional<GameService> service;  // starts behind the first picture, before anything asks it
    const QObject here;
    QObject::connect(&Scenes::I(), &Scenes::Opened, &here, [&](const QString &opened) {
        if (!service) Frame::I().Post([&] { service.emplace(); });
        if (IsTown(opened)) Frame::I().Post([&] { service->InviteTownsfolk(); });
    });
    Stage::I().Open({.Headless = options.Headless});
    const auto close = qScopeGuard([] {
        Stage::I().Close();
        Http::Reset();  // nobody waits for an answer any more
    });
    if (!options.Headless) SSC::S()->ApplyStored();
    ServerTimeManager::ResetTotalTimeScale();
    const QString scene = options.Scene.isEmpty() ? QString("start") : options.Scene;
    if (!Scenes::I().Exists(scene)) {
        std::fprintf(stderr, "There is no scene %s.\n", qPrintable(scene));
        return 2;
    }
    Open(scene);
    const int status = Play();
    if (!options.Screenshot.isEmpty() && !Stage::I().Picture().save(options.Screenshot)) {
        std::fprintf(stderr, "The picture %s could not be written.\n", qPrintable(options.Screenshot));
        return 2;
    }
    return status;
}
