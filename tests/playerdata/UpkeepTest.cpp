#include "DataIsNullException.h"
#include "LiveProfile.h"
#include "PP.h"
#include "TermStore.h"

class Upkeep : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        Add("span", {"ID;Order;SpanFrom;SpanTo", "OVER;1;2020/01/01 00:00:00;2026/01/14 02:59:59", "TORN;2;;soon",
                        "GOES;3;2020/01/01 00:00:00;2026/01/14 03:00:01"});
        Add("season", {"ID;Order;Enable", "SE1;1;OVER", "SE2;2;OVER", "SE3;3;TORN", "SE4;4;", "SE5;5;GOES"});
        Add("effect", {"ID;Order;ParamKey;Rarity", "EF1;2;STR;1", "EF2;1;VIT;1"});
        Add("food", {"ID;Order;FoodState", R"(FO1;1;["STR,5"])", R"(FO2;2;["VIT,5"])"});
        Add("skill", {"ID;Order", "SK1;1"});
        Add("job", {"ID;Order;Rarity;Tag;PossSkills", "JB1;1;1;jail,random;SK1", "JB2;2;2;jail,random",
                       "JB3;3;3;jail,random", "JB4;4;4;jail,random", "JB5;5;5;jail,random"});
        Add("lab", {"ID;Order"});
    }
    static std::shared_ptr<StoredCharaData> Adventurer(const char *key)
    {
        auto chara = std::make_shared<StoredCharaData>();
        chara->OpenKey = key;
        chara->CharaBattler = std::make_shared<StoredBattlerData>();
        chara->CurrentRoom = std::make_shared<StoredRoomData>();
        for (int i = 0; i < 6; ++i) chara->ProgressRooms.append(std::make_shared<StoredRoomData>());
        return chara;
    }
};

TEST_F(Upkeep, ANewProfileIsMadeReady)
{
    UserData::AfterLoadOrInit();
    EXPECT_EQ(UserData::PossDate("Stone100"), DateTime(2026, 1, 15, 4));
    const double minutes = UserData::PossDate("Stone1000").SecondsSince(DateTime(2026, 1, 14, 12)) / 60;
    EXPECT_TRUE(minutes >= 15 && minutes < 60) << minutes;
    EXPECT_TRUE(UserData::HasStrKey("LabSort") && UserData::HasStrKey("Convert.Contract"));
    EXPECT_FALSE(UserData::HasStrKey("DictAdd.Contract")) << "not before there is a contract";
    EXPECT_EQ(Save().TradeinCorpse.size(), 1);
    EXPECT_FALSE(UserData::PossKey("ClientVersion").isEmpty());
}

TEST_F(Upkeep, LeavingAFightCostsATenthOfTheScore)
{
    PP::Set("InBattle:fighting");
    const struct {
        double before, after;
    } cases[] = {{1000, 900}, {5, 4}, {15, 14}, {0, 0}};
    for (const auto &[before, after] : cases) {
        const auto fighting = Adventurer("fighting"), resting = Adventurer("resting");
        fighting->CurrentScore = resting->CurrentScore = before;
        Save().Charas = {fighting, resting};
        UserData::AfterLoadOrInit();
        EXPECT_EQ(fighting->CurrentScore, after);
        EXPECT_EQ(resting->CurrentScore, before);
        EXPECT_EQ(UserData::ClosedFights.size(), after < before) << "told when it is taken";
    }
    EXPECT_TRUE(PP::Get("InBattle:fighting")) << "the mark stays until the fight is over";

    const auto fallen = Adventurer("fighting");
    fallen->CurrentScore = 5027;
    fallen->CharaBattler->SetHP(0);
    Save().Charas = {fallen};
    UserData::AfterLoadOrInit();
    EXPECT_EQ(fallen->CurrentScore, 5027) << "a run that is over waits for its end in the town";
}

TEST_F(Upkeep, AdventurersOfOlderVersionsAreMended)
{
    const auto chara = Adventurer("");
    chara->ProgressRooms[1]->Closed = true;
    chara->CurrentRoom->RoomTypes = {"battle"};
    for (const char *skill : {"SK1", ""}) {
        chara->CharaBattler->Skills.append(std::make_shared<StoredUsingSkillData>());
        chara->CharaBattler->Skills.last()->SkillID = skill;
    }
    const auto withoutFighter = std::make_shared<StoredCharaData>(), withoutSkill = Adventurer("");
    withoutSkill->CharaBattler->JobID = "JB1";
    Save().Charas = {withoutFighter, withoutSkill, chara};
    const auto rooms = chara->ProgressRooms;
    UserData::AfterLoadOrInit();
    EXPECT_EQ(chara->OpenKey.size(), 16);
    EXPECT_EQ(chara->ProgressRooms, rooms);
    EXPECT_FALSE(chara->ProgressRooms[1]->Closed);
    EXPECT_TRUE(chara->CurrentRoom->RoomTypes.isEmpty());
    EXPECT_EQ(chara->CharaBattler->Skills.size(), 1);
    EXPECT_EQ(withoutSkill->CharaBattler->Skills.size(), 1) << "the first of the job";
}

TEST_F(Upkeep, GapsInNestedListsAreClosed)
{
    UserData::SetThisData(std::make_shared<StoredUserData2>(Json::Read<StoredUserData2>(
        R"({"JobList":[{"Remodels":[null,{}]}],"Contracts":[{"States":[null]}],"DevLabPartsStock":{"1":[null]}})")));
    UserData::AfterLoadOrInit();
    EXPECT_EQ(Save().JobList.first()->Remodels.size(), 1);
    EXPECT_EQ(Save().Contracts.first()->States.size(), 0);
    EXPECT_EQ(Save().DevLabPartsStock["1"].size(), 0);
}

TEST_F(Upkeep, RoomsThatCantBeMadeStopNoSave)
{
    const auto lost = Adventurer(""), other = Adventurer("");
    lost->ProgressRooms = {nullptr, std::make_shared<StoredRoomData>(), std::make_shared<StoredRoomData>()};
    lost->ProgressRooms[2]->Closed = true;
    Save().Charas = {lost, other};
    EXPECT_NO_THROW(UserData::AfterLoadOrInit()) << "there are no tables for rooms here";
    EXPECT_EQ(lost->ProgressRooms.size(), 2) << "the old ones stay";
    EXPECT_FALSE(lost->ProgressRooms[1]->Closed);
    EXPECT_EQ(other->OpenKey.size(), 16);
    EXPECT_FALSE(UserData::PossKey("ClientVersion").isEmpty());
}

TEST_F(Upkeep, SeasonsThatAreOverBecomeDriedLeaves)
{
    Save().StockDriedLeaf.Gain(30);
    Save().StockDriedLeaf.Use(10);
    const double points[] = {20, 5, 100, 100, 100};
    for (int i = 0; i < 5; ++i) UserData::SetSeasonPoint(Masters::GetByID(QString("SE%1").arg(i + 1)), points[i]);
    UserData::AfterLoadOrInit();
    EXPECT_EQ(Save().DriedLeaf.gain, 55);
    EXPECT_EQ(Save().DriedLeaf.used, 10);
    UserData::LoseDriedLeaf(4);
    UserData::AfterLoadOrInit();
    EXPECT_EQ(Save().DriedLeaf.Current(), 41);
}

TEST_F(Upkeep, OldPossessionsAreConvertedOnce)
{
    TermStore::I().Import("Key,Type,Desc,English\nMasterName-FO1,,,Blood pact\nMasterName-FO2,,,Iron pact\n");
    for (const char *key : {"Food-FO1"}) UserData::SetStrKey(key);
    UserData::SetFreeValue("KilledProphet", 1);
    auto named = std::make_shared<StoredContractData>();
    named->ByName = "Iron pact";
    Save().Contracts = {named};
    for (const char *effect : {"EF1", "EF2"}) {
        Save().PossLabParts.append(std::make_shared<StoredLabPartsData>());
        Save().PossLabParts.last()->EffectID = effect;
    }
    auto unknown = std::make_shared<StoredJailData>();
    unknown->JobID.ID = "gone";
    Save().Jails = {unknown};
    Save().CorpseMarket = {unknown};
    for (int time = 0; time < 2; ++time) UserData::AfterLoadOrInit();
    EXPECT_EQ(Save().Contracts.size(), 2);
    EXPECT_TRUE(UserData::HasFood("FO2"));
    EXPECT_TRUE(UserData::IsDungeonCleared("DG000000"));
    EXPECT_FALSE(UserData::IsDungeonCleared("DG000001"));
    EXPECT_EQ(Save().PossLabParts[0]->EffectID, "EF2");
    EXPECT_TRUE(Save().Jails.isEmpty());
    EXPECT_TRUE(Save().CorpseMarket.isEmpty());
    TermStore::I().Reset();
}

template<class Failure> static void ExpectFailure(UserData &owner, const char *part)
{
    auto broken = std::make_shared<StoredUserData2>();
    Json::ReadInto("{\"" + QByteArray(part) + "\":null}", *broken);
    owner.Data2 = Json::DeepCopy(*broken);  // as the loader hands it over
    EXPECT_THROW(UserData::AfterLoadOrInit(), Failure) << part;
}

TEST_F(Upkeep, ASaveWithoutItsPartsIsRefused)
{
    ExpectFailure<CharaDataIsNullException>(owner, "Charas");
    ExpectFailure<JailDataIsNullException>(owner, "Jails");
    ExpectFailure<TempJailDataIsNullException>(owner, "TempJails");
    ExpectFailure<DriedLeafDataIsNullException>(owner, "DriedLeaf");
    ExpectFailure<DataIsNullException>(owner, "StrSet");
    owner.Data2 = nullptr;
    EXPECT_THROW(UserData::AfterLoadOrInit(), UserDataIsNullException);

    owner.Data2 = std::make_shared<StoredUserData2>();
    Json::ReadInto(
        R"({"TradeinCorpse":null,"Contracts":null,"PossLabParts":null,"Missions":null,"JobList":null})", Save());
    EXPECT_NO_THROW(UserData::AfterLoadOrInit());
}
