#include "Content.h"
#include "Columns.h"
#include "GameLanguage.h"
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>
#include <QStringDecoder>

static const char *iconKinds[] = {"skill", "item", "state", "room", "currency", "ui"};

// Spreadsheets and old editors like to save in other encodings, whose letters players would see as "�".
static void CheckEncoding(const QString &folder, Report &report)
{
    const QStringList read{"*.csv", "*.json", "*.txt", "*.xml", "*.scxml", "*.score", "*.effect"};
    for (QDirIterator files(folder, read, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        QFile file(files.next());
        if (!file.open(QIODevice::ReadOnly)) continue;
        int line = 0;
        for (const QByteArray &text : file.readAll().split('\n')) {
            ++line;
            QStringDecoder decoder(QStringDecoder::Utf8, QStringDecoder::Flag::Stateless);
            const QString decoded = decoder.decode(text);
            if (!decoder.hasError() && !decoded.contains(QChar::Null)) continue;
            report.AddUnreadable(QDir(folder).relativeFilePath(file.fileName()), line,
                "holds letters that are no UTF-8; save the file with the encoding UTF-8");
            break;
        }
    }
}

Content::Content(const QString &folder, Report &report) : Folder(folder)
{
    CheckEncoding(folder, report);
    ReadTables(report);
    ReadTexts(report);
    FillFigures(report);
    ReadPictures(report);
    for (const QFileInfo &file : QDir(folder + "/sounds").entryInfoList(QDir::Files)) {
        if (file.suffix() == "md") continue;
        KnowsSounds = true;
        if (file.suffix() != "csv") {
            Sounds.insert(file.completeBaseName());
            continue;
        }
        const Sheet sheet = Sheet::Read(file.filePath(), "sounds/" + file.fileName(), report);
        for (const Sheet::Row &row : sheet.Rows) Sounds.insert(sheet.Text(row, "Key"));
    }
    for (const QFileInfo &file : QDir(folder + "/documents").entryInfoList(QDir::Files))
        if (file.suffix() != "md") Documents.insert(file.completeBaseName());
}

void Content::ReadTables(Report &report)
{
    for (const QFileInfo &file : QDir(Folder + "/tables").entryInfoList({"*.csv"}, QDir::Files, QDir::Name)) {
        const Sheet sheet = Sheet::Read(file.filePath(), "tables/" + file.fileName(), report);
        if (!TableDescription::Of(sheet.Name)) report.Add(sheet, "the game knows no table \"" + sheet.Name + '"');
        else Tables.insert(sheet.Name, sheet);
    }
    for (const Sheet &sheet : std::as_const(Tables))
        for (int i = 0; i < sheet.Rows.size(); ++i) {
            const QString id = sheet.Id(sheet.Rows[i]);
            if (id.isEmpty()) report.Add(sheet.File, sheet.Rows[i].Line, "ID: is empty");
            else if (rows.contains(id)) {
                const auto &[table, index] = rows[id];
                report.Add(sheet, sheet.Rows[i], "ID",
                    QString("stands in tables/%1.csv:%2 already").arg(table).arg(Tables[table].Rows[index].Line));
            } else rows.insert(id, {sheet.Name, i});
        }
    const Sheet &effects = Table("effect");
    for (const Sheet::Row &row : effects.Rows) EffectKeys.insert(effects.Text(row, "ParamKey"));
}

static QStringList KnownLanguages()
{
    QStringList names;
    for (const GameLanguage::Known &language : GameLanguage::All()) names.append(language.Name);
    return names;
}

void Content::ReadTexts(Report &report)
{
    for (const QFileInfo &file : QDir(Folder + "/texts").entryInfoList({"*.csv"}, QDir::Files, QDir::Name)) {
        const Sheet sheet = Sheet::Read(file.filePath(), "texts/" + file.fileName(), report);
        if (sheet.Columns.mid(0, 3) != QStringList{"Key", "Type", "Desc"}) {
            report.Add(sheet, "the first columns must be Key,Type,Desc");
            continue;
        }
        const QStringList known = KnownLanguages();
        for (const QString &language : sheet.Columns.mid(3)) {
            if (!known.contains(language))
                report.Add(sheet.File, 1,
                    QString("the game knows no language \"%1\", only %2").arg(language, known.join(", ")));
            else if (!Languages.contains(language)) Languages.append(language);
        }
        for (const Sheet::Row &row : sheet.Rows) {
            const QString key = sheet.Text(row, "Key");
            if (Texts.contains(key)) {
                report.Add(sheet.File, row.Line,
                    QString("%1 stands in %2:%3 already").arg(key, Texts[key].File).arg(Texts[key].Line));
                continue;
            }
            Text text{sheet.File, row.Line, {}};
            for (const QString &language : sheet.Columns.mid(3)) text.By[language] = sheet.Text(row, language);
            Texts.insert(key, text);
        }
    }
}

// So that a description never names a number which the rules no longer use. "{=Column}" reads the row that the text
// describes, "{=ID.Column}" any other; "-1" behind the column takes one away.
void Content::FillFigures(Report &report)
{
    static const QRegularExpression figure("\\{=(?:([^.{}]+)\\.)?([^.{}]+?)(-1)?\\}"), described("^[^-]+-([^-]+)");
    for (auto text = Texts.begin(); text != Texts.end(); ++text)
        for (QString &body : text->By)
            for (auto match = figure.match(body); match.hasMatch(); match = figure.match(body)) {
                const QString id =
                    match.capturedLength(1) ? match.captured(1) : described.match(text.key()).captured(1);
                const Sheet &table = Table(TableOf(id));
                const Sheet::Row *row = Find(table.Name, id);
                QString value = row ? table.Text(*row, match.captured(2)) : "";
                if (match.capturedLength(3) && !value.isEmpty()) value = QString::number(value.toInt() - 1);
                if (value.isEmpty())
                    report.Add(text->File, text->Line, text.key() + ": " + match.captured() + " finds no figure");
                body.replace(match.capturedStart(), match.capturedLength(), value);
            }
}

void Content::ReadPictures(Report &report)
{
    for (const QFileInfo &file : QDir(Folder + "/pictures").entryInfoList({"*.csv"}, QDir::Files, QDir::Name)) {
        KnowsPictures = true;
        const Sheet sheet = Sheet::Read(file.filePath(), "pictures/" + file.fileName(), report);
        for (const Sheet::Row &row : sheet.Rows) {
            const QString kind = sheet.Text(row, "Kind");
            const bool icon = std::find(std::begin(iconKinds), std::end(iconKinds), kind) != std::end(iconKinds);
            (icon ? Icons : Pictures).insert(sheet.Text(row, "Key"));
        }
    }
}

const Sheet &Content::Table(const QString &name) const
{
    static const Sheet none;
    const auto found = Tables.constFind(name);
    return found == Tables.constEnd() ? none : *found;
}

const Sheet::Row *Content::Find(const QString &table, const QString &id) const
{
    const auto found = rows.constFind(id);
    return found == rows.constEnd() || found->first != table ? nullptr : &Table(table).Rows[found->second];
}

QString Content::TableOf(const QString &id) const { return rows.value(id).first; }

bool Content::HasText(const QString &key) const
{
    const auto found = Texts.constFind(key);
    if (found == Texts.constEnd()) return false;
    return std::any_of(
        found->By.cbegin(), found->By.cend(), [](const QString &text) { return !text.isEmpty() && text != "-"; });
}

const QSet<QString> &Content::Words(const QString &list)
{
    static const QHash<QString, QSet<QString>> lists = [] {
        QHash<QString, QSet<QString>> all;
        QFile file(":/words.txt");
        file.open(QIODevice::ReadOnly);
        QString name;
        for (QString line : QString::fromUtf8(file.readAll()).split('\n')) {
            if (line.isEmpty() || line.startsWith('#')) continue;
            if (!line.startsWith(' ')) {
                name = line.section(": ", 0, 0);
                line = line.mid(name.size() + 2);
            }
            for (const QString &word : line.split(' ', Qt::SkipEmptyParts)) all[name].insert(word);
        }
        return all;
    }();
    static const QSet<QString> none;
    const auto found = lists.constFind(list);
    return found == lists.constEnd() ? none : *found;
}
