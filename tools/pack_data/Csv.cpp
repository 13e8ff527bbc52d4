#include "Csv.h"
#include "Report.h"
#include <QFile>
#include <QFileInfo>
#include <algorithm>

Sheet Sheet::Read(const QString &path, const QString &shownAs, Report &report)
{
    Sheet sheet;
    sheet.File = shownAs;
    sheet.Name = QFileInfo(path).completeBaseName();
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        report.Add(sheet, "can't be read");
        return sheet;
    }
    QString text = QString::fromUtf8(file.readAll());
    if (text.startsWith(QChar::ByteOrderMark)) text.remove(0, 1);
    text.remove('\r');

    Row row;
    QString field;
    bool quoted = false, wasQuoted = false;
    int line = 1;
    row.Line = 1;
    const auto endField = [&] {
        row.Cells.append(field);
        field.clear();
        wasQuoted = false;
    };
    const auto endRow = [&] {
        endField();
        const bool empty =
            std::all_of(row.Cells.cbegin(), row.Cells.cend(), [](const QString &cell) { return cell.isEmpty(); });
        if (!empty && !row.Cells[0].startsWith('#')) sheet.Rows.append(row);  // also a remark in double quotes
        row = Row{line + 1, {}};
    };
    for (int i = 0; i < text.size(); ++i) {
        const QChar c = text[i];
        if (c == '#' && field.isEmpty() && row.Cells.isEmpty() && !wasQuoted) {
            i = text.indexOf('\n', i) - 1;
            if (i < 0) break;
        } else if (quoted) {
            if (c == '"' && i + 1 < text.size() && text[i + 1] == '"') {
                field += c;
                ++i;
            } else if (c == '"') quoted = false;
            else {
                field += c;
                if (c == '\n') ++line;
            }
        } else if (c == '"' && field.isEmpty() && !wasQuoted) {
            quoted = wasQuoted = true;
        } else if (c == ',') endField();
        else if (c == '\n') {
            endRow();
            ++line;
        } else field += c;
    }
    if (quoted) report.Add(sheet.File, row.Line, "a double quote that never closes begins in this row");
    if (!field.isEmpty() || !row.Cells.isEmpty()) endRow();

    if (sheet.Rows.isEmpty()) {
        report.Add(sheet, "has no header line");
        return sheet;
    }
    const Row header = sheet.Rows.takeFirst();
    sheet.Columns = header.Cells;
    if (header.Cells.size() == 1 && header.Cells[0].contains(';')) {
        report.AddUnreadable(shownAs, header.Line, "has semicolons between its cells; save it with commas");
        return sheet;
    }
    while (!sheet.Columns.isEmpty() && sheet.Columns.last().isEmpty()) sheet.Columns.removeLast();
    for (int i = 0; i < sheet.Columns.size(); ++i) {
        if (sheet.places.contains(sheet.Columns[i]))
            report.Add(sheet.File, 1, "column \"" + sheet.Columns[i] + "\" stands there twice");
        sheet.places[sheet.Columns[i]] = i;
    }
    for (Row &each : sheet.Rows) {
        while (each.Cells.size() > sheet.Columns.size() && each.Cells.last().isEmpty()) each.Cells.removeLast();
        if (each.Cells.size() != sheet.Columns.size())
            report.AddBroken(sheet.File, each.Line,
                QString("%1 cells for %2 columns; ").arg(each.Cells.size()).arg(sheet.Columns.size())
                    + (each.Cells.size() > sheet.Columns.size() ? "a text with a comma needs double quotes"
                                                                : "an empty cell needs its comma too"));
        while (each.Cells.size() < sheet.Columns.size()) each.Cells.append(QString());
        for (int i = 0; i < sheet.Columns.size(); ++i)
            if (each.Cells[i].contains(';'))
                report.Add(
                    sheet, each, sheet.Columns[i], "holds a \";\", at which LibreOffice would split it into two cells");
    }
    return sheet;
}

QString Sheet::Text(const Row &row, const QString &column) const
{
    const int place = ColumnIndex(column);
    return place < 0 ? QString() : row.Cells[place];
}

double Sheet::Number(const Row &row, const QString &column) const { return Text(row, column).toDouble(); }
