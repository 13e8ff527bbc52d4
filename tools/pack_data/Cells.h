#pragma once
#include "Content.h"
#include "Report.h"
#include <QDateTime>

// One cell under test.
struct Cell {
    const Content &All;
    Report &Findings;
    const Sheet &In;
    const Sheet::Row &Row;
    QString Column;
    QString Of;  // target tables or word list, as the column's description says
    QString Text;

    void Refuse(const QString &why) const { Findings.Add(In, Row, Column, why); }
};

QDateTime DateOf(const QString &text);  // invalid for what is no date

// The kinds of cells. Each reports what is wrong with the cell and returns the text that the game gets: an empty number
// becomes 0, an empty list [], lists are written in one compact form.
namespace Kind {
using Rule = QString (*)(const Cell &);

QString Text(const Cell &);
QString TextKey(const Cell &);  // key of a visible text
QString Number(const Cell &);
QString Whole(const Cell &);
QString Flag(const Cell &);
QString Key(const Cell &);   // ParamKey of an effect row
QString Id(const Cell &);    // a row of one of the tables in Of ("skill|food|=Word")
QString Ids(const Cell &);   // several, joined by ","
QString Word(const Cell &);  // a word of the list named in Of
QString Tags(const Cell &);
QString States(const Cell &);  // ["STR,10","MaxHP,30"], keys of effect rows
QString Values(const Cell &);  // ["Karma,1"], keys of the list named in Of
QString Conditions(const Cell &);
QString StateConditions(const Cell &);
QString ConditionMap(const Cell &);  // {"Online":1,"MaxFloor":30}
QString Actions(const Cell &);       // what an event scene does
QString Date(const Cell &);
QString Colour(const Cell &);
QString Icon(const Cell &);
QString Picture(const Cell &);
QString Sound(const Cell &);
QString Document(const Cell &);
}
