#pragma once
#include "DateTime.h"
#include "RowDataBase.h"
#include <QStringList>

// One announcement of the operators.
struct RSSNews : RowDataBase {
    QString Title, Body, TargetURL, pubDate;
    QStringList Tags;  // what a tap does, see NewsRollManager

    QString DayLine() const;  // below the title; empty without a date
    QString Article() const;  // title, day and text
    DateTime PostDate() const { return DateTime::Parse(pubDate).value_or(DateTime()); }  // unreadable: older than all
};
using NewsList = RowList<RSSNews>;

// Newest first; equal dates keep their order.
void SortNews(NewsList &news);
