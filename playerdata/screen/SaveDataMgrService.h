#pragma once
#include "SaveCopy.h"
#include <functional>

// What a player can do with the copies of the save: upload, restore, publish under a code that another device can use,
// reset, delete. Each operation ends in one of its callbacks; an error is told by its code, "BKC-001" and the like.
class SaveDataMgrService {
public:
    using Action = std::function<void()>;
    using TextAction = std::function<void(const QString &)>;
    using Account = std::function<void(const QString &id, const QString &password)>;

    SaveCopy LoadedLocal, LoadedGS, LoadedPL;  // as last shown: this device, the game's service, the cloud
    double RedownloadCooldown = 0;             // no restore before then, in seconds since 1970

    const SaveCopy &GetLocalUserData();
    const SaveCopy &GetGSData();
    const SaveCopy &GetPLData();
    bool CanDownloadGS() const { return bool(LoadedGS); }
    bool CanDownloadPL() const { return bool(LoadedPL); }

    void DoUploadGS(const Action &OnEnd, const Action &OnError);
    void DoDownloadGS(const Action &OnEnd, const Action &OnError);
    void DoUploadPL(const Action &OnEnd, const Action &OnError);
    void DoDownloadPL(const Action &OnEnd, const Action &OnError);
    bool CanRetakeDownload();
    void SetRetakeDownloadTime();  // half an hour from now

    static bool IsAlreadyPublishedBKCode();
    static QString CurrentBKCode();
    static void SetCurrentBKCode(const QString &code);
    // The save of now, under the code that there is, else or by force under a new one.
    void DoPublishBKCode(const TextAction &OnEnd, const TextAction &OnError, bool ForcePublish);

    // A code leads to an account. From then on requests go out under it, until it is taken over or KeepAccount is
    // called.
    void DoUseBKCode(const QString &code, const Account &OnEnd, const TextAction &OnError);
    static bool IsSameWithCurrentID(const QString &tID);
    static void KeepAccount();
    void DoConfirmUseBKCode(const QString &tID, const QString &tPS, const Action &OnEnd, const TextAction &OnError);
    // When only the password is new, the save stays.
    void DoTakePassword(const QString &password, const Action &OnEnd, const TextAction &OnError);

    void DoResetData();                                                // backups and copies elsewhere stay
    void DoDeleteAccount(const Action &OnEnd, const Action &OnError);  // with its copy in the cloud, then resets

private:
    void MakeLive(
        const SaveCopy &copy, const QString &id, const QString &password, const Action &OnEnd, const Action &OnError);
};
