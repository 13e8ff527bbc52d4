#pragma once
#include <QHash>
#include <QList>
#include <QString>
#include <QStringList>

class Report;

// One sheet of the designers: a header line with the column names, then rows. Fields with a comma, a double quote or a
// line break stand in double quotes; lines that begin with "#" are remarks.
struct Sheet {
    struct Row {
        int Line = 0;
        QStringList Cells;
    };

    QString File;  // as shown in findings
    QString Name;  // file name without folder and ending
    QStringList Columns;
    QList<Row> Rows;

    static Sheet Read(const QString &path, const QString &shownAs, Report &report);

    int ColumnIndex(const QString &column) const { return places.value(column, -1); }
    bool Has(const QString &column) const { return places.contains(column); }
    QString Text(const Row &row, const QString &column) const;   // "" for a column that isn't there
    double Number(const Row &row, const QString &column) const;  // 0 for what is no number
    int Whole(const Row &row, const QString &column) const { return int(Number(row, column)); }
    bool HasTag(const Row &row, const QString &tag) const { return Text(row, "Tag").contains(tag); }
    QString Id(const Row &row) const { return Text(row, "ID"); }

private:
    QHash<QString, int> places;
};
