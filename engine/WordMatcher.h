#pragma once
#include <QRegularExpression>
#include <QStringList>

// Finds any of many words in texts of any length. The words are regular expressions; when they don't make one
// together, or when a text is too tangled for it, they are looked for as they are written.
class WordMatcher {
public:
    WordMatcher() = default;
    explicit WordMatcher(const QStringList &words);  // empty ones are skipped

    bool IsIn(const QString &text) const;
    QString Replaced(const QString &text, const QString &by) const;

private:
    bool isEmpty = true;
    QRegularExpression expression, literal;
};
