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
    // The file was saved in a form that can't be read. Much else would follow from it, so only such things are listed.
    void AddUnreadable(const QString &file, int line, const QString &message);

    int Count() const { return Listed().size(); }
    QString ToText() const;  // sorted by file and line

private:
    struct Finding {
        QString File;
        int Line;
        QString Message;
        bool Broken = false;
    };
    const QList<Finding> &Listed() const { return unreadable.isEmpty() ? findings : unreadable; }
    QList<Finding> findings, unreadable;
};
