#include "Label.h"
#include "LiveRun.h"

// Another player's adventurer by the wall: what the two unions allow, and what comes of it.
class Meetings : public LiveRun {
protected:
    static constexpr auto NoUnion = "", Spade = "UN000002", Candle = "UN000003";

    void Meet(const char *ownUnion, const char *theirUnion)
    {
        Chara().ParentUnionID = ownUnion;
        stranger = ControllerMain::RandomCreatedCharaBattler();
        stranger->ParentUnionID = theirUnion;
        Chara().CurrentRoom->ClearEvents();
        Chara().InsertRecentEvent(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE);
        Chara().CurrentRoom->Recent()->SetCorpse(stranger, "Mind the step");
        bool loaded = false;  // the scene of the meeting before stands in the same state
        Scenes::I().Load("main", [&] { loaded = true; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return loaded; }) && Reach("RoomEvent"));
        Settle();
    }

    std::shared_ptr<StoredBattlerData> stranger;
};

TEST_F(Meetings, TheUnionsDecideWhatCanBeDone)
{
    const struct {
        const char *Own, *Theirs, *Relation;
        QStringList Offered;
    } cases[] = {
        {Spade, Spade, "WD-Relation-Friendly", {"askWork", "askAlms"}},
        {Spade, Candle, "WD-Relation-Hostile", {"slay", "slayAndRob"}},
        {Spade, NoUnion, "WD-Relation-Neutral", {"askAlms", "slay"}},
        {NoUnion, Spade, "WD-Relation-Neutral", {"askAlms", "slay"}},
        {NoUnion, NoUnion, "WD-Relation-Neutral", {"askAlms", "slay"}},
    };
    for (const auto &[own, theirs, relation, offered] : cases) {
        SCOPED_TRACE(std::string(own) + " meets " + theirs);
        Meet(own, theirs);
        for (const QString action : {"askWork", "askAlms", "slay", "slayAndRob"})
            EXPECT_EQ(Shows(action), offered.contains(action)) << action.toStdString();
        const QString text = Main().Meeting->LblBody->Text();
        EXPECT_TRUE(text.contains(L::S(relation)) && text.contains("Mind the step"));
    }
}

TEST_F(Meetings, AlmsAreOneOfItsItemsAndALegendIsKnownFromThen)
{
    Meet(Spade, Spade);
    const auto armour = stranger->Equips[1];
    armour->IsLegend = true;
    armour->ParentID = Masters::GetFirst("legendarm")->ID;
    Random::Script({35, 1});
    Tap("askAlms");
    EXPECT_EQ(Main().Rotater->CurrentIdx, ControllerMain::PANEL_EQUIP);
    EXPECT_EQ(ControllerMain::ChangingEquip(), armour);
    EXPECT_EQ(Chara().ChangingEquipPos(), 1);
    EXPECT_TRUE(UserData::HasLegendary(armour->ParentID));
}

TEST_F(Meetings, AlmsAreASkillOnlyFromOneWhoHasAny)
{
    Meet(Spade, Spade);
    stranger->Skills.resize(1);
    Random::Script({34});
    Tap("askAlms");
    EXPECT_EQ(Main().Rotater->CurrentIdx, ControllerMain::PANEL_SKILL);
    EXPECT_EQ(Chara().ChangingSkillID(), stranger->Skills[0]->SkillID);

    Meet(Spade, Spade);
    stranger->Skills.clear();
    Random::Script({34});
    Tap("askAlms");
    EXPECT_EQ(Main().Rotater->CurrentIdx, ControllerMain::PANEL_EQUIP);
}

TEST_F(Meetings, ARequestIsTakenOnAndToldAtTheNextChoice)
{
    Meet(Spade, Spade);
    Tap("askWork");
    ASSERT_TRUE(Reach("SelectRoom"));
    ASSERT_EQ(Chara().SubMissions.Values.size(), 1u);
    const ExMasterData *request = Masters::GetByID(Chara().SubMissions.Values.begin()->first);
    EXPECT_TRUE(Message().contains(request->GetMissionDesc())) << Message().toStdString();
}

TEST_F(Meetings, OnlyARobberyMarksItsVictim)
{
    for (const bool robs : {false, true}) {
        Chara().CurrentEnemyBattler.reset();
        Meet(Spade, Candle);
        Tap(robs ? "slayAndRob" : "slay");
        EXPECT_EQ(Chara().CurrentEnemyBattler, stranger);
        EXPECT_EQ(Chara().NewRecentRoomType(), Run::ROOM_TYPE_BATTLE);
        EXPECT_EQ(stranger->FreeKeys.Has("StealPlayer"), robs);
    }
}
