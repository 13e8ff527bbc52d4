/*
 * Groups a table's rows by column text, keeping GetAll's order within a group.
 */
#include "MasterIndex.h"

void MasterIndex::Make()
{
    rows.clear();
    for (ExMasterData *row : Masters::GetAll(table)) rows[row->GetString(column)].append(row);
    loading = Masters::Loading();
}
