/*
 * Runs a game inside the test process, from its start to its end and over again. SetUp ties
 * folder, clock, server and transport together before Start builds the objects that use them; Quit
 * takes only the objects down, so that the next Start finds the stored data. Put and PutText write
 * copies past the running game, while Load, Save and Answer step the stage until the game has
 * replied.
 */
#include "SavedGame.h"
#include "DUVManager.h"
#include "GamesPlatform.h"
#include "Http.h"
#include "Machine.h"
#include "PlatformSaveService.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include "SSS.h"
#include "SaveHelper.h"
#include "SavedGames.h"
#include "ServerTimeManager.h"
#include "Zip.h"
#include "UDL.h"
#include <QFile>
#include <QUrl>

void SavedGame::SetUp()
{
    Machine::I().Data = QDir(folder.path());
    // The server reads the same variable, so a test that moves the time moves it for both.
    Machine::I().UtcNow = [this] { return unixTime; };
    StartServer();
    Http::Transport = [this](const HttpRequest &request, const Http::OnReply &answer) {
        // A failure is an answer too: status 0 with an error text. The request still counts as
        // handled.
        if (!server || answersLeft == 0) return answer({0, {}, "no network", {}}), true;
        // From -1 this only moves further away from 0, which is why a negative number never runs
        // out.
        --answersLeft;
        GameServer::Headers headers;
        // Names of HTTP headers don't depend on case, so they are handed over in lower case.
        for (const auto &[name, value] : request.Headers) headers[name.toLower()] = value;
        const auto reply =
            server->Handle(request.Method.toLatin1(), QUrl(request.Address).path().toLatin1(), headers, request.Body);
        answer({reply.Status, reply.Text, {}, {}});
        return true;
    };
    DUVManager::S()->UseServer("http://service");
    Start();
}

void SavedGame::StartServer()
{
    server = std::make_unique<GameServer>(
        GameServer::Settings{.File = folder.filePath("server.db"), .Clock = [this] { return unixTime; }});
}

void SavedGame::TearDown()
{
    // The game's objects go first, while the services they use are still in place. The resets then
    // clear what is shared by the whole process and would reach the next test.
    Quit();
    Http::Reset();
    SavedGames::Reset();
    PlatformSaveService::I() = {};
    GamesPlatform::Reset();
    ServerTimeManager::Reset();
    Machine::Reset();
    // Comes after the machine's reset, so that the preferences no longer hold what was in this
    // test's folder.
    Preferences::Reload();
}

void SavedGame::Start(const char *more)
{
    // Drops what is held in memory, so that a restart depends on the stored file.
    Preferences::Reload();
    StageTest::SetUp();
    ServerTimeManager::SetServerStartTime(DateTime::FromUnix(unixTime));
    Make(QByteArray("Item { UserData { } CV1UserDataLoaderManager { } SingleSessionManager { } ")
             .append(more)
             .append('}'));
    // Needs the UserData object made above, which supplies the id and the password.
    DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS());
    Stage::I().Step();
}

void SavedGame::Quit()
{
    StageTest::TearDown();
    UserData::SetInstance(nullptr);
    SSS::SetS({});
}

void SavedGame::Load()
{
    Loader().StartLoadFirst();
    // A failed ASSERT leaves only this function; the test that called it goes on.
    ASSERT_TRUE(Stage::I().StepUntil([] { return UDL::IsLoadFinished(); }, 30));
}

void SavedGame::Play(double seconds) { UserData::ThisData()->FreeVals.Set("PlaySec", seconds); }
double SavedGame::Played(const UserData::Profile &profile) { return double(profile->ThisPlaySec()); }
bool SavedGame::Save()
{
    return Answer([](const auto &OnEnd) { UserData::SaveDataImmediately(OnEnd); });
}

bool SavedGame::Answer(const std::function<void(const UserData::BoolAction &)> &operation)
{
    // Stays empty until the callback runs, which tells a missing answer from a false one. Both
    // return false, but the missing one also fails the test.
    std::optional<bool> result;
    operation([&](bool ok) { result = ok; });
    EXPECT_TRUE(Stage::I().StepUntil([&] { return result.has_value(); }, 30)) << "no answer";
    return result.value_or(false);
}

void SavedGame::Put(const QString &place, double seconds, const QString &user, const QString &password)
{
    StoredUserData2 profile;
    profile.FreeVals.Set("PlaySec", seconds);
    profile.UserID = user;
    profile.UserPS = password;
    PutText(place, Json::Write(profile));
}

void SavedGame::PutText(const QString &place, const QByteArray &json)
{
    // Each place has its own form: plain JSON in the preferences, packed bytes in the cloud, and
    // packed bytes as Base64 in the file and on the service. A broken text is wrapped properly
    // too, so the damage is met only when the JSON is read. Any unknown place name ends up at the
    // service.
    const QByteArray packed = Zip::Pack(json);
    if (place == "PP2") SaveHelper::SaveData(UserData::SAVE_KEY2, json);
    else if (place == "FS") SaveFiles::Replace(UserData::SAVE_FILE, UserData::SAVE_FILE, packed.toBase64());
    else if (place == "PLT") SaveFiles::Replace("cloud-profile", "profile", packed);
    else
        DUVManager::S()->SetStock(
            UserData::UserID() + ".Save", UserData::UserID(), UserData::UserPS(), "Save", packed.toBase64(), 0);
}

QByteArray SavedGame::Content(const QString &file) const
{
    QFile stored(folder.filePath(file));
    // A missing file and an empty one give the same empty result.
    return stored.open(QFile::ReadOnly) ? stored.readAll() : QByteArray();
}

void SavedGame::Overwrite(const QString &file, const QByteArray &bytes) const
{
    QFile stored(folder.filePath(file));
    ASSERT_TRUE(stored.open(QFile::WriteOnly));
    stored.write(bytes);
}
