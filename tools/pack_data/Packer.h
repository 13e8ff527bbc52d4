#pragma once
#include "Columns.h"

// Writes the assets that the game loads, one file each, named by its asset key. Files whose content hasn't changed keep
// their date; those of deleted sources go.
class Packer {
public:
    Packer(const Content &content, Report &report) : content(content), report(report) {}
    void Prepare();                              // checks every cell on the way
    QString Write(const QString &folder) const;  // the file that can't be written, and why; empty when all are

private:
    QList<const Column *> ColumnsOf(const Sheet &sheet, QStringList &names);
    QString PackCell(const Sheet &sheet, const Sheet::Row &row, const Column &column, const QString &name);
    QByteArray PackTable(const Sheet &sheet);
    QByteArray PackSmallTable(const Sheet &sheet);
    QByteArray PackTexts(bool builtin) const;
    void CopyFolder(const QString &name);

    const Content &content;
    Report &report;
    QMap<QString, QByteArray> assets;
};
