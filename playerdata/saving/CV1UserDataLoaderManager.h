#pragma once
#include "Behaviour.h"
#include "OrderedMap.h"
#include "PossStrSet.h"
#include "SaveCopy.h"
#include "Singleton.h"

// Finds the player's save at the start. Five places are read side by side; the copy with the most play time becomes the
// live profile, local copies that lost against one from elsewhere go into the ring of ten backups. All copies stay here
// for the save-data screen and for problem reports, each under the name of its place:
//
//   "PP2" preferences   "FS" file   "PLT" platform's cloud   "GSS" game's service   "NEW" a fresh one   "BKU1".. the
//   ring   "BKU0" the last one that was played here, before one from elsewhere won
//
// A pass ends with the fifth report: each place reports once, whatever happens, and the time limit of 6 s stands in for
// one that is silent. What comes later still finds its place here.
class CV1UserDataLoaderManager : public Behaviour, public Singleton<CV1UserDataLoaderManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    static constexpr int RingSize = 10, OwnSave = 0;  // beside the ring, as backup 0
    int LoadingSumNum = 5;
    int LoadedNum = 0;
    bool UseLoad = false;                             // this pass ends with a choice
    QString LoadedKey;                                // where the live profile came from
    OrderedMap<SaveCopy> LoadedDataInCurrentSession;  // in the order in which they came
    PossStrSet LoadingErrors;                         // the last one of each place

    void StartLoadFirst() { StartAllLoad(true); }
    void ReloadAllSaves() { StartAllLoad(false); }
    void StartAllLoad(bool useload);
    static bool IsLoadFinished();
    static bool IsChoosing();   // the live profile is still an empty one: nothing may write it
    void PopupIfSpecialLoad();  // tells once that a copy from elsewhere was taken

    static SaveCopy GetByKey(const QString &key);
    static SaveCopy GetPL() { return GetByKey("PLT"); }
    static SaveCopy GetGS() { return GetByKey("GSS"); }
    static void SetByKey(const QString &key, const SaveCopy &copy);
    QStringList KeysByPlayTime() const;  // longest first, then by place
    static int priorityForKey(const QString &key);
    void UseAsCurrentSaveData(const QString &key);  // the live one goes into the ring

    static bool IsIgnoreAutoRestore();  // only copies of this device compete
    static void SetIgnoreAutoRestore(bool value);
    QString strGetLoadedDataListDebug() const;

    void KeepReplaced(const SaveCopy &previous);       // in the ring; its purchases go on in the live one
    void DoLocalBackupRotation(const SaveCopy &data);  // becomes backup 1, the oldest is dropped
    static void NoteError(const QString &place, const QString &error);

private:
    struct LocalPlace;
    void LoadLocal(const LocalPlace &place, int pass, int num);
    void LoadPlatform(int pass);
    void LoadGameServer(int pass);
    void LoadCreateNew(int pass);
    void Take(const QString &key, int pass, const SaveCopy &copy);
    void AfterLoaded(int pass);  // one report
    void AfterAllLoaded(int pass);
    void ChooseCopy();
    Routine ReadRing(int pass);
    void TakeOverAccount();  // of the live profile
    void KeepOwn(const QStringList &keys);
    void _DoDeleteLocalBackupRotationIdx(int idx);
    bool _DoRotateLocalBackupRotationIdx(int from, int to);  // whether the first place is free now

    int currentPass = 0;
    bool isLoadFinished = false;
    bool needsReload = false;  // another account's copies are to be read
};
