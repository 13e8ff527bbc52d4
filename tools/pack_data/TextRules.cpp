/*
 * Tests the texts of the game from four sides: each text for itself, the keys that texts.txt asks
 * for, the keys that rows ask for, and texts whose row doesn't exist. CheckTexts runs these steps
 * one after the other; they share only the content and the report and don't build on one another's
 * results. Texts that redirect to another one are left out of the placeholder tests, since they
 * have no wording of their own.
 */
#include "Rules.h"
#include "TextFormat.h"
#include <QFile>
#include <QRegularExpression>

namespace {

// Gives the numbers used, each once and without order: "{1:0.0} of {0}" gives 0 and 1. Languages
// may therefore arrange or repeat placeholders as they like and still compare equal.
QSet<int> Placeholders(const QString &text)
{
    static const QRegularExpression form("\\{([0-9]+)[^{}]*\\}");
    QSet<int> found;
    for (auto match = form.globalMatch(text); match.hasNext();) found.insert(match.next().captured(1).toInt());
    return found;
}

const QRegularExpression inner("\\{\\[([^\\]]+)\\]\\}");  // another text

// A text that stands for another one: "$en", "$ja" and ":@…" are resolved by the game.
bool IsRedirect(const QString &text) { return text == "$en" || text == "$ja" || text.startsWith(":@"); }

QString TagFault(const QString &text)
{
    // The first pattern finds whatever looks like a tag, the second decides whether the game knows
    // it. Two are needed so that an unknown tag is reported and not just overlooked.
    static const QRegularExpression tag("<(/?)([A-Za-z]+)([^<>]*)>"),
        known("^<(/(b|color|size)|b|color=#([0-9A-Fa-f]{3}|[0-9A-Fa-f]{6}|\\{.+\\})|size=([0-9]+|\\{.+\\}))>$");
    QStringList open;
    for (auto match = tag.globalMatch(text); match.hasNext();) {
        const auto found = match.next();
        if (!known.match(found.captured()).hasMatch())
            return "the game knows no tag " + found.captured() + ", only such as <color=#FB0>, <size=14> and <b>";
        // Open tags form a stack, so they must close in reverse order. In "<b><size=14>x</b>" the
        // last one opened is size, which makes </b> a fault.
        if (found.captured(1).isEmpty()) open.append(found.captured(2));
        else if (open.isEmpty() || open.takeLast() != found.captured(2))
            return "closes <" + found.captured(2) + "> without opening it";
    }
    return open.isEmpty() ? QString() : "never closes <" + open.last() + '>';
}

// A text with a broken placeholder ends the step that shows it.
QString FormatFault(const QString &text)
{
    try {
        // References to other texts are cut out first, as CheckText looks them up itself. A
        // hundred dummy arguments are passed so that the form of the placeholders is tested; how
        // many the game really gives is checked in CheckNeed.
        TextFormat::Fill(QString(text).remove(inner), QStringList(100, "1"));
        return {};
    } catch (const FormatError &error) {
        return error.what();
    }
}

void CheckText(const Content &content, Report &report, const QString &key, const Content::Text &text)
{
    const auto refuse = [&](const QString &why) { report.Add(text.File, text.Line, key + ' ' + why); };
    if (key.contains('.')) refuse("holds a \".\", by which documents split their keys");
    if (key.trimmed() != key || key.isEmpty()) refuse("is empty or has blanks around it");
    QSet<int> first;
    QString firstLanguage;
    for (const QString &language : content.Languages) {
        const QString body = text.By.value(language);
        // A gap is a finding only in a language that has to be whole. In either case there is no
        // body to test, so the loop goes on.
        if (body.isEmpty()) {
            if (Content::IsWhole(language)) refuse("has no " + language + " text (write \"-\" for none)");
            continue;
        }
        for (const QString &fault : {TagFault(body), FormatFault(body)})
            if (!fault.isEmpty()) refuse(language + ": " + fault);
        for (auto match = inner.globalMatch(body); match.hasNext();) {
            const QString named = match.next().captured(1);
            if (!content.Texts.contains(named)) refuse(language + ": {[" + named + "]} is no text");
        }
        // ":@A.B" is put together from the texts A and B. Each has to exist, and none may be the
        // text itself, which would refer to itself without end.
        if (body.startsWith(":@"))
            for (const QString &named : body.mid(2).split('.'))
                if (!content.Texts.contains(named) || named == key)
                    refuse(language + ": \"" + named + "\" can't be composed");
        if (IsRedirect(body)) continue;
        // The first language with wording of its own sets the measure for those after it. If it
        // uses {0} and {1}, a later one with only {0} is reported.
        if (firstLanguage.isEmpty()) {
            firstLanguage = language;
            first = Placeholders(body);
        } else if (Placeholders(body) != first) refuse(language + " has other placeholders than " + firstLanguage);
    }
}

// ---- keys that the code asks for, from texts.txt

void CheckNeed(const Content &content, Report &report, const QString &kind, const QString &key, int arguments)
{
    const auto found = content.Texts.constFind(key);
    if (found == content.Texts.constEnd()) {
        report.Add("texts", 0, key + " is missing");
        return;
    }
    static const QRegularExpression colour("^([0-9A-Fa-f]{3}|[0-9A-Fa-f]{6})$");
    for (auto text = found->By.begin(); text != found->By.end(); ++text) {
        const QString &body = text.value();
        const auto refuse = [&](const QString &why) {
            report.Add(found->File, found->Line, key + ' ' + text.key() + ": " + why);
        };
        if (body.isEmpty() || body == "-" || IsRedirect(body)) continue;
        // Icons and pictures are known by the part after the last dot, while the messages quote
        // the whole text.
        const QString name = body.section('.', -1);
        if (kind == "icon" && content.KnowsPictures && !content.Icons.contains(name))
            refuse("nobody delivers the icon \"" + body + '"');
        if (kind == "picture" && content.KnowsPictures && !content.Pictures.contains(name))
            refuse("nobody delivers the picture \"" + body + '"');
        if (kind == "colour" && !colour.match(body).hasMatch()) refuse("must be a colour such as FB0");
        if (kind == "address" && !body.startsWith("http://") && !body.startsWith("https://"))
            refuse("must be an address");
        const QSet<int> placeholders = Placeholders(body);
        // With two arguments the text must use exactly {0} and {1}: {2} is refused here, and a
        // text without {1} in the loop below.
        for (int number : placeholders)
            if (number >= arguments) refuse(QString("{%1} gets nothing from the game, which would fail").arg(number));
        for (int number = 0; number < arguments; ++number)
            if (!placeholders.contains(number)) refuse(QString("{%1} is missing").arg(number));
    }
}

void CheckNeeds(const Content &content, Report &report)
{
    QFile file(":/texts.txt");
    file.open(QIODevice::ReadOnly);
    QString kind, prefix;
    for (QString line : QString::fromUtf8(file.readAll()).split('\n')) {
        if (line.isEmpty() || line.startsWith('#')) continue;
        // A line that isn't indented opens a group: "icon Menu-: Home/0" sets the kind icon and
        // the prefix "Menu-". Without a blank in the head there is no kind, and "-" stands for no
        // prefix. Indented lines carry on with the kind and prefix set last.
        if (!line.startsWith(' ')) {
            const QString head = line.section(": ", 0, 0);
            kind = head.contains(' ') ? head.section(' ', 0, 0) : QString();
            prefix = head.section(' ', -1) == "-" ? QString() : head.section(' ', -1);
            line = line.mid(head.size() + 2);
        }
        // The number after the slash is how many arguments the game passes; a word without one
        // counts as 0.
        for (const QString &word : line.split(' ', Qt::SkipEmptyParts))
            CheckNeed(content, report, kind, prefix + word.section('/', 0, 0), word.section('/', 1).toInt());
    }
}

// ---- texts of rows

struct RowText {
    // Tables is a list split by blanks, and Family is the start of the key, to which the row's ID
    // is added.
    QString Tables, Family;
    int Arguments = 0;
};
// clang-format off
const QList<RowText> rowTexts{
    {"dungeon effect enemy food freecurrency job jobskin legendarm league roomstate season skill spreadcurse union",
     "MasterName-"},
    {"enemymod skillmod", "MasterName-", 1},
    {"dungeon effect eventscene freecurrency job roomstate season skill spreadcurse theme union", "MasterDesc-"},
    {"theme", "DC2-"},
    {"dungeon", "MasterDetail-"},
};
// clang-format on

void CheckRowTexts(const Content &content, Report &report)
{
    for (const RowText &need : rowTexts)
        for (const QString &table : need.Tables.split(' ')) {
            const Sheet &sheet = content.Table(table);
            for (const Sheet::Row &row : sheet.Rows) {
                const QString key = need.Family + sheet.Id(row);
                if (!content.HasText(key)) {
                    report.Add(sheet, row, "ID", "has no text " + key);
                    continue;
                }
                // Only asks for {0}, in every language that has wording of its own.
                if (need.Arguments)
                    for (const QString &body : content.Texts[key].By)
                        if (!body.isEmpty() && !IsRedirect(body) && !body.contains("{0}"))
                            report.Add(sheet, row, "ID", key + " must hold {0}, the name that it changes");
            }
        }
    const Sheet &effects = content.Table("effect");
    // Each tier in use needs its own description: level 2 of a row "E1" asks for
    // "MasterDescLv-E1-2". A NeedLevel of 9999 means no tier, as in the row rules, and needs none.
    for (const Sheet::Row &row : effects.Rows)
        for (int level = 1; level <= 2; ++level)
            if (effects.Number(row, "UseLevel") && effects.Number(row, QString("NeedLevel%1").arg(level)) < 9999) {
                const QString key = QString("MasterDescLv-%1-%2").arg(effects.Id(row)).arg(level);
                if (!content.HasText(key))
                    report.Add(effects, row, QString("NeedLevel%1").arg(level), "has no text " + key);
            }
}

// A text of a row that isn't there is mostly a slip of the pen in the ID.
void CheckStrayTexts(const Content &content, Report &report)
{
    static const QRegularExpression family("^(?:MasterName|MasterShortName|MasterDesc|MasterDetail|DC2)-(.+)$");
    QFile file(":/texts.txt");
    file.open(QIODevice::ReadOnly);
    // The list is searched as one plain string, so an ID that occurs anywhere in it keeps its text
    // from being reported.
    const QString named = QString::fromUtf8(file.readAll());
    for (auto text = content.Texts.begin(); text != content.Texts.end(); ++text) {
        const auto match = family.match(text.key());
        if (match.hasMatch() && content.TableOf(match.captured(1)).isEmpty() && !named.contains(match.captured(1)))
            report.Add(text->File, text->Line, text.key() + " belongs to no row");
    }
}

}

void Rules::CheckTexts(const Content &content, Report &report)
{
    for (auto text = content.Texts.begin(); text != content.Texts.end(); ++text)
        CheckText(content, report, text.key(), text.value());
    CheckNeeds(content, report);
    CheckRowTexts(content, report);
    CheckStrayTexts(content, report);
}
