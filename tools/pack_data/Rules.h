#pragma once
#include "Content.h"
#include "Report.h"

// What has to fit together beyond single cells: rows that would mislead the game, and rows that a run can't do without.
namespace Rules {
void CheckRows(const Content &content, Report &report);    // each row for itself, against the rules of its table
void CheckNeeded(const Content &content, Report &report);  // the smallest set with which everything runs
void CheckTexts(const Content &content, Report &report);   // languages, placeholders, keys that rows and code ask for
void CheckFiles(const Content &content, Report &report);   // graphs, documents, tuning and deploy record

// Texts, icons and pictures that the code below these folders names and nobody delivers.
void CheckCode(const Content &content, const QString &sources, const QStringList &folders, Report &report);
}
