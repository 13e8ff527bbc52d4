#pragma once
#include <QByteArray>
#include <QString>
#include <cstring>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>

struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads a JSON text once, from front to back, without a tree of it. Everything that isn't JSON raises JsonError.
// A copy goes on from the same place. The text must outlive the reader.
class JsonReader {
public:
    enum Kind { Null, Flag, Number, Text, List, Object };

    explicit JsonReader(std::string_view utf8) : start(utf8.data()), at(start), end(start + utf8.size()) {}
    explicit JsonReader(const QByteArray &utf8) : JsonReader(std::string_view(utf8.data(), size_t(utf8.size()))) {}

    Kind Next();  // what stands here

    // Each takes one value of any kind.
    bool TakeFlag();      // numbers: whether not 0; false for what is no flag
    double TakeNumber();  // 0 for what is no number
    qint64 TakeWhole();   // truncated; whole numbers of 64 bits stay exact
    QString TakeText();   // null for null, lists and objects; numbers and flags as their text
    void Skip();

    // Calls for every element, or with every name; the call takes the value. What is no list or object has none.
    template<class F> void ForElements(F &&element)
    {
        if (Next() != List) return Skip();
        for (bool more = Enter(']'); more; more = More(']')) element();
    }
    template<class F> void ForMembers(F &&member)
    {
        if (Next() != Object) return Skip();
        for (bool more = Enter('}'); more; more = More('}')) member(TakeName());
    }

    // The steps of these loops. A name is valid until the next text is taken.
    bool Enter(char closing);  // whether there is a first element
    bool More(char closing);   // whether there is another one
    std::string_view TakeName();
    bool TakeIf(const std::string &head)  // a name with its colon, when the text goes on exactly so
    {
        if (size_t(end - at) < head.size() || std::memcmp(at, head.data(), head.size()) != 0) return false;
        at += head.size();
        return true;
    }

    void Finish();  // only blanks may follow

    // An empty record takes a hundred times the memory of its text. A text from elsewhere may be so many bytes shorter
    // than the game writes the same records and entries; beyond that it is refused before it fills the memory.
    static constexpr qsizetype MostLacking = 16 << 20;
    qsizetype MayLack = std::numeric_limits<qsizetype>::max();
    void Weigh(const char *from, qsizetype least)  // what was read from there on
    {
        if (at - from >= least) return;
        MayLack -= least - (at - from);
        if (MayLack < 0) Fail("it holds more than a game can");
    }
    std::string_view Rest() const { return {at, size_t(end - at)}; }
    static QString ToText(std::string_view utf8);

private:
    [[noreturn]] void Fail(const char *why) const;
    char Peek()  // the next character that is no blank
    {
        while (at != end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
        return at == end ? '\0' : *at;
    }
    std::string_view TakeString();
    std::string_view TakeEscaped(const char *begin);
    std::string_view TakeDigits();
    void Word(const char *word);

    static constexpr int DeepestNesting = 500;
    const char *start, *at, *end;
    int depth = 0;
    std::string unescaped;
};
