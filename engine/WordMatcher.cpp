#include "WordMatcher.h"

static QRegularExpression AnyOf(const QStringList &words)
{
    QRegularExpression expression('(' + words.join('|') + ')', QRegularExpression::UseUnicodePropertiesOption);
    expression.optimize();
    return expression;
}

WordMatcher::WordMatcher(const QStringList &words)
{
    QStringList patterns = words, plain;
    patterns.removeAll("");
    for (const QString &word : patterns) plain << QRegularExpression::escape(word);
    isEmpty = patterns.isEmpty();
    literal = AnyOf(plain);
    expression = AnyOf(patterns);
    if (!expression.isValid()) expression = literal;
}

// Half a surrogate pair would end the search.
static QString Whole(const QString &text) { return text.isValidUtf16() ? text : QString::fromUtf8(text.toUtf8()); }

bool WordMatcher::IsIn(const QString &text) const
{
    if (isEmpty) return false;
    const QRegularExpressionMatch match = expression.match(Whole(text));
    return match.isValid() ? match.hasMatch() : literal.match(Whole(text)).hasMatch();
}

QString WordMatcher::Replaced(const QString &text, const QString &by) const
{
    if (isEmpty) return text;
    const QString whole = Whole(text);
    for (const QRegularExpression &words : {expression, literal}) {
        QString result;
        qsizetype kept = 0;
        auto found = words.globalMatch(whole);
        while (found.hasNext()) {
            const QRegularExpressionMatch match = found.next();
            result += whole.mid(kept, match.capturedStart() - kept) + by;
            kept = match.capturedEnd();
        }
        if (found.isValid()) return result + whole.mid(kept);
    }
    return by;
}
