#pragma once
#include <QHash>
#include <QImage>
#include <QRect>

// Many small pictures in one, found by name: the picture `key` and, beside it, the list of places `key`.json.
class SpriteAtlas {
public:
    static const SpriteAtlas &Icons();           // "IconAtlas"; empty, with a warning, when nobody delivers it
    static SpriteAtlas Load(const QString &key); // raises ContentError

    bool Has(const QString &name) const { return places.contains(name); }
    QImage Sprite(const QString &name) const;    // null when unknown
    QStringList Names() const { return places.keys(); }

private:
    QImage sheet;
    QHash<QString, QRect> places;
    mutable QHash<QString, QImage> cut;          // one image a sprite, so that its textures are shared
};
