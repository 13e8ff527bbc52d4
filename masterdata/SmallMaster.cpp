/*
 * Lists the fields of the small records for Json, with the shared ones coming from SmallMaster.
 */
#include "m_league.h"
#include "m_newsprefab.h"
#include "m_union.h"

DESCRIBE(SmallMaster, FIELDS(ID, Order, Version, Enable, CondBody))
DESCRIBE(m_league, BASE(SmallMaster), FIELDS(Image, ParamKey, ParamKey2, Visible))
DESCRIBE(m_newsprefab, BASE(SmallMaster), FIELDS(BtnPrefab, MainPrefab))
DESCRIBE(m_union, BASE(SmallMaster), FIELDS(Image, ParamKey))
