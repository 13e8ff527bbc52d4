#pragma once
#include <QString>
#include <functional>

// What was typed as one line without tags, cut to a length. Nothing may be left.
QString TidiedName(QString name, int longest);

// Asks for a new name of something that the player owns. What is handed on is one short line without tags, and never
// empty; nothing is handed on after a cancel.
void AskForName(const QString &question, const QString &current, const std::function<void(const QString &)> &OnNamed);
