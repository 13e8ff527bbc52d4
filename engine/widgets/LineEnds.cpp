#include "LineEnds.h"
#include <QFontMetricsF>

namespace {

constexpr QChar joiner(0x2060);  // forbids a line end where it stands

bool IsJapanese(QChar letter) { return letter.unicode() >= 0x3000 && letter.unicode() < 0xFFF0; }
bool IsHiragana(QChar letter) { return letter.unicode() >= 0x3041 && letter.unicode() <= 0x309F; }

// How much of its clause stands before a place. So little isn't left alone at the end of a line.
constexpr int scrap = 4, whole = scrap + 1;
int CountOn(int letters, QChar letter)
{
    static const QString ends("。、？！");
    return ends.contains(letter) ? 0 : letter == '\n' ? whole : letters + 1;
}

bool MayEndBetween(QChar before, QChar after, LineEnds::Place place, int letters)
{
    static const QString closes("。、？！」』）】ー…"), opens("「『（【");
    if (before.isSpace() || after.isSpace()) return true;
    if (!IsJapanese(before) && !IsJapanese(after)) return false;
    if (closes.contains(after)) return false;
    if (letters == 0) return true;
    if (place == LineEnds::Clauses || letters <= scrap) return false;
    return opens.contains(after) || (IsHiragana(before) && !IsHiragana(after));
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
    int letters = whole;
    for (qsizetype i = 0; i < text.size(); ++i) {
        if (const qsizetype length = TagLength(text, i)) {
            bound += QStringView(text).mid(i, length);
            i += length - 1;
            continue;
        }
        const bool isInJapanese = IsJapanese(before) || IsJapanese(text[i]);
        if (isInJapanese && !MayEndBetween(before, text[i], place, letters)) bound += joiner;
        bound += before = text[i];
        letters = CountOn(letters, before);
    }
    return bound;
}

double LineEnds::WidestPart(const QString &plain, const QFont &font, Place place)
{
    const QFontMetricsF metrics(font);
    double widest = 0;
    int letters = whole;
    for (qsizetype start = 0, i = 1; i <= plain.size(); ++i) {
        letters = CountOn(letters, plain[i - 1]);
        if (i < plain.size() && !MayEndBetween(plain[i - 1], plain[i], place, letters)) continue;
        widest = std::max(widest, metrics.horizontalAdvance(plain.mid(start, i - start).trimmed()));
        start = i;
    }
    return widest;
}
