/*
 * Runs single skill nodes outside a real exchange of blows and looks at what they leave in the
 * player's purse, the rooms ahead, the equipment and the skill list. Use wraps the nodes as a
 * skill would carry them and has the user perform them; the tests then read UserData, the run or
 * the fighter. Where a result hangs on chance, the draws are scripted just before the use, in the
 * order in which the node takes them.
 */
#include "FightTest.h"

// Nodes that reach beyond the fight, and those that draw among rows of the content.
class RunNodesTest : public FightTest {
protected:
    // All nodes go into one call of DoSkillEffect. That matters for the paying nodes, as a failed
    // payment has to stop the nodes that come after it in the same list.
    static void Use(const Fighter &user, std::initializer_list<BattlerSkillNodeLogicData> list)
    {
        SkillNodes nodes;
        for (const auto &node : list) nodes.append(std::make_shared<BattlerSkillNodeLogicData>(node));
        user->DoSkillEffect(nodes, false, {});
    }
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
};

TEST_F(RunNodesTest, WhoCantPayGetsNothingFurther)
{
    const BattlerSkillNodeLogicData price{.Type = "PaySS", .Relate = "Const", .Power = 30},
        goods{.Type = "Shield", .Relate = "Const", .Power = 5};
    UserData::GainSoulstone(40);
    // 40 - 30 leaves 10, and the shield is granted. The second time 10 does not cover 30, so
    // nothing is taken and the shield stays at 5.
    Use(hero, {price, goods});
    EXPECT_EQ(UserData::CurrentSoulstone(), 10);
    EXPECT_EQ(hero->Shield(), 5);
    Use(hero, {price, goods});
    EXPECT_EQ(UserData::CurrentSoulstone(), 10);
    EXPECT_EQ(hero->Shield(), 5);
    Use(foe, {price, goods});  // enemies pay nothing and get it all the same
    EXPECT_EQ(foe->Shield(), 5);

    // The other currency follows the same rule; the shield adds to the 5 already there and makes
    // 10.
    UserData::GainFoD(40);
    Use(hero, {{.Type = "PayFoD", .Relate = "Const", .Power = 30}, goods});
    EXPECT_EQ(UserData::FoD().Current(), 10);
    EXPECT_EQ(hero->Shield(), 10);
}

TEST_F(RunNodesTest, Earning)
{
    Random::Script({12});
    Use(hero, {{.Type = "GainSoulstone"}});
    EXPECT_EQ(UserData::CurrentSoulstone(), 12);

    Chara().CurrentFloor = 40;
    // The first draw decides whether the merchant pays and has to be below 25; the second is the
    // amount. So 25 pays nothing, while 24 followed by 40 pays the capped 25, and 12 + 25 = 37.
    Random::Script({25, 0});
    Use(hero, {{.Type = "Merchant"}});
    EXPECT_EQ(UserData::CurrentSoulstone(), 12) << "three in four pay nothing";
    Random::Script({24, 40});
    Use(hero, {{.Type = "Merchant"}});
    EXPECT_EQ(UserData::CurrentSoulstone(), 37) << "at most 25";
    // A turn passes in between, to show that the limit holds for the whole fight with this enemy
    // and not just for one turn.
    foe->PastBattlerTurn();
    Use(hero, {{.Type = "Merchant"}});
    EXPECT_EQ(UserData::CurrentSoulstone(), 37) << "once for each enemy";

    int told = 0;
    UserData::OnHeaderChange.AddListener([&] { ++told; });
    Random::Script({20});
    Use(hero, {{.Type = "GainSeason"}});
    // The listener refers to the local counter and must be gone before the test returns.
    UserData::OnHeaderChange.RemoveAllListeners();
    EXPECT_EQ(UserData::CurrentSeasonPoint(Masters::GetByID("SE000001")), 20);
    EXPECT_EQ(told, 1) << "the header shows it at once";

    // With Earned neither node should pay, though just the soulstones are compared: still 37.
    Give(hero, "Earned");
    Use(hero, {{.Type = "GainSoulstone"}, {.Type = "GainSeason"}});
    EXPECT_EQ(UserData::CurrentSoulstone(), 37);
}

TEST_F(RunNodesTest, TheRoomsAhead)
{
    for (int i = 0; i < 6; ++i) {
        auto room = std::make_shared<StoredRoomData>();
        room->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
        room->AddEvent(Run::ROOM_TYPE_CORPSE, 0);
        Chara().ProgressRooms.append(room);
    }
    Use(hero, {{.Type = "HiddenWay"}});
    for (const auto &room : Chara().ProgressRooms) {
        // An ASSERT, because the next line reads the newest event and needs one to be there.
        ASSERT_EQ(room->NewRoomEvents.size(), 1);
        // The stored value of ROOM_TYPE_CORPSE is spelled this way, and the text has to match it
        // to the letter.
        EXPECT_EQ(room->Recent()->RoomType, "coapse");
    }
    // The draw is the index of the room. With six rooms, 3 is the fourth of them, and 6 lies just
    // past the last index, 5, so the second call has to leave the last room as it was.
    Random::Script({3, 6});
    Use(hero, {{.Type = "CallDisaster"}});
    EXPECT_EQ(Chara().ProgressRooms[3]->Recent()->RoomType, "disaster");
    Use(hero, {{.Type = "CallDisaster"}});  // beyond the last room
    EXPECT_EQ(Chara().ProgressRooms[5]->Recent()->RoomType, "coapse");
}

TEST_F(RunNodesTest, RefiningNeverMakesWorse)
{
    Chara().JobID = Masters::GetFirst("job")->ID;
    for (int slot = 0; slot < 3; ++slot) hero->Equips.append(Chara().CreateRandomNewEquip(slot, 4, 1));
    hero->SetEquipParamList();
    double before = 0, after = 0;
    for (const auto &item : hero->Equips)
        for (const StateRecord &state : item->States) before += state->value;
    // The sum over all states is compared before and after twenty uses together, and it has to be
    // strictly greater.
    for (int i = 0; i < 20; ++i) Use(hero, {{.Type = "Reforge"}});
    for (const auto &item : hero->Equips)
        for (const StateRecord &state : item->States) after += state->value;
    EXPECT_GT(after, before);
    Use(foe, {{.Type = "Reforge"}});  // who wears nothing refines nothing
}

TEST_F(RunNodesTest, SkillsFromTheContent)
{
    const ExMasterData *learnt =
        Masters::GetOneByCond("skill", [](const ExMasterData *row) { return row->HasTag("learn"); });
    for (const char *type : {"SetRndSkill", "SetAllRndSkill", "SetORndSkill", "SetOAllRndSkill"}) {
        // Gives each node type fresh fighters. The owner and the skill have to be fetched after
        // this, as the earlier ones belong to the fight before.
        SetUp();
        // The hero uses the node in either case; the types that begin with SetO change the foe's
        // skills instead of the user's own.
        const Fighter owner = QString(type).startsWith("SetO") ? foe : hero;
        const auto skill = Hold(owner, learnt->ID, 4);
        std::set<QString> seen;
        // The skill object stays and its row is exchanged, so the pointer from Hold remains good.
        // Rarity, job category and the cooldown of 4 must survive each exchange, and twenty tries
        // must show more than one row.
        for (int i = 0; i < 20; ++i) {
            Use(hero, {{.Type = QString(type)}});
            seen.insert(skill->SkillID);
            EXPECT_EQ(skill->ThisSkill()->Rarity(), learnt->Rarity());
            EXPECT_EQ(skill->ThisSkill()->JobCategory(), learnt->JobCategory());
            EXPECT_EQ(skill->LastCooldown, 4);
        }
        EXPECT_GT(seen.size(), 1u) << type;
    }
    SetUp();
    // Eight uses leave five skills, so the node stops giving when the list is full.
    for (int i = 0; i < 8; ++i) Use(hero, {{.Type = "GainConsume"}});
    EXPECT_EQ(hero->Skills.size(), 5);
    for (const auto &skill : hero->Skills) EXPECT_TRUE(skill->UseOnceOnly());
}
