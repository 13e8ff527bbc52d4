/*
 * Loads one large picture with a JSON table of places and cuts sprites from it by name when they
 * are first asked for. Later calls get the stored cut, which is why the cache is mutable.
 */
#include "SpriteAtlas.h"
#include "ContentStore.h"
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

const SpriteAtlas &SpriteAtlas::Icons()
{
    static const SpriteAtlas icons = [] {
        // If Load throws, the static stays uninitialised and the next call tries again.
        if (ContentStore::Has("IconAtlas", ContentStore::Picture)) return Load("IconAtlas");
        qWarning("No icon atlas");
        return SpriteAtlas();
    }();
    return icons;
}

SpriteAtlas SpriteAtlas::Load(const QString &key)
{
    SpriteAtlas atlas;
    atlas.sheet.load(ContentStore::Path(key, ContentStore::Picture));
    const QJsonObject list = QJsonDocument::fromJson(ContentStore::Bytes(key)).object();
    if (atlas.sheet.isNull() || list.isEmpty()) throw ContentError(("Atlas can't be read: " + key).toStdString());
    for (auto place = list.begin(); place != list.end(); ++place) {
        const QJsonArray at = place.value().toArray();
        // Each place is an array of x, y, width and height in the sheet's pixels.
        atlas.places.insert(place.key(), QRect(at[0].toInt(), at[1].toInt(), at[2].toInt(), at[3].toInt()));
    }
    return atlas;
}

QImage SpriteAtlas::Sprite(const QString &name) const
{
    const auto place = places.find(name);
    if (place == places.end()) return {};
    QImage &sprite = cut[name];
    if (sprite.isNull()) {
        sprite = sheet.copy(*place);
        // A cut 64 pixels wide counts as 32 wide in layout.
        sprite.setDevicePixelRatio(2);
    }
    return sprite;
}
