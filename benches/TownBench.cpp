#include "Bench.h"
#include "ExDD2.h"
#include "LongestFrame.h"
#include "MasterQuery.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "VisitedTown.h"
#include <ctime>

namespace {

// A thousand skills more, all of them met.
void EnlargeEncyclopedia()
{
    const MasterRows skills = MasterQuery::GetDictSkillList();
    MasterRows rows;
    for (int i = 0; i < 1000; ++i) {
        rows.append(Masters::NewMaster("skill").release());
        rows.last()->SetData(skills[i % skills.size()]->GetCells());
    }
    Masters::AddTable("skill", rows);
    for (const ExMasterData *skill : rows) UserData::AddNewSkillToDict(skill->ID);
}

double OpeningTheEncyclopedia()
{
    const VisitedTown town;
    EnlargeEncyclopedia();
    return LongestFrame(140, [](int frame) {
        if (frame == 0) ControllerTown::Visit(&ControllerTown::OpenAchive);
        if (frame == 60) ControllerTown::Visit(&ControllerTown::OnClickOpenSkillDict);
        if (frame != 90) return;
        if (ExDD2::Instance()->DataList.size() < 1000) qFatal("The catalogue is too small.");
        ExDD2::Close();
        ControllerTown::Visit(&ControllerTown::OpenMenu);
    });
}

// Processor time of ten seconds in which nothing is touched: the least of several, since the first is still lively.
double LeftAlone()
{
    std::clock_t least = std::numeric_limits<std::clock_t>::max();
    for (int round = 0; round < 6; ++round) {
        const std::clock_t start = std::clock();
        for (int frame = 0; frame < 600; ++frame) {
            Stage::I().Step();
            Stage::I().Draw();
        }
        least = std::min(least, std::clock() - start);
    }
    return double(least);
}

void EnterFight()
{
    const auto chara = Run::CurrentChara = std::make_shared<StoredCharaData>();
    chara->Init("Agnes", "JB000001", "", "", "");
    UserData::AddNewChara(chara);
    chara->SetCurrentEnemyBattlerNormal(chara->CurrentEnemyNormal());
    chara->AfterSetEnemyBattleInit();
    chara->InsertRecentEvent(Run::ROOM_TYPE_BATTLE);
    Scenes::I().Load("main");
}

double RestingTown(bool underMenu)
{
    const VisitedTown town;
    if (underMenu) ControllerTown::Visit(&ControllerTown::OpenGrandMenu);
    const double resting = LeftAlone();
    EnterFight();
    return resting / LeftAlone();
}

double RestingTitle()
{
    const VisitedTown town;
    Scenes::I().Load("title");
    const double resting = LeftAlone();
    EnterFight();
    return resting / LeftAlone();
}

}  // namespace

BENCH_ROW("town: longest frame while an encyclopedia of 1,000 skills opens, to a frame", 3, OpeningTheEncyclopedia)
BENCH_ROW("town: processor time when left alone, to a resting fight", 3, [] { return RestingTown(false); })
BENCH_ROW("town: processor time under the open menu, to a resting fight", 3, [] { return RestingTown(true); })
BENCH_ROW("title: processor time when left alone, to a resting fight", 3, RestingTitle)
