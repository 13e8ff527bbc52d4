#include "ServerStoredRankingData.h"
#include "BMS.h"
#include "Masters.h"
#include "StoredCharaData.h"
#include "m_union.h"

DESCRIBE(ServerStoredRankingData,
    FIELDS(StockKey, DispName, DispImage, JobID, UnionID, Comment, Slayer, Score, Level, DungeonOrder, Floor, Skills,
        LocalStored),
    PROPERTY("LocalKeep", LocalKeepText, SetLocalKeepText))

ExMasterData *ServerStoredRankingData::ThisJob() const { return Masters::GetByID(JobID); }
QString ServerStoredRankingData::JobName() const { return ThisJob() ? ThisJob()->DispName() : ""; }
const m_union *ServerStoredRankingData::ThisUnion() const { return BMS::Get<m_union>(UnionID); }
QString ServerStoredRankingData::UnionImage() const { return ThisUnion() ? ThisUnion()->Image : ""; }
