#include "GridSelectCharaRow.h"
#include "L.h"
#include "Run.h"
#include "S.h"
#include "ServerStoredRankingData.h"
#include "TextureManager.h"
#include "UserData.h"

void GridSelectCharaRow::SetVisual()
{
    if (!ThisData) return;
    const ServerStoredRankingData *rank = ThisData->ThisRank.get();
    ImgFrame->SetColor(ThisData->IsMe ? Qt::green : Qt::white);
    LblRank->SetText(QString::number(ThisData->Ranking));
    LblName->SetText(rank ? Text() : "");
    SceneObject::SetActive(ImgChara, rank);
    SceneObject::SetActive(LblName, rank);
    SceneObject::SetActive(LblNew, !rank);
    if (rank) TextureManager::SetImage(ImgChara, rank->DispImage);

    const QString faction = rank && ThisData->StateFor == SelectCharaRowData::RANKING ? rank->UnionImage() : "";
    SceneObject::SetActive(ImgIcon, !faction.isEmpty());
    if (!faction.isEmpty()) TextureManager::SetSpriteImage(ImgIcon, faction);
}

QString GridSelectCharaRow::Text() const
{
    const SelectCharaRowData &row = *ThisData;
    const ServerStoredRankingData &rank = *row.ThisRank;
    if (row.StateFor == SelectCharaRowData::CLEAR_RATE)
        return S::F("<color=#FB0>{0}</color> {1:0.00%}", rank.DispName, UserData::GetClearRate(float(row.Score)));

    const QString mark = row.HasMessage ? "<color=#0F0> ...!</color>" : "";
    if (row.StateFor == SelectCharaRowData::VERSUS)
        return L::S("WORD_SET_VERSUS_RANKING_ROW", rank.DispName, rank.JobName(), rank.Level,
            L::S("WORD_WIN_NUM", S::F("{0:N0}", row.Score)), "", row.Ranking, mark, "");
    return L::S("WORD_SET_RANKING_ROW", rank.DispName, rank.JobName().trimmed().remove('\r').remove('\n'), rank.Level,
        rank.Floor, S::F("{0:N0}", rank.Score), row.Ranking, mark,
        Run::DungeonNameForShareWithColor(rank.DungeonOrder));
}
