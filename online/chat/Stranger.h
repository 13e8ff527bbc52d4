#pragma once
#include <QString>

// What other players have stored, made fit to be shown: one paragraph of limited length in which no tag takes effect.
class Stranger {
public:
    static constexpr int LongestName = 32, LongestWords = 300;

    static QString Name(const QString &name) { return Words(name, LongestName); }
    static QString Words(const QString &text, int longest = LongestWords);
    static QString Avatar(const QString &image);  // a job's picture: the first one's for what is none
};
