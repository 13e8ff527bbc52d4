#include "Pictures.h"
#include "PackError.h"
#include "Painting.h"
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QPainter>
#include <cmath>
#include <map>

namespace {

void Save(const QImage &image, const QString &path, int quality = -1)
{
    if (!image.save(path, nullptr, quality)) throw PackError(path + ": can't be written");
}

// Shelves of sprites, in rows of equal height; equal recipes share one sprite.
struct Atlas {
    explicit Atlas(const std::vector<PictureRow> &rows)
    {
        std::map<std::pair<int, QString>, const PictureRow *> looks;        // small ones first
        for (const PictureRow &row : rows)
            if (row.IsIcon()) looks.emplace(std::pair(SideOf(row), row.Recipe()), &row);
        int area = 0;
        for (const auto &[look, row] : looks) area += look.first * look.first;
        Width = std::max(96, 96 * int(std::ceil(std::sqrt(area) / 96)));

        int x = 0, y = 0, shelf = 0;
        for (const auto &[look, row] : looks) {
            if (x + look.first > Width || (x > 0 && look.first != shelf)) { x = 0; y += shelf; }
            shelf = look.first;
            Places[look.second] = QRect(x, y, shelf, shelf);
            Drawn.push_back(row);
            x += shelf;
        }
        Height = y + shelf;
    }
    static int SideOf(const PictureRow &row) { return row.Kind == "ui" ? 64 : 96; }

    int Width = 0, Height = 0;
    std::map<QString, QRect> Places;
    std::vector<const PictureRow *> Drawn;
};

} // namespace

std::vector<Order> PictureOrders(const std::vector<PictureRow> &rows, const IconSet &icons)
{
    std::vector<Order> orders;
    const Atlas atlas(rows);
    QByteArray looks;
    QJsonObject sprites;
    for (const auto &[recipe, place] : atlas.Places) looks += recipe.toUtf8() + '\n';
    for (const PictureRow &row : rows) {
        if (row.IsIcon()) {
            const QRect place = atlas.Places.at(row.Recipe());
            sprites[row.Key] = QJsonArray{place.x(), place.y(), place.width(), place.height()};
            continue;
        }
        // Figures are clear around; views are full and far smaller as photographs.
        const bool isFigure = row.Kind == "job" || row.Kind == "enemy";
        orders.push_back({"pictures/" + row.Key + (isFigure ? ".png" : ".jpg"), (row.Key + '|' + row.Recipe()).toUtf8(),
                          [&icons, row, isFigure](const QString &path) { Save(Paint(row, icons), path, isFigure ? -1 : 88); }});
    }
    orders.push_back({"pictures/IconAtlas.png", looks, [&icons, atlas](const QString &path) {
        QImage sheet(atlas.Width, atlas.Height, QImage::Format_ARGB32_Premultiplied);
        sheet.fill(Qt::transparent);
        QPainter painter(&sheet);
        for (const PictureRow *row : atlas.Drawn)
            painter.drawImage(atlas.Places.at(row->Recipe()).topLeft(), Paint(*row, icons));
        painter.end();
        Save(sheet, path);
    }});
    const QByteArray places = QJsonDocument(QJsonObject{{"Scale", 2}, {"Sprites", sprites}}).toJson(QJsonDocument::Compact);
    orders.push_back({"pictures/IconAtlas.json", places, [places](const QString &path) {
        QFile file(path);
        if (!file.open(QIODevice::WriteOnly) || file.write(places) != places.size()) throw PackError(path + ": " + file.errorString());
    }});
    return orders;
}
