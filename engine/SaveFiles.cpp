/*
 * Works on files below Machine's data folder and keeps no values in memory: a look-up reads the
 * file through StoreFile, and a change to one key writes all its values back. Errors of reading
 * reach the caller, except in Write, which starts a damaged file afresh and gives up on one that
 * it can't read for another reason.
 */
#include "SaveFiles.h"
#include "Machine.h"

static QString PathOf(const QString &file) { return Machine::I().Data.filePath(file); }

bool SaveFiles::Exists(const QString &file) { return QFile::exists(PathOf(file)); }
bool SaveFiles::CanOpen(const QString &file) { return !Exists(file) || QFile(PathOf(file)).open(QFile::ReadOnly); }
bool SaveFiles::Has(const QString &file, const QString &key) { return StoreFile::Read(PathOf(file)).contains(key); }
QByteArray SaveFiles::Read(const QString &file, const QString &key) { return StoreFile::Read(PathOf(file))[key]; }

bool SaveFiles::Write(const QString &file, const QString &key, const QByteArray &value)
{
    StoreFile::Values values;
    try {
        values = StoreFile::Read(PathOf(file));
    } catch (const StoreDamaged &) {  // nothing in it can be read again
        qWarning("%s is damaged and begins anew", qPrintable(file));
    } catch (const StoreError &failure) {  // its other values would be lost
        qWarning("%s", failure.what());
        return false;
    }
    values[key] = value;
    return StoreFile::Write(PathOf(file), values);
}

bool SaveFiles::Replace(const QString &file, const QString &key, const QByteArray &value)
{
    // Reads nothing first, so it also works over a damaged file, and other keys are gone
    // afterwards.
    return StoreFile::Write(PathOf(file), {{key, value}});
}

void SaveFiles::Delete(const QString &file, const QString &key)
{
    // Not caught here, unlike in Write: a file that can't be read raises to the caller and stays
    // as it is.
    StoreFile::Values values = StoreFile::Read(PathOf(file));
    if (values.erase(key)) StoreFile::Write(PathOf(file), values);
}

void SaveFiles::DeleteFile(const QString &file)
{
    QDir &folder = Machine::I().Data;
    for (const QString &name : folder.entryList({file, file + ".broken-*"}, QDir::Files)) folder.remove(name);
}

void SaveFiles::SetAside(const QString &file) { StoreFile::SetAside(PathOf(file)); }
