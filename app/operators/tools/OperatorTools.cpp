/*
 * Runs the command-line tools behind "--tool". Run() looks the name up in the table of Tools(),
 * checks the number of arguments, sends Qt's messages to standard output and turns the tool's
 * result into an exit status. Tools that talk to the service go through Send(), which signs in
 * with a temporary account and steps frames until the work is done; most reporting tools go
 * through Report(). Both set up a Workbench, which points Machine's Data at a temporary folder, so
 * whatever needs the real folder has to happen before that.
 */
#include "OperatorTools.h"
#include "DUVManager.h"
#include "DataExporterService.h"
#include "EndWatch.h"
#include "GSS2DUV_ManualMoveAccount.h"
#include "GameService.h"
#include "HelperTestScript.h"
#include "LocalServer.h"
#include "LogService.h"
#include "Machine.h"
#include "MakeJobTierList.h"
#include "MyTester.h"
#include "Preferences.h"
#include "SampleProfile.h"
#include "SheetMovers.h"
#include "SaveCopy.h"
#include "Stage.h"
#include "StoreFile.h"
#include "StoredUserData2.h"
#include "Template.h"
#include "Test180319.h"
#include "Test210826.h"
#include "Townsman.h"
#include "S.h"
#include "Zip.h"
#include <QCoreApplication>
#include <QTemporaryDir>
#include <iostream>
#include <termios.h>
#include <unistd.h>

namespace {
using Options = const ProgramOptions &;

void Say(const QString &line) { std::cout << line.toStdString() << std::endl; }

// Reads the whole file or raises std::runtime_error, which Run() prints before it returns 1.
QByteArray BytesOf(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) throw std::runtime_error("Can't read " + path.toStdString());
    return file.readAll();
}

QString TextOf(const QString &path) { return QString::fromUtf8(BytesOf(path)); }

// Frames, tables and texts for as long as it lives, with a data folder of its own.
class Workbench {
public:
    Workbench()
    {
        // The folder has to change before the preferences are reloaded, or they would be read from
        // the real data folder.
        Machine::I().Data = folder.path();
        Preferences::Reload();
        Stage::I().Open({.Headless = true});
        SampleProfile::Prepare();
    }
    // The stage closes in the destructor's body, before the member below is destroyed and deletes
    // its files.
    ~Workbench() { Stage::I().Close(); }

private:
    QTemporaryDir folder;
};

// ---- tools that talk to the service

void WaitUntil(const std::function<bool()> &done)  // in real time, so that pauses between requests are real
{
    // Each round sleeps for one frame's length and then steps the stage, until the condition
    // holds; there is no time limit.
    for (; !done(); Stage::I().Step()) QThread::msleep(1000 * Stage::FrameLength);
}

QString AskLine(const QString &question)
{
    Say(question);
    std::string answer;
    // At the end of the input this leaves an empty answer. The carriage return is removed because
    // input with Windows line ends keeps it after getline.
    std::getline(std::cin, answer);
    return QString::fromStdString(answer).remove('\r');
}

// Only OK, in upper or lower case, agrees; anything else, including an empty line or the end of
// the input, declines.
bool Ask(const QString &question) { return AskLine(question + " [OK/Cancel]").trimmed().toUpper() == "OK"; }

// Not an argument, which would show in the list of processes; a terminal doesn't show it either.
QString AskPassword()
{
    termios usual{};
    // tcgetattr fails when the input is a pipe or a file; then no settings are changed and the
    // line is simply read.
    const bool isTerminal = tcgetattr(STDIN_FILENO, &usual) == 0;
    termios silent = usual;
    silent.c_lflag &= ~tcflag_t(ECHO);
    if (isTerminal) tcsetattr(STDIN_FILENO, TCSANOW, &silent);
    const QString password = AskLine("The player's password:");
    // The saved settings must be put back, or the terminal would go on hiding what is typed after
    // the tool ends.
    if (isTerminal) tcsetattr(STDIN_FILENO, TCSANOW, &usual);
    return password;
}

// Signs in with an account that is deleted afterwards, starts the work and waits for its last reply.
bool Send(const ToolWork &work, const std::function<void()> &start)
{
    // The service is made while Data still names the folder chosen in Run(), since the workbench
    // below replaces it. Destruction runs the other way round: the stage closes before the service
    // goes.
    const GameService service;
    const Workbench bench;
    const QString id = "tool-" + S::RandomString(16), password = S::RandomString(32);
    // The credentials must be in place before start() queues the first request.
    DUVManager::S()->SetCredit(id, password);
    start();
    WaitUntil([&] { return work.IsDone(); });

    bool left = false;
    // Either reply ends the wait, so a failed deletion can't hang the tool, nor does it change the
    // result. The callbacks hold a reference to a local variable, which is why the function must
    // not return before one has run.
    DUVManager::S()->DeleteAccount(
        id, password, [&] { left = true; }, [&](const QString &) { left = true; });
    WaitUntil([&] { return left; });
    return work.Failures == 0;
}

// Whoever means the players' server must not reach the one of their own game by leaving something out.
void NameServer(Options options)
{
    // The address wins over the folder: with both given, the folder isn't checked and the address
    // is the one shown.
    const QString address = ServiceKeys::Configured().Address, folder = options.Data;
    if (address.isEmpty() && folder.isEmpty())
        throw std::runtime_error("Which server? Name its address in CINDERVAULTS_SERVICE or its folder with --data.");
    // Without this check a mistyped folder would be accepted as a server's.
    if (address.isEmpty() && !QFile::exists(QDir(folder).filePath("server.db")))
        throw std::runtime_error("There is no server in " + folder.toStdString());
    Say("Server: " + (address.isEmpty() ? folder : address));
}

using Movers = GSS2DUV_ProjectManager;

void NeedPassword()
{
    if (ServiceKeys::Configured().AdminCredit.isEmpty())
        throw std::runtime_error("This needs the operators' password in CINDERVAULTS_ADMIN_CREDIT.");
}

template<auto which> bool MoveSheet(Options options)
{
    NeedPassword();
    NameServer(options);
    Movers movers;
    // The template argument picks which mover of the project is used. It lives in this function,
    // which is long enough because Send() returns only after the last reply.
    auto &mover = movers.*which;
    mover.fileUsing = TextOf(options.ToolArguments[0]);
    return Send(mover, [&] { mover._DoMove(); });
}

bool MoveRankings(Options options)
{
    NeedPassword();
    NameServer(options);
    Movers movers;
    auto &mover = movers.MoveRank;
    bool allRead = true;
    for (const QString &path : options.ToolArguments) {
        try {
            // Only the file's name is kept, without its folders, because the ranking's category is
            // taken from it.
            mover.Files.append({QFileInfo(path).fileName(), TextOf(path)});
        } catch (const std::runtime_error &failure) {
            // One unreadable file doesn't stop the others; they are still sent, but the tool ends
            // with status 1.
            Say(failure.what());
            allRead = false;
        }
    }
    return Send(mover, [&] { mover.DoMoveOlderRankings(); }) && allRead;
}

bool ExportOlderSaves(Options options)
{
    GSS2DUV_ManualMoveSaveDataFromOlderDUV mover;
    mover.FilePath = options.ToolArguments[0];
    // The tool ends with status 1 in every case, so a script can't take it for a finished export.
    mover.DoExport();
    Say("The older service is gone: nothing was written to " + mover.FilePath);
    return false;
}

// What the game writes: a save file, a copy as the service keeps it, or a problem report's attachment.
QByteArray UnpackedSave(const QString &path)
{
    QByteArray packed = BytesOf(path);
    // A save file is recognised by its opening words, and its first value is the packed save; a
    // file without values gives empty bytes.
    if (packed.startsWith("keyed values")) {
        const StoreFile::Values values = StoreFile::Read(path);
        packed = values.empty() ? "" : values.begin()->second;
    }
    // Decoding is strict, so bytes that aren't Base64 give no result and are unpacked as they are.
    // A lenient decoder would drop the odd characters and return garbage instead.
    const auto decoded = QByteArray::fromBase64Encoding(packed.trimmed(), QByteArray::AbortOnBase64DecodingErrors);
    return Zip::Unpack(decoded ? *decoded : packed);
}

// As the service keeps it.
QString SaveOf(const QString &path)
{
    // This wording stays when the text can be read but fails the check below; an exception
    // replaces it with its own message. A file that can't be opened ends up here too.
    std::string problem = "it isn't whole";
    try {
        const QByteArray text = UnpackedSave(path);
        const SaveCopy::Profile save = SaveCopy(text).Fresh();
        // A profile counts as a save only if it holds PlaySec and nothing is marked as missing. It
        // is then packed again, so all accepted kinds of file leave here in one format.
        if (save->FreeVals.contains("PlaySec") && !save->Missing) return Zip::Pack(text).toBase64();
    } catch (const std::exception &failure) {
        problem = failure.what();
    }
    throw std::runtime_error(path.toStdString() + " is no save of the game: " + problem);
}

using AccountMover = GSS2DUV_ManualMoveAccount;

bool MoveAccount(Options options, const std::function<void(AccountMover &)> &start)
{
    const QStringList &fields = options.ToolArguments;
    bool whole = true;
    // Tools that take only an ID have no third field and get 0. Text such as "1.5" or "10s" clears
    // the flag.
    const int seconds = fields.value(2, "0").toInt(&whole);
    if (!whole) throw std::invalid_argument("the play time is a whole number of seconds");
    NameServer(options);
    AccountMover mover;
    // The save is read and checked before the password is asked for, so a bad file fails early.
    const QString save = fields.size() > 1 ? SaveOf(fields[1]) : "";
    mover.SetData(fields[0], AskPassword(), save, seconds);
    mover.Confirm = Ask;
    if (!Send(mover, [&] { start(mover); })) return false;
    // Reached only when nothing failed, so a code whose publishing went wrong is never shown as
    // usable.
    if (!mover.BKCode.isEmpty()) Say("BKCode: " + mover.BKCode);
    return true;
}

template<void (AccountMover::*step)(bool)> bool AccountStep(Options options)
{
    // The option Yes switches the question off, hence the negation.
    return MoveAccount(options, [&](AccountMover &mover) { (mover.*step)(!options.Yes); });
}

// A pointer to a member function fits the std::function here: the mover passed in becomes its
// object.
bool WholeAccount(Options options) { return MoveAccount(options, &AccountMover::_DoAll); }

bool OpenUnzip(Options)
{
    AccountMover mover;
    mover._DoOpenUnzip();
    return mover.Failures == 0;
}

bool Serve(Options options)
{
    bool isPort = false;
    // toUShort refuses what doesn't fit in 16 bits, so "65535" passes and "65536" doesn't.
    const quint16 port = options.ToolArguments[0].toUShort(&isPort);
    if (!isPort) throw std::invalid_argument("a port is a number from 0 to 65535");
    // The value is read before the variable is removed, because it is handed to the new server as
    // its address further down. The removal comes before GameService is made, so the service
    // doesn't see the variable.
    const QString knownAs = qEnvironmentVariable("CINDERVAULTS_SERVICE");  // the shell may already point its games here
    qunsetenv("CINDERVAULTS_SERVICE");
    GameService service(port);
    if (!service.Local()) return false;
    service.Local()->Do([&](GameServer &server) { server.Now.Keys.Address = knownAs; });
    {
        // The workbench is needed only while the townsfolk move in. Its block ends before the
        // event loop starts, so the stage and the temporary profile are gone while the server
        // runs.
        const Workbench bench;
        service.InviteTownsfolk();
        Stage::I().Step(int(Townsman::All().size()) + 2);  // one moves in with each frame
    }
    Say("CINDERVAULTS_SERVICE=" + service.Local()->Address());
    const EndWatch watch;
    // Blocks for as long as the server runs; a loop that ends with 0 counts as success.
    return QCoreApplication::exec() == 0;
}

// ---- tools that only report

bool Report(const std::function<void()> &tool)
{
    // Debug helpers are switched on only around the tool. A report has no result of its own: it
    // counts as done unless the tool throws.
    const Workbench bench;
    DebugHelper::CanUse = true;
    tool();
    DebugHelper::CanUse = false;
    return true;
}

bool ListContracts(Options)
{
    return Report([] { DataExporterService().DoOutputFoodNameList(); });
}

template<void (DataExporterService::*list)()> bool ListSkills(Options)
{
    return Report([] {
        // A fresh exporter for each call, so OutputBody holds just the list printed below.
        DataExporterService exporter;
        (exporter.*list)();
        Say(exporter.OutputBody);
    });
}

bool ListJobs(Options options)
{
    DebugHelper::CanUse = true;
    if (!MakeJobTierList{TextOf(options.ToolArguments[0])}.DoMakeList()) return false;
    // No Workbench here, since this path starts from Machine's Data: with /srv/data it becomes
    // /srv/logs/jobtier-rawdata.txt.
    Say(QDir::cleanPath(Machine::I().Data.absoluteFilePath("../logs/jobtier-rawdata.txt")));
    return true;
}

template<QString (Test210826::*repair)()> bool Repair(Options options)
{
    return Report([&] {
        Test210826 tool;
        // The order of the arguments matters: the backup comes first, then the current list.
        tool.backup = TextOf(options.ToolArguments[0]);
        tool.current = TextOf(options.ToolArguments[1]);
        (tool.*repair)();
    });
}

bool TryNumbers(Options)
{
    return Report([] {
        HelperTestScript().Number_ParsingTest();
        brackwell_test::Test180319();
    });
}

bool TryList(Options options)
{
    return Report([&] { MyTester{options.ToolArguments[0]}.Test221115(); });
}

bool TrySessions(Options)
{
    return Report([] {
        QQmlComponent scene(Stage::I().Engine());
        scene.setData(
            "import QtQuick\nimport Game\nItem { PWhenErrorProcessTest { } }", QUrl("qrc:/Game/Sessions.qml"));
        Template::Create(&scene, Stage::I().Canvas());
        // The scene needs frames to run in, and the stage moves only when it is stepped.
        Stage::I().Step(3);
    });
}

struct Tool {
    QString Name, Arguments, Purpose;  // arguments that end in "..." may be repeated
    bool (*Run)(Options);

    bool Takes(qsizetype count) const
    {
        // "ID SAVE SECONDS" takes exactly three. "FILE..." counts as one name and takes one or
        // more, and an empty text takes none because empty parts are skipped.
        const qsizetype named = Arguments.split(' ', Qt::SkipEmptyParts).size();
        return count == named || (count > named && Arguments.endsWith("..."));
    }
};

// Both the help text and the lookup in Run() read this table, so a new tool needs only a row here.
// Run() checks the number of arguments against the second column, which is why the tools index
// ToolArguments without checking.
const QList<Tool> &Tools()
{
    // clang-format off
    static const QList<Tool> tools{
        {"serve", "PORT", "the server of --data alone on 127.0.0.1 (0: any free port)", Serve},
        {"bans", "SHEET", "ban the key of each row", MoveSheet<&Movers::MoveBan>},
        {"balances", "SHEET", "set paid balances; rows: id, tab, amount", MoveSheet<&Movers::MoveEco>},
        {"rankings", "FILE...", "move older rankings, each named CATEGORY.txt", MoveRankings},
        {"older-saves", "FILE", "retired: the older service has no saves left to export", ExportOlderSaves},
        {"account", "ID", "make a player's account", AccountStep<&AccountMover::_DoMakeAccount>},
        {"account-save", "ID SAVE SECONDS", "store the file SAVE as its save", AccountStep<&AccountMover::_DoMakeBlankSave>},
        {"account-code", "ID", "publish a backup code for it", AccountStep<&AccountMover::_DoPublishBKCode>},
        {"account-all", "ID SAVE SECONDS", "these three, without questions", WholeAccount},
        {"unzip", "", "open the place in CINDERVAULTS_UNZIP_TOOL", OpenUnzip},
        {"contracts", "", "list the contracts with their states", ListContracts},
        {"untaught-skills", "", "list skills that no job teaches", ListSkills<&DataExporterService::DoOutputSkillListForJailUnset>},
        {"unstolen-skills", "", "list skills that no enemy lets steal", ListSkills<&DataExporterService::DoOutputSkillListForSteelFromEnemy>},
        {"job-list", "TABLE", "turn an exported ranking into a list of jobs", ListJobs},
        {"repair-parts", "BACKUP CURRENT", "repair a JSON list of lab parts", Repair<&Test210826::DoMoveParts>},
        {"repair-contracts", "BACKUP CURRENT", "repair a JSON list of contracts", Repair<&Test210826::DoMoveFoods>},
        {"try-numbers", "", "show what parsing and rounding make of odd numbers", TryNumbers},
        {"try-list", "JSON", "read a list of texts and write it again", TryList},
        {"try-sessions", "", "show that one failing action leaves the others", TrySessions},
    };
    // clang-format on
    return tools;
}
}

QString OperatorTools::Usage()
{
    QString text =
        "Tools, against the server that CINDERVAULTS_SERVICE names, or else the one in the folder of --data:\n";
    for (const Tool &tool : Tools())
        text += "  " + (tool.Name + ' ' + tool.Arguments).leftJustified(39) + tool.Purpose + '\n';
    return text + "The account tools read the player's password from the first line of standard input.\n";
}

int OperatorTools::Run(const ProgramOptions &options)
{
    const auto tool = std::ranges::find(Tools(), options.Tool, &Tool::Name);
    // Thrown outside the try below, so a wrong name or count reaches the caller as the header
    // promises.
    if (tool == Tools().end()) throw std::invalid_argument("unknown tool " + options.Tool.toStdString());
    if (!tool->Takes(options.ToolArguments.size()))
        throw std::invalid_argument(("expected: --tool " + tool->Name + ' ' + tool->Arguments).toStdString());
    // Has to be set before the tool starts, since services and paths are built from it.
    if (!options.Data.isEmpty()) Machine::I().Data = options.Data;
    // Qt's own messages go to standard output as plain lines, which is how lists written with
    // qInfo() reach the operator.
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &line) { Say(line); });
    LogService::SetUseLog(true);
    // Only runtime errors become status 1 here. The std::invalid_argument that some tools raise
    // for a bad number is a logic error and passes through to the caller.
    try {
        return tool->Run(options) ? 0 : 1;
    } catch (const std::runtime_error &failure) {
        Say(failure.what());
        return 1;
    }
}
