/*
 * Walks JSON text from front to back without building a tree: `at` moves from start towards end,
 * and malformed text raises JsonError. Callers look at the kind with Next, then take the value in
 * the type they need; where the two differ, the value is converted or skipped. Strings come as
 * views, of the text itself when they have no escapes, else of the buffer `unescaped`, which the
 * next such string overwrites.
 */
#include "JsonReader.h"
#include "Json.h"
#include <array>
#include <charconv>
#include <limits>

void JsonReader::Fail(const char *why) const
{
    throw JsonError("invalid JSON at byte " + std::to_string(at - start) + ": " + why);
}

JsonReader::Kind JsonReader::Next()
{
    // The first character decides; the rest is checked when the value is taken, so nul passes here
    // and fails in Word.
    switch (Peek()) {
    case '{': return Object;
    case '[': return List;
    case '"': return Text;
    case 't':
    case 'f': return Flag;
    case 'n': return Null;
    case '-':
    case '0':
    case '1':
    case '2':
    case '3':
    case '4':
    case '5':
    case '6':
    case '7':
    case '8':
    case '9': return Number;
    default: Fail("a value was expected");
    }
}

void JsonReader::Word(const char *word)
{
    const size_t size = std::strlen(word);
    if (size_t(end - at) < size || std::memcmp(at, word, size) != 0) Fail("a value was expected");
    at += size;
}

bool JsonReader::Enter(char closing)
{
    // Nested values are read by recursion, so this limit also bounds the use of the stack.
    if (++depth > DeepestNesting) Fail("nested too deeply");
    ++at;
    if (Peek() != closing) return true;
    ++at;
    --depth;
    return false;
}

bool JsonReader::More(char closing)
{
    const char next = Peek();
    if (next != ',' && next != closing) Fail("a comma or the end of a list or object was expected");
    ++at;
    // A comma promises another element: in [1,] the bracket then fails as a value.
    if (next == ',') return true;
    --depth;
    return false;
}

std::string_view JsonReader::TakeName()
{
    if (Peek() != '"') Fail("a name was expected");
    const std::string_view name = TakeString();
    if (Peek() != ':') Fail("a colon was expected");
    ++at;
    return name;
}

std::string_view JsonReader::TakeString()
{
    const char *const begin = ++at;
    while (at != end && *at != '"' && *at != '\\' && uchar(*at) >= 0x20) ++at;
    if (at != end && *at == '"') return {begin, size_t(at++ - begin)};
    // An escape, a control character or the end of the text is left for TakeEscaped to judge,
    // which goes on at the same place.
    return TakeEscaped(begin);
}

std::string_view JsonReader::TakeEscaped(const char *begin)
{
    const auto hex = [this] {
        quint16 unit = 0;
        if (end - at < 4 || std::from_chars(at, at + 4, unit, 16).ptr != at + 4)
            Fail("four hexadecimal digits were expected");
        at += 4;
        return unit;
    };
    unescaped.assign(begin, at);
    while (true) {
        if (at == end || uchar(*at) < 0x20) Fail("a text has no end");
        const char sign = *at++;
        if (sign == '"') return unescaped;
        if (sign != '\\') {
            unescaped += sign;
            continue;
        }
        // A text that ends after the backslash gives a zero, which is in no pair and so fails
        // below.
        const char escape = at == end ? '\0' : *at++;
        static const char plain[] = "\"\"\\\\//b\bf\fn\nr\rt\t";
        if (escape == 'u') {
            char16_t units[2] = {hex(), 0};
            const bool isPair = QChar::isHighSurrogate(units[0]) && end - at > 1 && at[0] == '\\' && at[1] == 'u';
            if (isPair) {
                at += 2;
                units[1] = hex();
            }
            unescaped += QString(reinterpret_cast<QChar *>(units), isPair ? 2 : 1).toStdString();
            continue;
        }
        size_t found = 0;
        while (plain[found] && plain[found] != escape) found += 2;
        if (!plain[found]) Fail("unknown escape");
        unescaped += plain[found + 1];
    }
}

// The digits of a number, after a look at its form.
std::string_view JsonReader::TakeDigits()
{
    const char *const begin = at;
    const auto digits = [this] {
        const char *const first = at;
        while (at != end && *at >= '0' && *at <= '9') ++at;
        if (at == first) Fail("a digit was expected");
    };
    if (*at == '-') ++at;
    // A leading zero stands alone: 012 ends after the 0, and the 1 then fails where a comma or the
    // end is due.
    if (at != end && *at == '0') ++at;
    else digits();
    if (at != end && *at == '.') {
        ++at;
        digits();
    }
    if (at != end && (*at == 'e' || *at == 'E')) {
        ++at;
        if (at != end && (*at == '+' || *at == '-')) ++at;
        digits();
    }
    return {begin, size_t(at - begin)};
}

static double ToNumber(std::string_view digits)
{
    constexpr size_t Exact = 15;  // so many digits fit a double
    double value = 0;
    size_t read = 0;
    while (read < digits.size() && digits[read] >= '0' && digits[read] <= '9')
        value = value * 10 + (digits[read++] - '0');
    // Up to 999999999999999 each step stays a whole number below 2^53, so nothing is rounded. A
    // minus stops the loop at once and leaves the number to from_chars.
    if (read == digits.size() && read <= Exact) return value;
    if (std::from_chars(digits.data(), digits.data() + digits.size(), value).ec == std::errc()) return value;
    // The error is the same for too large and too small, so the form has to tell them apart:
    // 1e-400 becomes 0, -1e400 the lowest finite double. Infinity would be written back as 0.
    const size_t exponent = digits.find_first_of("eE");
    const bool isTiny = exponent == digits.npos ? digits.substr(digits[0] == '-').starts_with("0.")
                                                : digits.substr(exponent + 1).starts_with('-');
    const double largest = std::numeric_limits<double>::max();
    return isTiny ? 0 : digits[0] == '-' ? -largest : largest;
}

double JsonReader::TakeNumber()
{
    const Kind kind = Next();
    if (kind == Number) return ToNumber(TakeDigits());
    if (kind == Flag) return TakeFlag();
    Skip();
    return 0;
}

qint64 JsonReader::TakeWhole()
{
    if (Next() != Number) return qint64(TakeNumber());
    const std::string_view digits = TakeDigits();
    qint64 whole = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), whole);
    // Whole numbers that from_chars takes to the last digit are exact, such as 9007199254740993,
    // which a double would round to 9007199254740992. For 2.9 it stops at the point, and the way
    // through double gives 2.
    return error == std::errc() && end == digits.data() + digits.size() ? whole : Json::WholeNumber(ToNumber(digits));
}

bool JsonReader::TakeFlag()
{
    const Kind kind = Next();
    if (kind == Number) return TakeNumber() != 0;
    // Looked at before Skip, which moves `at`. A text counts as false, even "true".
    const bool flag = kind == Flag && *at == 't';
    Skip();
    return flag;
}

QString JsonReader::TakeText()
{
    switch (Next()) {
    case Text: return ToText(TakeString());
    case Flag: return TakeFlag() ? "true" : "false";
    // Goes through a double and the writer, so 1.50 becomes 1.5 and 1e2 becomes 100.
    case Number: return QString::fromLatin1(Json::Write(TakeNumber()));
    default: Skip(); return {};
    }
}

void JsonReader::Skip()
{
    switch (Next()) {
    case Null: return Word("null");
    case Flag: return Word(*at == 't' ? "true" : "false");
    case Number: TakeDigits(); return;
    case Text: TakeString(); return;
    case List: return ForElements([this] { Skip(); });
    case Object: return ForMembers([this](std::string_view) { Skip(); });
    }
}

void JsonReader::Finish()
{
    Peek();
    if (at != end) Fail("something follows the end");
}

// Tables and saves are full of "0", "1" and "": one copy serves them all.
static QString ShortText(std::string_view utf8)
{
    static const std::array<QString, 128> letters = [] {
        std::array<QString, 128> all;
        for (size_t code = 1; code < all.size(); ++code) all[code] = QChar(char16_t(code));
        // Empty but not null, for a null text would be written as null.
        all[0] = "";
        return all;
    }();
    return letters[utf8.empty() ? 0 : size_t(utf8[0])];
}

QString JsonReader::ToText(std::string_view utf8)
{
    // A zero character must not use the table, where slot 0 is the empty text.
    if (utf8.empty() || (utf8.size() == 1 && utf8[0] && uchar(utf8[0]) < 0x80)) return ShortText(utf8);
    constexpr size_t Short = 48;  // keys and IDs, the most of a save
    if (utf8.size() > Short) return QString::fromUtf8(utf8.data(), qsizetype(utf8.size()));
    char16_t units[Short];
    char16_t all = 0;
    // One test after the loop finds a byte above 0x7F anywhere; without one, each byte is a UTF-16
    // unit as it stands.
    for (size_t i = 0; i < utf8.size(); ++i) all |= units[i] = uchar(utf8[i]);
    if (all >= 0x80) return QString::fromUtf8(utf8.data(), qsizetype(utf8.size()));
    return QString(reinterpret_cast<QChar *>(units), qsizetype(utf8.size()));
}
