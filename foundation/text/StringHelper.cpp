/*
 * Helpers that turn one text into another or test it: sort forms, random keys, hashes, packing,
 * colours and the word filter. Most keep nothing between calls and build on a few file-local
 * functions, so a change in Moved, HexHash or Decoded reaches several public methods. The word
 * filter is the exception: SetBadWords fills the shared BadWords, and FilterWords and HasBadWords
 * reach it through a matcher that is rebuilt when the list has changed.
 */
#include "StringHelper.h"
#include "Machine.h"
#include "N.h"
#include "StringSet.h"
#include "TextCipher.h"
#include "TextFormat.h"
#include "WordMatcher.h"
#include "Zip.h"
#include <QCollator>
#include <QCryptographicHash>
#include <QMessageAuthenticationCode>
#include <QUuid>

// Defined here because the header only declares StringSet by name. BadWordMatcher compares this
// set on every use, so a direct change to it takes effect as well.
StringSet StringHelper::BadWords;

QString StringHelper::Repeat(const QString &s, int num)
{
    QString text;
    N::NumLoop(num, [&](int) { text += s; });
    return text;
}

QString StringHelper::AddOrdinal(int num)
{
    const QString number = QString::number(num);
    if (num <= 0) return number;
    // The tens digit 1 takes "th" whatever follows: 112 % 100 / 10 is 1, so last becomes 0 and the
    // result is "112th", while 22 keeps last 2 and becomes "22nd".
    const int last = num % 100 / 10 == 1 ? 0 : num % 10;
    return number + (last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th");
}

// Shifts the units from first to last by a fixed distance and leaves others alone. The ranges used
// below lie exactly 0x60 apart (0x3041 + 0x60 = 0x30A1), so each direction undoes the other within
// them.
static QString Moved(QString s, char16_t first, char16_t last, int by)
{
    for (QChar &unit : s)
        if (unit >= first && unit <= last) unit = QChar(unit.unicode() + by);
    return s;
}

QString StringHelper::ToKatakana(const QString &s) { return Moved(s, u'\u3041', u'\u3096', 0x60); }
QString StringHelper::ToHiragana(const QString &s) { return Moved(s, u'\u30A1', u'\u30F6', -0x60); }
// Hiragana and katakana spellings of a word, and upper and lower case, come out equal here.
QString StringHelper::ForSortBody(const QString &body) { return ToHiragana(body).toLower(); }

int StringHelper::CompareNames(const QString &a, const QString &b)
{
    static const QCollator collator{QLocale(QLocale::English)};  // one order for every device
    return collator.compare(a, b);
}

void StringHelper::CopyToClipboard(const QString &body) { Machine::I().SetClipboard(body); }
QString StringHelper::PasteFromClipboard() { return Machine::I().Clipboard(); }

QString StringHelper::RandomString(int number)
{
    static const char letters[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    QString text;
    // The array has 62 characters and a closing zero, so the index must stay below 62.
    for (int i = 0; i < number; ++i) text += QLatin1Char(letters[N::Dice(0, 62)]);
    return text;
}

QString StringHelper::GenerateKey() { return QUuid::createUuid().toString(QUuid::WithoutBraces); }

int StringHelper::ConvertToInt(const QString &body)
{
    // Each byte counts by its position: "AB" gives 1 * 65 + 2 * 66 = 197, "BA" gives 196. The sum
    // is unsigned so that long texts wrap around, and the result can therefore be negative. The
    // cast to uchar keeps bytes above 127 positive.
    quint32 sum = 0, position = 0;
    for (const char byte : body.toUtf8()) sum += ++position * uchar(byte);
    return int(sum);
}

static QString HexHash(const QString &text, QCryptographicHash::Algorithm algorithm)
{
    return QCryptographicHash::hash(text.toUtf8(), algorithm).toHex();
}

QString StringHelper::Md5Sum(const QString &strToEncrypt) { return HexHash(strToEncrypt, QCryptographicHash::Md5); }
QString StringHelper::NewSHA256(const QString &strToEncrypt)
{
    return HexHash(strToEncrypt, QCryptographicHash::Sha256);
}

QString StringHelper::SHA256(const QString &strToEncrypt, const QString &key)
{
    // One byte for each UTF-16 unit, with "?" for anything beyond ASCII. Hashing UTF-8 instead
    // would change the result for every text with such characters.
    const auto ascii = [](QString text) {
        for (QChar &unit : text)
            if (unit > u'\x7F') unit = u'?';
        return text.toLatin1();
    };
    return QMessageAuthenticationCode::hash(ascii(strToEncrypt), ascii(key), QCryptographicHash::Sha256).toBase64();
}

QString StringHelper::BytesToHex(const QByteArray &bytes) { return bytes.toHex(); }

static QByteArray Decoded(const QString &base64)
{
    // Without this option Qt skips characters that aren't Base64 and decodes the rest, so wrong
    // input would go unnoticed.
    const auto result = QByteArray::fromBase64Encoding(base64.toLatin1(), QByteArray::AbortOnBase64DecodingErrors);
    if (!result) throw FormatError("this is no Base64 text");
    return *result;
}

QString StringHelper::ToBase64(const QString &input) { return input.toUtf8().toBase64(); }
QString StringHelper::FromBase64(const QString &input) { return Decoded(input); }

QString StringHelper::DoZip(const QString &body) { return DoZipBytes(body).toBase64(); }
QByteArray StringHelper::DoZipBytes(const QString &body) { return Zip::Pack(body.toUtf8()); }
QString StringHelper::DoUnzip(const QString &body) { return DoUnzip(Decoded(body)); }
QString StringHelper::DoUnzip(const QByteArray &body) { return Zip::Unpack(body); }

QString StringHelper::ExDecrypt(const QString &val)
{
    // The attempt itself is the test for packed text. A std::runtime_error from decoding or
    // unpacking gives val back unchanged; exceptions of other types pass through.
    try {
        return DoUnzip(val);
    } catch (const std::runtime_error &) {
        return val;
    }
}

QString StringHelper::Encrypt(const QString &val) { return TextCipher::Encrypt(val.toUtf8()); }
QString StringHelper::Decrypt(const QString &val) { return TextCipher::Decrypt(val.toLatin1()); }

QColor StringHelper::ToColorOrDefault(const QString &htmlString, const QColor &defaultValue)
{
    return ToColorOrNull(htmlString).value_or(defaultValue);
}

std::optional<QColor> StringHelper::ToColorOrNull(const QString &htmlString)
{
    QString name = htmlString;
    const bool isShort = name.size() == 5;                      // "#RGBA"
    if (name.startsWith('#') && (isShort || name.size() == 9))  // the alpha part stands last here
        name = '#' + name.last(isShort ? 1 : 2).repeated(isShort ? 2 : 1) + (isShort ? QString() : name.mid(1, 6));
    // The size is 3 only after the step above. A colour name of five letters, such as "green",
    // also sets isShort but must stay as it is.
    if (isShort && name.size() == 3)
        for (const QChar digit : htmlString.mid(1, 3)) name += QString(2, digit);
    const QColor color(name);
    return color.isValid() ? std::optional(color) : std::nullopt;
}

void StringHelper::SetBadWords(const QString &listrows)
{
    // The new list replaces the old one. An expression can't contain a comma, since "a{1,2}" would
    // be split into two.
    BadWords.clear();
    for (const QString &word : listrows.split(',')) BadWords.Gain(word);
}

static const WordMatcher &BadWordMatcher()
{
    static QStringList words;
    static WordMatcher matcher;
    // Building the matcher is saved while the list stays the same. Both statics start empty, so an
    // empty list is served by the default matcher.
    if (words != StringHelper::BadWords.List()) {
        words = StringHelper::BadWords.List();
        matcher = WordMatcher(words);
    }
    return matcher;
}

QString StringHelper::FilterWords(const QString &inputWords) { return BadWordMatcher().Replaced(inputWords, "****"); }
bool StringHelper::HasBadWords(const QString &inputWords) { return BadWordMatcher().IsIn(inputWords); }

// A scheme, "://" and a host name with at least one dot.
bool StringHelper::ContainURL(const QString &s)
{
    // The size test comes first because callers pass positions up to one past the end or beyond.
    const auto isHost = [&](qsizetype at) {
        return at < s.size() && (s[at].isLetterOrNumber() || s[at].isMark() || s[at] == '_' || s[at] == '-');
    };
    for (qsizetype at = s.indexOf("://"); at >= 0; at = s.indexOf("://", at + 1)) {
        const QStringView before = QStringView(s).left(at);
        if (!before.endsWith(u"http") && !before.endsWith(u"https") && !before.endsWith(u"ftp")) continue;
        qsizetype end = at + 3;
        while (isHost(end)) ++end;
        if (end > at + 3 && end < s.size() && s[end] == '.' && isHost(end + 1)) return true;
    }
    return false;
}
