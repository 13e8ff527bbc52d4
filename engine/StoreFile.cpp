#include "StoreFile.h"
#include <QDir>
#include <QFile>
#include <QSaveFile>
#include <libdeflate.h>

// The first line names the form and carries the checksum of all that follows. An entry is a line with the sizes of
// key and value, then both, then a line break.
static const QByteArray Form = "keyed values 1 ";

static QByteArray Checksum(QByteArrayView body)
{
    return QByteArray::number(libdeflate_crc32(0, body.data(), size_t(body.size())), 16).rightJustified(8, '0');
}

StoreFile::Values StoreFile::Read(const QString &path)
{
    QFile file(path);
    if (!file.exists()) return {};
    QByteArray text;
    if (file.open(QFile::ReadOnly)) text = file.readAll();
    if (file.error() != QFile::NoError) throw StoreError(("can't read " + path + ": " + file.errorString()).toStdString());

    const StoreDamaged damaged(("the file is damaged: " + path).toStdString());
    const qsizetype start = text.indexOf('\n') + 1;
    const QByteArrayView body = QByteArrayView(text).sliced(start);
    if (text.first(start) != Form + Checksum(body) + '\n') throw damaged;

    Values values;
    for (qsizetype at = 0; at < body.size();) {
        const qsizetype line = body.indexOf('\n', at);
        const QList<QByteArray> sizes = body.sliced(at, std::max(line - at, qsizetype(0))).toByteArray().split(' ');
        const qsizetype keySize = sizes.first().toUInt(), valueSize = sizes.last().toUInt();
        at = line + 1;
        if (line < 0 || sizes.size() != 2 || keySize + valueSize >= body.size() - at) throw damaged;
        values[QString::fromUtf8(body.sliced(at, keySize))] = body.sliced(at + keySize, valueSize).toByteArray();
        at += keySize + valueSize + 1;
    }
    return values;
}

bool StoreFile::Write(const QString &path, const Values &values)
{
    QByteArray body;
    for (const auto &[key, value] : values) {
        const QByteArray name = key.toUtf8();
        body += QByteArray::number(name.size()) + ' ' + QByteArray::number(value.size()) + '\n' + name + value + '\n';
    }
    QFileInfo(path).dir().mkpath(".");
    QSaveFile file(path);
    return file.open(QFile::WriteOnly) && file.write(Form + Checksum(body) + '\n') > 0 && file.write(body) == body.size() && file.commit();
}
