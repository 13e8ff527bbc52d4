#include "LineEnds.h"
#include <QFontMetricsF>

namespace {

constexpr QChar joiner(0x2060);  // forbids a line end where it stands

bool IsJapanese(QChar letter) { return letter.unicode() >= 0x3000 && letter.unicode() < 0xFFF0; }
bool IsHiragana(QChar letter) { return letter.unicode() >= 0x3041 && letter.unicode() <= 0x309F; }

bool MayEndBetween(QChar before, QChar after, LineEnds::Place place)
{
    static const QString ends("。、？！"), closes("。、？！」』）】ー…"), opens("「『（【");
    if (before.isSpace() || after.isSpace()) return true;
    if (!IsJapanese(before) && !IsJapanese(after)) return false;
    if (closes.contains(after)) return false;
    if (ends.contains(before)) return true;
    return place != LineEnds::Clauses && (opens.contains(after) || (IsHiragana(before) && !IsHiragana(after)));
}

qsizetype TagLength(const QString &text, qsizetype at)
{
    const qsizetype end = text[at] == '<' ? text.indexOf('>', at) : -1;
    return end < 0 || end - at > 24 ? 0 : end - at + 1;
}

}

QString LineEnds::Bind(const QString &text, Place place)
{
    if (place == Anywhere || std::ranges::none_of(text, IsJapanese)) return text;
    QString bound;
    QChar before(' ');
    for (qsizetype i = 0; i < text.size(); ++i) {
        if (const qsizetype length = TagLength(text, i)) {
            bound += QStringView(text).mid(i, length);
            i += length - 1;
            continue;
        }
        const bool isInJapanese = IsJapanese(before) || IsJapanese(text[i]);
        if (isInJapanese && !MayEndBetween(before, text[i], place)) bound += joiner;
        bound += before = text[i];
    }
    return bound;
}

double LineEnds::WidestPart(const QString &plain, const QFont &font, Place place)
{
    const QFontMetricsF metrics(font);
    double widest = 0;
    for (qsizetype start = 0, i = 1; i <= plain.size(); ++i) {
        if (i < plain.size() && !MayEndBetween(plain[i - 1], plain[i], place)) continue;
        widest = std::max(widest, metrics.horizontalAdvance(plain.mid(start, i - start).trimmed()));
        start = i;
    }
    return widest;
}
