/*
 * Reads and writes a map of keys and byte values as one checked file. Write lays out the entries,
 * puts the checksum line before them and hands the pieces to Replace; Read builds the same line
 * from the body it finds and takes nothing unless the two agree. Glance walks the entry sizes to a
 * single value without that check. SetAside renames a file out of the way, under a name from
 * PlaceAside.
 */
#include "StoreFile.h"
#include "WholeFile.h"
#include <QDir>
#include <QFile>
#include <filesystem>
#include <libdeflate.h>

// The first line names the form and carries the checksum of all that follows. An entry is a line with the sizes of
// key and value, then both, then a line break.
static QByteArray Head(const QList<QByteArrayView> &body)
{
    // The checksum runs on from part to part, so it comes out the same for the many pieces of
    // Write and the single body of Read.
    quint32 checksum = 0;
    for (const QByteArrayView part : body) checksum = libdeflate_crc32(checksum, part.data(), size_t(part.size()));
    return "keyed values 1 " + QByteArray::number(checksum, 16).rightJustified(8, '0') + '\n';
}

static StoreError CantRead(const QFile &file)
{
    return StoreError(("can't read " + file.fileName() + ": " + file.errorString()).toStdString());
}

StoreFile::Values StoreFile::Read(const QString &path)
{
    QFile file(path);
    if (!file.exists()) return {};
    QByteArray text;
    if (file.open(QFile::ReadOnly)) text = file.readAll();
    if (file.error() != QFile::NoError) throw CantRead(file);

    const StoreDamaged damaged(("the file is damaged: " + path).toStdString());
    // Without a line break indexOf gives -1 and start is 0; the empty first line then differs from
    // the head, so an empty file counts as damaged.
    const qsizetype start = text.indexOf('\n') + 1;
    const QByteArrayView body = QByteArrayView(text).sliced(start);
    if (text.first(start) != Head({body})) throw damaged;

    Values values;
    for (qsizetype at = 0; at < body.size();) {
        const qsizetype line = body.indexOf('\n', at);
        const QList<QByteArray> sizes = body.sliced(at, std::max(line - at, qsizetype(0))).toByteArray().split(' ');
        const qsizetype keySize = sizes.first().toUInt(), valueSize = sizes.last().toUInt();
        at = line + 1;
        // At least one byte must be left behind the value for the line break: sizes 3 and 5 need 9
        // bytes, not 8.
        if (line < 0 || sizes.size() != 2 || keySize + valueSize >= body.size() - at) throw damaged;
        values[QString::fromUtf8(body.sliced(at, keySize))] = body.sliced(at + keySize, valueSize).toByteArray();
        at += keySize + valueSize + 1;
    }
    return values;
}

QByteArray StoreFile::Glance(const QString &path, const QString &key)
{
    QFile file(path);
    if (file.open(QFile::ReadOnly)) file.readLine();
    const qint64 end = file.size();
    while (file.error() == QFile::NoError && file.pos() < end) {
        const QList<QByteArray> sizes = file.readLine().trimmed().split(' ');
        // A size is cut to the bytes left in the file. It counts from the current position, which
        // is why the value's room is taken after the key is read.
        const auto room = [&](const QByteArray &size) { return std::min<qint64>(size.toUInt(), end - file.pos()); };
        const bool isFound = file.read(room(sizes.first())) == key.toUtf8();
        const qint64 value = room(sizes.last());
        if (isFound) return file.read(value);
        file.skip(value + 1);
    }
    if (file.error() != QFile::NoError) throw CantRead(file);
    return {};
}

bool StoreFile::Write(const QString &path, const Values &values)
{
    QByteArrayList parts;  // values are large: none is copied
    for (const auto &[key, value] : values) {
        const QByteArray name = key.toUtf8();
        parts << QByteArray::number(name.size()) + ' ' + QByteArray::number(value.size()) + '\n' + name << value
              << "\n";
    }
    // Comes last, as the checksum needs all the parts.
    parts.prepend(Head({parts.begin(), parts.end()}));

    QFileInfo(path).dir().mkpath(".");
    return Replace(path, parts);
}

bool StoreFile::Replace(const QString &path, const QByteArrayList &parts)
{
    return WholeFile::Write(path, parts, QFile::ReadOwner | QFile::WriteOwner).isEmpty();
}

QString StoreFile::PlaceAside(const QString &path)
{
    QString free;
    for (int number = 1; free.isEmpty() || QFile::exists(free); ++number)
        free = path + ".broken-" + QString::number(number);
    return free;
}

QString StoreFile::SetAside(const QString &path)
{
    const QString free = PlaceAside(path);
    std::error_code error;
    // With an error code a failed rename is reported, not thrown.
    std::filesystem::rename(path.toStdU16String(), free.toStdU16String(), error);
    return error ? "" : free;
}
