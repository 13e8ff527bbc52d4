#include "AudioManager.h"
#include "BrackwellCommonException.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "DateTimeEx.h"
#include "DialogManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "RoomStateRows.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

void ControllerMain::FinishEvent()
{
    Chara().RemoveRecentEvent();
    ControllerMainv3::Instance()->OnDoneRoomEvent();
}

void ControllerMain::ReplaceEvent(const QString &roomType)
{
    Chara().RemoveRecentEvent();
    Chara().InsertRecentEvent(roomType);
}

// ---- what opens which event

const QHash<QString, ControllerMain::Opener> &ControllerMain::Openers()
{
    using C = ControllerMain;
    // clang-format off
    static const QHash<QString, Opener> openers = {
        {ROOM_TYPE_BATTLE, &C::OpenCurrentEvent_Battle},
        {ROOM_TYPE_RISKY, &C::OpenCurrentEvent_Battle},
        {ROOM_TYPE_SPECIAL_BATTLE, &C::OpenCurrentEvent_Battle},
        {ROOM_TYPE_BOSS, &C::OpenCurrentEvent_Boss},
        {ROOM_TYPE_CONQUEST, &C::OpenCurrentEvent_Conquest},
        {ROOM_TYPE_DISASTER, &C::OpenCurrentEvent_Conquest},
        {ROOM_TYPE_SEASON_BOSS, &C::OpenCurrentEvent_Conquest},
        {ROOM_TYPE_BATTLE_BY_MASTER, &C::OpenCurrentEvent_Battle_by_master},
        {ROOM_TYPE_BATTLE_PROPHET, &C::OpenCurrentEvent_Battle_prophet},
        {ROOM_TYPE_DUNGEON_BOSS_BATTLE, &C::OpenCurrentEvent_Dungeon_boss_battle},
        {ROOM_TYPE_DUNGEON_BOSS_100_BATTLE, &C::OpenCurrentEvent_Dungeon_boss_battle},
        {ROOM_TYPE_ROAMER, &C::OpenCurrentEvent_Roamer},
        {ROOM_TYPE_VERSUS_BATTLE, &C::OpenCurrentEvent_Roamer},
        {ROOM_TYPE_OPENED_PLAYER_CORPSE, &C::OpenCurrentEvent_Opened_player_corpse},
        {ROOM_TYPE_GAIN_ITEM, &C::OpenCurrentEvent_Gain_item},
        {ROOM_TYPE_OPENED_CONQUEST, &C::OpenCurrentEvent_Opened_conquest},
        {ROOM_TYPE_OPENED_DISASTER, &C::OpenCurrentEvent_Opened_disaster},
        {ROOM_TYPE_PROPHET, &C::OpenCurrentEvent_Prophet},
        {ROOM_TYPE_AFTER_PROPHET, &C::OpenCurrentEvent_After_prophet},
        {ROOM_TYPE_DUNGEON_BOSS, &C::OpenCurrentEvent_Dungeon_boss},
        {ROOM_TYPE_DUNGEON_BOSS_100, &C::OpenCurrentEvent_Dungeon_boss100},
        {ROOM_TYPE_DUNGEON_BOSS_AFTER, &C::OpenCurrentEvent_Dungeon_boss_after},
        {ROOM_TYPE_DUNGEON_BOSS_100_AFTER, &C::OpenCurrentEvent_Dungeon_boss_100_after},
        {ROOM_TYPE_REGISTER_VERSUS, &C::OpenCurrentEvent_Register_versus},
        {ROOM_TYPE_HALL_OF_FAME, &C::OpenCurrentEvent_Hall_of_fame},
        {ROOM_TYPE_REVIVE, &C::OpenCurrentEvent_Revive},
        {ROOM_TYPE_DEFEAT, &C::OpenGameOverView},
        {ROOM_TYPE_CORPSE, &C::OpenCurrentEvent_Corpse},
        {ROOM_TYPE_CORPSE_EQUIP, &C::OpenCurrentEvent_Corpse_equip},
        {ROOM_TYPE_CORPSE_SKILL, &C::OpenCurrentEvent_Corpse_skill},
        {ROOM_TYPE_CORPSE_LEGEND, &C::OpenCurrentEvent_Corpse_legend},
        {ROOM_TYPE_EVENT_LEARN_SKILL, &C::OpenCurrentEvent_Event_learn_skill},
        {ROOM_TYPE_EVENT_FORGE, &C::OpenCurrentEvent_Event_forge},
        {ROOM_TYPE_EVENT_REFINE, &C::OpenCurrentEvent_Event_refine},
        {ROOM_TYPE_EVENT_SKILL_MOD, &C::OpenCurrentEvent_Event_skill_mod},
        {ROOM_TYPE_SPREAD_CURSE, &C::OpenCurrentEvent_Spread_curse},
        {ROOM_TYPE_SPREAD_CURSE_RESULT, &C::OpenCurrentEvent_Spread_curse_result},
        {ROOM_TYPE_EQUIP_SHOP, &C::OpenCurrentEvent_Equip_shop},
        {ROOM_TYPE_EVENT, &C::OpenCurrentEvent_Event},
        {ROOM_TYPE_EVENT_BY_MASTER, &C::OpenCurrentEvent_Event_by_master},
        {ROOM_TYPE_CLASSIC, &C::OpenCurrentEvent_Classic},
        {ROOM_TYPE_MIMIC_BATTLE, &C::OpenCurrentEvent_Mimic},
        {ROOM_TYPE_JOB_BATTLE_DRAGOON, &C::OpenCurrentEvent_Job_battle_dragoon},
    };
    // clang-format on
    return openers;
}

// Once for each state of rooms. It stays until it is read, also when the event passes on to another at once.
void ControllerMain::ExplainRoomState()
{
    const StoredRoomData &room = *Chara().CurrentRoom;
    const QString seen = "RoomTutorial-" + QString::number(room.RoomState);
    const ExMasterData *state = room.ThisRoomState();
    if (!state || UserData::GetFreeValue(seen) > 0) return;
    UserData::SetFreeValue(seen, 1);
    explainedRoom = Chara().CurrentRoom;
    TellText(S::F("<color=#FB0>{0}</color>\n{1}", state->DispName(), RoomStateRows::Desc(*state)));
    PointerArea::LetRead(DialogManager::Instance()->Object());
}

void ControllerMain::OpenCurrentEvent()
{
    if (!Chara().CurrentRoom || !Chara().CurrentRoom->Recent()) return;
    const QString type = NewestEvent().RoomType;
    UserData::SaveData();
    if (DialogManager *dialog = DialogManager::Instance(); dialog && explainedRoom != Chara().CurrentRoom)
        dialog->CloseDialog();
    ExplainRoomState();
    if (const Opener opener = Openers().value(type)) (this->*opener)();
    else FinishEvent();  // nothing would ever end it
}

// ---- fights; the step machine opens them as soon as there is an enemy

// The dead meet nothing more: the event becomes the end of the run.
bool ControllerMain::IsBeyondFighting()
{
    if (!Chara().CharaBattler->IsDead()) return false;
    ReplaceEvent(ROOM_TYPE_DEFEAT);
    ControllerMainv3::Instance()->OnDoneRoomEvent();
    return true;
}

void ControllerMain::OpenCurrentEvent_Boss()
{
    if (IsBeyondFighting()) return;
    if (Chara().CurrentEnemyBattler) Chara().CurrentEnemyBattler->PlayBattleBGM();
    else FinishEvent();
}

void ControllerMain::OpenCurrentEvent_Conquest() { OpenCurrentEvent_Boss(); }

void ControllerMain::OpenCurrentEvent_Battle()
{
    const bool fights = !Chara().CharaBattler->IsDead() && Chara().CurrentEnemyBattler;
    OpenCurrentEvent_Boss();
    if (fights) UserData::FinishedTutorial(2);
}

// Its enemy comes with the first opening.
void ControllerMain::OpenBattleWith(const Action &SetEnemy)
{
    if (IsBeyondFighting()) return;
    if (!Chara().CurrentEnemyBattler) {
        SetEnemy();
        Chara().AfterSetEnemyBattleInit();
        UserData::SaveData();
    }
    Chara().CurrentEnemyBattler->PlayBattleBGM();
}

void ControllerMain::OpenCurrentEvent_Battle_by_master()
{
    OpenBattleWith([] { Chara().SetCurrentEnemyBattlerNormal(RequiredRow(Chara().CurrentEnemyNormal(), "enemy")); });
}

void ControllerMain::OpenCurrentEvent_Battle_prophet()
{
    OpenBattleWith(
        [] { Chara().SetCurrentEnemyBattlerProphet(RequiredRow(Chara().CurrentEnemyProphet(), "prophet")); });
}

static const ExMasterData *DungeonBoss(int floor)
{
    return RequiredRow(Chara().CurrentEnemyBossForHunt(floor), "boss for floor " + QString::number(floor));
}

void ControllerMain::OpenCurrentEvent_Dungeon_boss_battle()
{
    const bool isLast = NewestEvent().RoomType == ROOM_TYPE_DUNGEON_BOSS_100_BATTLE;
    OpenBattleWith([isLast] {
        Chara().SetCurrentEnemyBattlerCommon(
            DungeonBoss(isLast ? 100 : 25), Chara().CurrentEnemyLevelDisaster(), isLast ? 1'000'000 : 100'000, true);
    });
}

// ---- wanderers

void ControllerMain::OpenCurrentEvent_Roamer()
{
    if (IsBeyondFighting()) return;
    if (!NewestEvent().CurrentRoamer) {
        NewestEvent().SetCorpse(RandomCreatedCharaBattler(), "");
        Chara().AfterSetEnemyBattleInit();
    }
    Rotater->OpenPanel(PANEL_EVENT);
    if (Chara().CurrentEnemyBattler) Chara().CurrentEnemyBattler->PlayBattleBGM();
    const QString said = NewestEvent().Body.isEmpty() ? "" : "\"" + S::FilterWords(NewestEvent().Body) + "\" ";
    SetConfirmableEventScene(
        NewestEvent().CurrentRoamer->DispImage, said + L::S("TEXT_EVENT_ROAMER"), L::S("WORD_FIGHT"), "");
}

void ControllerMain::OpenCurrentEvent_Opened_player_corpse()
{
    PlayDungeonBGM();
    if (!NewestEvent().CurrentRoamer) {
        const Fighter wanderer = RandomCreatedCharaBattler();
        wanderer->ConvertEnemyLevel(Chara().CharaBattler->Level());
        NewestEvent().SetCorpse(wanderer, "");
    }
    Rotater->OpenPanel(PANEL_CORPSE);
    Meeting->OpenScreen(NewestEvent().CurrentRoamer, S::FilterWords(NewestEvent().Body));
}

Fighter ControllerMain::RandomCreatedCharaBattler()
{
    const ExMasterData *job = MasterQuery::GetRandomJob();
    if (!job)
        throw BrackwellCommonException(
            "No Job selected! CurrentTime=" + DateTimeEx::ToS(ServerTimeManager::CurrentTime()));
    const auto wanderer = std::make_shared<StoredCharaData>();
    wanderer->Init(GetRandomDefaultName(), job->ID, "", "", "");
    wanderer->CharaBattler->SetRandomCreate(*wanderer);
    return wanderer->CharaBattler;
}

// ---- notices: a panel of their own, or the common one with a picture

void ControllerMain::OpenCurrentEvent_Gain_item()
{
    PlayDungeonBGM();
    Rotater->OpenPanel(PANEL_GAINED);
    LblTitleGainedItem->SetText(Chara().RecentGainedItemTitle);
    TextureManager::SetSpriteImage(ImgIconGainedItem, Chara().RecentGainedItemIcon);
    LblNameGainedItem->SetText(Chara().RecentGainedItemName);
    LblCostHeaderGainedItem->SetText(Chara().RecentGainedItemCostHeader);
    LblCostBodyGainedItem->SetText(Chara().RecentGainedItemCostBody);
    LblBodyGainedItem->SetText(Chara().RecentGainedItemBody);
}

void ControllerMain::OpenNotice(Panel panel)
{
    PlayDungeonBGM();
    Rotater->OpenPanel(panel);
}

void ControllerMain::OpenCurrentEvent_Opened_conquest() { OpenNotice(PANEL_CONQUEST); }
void ControllerMain::OpenCurrentEvent_Opened_disaster() { OpenNotice(PANEL_DISASTER); }
void ControllerMain::OpenCurrentEvent_After_prophet() { OpenNotice(PANEL_PROPHET); }

void ControllerMain::OpenConfirmable(const QString &img, const QString &body, const char *btn1, const char *btn2)
{
    Rotater->OpenPanel(PANEL_EVENT);
    SetConfirmableEventScene(img, body, L::S(btn1), L::S(btn2));
}

void ControllerMain::OpenCurrentEvent_Revive()
{
    OpenConfirmable(L::S("WORD_IMAGE_EVENT_REVIVE"), L::S("TEXT_EVENT_REVIVE"), "WORD_PROGRESS");
}

void ControllerMain::OpenCurrentEvent_Prophet()
{
    AudioManager::PlayBGM("audio.lastboss");
    OpenConfirmable(L::S("WORD_IMAGE_PROPHET"), L::S("TEXT_EVENT_PROPHET"), "WORD_KILL");
}

void ControllerMain::OpenCurrentEvent_Dungeon_boss()
{
    const ExMasterData *boss = DungeonBoss(25);
    AudioManager::PlayBGM(boss->BGM());
    OpenConfirmable(boss->DispImage(), Chara().ThisDungeon()->DispDesc(), "WORD_KILL");
}

void ControllerMain::OpenCurrentEvent_Dungeon_boss100()
{
    const ExMasterData *boss = DungeonBoss(100);
    AudioManager::PlayBGM(boss->BGM());
    OpenConfirmable(boss->DispImage(), L::S("TEXT_BEFORE_DUNGEON_BOSS100_" + Chara().ThisDungeonID()), "WORD_KILL");
}

void ControllerMain::OpenCurrentEvent_Dungeon_boss_after()
{
    PlayDungeonBGM();
    OpenConfirmable(
        DungeonBoss(25)->DispImage(), L::S("TEXT_AFTER_DUNGEON_BOSS_" + Chara().ThisDungeonID()), "WORD_CLOSE");
}

void ControllerMain::OpenCurrentEvent_Dungeon_boss_100_after()
{
    PlayDungeonBGM();
    OpenConfirmable(
        DungeonBoss(100)->DispImage(), L::S("TEXT_AFTER_DUNGEON_BOSS100_" + Chara().ThisDungeonID()), "WORD_CLOSE");
}

void ControllerMain::OpenCurrentEvent_Register_versus()
{
    PlayDungeonBGM();
    OpenConfirmable(L::S("WORD_IMAGE_REGISTER_VERSUS2"),
        L::S("TEXT_EVENT_REGISTER_VERSUS2") + L::CL(L::S("TEXT_EVENT_REGISTER_VERSUS3"), "F0F"), "WORD_IGNORE",
        "WORD_REGISTER");
}

void ControllerMain::OpenCurrentEvent_Hall_of_fame()
{
    PlayDungeonBGM();
    OpenConfirmable(
        L::S("WORD_IMAGE_REGISTER_VERSUS"), L::S("TEXT_CONFIRM_INTO_HALL_OF_FAME"), "WORD_IGNORE", "WORD_ACCEPT");
}
