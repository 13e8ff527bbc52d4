/*
 * Takes colour, size and bold tags out of a text and notes which ranges of the remaining
 * characters they format. Read walks through the text and asks TagAt at each '<'. A tag that takes
 * effect first ends the current range and then changes the lists of open tags, from which FormatOf
 * makes the look of the next range. An unknown tag, or a closing one with nothing open, stays
 * readable in the text.
 */
#include "TaggedText.h"
#include "LabelTones.h"
#include <QColor>
#include <algorithm>
#include <array>

namespace {

constexpr int LongestTag = 24;
constexpr int SmallestSize = 10, LargestSize = 48;  // whatever a text asks for

struct Tag {
    enum Kind { None, Color, Size, Bold } What = None;
    bool Closes = false;
    QColor Tone;
    int Pixels = 0;
    int Length = 0;  // in the text, with its brackets
};

bool IsHex(QStringView digits)
{
    // isxdigit is defined only for values of an unsigned char, so other letters are passed as 0,
    // which is no hex digit.
    return std::all_of(digits.begin(), digits.end(),
        [](QChar letter) { return isxdigit(letter.unicode() < 128 ? letter.unicode() : 0); });
}

Tag TagAt(QStringView text)
{
    const qsizetype end = text.left(LongestTag).indexOf('>');
    // Covers both a missing '>' within the longest tag, which gives -1, and the empty "<>", which
    // gives 1.
    if (end < 2) return {};
    const QStringView name = text.mid(1, end - 1);
    Tag tag;
    tag.Length = int(end) + 1;
    tag.Closes = name.startsWith('/');
    if (name == u"b" || name == u"/b") tag.What = Tag::Bold;
    if (name == u"/color") tag.What = Tag::Color;
    if (name == u"/size") tag.What = Tag::Size;
    if (name.startsWith(u"color=#")) {
        const QStringView digits = name.mid(7);
        if ((digits.size() == 3 || digits.size() == 6) && IsHex(digits)) {
            tag.What = Tag::Color;
            tag.Tone = LabelTones::Of("#" + digits.toString());
        }
    }
    if (name.startsWith(u"size=")) {
        bool isNumber = false;
        const int pixels = name.mid(5).toInt(&isNumber);
        if (isNumber) tag.What = Tag::Size;
        // A size of 200 becomes 48 and one of 2 becomes 10. Without a valid number the kind stays
        // None, and the pixels are not used.
        tag.Pixels = std::clamp(pixels, SmallestSize, LargestSize);
    }
    return tag;
}

using OpenTags = std::array<QList<Tag>, Tag::Bold + 1>;  // by kind; the innermost is the last, and wins

QTextCharFormat FormatOf(const OpenTags &open)
{
    QTextCharFormat format;
    if (!open[Tag::Color].isEmpty()) format.setForeground(open[Tag::Color].last().Tone);
    if (!open[Tag::Size].isEmpty()) format.setProperty(QTextFormat::FontPixelSize, open[Tag::Size].last().Pixels);
    if (!open[Tag::Bold].isEmpty()) format.setFontWeight(QFont::Bold);
    return format;
}

}  // namespace

TaggedText TaggedText::Read(const QString &text)
{
    TaggedText read;
    OpenTags open;
    int since = 0;
    // For "a<b>bc</b>d" the plain text is "abcd" with one bold range from 1, 2 long; "a" and "d"
    // have no open tag and get none. Past MostParts the text is still read, but without further
    // formats.
    const auto endPart = [&] {
        const int length = int(read.Plain.size()) - since;
        const bool isTagged = !std::ranges::all_of(open, &QList<Tag>::isEmpty);
        if (length > 0 && isTagged && read.Formats.size() < MostParts)
            read.Formats.append({since, length, FormatOf(open)});
        since = int(read.Plain.size());
    };
    for (qsizetype i = 0; i < text.size();) {
        const Tag tag = text[i] == '<' ? TagAt(QStringView(text).mid(i)) : Tag();
        // For None this is a list that stays empty.
        QList<Tag> &ofKind = open[tag.What];
        if (tag.What == Tag::None || (tag.Closes && ofKind.isEmpty())) {
            // QTextLayout breaks lines at this separator, not at '\n'. One character replaces one,
            // so the ranges still fit.
            read.Plain += text[i] == '\n' ? QChar(QChar::LineSeparator) : text[i];
            ++i;
            continue;
        }
        // Has to come before the lists change, since the range that ends here still has the old
        // look.
        endPart();
        // Removes the innermost tag of its own kind only, so tags of different kinds may overlap.
        if (tag.Closes) ofKind.removeLast();
        else ofKind.append(tag);
        i += tag.Length;
    }
    // The last part has no tag after it to end it, even if its tags were never closed.
    endPart();
    return read;
}
