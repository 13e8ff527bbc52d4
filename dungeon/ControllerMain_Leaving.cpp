#include "AsyncManager.h"
#include "BattlerPanel.h"
#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "Currency.h"
#include "DUVManager.h"
#include "FadeManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "PP.h"
#include "Preferences.h"
#include "S.h"
#include "Scenes.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

// Who lives again or goes by choice was slain by nobody.
static void ForgetSlayer() { Player().SlayerName = Player().SlayerCauseName = ""; }

// ---- back from death: with a free revival, else for golden shards

void ControllerMain::OnClickRevive()
{
    if (Player().FoodVal("EF000187") >= 100) return TellByKey("DC-Alt-CantRevive-Endofcontract");  // End of Contract
    UserData::EnoughFreeRebirthPoss(1) ? AskForFreeRevival() : AskForPaidRevival();
}

static QString PetrifyWarning()
{
    return Player().FoodVal("Petrify") >= 100 ? L::CL("\n" + L::S("TEXT_CONFIRM_REVIVE_WITH_PETRIFY"), "F0F") : "";
}

void ControllerMain::AskForFreeRevival()
{
    const int held = UserData::NumFreeRebirthPoss();
    const QString change =
        S::F("{0}: {1}→{2}{3}", L::S("WORD_CONSUMABLE_REBIRTH"), held, held - 1, L::CL("(-1)", "F00"));
    const QString body = S::F("{0}\n{1}\n{2}", L::S("TEXT_CONFIRM_REVIVE"), change, PetrifyWarning()).trimmed();
    ConfirmManager::OpenDialog(body, L::S("WORD_DO_CONFIRM"), L::S("WORD_CANCEL"), WhileAlive(this, [this](bool yes) {
        if (yes && UserData::EnoughFreeRebirthPoss(1)) {
            UserData::LoseFreeRebirthPoss(1);
            DoReviveAction();
        }
        SetHeaderValue();
    }));
}

void ControllerMain::AskForPaidRevival()
{
    const double price = Masters::Values.ReviveGSCost, held = UserData::GoldenShard().Current();
    UserData::GoldenShard().SetTemp(-price);
    SetHeaderValue();
    const QString change =
        S::F("{0}: \n{1} → {2} {3}", L::S("WORD_GOLD_SHARD"), held, held - price, L::CL(S::F("(-{0})", price), "F00"));
    QString body = S::F("{0}\n\n{1}\n\n{2}", L::S("TEXT_CONFIRM_REVIVE"), change, PetrifyWarning()).trimmed();
    QString agree = L::S("WORD_DO_CONFIRM");
    if (held < price) {  // said before the answer, which then doesn't invite
        body += "\n" + L::CL(L::S("LB-End-ShardsMissing", price - held), "F00");
        agree = L::CL(agree, "999");
    }
    ConfirmManager::OpenDialog(body, agree, L::S("WORD_CANCEL"), [this, self = QPointer(this)](bool yes) {
        Currency &shards = UserData::GoldenShard();
        const bool pays = self && yes && shards.EnoughTemp();
        if (pays) shards.ApplyTemp();
        shards.ResetTemp();
        UserData::OnHeaderChange.Invoke();
        if (pays) DoReviveAction();
        else if (yes) TellByKey("TEXT_NOT_ENOUGH_SHARDS");
    });
}

static void LogRevival()
{
    const QString id = S::F("{0}.Revive.{1}.{2}", UserData::UserID(), Chara().OpenKey, S::R(8));
    const QString body =
        S::F("job={0} dung={1} floor={2}", Chara().JobID, Chara().ThisDungeonID(), Chara().CurrentFloor);
    DUVManager::S()->SendLog(id, UserData::UserID(), "Revive", body, 31'536'000);
}

void ControllerMain::DoReviveAction()
{
    Chara().CurrentScore = N::Round(Chara().CurrentScore * 0.75);
    Player().SetHP(Player().MaxHP());
    ForgetSlayer();
    Player().TempParamList.clear();
    Player().SetCurrentParamList();
    Chara().ProgressInFloor = 0;
    Chara().CanRegisterScore = false;
    Chara().FreeVals.Gain(CHARA_VAL_REVIVED, 1);
    Player().RemoveTempParam("Petrify");
    Player().LoseFreeKeys(BATTLER_SLAIN_DEAD);
    Player().LoseFreeKeys(BATTLER_PETRIFY_DEAD);
    Chara().CurrentRoom->ClearEvents();
    Chara().AddLastEvent(ROOM_TYPE_REVIVE);
    Chara().CurrentEnemyBattler.reset();
    PP::Del(PLAYER_PREFS_KEY_IN_BATTLE + Chara().OpenKey);
    UserData::SaveData();
    SetHeaderValue();
    LogRevival();
    BattleScreen::PlaySE("audio.gold");
    FadeManager::OpenFade(1, Qt::black, ControllerMainv3::Instance()->WhileHere([] {
        ControllerMainv3::Instance()->OnDoneRevive();
        FadeManager::CloseFade(1);
    }));
}

// ---- giving up

static void LogAbandon()
{
    const ExMasterData *job = Chara().ThisJob(), *dungeon = Chara().ThisDungeon();
    const QString floor = QString::number(Chara().CurrentFloor);
    UserData::AddAdventureLog({"ABANDON2", Chara().JobID, Chara().ByName, floor, Chara().ThisDungeonID()});
    Chara().AddAdventureLog(L::S("TEXT_BODY_ADV_LOG_ABANDON2", job ? job->DispName() : "", Chara().ByName, floor,
        dungeon ? dungeon->DispName() : ""));
}

void ControllerMain::OnClickAbandon()
{
    if (!CanOperate()) return;
    if (Player().IsDead()) return TellByKey("TEXT_ALERT_ALREADY_DEAD");
    CloseGlobalMenu();
    const Action abandon = ControllerMainv3::Instance()->WhileHere([] {
        UserData::ResetTempPayingSoulstone();
        SetHeaderValue();
        LogAbandon();
        Player().SetHP(0);
        Player().SetHPVisual();
        ForgetSlayer();
        Chara().InsertRecentEvent(ROOM_TYPE_DEFEAT);
        ControllerMainv3::Instance()->BehindFade([] { ControllerMainv3::Instance()->OnDoneAbandon(); });
    });
    AskFirst(L::S("TEXT_CONFIRM_ABANDON"), L::CL(L::S("WORD_ABANDON"), "F00"), abandon);
}

// ---- to the town; the run waits

void ControllerMain::OnClickReturnToTown()
{
    if (!CanOperate()) return;
    const Action leave = ControllerMainv3::Instance()->WhileHere([] {
        PP::Del(PLAYER_PREFS_KEY_IN_BATTLE + Chara().OpenKey);
        Preferences::Flush();
        UserData::ResetTempPayingSoulstone();
        SetHeaderValue();
        UserData::SaveDataImmediately([](bool) {
            FadeManager::OpenFade(1, Qt::black, [] {
                Scenes::I().Load("town");
                FadeManager::CloseFade(1);
            });
        });
    });
    AskFirst(L::S("TEXT_CONFIRM_RETURN_TO_TOWN"), L::S("WORD_LOOK_TOWN"), leave);
}

// ---- hall of fame

void ControllerMain::OnClickHallOfFame()
{
    ControllerMainv3 *steps = ControllerMainv3::Instance();
    if (!steps->ThisFSM || steps->ThisFSM->Current() != "SelectRoom")
        return ToastManager::AddBody(L::S("DC-CantDoInRoom"));
    if (Player().IsDead()) return TellByKey("TEXT_ALERT_ALREADY_DEAD");
    if (Chara().CurrentFloor != 101) return TellByKey("TEXT_ALERT_ERROR_NOT_101");
    const auto &events = Chara().CurrentRoom->NewRoomEvents;
    const bool isHere = std::any_of(
        events.begin(), events.end(), [](const auto &event) { return event->RoomType == ROOM_TYPE_HALL_OF_FAME; });
    if (isHere || Chara().FreeKeys.Has(ROOM_TYPE_HALL_OF_FAME)) return TellByKey("TEXT_ALERT_HALL_OF_FAME_ALREADY");
    CloseGlobalMenu();
    ForgetSlayer();
    Chara().InsertRecentEvent(ROOM_TYPE_HALL_OF_FAME);
    steps->BehindFade([steps] { steps->OnDoneSelectRoom(); });
}

// ---- when the rules of a fight have failed

void ControllerMain::ForceQuit()
{
    LoadingManager::OpenLoading("");
    FadeManager::OpenFade(1, Qt::black, [] { AsyncManager::AddDelayedAction(0.5, [] { Machine::I().Quit(1); }); });
}

void ControllerMain::ReportBattleFailure(const QString &failure)
{
    LoadingManager::OpenLoading("Sending error report...");
    WebHelper::PublishReport([failure] {
        WebHelper::AttachCommonFilesForReport();
        WebHelper::SendReport("Battle Crash report!\n" + failure, [](bool) {
            LoadingManager::CloseLoading();
            TellByKey("TEXT_ERROR_DO_SOMETHING", &ControllerMain::ForceQuit);
        });
    });
}
