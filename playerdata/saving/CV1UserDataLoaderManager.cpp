#include "CV1UserDataLoaderManager.h"
#include "AsyncManager.h"
#include "Base64.h"
#include "BrackwellInitializer.h"
#include "DUVManager.h"
#include "DataLoadException.h"
#include "DateHelper.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "ErrorManager.h"
#include "Frame.h"
#include "L.h"
#include "Machine.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "StoredUserData2.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WhileAlive.h"
#include "Zip.h"
#include "WebHelper.h"

using Loader = CV1UserDataLoaderManager;

static constexpr double RETRY_PERIOD = 0.5, TimeLimit = 6;
static constexpr int Retries = 10;

// ---- the places on this device

struct Loader::LocalPlace {
    const char *Key;
    QByteArray (*Read)();  // empty when there is no copy
    void (*GiveUp)();      // what to do with a copy that stays unreadable
};

static QByteArray LoadLocalPP()
{
    if (BrackwellInitializer::ForceErrorCode == "LoadLocalPP") throw LocalDataLoadException("This may be 20/19 case!");
    return SaveHelper::LoadData(UserData::SAVE_KEY2);
}

static QByteArray ReadPacked(const QString &file)
{
    const QByteArray packed = SaveFiles::Read(file, file);
    return packed.isEmpty() ? packed : Zip::Unpack(Base64::Decode(packed));
}

static QByteArray LoadLocalFS() { return ReadPacked(UserData::SAVE_FILE); }

// Both places mostly hold the same text, which is then looked through once.
static SaveCopy CopyOf(const QByteArray &text)
{
    const SaveCopy other = Loader::GetByKey("PP2");
    if (!other && Loader::IsChoosing()) return SaveCopy::Likely(text);
    return other && other.Text() == text ? other : SaveCopy(text);
}

// Nothing there and nothing readable both mean another attempt.
void Loader::LoadLocal(const LocalPlace &place, int pass, int num)
{
    if (pass != currentPass) return;
    bool isBroken = false;
    try {
        if (const QByteArray text = place.Read(); !text.isEmpty()) {
            Take(place.Key, pass, CopyOf(text));
            return AfterLoaded(pass);
        }
    } catch (const std::exception &failure) {
        isBroken = true;
        NoteError(place.Key, failure.what());
        ErrorManager::S()->SetSectionErrorHistory(QString("UserLoad.") + place.Key, failure.what());
    }
    if (num > 0) return AsyncManager::AddDelayedAction(RETRY_PERIOD, [=, this] { LoadLocal(place, pass, num - 1); });
    if (isBroken) Frame::Guard("setting a broken save aside", place.GiveUp);
    AfterLoaded(pass);
}

// ---- the others

void Loader::LoadPlatform(int pass)
{
    UserData::LoadByPlatform(WhileAlive(this, [=, this](bool ok, const SaveCopy &copy) {
        if (ok) {
            WebHelper::SendAnalytics("RestoreFromPlatform", "platform", DeployManager::PlatformName());
            Take("PLT", pass, copy);
        }
        AfterLoaded(pass);
    }));
}

void Loader::LoadGameServer(int pass)
{
    const auto loaded = WhileAlive(this, [=, this](bool ok, const SaveCopy &copy) {
        if (ok) Take("GSS", pass, copy);
        AfterLoaded(pass);
    });
    UserData::LoadServerAll(loaded, Retries);
}

void Loader::LoadCreateNew(int pass)
{
    Take("NEW", pass, SaveCopy(std::make_shared<StoredUserData2>()));
    AfterLoaded(pass);
}

// Late ones of an older pass count as long as the newer pass has none.
void Loader::Take(const QString &key, int pass, const SaveCopy &copy)
{
    if (pass == currentPass || !GetByKey(key)) SetByKey(key, copy);
}

// ---- a pass

void Loader::StartAllLoad(bool useload)
{
    DebugHelper::L(QString("StartAllLoad(%1)").arg(useload));
    const int pass = ++currentPass;
    LoadedNum = 0;
    LoadedDataInCurrentSession.clear();
    isLoadFinished = needsReload = false;
    UseLoad |= useload;  // a choice that this pass overtakes is still to be made

    static const LocalPlace preferences{"PP2", LoadLocalPP, [] { SaveHelper::SetAside(UserData::SAVE_KEY2); }};
    static const LocalPlace file{"FS", LoadLocalFS, [] { SaveFiles::SetAside(UserData::SAVE_FILE); }};
    AsyncManager::AddAction([=, this] { LoadLocal(preferences, pass, Retries); });
    AsyncManager::AddAction([=, this] { LoadLocal(file, pass, Retries); });
    AsyncManager::AddAction([=, this] { LoadPlatform(pass); });
    AsyncManager::AddAction([=, this] { LoadGameServer(pass); });
    AsyncManager::AddAction([=, this] { LoadCreateNew(pass); });
    AsyncManager::AddDelayedAction(TimeLimit, [=, this] { AfterLoaded(pass); });
}

void Loader::AfterLoaded(int pass)
{
    if (pass != currentPass) return;
    DebugHelper::L("AfterLoaded()! " + QString::number(LoadedNum));
    if (++LoadedNum == LoadingSumNum) AfterAllLoaded(pass);
}

void Loader::AfterAllLoaded(int pass)
{
    if (UseLoad) ChooseCopy();
    StartRoutine(ReadRing(pass));
}

// The game refuses a save that lacks needed parts, so it gives way to any whole one; but not to a new profile.
static std::pair<QString, SaveCopy::Profile> FirstWhole(const QStringList &keys)
{
    for (const QString &key : keys) {
        if (key == "NEW" && key != keys.first()) continue;
        if (const auto profile = Loader::GetByKey(key).Fresh(); !profile->Missing) return {key, profile};
        Loader::NoteError(key, "parts of the save are missing");
    }
    return {keys.first(), Loader::GetByKey(keys.first()).Fresh()};
}

static bool IsLocal(const QString &key) { return key == "PP2" || key == "FS"; }

void Loader::ChooseCopy()
{
    UseLoad = false;
    QStringList keys = KeysByPlayTime();
    if (IsIgnoreAutoRestore()) keys.removeIf([](const QString &key) { return key == "PLT" || key == "GSS"; });
    if (keys.isEmpty()) return;

    const auto [key, profile] = FirstWhole(keys);
    DebugHelper::L("UDL loadkey=" + key);
    WebHelper::SendAnalytics("LoadFrom", "TargetKey", key);
    LoadedKey = key;
    UserData::SetThisData(profile);

    // A copy of this device is kept when it lost against one from elsewhere, was passed over for what it lacks, or is
    // another account's: of a game that began anew while the save couldn't be read.
    for (const char *local : {"PP2", "FS"})
        if (const SaveCopy lost = GetByKey(local);
            lost && (!IsLocal(key) || keys.indexOf(local) < keys.indexOf(key) || lost.Head().UserID != profile->UserID))
            KeepReplaced(lost);
    if (key == "PLT" || key == "GSS") KeepOwn(keys);
    if (key == "PLT" || UserData::IsNewAccount) TakeOverAccount();
    if (key != "PP2") SetByKey("PP2", SaveCopy(UserData::ThisData()));
}

// The copy brings the account that it was saved with, unless half of it is missing: that would lock the player out.
void Loader::TakeOverAccount()
{
    const QString id = UserData::ThisData()->UserID, password = UserData::ThisData()->UserPS;
    if (id.isEmpty() || password.isEmpty()) return;
    UserData::TakeAccount(id, password);
    DUVManager::S()->CheckLogin({});
    needsReload = true;
}

bool Loader::IsLoadFinished()
{
    const Loader *loader = Instance();
    return loader && loader->isLoadFinished;
}

bool Loader::IsChoosing()
{
    const Loader *loader = Instance();
    return loader && loader->UseLoad;
}

void Loader::PopupIfSpecialLoad()
{
    if (!IsLoadFinished()) return AsyncManager::AddDelayedAction(0.3, [this] { PopupIfSpecialLoad(); });
    if (LoadedKey.isEmpty() || LoadedKey == "PP2" || LoadedKey == "FS" || LoadedKey == "NEW") return;
    ToastManager::AddBody(L::S("DC-Alt-LoadAutoRestored", L::S("WD-SaveBackupSlotName-" + LoadedKey)));
    LoadedKey = "PP2";
}

// ---- the copies

SaveCopy Loader::GetByKey(const QString &key)
{
    const Loader *loader = Instance();
    if (!loader) return {};
    const auto slot = loader->LoadedDataInCurrentSession.find(key);
    return slot == loader->LoadedDataInCurrentSession.end() ? SaveCopy() : slot->second;
}

void Loader::SetByKey(const QString &key, const SaveCopy &copy)
{
    if (Loader *loader = Instance()) loader->LoadedDataInCurrentSession[key] = copy;
}

int Loader::priorityForKey(const QString &key)
{
    static const QHash<QString, int> priorities{{"PP2", 100}, {"FS", 99}, {"PLT", 98}, {"GSS", 97}};
    return priorities.value(key);
}

// To the fraction: of two saves within a second the newer one counts, should one of the places have refused it.
static double Seconds(const SaveCopy &copy, const char *counter = "PlaySec")
{
    const PossItems &values = copy.Head().FreeVals;
    const auto seconds = values.find(counter);
    return seconds == values.end() ? 0 : seconds->second.Current();
}

static double Played(const QString &key) { return Seconds(Loader::GetByKey(key)); }

QStringList Loader::KeysByPlayTime() const
{
    QStringList keys;
    for (const auto &[key, copy] : LoadedDataInCurrentSession) keys << key;
    std::stable_sort(keys.begin(), keys.end(), [](const QString &a, const QString &b) {
        const double longer = Played(a) - Played(b);
        return longer != 0 ? longer > 0 : priorityForKey(a) > priorityForKey(b);
    });
    return keys;
}

void Loader::UseAsCurrentSaveData(const QString &key)
{
    const SaveCopy chosen = GetByKey(key);
    if (!chosen) return;
    UseLoad = false;  // the player has chosen
    const SaveCopy previous(UserData::ThisData());
    UserData::SetThisData(chosen.Data());
    UserData::SaveData();
    if (key == "PLT") TakeOverAccount();
    if (previous) KeepReplaced(previous);
    StartAllLoad(false);
}

QString Loader::strGetLoadedDataListDebug() const
{
    QStringList lines;
    for (const auto &[key, copy] : LoadedDataInCurrentSession)
        lines << key + ": " + DateHelper::SecToTimeFormat(double(copy.Head().ThisPlaySec()));
    return lines.join('\n');
}

// ---- whether copies from elsewhere may win by themselves

static constexpr auto IgnoreAutoRestore = "Config.Ignore.AutoRestore";

bool Loader::IsIgnoreAutoRestore()
{
    try {
        return SaveFiles::Read(SaveFiles::DefaultFile, IgnoreAutoRestore) == "1";
    } catch (const StoreError &failure) {  // the options are damaged; the save isn't
        NoteError(IgnoreAutoRestore, failure.what());
        return false;
    }
}

void Loader::SetIgnoreAutoRestore(bool value)
{
    SaveFiles::Write(SaveFiles::DefaultFile, IgnoreAutoRestore, value ? "1" : "0");
}

void Loader::NoteError(const QString &place, const QString &error)
{
    DebugHelper::W(place + ": " + error);
    if (Loader *loader = Instance()) loader->LoadingErrors.Set(place, error);
}

// ---- the ring of backups: each in a file of its name, "LocalBackup_1" is the newest

static QString RingFile(int idx) { return "LocalBackup_" + QString::number(idx); }

// What fails on a broken file ends with that file. A full disk breaks nothing: the older backups stay.
static void Mend(const QString &place, const QString &file, const std::function<void()> &work)
{
    try {
        work();
    } catch (const std::exception &failure) {
        Loader::NoteError(place, failure.what());
        SaveFiles::SetAside(file);
    }
}

void Loader::KeepReplaced(const SaveCopy &previous)
{
    DoLocalBackupRotation(previous);
    UserData::KeepPurchases(*previous.Data());
}

static QByteArray Packed(const SaveCopy &copy) { return Zip::Pack(copy.Text()).toBase64(); }

// What lies there may go. Where it can't be written, as after a start by sudo, it makes room.
static bool Store(int idx, const QByteArray &packed)
{
    const QString file = RingFile(idx);
    if (!QFile(Machine::I().Data.filePath(file)).open(QFile::ReadWrite | QFile::ExistingOnly))
        SaveFiles::SetAside(file);
    return SaveFiles::Replace(file, file, packed);
}

// One that can't be moved keeps its place, and the next ones pass it.
void Loader::DoLocalBackupRotation(const SaveCopy &data)
{
    int free = RingSize;  // what it holds is dropped, or has moved up
    for (int from = RingSize - 1; from > 0; --from)
        if (_DoRotateLocalBackupRotationIdx(from, free)) free = from;
    if (!Store(free, Packed(data))) NoteError("Bk.Save", "can't write " + RingFile(free));
}

// A server whose copy wins at every start soon fills the ring with itself. The last save that was played here lies
// beside it, and what was only looked at since doesn't replace that.
void Loader::KeepOwn(const QStringList &keys)
{
    constexpr auto elsewhere = "PlaySecElsewhere";
    constexpr double look = 600;
    if (const auto own = std::ranges::find_if(keys, IsLocal); own != keys.end()) {
        const SaveCopy lost = GetByKey(*own);
        const bool isPlayed = Seconds(lost) - Seconds(lost, elsewhere) >= look;
        if (isPlayed || !SaveFiles::Exists(RingFile(OwnSave))) Store(OwnSave, Packed(lost));
    }
    UserData::ThisData()->FreeVals.Set(elsewhere, UserData::GetPlaySecSum());
}

void Loader::_DoDeleteLocalBackupRotationIdx(int idx)
{
    Mend("Bk.Rem." + QString::number(idx), RingFile(idx), [&] { SaveFiles::Delete(RingFile(idx), RingFile(idx)); });
}

bool Loader::_DoRotateLocalBackupRotationIdx(int from, int to)
{
    const QString source = RingFile(from), place = "Bk.Rot." + QString::number(to);
    QByteArray packed;
    Mend(place, source, [&] { packed = SaveFiles::Read(source, source); });
    if (packed.isEmpty()) _DoDeleteLocalBackupRotationIdx(to);
    else if (!Store(to, packed)) return NoteError(place, "can't write " + RingFile(to)), false;
    return true;
}

// One a frame: a year's backups take their time.
Routine Loader::ReadRing(int pass)
{
    for (int idx = OwnSave; idx <= RingSize; ++idx) {
        const QString number = QString::number(idx);
        Mend("Bk.Lod." + number, RingFile(idx), [&] {
            if (!SaveFiles::CanOpen(RingFile(idx))) return NoteError("Bk.Lod." + number, "it can't be opened now");
            if (const QByteArray text = ReadPacked(RingFile(idx)); !text.isEmpty())
                SetByKey("BKU" + number, SaveCopy(text));
        });
        co_await NextFrame();
        if (pass != currentPass) co_return;
    }
    if (needsReload) StartAllLoad(false);
    else isLoadFinished = true;
}
