/*
 * Turns numbers into text and back and fills placeholders, without regard to the system's
 * language. A Decimal holds a number as a string of digits with the place of the point; it rounds
 * on those digits and writes them out. Standard and Pattern read the two kinds of format, and Fill
 * reaches them through Number for arguments that ParseNumber accepts.
 */
#include "TextFormat.h"
#include <QTextBoundaryFinder>
#include <QVarLengthArray>
#include <charconv>
#include <cmath>

namespace {

// The decimal digits of a number, as people write it: 0.Digits x 10^Point.
struct Decimal {
    std::string Digits;
    // 35 is "35" with Point 2, 0.05 is "5" with Point -1; zero is no digits with Point 0.
    int Point = 0;
    bool Negative = false;

    explicit Decimal(double value) : Negative(value < 0)
    {
        char text[32];
        // One digit and 14 decimals make 15 digits, which drops the binary noise: 0.1 + 0.2
        // becomes "3" with Point 0.
        char *end = std::to_chars(text, text + sizeof text, std::fabs(value), std::chars_format::scientific, 14).ptr;
        char *exponent = std::find(text, end, 'e');
        std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, Point);
        ++Point;
        Digits.assign(1, text[0]).append(text + 2, exponent);
        Trim();
    }

    void Trim()
    {
        Digits.erase(Digits.find_last_not_of('0') + 1);
        if (Digits.empty()) Point = 0;
    }

    void Round(int decimals)  // halves away from zero
    {
        // How many digits survive. 2.345 to two decimals: Point 1 + 2 keeps 3 digits, the next is
        // 5, so "234" becomes "235".
        const int keep = Point + decimals;
        if (keep >= int(Digits.size())) return;
        const bool up = keep >= 0 && Digits[keep] >= '5';
        Digits.resize(std::max(keep, 0));
        if (up) {
            // Nines at the end fall away and the digit before them goes up. If only nines were
            // kept, or nothing, the number gains a place: 9.99 to one decimal keeps "99" and
            // becomes "1" with Point 2, which is 10.
            const size_t last = Digits.find_last_not_of('9');
            Digits.resize(last + 1);
            if (last != std::string::npos) ++Digits[last];
            else {
                Digits = "1";
                ++Point;
            }
        }
        Trim();
    }

    char At(int place) const  // 0 is the first digit after the point, -1 the ones
    {
        const int index = Point + place;
        return index >= 0 && index < int(Digits.size()) ? Digits[index] : '0';
    }

    QString Text(int wholeDigits, int decimals, int optionalDecimals, bool groups) const
    {
        QString text;
        // Places above Point read as zeros, which pads to wholeDigits; a comma follows places 4, 7
        // and so on.
        for (int place = std::max(Point, wholeDigits); place > 0; --place) {
            text += QLatin1Char(At(-place));
            if (groups && place % 3 == 1 && place > 1) text += u',';
        }
        // Optional decimals show only as far as there are digits: 0.05 has 1 - (-1) = 2 of them.
        const int shown = std::max(decimals, std::min(decimals + optionalDecimals, int(Digits.size()) - Point));
        if (shown > 0) text += u'.';
        for (int place = 0; place < shown; ++place) text += QLatin1Char(At(place));
        return text;
    }
};

QString Signed(const Decimal &decimal, const QString &text)
{
    // What rounds to zero has no digits left and loses its minus: -0.004 as F2 is 0.00.
    return decimal.Negative && !decimal.Digits.empty() ? u'-' + text : text;
}

// "N0", "F2", "D3", "x2", "P1": a letter and how many digits.
QString Standard(double value, QChar letter, int digits)
{
    if (letter == u'x' || letter == u'X') {
        // The fraction is cut and the low 32 bits are kept, so -1 gives ffffffff.
        const QString hex = QString::number(quint32(qint64(value)), 16).rightJustified(digits, u'0');
        return letter == u'X' ? hex.toUpper() : hex;
    }
    const bool percent = letter.toUpper() == u'P';
    Decimal decimal(percent ? value * 100 : value);
    const int decimals = letter.toUpper() == u'D' ? 0 : digits < 0 ? 2 : digits;
    decimal.Round(decimals);
    // The minus isn't counted as a digit: -42 as D5 is -00042.
    if (letter.toUpper() == u'D') return Signed(decimal, decimal.Text(std::max(digits, 1), 0, 0, false));
    return Signed(decimal, decimal.Text(1, decimals, 0, letter.toUpper() != u'F') + (percent ? " %" : ""));
}

// "0.00%", "#,##0", "+0": zeros and hashes stand for digits, everything else for itself.
QString Pattern(double value, const QString &format)
{
    int whole = 0, decimals = 0, optional = 0, first = -1, last = -1;
    bool groups = false, behindPoint = false;
    for (int i = 0; i < format.size(); ++i) {
        const QChar sign = format[i];
        if (sign == u'%') value *= 100;
        if (sign != u'0' && sign != u'#' && sign != u'.' && (sign != u',' || first < 0)) continue;
        if (first < 0) first = i;
        last = i;
        // Behind the point a zero also makes the hashes before it fixed, so 0.#0 has two fixed
        // decimals. Before the point counting starts at the first zero: #,##0 asks for one whole
        // digit.
        if (sign == u'.') behindPoint = true;
        else if (sign == u',') groups = true;
        else if (behindPoint) sign == u'0' ? (decimals += optional + 1, optional = 0) : ++optional;
        else if (sign == u'0' || whole > 0) ++whole;
    }
    if (first < 0) return format;
    Decimal decimal(value);
    decimal.Round(decimals + optional);
    return Signed(decimal, format.left(first) + decimal.Text(whole, decimals, optional, groups) + format.mid(last + 1));
}

}  // namespace

QString TextFormat::Number(double value)
{
    if (std::isnan(value)) return QStringLiteral("NaN");
    if (std::isinf(value)) return value > 0 ? QStringLiteral("Infinity") : QStringLiteral("-Infinity");
    char text[32];
    // Below 1e15 a whole number fits qint64 exactly and needs no rounding; -0.0 comes out as 0.
    if (std::fabs(value) < 1e15 && value == std::trunc(value))
        return QString::fromLatin1(text, std::to_chars(text, text + sizeof text, qint64(value)).ptr - text);
    const Decimal decimal(value);
    return Signed(decimal, decimal.Text(1, 0, 400, false));
}

QString TextFormat::Number(double value, const QString &format)
{
    if (format.isEmpty() || !std::isfinite(value)) return Number(value);
    int digits = -1;
    bool isStandard = QStringLiteral("NFDXP").contains(format[0].toUpper());
    // A letter with something other than a number behind it is a pattern after all, such as "Day
    // 0".
    if (isStandard && format.size() > 1) digits = QStringView(format).mid(1).toInt(&isStandard);
    return isStandard ? Standard(value, format[0], std::min(digits, 99)) : Pattern(value, format);
}

QString TextFormat::Fill(const QString &format, const QStringList &arguments)
{
    const auto fail = [&](const char *why) { throw FormatError((why + (": " + format)).toStdString()); };
    QString text;
    text.reserve(format.size() + 32);
    for (qsizetype i = 0; i < format.size(); ++i) {
        const QChar sign = format[i];
        if (sign != u'{' && sign != u'}') {
            text += sign;
            continue;
        }
        if (i + 1 < format.size() && format[i + 1] == sign) {
            text += sign;
            ++i;
            continue;
        }
        const qsizetype end = format.indexOf(u'}', i);
        if (sign == u'}' || end < 0) fail("a brace stands alone");

        const QStringView inside = QStringView(format).mid(i + 1, end - i - 1);
        const qsizetype colon = inside.indexOf(u':');
        // Split at the colon first, so that the comma in {0:#,##0} isn't read as a width.
        const QStringView place = colon < 0 ? inside : inside.left(colon);
        const qsizetype comma = place.indexOf(u',');
        bool isIndex = false, isWidth = true;
        const int index = (comma < 0 ? place : place.left(comma)).toInt(&isIndex);
        const int width = comma < 0 ? 0 : place.mid(comma + 1).toInt(&isWidth);
        if (!isIndex || !isWidth || index < 0) fail("broken placeholder");
        if (index >= arguments.size()) fail("no argument for a placeholder");

        QString argument = arguments[index];
        double number = 0;
        if (colon >= 0 && ParseNumber(argument, number)) argument = Number(number, inside.mid(colon + 1).toString());
        // A negative width aligns left. The limit is applied before the sign is turned, as the
        // lowest int has no positive counterpart.
        text += width < 0 ? argument.leftJustified(-std::max(width, -1000))
                          : argument.rightJustified(std::min(width, 1000));
        i = end;
    }
    return text;
}

QString TextFormat::Shortened(const QString &text, qsizetype most)
{
    if (text.size() <= most) return text;
    const QStringView seen = QStringView(text).left(most + 2);  // what follows may be a pair that belongs to the last
    QTextBoundaryFinder letters(QTextBoundaryFinder::Grapheme, seen);
    // If the limit falls inside a letter, the cut goes back to its start; a first letter longer
    // than the limit leaves an empty text.
    letters.setPosition(most);
    return text.left(letters.isAtBoundary() ? most : letters.toPreviousBoundary());
}

bool TextFormat::ParseNumber(const QString &text, double &value, bool exponents)
{
    value = 0;
    QStringView body = QStringView(text).trimmed();
    const auto isSign = [](QChar sign) { return sign == u'-' || sign == u'+'; };
    bool negative = false;
    if (!body.isEmpty() && isSign(body.front())) {
        negative = body.front() == u'-';
        body = body.mid(1);
    } else if (!body.isEmpty() && isSign(body.back())) {
        negative = body.back() == u'-';
        body = body.chopped(1).trimmed();
    }

    QVarLengthArray<char, 64> digits;
    bool behindPoint = false, inExponent = false, hasDigit = false;
    for (qsizetype i = 0; i < body.size(); ++i) {
        // Group marks are skipped without a look at their places: 1,234 is 1234 and 1,2 is 12.
        const char16_t sign = body[i].unicode();
        if (sign >= u'0' && sign <= u'9') hasDigit = true;
        else if (sign == u'.' && !behindPoint && !inExponent) behindPoint = true;
        else if (sign == u',' && hasDigit && !behindPoint && !inExponent) continue;
        else if ((sign == u'e' || sign == u'E') && exponents && hasDigit && !inExponent) {
            inExponent = true;
            digits.append('e');
            if (i + 1 < body.size() && isSign(body[i + 1])) {
                if (body[i + 1] == u'-') digits.append('-');
                ++i;
            }
            continue;
        } else return false;
        digits.append(char(sign));
    }
    if (!hasDigit) return false;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), value);
    // Catches what the loop lets through: 1e stops before the e, 1e999 is out of range. The first
    // has already put 1 into value, hence the reset.
    if (error != std::errc() || end != digits.end()) {
        value = 0;
        return false;
    }
    if (negative) value = -value;
    return true;
}
