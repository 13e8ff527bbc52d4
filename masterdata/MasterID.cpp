/*
 * Looks the saved ID up anew at each call, so no row pointer is kept.
 */
#include "MasterID.h"
#include "Masters.h"

DESCRIBE(MasterID, FIELDS(ID, ByName))

ExMasterData *MasterID::ThisMaster() const { return Masters::GetByID(ID); }

QString MasterID::ThisName() const
{
    if (!ByName.isEmpty()) return ByName;
    const ExMasterData *row = ThisMaster();
    return row ? row->DispName() : QString("");
}
