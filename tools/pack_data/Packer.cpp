/*
 * Turns the content into the assets that the game loads. Prepare packs the tables, texts, settings
 * and copied folders into the map assets, while findings on columns and cells go to the report;
 * Write then brings a folder into line with that map. Prepare has to come first: Write removes
 * each file whose name isn't in the map, so with an empty map it would clear the folder.
 */
#include "Packer.h"
#include "Columns.h"
#include "Json.h"
#include "WholeFile.h"
#include <QByteArrayList>
#include <QDir>
#include <QFile>

// The columns of a sheet that the game reads; the others are reported.
QList<const Column *> Packer::ColumnsOf(const Sheet &sheet, QStringList &names)
{
    const TableDescription *description = TableDescription::Of(sheet.Name);
    QList<const Column *> columns;
    for (const QString &name : sheet.Columns) {
        const Column *column = description->Find(name);
        if (!column) report.Add(sheet.File, 1, "the game reads no column \"" + name + "\" of this table");
        // A described Note column is dropped without a finding. Names and columns grow together,
        // so the same index means the same column in both.
        if (!column || name == "Note") continue;
        columns.append(column);
        names.append(name);
    }
    if (!names.contains("ID")) report.Add(sheet.File, 1, "lacks the column ID");
    return columns;
}

QString Packer::PackCell(const Sheet &sheet, const Sheet::Row &row, const Column &column, const QString &name)
{
    const QString packed = column.Rule({content, report, sheet, row, name, column.Of, sheet.Text(row, name)});
    // A null QString becomes one that is empty but not null, so that the JSON writers are handed a
    // text in either case.
    return packed.isNull() ? QString("") : packed;
}

// A table as the game reads it: the names of the columns, then the cells column by column.
QByteArray Packer::PackTable(const Sheet &sheet)
{
    QStringList names;
    const QList<const Column *> columns = ColumnsOf(sheet, names);
    QStringList cells;
    // The columns are the outer loop, so with R rows the cell of column c and row r stands at c *
    // R + r. With 3 rows and 2 columns, the second row of the second column is cell 1 * 3 + 1 = 4
    // of 6.
    for (int i = 0; i < columns.size(); ++i)
        for (const Sheet::Row &row : sheet.Rows) cells.append(PackCell(sheet, row, *columns[i], names[i]));
    JsonWriter out;
    out.BeginObject();
    out.Key("TableName");
    out.Value(sheet.Name);
    out.Key("KeyList");
    Json::WriteTo(out, names);
    out.Key("ValueList");
    Json::WriteTo(out, cells);
    out.Key("RecordNum");
    out.Value(qint64(sheet.Rows.size()));
    out.Key("ColumnNum");
    out.Value(qint64(names.size()));
    out.EndObject();
    return out.Text;
}

// The small tables are lists of records.
QByteArray Packer::PackSmallTable(const Sheet &sheet)
{
    QStringList names;
    const QList<const Column *> columns = ColumnsOf(sheet, names);
    QByteArrayList records;
    for (const Sheet::Row &row : sheet.Rows) {
        QByteArrayList members;
        for (int i = 0; i < columns.size(); ++i) {
            const QString cell = PackCell(sheet, row, *columns[i], names[i]);
            // What these three rules return goes into the record as it is and must be JSON
            // already; the rest is written as a quoted text. A cell 5 gives "Rank":5 under
            // Kind::Number and "Rank":"5" under a text rule. A new rule that returns JSON has to
            // be added here.
            const bool isText = columns[i]->Rule != Kind::Whole && columns[i]->Rule != Kind::Number
                             && columns[i]->Rule != Kind::ConditionMap;
            members.append(Json::Write(names[i]) + ':' + (isText ? Json::Write(cell) : cell.toUtf8()));
        }
        records.append('{' + members.join(',') + '}');
    }
    return '[' + records.join(',') + ']';
}

QByteArray Packer::PackTexts(bool builtin) const
{
    // Quotes only where the format needs it and doubles the inner quotes: say "hi" becomes "say
    // ""hi""".
    const auto field = [](const QString &text) {
        if (!text.contains(',') && !text.contains('"') && !text.contains('\n')) return text;
        return '"' + QString(text).replace('"', "\"\"") + '"';
    };
    QString csv = "Key,Type,Desc," + content.Languages.join(',') + '\n';
    for (auto text = content.Texts.begin(); text != content.Texts.end(); ++text) {
        if ((text->File == "texts/builtin.csv") != builtin) continue;
        QStringList fields{field(text.key()), {}, {}};
        for (const QString &language : content.Languages) fields.append(field(text->By.value(language)));
        csv += fields.join(',') + '\n';
    }
    return csv.toUtf8();
}

void Packer::CopyFolder(const QString &name)
{
    for (const QFileInfo &file : QDir(content.Folder + '/' + name).entryInfoList(QDir::Files)) {
        if (file.suffix() == "md") continue;
        QFile source(file.filePath());
        source.open(QIODevice::ReadOnly);
        const QString key = file.completeBaseName();
        if (assets.contains(key))
            report.Add(name + '/' + file.fileName(), 0, "another asset is called \"" + key + "\" already");
        assets.insert(key, source.readAll().trimmed());
    }
}

void Packer::Prepare()
{
    QByteArrayList small;  // the small tables share one asset
    JsonWriter counts;
    counts.BeginObject();
    for (const TableDescription &description : TableDescription::All()) {
        Sheet sheet = content.Table(description.Name);
        if (sheet.Name.isEmpty()) {  // the game asks for every table, also for those without rows
            sheet.Name = description.Name;
            sheet.Columns = QStringList{"ID"};
        }
        if (TableDescription::IsSmall(description.Name)) {
            small.append('"' + description.Name.toUtf8() + "\":" + PackSmallTable(sheet));
            continue;
        }
        assets.insert(description.Name, PackTable(sheet));
        if (!TableDescription::IsMaster(description.Name)) continue;
        counts.Key(description.Name);
        counts.Value(qint64(sheet.Rows.size()));
    }
    counts.EndObject();
    assets.insert("masters", '{' + small.join(',') + '}');
    assets.insert("master-counts", counts.Text);
    assets.insert("import-prepared", PackTexts(true));
    assets.insert("import-lang", PackTexts(false));
    for (const auto &[file, key] : {std::pair{"tuning.json", "NewestGameVariables"}, {"deploy.json", "deploy"}}) {
        QFile source(content.Folder + '/' + file);
        if (source.open(QIODevice::ReadOnly)) assets.insert(key, source.readAll());
    }
    // Comes last because CopyFolder compares its keys with those already in the map; a page named
    // like a table is found only if the table is in there before.
    for (const char *folder : {"graphs", "documents", "lists", "feeds"}) CopyFolder(folder);
}

QString Packer::Write(const QString &folder) const
{
    QDir out(folder);
    out.mkpath(".");
    for (const QString &name : out.entryList(QDir::Files))
        if (!assets.contains(name)) out.remove(name);
    for (auto asset = assets.begin(); asset != assets.end(); ++asset) {
        QFile old(out.filePath(asset.key()));
        if (old.open(QIODevice::ReadOnly) && old.readAll() == asset.value()) continue;
        // The first fault ends the work. Files written until then stay, and the next run skips
        // them because their content matches.
        const QString fault = WholeFile::Write(old.fileName(), {asset.value()});
        if (!fault.isEmpty()) return fault;
    }
    return "";
}
