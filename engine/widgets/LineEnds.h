#pragma once
#include <QFont>
#include <QString>

// Japanese has no blanks between words, so a line of it would end anywhere, also inside one. Here it ends after a
// clause or at least between phrases, wherever that leaves room.
namespace LineEnds {

enum Place { Anywhere, Phrases, Clauses };

QString Bind(const QString &text, Place place);  // may hold tags; other languages stay as they are
double WidestPart(const QString &plain, const QFont &font, Place place);  // that no line end divides

}
