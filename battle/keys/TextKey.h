#pragma once
#include <QString>

// A text that rules test, as a number. Every kind of key is a type of its own: the curse "Poison" is not the state
// "Poison". A literal is turned into its number by the compiler, so testing a key costs no look at any text.
template<class Kind> class TextKey {
public:
    constexpr TextKey() = default;  // the empty text
    consteval TextKey(const char *literal) : text(literal), hash(HashOf(literal)) {}
    TextKey(const QString &text);  // the first time a text is seen it is kept for good
    template<class Other> constexpr explicit TextKey(TextKey<Other> other) : text(other.text), hash(other.hash) {}

    QString Text() const { return QString::fromUtf8(text); }
    constexpr bool IsEmpty() const { return hash == HashOf(""); }
    constexpr quint64 Hash() const { return hash; }
    friend constexpr bool operator==(TextKey a, TextKey b) { return a.hash == b.hash; }

private:
    template<class> friend class TextKey;
    friend class TextKeys;
    static constexpr quint64 HashOf(const char *utf8)  // FNV-1a
    {
        quint64 hash = 0xcbf29ce484222325;
        while (*utf8) hash = (hash ^ quint8(*utf8++)) * 0x100000001b3;
        return hash;
    }
    const char *text = "";
    quint64 hash = HashOf("");
};

// The texts behind keys that were made while the game runs.
class TextKeys {
public:
    static const char *Keep(const QString &text);
};

template<class Kind> TextKey<Kind>::TextKey(const QString &from) : text(TextKeys::Keep(from)), hash(HashOf(text)) {}
