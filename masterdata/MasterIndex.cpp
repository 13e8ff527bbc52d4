#include "MasterIndex.h"
#include "Masters.h"

const MasterRows &MasterIndex::Rows(const QString &text)
{
    if (loading != Masters::Loading()) Make();
    static const MasterRows none;
    const auto found = rows.constFind(text);
    return found == rows.constEnd() ? none : *found;
}

ExMasterData *MasterIndex::First(const QString &text)
{
    const MasterRows &found = Rows(text);
    return found.isEmpty() ? nullptr : found.first();
}

void MasterIndex::Make()
{
    rows.clear();
    for (ExMasterData *row : Masters::GetAll(table)) rows[row->GetString(column)].append(row);
    loading = Masters::Loading();
}
