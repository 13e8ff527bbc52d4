#include "SmallProfile.h"

class Purchases : public SmallProfile {
protected:
    void TearDown() override
    {
        Masters::Values = {};
        SmallProfile::TearDown();
    }
};

TEST_F(Purchases, StopAtWhatThePlayerCanHold)
{
    Add("job", {"ID;IsDefault", "JB1;1", "JB2;0"});
    Add("season", {"ID;Visible;Enable;Order", "SE1;;;1"});
    Masters::Values.PlayerCharaCapDefault = 95;
    Masters::Values.PlayerCharaCapMax = 100;
    Masters::Values.PlayerBargainDefaultMin = 27;
    Masters::Values.PlayerBargainCap = 30;
    UserData::GainFreeChestPoss(995);
    constexpr double endless = std::numeric_limits<double>::max();
    struct Case {
        const char *Kind, *ID;
        double Amount, Possessed, Min, Max, Total;
    };
    for (const Case &c :
        {Case{"Job", "JB1", 1, 1, 0, 1, 1}, {"Job", "JB2", 1, 0, 1, 1, 1}, {"CharaCap", "", 5, 95, 1, 1, 100},
            {"CharaCap", "", 6, 95, 0, 0, 100}, {"BargainNum+", "", 1, 27, 1, 3, 30},
            {"BargainNum", "", 1, 27, 1, 1, 30}, {"FreeChestPoss", "", 1, 995, 1, 4, 999},
            {"RebirthPoss", "", 1, 0, 1, 99, 999}, {"RebirthPoss", "", 0, 0, 1, 0, 999},
            {"Soulstone", "", 1, 0, 1, 10, endless}, {"SE1", "", 1, 0, 1, 10, 10}, {"Nothing", "", 1, 0, 1, 1, 1}}) {
        Add("shopitem",
            {"ID;RewardType;RewardMasterID;RewardAmount", QString("SI1;%1;%2;%3").arg(c.Kind, c.ID).arg(c.Amount)});
        const ExMasterData *item = Masters::GetByID("SI1");
        EXPECT_EQ(item->RewardCurrentPossessedNum(), c.Possessed) << c.Kind;
        EXPECT_EQ(item->RewardPurchaseMinNum(), c.Min) << c.Kind;
        EXPECT_EQ(item->RewardPurchaseMaxNum(), c.Max) << c.Kind;
        EXPECT_EQ(item->RewardPurchaseTotalMaxNum(), c.Total) << c.Kind;
    }
}

TEST_F(Purchases, LabPartsFitTheFreePlaces)
{
    Add("lab", {"ID;ParamKey;DefaultValue", "LB1;STR;1"});
    Add("shopitem",
        {"ID;RewardType;RewardMasterID;RewardAmount;Repeatable", "SI1;LabParts;LB1;1;1", "SI2;LabParts;LB1;1;0"});
    struct Case {
        int Held;
        double Max;
        bool CanBuy;
    };
    for (const Case &c : {Case{0, 20, true}, {47, 3, true}, {50, 0, false}}) {
        Save().PossLabParts.clear();
        for (int i = 0; i < c.Held; ++i) Save().PossLabParts.append(std::make_shared<StoredLabPartsData>());
        EXPECT_EQ(Masters::GetByID("SI1")->RewardPurchaseMaxNum(), c.Max);
        EXPECT_EQ(Masters::GetByID("SI2")->RewardPurchaseMaxNum(), 1);
        EXPECT_EQ(Masters::GetByID("SI1")->RewardPurchaseMinNum(), c.CanBuy);
    }
}
