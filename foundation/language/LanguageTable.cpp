#include "LanguageTable.h"
#include <QRegularExpression>

static QString Field(QStringView raw)
{
    QString text = raw.toString();
    if (!text.contains('"')) return text;
    text.replace("\"\"", "\"");
    return text.size() >= 2 && text.startsWith('"') && text.endsWith('"') ? text.mid(1, text.size() - 2) : text;
}

QList<QStringList> LanguageTable::Read(const QString &text)
{
    QList<QStringList> lines;
    QStringList line;
    qsizetype start = 0;
    bool quoted = false;
    for (qsizetype i = 0; i < text.size(); ++i) {
        const QChar letter = text[i];
        if (letter == '"') quoted = !quoted;
        if (quoted || (letter != ',' && letter != '\n')) continue;
        line.append(Field(QStringView(text).mid(start, i - start)));
        start = i + 1;
        if (letter == '\n') lines.append(std::exchange(line, {}));
    }
    if (start < text.size()) line.append(Field(QStringView(text).mid(start)));
    if (!line.isEmpty()) lines.append(line);
    return lines;
}

static bool IsKeyLetter(QChar letter)
{
    return letter.isLetterOrNumber() || QStringView(u"/\"`.-_$#@*()[]{}+:?!&',^=<>~").contains(letter);
}

QString LanguageTable::NormalKey(const QString &key)
{
    static const QRegularExpression remarks("\\{\\[.*?\\]\\}|\\[.*?\\]|<.*?>");
    QString normal = QString(key).replace('\\', '/').trimmed();
    if (normal.contains('[') || normal.contains('<')) normal.remove(remarks);
    for (QChar &letter : normal)
        if (!IsKeyLetter(letter)) letter = ' ';
    return normal.contains(' ') ? normal.simplified() : normal;
}

QString LanguageTable::TakeVariant(QString &key)
{
    const qsizetype open = key.lastIndexOf('[');
    if (open <= 0 || !key.endsWith(']')) return {};
    const QString variant = key.mid(open + 1, key.size() - open - 2);
    key.truncate(open);
    return variant == "touch" ? "Touch" : variant;
}
