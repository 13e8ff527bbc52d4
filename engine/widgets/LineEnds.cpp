#include "LineEnds.h"
#include <QFontMetricsF>
#include <QTextBoundaryFinder>

namespace {

constexpr QChar joiner(0x2060);  // forbids a line end where it stands

bool IsJapanese(QChar letter) { return letter.unicode() >= 0x3000 && letter.unicode() < 0xFFF0; }
bool IsHiragana(QChar letter) { return letter.unicode() >= 0x3041 && letter.unicode() <= 0x309F; }
bool IsKanji(QChar letter) { return letter.script() == QChar::Script_Han || letter.isSurrogate(); }

qsizetype TagLength(const QString &text, qsizetype at)
{
    return text[at] == '<' ? QStringView(text).mid(at, 25).indexOf('>') + 1 : 0;
}

// What a reader counts as letters: where each begins, and its first unit. An emoji has many, が may have two.
struct Letters {
    QString Firsts;
    std::vector<qsizetype> Starts;

    explicit Letters(const QString &text)
    {
        QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
        for (qsizetype at = 0; at < text.size();) {
            if (const qsizetype tag = TagLength(text, at)) {
                finder.setPosition(at += tag);
                if (finder.isAtBoundary()) continue;
            } else {
                Firsts += text[at];
                Starts.push_back(at);
            }
            at = finder.toNextBoundary();
        }
    }
};

// How much of its clause stands before a place. So little isn't left alone at the end of a line.
constexpr int scrap = 4, whole = scrap + 1;
int CountOn(int count, QChar letter)
{
    static const QString ends("。、？！");
    return ends.contains(letter) ? 0 : letter == '\n' ? whole : count + 1;
}

// お読みください, ご確認
bool IsPolite(QChar letter, QChar next) { return (letter == u'お' || letter == u'ご') && IsKanji(next); }

// 引き継ぐ, 並べ替える, 使い道, 真っ白: one kana between two kanji divides no phrases, unless it may be a particle. In
// 四分の一 it is one and doesn't, either.
bool IsWithinWord(QStringView letters)
{
    static const QString inner("いきぎしじちびみりえけげせぜねべめれっ"), parts("一二三");
    return (IsKanji(letters[0]) && inner.contains(letters[1]) && IsKanji(letters[2]))
        || (letters.startsWith(u"分の") && parts.contains(letters[2]));
}

bool MayEndBefore(const QString &letters, qsizetype at, LineEnds::Place place, int count)
{
    static const QString closes("。、？！」』）】ー…"), opens("「『（【");
    const QChar before = letters[at - 1], after = letters[at];
    if (before.isSpace() || after.isSpace()) return true;
    if (!IsJapanese(before) && !IsJapanese(after)) return false;
    if (closes.contains(after)) return false;
    if (count == 0) return true;
    if (place == LineEnds::Clauses || count <= scrap) return false;
    if (opens.contains(after)) return true;
    if (!IsHiragana(before) || IsPolite(before, after)) return false;
    if (IsHiragana(after)) return at + 1 < letters.size() && IsPolite(after, letters[at + 1]);
    return at < 2 || !IsWithinWord(QStringView(letters).mid(at - 2, 3));
}

}

QString LineEnds::Bind(const QString &text, Place place)
{
    if (place == Anywhere || std::ranges::none_of(text, IsJapanese)) return text;
    constexpr qsizetype longest = 100;  // letters fit no line anyway, and Qt would look for a place in all of them
    const Letters letters(text);
    const QString &firsts = letters.Firsts;
    QString bound;
    qsizetype start = 0, lastEnd = 0;
    int count = whole;
    for (qsizetype i = 1; i < firsts.size(); ++i) {
        count = CountOn(count, firsts[i - 1]);
        const bool isInJapanese = IsJapanese(firsts[i - 1]) || IsJapanese(firsts[i]);
        if (!isInJapanese || MayEndBefore(firsts, i, place, count) || i - lastEnd == longest) {
            lastEnd = i;
            continue;
        }
        const qsizetype end = letters.Starts[size_t(i)];
        bound += QStringView(text).mid(start, end - start);
        bound += joiner;
        start = end;
    }
    return bound += QStringView(text).mid(start);
}

double LineEnds::WidestPart(const QString &plain, const QFont &font, Place place)
{
    const QFontMetricsF metrics(font);
    const Letters letters(plain);
    double widest = 0;
    qsizetype start = 0;
    int count = whole;
    for (qsizetype i = 1; i <= letters.Firsts.size(); ++i) {
        count = CountOn(count, letters.Firsts[i - 1]);
        const bool isLast = i == letters.Firsts.size();
        if (!isLast && !MayEndBefore(letters.Firsts, i, place, count)) continue;
        const qsizetype end = isLast ? plain.size() : letters.Starts[size_t(i)];
        widest = std::max(widest, metrics.horizontalAdvance(plain.mid(start, end - start).trimmed()));
        start = end;
    }
    return widest;
}
