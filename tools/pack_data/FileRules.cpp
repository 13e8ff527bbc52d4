#include "DeployVariables.h"
#include "GameVariables.h"
#include "Rules.h"
#include <QDir>
#include <QFile>
#include <QLocale>
#include <QXmlStreamReader>
#include <functional>

namespace {

QByteArray ReadFile(const Content &content, Report &report, const QString &name)
{
    QFile file(content.Folder + '/' + name);
    if (file.open(QIODevice::ReadOnly)) return file.readAll();
    report.Add(name, 0, "is missing");
    return {};
}

// ---- the tuning record and the deploy settings

const char *KindOf(JsonValue value)
{
    // A null counts as a text, so the two pass for each other in ReadRecord. What is none of the
    // named kinds ends as "number", true and false included.
    return value.IsText() || value.IsNull() ? "text"
         : value.IsArray()                  ? "list"
         : value.IsObject()                 ? "object"
                                            : "number";
}

// Reads a record of settings; fields that it doesn't have, or of another kind, are slips.
template<class T> bool ReadRecord(const Content &content, Report &report, const QString &name, T &values)
{
    const auto refuse = [&](const QString &why) { report.Add(name, 0, why); };
    const QByteArray text = ReadFile(content, report, name);
    if (text.isEmpty()) return false;
    try {
        // The record's own values, written out as JSON, serve as the list of known fields and
        // their kinds. A field that is new in T is known here as soon as Json::Write puts it out.
        const JsonDocument given(text), whole(Json::Write(values));
        if (!given.Root().IsObject()) refuse("must be an object");
        for (int i = 0; i < given.Root().Size() && given.Root().IsObject(); ++i) {
            const QString field = given.Root().KeyAt(i);
            bool known = false;
            for (int j = 0; j < whole.Root().Size() && !known; ++j) {
                known = whole.Root().KeyAt(j) == field;
                // qstrcmp compares the letters and gives 0 for equal ones, so a difference counts
                // as true. With 5 given where the record writes "abc", the kinds are "number" and
                // "text", and the finding says that the field must be a text.
                if (known && qstrcmp(KindOf(given.Root().At(i)), KindOf(whole.Root().At(j))))
                    refuse(field + " must be a " + KindOf(whole.Root().At(j)));
            }
            if (!known) refuse(field + " is no value that the game knows");
        }
        Json::ReadInto(text, values);
        return true;
    } catch (const JsonError &error) {
        refuse(QString::fromStdString(error.what()));
        return false;
    }
}

void CheckTuning(const Content &content, Report &report)
{
    GameVariables values;
    if (!ReadRecord(content, report, "tuning.json", values)) return;
    const auto refuse = [&](const QString &why) { report.Add("tuning.json", 0, why); };
    for (const QString &list : values.ShortLists()) refuse(list + " is too short");
    for (const QString &key : values.TipsLangKeys)
        if (!content.HasText(key)) refuse("TipsLangKeys: " + key + " is no key of a text");
    if (!content.Find("skill", values.BasicEscapeSkillID)) refuse("BasicEscapeSkillID names no skill");
    if (!content.Find("eventscene", values.DungeonEventSceneRarePartsMasterID))
        refuse("DungeonEventSceneRarePartsMasterID names no scene");
    for (const QString &key :
        {values.ParamKeyForHighQuality1, values.ParamKeyForHighQuality2, values.ParamKeyForHighQuality3})
        if (!content.EffectKeys.contains(key)) refuse("quality " + key + " has no effect row");
    try {
        // This value is itself JSON inside a text, so it gets a parse and a catch of its own. Both
        // sides of each member are effect keys: {"A":"B"} looks up A and then B.
        const JsonDocument avoiders(values.JsonForDungeonTrapAvoider.toUtf8());
        for (int i = 0; i < avoiders.Root().Size(); ++i)
            for (const QString &key : {avoiders.Root().KeyAt(i), avoiders.Root().At(i).Text()})
                if (!content.EffectKeys.contains(key))
                    refuse("JsonForDungeonTrapAvoider: " + key + " has no effect row");
    } catch (const JsonError &error) {
        refuse("JsonForDungeonTrapAvoider: " + QString::fromStdString(error.what()));
    }
}

void CheckDeploy(const Content &content, Report &report)
{
    DeployVariables values;
    ReadRecord(content, report, "deploy.json", values);
}

// ---- state graphs

void CheckGraph(const QString &path, const QString &name, Report &report)
{
    QFile file(path);
    file.open(QIODevice::ReadOnly);
    QXmlStreamReader xml(&file);
    QSet<QString> states;
    // Targets wait here with their lines until the whole file is read, because a transition may
    // lead to a state that stands further down. Checked at once, each such step forward would be a
    // finding.
    QList<QPair<int, QString>> targets;
    while (!xml.atEnd()) {
        if (xml.readNext() != QXmlStreamReader::StartElement) continue;
        const int line = int(xml.lineNumber());
        const auto attributes = xml.attributes();
        if (xml.name() == u"state" || xml.name() == u"final") {
            const QString id = attributes.value("id").toString();
            if (id.isEmpty() || states.contains(id))
                report.Add(name, line, "state \"" + id + "\" needs a name of its own");
            states.insert(id);
        }
        if (attributes.hasAttribute("initial")) targets.append({line, attributes.value("initial").toString()});
        if (attributes.hasAttribute("target")) targets.append({line, attributes.value("target").toString()});
        if (xml.name() == u"transition" && (!attributes.hasAttribute("event") || !attributes.hasAttribute("target")))
            report.Add(name, line, "a transition needs an event and a target");
    }
    if (xml.hasError()) report.Add(name, int(xml.lineNumber()), xml.errorString());
    for (const auto &[line, target] : targets)
        if (!states.contains(target)) report.Add(name, line, "leads to \"" + target + "\", which is no state");
}

// ---- pages of rows: Type;Body;Opt1;Opt2

void CheckDocument(const Content &content, const QString &path, const QString &name, Report &report)
{
    QFile file(path);
    file.open(QIODevice::ReadOnly);
    int line = 0;
    for (const QString &row : QString::fromUtf8(file.readAll()).split('\n')) {
        ++line;
        if (row.isEmpty()) continue;  // two line feeds count as one
        const QStringList fields = row.split(';');
        // value() gives an empty text for a field that the row doesn't have, so a short row such
        // as "H;Title" needs no test of its length.
        const QString type = fields[0], body = fields.value(1), first = fields.value(2), second = fields.value(3);
        const auto refuse = [&](const QString &why) { report.Add(name, line, why); };
        if (!QStringList{"H", "I", "R", "B", "T", "X"}.contains(type)) {
            refuse('"' + type + "\" is no kind of row");
            continue;
        }
        if (fields.size() > 4) refuse("has more than four fields; a text can't hold \";\"");
        // The type is one of the six letters by now, so contains() can't match an empty or longer
        // text. A body "Shop.Open" is two keys, Shop and Open, and each must belong to a text.
        if (QString("HIBT").contains(type))
            for (const QString &key : body.split('.'))
                if (!content.HasText(key)) refuse('"' + key + "\" is no key of a text");
        if (QString("TXR").contains(type) && second.toDouble() <= 0) refuse("needs a height in the last field");
        if (type == "R" && content.KnowsPictures && !content.Pictures.contains(body.section('.', -1)))
            refuse("nobody delivers the picture \"" + body + '"');
        if (type == "I" && content.KnowsPictures && !content.Icons.contains(first.section('.', -1)))
            refuse("nobody delivers the icon \"" + first + '"');
        if (type == "B" && !QStringList{"Mission", "Season", "URL", "SURL", "Prefab", "Dialog"}.contains(first))
            refuse('"' + first + "\" is no action of a button");
        if (type == "B" && first == "Prefab" && !content.Documents.contains(second.section('.', -1)))
            refuse("nobody delivers the document \"" + second + '"');
        if (type == "B" && first == "SURL" && !content.HasText(second)) refuse('"' + second + "\" is no key of a text");
    }
}

// Names and words joined by ",": an empty piece would be drawn as a name, or match every text.
void CheckList(const QString &path, const QString &name, Report &report)
{
    QFile file(path);
    file.open(QIODevice::ReadOnly);
    // Only blanks at the two ends are cut off, so a final line feed is no slip. "a,,b" and "a,"
    // both hold an empty piece.
    const QString text = QString::fromUtf8(file.readAll()).trimmed();
    if (text.isEmpty()) report.Add(name, 0, "is empty");
    else if (text.contains(',') && text.split(',').contains(QString()))
        report.Add(name, 0, "has an empty piece between two commas");
}

// ---- news

void CheckNewsItem(QXmlStreamReader &xml, const std::function<void(const QString &)> &refuse)
{
    QSet<QString> filled;
    // Expects the reader on the start of an item and leaves it at the item's end. readElementText
    // reads each child up to its end tag, so the next turn finds the sibling; the end tag of the
    // item, or an error in the XML, stops the loop.
    while (xml.readNextStartElement()) {
        const QString name = xml.name().toString();
        const QString text = xml.readElementText(QXmlStreamReader::IncludeChildElements);
        if (!text.isEmpty()) filled.insert(name);
        if (name == "pubDate" && !QLocale::c().toDateTime(text, "ddd, dd MMM yyyy HH:mm:ss 'GMT'").isValid())
            refuse('"' + text + "\" is no date; write Sat, 26 Dec 2026 09:00:00 GMT");
        if (name == "category" && !Content::Words("news category").contains(text))
            refuse('"' + text + "\" is no category; there are "
                   + QStringList(Content::Words("news category").values()).join(", "));
    }
    // Empty elements weren't put into filled, so an empty title counts as absent. After an error
    // in the XML the missing parts may just be unread, so nothing is said of them; CheckFeed
    // reports the error itself.
    for (const char *needed : {"title", "link", "pubDate"})
        if (!xml.hasError() && !filled.contains(needed)) refuse(QString("an item without ") + needed);
}

void CheckFeed(const QString &path, const QString &name, Report &report)
{
    QFile file(path);
    file.open(QIODevice::ReadOnly);
    QXmlStreamReader xml(&file);
    bool found = false;
    while (!xml.atEnd()) {
        if (xml.readNext() != QXmlStreamReader::StartElement || xml.name() != u"item") continue;
        found = true;
        // The line is asked for at the moment of the finding, so it shows where the reader stands:
        // at the end of the child just read, or at the end of the item when a part is missing.
        CheckNewsItem(xml, [&](const QString &why) { report.Add(name, int(xml.lineNumber()), why); });
    }
    if (xml.hasError())
        report.Add(name, int(xml.lineNumber()), xml.errorString() + " (\"&\" is written &amp; and \"<\" &lt;)");
    else if (!found) report.Add(name, 0, "has no item");
}

}

void Rules::CheckFiles(const Content &content, Report &report)
{
    CheckTuning(content, report);
    CheckDeploy(content, report);
    // Files ending in md are passed over, and folders inside aren't entered. A folder that doesn't
    // exist gives an empty list and so no finding.
    const auto each = [&](const QString &folder, const auto &check) {
        for (const QFileInfo &file : QDir(content.Folder + '/' + folder).entryInfoList(QDir::Files))
            if (file.suffix() != "md") check(file.filePath(), folder + '/' + file.fileName());
    };
    each("graphs", [&](const QString &path, const QString &name) { CheckGraph(path, name, report); });
    each("documents", [&](const QString &path, const QString &name) { CheckDocument(content, path, name, report); });
    each("feeds", [&](const QString &path, const QString &name) { CheckFeed(path, name, report); });
    each("lists", [&](const QString &path, const QString &name) { CheckList(path, name, report); });
}
