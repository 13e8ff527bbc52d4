#pragma once
#include <QColor>
#include <QHash>

// The colours of the game's theme, by name.
class Palette {
public:
    explicit Palette(const QString &themeFile);
    QColor Find(const QString &nameOrHex) const;  // invalid when unknown
    QColor operator[](const char *name) const { return colours.value(name); }

private:
    QHash<QString, QColor> colours;
};
