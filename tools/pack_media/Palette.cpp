/*
 * Reads named colours from a theme file by pattern, not by parsing it, and looks them up by name
 * or hex digits. A file without a match stops the build.
 */
#include "Palette.h"
#include "PackError.h"
#include <QFile>
#include <QRegularExpression>

Palette::Palette(const QString &themeFile)
{
    QFile file(themeFile);
    if (!file.open(QIODevice::ReadOnly)) throw PackError(themeFile + ": " + file.errorString());
    // Only colours written as a literal "#..." are found; of two with the same name the later
    // wins.
    static const QRegularExpression colour(R"re(property color (\w+): "(#[0-9a-fA-F]+)")re");
    for (auto found = colour.globalMatch(QString::fromUtf8(file.readAll())); found.hasNext();) {
        const auto match = found.next();
        colours[match.captured(1)] = QColor(match.captured(2));
    }
    if (colours.isEmpty()) throw PackError(themeFile + ": no colours");
}

QColor Palette::Find(const QString &nameOrHex) const
{
    // Names go first, so a colour called "bad" is not read as hex.
    if (const auto found = colours.constFind(nameOrHex); found != colours.constEnd()) return *found;
    // Three or six digits without "#"; anything else gives an invalid colour.
    static const QRegularExpression digits("^([0-9a-fA-F]{3}){1,2}$");
    return digits.match(nameOrHex).hasMatch() ? QColor("#" + nameOrHex) : QColor();
}
