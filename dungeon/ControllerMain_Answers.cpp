#include "AsyncManager.h"
#include "BattlerPanel.h"
#include "BrackwellCommonException.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "DUVRankingManager.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "FadeManager.h"
#include "GiftData.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PlayedChara.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "N.h"
#include "WhileAlive.h"

// ---- fights that begin with an answer

// Well rested, and worth a lot of score.
void ControllerMain::TurnIntoEnemy(const Fighter &wanderer)
{
    StoredBattlerData &fighter = *wanderer;
    fighter.IsEnemy = true;
    fighter.Init(fighter.ByName, fighter.DispImage);
    for (const auto &skill : fighter.Skills) skill->ParentIsEnemy = true;
    fighter.SetLevel(fighter.Level());
    fighter.SetHP(fighter.MaxHP());
    fighter.SetPossScore(25'000);
    Chara().StirJealousy(fighter);
    fighter.SetEquipParamList();
    fighter.SetCurrentParamList();
    Chara().SetEnemyBattlerEffects(fighter);
    Chara().CurrentEnemyBattler = wanderer;
    Chara().AfterSetEnemyBattleInit();
}

void ControllerMain::OnClickConfirmableEvent_Roamer(bool)
{
    if (!Chara().CurrentRoom) throw BrackwellCommonException("CurrentRoom is blank!");
    const auto event = Chara().CurrentRoom->Recent();
    if (!event) throw BrackwellCommonException("CurrentRoom.Recent() is blank!");
    if (!event->CurrentRoamer) throw BrackwellCommonException("CurrentRoamer is blank!");
    event->CurrentRoamer->TempParamList.clear();
    TurnIntoEnemy(event->CurrentRoamer);
    TurnInto(ROOM_TYPE_BATTLE);
    UserData::SaveData();
}

void ControllerMain::TurnInto(const QString &roomType)
{
    ReplaceEvent(roomType);
    EndEventBehindFade();
}

void ControllerMain::OnClickConfirmableEvent_Prophet(bool) { TurnInto(ROOM_TYPE_BATTLE_PROPHET); }
void ControllerMain::OnClickConfirmableEvent_Dungeon_boss(bool) { TurnInto(ROOM_TYPE_DUNGEON_BOSS_BATTLE); }
void ControllerMain::OnClickConfirmableEvent_Dungeon_boss_100(bool) { TurnInto(ROOM_TYPE_DUNGEON_BOSS_100_BATTLE); }

// ---- what another player's corpse leaves

void ControllerMain::OnClickConfirmableEvent_Opened_player_corpse(bool result)
{
    const auto corpse = NewestEvent().CurrentRoamer;
    if (result && !corpse) throw BrackwellCommonException("CurrentRoamer is blank!");
    Chara().RemoveRecentEvent();
    if (result) ControllerMainMeetingChara::QueueGift(*corpse, N::Dice() > 64);
    UserData::SaveData();
    EndEventBehindFade();
}

// ---- ends

void ControllerMain::OnClickConfirmableEvent_Defeat(bool) { OnClickCloseGameOver(); }

void ControllerMain::OnClickConfirmableEvent_Revive(bool)
{
    Chara().CurrentRoom->ClearEvents();
    Chara().LayOutRoomsAhead();
    UserData::ResetTempPayingSoulstone();
    SetHeaderValue();
    EndEventBehindFade();
}

// ---- hall of fame

QList<std::shared_ptr<GiftData>> ControllerMain::GetHallOfFameRewards()
{
    const GameVariables &values = Masters::Values;
    const QString prefix = "HallOfFame:" + S::R(8) + ":";
    const auto draw = [](int min, int max) {
        const int drawn = N::TwoDice(0, (max - min) / 2, min, min, max);
        return QString::number(CurrentChara->CharaBattler->HasP("EFL00077") ? 3 * drawn : drawn);  // Posthumous Fame
    };
    const auto gift = [&](const QString &key, const QString &category, const QString &content, const QString &memo) {
        return std::make_shared<GiftData>(GiftData{prefix + key, category, content, memo});
    };
    const QString memo = L::S("WORD_HALL_OF_FAME");
    QList rewards = {
        gift("SS", "Soulstone", draw(values.NumRewardsSSHallOfFameMin, values.NumRewardsSSHallOfFameMax), memo)};
    rewards.append(
        gift("FoD", "FoD", draw(values.NumRewardsFODHallOfFameMin, values.NumRewardsFODHallOfFameMax), memo));
    if (DungeonValue("IsHunt") > 0 || DungeonValue("IsFHunt") > 0)
        if (const ExMasterData *currency = MasterQuery::GetFreeCurrencyForHuntRewards(CurrentChara->SeedForDungeon))
            rewards.append(gift(":Hunt", currency->ID, "1", CurrentChara->ThisDungeon()->DispName()));
    return rewards;
}

void ControllerMain::OnClickConfirmableEvent_Hall_of_fame(bool result)
{
    if (!result) {
        Chara().RemoveRecentEvent();
        EndEventBehindFade();
        return;
    }
    Chara().CharaBattler->SetHP(0);
    Chara().CharaBattler->SetHPVisual();
    Chara().CharaBattler->SlayerCauseName = L::S("WORD_HALL_OF_FAME");
    QStringList names;
    for (const auto &reward : GetHallOfFameRewards()) {
        UserData::AddGiftIntoBox(reward);
        if (!names.contains(reward->GiftName())) names.append(reward->GiftName());
    }
    ToastManager::AddBody(L::S("TEXT_ALERT_INTO_HALL_OF_FAME", names.join(L::S("LB-Comma"))));
    DUVManager::S()->SendSimpleLog({}, {"Action", "HallOfFame", "Job", Chara().JobID, "Dungeon",
                                           Chara().ThisDungeonID(), "Floor", QString::number(Chara().CurrentFloor)});
    UserData::ResetTempPayingSoulstone();
    SetHeaderValue();
    Chara().CurrentRoom->ClearEvents();
    Chara().GainFreeKeys(ROOM_TYPE_HALL_OF_FAME);
    Chara().InsertRecentEvent(ROOM_TYPE_DEFEAT);
    EndEventBehindFade();
}

// ---- versus: a copy of the adventurer joins the roster and the ranking

static std::shared_ptr<StoredCharaData> VersusCopy()
{
    const auto copy = Json::Read<std::shared_ptr<StoredCharaData>>(Json::Write(Run::CurrentChara));
    const ExMasterData *dungeon = Masters::GetOneByCond(
        "dungeon", [](const ExMasterData *row) { return row->ForVersus() && row->IsActiveNow(); });
    if (!dungeon) throw BrackwellCommonException("There is no dungeon for versus");
    copy->OpenKey += S::R(16);
    copy->ThisDungeonTypes = copy->CharaBattler->ThisDungeonTypes = int(dungeon->Order());
    copy->ProgressSum = copy->ProgressInFloor = 0;
    copy->CurrentScore = 0;
    copy->CurrentFloor = 1;
    copy->ThisScoreVersion = DeployManager::Values.VersusScoreKey;
    copy->CurrentRoom->ClearEvents();
    copy->LayOutRoomsAhead();
    copy->CharaBattler->AddFoodParam("Versus", 1);
    return copy;
}

void ControllerMain::OnClickConfirmableEvent_Register_versus(bool result)
{
    if (!CurrentChara) return DeployManager::OpenErrorDialog("DGN-CHR-007");
    if (!Chara().CharaBattler) return DeployManager::OpenErrorDialog("DGN-CHR-008");
    if (result) {
        if (UserData::ThisData()->Charas.size() >= UserData::CHARA_NUM_MAX())
            return TellByKey("DC-Err-CantCreateChara");
        const auto copy = VersusCopy();
        UserData::AddNewChara(copy);
        UserData::AddAdventureLog({"VERSUS2", Chara().ByName, Chara().JobID});
        DUVRankingManager::S()->SendRanking(
            DeployManager::Values.VersusScoreKey, S::DoZip(copy->StoredJson()), ServerTimeManager::UnixTime());
    }
    Chara().AlreadyVersusRegistered = true;
    Chara().RemoveRecentEvent();
    ShowDungeonBehindFade(result ? "DC-Alt-CreatePvPChara" : "");
}

// The run goes on behind the window of its dungeon.
void ControllerMain::ShowDungeonBehindFade(const QString &message)
{
    const auto close = WhileAlive(this, [this] {
        if (DungeonVisual) DungeonVisual->CloseWindow();
    });
    const auto tell = [message] {
        if (!message.isEmpty()) TellByKey(message);
    };
    ControllerMainv3::Instance()->BehindFade([=, this] {
        SetHeaderValue();
        ControllerMainv3::Instance()->OnDoneRoomEvent();
        if (DungeonVisual) DungeonVisual->SetVisual(Chara().ThisDungeon());
        AsyncManager::AddDelayedAction(2.1, [=] { FadeManager::BlackFadeInOut(close, tell); });
    });
}
