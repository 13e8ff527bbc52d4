/*
 * Reads, writes and deletes one saved game in the platform's cloud. Each operation first goes
 * through OpenSavedGame, which leaves its handle in mySavedGame for the step that follows and for
 * later calls. Reading repeats a failed opening and a failed read, each with its own count; the
 * other operations give up at once.
 */
#include "PlatformSaveService.h"
#include "AsyncManager.h"
#include "DebugHelper.h"

// Counts the repeats after the first try: 11 tries with 10 pauses of 0.5 s make 5 s of waiting for
// each of the two steps, so at most 10 s for a read, besides the calls themselves.
static constexpr int Retries = 10;
static constexpr double RetryPeriod = 0.5;

PlatformSaveService &PlatformSaveService::I()
{
    static PlatformSaveService service;
    return service;
}

void PlatformSaveService::OpenSavedGame(const Result &OnEnd)
{
    if (EnabledSavedGame()) return OnEnd(true, "");
    // Fails with an empty error text, so callers must go by ok and not by the text.
    if (!SavedGames::IsReady()) return OnEnd(false, "");
    SavedGames::Open(SaveKeyAndroid, [this, OnEnd](const SavedGames::Handle &game, const QString &error) {
        if (error.isEmpty()) mySavedGame = game;
        else DebugHelper::W("Open saved game failed with error: " + error);
        OnEnd(error.isEmpty(), error);
    });
}

// ---- reading

void PlatformSaveService::LoadCloud(const Data &OnEnd) { _LoadCloudMobile(OnEnd, Retries); }

void PlatformSaveService::_LoadCloudMobile(const Data &OnEnd, int num)
{
    OpenSavedGame([=, this](bool ok, const QString &error) {
        // The read starts with a full count, however many tries the opening took.
        if (ok) return _LoadCloud(OnEnd, Retries);
        if (num > 0)
            return AsyncManager::AddDelayedAction(RetryPeriod, [=, this] { _LoadCloudMobile(OnEnd, num - 1); });
        DebugHelper::W("Saved game is not opened");
        OnEnd(false, {}, error);
    });
}

void PlatformSaveService::_LoadCloud(const Data &OnEnd, int num)
{
    SavedGames::Read(mySavedGame, [=, this](const QByteArray &data, const QString &error) {
        if (error.isEmpty()) return OnEnd(true, data, "");
        DebugHelper::W("Failed to LoadCloud " + error);
        if (num > 0) return AsyncManager::AddDelayedAction(RetryPeriod, [=, this] { _LoadCloud(OnEnd, num - 1); });
        OnEnd(false, {}, error);
    });
}

// ---- writing

void PlatformSaveService::SaveCloud(const QByteArray &body, const Result &OnEnd)
{
    OpenSavedGame([=, this](bool ok, const QString &error) {
        if (ok) return _SaveCloud(body, OnEnd);
        DebugHelper::W("Saved game is not opened");
        if (OnEnd) OnEnd(false, error);
    });
}

void PlatformSaveService::_SaveCloud(const QByteArray &body, const Result &OnEnd)
{
    SavedGames::Write(mySavedGame, body, [OnEnd](const QString &error) {
        if (!error.isEmpty()) DebugHelper::W("Failed to SaveCloud " + error);
        // Calling an empty std::function throws, hence the test.
        if (OnEnd) OnEnd(error.isEmpty(), error);
    });
}

void PlatformSaveService::DeleteCloud()
{
    OpenSavedGame([this](bool ok, const QString &) {
        if (ok) SavedGames::Delete(mySavedGame);
    });
}
