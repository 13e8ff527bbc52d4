/*
 * Shows an image tinted and drawn at the very size in pixels that it covers. Setters store a value
 * and call update; Qt then calls updatePaintNode, which works out place and pixels and asks
 * TextureOf for a texture of that Look. Draw makes the pixels: scaled, cropped, tiled or framed,
 * then tinted. Icons and textures come through Load, whose caches hand out copies with one cache
 * key, so widgets that show the same image in the same way share a texture. The nodes own the
 * textures; the table in TextureOf merely finds them.
 */
#include "Picture.h"
#include "ContentStore.h"
#include "Stage.h"
#include <QCache>
#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGNode>
#include <memory>

namespace {

// What one texture is made from. Equal ones are shared by all widgets that show them.
struct Look {
    qint64 Image;  // its cache key
    QRgb Tint;
    QSize Pixels;
    Picture::Fill Fill;
    double Border;  // in canvas units; 0: no frame
    double Scale;   // pixels a canvas unit
    QQuickWindow *Window;

    friend bool operator==(const Look &, const Look &) = default;
    friend size_t qHash(const Look &look, size_t seed = 0)
    {
        // Fill, Border and Scale are left out, which is allowed: looks that differ only there
        // share a hash, and the comparison above tells them apart.
        return qHashMulti(seed, look.Image, look.Tint, look.Pixels.width(), look.Pixels.height(), look.Window);
    }
};

// Corners keep their size, edges and middle are stretched.
void DrawFrame(QPainter &painter, const QImage &image, QSize pixels, double inImage, double drawn)
{
    const double from[2][4] = {{0, inImage, image.width() - inImage, double(image.width())},
        {0, inImage, image.height() - inImage, double(image.height())}};
    // Border 12 at scale 1.5 gives edges of 18 pixels, but a picture only 30 pixels high gets 15,
    // so that opposite edges find room. Whole pixels keep the seams between the nine parts sharp.
    const double w = pixels.width(), h = pixels.height(), edge = std::round(std::min({drawn, w / 2, h / 2}));
    const double to[2][4] = {{0, edge, w - edge, w}, {0, edge, h - edge, h}};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y)
            painter.drawImage(QRectF(QPointF(to[0][x], to[1][y]), QPointF(to[0][x + 1], to[1][y + 1])), image,
                QRectF(QPointF(from[0][x], from[1][y]), QPointF(from[0][x + 1], from[1][y + 1])));
}

// Colours hold their cover already, so edges and shadows take the tint as everything else.
void Multiply(QImage &image, QRgb tint)
{
    // Rounds to the nearest: 200 by 128 gives 100, and by 255 a value stays as it is. No channel
    // grows, so none rises above its alpha, as premultiplied pixels demand.
    const auto part = [](int value, int by) { return (value * by + 127) / 255; };
    for (int y = 0; y < image.height(); ++y) {
        // Detaches the image if it still shares its pixels with the source, so the cached original
        // keeps its colours.
        auto *line = reinterpret_cast<QRgb *>(image.scanLine(y));
        for (QRgb *at = line; at != line + image.width(); ++at)
            *at = qRgba(part(qRed(*at), qRed(tint)), part(qGreen(*at), qGreen(tint)), part(qBlue(*at), qBlue(tint)),
                qAlpha(*at));
    }
}

// The picture in the very pixels that it covers, so that showing it is a plain copy.
QImage Draw(const QImage &source, const Look &look)
{
    QImage image =
        source.convertToFormat(source.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    // Read before the ratio is reset, since a frame needs it to turn canvas units into image
    // pixels: border 12 at density 2 is 24 of them. From here on all sizes count single pixels.
    const double density = image.devicePixelRatio();
    image.setDevicePixelRatio(1);
    if (look.Border > 0 || look.Fill == Picture::Tile) {
        QImage drawn(look.Pixels, image.format());
        drawn.fill(Qt::transparent);
        QPainter painter(&drawn);
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        // Tile wins over a border. The image repeats pixel for pixel from the top left corner,
        // whatever the scale.
        if (look.Fill == Picture::Tile) painter.fillRect(drawn.rect(), QBrush(image));
        else DrawFrame(painter, image, look.Pixels, look.Border * density, look.Border * look.Scale);
        painter.end();
        image = drawn;
    } else if (image.size() != look.Pixels) {
        QRectF part(QPointF(), image.size());
        if (look.Fill == Picture::Crop) {
            // The largest part of the image that has the target's shape: for 200x100 out of
            // 300x300 it is 300x150, and centring it cuts 75 rows each from top and bottom. Fit
            // needs no such step, as updatePaintNode has given Pixels the image's shape already.
            part.setSize(QSizeF(look.Pixels).scaled(part.size(), Qt::KeepAspectRatio));
            part.moveCenter(QRectF(image.rect()).center());
        }
        if (part.toRect() != image.rect()) image = image.copy(part.toRect());
        image = image.scaled(look.Pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    }
    if ((look.Tint & 0xffffff) == 0xffffff) return image;

    Multiply(image, look.Tint);
    return image;
}

// On the thread that draws, as are its callers.
std::shared_ptr<QSGTexture> TextureOf(const QImage &image, const Look &look)
{
    // Weak, so that a texture goes with the last node that shows it; its entry stays behind,
    // expired, and is filled again when the same look returns.
    static QHash<Look, std::weak_ptr<QSGTexture>> made;
    std::weak_ptr<QSGTexture> &known = made[look];
    std::shared_ptr<QSGTexture> texture = known.lock();
    if (texture) return texture;
    texture.reset(look.Window->createTextureFromImage(Draw(image, look), QQuickWindow::TextureCanUseAtlas));
    known = texture;
    // Removing entries may invalidate the reference `known`, so this comes after its last use.
    if (made.size() > 1000) made.removeIf([](const auto &entry) { return entry.value().expired(); });
    return texture;
}

struct PictureNode : QSGOpacityNode {
    std::shared_ptr<QSGTexture> Texture;
    QSGImageNode *Image = nullptr;
};

}  // namespace

Picture::Picture(QQuickItem *parent) : QQuickItem(parent) { setFlag(ItemHasContents); }

void Picture::SetPicture(const QString &newName, const QImage &newImage)
{
    // The name alone isn't enough: the same name may come with new pixels, and those have another
    // cache key.
    if (newName == name && newImage.cacheKey() == image.cacheKey()) return;
    name = newName;
    image = newImage;
    const QSizeF size = image.isNull() ? QSizeF() : image.deviceIndependentSize();
    setImplicitSize(size.width(), size.height());
    update();
    emit pictureChanged();
}

static QImage Load(const QString &key, ContentStore::Kind kind)
{
    static QCache<QString, QImage> icons(8 * 1024), textures(24 * 1024);  // kilobytes: what a screen or two show
    QCache<QString, QImage> &recent = kind == ContentStore::Icon ? icons : textures;
    const QString bare = ContentStore::BareKey(key);
    // The copy shares pixels and cache key with the cached image. Once that has been dropped,
    // loading it again gives a new key and so a new texture.
    if (const QImage *known = recent.object(bare)) return *known;
    if (!ContentStore::Has(bare, kind)) return {};
    QImage image(ContentStore::Path(bare, kind));
    image.setDevicePixelRatio(2);  // as the build draws them
    // Costs count in kilobytes; the added 1 keeps small images from being free. 128x128 pixels of
    // 4 bytes cost 65. The ratio must be set before, as the cached copy takes it along. Files that
    // can't be read aren't kept and are tried again next time.
    if (!image.isNull()) recent.insert(bare, new QImage(image), int(image.sizeInBytes() / 1024) + 1);
    return image;
}

QImage Picture::LoadIcon(const QString &key) { return Load(key, ContentStore::Icon); }
QImage Picture::LoadTexture(const QString &key) { return Load(key, ContentStore::Picture); }

void Picture::SetIcon(const QString &key)
{
    if (key != name) Show(key, LoadIcon(key));
}

void Picture::SetTexture(const QString &key)
{
    if (key != name) Show(key, LoadTexture(key));
}

void Picture::Show(const QString &key, const QImage &found)
{
    if (found.isNull() && !key.isEmpty()) qWarning("No picture %s", qPrintable(key));
    // An unknown key isn't kept as the name, so asking for it again looks it up anew instead of
    // passing for already shown.
    SetPicture(found.isNull() ? QString() : key, found);
}

void Picture::SetColor(const QColor &value)
{
    if (value == color) return;
    color = value;
    update();
    emit colorChanged();
}

void Picture::SetFill(Fill value)
{
    if (value == fill) return;
    fill = value;
    update();
    emit pictureChanged();
}

void Picture::SetBorder(double value)
{
    if (value == border) return;
    border = value;
    update();
    emit pictureChanged();
}

void Picture::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickItem::geometryChange(now, before);
    if (now.size() != before.size()) update();
}

void Picture::itemChange(ItemChange change, const ItemChangeData &data)
{
    // The scale may have changed while it was hidden.
    if (change == ItemVisibleHasChanged && data.boolValue) Sharpen();
    QQuickItem::itemChange(change, data);
}

double Picture::PixelsPerUnit() const { return Stage::I().Canvas()->scale() * window()->effectiveDevicePixelRatio(); }

void Picture::Sharpen()
{
    // drawnScale is 0 until the first painting, which takes the right scale anyway. PixelsPerUnit
    // needs a window, so that is asked first.
    if (window() && drawnScale > 0 && drawnScale != PixelsPerUnit()) update();
}

QSGNode *Picture::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    // Qt holds the GUI thread meanwhile, so the fields can be read and drawnScale written here.
    // The old node is one that an earlier call returned, or null.
    auto *node = static_cast<PictureNode *>(old);
    QRectF place(QPointF(), size());
    // A 64x64 image in an area of 100x50 is placed at 50x50, from x 25 to 75. With a border the
    // frame takes the whole area instead.
    if (fill == Fit && border <= 0 && !image.isNull()) {
        place.setSize(QSizeF(image.size()).scaled(size(), Qt::KeepAspectRatio));
        place.moveCenter({width() / 2, height() / 2});
    }
    const double scale = drawnScale = PixelsPerUnit();
    // isEmpty lets NaN and infinity pass, and neither can be turned into a pixel size.
    const bool hasRoom = !place.isEmpty() && qIsFinite(place.width() * place.height());  // a binding may divide by 0
    const QSize pixels = hasRoom ? (place.size() * scale).toSize() : QSize();
    // Sizes that round to 0 pixels end here too. Qt leaves deleting the old node to whoever
    // returns another or none; its hold on the texture goes with it.
    if (image.isNull() || pixels.isEmpty() || color.alpha() == 0) {
        delete node;
        return nullptr;
    }
    if (!node) {
        node = new PictureNode;
        node->Image = window()->createImageNode();
        node->Image->setFlag(QSGNode::OwnedByParent);
        node->Image->setFiltering(QSGTexture::Linear);
        node->appendChildNode(node->Image);
    }
    // Without alpha, which goes into the node's opacity: fading needs no new texture for each
    // step.
    const QRgb tint = qRgb(color.red(), color.green(), color.blue());
    const auto texture = TextureOf(image, {image.cacheKey(), tint, pixels, fill, border, scale, window()});
    node->Image->setTexture(texture.get());
    node->Image->setSourceRect(QRectF(QPointF(), texture->textureSize()));
    node->Image->setRect(place);
    // May free the previous texture, so the image node must point to the new one by now.
    node->Texture = texture;
    node->setOpacity(color.alphaF());
    return node;
}
