/*
 * Gathers findings in two lists and turns the one that counts into text. Each Add variant only
 * appends; ToText sorts a copy, so findings may arrive in any order.
 */
#include "Report.h"
#include <algorithm>
#include <tuple>

void Report::Add(const QString &file, int line, const QString &message) { findings.append({file, line, message}); }

void Report::AddBroken(const QString &file, int line, const QString &message)
{
    findings.append({file, line, message, true});
}

void Report::AddUnreadable(const QString &file, int line, const QString &message)
{
    unreadable.append({file, line, message});
}

void Report::Add(const Sheet &sheet, const Sheet::Row &row, const QString &column, const QString &message)
{
    const QString id = sheet.Id(row);
    Add(sheet.File, row.Line, (id.isEmpty() ? QString() : id + ' ') + column + ": " + message);
}

QString Report::ToText() const
{
    QList<Finding> sorted = Listed();
    std::sort(sorted.begin(), sorted.end(), [](const Finding &a, const Finding &b) {
        // Broken is swapped between the sides, so within one line of a file a broken row's finding
        // sorts first.
        return std::tie(a.File, a.Line, b.Broken, a.Message) < std::tie(b.File, b.Line, a.Broken, b.Message);
    });
    QString text;
    const Finding *broken = nullptr;
    for (const Finding &finding : sorted) {
        // This relies on that order: once a line is broken, its other findings are dropped.
        if (broken && broken->File == finding.File && broken->Line == finding.Line) continue;
        if (finding.Broken) broken = &finding;
        text += finding.File;
        if (finding.Line) text += ':' + QString::number(finding.Line);
        text += ": " + finding.Message + '\n';
    }
    return text;
}
