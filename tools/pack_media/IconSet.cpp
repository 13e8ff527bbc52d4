/*
 * Loads SVG bodies from a JSON table once and draws them on demand as square coverage masks. Has
 * and Shape both cut the request up with Split. Shape reports neither an unknown name nor a bad
 * angle, so ask Has first.
 */
#include "IconSet.h"
#include "PackError.h"
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QPainter>
#include <QSvgRenderer>

IconSet::IconSet(const QString &iconsFile)
{
    QFile file(iconsFile);
    if (!file.open(QIODevice::ReadOnly)) throw PackError(iconsFile + ": " + file.errorString());
    const QJsonObject icons = QJsonDocument::fromJson(file.readAll()).object()["icons"].toObject();
    if (icons.isEmpty()) throw PackError(iconsFile + ": no icons");
    for (auto icon = icons.begin(); icon != icons.end(); ++icon)
        shapes[icon.key()] = icon.value().toObject()["body"].toString().toUtf8();
}

IconSet::Turn IconSet::Split(const QString &icon)
{
    const int at = icon.indexOf('@');
    if (at < 0) return {icon};
    Turn turn{icon.left(at)};
    // "moon@90" turns by 90 degrees; "moon@" and "moon@left" clear IsValid, and Has then refuses
    // them. Without an "@" the defaults stand: no turn, valid.
    turn.Degrees = icon.mid(at + 1).toDouble(&turn.IsValid);
    return turn;
}

bool IconSet::Has(const QString &icon) const
{
    const Turn turn = Split(icon);
    return turn.IsValid && shapes.contains(turn.Name);
}

Field IconSet::Shape(const QString &icon, int size) const
{
    const Turn turn = Split(icon);
    QByteArray body = shapes.value(turn.Name);
    // Only the alpha is read below, so any opaque colour would do here.
    body.replace("currentColor", "#fff");
    QSvgRenderer drawing("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 512'>" + body + "</svg>");

    QImage image(size, size, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    // The origin moves to the middle so that the shape turns about its centre, not about a corner.
    painter.translate(size / 2.0, size / 2.0);
    painter.rotate(turn.Degrees);
    drawing.render(&painter, QRectF(-size / 2.0, -size / 2.0, size, size));
    painter.end();

    Field shape(size, size);
    for (int y = 0; y < size; ++y) {
        const auto *line = reinterpret_cast<const QRgb *>(image.constScanLine(y));
        for (int x = 0; x < size; ++x) shape.At(x, y) = qAlpha(line[x]) / 255.f;
    }
    return shape;
}
