#include "SmallProfile.h"
#include "MasterIsNullException.h"
#include "StoredCharaData.h"

class RowTexts : public SmallProfile {};

TEST_F(RowTexts, StatesOfRowsKnowTheirEffect)
{
    Add("effect", {"ID;Order;ParamKey", "EF2;2;STR", "EF1;1;STR", "EF3;3;Luck"});
    Add("job",
        {"ID;WeaponState;MiscState;SecretState", R"(JB1;["STR,3","Luck,1.5"];["Might,1"];)", R"(JB2;["STR,x"];;)"});
    const ExMasterData *job = Masters::GetByID("JB1");
    const StateList states = job->EquipStateIn(0);
    ASSERT_EQ(states.size(), 2);
    EXPECT_EQ(states[0]->EffectID, "EF1") << "of two rows with one key the lower Order counts";
    EXPECT_EQ(states[1]->ParamKey, "Luck");
    EXPECT_EQ(states[1]->value, 1.5);
    EXPECT_TRUE(job->SecretStateIn().isEmpty());
    EXPECT_TRUE(job->EquipStateIn(7).isEmpty());
    EXPECT_THROW(job->MiscStateIn(), MasterIsNullException);
    EXPECT_THROW(Masters::GetByID("JB2")->EquipStateIn(0), std::runtime_error);
}

TEST_F(RowTexts, SkillsTellWhatTheirNodesDo)
{
    Add("effect", {"ID;ParamKey;Tag", "EF1;Poison;EachTurn"});
    Add("skill", {"ID;UseTurn;OnceOnly;Cooldown;CampItem;Consumable", "SK1;0;1;4;1;1"});
    Add("sknode", {"ID;ParentID;ParamKey;Order;Type;Relate;Power;Effect;Turn;Option;Accuracy",
                      "N4;SK1;Default;4;Attack;STR;120;;;;1.5", "N1;SK1;Default;1;Gain;;1;Poison;3;;0",
                      "N2;SK1;Default;2;Gain;;2;Poison;0;;0", "N3;SK1;Default;3;Gain;;1;Poison;5;AbsHit,Passive;0",
                      "N5;SK1;Default;5;Silent;;9;;;;0", "N6;SK1;Lv1;1;IncPower;;20;;;;0"});
    Texts({"MasterName-EF1=poison", "MasterDesc-SK1=A cut.", "DC-Detail-Gain={0} for {1}",
        "DC-Detail-GainPassive={0} for good", "DC-Detail-Attack=Hits", "WORD_SKILL_RELATE_STR=strength",
        "WORD_SKILL_RELATE_COLOR_STR=F00", "WORD_NO_USE_TURN=free", "WORD_ONCEONLY=once", "WORD_COOLDOWN=Wait",
        "WORD_ROOMS= rooms", "WD-Consumable=consumable"});
    const ExMasterData *skill = Masters::GetByID("SK1");
    const QString nodes =
        "poison for 3\npoison for good(Pow:2)\npoison for good\nHits(Pow:120/ Hit:1.5/<color=#F00>strength</color>)";
    EXPECT_EQ(skill->SkillNodeDetailBodys(), nodes);
    EXPECT_EQ(skill->SkillDetailText(), "A cut.\n\n" + nodes + "\nfree once");
    EXPECT_EQ(skill->SkillDetailTextWithCooldown(), "A cut.\n\n" + nodes + "\nWait 4 rooms\nfree once");
    EXPECT_TRUE(skill->ContainSkillActionType("Attack") && skill->ContainSkillRelate("STR")
                && !skill->ContainSkillActionType("IncPower"));
    EXPECT_EQ(skill->SkillDetailLv1ByJson().size(), 1);
    EXPECT_EQ(skill->CategoryNameForSkillInList(), "consumable");
    EXPECT_EQ(skill->ColorForSkillCategoryInList(), "0F0");
    EXPECT_EQ(ExMasterData::GetParamBar(3), "<color=#666>||</color><b><color=#FF0>|||</color></b>");
}

TEST_F(RowTexts, RewardsAndPrices)
{
    SetNow("2024/06/01 12:00:00");
    Add("span", {"ID;SpanFrom;SpanTo", "OLD;2024/01/01 00:00:00;2024/02/01 00:00:00"});
    Add("season", {"ID;Enable", "SE1;", "SE2;OLD"});
    Add("job", {"ID;WeaponIcon", "JB1;icon.a"});
    Add("discount", {"ID;RewardType;RewardMasterID;CondBody;Enable", R"(DC1;SI9;50;["False"];)", "DC2;SI9;200;[];OLD",
                        "DC3;SI9;150;[];"});
    Add("shopitem",
        {"ID;RewardType;RewardMasterID;RewardAmount;PriceType;Price;PriceAmount", "SI1;Soulstone;;1500;SE1;0;1200",
            "SI2;BargainNum;;1;;0;0", "SI3;BargainNum+;;1;;0;0", "SI4;RandAmulet;;9;;0;0", "SI5;SE2;;4;;0;0",
            "SI6;Job;JB1;1;;0;0", "SI7;Nothing;;1;Nothing;5;0", "SI9;FoD;;1;FoD;300;0"});
    Texts({"WORD_NUMED_SOULSTONES={0} stones", "WORD_NUMED_CURRENCY={0}{1}", "WORD_NUMED_ITEMS={0}{1}s",
        "WORD_BARGAIN_NUM=Offers", "NM-RandAmulet=amulet", "WORD_DRIEDLEAF=leaves", "WORD_EVENTPOINT=points",
        "WORD_JOB=Job", "MasterName-JB1=Knight", "WORD_FOD=fragments", "WORD_SALE_PRICE=Sale {0}",
        "WORD_IMAGE_FOD=icon_fod"});
    struct Case {
        const char *ID;
        double Count;
        const char *Reward, *Color;
    };
    for (const Case &c : {Case{"SI1", 2, "3,000 stones", "99F"}, {"SI2", 1, "Offers +3", "FB0"},
             {"SI3", 1, "Offers +1", "FB0"}, {"SI4", 5, "5 amulets", "0B0"}, {"SI5", 1, "4 leaves", "B90"},
             {"SI6", 1, "Job Knight", "BB0"}, {"SI7", 1, "", "FFF"}}) {
        EXPECT_EQ(Masters::GetByID(c.ID)->NewRewardBody(c.Count), c.Reward);
        EXPECT_EQ(Masters::GetByID(c.ID)->NewRewardColor(), c.Color);
    }
    EXPECT_EQ(Masters::GetByID("SI6")->NewRewardIconImage(), "icon.a");
    EXPECT_EQ(Masters::GetByID("SI9")->NewRewardIconImage(), "icon_fod");
    EXPECT_EQ(Masters::GetByID("SI1")->NewPriceBody(1), "1,200 points");
    EXPECT_EQ(Masters::GetByID("SI7")->NewPriceBody(1), "");
    EXPECT_EQ(Masters::GetByID("SI9")->CurrentPrice(), 150) << "the first discount that runs and whose conditions hold";
    EXPECT_EQ(Masters::GetByID("SI9")->NewPriceBody(2), "Sale 300 fragments");
}

TEST_F(RowTexts, MissionsSayWhatIsToBeDone)
{
    Add("enemy", {"ID", "EN1"});
    Add("dungeon", {"ID", "DG1"});
    Add("job", {"ID", "JB1"});
    Texts({"MasterName-EN1=Rat", "MasterName-DG1=Well", "MasterName-JB1=Knight", "MasterDesc-MS1=Do it.",
        "DC-Mission-Cond-Kill-Enemy4={1} in {0}", "DC-Mission-Cond-Kill-Enemy3=Slay {0}",
        "DC-Mission-Cond-Kill-Monster=Slay monsters", "DC-Mission-Cond-EnterFloor2=Reach {0}",
        "DC-Mission-Cond-EnterFloor3={0}, floor {1}", "DC-Mission-Cond-EnterFloor-Season=Season floor {0}",
        "DC-Mission-Cond-ClearJobFloor4={0} in {1} to {2}", "DC-Mission-Cond-ClearJobFloor3={0} to {1}",
        "DC-EnterWeekFloor-Jobs={0} to {1} this week", "DC-EnterWeekFloor=To {0} this week",
        "DC-Mission-Cond-EnterRoom=Enter {0}", "NM-RoomColor-2=green rooms", "DC-Mission-Cond-Score1=Score",
        "DC-Mission-Cond-Score2=Score in {0}", "DC-Mission-Cond-Equip-Weapon=Take up weapons",
        "DC-Mission-Cond-GoTown=Go home"});
    struct Case {
        const char *Trigger, *Text;
    };
    for (const Case &c : {Case{"Kill-Enemy-EN1-DG1", "Rat in Well"}, {"Kill-Enemy-EN1", "Slay Rat"},
             {"Kill-Monster", "Slay monsters 5+"}, {"Kill-Conquest", "Do it."}, {"EnterFloor-30", "Reach 30"},
             {"EnterFloor-DG1-30", "Well, floor 30"}, {"EnterFloor-Season-30", "Season floor 30"},
             {"ClearJobFloor-DG1-JB1-9", "Knight in Well to 9"}, {"ClearJobFloor-JB1-9", "Knight to 9"},
             {"ClearJobFloor-9", ""}, {"EnterWeekFloor-JB1-9", "Knight to 9 this week"},
             {"EnterWeekFloor-9", "To 9 this week"}, {"EnterRoom-2", "Enter green rooms 5+"}, {"Score", "Score"},
             {"TotalScore-DG1", "Score in Well"}, {"Equip-Weapon", "Take up weapons 5+"}, {"Equip", "Do it."},
             {"UseSkill-SK9", "Do it."}, {"Versus-Lose", "Do it."}, {"GoTown", "Go home"}, {"Unheard", ""}}) {
        Add("mission", {"ID;TriggerKey;NeedTriggerValue", QString("MS1;%1;5").arg(c.Trigger)});
        EXPECT_EQ(Masters::GetByID("MS1")->GetMissionDesc(), c.Text) << c.Trigger;
    }
}

TEST_F(RowTexts, ProgressBelongsToThePlayerOrToTheAdventurer)
{
    Add("mission", {"ID;NeedTriggerValue;Tag;ParentID;Repeatable", "MS1;8;;Daily;1", "MS2;8;SubQuest;;0",
                       "MS3;1;;Main;0", "MS4;8;Season;Daily;0"});
    Texts({"WORD_NAME_MISSION_TYPE_DAILY=Daily", "WORD_NAME_MISSION_TYPE_REPEAT=Repeat",
        "WORD_NAME_MISSION_TYPE_SEASON=Season"});
    Run::CurrentChara = std::make_shared<StoredCharaData>();
    Run::CurrentChara->SubMissions.Values["MS2"] = 2;
    Save().Missions.Values["MS1"] = 3;
    Save().Missions.Values["MS3"] = 1;
    EXPECT_EQ(Masters::GetByID("MS1")->GetMissionValueProgression(false), "<size=10>3/8\n37.50%</size>");
    EXPECT_EQ(Masters::GetByID("MS2")->GetMissionValueProgression(false), "");
    EXPECT_EQ(Masters::GetByID("MS2")->GetMissionValueProgression(true), "<size=10>2/8\n25.00%</size>");
    EXPECT_EQ(Masters::GetByID("MS2")->GetMissionValueRate(), "2/8");
    EXPECT_EQ(Masters::GetByID("MS3")->GetMissionValueRate(), "");
    EXPECT_EQ(Masters::GetByID("MS1")->GetMissionHeader(), "<color=#0F0>[Daily/Repeat]</color>");
    EXPECT_EQ(Masters::GetByID("MS4")->GetMissionHeader(), "<color=#0FF>[Season/Daily]</color>");
}
