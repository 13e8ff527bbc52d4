#pragma once
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "LangManager.h"
#include "Random.h"
#include "StoredCharaData.h"
#include "town/ArrivedTown.h"

// A run on its scene, as the player enters it: an adventurer of a job of the game before a room's first event.
class LiveRun : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        LangManager().InitLang();
        UserData::SetThisData(std::make_shared<StoredUserData2>());
        UserData::AfterLoadOrInit();
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Chara().Init("Agnes", "JB000001", "", "", "");
        UserData::AddNewChara(Run::CurrentChara);
    }

    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static StoredBattlerData &Hero() { return *Chara().CharaBattler; }
    static StoredBattlerData &Foe() { return *Chara().CurrentEnemyBattler; }
    static ControllerMain &Main() { return *ControllerMain::Instance(); }

    static void MeetEnemy()
    {
        Chara().SetCurrentEnemyBattlerNormal(Chara().CurrentEnemyNormal());
        Chara().AfterSetEnemyBattleInit();
        Chara().InsertRecentEvent(Run::ROOM_TYPE_BATTLE);
    }
    static void Enter(const QString &state)
    {
        Scenes::I().Load("main");
        ASSERT_TRUE(Reach(state)) << State().toStdString();
        Settle();
    }
};
