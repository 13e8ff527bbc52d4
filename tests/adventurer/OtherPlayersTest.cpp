#include "BattleSteps.h"
#include "Frame.h"
#include "N.h"
#include "RealRun.h"
#include "S.h"
#include <QRegularExpression>

// Adventurers that others published: whatever their records hold, a meeting or a fight with them goes well.
class OtherPlayers : public RealRun {
protected:
    void SetUp() override
    {
        RealRun::SetUp();
        Run::CurrentChara = NewAdventurer();
        Run::IsTestRunner = true;
    }
    void TearDown() override
    {
        Run::IsTestRunner = false;
        Frame::I().Reset();
        RealRun::TearDown();
    }
    static QString Packed(const QString &json) { return S::DoZip(S::DoZip(json)); }

    static void Fight(const Adventurer &other)
    {
        StoredBattlerData &foe = *other->CharaBattler;
        foe.ConvertEnemyLevel(Run::CurrentChara->CharaBattler->Level());
        foe.IsEnemy = true;
        for (const auto &skill : foe.Skills) skill->ParentIsEnemy = true;
        foe.SetHP(foe.MaxHP());
        Run::CurrentChara->CurrentEnemyBattler = other->CharaBattler;
        Run::CurrentChara->SetCurrentEnemyBattlerVersus();
        Run::CurrentChara->AfterSetEnemyBattleInit();
        BattleSteps::Initiate();
        const auto end = [] {};
        for (int turn = 0; turn < 6 && !BattleSteps::IsOver(); ++turn) {
            if (BattleSteps::IsPlayersTurn()) {
                Run::CurrentChara->CharaBattler->LastUsedSkill = Run::CurrentChara->CharaBattler->Skills.first();
                BattleSteps::ActAsPlayer(end);
            } else {
                BattleSteps::PickForEnemy();
                BattleSteps::ActAsEnemy(end);
            }
            for (int frame = 0; frame < 5; ++frame) Frame::I().Run(0);
            BattleSteps::EndTurn();
        }
    }
};

TEST_F(OtherPlayers, WhoIsNoAdventurerIsRefused)
{
    for (const char *json : {"", "null", "[]", "{}", "7", "{\"CharaBattler\":null}", "{\"CharaBattler\":{", "\"text\""})
        EXPECT_EQ(StoredCharaData::OfAnotherPlayer(Packed(json)), nullptr) << json;
    EXPECT_EQ(StoredCharaData::OfAnotherPlayer("no zip"), nullptr);
    EXPECT_EQ(StoredCharaData::OfAnotherPlayer(S::DoZip("{}")), nullptr) << "packed once";
    EXPECT_NE(StoredCharaData::OfAnotherPlayer(Packed(Run::CurrentChara->GetCloneForRanknigData())), nullptr);
}

TEST_F(OtherPlayers, UnknownStatesAreDroppedAndImpossibleRecordsRefused)
{
    const auto read = [](const QString &json) { return StoredCharaData::OfAnotherPlayer(Packed(json)); };
    const auto published = [] { return Run::CurrentChara->GetCloneForRanknigData(); };
    StoredBattlerData &hero = *Run::CurrentChara->CharaBattler;
    hero.AddFoodParam("Critical", 4321);
    const StateRecord known = hero.FoodParamList.last(), unknown = known->CopyThis();
    known->value = 4321;
    unknown->EffectID = "EF-of-tomorrow";
    hero.Equips[0]->States = {unknown, known};
    hero.FoodParamList = {known, unknown};
    const auto other = read(published());
    ASSERT_TRUE(other);
    EXPECT_EQ(other->CharaBattler->Equips[0]->States.size(), 1);
    EXPECT_EQ(other->CharaBattler->FoodParamList.size(), 1);
    EXPECT_FALSE(Json::Write(other).contains("EF-of-tomorrow"));

    EXPECT_FALSE(read(published().replace(QRegularExpression(R"(:4321(\.0)?)"), ":1e999")));
    hero.Equips.append(hero.Equips.first());
    EXPECT_FALSE(read(published()));
    hero.Equips.resize(2);
    EXPECT_FALSE(read(published()));
}

TEST_F(OtherPlayers, DamagedRecordsCanBeMetAndFought)
{
    Run::CurrentChara->CharaBattler->SetLevel(20);
    int tried = 0, met = 0;
    ForDamaged(Run::CurrentChara->GetCloneForRanknigData().toUtf8(), [&](const QByteArray &json,
                                                                         const std::string &damage) {
        ++tried;
        const auto other = StoredCharaData::OfAnotherPlayer(Packed(json));
        if (!other) return;
        ++met;
        EXPECT_EQ(other->CharaBattler->Equips.size(), 3);
        EXPECT_NO_THROW(Fight(other)) << damage;
        EXPECT_TRUE(std::isfinite(other->CharaBattler->HP()) && std::isfinite(Run::CurrentChara->CharaBattler->HP()))
            << damage;
        Run::CurrentChara->CharaBattler->SetHP(100);
    });
    EXPECT_GT(tried, 500);
    EXPECT_GT(met, tried * 0.9);
}
