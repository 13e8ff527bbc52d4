#pragma once
#include "Csv.h"
#include <QStringList>

// Everything that is wrong with the content, gathered over the whole run: one line each, with file, row and column.
class Report {
public:
    void Add(const QString &file, int line, const QString &message);
    void Add(const Sheet &sheet, const Sheet::Row &row, const QString &column, const QString &message);
    void Add(const Sheet &sheet, const QString &message) { Add(sheet.File, 0, message); }
    // Cells of the row stand under wrong columns: nothing else is said of it.
    void AddBroken(const QString &file, int line, const QString &message);

    int Count() const { return findings.size(); }
    QString ToText() const;  // sorted by file and line

private:
    struct Finding {
        QString File;
        int Line;
        QString Message;
        bool Broken = false;
    };
    QList<Finding> findings;
};
