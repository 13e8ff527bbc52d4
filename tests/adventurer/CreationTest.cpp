#include "RealRun.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"
#include <set>

class Creation : public RealRun {
protected:
    // "Luck 15, STR 3"
    static std::string Lasting(const Adventurer &chara)
    {
        QStringList states;
        for (const StateRecord &state : chara->CharaBattler->FoodParamList)
            states << state->ParamKey + " " + QString::number(state->value);
        return states.join(", ").toStdString();
    }
    static std::string Skills(const Adventurer &chara)
    {
        QStringList ids;
        for (const auto &skill : chara->CharaBattler->Skills) ids << skill->SkillID;
        return ids.join(' ').toStdString();
    }

    static void ExpectReady(const Adventurer &chara)
    {
        SCOPED_TRACE(chara->JobID.toStdString());
        EXPECT_EQ(chara->CurrentFloor, 1);
        EXPECT_EQ(chara->CurrentScore, 0);
        EXPECT_EQ(chara->MiasmaColors, QList<int>(6));
        EXPECT_EQ(chara->ProgressRooms.size(), 2 + 4);
        EXPECT_TRUE(chara->CurrentRoom && chara->CurrentRoom->NoState() && !chara->CurrentRoom->Recent());
        EXPECT_EQ(chara->LastRerollNum(), 0);
        EXPECT_EQ(chara->CharaBattler->Equips.size(), 3);
        EXPECT_GE(chara->CharaBattler->MaxHP(), 1);
        EXPECT_EQ(chara->CharaBattler->HP(), chara->CharaBattler->MaxHP());
        EXPECT_EQ(chara->FlrBossList.size(),
            Masters::GetByCond("enemy", [](const ExMasterData *row) { return row->BossFlg() == 1; }).size());
        EXPECT_EQ(chara->ThisDungeonID(), "DG000000") << "the first rooms are those of the well, whatever comes later";
        for (const auto &skill : chara->CharaBattler->Skills)
            EXPECT_TRUE(skill->ThisSkill() && UserData::HasSkillToDict(skill->SkillID));

        const QByteArray saved = Json::Write(*chara);
        EXPECT_EQ(Json::Write(*Json::DeepCopy(*chara)), saved);
    }
};

TEST_F(Creation, EveryJobMakesAnAdventurer)
{
    for (const ExMasterData *job : Masters::GetAll("job")) {
        const auto chara = NewAdventurer(job->ID);
        ExpectReady(chara);
        EXPECT_EQ(chara->CharaBattler->Skills.size(), job->PossSkillData().size());
        EXPECT_GE(chara->FreeVals.Amount("NextThemed"), 1 + 5);
    }
    EXPECT_ANY_THROW(NewAdventurer("JB-GONE"));
}

TEST_F(Creation, TheFirstFloorHoldsMoreCorpsesForWhoHasANoseForThem)
{
    const auto corpses = [](const QString &job) {
        double found = 0;
        for (int seed = 0; seed < 100; ++seed) {
            Random::Seed(seed);
            found += double(NewAdventurer(job)->CorpsePos.size());
        }
        return found / 100;
    };
    EXPECT_NEAR(corpses(Gravedigger), 18.7, 0.5);  // of 12 draws in each part of the floor
    EXPECT_NEAR(corpses("JB000002"), 13.6, 0.5);   // of 8
}

TEST_F(Creation, WhatThePlayerGivesLastsForTheRun)
{
    UserData::GainNewContract(Masters::GetByID("FD000001"));  // 3 STR
    const QString contract = owner.Data2->Contracts.first()->OpenKey;
    UserData::SetPossKey("NextBonus", "Luck,7");
    auto part = std::make_shared<StoredLabPartsData>();
    part->ParamKey = "STR";
    part->value = 2;
    UserData::EquipPartsToJob(Gravedigger, part);

    const auto chara = NewAdventurer(Gravedigger, contract);
    EXPECT_EQ(Lasting(chara), "STR 5, Luck 7, Smelltracking 1");
    EXPECT_EQ(chara->ThisFood(), owner.Data2->Contracts.first());
    EXPECT_EQ(part->value, 2) << "the part itself never changes";
    EXPECT_EQ(Lasting(NewAdventurer(Gravedigger, "lost")), "Luck 7, Smelltracking 1, STR 2");
}

TEST_F(Creation, AmuletsAndConsumablesAreSkillsOrTheCampItem)
{
    constexpr auto plain = "SK000051", camp = "SK000031", otherCamp = "SK000032";
    struct Case {
        const char *Amulet, *Consumable;
        int Skills;
        const char *Camp;
    };
    for (const Case &c : {Case{plain, "", 5, ""}, {camp, "", 4, camp}, {camp, otherCamp, 4, otherCamp},
             {plain, camp, 5, camp}, {"SK-GONE", "", 4, ""}}) {
        const auto chara = NewAdventurer(Gravedigger, "", c.Consumable, c.Amulet);
        EXPECT_EQ(chara->CharaBattler->Skills.size(), c.Skills) << c.Amulet;
        EXPECT_EQ(chara->CampItem ? chara->CampItem->SkillID : "", c.Camp);
        EXPECT_EQ(UserData::HasSkillToDict(c.Amulet), chara->ThisAmulet() != nullptr);
    }
}

TEST_F(Creation, ABlankSkillFillsAFreePlace)
{
    Add("job", {"ID;Order;PossSkills;BlankSkill", "FOUR;1;SK000001,SK000002,SK000003,SK000004;SK000151",
                   "FIVE;2;SK000001,SK000002,SK000003,SK000004,SK000111;SK000151"});
    EXPECT_EQ(Skills(NewAdventurer("FOUR")), "SK000001 SK000002 SK000003 SK000004 SK000151");
    EXPECT_EQ(Skills(NewAdventurer("FIVE")), "SK000001 SK000002 SK000003 SK000004 SK000111");
}

TEST_F(Creation, RareBossesAndFindsWaitOnFloorsOfTheirOwn)
{
    struct Drawn {
        std::set<int> SeasonFloor, SeasonRoom, Prophet, LegendFloor, LegendRoom;
    };
    const auto draw = [](double challenges, double lithographs) {
        UserData::SetFreeValue("ChallengedCount", challenges);
        UserData::SetFreeValue("LITHOGRAPH", lithographs);
        Drawn drawn;
        for (int i = 0; i < 100; ++i) {
            const auto chara = NewAdventurer();
            drawn.SeasonFloor.insert(chara->SeasonBossFloor);
            drawn.SeasonRoom.insert(chara->SeasonBossRoomNum);
            drawn.Prophet.insert(chara->ProphetBossFloor * 100 + chara->ProphetBossRoomNum);
            drawn.LegendFloor.insert(chara->LegendaryFloor);
            drawn.LegendRoom.insert(chara->LegendaryRoomMin);
        }
        return drawn;
    };
    const Drawn first = draw(0, 4);
    EXPECT_EQ(first.SeasonFloor, (std::set{6, 7, 8, 9, 10}));
    EXPECT_EQ(first.SeasonRoom, (std::set{5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}));
    EXPECT_EQ(first.LegendFloor, (std::set{1, 2, 3, 4, 5}));
    EXPECT_EQ(first.LegendRoom, (std::set{1, 2, 3, 4, 5}));
    EXPECT_EQ(first.Prophet, (std::set{-101})) << "none";
    EXPECT_EQ(draw(1, 5).LegendFloor, (std::set{-1}));
    EXPECT_EQ(draw(15, 5).Prophet, (std::set{25 * 100 + 1}));
    EXPECT_EQ(draw(32, 5).LegendFloor.size(), 5u);
}

TEST_F(Creation, RerollsAndTheirPrice)
{
    struct Case {
        const char *Held;
        double Value;
        int Sum, Free, Costed, Price;
    };
    for (const Case &c : {Case{"", 0, 5, 1, 4, 5}, {"Guest", 1, 7, 2, 5, 5}, {"Guest", 2, 10, 2, 8, 5},
             {"Guest", 3, 12, 3, 9, 5}, {"Cristic04", 1, 5, 0, 4, 5}, {"Haggle", 1, 5, 1, 4, 3},
             {"Haggle", 3, 5, 1, 4, 1}, {"EnpoweredReroll", 1, 5, 1, 4, 100}, {"OvernightMoney", 1, 5, 1, 4, 0}}) {
        const auto chara = NewAdventurer();
        if (c.Value > 0) Give(chara, QString(c.Held), c.Value);
        EXPECT_EQ(chara->RerollSumNum(), c.Sum) << c.Held << c.Value;
        EXPECT_EQ(chara->DefaultRerollNumFree(), c.Free) << c.Held << c.Value;
        EXPECT_EQ(chara->DefaultRerollNumCosted(), c.Costed) << c.Held << c.Value;
        EXPECT_EQ(chara->CurrentRerollCost(), c.Price) << c.Held << c.Value;
        chara->FreeReroll = 1;
        EXPECT_EQ(chara->CurrentRerollCost(), 0);
    }
}

// ---- out of a corpse

TEST_F(Creation, ACorpseGoesBackDown)
{
    for (const ExMasterData *job : Masters::GetAllWithTag("job", "jail")) {
        const auto corpse = StoredJailData::CreateNew(job, 3);
        const auto chara = corpse->MakeCharaData();
        ExpectReady(chara);
        for (const auto &item : chara->CharaBattler->Equips) EXPECT_TRUE(item->States.isEmpty());
        for (const StateRecord &state : corpse->Params)
            EXPECT_GE(chara->CharaBattler->FoodVal(state->ParamKey), state->value);
        EXPECT_FALSE(chara->FreeVals.contains("NextThemed"));
    }
}

TEST_F(Creation, ItsToughnessGoesWhereTheJobWantsIt)
{
    Add("job", {"ID;Order;Tag", "H;1;jail maxhp", "S;2;jail shield", "B;3;jail maxhp shield", "N;4;jail"});
    StoredJailData corpse;
    corpse.Power = 4, corpse.Tough = 5;
    for (const auto &[job, lasting] :
        {std::pair{"H", "IncPowerPLv 4, MaxHPPLv 30"}, {"S", "IncPowerPLv 4, ShieldPLv 30"},
            {"B", "IncPowerPLv 4, MaxHPPLv 15, ShieldPLv 15"}, {"N", "IncPowerPLv 4"}}) {
        corpse.JobID.ID = job;
        EXPECT_EQ(Lasting(corpse.MakeCharaData()), lasting);
    }
}

TEST_F(Creation, ATradeInWantsACorpseThatIsAsGood)
{
    const auto wanted = [](const char *key, double value) {
        auto state = std::make_shared<StoredStateData>();
        state->ParamKey = key;
        state->value = value;
        return state;
    };
    StoredJailData corpse, request;
    corpse.JobID.ID = "JB000101";
    corpse.Power = request.Power = 12;
    corpse.Tough = request.Tough = 15;
    corpse.Injury = request.Injury = 60;
    corpse.Params = {wanted("Luck", 5)};
    request.Params = {wanted("Luck", 5)};
    EXPECT_TRUE(corpse.IsFilledWithTradeinCondition(request));

    const auto refuses = [&](auto change) {
        StoredJailData other = corpse;
        change(other);
        return !other.IsFilledWithTradeinCondition(request);
    };
    EXPECT_TRUE(refuses([](StoredJailData &c) { c.IsStar = true; }));
    EXPECT_TRUE(refuses([](StoredJailData &c) { c.Power = 11; }));
    EXPECT_TRUE(refuses([](StoredJailData &c) { c.Tough = 14; }));
    EXPECT_TRUE(refuses([](StoredJailData &c) { c.Injury = 61; }));
    EXPECT_TRUE(refuses([&](StoredJailData &c) { c.Params = {wanted("Luck", 4)}; }));
}
