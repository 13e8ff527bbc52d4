#pragma once
#include "m_league.h"
#include "m_newsprefab.h"
#include "m_union.h"
#include <QList>

class ExMasterData;

// Rows of the small tables. A span is open when it has no row or an unreadable date, and its ends are outside.
class BMS {
public:
    static QString DispName(const SmallMaster *obj);
    static QString DispDesc(const SmallMaster *obj);
    static ExMasterData *ToExSpan(const QString &spanID);
    static bool IsInSpan(const QString &spanID);
    static bool IsInCond(const SmallMaster::ConditionMap &CondBody);

    template<class T> static const QList<T> &All();  // in the order of the table
    template<class T> static const T *Get(const QString &id)
    {
        for (const T &row : All<T>())
            if (row.ID == id) return &row;
        return nullptr;
    }
    static void Install(const QByteArray &content);  // raises JsonError; the old rows stay then
};

template<> const QList<m_league> &BMS::All();
template<> const QList<m_newsprefab> &BMS::All();
template<> const QList<m_union> &BMS::All();
