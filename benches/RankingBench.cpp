#include "Bench.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "GameService.h"
#include "Machine.h"
#include "RankingManager.h"
#include "SampleData.h"
#include "Scenes.h"
#include "Stage.h"
#include "Townsman.h"
#include "UserData.h"
#include <QElapsedTimer>
#include <QTemporaryDir>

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

// From the question to the last row. The first time also reads code and pictures, which a player waits for once.
double LongestFrame()
{
    const QTemporaryDir folder;
    const QDir before = std::exchange(Machine::I().Data, QDir(folder.path()));
    const GameService service;
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("town");
    Stage::I().Step(300);
    FillRanking(*service.Local());
    ControllerTown::Instance()->OnClickOpenRanking();
    Stage::I().Step(200);

    std::vector<double> longest;
    for (int run = 0; run < 5; ++run) {
        QElapsedTimer timer;
        double most = 0;
        for (int frame = 0; frame < Players + 20; ++frame) {
            timer.start();
            if (frame == 0) ControllerTown::Instance()->OpenRanking();
            Stage::I().Step();
            Stage::I().Draw();
            most = std::max(most, double(timer.nsecsElapsed()) / 1e9);
        }
        if (RankingManager::Instance()->RankList->GridRows.size() != Players) qFatal("The ranking did not arrive");
        longest.push_back(most);
    }
    Stage::I().Close();
    UserData::PreparedForSave = false;
    Machine::I().Data = before;
    std::ranges::sort(longest);
    return longest[longest.size() / 2] / Stage::FrameLength;
}

}  // namespace

BENCH_ROW("rankings: longest frame while a full ranking arrives and is shown, to a frame", 3, LongestFrame)
