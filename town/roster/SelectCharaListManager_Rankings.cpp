#include "DUVManager.h"
#include "DeployManager.h"
#include "EasyCharaViewManager.h"
#include "L.h"
#include "Label.h"
#include "Masters.h"
#include "SelectCharaListManager.h"
#include "SelectCharaRowData.h"
#include "ServerStoredRankingData.h"
#include "ServerTimeManager.h"
#include "StoredCharaData.h"
#include "StoredRankingUserData.h"
#include "Stranger.h"
#include "Tell.h"
#include "UserData.h"
#include "RankingService.h"

using Entry = DUVService::DUVRankingData;
using Rank = std::shared_ptr<ServerStoredRankingData>;

static constexpr qsizetype MostBytesOfRow = 8 << 10;  // some four times an honest one
static constexpr int LongestName = 32;
static constexpr double MostScore = 1e15;

// ---- asking

void SelectCharaListManager::SetListForRanking(const QString &key, bool versus)
{
    SetData(RowList<SelectCharaRowData>());
    Request(key, [=, this](const Entries &entries) { SetRankingData(entries, versus, key); });
}

void SelectCharaListManager::SetListForRecentDead(bool versus)
{
    const QString key = DeployManager::Values.ScoreKey + ".Recent";
    Request(key, [=, this](const Entries &entries) { SetRankingData(entries, versus, key); });
}

void SelectCharaListManager::SetListForClearRate(const QString &key)
{
    Request(key, [this](const Entries &entries) { SetRankingClearRate(entries); });
}

// Only the answer to the newest request counts.
void SelectCharaListManager::Request(const QString &key, const std::function<void(const Entries &)> &Build)
{
    const auto isAwaited = [list = QPointer(this), mine = ++requests] { return list && list->requests == mine; };
    SetStatus("LB-Ranking-Loading");
    DUVManager::S()->GetHighScore(
        key, UserData::UserID(), UserData::UserPS(),
        [=](const Entries &entries) {
            if (!isAwaited()) return;
            try {
                Build(entries);
            } catch (const std::exception &failure) {
                qWarning("A ranking can't be shown: %s", failure.what());
                TellByKey("TEXT_ERROR_ON_MELT_DATA");
            }
        },
        [=, this](const QString &) {
            if (!isAwaited()) return;
            SetData(RowList<SelectCharaRowData>());  // they are another category's
            SetStatus("LB-Ranking-Failed");
        });
}

void SelectCharaListManager::SetStatus(const QString &key)
{
    if (LblStatus) LblStatus->SetText(key.isEmpty() ? "" : L::S(key));
}

// ---- reading

template<class T> static std::shared_ptr<T> BodyOf(const Entry &entry)
{
    return Json::Read<std::shared_ptr<T>>(RankingService::Unpacked(entry.body, MostBytesOfRow));
}

static Rank OfAdventurer(const Entry &entry)
{
    const auto chara = StoredCharaData::OfAnotherPlayer(entry.body);
    if (!chara) return nullptr;
    const Rank rank = chara->GetRankingData(chara->OpenKey);
    rank->Score = double(entry.score);
    return rank;
}

static Rank OfPlayer(const Entry &entry)
{
    const auto player = BodyOf<StoredRankingUserData>(entry);
    if (!player) return nullptr;
    const ExMasterData *job = Masters::GetByID(player->avatar);
    if (!job) job = Masters::GetFirst("job");
    const auto rank = std::make_shared<ServerStoredRankingData>();
    rank->DispName = player->byname.isEmpty() ? "No Name" : player->byname;
    rank->DispImage = job->DispImage();
    rank->JobID = job->ID;
    rank->LocalKeep = ServerTimeManager::Now().AddDays(365);
    return rank;
}

// A row for each entry that has a score and can be read; the others take no position.
static RowList<SelectCharaRowData> RowsOf(
    const QList<Entry> &entries, Rank (*read)(const Entry &), SelectCharaRowData::STATE_FOR state)
{
    RowList<SelectCharaRowData> rows;
    for (const Entry &entry : entries) {
        if (entry.score <= 0) continue;
        Rank rank;
        try {
            rank = read(entry);
        } catch (const std::runtime_error &failure) {
            qWarning("An entry of a ranking can't be read: %s", failure.what());
        }
        if (!rank) continue;
        rank->DispName = Stranger::Words(rank->DispName, LongestName);
        rank->Slayer = Stranger::Words(rank->Slayer, LongestName);
        rank->Comment = Stranger::Words(rank->Comment);
        rank->DispImage = Stranger::Avatar(rank->DispImage);
        rank->Score = std::clamp(rank->Score, 0.0, MostScore);

        const auto row = std::make_shared<SelectCharaRowData>();
        row->ThisRank = rank;
        row->poster = entry.poster;
        row->IsMe = entry.poster == UserData::UserID();
        row->StateFor = state;
        row->Ranking = int(rows.size()) + 1;
        row->Score = double(entry.score);
        row->HasMessage = !rank->Comment.isEmpty();
        rows.append(row);
    }
    return rows;
}

void SelectCharaListManager::SetRankingData(const Entries &entries, bool versus, const QString &key)
{
    const auto read = Masters::Values.UseOlderDataRankingKeys.contains(key) ? OfAdventurer
                    : key == DeployManager::Values.ClearRateScoreKey        ? OfPlayer
                                                                            : BodyOf<ServerStoredRankingData>;
    const auto rows = RowsOf(entries, read, versus ? SelectCharaRowData::VERSUS : SelectCharaRowData::RANKING);
    for (const auto &row : rows) {
        row->ScoreKey = key;
        row->OnTapEvent = [view = charaView, rank = row->ThisRank, id = key + ":" + row->poster](bool, RowDataBase *) {
            if (view) view->SetVisual(rank, id);
        };
    }
    ShowRanking(rows);
}

void SelectCharaListManager::SetRankingClearRate(const Entries &entries)
{
    ShowRanking(RowsOf(entries, OfPlayer, SelectCharaRowData::CLEAR_RATE));
}

void SelectCharaListManager::ShowRanking(const RowList<SelectCharaRowData> &rows)
{
    SetStatus(rows.isEmpty() ? "LB-Ranking-Empty" : "");
    SetData(rows);
    if (ScrollForInit) ScrollForInit->SetVertical(1);
}
