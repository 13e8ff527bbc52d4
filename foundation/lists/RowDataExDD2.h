#pragma once
#include "PossStrSet.h"
#include <QPointer>
#include <QQuickItem>
#include <memory>

class RowExDD2;

// One thing in the list dialog, filled by the screen that opens it.
struct RowDataExDD2 {
    QPointer<QQuickItem> Parent;
    RowExDD2 *ThisRow = nullptr;  // shows it just now
    QString OpenKey;              // the caller's key
    int idx = -1;
    bool IsFirst() const { return idx == 0; }
    bool IsLast = false;
    QString DispName, DispBody;
    bool BodyBeside = false;  // short marks at the row's end; the name then has all its lines
    QString FilterText;       // with S::ForSortBody; an empty one passes every filter
    int MoreLines = 0;        // that the name needs beyond three
    QString DispImage, DispIconImage1, DispIconImage2;
    QString BGColor;  // "#F00"; empty is the row's own
    bool Selected = false, Fav = false;
    bool UseFav = true, UseBtn = true;  // this row may show the star; the button and the tick box
    PossStrSet FreeVal, SortKeys;       // for the caller and its comparisons

    RowDataExDD2 &SetFreeVal(const QString &key, const QString &val);
    QString GetFreeVal(const QString &key) const { return FreeVal.Get(key); }
    void Init();  // keeps the free values
};
