/*
 * Keeps each saved game in a local file and answers through Later. Reading and writing happen
 * during the call itself, and only the finished result waits for the delay. Open makes the handle
 * that the other calls need for the name; the callbacks are called unchecked, so they must be set.
 */
#include "SavedGames.h"
#include "AsyncManager.h"
#include "GamesPlatform.h"
#include "SaveFiles.h"

// The name serves twice: game "slot" lies in the file "cloud-slot" under the key "slot".
static QString FileOf(const SavedGames::Handle &game) { return "cloud-" + game->Name; }
static void Later(std::function<void()> answer)
{
    AsyncManager::AddDelayedAction(SavedGames::Delay, std::move(answer));
}

bool SavedGames::IsReady() { return GamesPlatform::IsAuthenticated(); }

void SavedGames::Open(const QString &name, const std::function<void(const Handle &, const QString &)> &OnEnd)
{
    const Handle game = CanOpen ? std::make_shared<Game>(Game{name, true}) : nullptr;
    Later([=] { OnEnd(game, game ? "" : "the cloud can't be reached"); });
}

void SavedGames::Read(const Handle &game, const std::function<void(const QByteArray &, const QString &)> &OnEnd)
{
    QByteArray bytes;
    QString error = CanRead ? "" : "the cloud can't be reached";
    try {
        if (CanRead) bytes = SaveFiles::Read(FileOf(game), game->Name);
    } catch (const StoreError &failure) {
        // A store that can't be read becomes an error text with empty bytes, so the exception
        // never reaches the caller.
        error = failure.what();
    }
    Later([=] { OnEnd(bytes, error); });
}

void SavedGames::Write(const Handle &game, const QByteArray &bytes, const Answer &OnEnd)
{
    // With CanWrite off the file isn't touched.
    const bool written = CanWrite && SaveFiles::Replace(FileOf(game), game->Name, bytes);
    Later([=] { OnEnd(written ? "" : "the cloud can't be written"); });
}

void SavedGames::Delete(const Handle &game)
{
    SaveFiles::DeleteFile(FileOf(game));
    game->IsOpen = false;
}

void SavedGames::Reset()
{
    CanOpen = CanRead = CanWrite = true;
    Delay = 0;
}
