#pragma once
#include "SavedGames.h"

// The save's copy in the platform's cloud. Reading tries again for some seconds, writing never does. Callbacks may be
// absent.
class PlatformSaveService {
public:
    using Result = std::function<void(bool ok, const QString &error)>;
    using Data = std::function<void(bool ok, const QByteArray &data, const QString &error)>;
    static PlatformSaveService &I();

    QString SaveKeyAndroid = "profile";  // its name there, on every platform
    SavedGames::Handle mySavedGame;

    void OpenSavedGame(const Result &OnEnd);
    bool EnabledSavedGame() const { return mySavedGame && mySavedGame->IsOpen; }
    void LoadCloud(const Data &OnEnd);  // (true, nothing) when there is no copy yet
    void SaveCloud(const QByteArray &body, const Result &OnEnd);
    void DeleteCloud();

private:
    void _LoadCloudMobile(const Data &OnEnd, int num);
    void _LoadCloud(const Data &OnEnd, int num);
    void _SaveCloud(const QByteArray &body, const Result &OnEnd);
};
