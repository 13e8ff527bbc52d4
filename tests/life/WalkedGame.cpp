/*
 * Joins the started game, its service and the walker into the moves from which the tests are
 * built: launch, wander, find a way on, enter the town, send somebody down. The moves with a goal
 * run through Urge, which tests the goal and pushes in turn until it is reached, the game has quit
 * or the pushes are used up. A quit counts as success there, so callers look at hasQuit before
 * they go on. Trouble is noted on the walker's trail and returned as false. The log handler and
 * the service flag belong to the whole process and are set up for each test.
 */
#include "WalkedGame.h"
#include "PP.h"
#include "ControllerTown.h"
#include "Run.h"
#include "StoredUserData2.h"
#include "UDL.h"
#include "Zip.h"
#include <QScopedValueRollback>

namespace {

// What a made-up code or account and a restore too soon are answered with.
const QStringList Refusals{"TWN-GFT-001", "TWN-SYN-011", "TWN-SYN-012", "TWN-SDC-301", "SDM-GSS-103", "SDM-BKC-011",
    "SDM-BKC-012", "SDM-BKC-013", "SDM-BKC-014", "SDM-BKC-015", "SDM-BKC-016", "SDM-BKC-017", "SDM-BKC-018"};
// The errors that say that the service didn't answer. Any other is a fault however the service fares.
const QStringList Outages{"HDR-BGR-001", "HDR-WHS-003", "HDR-WHS-005", "HDR-WHS-022", "MAN-RPT-001", "SDM-BKC-001",
    "SDM-BKC-002", "SDM-DAC-001", "SDM-GSS-102", "SDM-PLT-102", "TTL-PCS-002", "TWN-PCS-001", "TWN-PCS-005",
    "TWN-PCS-008", "TWN-PCS-201", "TWN-PCS-202", "TWN-RPT-001", "TWN-SYN-001", "TWN-SYN-002", "TWN-SYN-014",
    "TWN-SYN-021", "TWN-SYN-022", "TWN-SYN-031", "TWN-SYN-042", "TWN-SYN-051"};

QtMessageHandler usualLog;
// Atomic, because Qt calls a message handler on whichever thread logs.
std::atomic<bool> mayBeDown;  // the service

// The game warns of failures that it has caught, of missing pictures and of bad content.
void StrictLog(QtMsgType type, const QMessageLogContext &where, const QString &message)
{
    if (mayBeDown && (message == "Not login!" || message.contains("the service is not available"))) return;
    // Raised to critical so that a plain warning fails the test, which PlantedFaultsTest checks
    // with a qWarning.
    usualLog(type == QtWarningMsg ? QtCriticalMsg : type, where, message);
}

bool Reaches(const char *path) { return Walker::Reaches(StageTest::Find(path)); }

}  // namespace

void WalkedGame::SetUp()
{
    StartedGame::SetUp();
    mayBeDown = false;
    // Installed after the base class is set up, so that usualLog is the handler in force by then.
    usualLog = qInstallMessageHandler(StrictLog);
    StateMachine::OnEntered = [this](const QString &state) { NoteVisit(state); };
    walker.IsOver = [this] { return hasQuit; };
    walker.ExcusedErrors = Refusals;
    walker.Words = {"OK", "OK", "Odo of the Rope", "DeleteAccount", "Lanterns"};  // the townsfolk's syndicate
}

void WalkedGame::TearDown()
{
    // The base class goes first, so messages from its teardown still pass through StrictLog.
    StartedGame::TearDown();
    qInstallMessageHandler(usualLog);
    // The function holds a pointer to this fixture, which is gone by the next test.
    StateMachine::OnEntered = {};
}

void WalkedGame::NoteVisit(const QString &state)
{
    visited.insert("state " + state);
    if (state == "RoomEvent") visited.insert("room " + Run::CurrentChara->NewRecentRoomType());
}

// Returning false lets a caller write a check as "condition || Complain(...)".
bool WalkedGame::Complain(const QString &what)
{
    walker.Note(what);
    return false;
}

void WalkedGame::FailRequests(int count)
{
    walker.Note(QString("the next %1 requests fail").arg(count));
    service->Local()->Do([=](GameServer &server) { server.FailNext = count; });
    // Stays set even with a count of 0, until the next SetUp, so errors of earlier failed requests
    // are still excused.
    mayBeDown = true;
    walker.ExcusedErrors = Refusals + Outages;
}

void WalkedGame::Pass(double seconds)
{
    walker.Note(QString("%1 seconds pass").arg(seconds));
    const double now = ServerTimeManager::Now2().Value;
    // Counts from the later of the two clocks, so time doesn't run backwards. With utc at 1000,
    // the game at 1005 and 60 seconds to pass, both go to 1065.
    utc = std::max(utc, now) + seconds;
    ServerTimeManager::SetServerStartTime(DateTime::FromUnix(utc));
}

bool WalkedGame::RunWaits()
{
    const QString state = State();
    if (!IsIn("main") || IsCovered()) return false;
    // The state alone doesn't tell whether a fight takes input, so the run's own flag decides.
    if (state == "SelectPAct") return Run::WaitOperation;
    return state == "SelectRoom" || state == "RoomEvent" || state == "GameOver";
}

UserData::Profile WalkedGame::LastFinishedSave(const QDir &data)
{
    StoreFile::Values file = StoreFile::Read(data.filePath(UserData::SAVE_FILE));
    // A missing or empty file gives an empty profile and not null, so callers can read zeros from
    // it.
    if (file.empty()) return std::make_shared<StoredUserData2>();
    return SaveCopy(Zip::Unpack(QByteArray::fromBase64(file[UserData::SAVE_FILE]))).Data();
}

bool WalkedGame::IsSound()
{
    // A failed expectation doesn't stop a walk by itself; asking here after each step does.
    if (HasFailure()) return false;
    const StoredUserData2 *save = UserData::ThisData().get();
    if (!save) return true;
    // The smallest of the four is enough: 5, 0, -2 and 9 give -2, and the complaint follows.
    const double least = std::min({save->Soulstone.Current(), save->GoldenShard.Current(), save->FlagOfDeath.Current(),
        save->DarkStudy.Current()});
    return least >= 0 || Complain("A BALANCE IS NEGATIVE");
}

bool WalkedGame::Wander(int actions)
{
    for (int done = 0; done < actions && !hasQuit; ++done) {
        if (!walker.Step() || !IsSound()) return false;
        if (walker.Draw(40) == 0) Stage::I().Draw();
        utc = std::max(utc, ServerTimeManager::Now2().Value);  // the service's clock keeps up with the game's
    }
    return true;
}

bool WalkedGame::Urge(const char *goal, const std::function<bool()> &isThere, const std::function<bool()> &push)
{
    for (int pushes = 0; pushes < 300; ++pushes) {
        if (!walker.AwaitHands()) return false;
        // Tested before each push, so a goal that is already reached costs no tap. The test may
        // itself run the stage, as the one in Launch does.
        if (hasQuit || isThere()) return IsSound();
        if (!push() || !IsSound()) return false;
    }
    return Complain(QString("DEAD END: no way %1 from %2").arg(goal, State()));
}

// Not every dialog answers the back key, and a player can switch the key off. The header is no way on.
bool WalkedGame::BackOut()
{
    const auto isHeader = [](const QQuickItem *item) {
        return Walker::IsPartOf(item, "TopHeader") && !Walker::PathOf(item).contains("currencyList");
    };
    // Puts the walker's old rule back at whichever return is taken.
    const QScopedValueRollback<decltype(walker.Avoids)> avoiding(walker.Avoids, isHeader);
    const bool isClear = IsIn("main") && Reaches("menu");
    if (isClear) Stage::I().StepUntil(RunWaits, 5);
    if (isClear && walker.Draw(3) > 0) {  // most taps in the dungeon only explain something
        QList<QQuickItem *> ways{Find("room1"), Find("room2")};
        if (const QQuickItem *skills = Find("pages/skills")) ways += skills->childItems();
        // Strikes out shut doors and skills that can't be tapped. If none is left, the choice
        // falls through to an ordinary step.
        ways.removeIf(std::not_fn(Walker::Reaches));
        if (!ways.isEmpty()) return walker.StepOn(walker.AnyOf(ways));
    }
    if (isClear || walker.Draw(4) == 0) return walker.Step();
    if (!PP::Get("NoCancelShortcut")) return walker.PressBack();
    QQuickItem *wayBack = Walker::WayBack();
    return wayBack ? walker.StepOn(wayBack) : walker.Step();
}

bool WalkedGame::Launch()
{
    walker.Note("the program starts");
    Start();
    hasQuit = false;
    Machine::I().Quit = [this](int status) {
        hasQuit = true;
        walker.Note("the game quits");
        EXPECT_EQ(status, 0);
    };
    // The title can show before loading is finished, so both are asked for. Pushes are plain
    // steps, which answer what stands in the way.
    const auto hasLoaded = [] { return IsIn("title") && UDL::IsLoadFinished(); };
    return Urge(
        "to the title", [&] { return Stage::I().StepUntil(hasLoaded, 20); }, [this] { return walker.Step(); });
}

bool WalkedGame::FindWayOn()
{
    const auto step = [] {
        const StateMachine *machine = SceneObject::FindActive<StateMachine>();
        return machine ? machine->CurrentEntry() : 0;
    };
    // The entry and the number of actions are taken once, when this is made and before the first
    // push; later values are measured against them.
    const auto isThere = [&, stood = step(), begun = walker.Actions] {
        // The rooms of versus stay shut without the service; its way on is the menu.
        const bool mayBeShut = mayBeDown && State() == "SelectRoom" && Run::CurrentChara->ThisDungeon()->ForVersus();
        // The menu counts only after more than ten actions: begun at 200, from action 211 on.
        // Until then an open door may still turn up.
        if (IsIn("main")) return step() != stood || (mayBeShut && walker.Actions > begun + 10 && Reaches("menu"));
        return State() == "Idle" && Reaches(IsIn("title") ? "start" : "homePanel/missions");
    };
    return Urge("on", isThere, [this] { return BackOut(); });
}

bool WalkedGame::EnterTown()
{
    const auto push = [this] {
        if (State() != "Idle" || !Reaches("start")) return walker.Step();
        if (mayBeDown && walker.Draw(4) == 0) {  // some starts can't do without the service
            // The network has to be back before "start" is tapped, and a count of 0 ends the
            // failing of requests.
            reachable = true;
            FailRequests(0);
        }
        walker.Note("start");
        Tap("start");
        return true;
    };
    if (!Urge(
            "to the town", [] { return !IsIn("title"); }, push))
        return false;
    if (!hasQuit) service->InviteTownsfolk();
    return FindWayOn();
}

bool WalkedGame::SendDown(const std::shared_ptr<StoredCharaData> &adventurer)
{
    walker.Note(QString("%1 goes down to floor %2 of %3")
                    .arg(adventurer->JobID)
                    .arg(adventurer->CurrentFloor)
                    .arg(adventurer->ThisDungeonID()));
    // Calls the town's controller directly and not by a tap, so the town must be on the stage.
    ControllerTown::Instance()->OnClickSelectChara(adventurer);
    return (Stage::I().StepUntil(RunWaits) || Complain("DEAD END: the run doesn't begin")) && IsSound();
}
