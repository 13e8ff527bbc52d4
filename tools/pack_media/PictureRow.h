#pragma once
#include "IconSet.h"
#include "Palette.h"
#include <QStringList>
#include <vector>

// One line of content/pictures/*.csv.
struct PictureRow {
    QString Key, Kind;
    QStringList Icons;
    QColor Tint, Ground;

    bool IsIcon() const;  // else a painting
    uint Seed() const;    // the same accidents of light and rock at every build
    QByteArray Recipe() const;

    // All rows of the files; raises PackError with file and row for whatever is unknown or repeated.
    static std::vector<PictureRow> Read(const QStringList &files, const Palette &palette, const IconSet &icons);
};
