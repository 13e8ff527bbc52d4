/*
 * Keeps the values in memory, read from disk on first use, and writes them back as a whole in
 * Flush. Loading tries the current file, then the older one; a change only marks the memory as
 * changed. Flush moves the current file to the older name before the new one takes its place, so a
 * stop between the two renames still leaves the previous values to load.
 */
#include "Preferences.h"
#include "Machine.h"
#include <filesystem>

namespace {

struct Memory {
    StoreFile::Values Values;
    bool IsLoaded = false;
    bool IsChanged = false;
    bool IsReadOnly = false;  // a file that may be the best copy is in the way
    QStringList Broken;
} memory;

QString CurrentFile() { return Machine::I().Data.filePath("preferences"); }
QString OlderFile() { return Machine::I().Data.filePath("preferences.last"); }

bool Rename(const QString &from, const QString &to)  // replaces what is there
{
    std::error_code error;
    std::filesystem::rename(from.toStdU16String(), to.toStdU16String(), error);
    return !error;
}

// False when the file has nothing to give. One that is damaged is set aside; raises when it has to stay where it is.
bool ReadFrom(const QString &path)
{
    if (!QFile::exists(path)) return false;
    try {
        memory.Values = StoreFile::Read(path);
        return true;
    } catch (const StoreDamaged &) {
        const QString free = StoreFile::SetAside(path);
        // The damaged file is still in the way then; the error goes on to Values, which makes the
        // store read-only.
        if (free.isEmpty()) throw;
        memory.Broken << free;
        return false;
    }
}

StoreFile::Values &Values()
{
    if (memory.IsLoaded) return memory.Values;
    for (const QString &path : {CurrentFile(), OlderFile()}) {
        try {
            if (ReadFrom(path)) break;
        } catch (const StoreError &failure) {
            qWarning("Preferences won't be written: %s", failure.what());
            memory.Broken << path;
            memory.IsReadOnly = true;
        }
    }
    memory.IsLoaded = true;
    return memory.Values;
}

void Store(const QString &key, const QByteArray &value)
{
    QByteArray &stored = Values()[key];
    // A key that was just inserted has a null value, which compares equal to an empty one; without
    // the null test, a new empty value would not be marked for writing.
    if (stored == value && !stored.isNull()) return;
    stored = value;
    memory.IsChanged = true;
}

const QByteArray *Find(const QString &key)
{
    const auto found = Values().find(key);
    return found == Values().end() ? nullptr : &found->second;
}

}  // namespace

bool Preferences::Has(const QString &key) { return Find(key); }

QString Preferences::Text(const QString &key, const QString &absent)
{
    const QByteArray *value = Find(key);
    return value ? QString::fromUtf8(*value) : absent;
}

QByteArray Preferences::Bytes(const QString &key)
{
    const QByteArray *value = Find(key);
    return value ? *value : QByteArray();
}

int Preferences::Int(const QString &key, int absent)
{
    const QByteArray *value = Find(key);
    bool isNumber = false;
    const int number = value ? value->toInt(&isNumber) : 0;
    // Text that is no whole number counts as absent: a stored 2.5 gives the default here.
    return isNumber ? number : absent;
}

double Preferences::Number(const QString &key, double absent)
{
    const QByteArray *value = Find(key);
    bool isNumber = false;
    const double number = value ? value->toDouble(&isNumber) : 0;
    return isNumber ? number : absent;
}

void Preferences::Set(const QString &key, const QString &value)
{
    Store(key, value.isEmpty() ? QByteArray("") : value.toUtf8());
}
void Preferences::SetBytes(const QString &key, const QByteArray &value) { Store(key, value); }
void Preferences::Set(const QString &key, int value) { Store(key, QByteArray::number(value)); }
void Preferences::Set(const QString &key, double value)
{
    Store(key, QByteArray::number(value, 'g', QLocale::FloatingPointShortest));
}

void Preferences::Delete(const QString &key)
{
    if (Values().erase(key)) memory.IsChanged = true;
}

void Preferences::DeleteAll()
{
    QDir &folder = Machine::I().Data;
    for (const QString &name : folder.entryList({"preferences", "preferences.*"}, QDir::Files)) folder.remove(name);
    Reload();
    // Counts as loaded so that the empty store stands, and as changed so that the next Flush
    // writes it.
    memory.IsLoaded = memory.IsChanged = true;
}

void Preferences::SetAside(const QString &key)
{
    const QByteArray *value = Find(key);
    const QString free = StoreFile::PlaceAside(CurrentFile());
    if (!value || !StoreFile::Write(free, {{key, *value}})) return;
    memory.Broken << free;
    // Only once the copy is written; a failed write above keeps the value in the store.
    Delete(key);
}

bool Preferences::Flush()
{
    Values();
    if (!memory.IsChanged) return true;
    const auto mayWrite = [] { return !CanWrite || CanWrite(); };
    if (memory.IsReadOnly || !mayWrite()) return false;
    // After a failed write there is no current file, so the next try skips this step and keeps the
    // older one.
    if (QFile::exists(CurrentFile()) && !Rename(CurrentFile(), OlderFile())) return false;

    const QString next = Machine::I().Data.filePath("preferences.next");  // another's may arrive while the disk is busy
    // CanWrite is asked again after the write, and a failure of any step keeps the changes marked
    // for the next Flush.
    memory.IsChanged = !(StoreFile::Write(next, memory.Values) && mayWrite() && Rename(next, CurrentFile()));
    if (memory.IsChanged) QFile::remove(next);
    return !memory.IsChanged;
}

QStringList Preferences::Broken() { return memory.Broken; }
void Preferences::Reload() { memory = {}; }
