#pragma once
#include <QByteArray>
#include <QString>
#include <map>
#include <stdexcept>

// A file of the player's that can't be read; its name is in the text. Reading never changes such a file.
struct StoreError : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct StoreDamaged : StoreError {
    using StoreError::StoreError;
};  // it was read, but isn't what was written

// Values by key in one file, with a checksum. Writing goes to a temporary file that then takes the place of the old
// one, so that a torn write leaves the old values.
class StoreFile {
public:
    using Values = std::map<QString, QByteArray>;
    static Values Read(const QString &path);  // none for an absent file; raises StoreError
    // One value, for those who ask often: the others are passed over, and nothing is checked. Empty when absent.
    static QByteArray Glance(const QString &path, const QString &key);
    static bool Write(const QString &path, const Values &values);           // whether it is on the disk
    static bool Replace(const QString &path, const QByteArrayList &parts);  // the same for a file of another form

    // What can't be read may be of use later, or elsewhere.
    static QString PlaceAside(const QString &path);  // a free name beside it
    static QString SetAside(const QString &path);    // where it lies then; empty when it has to stay
};
