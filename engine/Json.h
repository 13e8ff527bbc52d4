#pragma once
#include <QByteArray>
#include <QList>
#include <QString>
#include <algorithm>
#ifndef Q_MOC_RUN   // moc cannot read this standard header
#include <concepts>
#endif
#include <initializer_list>
#include <limits>
#include <memory>
#include <stdexcept>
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

struct JsonError : std::runtime_error { using std::runtime_error::runtime_error; };

class JsonWriter {
public:
    void BeginObject();
    void EndObject();
    void BeginArray();
    void EndArray();
    void Key(const char *name);
    void Key(const QString &name);
    void Null();
    void Value(bool value);
    void Value(qint64 value);
    void Value(double value);   // shortest form that reads back equal; whole numbers without ".0"
    void Value(const QString &text);   // a null text is written as null

    QByteArray Text;

private:
    void Separate();
    void Quote(const QString &text);
    bool needsComma = false;
};

// A place in a parsed document; valid while the document lives.
class JsonValue {
public:
    explicit JsonValue(const void *node) : node(node) {}
    bool IsNull() const;
    bool IsObject() const;
    bool IsArray() const;
    bool IsText() const;
    double Number() const;   // 0 for what is no number
    qint64 Whole() const;    // truncated; whole numbers of 64 bits stay exact
    bool Bool() const;
    QString Text() const;    // null for null; numbers and flags as their text
    int Size() const;        // elements or members
    JsonValue At(int index) const;
    QString KeyAt(int index) const;
    JsonValue Member(const char *name) const;   // a null value when absent

private:
    const void *node;
    friend class RecordType;
};

class JsonDocument {
public:
    explicit JsonDocument(const QByteArray &utf8);   // raises JsonError
    ~JsonDocument();
    JsonValue Root() const;

private:
    struct Parsed;
    std::unique_ptr<Parsed> parsed;
};

// One line of a record's description.
struct RecordMember {
    const char *Name = nullptr;
    void (*Write)(const void *record, JsonWriter &) = nullptr;
    void (*Read)(void *record, JsonValue) = nullptr;    // none: written, ignored on reading
    bool IsProperty = false;                            // applied before the plain fields
    const class RecordType *Base = nullptr;
    std::ptrdiff_t Offset = 0;                          // where the part that Write and Read expect begins
};

class RecordType {
public:
    RecordType(std::initializer_list<std::initializer_list<RecordMember>> lines);
    void Write(const void *record, JsonWriter &) const;
    void Read(void *record, JsonValue) const;
    const std::vector<RecordMember> &Members() const { return members; }

private:
    std::vector<RecordMember> members;
    bool hasProperties = false;
};

namespace Json {

template<class T> concept IsRecord = requires { { T::Record() } -> std::same_as<const RecordType &>; };
template<class T> concept IsMap = requires { typename T::mapped_type; };
template<class T> concept IsList = requires { typename T::value_type; } && !IsMap<T> && !std::same_as<T, QString>;
template<class T> struct SharedRecord : std::false_type {};
template<class T> struct SharedRecord<std::shared_ptr<T>> : std::true_type { using Type = T; };

template<class T> void WriteTo(JsonWriter &out, const T &value)
{
    if constexpr (SharedRecord<T>::value) {
        if (value) WriteTo(out, *value); else out.Null();
    } else if constexpr (IsRecord<T>) {
        T::Record().Write(&value, out);
    } else if constexpr (std::same_as<T, bool> || std::same_as<T, QString>) {
        out.Value(value);
    } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
        out.Value(qint64(value));
    } else if constexpr (std::is_floating_point_v<T>) {
        out.Value(double(value));
    } else if constexpr (IsMap<T>) {
        out.BeginObject();
        for (const auto &[key, entry] : value) { out.Key(key); WriteTo(out, entry); }
        out.EndObject();
    } else {
        static_assert(IsList<T>, "no JSON form for this type");
        out.BeginArray();
        for (const auto &entry : value) WriteTo(out, entry);
        out.EndArray();
    }
}

qint64 WholeNumber(double value);   // truncates, saturates, NaN is 0

template<class T> void ReadFrom(JsonValue in, T &value)
{
    if constexpr (SharedRecord<T>::value) {
        if (in.IsNull()) { value.reset(); return; }
        value = std::make_shared<typename SharedRecord<T>::Type>();
        ReadFrom(in, *value);
    } else if constexpr (IsRecord<T>) {
        if (in.IsObject()) T::Record().Read(&value, in);
    } else if constexpr (std::same_as<T, bool>) {
        value = in.Bool();
    } else if constexpr (std::same_as<T, QString>) {
        value = in.Text();
    } else if constexpr (std::is_enum_v<T>) {
        value = T(int(in.Whole()));
    } else if constexpr (std::is_integral_v<T>) {
        const qint64 whole = in.Whole();
        value = T(std::clamp<qint64>(whole, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
        value = T(in.Number());
    } else if constexpr (IsMap<T>) {
        value.clear();
        if (!in.IsObject()) return;
        for (int i = 0, n = in.Size(); i < n; ++i) ReadFrom(in.At(i), value[in.KeyAt(i)]);
    } else {
        static_assert(IsList<T>, "no JSON form for this type");
        value.clear();
        if (!in.IsArray()) return;
        const int n = in.Size();
        value.reserve(n);
        for (int i = 0; i < n; ++i) { typename T::value_type entry{}; ReadFrom(in.At(i), entry); value.push_back(std::move(entry)); }
    }
}

template<class T> QByteArray Write(const T &value)
{
    JsonWriter out;
    WriteTo(out, value);
    return std::move(out.Text);
}

template<class T> void ReadInto(const QByteArray &utf8, T &value)
{
    JsonDocument document(utf8);
    ReadFrom(document.Root(), value);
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
    auto copy = std::make_shared<T>();
    ReadInto(Write(record), *copy);
    return copy;
}

template<class> struct MemberOwner;
template<class C, class V> struct MemberOwner<V C::*> { using Owner = C; using Value = V; };

template<class Self, auto Pointer> RecordMember Field(const char *name)
{
    return {name,
            [](const void *record, JsonWriter &out) { WriteTo(out, static_cast<const Self *>(record)->*Pointer); },
            [](void *record, JsonValue in) { ReadFrom(in, static_cast<Self *>(record)->*Pointer); }};
}

template<class Self, auto Getter, auto Setter> RecordMember Property(const char *name)
{
    using Value = std::remove_cvref_t<decltype((std::declval<const Self &>().*Getter)())>;
    return {name,
            [](const void *record, JsonWriter &out) { WriteTo(out, (static_cast<const Self *>(record)->*Getter)()); },
            [](void *record, JsonValue in) { Value value{}; ReadFrom(in, value); (static_cast<Self *>(record)->*Setter)(value); },
            true};
}

template<class Self, auto Getter> RecordMember View(const char *name)
{
    return {name, [](const void *record, JsonWriter &out) { WriteTo(out, (static_cast<const Self *>(record)->*Getter)()); }};
}

template<class Self, class Base> std::ptrdiff_t BaseOffset()
{
    alignas(Self) static char place[sizeof(Self)];
    return reinterpret_cast<char *>(static_cast<Base *>(reinterpret_cast<Self *>(place))) - place;
}

} // namespace Json

#define RECORD static const RecordType &Record();

#define DESCRIBE(Type, ...) \
    const RecordType &Type::Record() { using Self = Type; static const RecordType type{__VA_ARGS__}; return type; }
#define FIELDS(...) { JSON_EACH(JSON_FIELD, __VA_ARGS__) }
#define FIELD_AS(name, member) { Json::Field<Self, &Self::member>(name) }
#define PROPERTY(name, getter, setter) { Json::Property<Self, &Self::getter, &Self::setter>(name) }
#define VIEW(name, getter) { Json::View<Self, &Self::getter>(name) }
#define BASE(Type) { RecordMember{nullptr, nullptr, nullptr, false, &Type::Record(), Json::BaseOffset<Self, Type>()} }

#define JSON_FIELD(member) Json::Field<Self, &Self::member>(#member),
#define JSON_PARENS ()
#define JSON_EXPAND(...) JSON_EXPAND4(JSON_EXPAND4(JSON_EXPAND4(JSON_EXPAND4(__VA_ARGS__))))
#define JSON_EXPAND4(...) JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(JSON_EXPAND3(__VA_ARGS__))))
#define JSON_EXPAND3(...) JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(JSON_EXPAND2(__VA_ARGS__))))
#define JSON_EXPAND2(...) JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(JSON_EXPAND1(__VA_ARGS__))))
#define JSON_EXPAND1(...) __VA_ARGS__
#define JSON_EACH(macro, ...) __VA_OPT__(JSON_EXPAND(JSON_EACH_STEP(macro, __VA_ARGS__)))
#define JSON_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(JSON_EACH_AGAIN JSON_PARENS (macro, __VA_ARGS__))
#define JSON_EACH_AGAIN() JSON_EACH_STEP
