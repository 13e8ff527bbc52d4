#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "Currency.h"
#include "DebugHelper.h"
#include "EventSceneActionData.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "PlayedChara.h"
#include "ToastManager.h"
#include "UserData.h"

// Some event or other: which one is drawn when it opens.
void ControllerMain::OpenCurrentEvent_Event()
{
    ReplaceEvent(ROOM_TYPE_EVENT_BY_MASTER);
    ControllerMainv3::Instance()->OnDoneRoomEvent();
}

void ControllerMain::OpenCurrentEvent_Event_by_master()
{
    PlayDungeonBGM();
    if (!NewestEvent().ThisMaster())
        if (const ExMasterData *drawn = MasterQuery::DoGachaMaster(MasterQuery::GetRandomEventScene(), "Rarity"))
            NewestEvent().Body = drawn->ID;
    const ExMasterData *scene = NewestEvent().ThisMaster();
    if (!scene) return FinishEvent();

    const bool isQuestion = !scene->NoText().isEmpty();
    SetConfirmableEventScene(scene->DispImage(), scene->DispDesc(),
        L::S(isQuestion ? scene->NoText() : scene->YesText()), isQuestion ? L::S(scene->YesText()) : "");
    LblEventSupport->SetText(Chara().LastMessage);
    if (!scene->DispName().isEmpty() && Chara().CharaBattler->HasP("Exploration") && Chara().LastMessage.isEmpty())
        LblEventSupport->SetText(L::S("MasterName-EF000032") + ": " + scene->DispName());
    Rotater->OpenPanel(PANEL_EVENT);
}

// Each action says what it did over the words of the one before, so they are gathered for one toast. It gets a colour,
// as a toast without one doesn't shine.
static void RunAndTell(const QList<EventSceneActionData> &actions)
{
    QStringList outcomes;
    for (const EventSceneActionData &action : actions) {
        RunEventSceneAction(action);
        const QString &said = Chara().LastMessage;
        if (!said.isEmpty() && !outcomes.contains(said)) outcomes.append(said);
    }
    if (!outcomes.isEmpty()) ToastManager::AddBody(L::CL(outcomes.join(" / "), "FFF"));
}

// A scene that can't be paid isn't drawn. But it waits while its player shops in the town.
static QString Lacking(const QList<EventSceneActionData> &actions)
{
    for (const EventSceneActionData &action : actions) {
        const QString type = action.Type();
        if (type == "PaySS" && !UserData::EnoughSoulstone(action.Value())) return L::S("TEXT_NOT_ENOUGH_STONES");
        if (type == "PayFoD" && !UserData::FoD().Enough(action.Value())) return L::S("TEXT_NOT_ENOUGH_FOD");
        if (type == "PayGS" && !UserData::GoldenShard().Enough(action.Value())) return L::S("TEXT_NOT_ENOUGH_SHARDS");
    }
    return "";
}

// The scene is over before its actions run: those may put something in its place.
void ControllerMain::OnClickNewConfirmableEvent(bool result)
{
    const ExMasterData *scene = NewestEvent().ThisMaster();
    if (!scene) return;
    if (const QString lacking = result ? Lacking(EventSceneActionData::ReadList(scene->YesData())) : "";
        !lacking.isEmpty()) {
        ToastManager::AddBody(lacking);
        result = false;
    }
    Chara().RemoveRecentEvent();
    Chara().LastMessage = "";
    SetHeaderValue();
    const QString &list = result || scene->NoText().isEmpty() ? scene->YesData() : scene->NoData();
    const QList<EventSceneActionData> actions = EventSceneActionData::ReadList(list);
    DebugHelper::L("actions = " + QString::number(actions.size()));
    DebugHelper::L("yes = " + scene->YesData());
    DebugHelper::L("no = " + scene->NoData());
    RunAndTell(actions);
    SetHeaderValue();
    UserData::SaveData();
    EndEventBehindFade();
}
