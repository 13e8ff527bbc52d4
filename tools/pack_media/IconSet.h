#pragma once
#include "Field.h"
#include <QHash>

// The drawn shapes that every picture is made of.
class IconSet {
public:
    explicit IconSet(const QString &iconsFile);
    bool Has(const QString &icon) const;               // "name" or "name@degrees"
    Field Shape(const QString &icon, int size) const;  // its coverage, 0..1, on a square of so many pixels

private:
    struct Turn {
        QString Name;
        double Degrees = 0;
        bool IsValid = true;
    };
    static Turn Split(const QString &icon);
    QHash<QString, QByteArray> shapes;
};
