#include "BrackwellCommonException.h"
#include "EventSceneActionData.h"
#include "LiveRun.h"
#include "MasterQuery.h"

// What the events of a room draw from the tables, also when those have gaps, and the wanderers they bring.
class RoomDraws : public LiveRun {
protected:
    static StoredRoomEventData &LayOut(const QString &type, int kind = 0)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, kind);
        return *Chara().CurrentRoom->Recent();
    }
    static void SetColumn(const char *table, const char *column, const char *value)
    {
        for (ExMasterData *row : Masters::GetAll(table)) row->SetCell(column, value);
    }
    static void MeetPoisonedWanderer(const QString &type)
    {
        const auto wanderer = Json::DeepCopy(Hero());
        wanderer->AddNewParam("Poison", 1, 20);
        LayOut(type).SetCorpse(wanderer, "");
        Enter("RoomEvent");
    }
};

TEST_F(RoomDraws, AMissingEnemyIsReported)
{
    SetColumn("enemy", "BossFlg", "0");
    LayOut(Run::ROOM_TYPE_BATTLE_PROPHET);
    Enter("RoomEvent");
    EXPECT_TRUE(Question().contains("DGN-ROM-002")) << Question().toStdString();
}

TEST_F(RoomDraws, EveryDrawFromAnEmptyTableIsAnErrorAndNoCrash)
{
    Enter("SelectRoom");
    for (const char *table : {"enemy", "job", "skill", "amulet", "food", "lab"}) Masters::AddTable(table, {});
    const std::pair<QString, int> events[] = {{Run::ROOM_TYPE_BATTLE_BY_MASTER, 0},
        {Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_PICK_OTHER_EQUIP},
        {Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM},
        {Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL}};
    for (const auto &[type, kind] : events) {
        LayOut(type, kind);
        EXPECT_ANY_THROW(Main().OpenCurrentEvent()) << type.toStdString() << kind;
    }
    for (const char *type : {"RandomAmulet", "RandomFood", "RandLabParts"}) {
        const auto actions = EventSceneActionData::ReadList(QString(R"([{"Type":"%1"}])").arg(type));
        EXPECT_THROW(RunEventSceneAction(actions.first()), BrackwellCommonException) << type;
    }
}

TEST_F(RoomDraws, AnOfferThatTheTablesNoLongerHaveIsDrawnAnew)
{
    Enter("SelectRoom");
    const std::pair<QString, int> events[] = {{Run::ROOM_TYPE_SPREAD_CURSE, 0},
        {Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM},
        {Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL}};
    for (const auto &[type, kind] : events) {
        StoredRoomEventData &event = LayOut(type, kind);
        event.PickingPos = 0;
        event.PickingSkillID = "gone";
        Main().OpenCurrentEvent();
        EXPECT_TRUE(event.ThisSkill()) << type.toStdString() << kind;
    }
}

TEST_F(RoomDraws, OfTwoScenesWithTheLeastWeightTheFirstComes)
{
    Enter("SelectRoom");
    const MasterRows scenes = MasterQuery::GetRandomEventScene();
    SetColumn("eventscene", "Rarity", "0");
    for (ExMasterData *scene : scenes.first(2)) scene->SetCell("Rarity", "1");
    for (int draw = 0; draw < 30; ++draw) {
        const StoredRoomEventData &event = LayOut(Run::ROOM_TYPE_EVENT_BY_MASTER);
        Main().OpenCurrentEvent();
        ASSERT_EQ(event.Body, scenes.first()->ID);
    }
}

TEST_F(RoomDraws, AWandererComesRestedAndIsStrongerUnderJealousy)
{
    Chara().AddSpreadCurseValue("FSP00061", 1);
    MeetPoisonedWanderer(Run::ROOM_TYPE_ROAMER);
    Tap("answerNo");
    ASSERT_TRUE(Chara().CurrentEnemyBattler);
    EXPECT_FALSE(Foe().HasP("Poison"));
    EXPECT_EQ(Foe().PVal("Enpowered"), Hero().PVal("Enpowered") + 50);
    EXPECT_EQ(Foe().PVal("DamageReduce"), Hero().PVal("DamageReduce") + 25);
}

TEST_F(RoomDraws, WhoIsAttackedAtAMeetingKeepsItsTimedStates)
{
    MeetPoisonedWanderer(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE);
    Main().Meeting->OnClickAction(ControllerMainMeetingChara::SLAY);
    ASSERT_TRUE(Chara().CurrentEnemyBattler);
    EXPECT_TRUE(Foe().HasP("Poison"));
    EXPECT_EQ(Foe().PVal("Enpowered"), Hero().PVal("Enpowered"));
}
