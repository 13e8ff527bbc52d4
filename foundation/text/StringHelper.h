#pragma once
#include "Json.h"
#include <QColor>
#include <optional>

class StringSet;

// Texts: small tests and forms, random keys, hashes, packing, records as JSON, colours and the word filter.
// Most callers use the short name S.
class StringHelper {
public:
    static QString Repeat(const QString &s, int num);
    static QString AddOrdinal(int num);  // 1st, 2nd, 3rd, 4th, 11th, ...
    static QString ToKatakana(const QString &s);
    static QString ToHiragana(const QString &s);
    static QString ForSortBody(const QString &body);              // what sorting and filtering compare
    static int CompareNames(const QString &a, const QString &b);  // as a dictionary sorts: negative when a comes first
    static void CopyToClipboard(const QString &body);
    static QString PasteFromClipboard();

    static QString RandomString(int number);       // of a-z, A-Z, 0-9
    static QString GenerateKey();                  // a new GUID
    static int ConvertToInt(const QString &body);  // from the UTF-8 bytes, positions from 1

    static QString Md5Sum(const QString &strToEncrypt);
    static QString NewSHA256(const QString &strToEncrypt);
    static QString SHA256(const QString &strToEncrypt, const QString &key);  // HMAC, as Base64
    static QString BytesToHex(const QByteArray &bytes);
    static QString ToBase64(const QString &input);
    static QString FromBase64(const QString &input);  // raises FormatError
    static QByteArray ToBytes(const QString &body) { return body.toUtf8(); }
    static QString FromBytes(const QByteArray &bytes) { return QString::fromUtf8(bytes); }

    // The zip form: one zlib stream, as Base64 or as bytes. Unpacking raises ZipError.
    static QString DoZip(const QString &body);
    static QByteArray DoZipBytes(const QString &body);
    static QString DoUnzip(const QString &body);
    static QString DoUnzip(const QByteArray &body);
    static QString ExDecrypt(const QString &val);  // unpacked when it can be, else as it is

    template<class T> static QString ToJson(const T &obj) { return QString::fromUtf8(Json::Write(obj)); }
    template<class T> static T FromJson(const QString &json) { return Json::Read<T>(json.toUtf8()); }
    static QString Encrypt(const QString &val);
    static QString Decrypt(const QString &val);  // raises CipherError

    // "#F00", "#FF0000", with an alpha part behind, or a name.
    static bool IsColor(const QString &htmlString) { return ToColorOrNull(htmlString).has_value(); }
    static QColor ToColor(const QString &htmlString) { return ToColorOrDefault(htmlString, Qt::white); }
    static QColor ToColorOrDefault(const QString &htmlString, const QColor &defaultValue = QColor(0, 0, 0, 0));
    static std::optional<QColor> ToColorOrNull(const QString &htmlString);

    static StringSet BadWords;                              // regular expressions
    static void SetBadWords(const QString &listrows);       // separated by commas
    static QString FilterWords(const QString &inputWords);  // bad ones become "****"
    static bool HasBadWords(const QString &inputWords);
    static bool ContainURL(const QString &s);
    static bool ContainInvalidName(const QString &s);  // of the deploy settings' list
};
