/*
 * Measures the town, the title and the fight on a headless stage: the slowest frame while a large
 * catalogue opens, and the processor time of scenes in which little happens. The resting and
 * waiting rows are ratios of two scenes in one process, so the order matters: the first scene is
 * measured before EnterFight replaces it. Checks on the open menu nodes and on the catalogue's
 * size end the program when the wrong thing would be measured.
 */
#include "Bench.h"
#include "CancelOperationManager.h"
#include "ControllerTitle.h"
#include "ExDD2.h"
#include "LongestFrame.h"
#include "MasterQuery.h"
#include "Random.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "VisitedTown.h"

namespace {

// A thousand skills more, all of them met.
void EnlargeEncyclopedia()
{
    const MasterRows skills = MasterQuery::GetDictSkillList();
    MasterRows rows;
    for (int i = 0; i < 1000; ++i) {
        // Repeats the known skills in turn until there are a thousand rows. Cells are copied, so
        // the original rows stay as they are.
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
    // The steps have room between them: the first page opens at frame 0, the catalogue at 60, and
    // 30 frames later it is checked and closed. The remaining 50 frames catch the cost of going
    // back.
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
    double least = qInf();
    for (int round = 0; round < 6; ++round) least = std::min(least, Bench::ProcessorTime([] { DrawFrames(600); }));
    return least;
}

// The same of six seconds after a touch, with all that moves only to be looked at.
double Waiting()
{
    double least = qInf();
    for (int round = 0; round < 4; ++round) {
        // A touch that travels 297 units down before it is let go. The step between makes the
        // stage see the move before the release.
        Stage::I().Press({3, 3});
        Stage::I().MoveTo({3, 300});  // so that it taps nothing
        Stage::I().Step();
        Stage::I().Release({3, 300});
        least = std::min(least, Bench::ProcessorTime([] { DrawFrames(360); }));
    }
    return least;
}

// Builds a run with an enemy already set and the battle noted as the newest event before the main
// scene loads, so the scene finds a fight to go on with instead of a choice of rooms.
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

// Of what is shown now.
double RestToFight(bool underMenu)
{
    const double resting = LeftAlone();
    // Fails in both wrong cases: no open node where the menu is expected, and an open one where it
    // isn't.
    if (CancelOperationManager::Instance()->Nodes.isEmpty() == underMenu) qFatal("The menu is not as it should be.");
    EnterFight();
    // A scene that takes 0.3 s against 0.2 s for the fight gives 1.5.
    return resting / LeftAlone();
}

// Gives the town a received item and takes it. The 60 frames let the window appear, since Find
// needs the button to be there.
void OpenChest()
{
    ControllerTown::OnOpenReceiveItem("A coin", "cur_soulstone", true, {}, 1);
    Stage::I().Step(60);
    Stage::I().Tap(Stage::I().Find("take"));
}

double RestingTown(bool underMenu)
{
    const VisitedTown town;
    OpenChest();
    if (underMenu) ControllerTown::Visit(&ControllerTown::OpenGrandMenu);
    return RestToFight(underMenu);
}

double WaitingFight()
{
    const VisitedTown town;
    OpenChest();
    const double inTown = Waiting();
    Random::Seed(1);  // the same enemy each time
    EnterFight();
    // Ten seconds for the fight to open and come to the point where it waits for a tap.
    Stage::I().Step(600);
    const double inFight = Waiting();
    // Asked after the measurement, so that a window that opened meanwhile is noticed too.
    if (!CancelOperationManager::Instance()->Nodes.isEmpty()) qFatal("The fight is covered.");
    return inFight / inTown;
}

double RestingTitle(bool underMenu)
{
    const VisitedTown town;
    Scenes::I().Load("title");
    // Two seconds for the title to settle before its menu is opened or it is measured.
    Stage::I().Step(120);
    if (underMenu) SceneObject::FindActive<ControllerTitle>()->OnClickOpenMenu();
    return RestToFight(underMenu);
}

}  // namespace

BENCH_ROW("town: longest frame while an encyclopedia of 1,000 skills opens, to a frame", 3, OpeningTheEncyclopedia)
BENCH_ROW("town: processor time when left alone, to a resting fight", 1.5, [] { return RestingTown(false); })
BENCH_ROW("town: processor time under the open menu, to a resting fight", 3, [] { return RestingTown(true); })
BENCH_ROW("title: processor time when left alone, to a resting fight", 1.5, [] { return RestingTitle(false); })
BENCH_ROW("title: processor time under the open menu, to a resting fight", 3, [] { return RestingTitle(true); })
BENCH_ROW("fight: processor time while it waits for a tap, to the town that does", 1, WaitingFight)
