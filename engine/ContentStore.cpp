/*
 * Finds content files by kind and bare name in a listing that one walk over the content folder
 * fills. Each lookup goes through FilesOf, which walks again when the machine's content folder is
 * no longer the listed one or Reload has emptied the listing. All lookups share this one listing.
 */
#include "ContentStore.h"
#include "Machine.h"
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QHash>

namespace {

// Every file below one content folder, listed once.
struct Listing {
    QString Folder;
    QHash<QString, QString> Files[4];
};
Listing listing;

ContentStore::Kind KindOf(const QFileInfo &file)
{
    const QString ending = file.suffix().toLower();
    // The direct parent decides: icons/sword.png is an icon, icons/big/sword.png a picture.
    if (ending == "png" || ending == "jpg")
        return file.dir().dirName() == "icons" ? ContentStore::Icon : ContentStore::Picture;
    if (ending == "ogg" || ending == "wav") return ContentStore::Sound;
    return ContentStore::Data;
}

// The reference points into the shared listing, so don't keep it across a rebuild.
const QHash<QString, QString> &FilesOf(ContentStore::Kind kind)
{
    const QString folder = Machine::I().Content.absolutePath();
    if (listing.Folder == folder) return listing.Files[kind];

    // Built aside and moved in when whole: a duplicate throws first and leaves the old listing as
    // it was.
    Listing found{folder, {}};
    for (QDirIterator files(folder, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        const QFileInfo file(files.next());
        QString &place = found.Files[KindOf(file)][file.completeBaseName()];
        // Folders don't tell names apart: a/hit.ogg and b/hit.wav are both the sound "hit".
        if (!place.isEmpty())
            throw ContentError(("Content delivered twice: " + place + " and " + file.filePath()).toStdString());
        place = file.filePath();
    }
    listing = std::move(found);
    return listing.Files[kind];
}

}  // namespace

bool ContentStore::Has(const QString &key, Kind kind) { return FilesOf(kind).contains(BareKey(key)); }

QByteArray ContentStore::Bytes(const QString &key, Kind kind)
{
    QFile file(Path(key, kind));
    if (!file.open(QIODevice::ReadOnly))
        throw ContentError(("Content can't be read: " + file.fileName() + ", " + file.errorString()).toStdString());
    return file.readAll();
}

QString ContentStore::Text(const QString &key) { return QString::fromUtf8(Bytes(key)); }

QString ContentStore::Path(const QString &key, Kind kind)
{
    const QString path = FilesOf(kind).value(BareKey(key));
    if (path.isEmpty()) throw ContentError(("No content: " + key).toStdString());
    return path;
}

QStringList ContentStore::Keys(Kind kind)
{
    QStringList keys = FilesOf(kind).keys();
    keys.sort();
    return keys;
}

// Without a dot lastIndexOf gives -1, and mid(0) keeps the whole key.
QString ContentStore::BareKey(const QString &key) { return key.mid(key.lastIndexOf('.') + 1); }

void ContentStore::Reload() { listing = {}; }
