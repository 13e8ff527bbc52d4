#include "Bench.h"
#include "ControllerTown.h"
#include "GameService.h"
#include "Http.h"
#include "Masters.h"
#include "Scenes.h"
#include "Stage.h"
#include "TownMissionManager.h"
#include "UserData.h"
#include <QElapsedTimer>

namespace {

// The game's own offers, again and again.
void EnlargeShop()
{
    const MasterRows offers = Masters::GetAllEnables("shopitem");
    MasterRows rows;
    for (int i = 0; i < 1000; ++i) {
        MasterData::CellList cells = offers[i % offers.size()]->GetCells();
        for (auto &[column, text] : cells)
            if (column == "ID") text += '-' + QString::number(i);
        auto row = Masters::NewMaster("shopitem");
        row->SetData(cells);
        rows.append(row.release());
    }
    Masters::AddTable("shopitem", rows);
}

void Arrive()
{
    Stage::I().Open({.Headless = true});
    int loading = 2;
    AssetBundleManager::Instance()->Init2([&](bool) { --loading; });
    Masters::Instance()->Init([&](bool) { --loading; });
    Stage::I().StepUntil([&] { return !loading; });
    UserData::SetStrKey("SeasonNews-SE000001");
    Scenes::I().Load("town");
    Stage::I().StepUntil([] {
        const auto *town = SceneObject::FindActive<ControllerTown>();
        return town && town->ThisFsm->Current() == "Idle";
    });
    Stage::I().Step(60);
}

// The first opening also reads code and pictures, behind the black of the fade.
double LongestFrame()
{
    const GameService service;
    Arrive();
    EnlargeShop();
    std::vector<double> longest;
    for (int run = 0; run < 6; ++run) {
        double most = 0;
        ControllerTown::Visit("OnClickOpenShopAll");
        for (int frame = 0; frame < 60; ++frame) {
            QElapsedTimer timer;
            timer.start();
            Stage::I().Step();
            Stage::I().Draw();
            most = std::max(most, double(timer.nsecsElapsed()) / 1e9);
        }
        if (ControllerTown::Instance()->MissionManager()->ShownRows.size() < 1000) qFatal("The shop is too small.");
        if (run > 0) longest.push_back(most);
        ControllerTown::Visit("OpenMenu");
        Stage::I().Step(60);
    }
    Stage::I().Close();
    Http::Reset();
    Masters::Clear();
    std::ranges::sort(longest);
    return longest[longest.size() / 2] / Stage::FrameLength;
}

}

BENCH_ROW("town: longest frame while a shop of 1,000 rows opens, to a frame", 3, LongestFrame)
