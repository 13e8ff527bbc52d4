/*
 * Builds JSON text piece by piece, keeps a parsed document as a tree of places in its text, and
 * carries records to and from JSON by their member tables. Output collects in a fixed chunk that
 * goes over to Text when its room runs out or the outermost value ends. The tree holds names and
 * positions only; a JsonValue reads its value from the text again when asked. A record's
 * description is flattened once; Write follows it in order, and Read matches names against it.
 */
#include "Json.h"
#include <charconv>
#include <cmath>
#include <cstring>

// ---- writing

void JsonWriter::Spill()
{
    Text.append(chunk, used);
    used = 0;
}

void JsonWriter::Put(const char *text, qsizetype size)
{
    // Spilled first, so that a piece too large for the chunk still lands behind what came before
    // it.
    if (size > ChunkSize - used) Spill();
    if (size > ChunkSize) {
        Text.append(text, size);
        return;
    }
    std::memcpy(chunk + used, text, size_t(size));
    used += size;
}

void JsonWriter::Separate()
{
    if (needsComma) Put(',');
    needsComma = true;
}

void JsonWriter::Ended()
{
    if (depth == 0) Spill();
}

void JsonWriter::Begin(char bracket)
{
    Separate();
    Put(bracket);
    needsComma = false;
    ++depth;
}

void JsonWriter::End(char bracket)
{
    Put(bracket);
    needsComma = true;
    --depth;
    Ended();
}

void JsonWriter::BeginObject() { Begin('{'); }
void JsonWriter::EndObject() { End('}'); }
void JsonWriter::BeginArray() { Begin('['); }
void JsonWriter::EndArray() { End(']'); }

void JsonWriter::Key(const QString &name)
{
    Separate();
    Quote(name);
    Put(':');
    needsComma = false;
}

void JsonWriter::Null()
{
    Separate();
    Put("null", 4);
    Ended();
}
void JsonWriter::Value(bool value)
{
    Separate();
    value ? Put("true", 4) : Put("false", 5);
    Ended();
}

void JsonWriter::Value(qint64 value)
{
    Separate();
    char digits[24];
    Put(digits, std::to_chars(digits, digits + sizeof digits, value).ptr - digits);
    Ended();
}

void JsonWriter::Value(double value)
{
    if (!std::isfinite(value)) value = 0;
    // 3.0 becomes 3, while 1e15 goes on to to_chars and becomes 1e+15. The integer overload calls
    // Separate itself, so this returns before ours.
    if (value == std::trunc(value) && std::fabs(value) < 1e15) return Value(qint64(value));
    Separate();
    char digits[40];
    Put(digits, std::to_chars(digits, digits + sizeof digits, value).ptr - digits);
    Ended();
}

void JsonWriter::Value(const QString &text)
{
    if (text.isNull()) return Null();
    Separate();
    Quote(text);
    Ended();
}

// Writes one character that is more than a plain ASCII one; takes two units when they are a pair.
static char *PutCharacter(char *out, const char16_t *&in, const char16_t *end)
{
    static const char hex[] = "0123456789abcdef";
    const char16_t unit = *in++;
    if (unit < 0x80) {
        *out++ = '\\';
        // Pairs of a character and its escape letter. The test for zero is needed because strchr
        // also finds the closing zero, with nothing behind it.
        const char *escape = std::strchr("\"\"\\\\\nn\tt\rr", unit);
        if (unit && escape) {
            *out++ = escape[1];
            return out;
        }
        std::memcpy(out, "u00", 3);
        out[3] = hex[unit >> 4];
        out[4] = hex[unit & 15];
        return out + 5;
    }
    char32_t point = unit;
    if (QChar::isSurrogate(unit)) {
        const bool isPair = QChar::isHighSurrogate(unit) && in != end && QChar::isLowSurrogate(*in);
        point = isPair ? QChar::surrogateToUcs4(unit, *in++) : U'\uFFFD';  // half a pair has no UTF-8 form
    }
    // Counts the bytes after the first. U+00E9 needs one: 0xC0 | 3 gives C3, then 0x80 | 0x29
    // gives A9.
    const int more = point < 0x800 ? 1 : point < 0x10000 ? 2 : 3;
    static const uchar lead[] = {0, 0xC0, 0xE0, 0xF0};
    *out++ = char(lead[more] | point >> 6 * more);
    for (int i = more - 1; i >= 0; --i) *out++ = char(0x80 | (point >> 6 * i & 0x3F));
    return out;
}

void JsonWriter::Quote(const QString &text)
{
    constexpr qsizetype LongestCharacter = 6;
    const char16_t *in = reinterpret_cast<const char16_t *>(text.constData());
    const char16_t *const end = in + text.size();
    Put('"');
    while (in != end) {
        if (ChunkSize - used < LongestCharacter) Spill();
        const char16_t *const stop = in + std::min<qsizetype>(end - in, ChunkSize - used);
        char *out = chunk + used;
        while (in != stop && *in >= 0x20 && *in < 0x80 && *in != '"' && *in != '\\') *out++ = char(*in++);
        used = out - chunk;
        if (in == stop) continue;
        if (ChunkSize - used < LongestCharacter) Spill();
        // Gets end rather than stop, so that a pair is not cut where the chunk's room ran out.
        used = PutCharacter(chunk + used, in, end) - chunk;
    }
    Put('"');
}

// ---- trees

struct JsonNode {
    // A copy, since the name may lie in the reader's buffer, which the next escaped text
    // overwrites.
    std::string Name;       // of an object's member
    std::string_view From;  // the text from its value on
    std::vector<JsonNode> Children;

    JsonNode(std::string_view name, JsonReader &in) : Name(name), From(in.Rest())
    {
        if (in.Next() == JsonReader::List) in.ForElements([&] { Children.emplace_back("", in); });
        else in.ForMembers([&](std::string_view member) { Children.emplace_back(member, in); });
    }
};

JsonDocument::JsonDocument(const QByteArray &utf8) : text(utf8)
{
    JsonReader in(text);
    root = std::make_unique<JsonNode>("", in);
    in.Finish();
}

JsonDocument::~JsonDocument() = default;

// A missing value reads as null, so calls of Member can be chained without a test.
JsonReader JsonValue::Reader() const { return JsonReader(node ? node->From : "null"); }

int JsonValue::Size() const { return node ? int(node->Children.size()) : 0; }
JsonValue JsonValue::At(int index) const { return JsonValue(&node->Children[size_t(index)]); }
QString JsonValue::KeyAt(int index) const { return JsonReader::ToText(node->Children[size_t(index)].Name); }

JsonValue JsonValue::Member(const char *name) const
{
    if (!IsObject()) return JsonValue(nullptr);
    // Of duplicate names the first wins here, whereas a record keeps the last.
    for (const JsonNode &child : node->Children)
        if (child.Name == name) return JsonValue(&child);
    return JsonValue(nullptr);
}

qint64 Json::WholeNumber(double value)
{
    if (std::isnan(value)) return 0;
    // As a double this bound is 2^63, one more than a qint64 holds, hence >=; casting it would be
    // undefined.
    if (value >= 9223372036854775807.0) return std::numeric_limits<qint64>::max();
    if (value <= -9223372036854775808.0) return std::numeric_limits<qint64>::min();
    return qint64(value);
}

// ---- records

RecordType::RecordType(std::initializer_list<std::initializer_list<RecordMember>> lines)
{
    for (const auto &line : lines)
        for (const RecordMember &member : line) {
            if (!member.Base) {
                members.push_back(member);
                continue;
            }
            for (RecordMember inherited : member.Base->members) {
                // The base's functions expect a pointer to the base. If it begins at byte 16 and a
                // member of it has offset 8, the sum is 24.
                inherited.Offset += member.Offset;
                members.push_back(inherited);
            }
        }
    for (RecordMember &member : members) {
        member.Head = '"' + std::string(member.Name) + "\":";
        // The 2 is a value of one byte and a comma; the initial 1 is two braces less the comma
        // that the last member lacks. Memo and Amount alone make 1 + 9 + 11 = 21, the size of
        // {"Memo":0,"Amount":0}.
        leastText += qsizetype(member.Head.size()) + 2;
        hasProperties |= member.IsProperty;
    }
}

void RecordType::Write(const void *record, JsonWriter &out) const
{
    out.BeginObject();
    for (const RecordMember &member : members) {
        out.Separate();
        out.Put(member.Head.data(), qsizetype(member.Head.size()));
        out.needsComma = false;
        member.Write(static_cast<const char *>(record) + member.Offset, out);
    }
    out.EndObject();
}

void RecordType::Read(void *record, JsonReader &in) const
{
    const bool isObject = in.Next() == JsonReader::Object;
    const char *const from = in.Rest().data();
    if (isObject && hasProperties) {
        // Setters run in a pass of their own over the same text, so the plain fields, read after
        // them, have the last word on what a setter changed.
        JsonReader ahead = in;
        ReadMembers(record, ahead, true);
        // Carried over, or what the first pass did to the allowance would be lost with the copy.
        in.MayLack = ahead.MayLack;
    }
    isObject ? ReadMembers(record, in, false) : in.Skip();
    in.Weigh(from, leastText);
}

void RecordType::ReadMembers(void *record, JsonReader &in, bool properties) const
{
    size_t next = 0;  // members mostly come in the order and the form in which they were written
    for (bool more = in.Enter('}'); more; more = in.More('}')) {
        // Text in the written order costs one comparison per member. With A, B, C described and B
        // absent, C fails against B's head, is found by name at 2, and matching goes on behind it.
        if (next == members.size() || !in.TakeIf(members[next].Head)) {
            const std::string_view name = in.TakeName();
            for (next = 0; next < members.size() && members[next].Name != name;) ++next;
        }
        const RecordMember *member = next < members.size() ? &members[next++] : nullptr;
        // Views and members of the other pass are skipped, for each value must be consumed before
        // More looks for the comma.
        if (member && member->Read && member->IsProperty == properties)
            member->Read(static_cast<char *>(record) + member->Offset, in);
        else in.Skip();
    }
}
