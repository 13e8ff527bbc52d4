#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include <memory>

struct StoredUserData2;

// Owns the live profile (ThisData) and carries every operation on it. Operations change it in memory; saving is asked
// for. Without a UserData object there is no profile.
class UserData : public Behaviour, public Singleton<UserData> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    std::shared_ptr<StoredUserData2> Data2;
    static std::shared_ptr<StoredUserData2> ThisData();
    static void SetThisData(std::shared_ptr<StoredUserData2> data);

    // ---- identity: an account made at its first use and kept in the preferences, the password encrypted
    static constexpr auto USER_DATA_UNIQUE_KEY = "y2kMgZKrh0i6DBn8";
    static constexpr auto USER_DATA_PASSWORD_KEY = "ftpMYl5c9MgwGh1f";
    static QString UserID();                         // also written into the profile
    static void SetUserID(const QString &value);
    static QString UserPS();
    static void SetUserPS(const QString &value);
    static void ResetIDPS();                         // another account
    static bool IsAdmin();
    static void DoEnablePlatformLogin();
    static void DisablePlatformLogin();
    static bool IsEnablePlatformLogin();             // the platform's player is signed in and has an id
    static QString GetDataTransferKey();
    static bool ExistDataTransferKey();
    static void SetDataTransferKey(const QString &code);

private:
    static QString GeneratedNewUserID();
    static QString GeneratedNewUserPass();
};
