#pragma once
#include <QByteArrayList>
#include <QFileDevice>

// Writes a file that takes its place only once all of it is on the disk; until then, and when it fails, an older one
// stays.
class WholeFile {
public:
    // The file and the system's reason why it can't be written; empty when it is. Without permissions it keeps the
    // older file's.
    static QString Write(const QString &path, const QByteArrayList &parts, QFileDevice::Permissions permissions = {});
};
