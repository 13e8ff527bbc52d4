#include "Json.h"
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <array>
#include <charconv>
#include <cmath>
#include <cstring>

using Node = rapidjson::Value;

static const Node &NodeOf(const void *node)
{
    static const Node none;
    return node ? *static_cast<const Node *>(node) : none;
}

// ---- writing

void JsonWriter::Separate()
{
    if (needsComma) Text.append(',');
    needsComma = true;
}

void JsonWriter::BeginObject() { Separate(); Text.append('{'); needsComma = false; }
void JsonWriter::EndObject() { Text.append('}'); needsComma = true; }
void JsonWriter::BeginArray() { Separate(); Text.append('['); needsComma = false; }
void JsonWriter::EndArray() { Text.append(']'); needsComma = true; }

void JsonWriter::Key(const char *name)
{
    Separate();
    Text.append('"').append(name).append("\":", 2);
    needsComma = false;
}

void JsonWriter::Key(const QString &name)
{
    Separate();
    Quote(name);
    Text.append(':');
    needsComma = false;
}

void JsonWriter::Null() { Separate(); Text.append("null", 4); }
void JsonWriter::Value(bool value) { Separate(); value ? Text.append("true", 4) : Text.append("false", 5); }

void JsonWriter::Value(qint64 value)
{
    Separate();
    char digits[24];
    Text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr - digits);
}

void JsonWriter::Value(double value)
{
    if (!std::isfinite(value)) value = 0;
    if (value == std::trunc(value) && std::fabs(value) < 1e15) return Value(qint64(value));
    Separate();
    char digits[40];
    Text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr - digits);
}

void JsonWriter::Value(const QString &text)
{
    if (text.isNull()) return Null();
    Separate();
    Quote(text);
}

void JsonWriter::Quote(const QString &text)
{
    const qsizetype start = Text.size();
    Text.resize(start + text.size() * 6 + 2);   // the longest escape of one unit has six characters
    char *out = Text.data() + start;
    *out++ = '"';
    const char16_t *in = reinterpret_cast<const char16_t *>(text.utf16());
    const char16_t *end = in + text.size();
    static const char hex[] = "0123456789abcdef";
    while (in != end) {
        const char16_t unit = *in++;
        if (unit == '"' || unit == '\\') { *out++ = '\\'; *out++ = char(unit); }
        else if (unit >= 0x20 && unit < 0x80) *out++ = char(unit);
        else if (unit == '\n') { *out++ = '\\'; *out++ = 'n'; }
        else if (unit == '\t') { *out++ = '\\'; *out++ = 't'; }
        else if (unit == '\r') { *out++ = '\\'; *out++ = 'r'; }
        else if (unit < 0x20) { std::memcpy(out, "\\u00", 4); out[4] = hex[unit >> 4]; out[5] = hex[unit & 15]; out += 6; }
        else if (unit < 0x800) { *out++ = char(0xC0 | unit >> 6); *out++ = char(0x80 | (unit & 0x3F)); }
        else if (QChar::isHighSurrogate(unit) && in != end && QChar::isLowSurrogate(*in)) {
            const char32_t point = QChar::surrogateToUcs4(unit, *in++);
            *out++ = char(0xF0 | point >> 18);
            *out++ = char(0x80 | (point >> 12 & 0x3F));
            *out++ = char(0x80 | (point >> 6 & 0x3F));
            *out++ = char(0x80 | (point & 0x3F));
        } else {
            const char16_t whole = QChar::isSurrogate(unit) ? u'\uFFFD' : unit;   // half a pair has no UTF-8 form
            *out++ = char(0xE0 | whole >> 12);
            *out++ = char(0x80 | (whole >> 6 & 0x3F));
            *out++ = char(0x80 | (whole & 0x3F));
        }
    }
    *out++ = '"';
    Text.truncate(out - Text.constData());
}

// ---- reading

struct JsonDocument::Parsed {
    QByteArray text;
    rapidjson::Document tree;
};

JsonDocument::JsonDocument(const QByteArray &utf8) : parsed(std::make_unique<Parsed>())
{
    parsed->text = utf8;
    parsed->text.detach();
    constexpr auto flags = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseIterativeFlag;
    parsed->tree.ParseInsitu<flags>(parsed->text.data());
    if (!parsed->tree.HasParseError()) return;
    throw JsonError(std::string("invalid JSON at byte ") + std::to_string(parsed->tree.GetErrorOffset()) + ": "
                    + rapidjson::GetParseError_En(parsed->tree.GetParseError()));
}

JsonDocument::~JsonDocument() = default;
JsonValue JsonDocument::Root() const { return JsonValue(static_cast<const Node *>(&parsed->tree)); }

bool JsonValue::IsNull() const { return NodeOf(node).IsNull(); }
bool JsonValue::IsObject() const { return NodeOf(node).IsObject(); }
bool JsonValue::IsArray() const { return NodeOf(node).IsArray(); }
bool JsonValue::IsText() const { return NodeOf(node).IsString(); }

double JsonValue::Number() const
{
    const Node &value = NodeOf(node);
    return value.IsNumber() ? value.GetDouble() : value.IsTrue() ? 1 : 0;
}

qint64 JsonValue::Whole() const
{
    const Node &value = NodeOf(node);
    return value.IsInt64() ? value.GetInt64() : Json::WholeNumber(Number());
}

bool JsonValue::Bool() const
{
    const Node &value = NodeOf(node);
    return value.IsTrue() || (value.IsNumber() && value.GetDouble() != 0);
}

// Tables and saves are full of "0", "1" and "": one copy serves them all.
static QString ShortText(const Node &value)
{
    static const std::array<QString, 128> letters = [] {
        std::array<QString, 128> all;
        for (size_t code = 1; code < all.size(); ++code) all[code] = QChar(char16_t(code));
        all[0] = "";
        return all;
    }();
    return letters[value.GetStringLength() ? size_t(value.GetString()[0]) : 0];
}

QString JsonValue::Text() const
{
    const Node &value = NodeOf(node);
    if (value.IsString() && value.GetStringLength() < 2 && value.GetString()[0] >= 0) return ShortText(value);
    if (value.IsString()) {
        const QString text = QString::fromUtf8(value.GetString(), value.GetStringLength());
        return text.isNull() ? QString("") : text;
    }
    if (value.IsBool()) return value.GetBool() ? QStringLiteral("true") : QStringLiteral("false");
    if (!value.IsNumber()) return {};
    JsonWriter out;
    out.Value(value.GetDouble());
    return QString::fromLatin1(out.Text);
}

int JsonValue::Size() const
{
    const Node &value = NodeOf(node);
    return value.IsArray() ? int(value.Size()) : value.IsObject() ? int(value.MemberCount()) : 0;
}

JsonValue JsonValue::At(int index) const
{
    const Node &value = NodeOf(node);
    return JsonValue(value.IsArray() ? &value[rapidjson::SizeType(index)] : &(value.MemberBegin() + index)->value);
}

QString JsonValue::KeyAt(int index) const
{
    const Node &name = (NodeOf(node).MemberBegin() + index)->name;
    return QString::fromUtf8(name.GetString(), name.GetStringLength());
}

JsonValue JsonValue::Member(const char *name) const
{
    const Node &value = NodeOf(node);
    if (!value.IsObject()) return JsonValue(nullptr);
    const auto found = value.FindMember(name);
    return JsonValue(found == value.MemberEnd() ? nullptr : &found->value);
}

qint64 Json::WholeNumber(double value)
{
    if (std::isnan(value)) return 0;
    if (value >= 9223372036854775807.0) return std::numeric_limits<qint64>::max();
    if (value <= -9223372036854775808.0) return std::numeric_limits<qint64>::min();
    return qint64(value);
}

// ---- records

RecordType::RecordType(std::initializer_list<std::initializer_list<RecordMember>> lines)
{
    for (const auto &line : lines)
        for (const RecordMember &member : line) {
            if (!member.Base) { members.push_back(member); continue; }
            for (RecordMember inherited : member.Base->members) {
                inherited.Offset += member.Offset;
                members.push_back(inherited);
            }
        }
    for (const RecordMember &member : members) hasProperties |= member.IsProperty;
}

void RecordType::Write(const void *record, JsonWriter &out) const
{
    out.BeginObject();
    for (const RecordMember &member : members) {
        out.Key(member.Name);
        member.Write(static_cast<const char *>(record) + member.Offset, out);
    }
    out.EndObject();
}

void RecordType::Read(void *record, JsonValue in) const
{
    const Node &object = NodeOf(in.node);
    // Members mostly come in the order in which they were written, so the search starts behind the last hit.
    const auto pass = [&](bool properties) {
        size_t next = 0;
        for (auto entry = object.MemberBegin(); entry != object.MemberEnd(); ++entry) {
            const char *name = entry->name.GetString();
            for (size_t tried = 0; tried < members.size(); ++tried) {
                const size_t index = (next + tried) % members.size();
                const RecordMember &member = members[index];
                if (std::strcmp(member.Name, name) != 0) continue;
                next = index + 1;
                if (member.Read && member.IsProperty == properties) member.Read(static_cast<char *>(record) + member.Offset, JsonValue(&entry->value));
                break;
            }
        }
    };
    if (hasProperties) pass(true);
    pass(false);
}
