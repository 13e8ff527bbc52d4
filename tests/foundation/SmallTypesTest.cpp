#include "AB.h"
#include "AS.h"
#include "BGMasterID.h"
#include "Core.h"
#include "DB.h"
#include "ER.h"
#include "EmptyTools.h"
#include "MS.h"
#include "SA.h"
#include "SpSource.h"
#include "StringRowData.h"
#include "TestMain.h"
#include "TextIconDataSet.h"
#include "WV.h"
#include "m_union.h"

// Short names and small records that no screen needs today. Here they are compiled, so that they keep working.

template class BGMasterID<m_union>;

TEST(SmallTypes, ADivisionOfSpriteSizesByNothingGivesNothing)
{
    EXPECT_EQ(SpHelper::Divide(3, 2), 1.5f);
    EXPECT_EQ(SpHelper::Divide(3, 0), 0);
}
