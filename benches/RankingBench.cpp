#include "Bench.h"
#include "DUVManager.h"
#include "LongestFrame.h"
#include "RankingManager.h"
#include "SampleData.h"
#include "Townsman.h"
#include "VisitedTown.h"

namespace {

constexpr int Players = 100;  // as many as the service lists

void FillRanking(LocalServer &server)
{
    const QList<Townsman> townsfolk = Townsman::All();
    QList<ServerRequest> entries;
    for (int i = 0; i < Players; ++i) {
        Townsman player = townsfolk[i % townsfolk.size()];
        player.ID += QString::number(i);
        entries += player.Entries();
    }
    SampleData::Put(server, DUVManager::S()->GameName, entries);
}

// From the question to the last row.
double ArrivingRanking()
{
    const VisitedTown town;
    FillRanking(*town.Service.Local());
    ControllerTown::Instance()->OnClickOpenRanking();
    Stage::I().Step(200);
    const double longest = LongestFrame(Players + 20, [](int frame) {
        if (frame == 0) ControllerTown::Instance()->OpenRanking();
    });
    if (RankingManager::Instance()->RankList->GridRows.size() != Players) qFatal("The ranking did not arrive");
    return longest;
}

}  // namespace

BENCH_ROW("rankings: longest frame while a full ranking arrives and is shown, to a frame", 3, ArrivingRanking)
