#pragma once
#include "Content.h"
#include "Report.h"

// Writes the assets that the game loads, one file each, named by its asset key. Files whose content hasn't changed keep
// their date; those of deleted sources go.
class Packer {
public:
    Packer(const Content &content, Report &report) : content(content), report(report) {}
    void Prepare();                              // checks every cell on the way
    bool Write(const QString &folder) const;

private:
    QByteArray PackTable(const Sheet &sheet);
    QByteArray PackTexts(bool builtin) const;
    void CopyFolder(const QString &name);

    const Content &content;
    Report &report;
    QMap<QString, QByteArray> assets;
};
