#pragma once
#include "RowDataBase.h"

struct ServerStoredRankingData;
struct StoredCharaData;

// An adventurer in a list: one of the player's own, or an entry of a ranking. With neither it is the empty slot.
struct SelectCharaRowData : RowDataBase {
    enum STATE_FOR { OWN, RANKING, VERSUS, CLEAR_RATE };

    std::shared_ptr<ServerStoredRankingData> ThisRank;
    std::shared_ptr<StoredCharaData> ThisChara;
    QString poster;  // user ID of the entry's owner
    bool IsMe = false;
    QString ScoreKey;  // the ranking that the entry came from
    STATE_FOR StateFor = OWN;
    int Ranking = 0;  // from 1
    bool HasMessage = false;
    double Score = 0;
    std::function<void()> OnDelete;  // after the row's adventurer was deleted

    bool ContainChara() const { return ThisChara || ThisRank; }
};
