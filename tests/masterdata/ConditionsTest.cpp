#include "SmallProfile.h"
#include "StoredBattlerData.h"
#include "TextFormat.h"

class Conditions : public SmallProfile {
protected:
    static bool Holds(const QString &cell)
    {
        ExMasterData row;
        row.SetData({{"ID", "X"}, {"CondBody", cell}});
        return row.IsInCond("CondBody");
    }
};

TEST_F(Conditions, OfTheProfile)
{
    Add("job", {"ID;IsDefault", "JB1;1", "JB2;0"});
    Add("season", {"ID", "SE1"});
    UserData::AddFreeValue("ClearedFloorMax", 10, false);
    UserData::AddFreeValue("FreeFlgIntro", 1, false);
    UserData::SetStrKey("FreeLab");
    UserData::GainSoulstone(100);
    struct Case {
        const char *Cell;
        bool Holds;
    };
    for (const Case &c : {
             Case{"", true},
             {"[]", true},
             {R"(["",""])", true},
             {R"(["Unheard,5"])", true},
             {R"(["False"])", false},
             {R"(["IsAndroid"])", true},
             {R"(["MaxFloor,10"])", true},
             {R"(["MaxFloor,11"])", false},
             {R"(["MaxFloor,abc"])", true},
             {R"(["FreeValG:ClearedFloorMax,10"])", true},
             {R"(["FreeValG:ClearedFloorMax,11"])", false},
             {R"(["FreeValL:ClearedFloorMax,10"])", true},
             {R"(["FreeValL:ClearedFloorMax,9"])", false},
             {R"(["FreeFlgIntro,0"])", true},
             {R"(["FreeFlg:FreeFlgIntro,1"])", false},
             {R"(["FreeFlg,5"])", true},
             {R"(["StrKeyH,FreeLab"])", true},
             {R"(["StrKeyN,FreeLab"])", false},
             {R"(["FreeLab,1"])", true},
             {R"(["FreeLab,0"])", false},
             {R"(["FreeLab,abc"])", true},
             {R"(["PossJob,JB1"])", true},
             {R"(["PossJob,JB2"])", false},
             {R"(["NoPossJob,JB2"])", true},
             {R"(["PossJob,JB9"])", false},
             {R"(["NoPossJob,JB9"])", true},
             {R"(["SeasonPointG:SE1,1"])", false},
             {R"(["SeasonPointL:SE9,0"])", true},
             {R"(["SumSS,100"])", true},
             {R"(["SumSS,101"])", false},
             {R"(["GainedSoulstone,100"])", false},
             {R"(["CharaCapMax,4"])", true},
             {R"(["CharaCapMax,3"])", false},
             {R"(["LabSet,0"])", true},
             {R"(["LabSet,1"])", false},
             {R"(["HasFHunt,0"])", true},
             {R"(["HasFHunt,1"])", false},
             {R"(["CurrentFloorG,abc"])", false},
             {R"(["CFreeValG:x,abc"])", false},
         })
        EXPECT_EQ(Holds(c.Cell), c.Holds) << c.Cell;
    EXPECT_THROW(Holds(R"(["FreeValG:x,abc"])"), FormatError);
    EXPECT_FALSE(Holds(R"(["False","FreeValG:x,abc"])")) << "what follows a failure is never tested";
    EXPECT_THROW(Holds("[broken"), JsonError);
}

TEST_F(Conditions, TheValidatorRaisesOnlyForAnUnreadableCell)
{
    ExMasterData row;
    row.SetData({{"ID", "X"}, {"CondBody", R"(["Odd,1","NoPossJob,JB9","FloorTheme:none"])"}, {"ViewCond", "[broken"}});
    EXPECT_NO_THROW(row.CheckValidCond("CondBody"));
    EXPECT_THROW(row.CheckValidCond("ViewCond"), JsonError);
}

TEST_F(Conditions, AreAskedAnewEachTime)
{
    Add("mission", {"ID;CondBody", R"(MS1;["SumSS,5"])"});
    const ExMasterData *row = Masters::GetByID("MS1");
    EXPECT_FALSE(row->IsInCond("CondBody"));
    UserData::GainSoulstone(5);
    EXPECT_TRUE(row->IsInCond("CondBody"));
}

TEST_F(Conditions, OfClockAndChance)
{
    SetNow("2024/03/13 04:59:00");  // a Wednesday, but still Tuesday's game day and week
    EXPECT_TRUE(Holds(R"(["Weekday,2","WD0,6"])"));
    SetNow("2024/03/13 05:00:00");
    EXPECT_TRUE(Holds(R"(["Weekday,3","WD0,3"])"));
    Random::Script({30, 29, 29, 30});
    EXPECT_TRUE(Holds(R"(["Dice,30","!Dice,30"])"));
    EXPECT_FALSE(Holds(R"(["Dice,30","!Dice,30"])"));
    EXPECT_EQ(Random::ScriptedLeft(), 1) << "no draw after the first failure";
}

TEST_F(Conditions, OfTheRun)
{
    Add("dungeon", {"ID;Order;DataJson", R"(DG1;0;["Karma,2"])"});
    Add("theme", {"ID", "FT1", "FT2"});
    auto chara = std::make_shared<StoredCharaData>();
    chara->CurrentFloor = 12;
    chara->FreeKeys.Gain("Seen");
    chara->FreeVals.Set("Steps", 3);
    chara->CurrentFloorTheme = std::make_shared<MasterID>("FT1");
    Run::CurrentChara = chara;
    struct Case {
        const char *Cell;
        bool Holds;
    };
    for (const Case &c : {Case{R"(["CurrentFloorG,12"])", true}, {R"(["CurrentFloorL,11"])", false},
             {R"(["CurrentFloorG,abc"])", true}, {R"(["DungeonValueG:Karma,2"])", true}, {R"(["C-Dungeon,DG1"])", true},
             {R"(["C-Dungeon,DG2"])", false}, {R"(["FloorTheme:FT1"])", true}, {R"(["FloorTheme:FT2"])", false},
             {R"(["FloorTheme:FT9"])", false}, {R"(["CStrKeyH,Seen","CFreeVal:Steps,3"])", true},
             {R"(["CStrKeyN,Seen"])", false}, {R"(["CFreeValL:Steps,2"])", false}})
        EXPECT_EQ(Holds(c.Cell), c.Holds) << c.Cell;
}
