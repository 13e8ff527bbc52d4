/*
 * Turns C++ values into JSON text and back, choosing the form of each type at compile time.
 * WriteTo and ReadFrom call themselves for what a pointer, map or list holds, and hand records to
 * the RecordType behind T::Record(). The macros at the end build that table from member names, and
 * its entries call WriteTo and ReadFrom again for the members. JsonWriter collects the output,
 * JsonReader walks the input, and JsonDocument lets callers look around in a text before they read
 * parts of it into types.
 */
#pragma once
#include "JsonReader.h"
#include <QByteArray>
#include <QList>
#include <QString>
#include <algorithm>
#ifndef Q_MOC_RUN  // moc cannot read this standard header
#include <concepts>
#endif
#include <initializer_list>
#include <limits>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

// Saved records as JSON, both ways, without an intermediate tree of our own.
//
// A record lists its saved members once, in its .cpp, in the order in which they are written:
//
//   struct Gift : StoredData { QString Memo; double Amount = 0; RECORD };
//   DESCRIBE(Gift, BASE(StoredData), FIELDS(Memo, Amount))
//
// Reading runs the constructor first, then matches members by exact name: unknown ones are skipped,
// missing ones keep what the constructor gave, null stores null, a collection replaces what was there.
// Writing, reading and writing again gives the same text.

class JsonWriter {
public:
    // Begin and End calls must be balanced, and inside an object each value needs a Key before it;
    // the writer checks neither.
    void BeginObject();
    void EndObject();
    void BeginArray();
    void EndArray();
    void Key(const QString &name);
    void Null();
    void Value(bool value);
    void Value(qint64 value);
    void Value(double value);         // shortest form that reads back equal; whole numbers without ".0"
    void Value(const QString &text);  // a null text is written as null

    QByteArray Text;  // complete as soon as the outermost value is

private:
    friend class RecordType;
    void Put(const char *text, qsizetype size);
    void Put(char sign)
    {
        if (used == ChunkSize) Spill();
        chunk[used++] = sign;
    }
    void Begin(char bracket);
    void End(char bracket);
    void Separate();
    void Ended();
    void Quote(const QString &text);
    void Spill();

    static constexpr qsizetype ChunkSize = 8192;
    char chunk[ChunkSize];  // what isn't in Text yet
    qsizetype used = 0;
    int depth = 0;
    // One flag does for all levels: an opening bracket clears it, and a closing one sets it, since
    // the level around then has an element.
    bool needsComma = false;
};

struct JsonNode;

// A place in a parsed document; valid while the document lives.
class JsonValue {
public:
    // No node stands for an absent member and reads as null.
    explicit JsonValue(const JsonNode *node) : node(node) {}
    bool IsNull() const { return Is(JsonReader::Null); }
    bool IsObject() const { return Is(JsonReader::Object); }
    bool IsArray() const { return Is(JsonReader::List); }
    bool IsText() const { return Is(JsonReader::Text); }
    double Number() const { return Reader().TakeNumber(); }  // 0 for what is no number
    qint64 Whole() const { return Reader().TakeWhole(); }    // truncated; whole numbers of 64 bits stay exact
    QString Text() const { return Reader().TakeText(); }     // null for null; numbers and flags as their text
    int Size() const;                                        // elements or members
    // The index must be from 0 to Size() - 1.
    JsonValue At(int index) const;
    QString KeyAt(int index) const;
    JsonValue Member(const char *name) const;  // a null value when absent
    JsonReader Reader() const;                 // reads this value

private:
    bool Is(JsonReader::Kind kind) const { return Reader().Next() == kind; }
    const JsonNode *node;
};

class JsonDocument {
public:
    explicit JsonDocument(const QByteArray &utf8);  // raises JsonError
    // Defined in the .cpp, where JsonNode is complete, as unique_ptr needs for deleting it.
    ~JsonDocument();
    JsonValue Root() const { return JsonValue(root.get()); }

private:
    // The nodes point into these bytes, so they must stay unchanged and outlive root; being
    // declared first, they are destroyed last.
    QByteArray text;
    std::unique_ptr<JsonNode> root;
};

// One line of a record's description.
struct RecordMember {
    // Goes into Head without escaping, so it must not contain quotes, backslashes or control
    // characters.
    const char *Name = nullptr;
    void (*Write)(const void *record, JsonWriter &) = nullptr;
    void (*Read)(void *record, JsonReader &) = nullptr;  // none: written, ignored on reading
    bool IsProperty = false;                             // applied before the plain fields
    // Set in a BASE line only. RecordType puts the base's members in place of such a line, so its
    // finished table has none.
    const class RecordType *Base = nullptr;
    std::ptrdiff_t Offset = 0;  // where the part that Write and Read expect begins
    std::string Head = {};      // as written: "Name":
};

class RecordType {
public:
    RecordType(std::initializer_list<std::initializer_list<RecordMember>> lines);
    void Write(const void *record, JsonWriter &) const;
    void Read(void *record, JsonReader &) const;
    const std::vector<RecordMember> &Members() const { return members; }

private:
    void ReadMembers(void *record, JsonReader &in, bool properties) const;
    std::vector<RecordMember> members;
    bool hasProperties = false;
    qsizetype leastText = 1;  // with the shortest values
};

namespace Json {

template<class T>
concept IsRecord = requires
{
    {
        T::Record()
        } -> std::same_as<const RecordType &>;
};
template<class T>
concept IsMap = requires
{
    typename T::mapped_type;
};
// QString has a value_type too and would otherwise be taken for a list of characters.
template<class T>
concept IsList = requires
{
    typename T::value_type;
}
&&!IsMap<T> && !std::same_as<T, QString>;
template<class T> struct SharedRecord : std::false_type {
};
template<class T> struct SharedRecord<std::shared_ptr<T>> : std::true_type {
    using Type = T;
};

template<class T> void WriteTo(JsonWriter &out, const T &value)
{
    if constexpr (SharedRecord<T>::value) {
        if (value) WriteTo(out, *value);
        else out.Null();
    } else if constexpr (IsRecord<T>) {
        T::Record().Write(&value, out);
    } else if constexpr (std::same_as<T, bool> || std::same_as<T, QString>) {
        // Tested before the integral types, for bool is one of them and would be written as 1 or
        // 0.
        out.Value(value);
    } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
        // Enums go by number, so renumbering the enumerators changes what saved text means.
        out.Value(qint64(value));
    } else if constexpr (std::is_floating_point_v<T>) {
        // A float widens first: 0.1f is written as 0.10000000149011612, which reads back as the
        // same float.
        out.Value(double(value));
    } else if constexpr (IsMap<T>) {
        out.BeginObject();
        for (const auto &[key, entry] : value) {
            out.Key(key);
            WriteTo(out, entry);
        }
        out.EndObject();
    } else {
        static_assert(IsList<T>, "no JSON form for this type");
        out.BeginArray();
        for (const auto &entry : value) WriteTo(out, entry);
        out.EndArray();
    }
}

qint64 WholeNumber(double value);  // truncates, saturates, NaN is 0

constexpr qsizetype LeastEntry = 16;  // bytes of text that most are longer than

template<class T> void ReadFrom(JsonReader &in, T &value)
{
    if constexpr (SharedRecord<T>::value) {
        if (in.Next() == JsonReader::Null) {
            in.Skip();
            value.reset();
            return;
        }
        // A new object instead of overwriting the old one, which others may share; it starts from
        // its constructor's values.
        value = std::make_shared<typename SharedRecord<T>::Type>();
        ReadFrom(in, *value);
    } else if constexpr (IsRecord<T>) {
        T::Record().Read(&value, in);
    } else if constexpr (std::same_as<T, bool>) {
        value = in.TakeFlag();
    } else if constexpr (std::same_as<T, QString>) {
        value = in.TakeText();
    } else if constexpr (std::is_enum_v<T>) {
        value = T(int(in.TakeWhole()));
    } else if constexpr (std::is_integral_v<T>) {
        // Clamped, not wrapped: 300 read into an 8-bit unsigned member gives 255, and -5 gives 0.
        value = T(std::clamp<qint64>(in.TakeWhole(), std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
        value = T(in.TakeNumber());
    } else if constexpr (IsMap<T>) {
        value.clear();
        in.ForMembers([&](std::string_view name) {
            const char *const from = in.Rest().data();
            // The key is made before the value is read, because the name may lie in a buffer that
            // the value's text overwrites. A duplicate name reads into the same entry again.
            ReadFrom(in, value[JsonReader::ToText(name)]);
            in.Weigh(from, LeastEntry);
        });
    } else {
        static_assert(IsList<T>, "no JSON form for this type");
        value.clear();
        in.ForElements([&] {
            const char *const from = in.Rest().data();
            // Starts from the default each time, so members that one entry lacks don't take over
            // the values of the entry before.
            typename T::value_type entry{};
            ReadFrom(in, entry);
            value.push_back(std::move(entry));
            in.Weigh(from, LeastEntry);
        });
    }
}

template<class T> void ReadFrom(JsonValue in, T &value)
{
    // Finish has no place here, as the reader's text goes on behind this value.
    JsonReader reader = in.Reader();
    ReadFrom(reader, value);
}

template<class T> QByteArray Write(const T &value)
{
    JsonWriter out;
    WriteTo(out, value);
    return std::move(out.Text);
}

// Text that isn't JSON raises JsonError and leaves the value half read. What comes from elsewhere `mayLack` only so
// much.
template<class T>
void ReadInto(const QByteArray &utf8, T &value, qsizetype mayLack = std::numeric_limits<qsizetype>::max())
{
    JsonReader in(utf8);
    in.MayLack = mayLack;
    ReadFrom(in, value);
    in.Finish();
}

template<class T> T Read(const QByteArray &utf8)
{
    T value{};
    ReadInto(utf8, value);
    return value;
}

// Another record with the same saved members.
template<class T> std::shared_ptr<T> DeepCopy(const T &record)
{
    // Goes through text, so nested shared records are copied as well, and members that aren't
    // saved hold what the constructor gave. Two pointers to one record become two records.
    auto copy = std::make_shared<T>();
    ReadInto(Write(record), *copy);
    return copy;
}

template<class> struct MemberOwner;
template<class C, class V> struct MemberOwner<V C::*> {
    using Owner = C;
    using Value = V;
};

// The functions take `record` for the address of a Self, since a void pointer can't adjust itself
// from derived to base; for inherited members Offset has to do that beforehand.
template<class Self, auto Pointer> RecordMember Field(const char *name)
{
    return {name,
        [](const void *record, JsonWriter &out) { WriteTo(out, static_cast<const Self *>(record)->*Pointer); },
        [](void *record, JsonReader &in) { ReadFrom(in, static_cast<Self *>(record)->*Pointer); }};
}

template<class Self, auto Getter, auto Setter> RecordMember Property(const char *name)
{
    using Value = std::remove_cvref_t<decltype((std::declval<const Self &>().*Getter)())>;
    return {name,
        [](const void *record, JsonWriter &out) { WriteTo(out, (static_cast<const Self *>(record)->*Getter)()); },
        [](void *record, JsonReader &in) {
            // The value is read whole, then set with one call. The setter isn't called when the
            // text lacks the member.
            Value value{};
            ReadFrom(in, value);
            (static_cast<Self *>(record)->*Setter)(value);
        },
        true};
}

// Leaves Read null, so the value is written like a property's but skipped by ReadMembers.
template<class Self, auto Getter> RecordMember View(const char *name)
{
    return {name,
        [](const void *record, JsonWriter &out) { WriteTo(out, (static_cast<const Self *>(record)->*Getter)()); }};
}

// Measures how far the cast moves the address, on aligned bytes in which no Self is built. A base
// that lies behind 8 other bytes gives 8. The base must not be virtual, because finding such a
// base needs a live object.
template<class Self, class Base> std::ptrdiff_t BaseOffset()
{
    alignas(Self) static char place[sizeof(Self)];
    return reinterpret_cast<char *>(static_cast<Base *>(reinterpret_cast<Self *>(place))) - place;
}

}  // namespace Json

#define RECORD                                                                                                         \
    static const RecordType &Record();                                                                                 \
    [[maybe_unused]] QString StoredJson() const;

// The table is built on the first call of Record(), so the order in which .cpp files are
// initialised doesn't matter, and a base's table is finished before the derived one copies from
// it. The macros for fields, properties, views and bases rely on the name Self from here.
#define DESCRIBE(Type, ...)                                                                                            \
    const RecordType &Type::Record()                                                                                   \
    {                                                                                                                  \
        using Self = Type;                                                                                             \
        static const RecordType type{__VA_ARGS__};                                                                     \
        return type;                                                                                                   \
    }                                                                                                                  \
    QString Type::StoredJson() const { return QString::fromUtf8(Json::Write(*this)); }
#define FIELDS(...)                                                                                                    \
    {                                                                                                                  \
        JSON_EACH(JSON_FIELD, __VA_ARGS__)                                                                             \
    }
// Keeps the saved name apart from the C++ name, so that a member can be renamed and old text still
// read.
#define FIELD_AS(name, member)                                                                                         \
    {                                                                                                                  \
        Json::Field<Self, &Self::member>(name)                                                                         \
    }
#define PROPERTY(name, getter, setter)                                                                                 \
    {                                                                                                                  \
        Json::Property<Self, &Self::getter, &Self::setter>(name)                                                       \
    }
#define VIEW(name, getter)                                                                                             \
    {                                                                                                                  \
        Json::View<Self, &Self::getter>(name)                                                                          \
    }
#define BASE(Type)                                                                                                     \
    {                                                                                                                  \
        RecordMember { nullptr, nullptr, nullptr, false, &Type::Record(), Json::BaseOffset<Self, Type>() }             \
    }

#define JSON_FIELD(member) Json::Field<Self, &Self::member>(#member),
// Kept apart so that JSON_EACH_AGAIN has no parentheses yet when it is first scanned. The call
// forms in a later scan, where JSON_EACH_STEP may expand again; a macro doesn't expand inside
// itself.
#define JSON_PARENS ()
// Four levels of four calls give 4 * 4 * 4 * 4 = 256 innermost scans, and a scan can release one
// more name. That limits the names in one FIELDS; a longer record can take a second one.
#define JSON_EXPAND(...) JSON_EXPAND4(JSON_EXPAND4(JSON_EXPAND4(JSON_EXPAND4(__VA_ARGS__))))
#define JSON_EXPAND4(...) JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(__VA_ARGS__))))
#define JSON_EXPAND3(...) JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(__VA_ARGS__))))
#define JSON_EXPAND2(...) JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(__VA_ARGS__))))
#define JSON_EXPAND1(...) __VA_ARGS__
#define JSON_EACH(macro, ...) __VA_OPT__(JSON_EXPAND(JSON_EACH_STEP(macro, __VA_ARGS__)))
// FIELDS(Memo, Amount) first gives JSON_FIELD(Memo) and a pending JSON_EACH_AGAIN ()(JSON_FIELD,
// Amount); the next scan turns that into JSON_FIELD(Amount), and with no name left the chain ends.
#define JSON_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(JSON_EACH_AGAIN JSON_PARENS(macro, __VA_ARGS__))
#define JSON_EACH_AGAIN() JSON_EACH_STEP
