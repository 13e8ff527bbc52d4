#pragma once
#include <QList>
#include <QString>
#include <QTextLayout>

// A text with the game's tags taken apart: what is read, and how its parts look.
struct TaggedText {
    static constexpr int MostParts = 1000;  // with a look of their own: Qt would lay out a flood of them for minutes

    QString Plain;
    QList<QTextLayout::FormatRange> Formats;

    static bool MayHaveTags(const QString &text) { return text.contains('<'); }
    static TaggedText Read(const QString &text);
};
