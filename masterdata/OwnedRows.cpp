#include "Masters.h"
#include "NumberSet.h"
#include "SimpleNumberSet.h"
#include "StringSet.h"
#include "PossItems.h"

// The rows behind a counter's or a set's keys, in the order of their table.

template<class Entry> MasterRows KeyedAmounts<Entry>::MasterList(const QString &TargetTable)
{
    const MasterRows rows =
        Masters::GetByCond(TargetTable, [&](const ExMasterData *row) { return this->contains(row->ID); });
    for (ExMasterData *row : rows) row->UserPossAmount = Amount(row->ID);
    return rows;
}

template MasterRows KeyedAmounts<double>::MasterList(const QString &);
template MasterRows KeyedAmounts<NumberSet>::MasterList(const QString &);

MasterRows StringSet::MasterList(const QString &TargetTable) const
{
    return Masters::GetByCond(TargetTable, [&](const ExMasterData *row) { return Has(row->ID); });
}
