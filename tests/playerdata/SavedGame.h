#pragma once
#include "CV1UserDataLoaderManager.h"
#include "GameServer.h"
#include "StoredUserData2.h"
#include "TestMain.h"
#include "UserData.h"
#include "UDL.h"
#include <QTemporaryDir>

// A game with its profile, loader and managers, on a data folder of its own that outlives a restart. The game's service
// answers without a network; without a server every request fails.
class SavedGame : public StageTest {
protected:
    void SetUp() override;
    void TearDown() override;

    void StartServer();
    void Start(const char *more = "");  // more: QML objects beside the profile's owner
    void Quit();
    void Restart()
    {
        Quit();
        Start();
    }
    void Load();  // as the start of the game does, until a copy is chosen
    static CV1UserDataLoaderManager &Loader() { return *UDL::Instance(); }

    // What is in the profile, for telling copies apart.
    static void Play(double seconds);  // the profile then has so many
    static double Played(const UserData::Profile &profile = UserData::ThisData());
    static bool Save();  // on this device; the answer
    static bool Answer(const std::function<void(const UserData::BoolAction &)> &operation);  // waits for it

    // Copies as they lie in their places.
    static void Put(const QString &place, double seconds, const QString &user = "", const QString &password = "");
    static void PutText(const QString &place, const QByteArray &json);
    QByteArray Content(const QString &file) const;
    void Overwrite(const QString &file, const QByteArray &bytes) const;

    QTemporaryDir folder;
    std::unique_ptr<GameServer> server;
    int answersLeft = -1;             // so many requests until the network fails; below 0: never
    double unixTime = 1'768'446'000;  // 2026-01-15 12:00:00 in Japan
};
