/*
 * Tests how corpses are drawn, combined, kept and moved between lists, and how contracts are
 * sorted and counted. SetUp lays small master tables under the live profile; each case then calls
 * StoredJailData or UserData and looks at what comes back or at the lists in Save(). One case
 * scripts the random numbers to get exact results, others seed them and check ranges or shares.
 * The rows are chosen for their gaps and ties, so a changed row can upset several cases.
 */
#include "LiveProfile.h"

class Jails : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        // Jail is the one effect here with IsGood 0, so its absence shows that an extra parameter
        // was drawn among the good ones.
        Add("effect", {"ID;Order;ParamKey;Rarity;IsGood", "EF1;1;STR;2;1", "EF2;2;MaxHP;0;1", "EF3;3;Jail;1;0",
                          "EF4;4;Luck;4;1"});
        Add("skill", {"ID;Order", "SK1;1", "SK2;2"});
        Add("mission", {"ID;Order"});
        // LB2 and LB3 tie on order 3, and LB4 stands higher but has AllowPop 0. The detention case
        // needs both the tie and the barred row.
        Add("lab", {"ID;Order;ParamKey;AllowPop", "LB1;1;Luck;1", "LB2;3;Luck;1", "LB3;3;Luck;1", "LB4;9;Luck;0"});
        // GONE has no row in the skill table, so a job can name a skill that must be dropped. The
        // rarities 1 and 5 leave a gap between them for the lineup case.
        Add("job", {"ID;Order;Rarity;Tag;WeaponState;SecretState;PossSkills",
                       R"(JB1;1;1;jail,random;["STR,10","MaxHP,20","Luck,1"];["Luck,3","Jail,1"];SK1,GONE,SK2)",
                       R"(JB5;2;5;jail,random;[];["STR,7"];SK1)"});
    }
    // Keeps the stored order, so a comparison with this text checks the order of the parameters as
    // well as their sums.
    static std::string Params(const StoredJailData &corpse)
    {
        QStringList texts;
        for (const auto &state : corpse.Params) texts << state->ParamKey + "=" + QString::number(state->value);
        return texts.join(' ').toStdString();
    }
    // Has neither skills nor parameters, and the same job each time. Cases that need a parameter
    // append it themselves.
    static UserData::Corpse Corpse(double power, double tough, int injury)
    {
        auto corpse = std::make_shared<StoredJailData>();
        corpse->JobID.ID = "JB1";
        corpse->Power = power, corpse->Tough = tough, corpse->Injury = injury;
        return corpse;
    }
};

TEST_F(Jails, ACorpseComesFromItsJob)
{
    // its identity; power, toughness, injury; three skills, one of them gone; no further parameter; the order of the
    // two
    Random::Script({0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 4, 5, 33, 50, 1, 20, 99, 10, 20});
    // The keys 50, 1 and 20 fall to SK1, GONE and SK2; in rising order that is GONE, SK2, SK1, and
    // without GONE the first is SK2. The drawn 4 and 5 come on top of the row's 10 and 20, which
    // gives 14 and 25. The 99 fails the chance of a further parameter.
    const auto corpse = StoredJailData::CreateNew(Row("JB1"), 0);
    EXPECT_EQ(corpse->Power, 14);
    EXPECT_EQ(corpse->Tough, 25);
    EXPECT_EQ(corpse->Injury, 33);
    EXPECT_EQ(corpse->Skills.size(), 2);
    EXPECT_EQ(corpse->Skills.first()->ID, "SK2");
    // Nothing may be left over: one draw more or less in CreateNew would shift the meaning of each
    // scripted number after it.
    EXPECT_EQ(Random::ScriptedLeft(), 0);
    EXPECT_EQ(Params(*corpse), "Jail=1 Luck=3") << "whatever was drawn, this one stands first";
    EXPECT_EQ(StoredJailData::CreateNew(nullptr, 0), nullptr);
}

TEST_F(Jails, AdditionalParametersCostHealth)
{
    for (int seed = 0; seed < 30; ++seed) {
        Random::Seed(seed);
        const auto made = StoredJailData::CreateNew(Row("JB5"), 2);
        double sum = 0;
        for (const auto &state : made->Params) sum += state->value;
        // The job's own STR of 7 and at least 3 for each of the two extras make 13. The sum is
        // checked instead of the count, because an extra STR is merged into the existing one.
        EXPECT_GE(sum, 7 + 2 * 3) << "two more for certain; equal keys add up";
        EXPECT_EQ(Params(*made).find("Jail"), std::string::npos) << "and both are good ones";
        // Each extra parameter costs between 5 and 24 of injury on top of the basic 10 to 49, so
        // two of them give 20 to 97.
        EXPECT_GE(made->Injury, 10 + 2 * 5);
        EXPECT_LE(made->Injury, 49 + 2 * 24) << "no chance draw after two";
        EXPECT_EQ(Row("JB5")->SecretStateIn()[0]->value, 7) << "the job itself never changes";

        const auto request = StoredJailData::CreateTradein(Row("JB1"));
        EXPECT_TRUE(request->Power >= 10 && request->Power < 30 && request->Injury >= 50 && request->Injury < 100);
        EXPECT_EQ(request->Params.size(), 2);
        EXPECT_EQ(Params(*request).find("Jail"), std::string::npos);
        const int injury = request->CreateTradeinReward()->Injury;
        EXPECT_TRUE(injury >= 10 && injury < 20);
    }
}

TEST_F(Jails, CombiningAddsUp)
{
    const auto base = StoredJailData::CreateNew(Row("JB1"), 0), material = StoredJailData::CreateNew(Row("JB1"), 0);
    const double power = base->Power + material->Power;
    const std::string params = Params(*material);
    // The sum above already holds one material, so four rounds leave three more to add. Jail, for
    // example, goes from 1 to 1 + 4 * 1 = 5.
    for (int i = 0; i < 4; ++i) base->Combine(*material);
    EXPECT_EQ(base->Power, power + 3 * material->Power);
    EXPECT_EQ(base->Skills.size(), 5) << "a fifth skill is the last";
    for (const auto &state : base->Params) EXPECT_GE(state->value, 4) << "equal keys add up";
    // Combining must copy the parameters: if base shared the material's state objects, adding to
    // them would change the material too.
    EXPECT_EQ(Params(*material), params);
}

TEST_F(Jails, DetentionLetsTheOldestGoForAReward)
{
    Masters::Values.JailTempSlotMax = 1;
    const auto newest = Corpse(1, 1, 99);
    UserData::AddTempJail(Corpse(35, 14, 75));
    // With a single slot this pushes out the corpse with injury 75, which pays two gifts. The one
    // with 74 goes when the newest arrives, and pays none.
    UserData::AddTempJail(Corpse(99, 99, 74));
    EXPECT_EQ(Save().GiftBox.size(), 2);
    EXPECT_EQ(Save().GiftBox[0]->category + Save().GiftBox[0]->content, "Soulstone100");
    EXPECT_EQ(Save().GiftBox[1]->category + Save().GiftBox[1]->content, "FoD80");
    UserData::AddTempJail(newest);
    EXPECT_EQ(Save().GiftBox.size(), 2) << "below an injury of 75 nothing is paid";
    EXPECT_EQ(Save().TempJails, Records<StoredJailData>{newest});
    newest->Params.append(std::make_shared<StoredStateData>());
    newest->Params.last()->ParamKey = "Luck";
    // LB4 has the highest order, 9, but may not be drawn. LB2 and LB3 share the next one, 3, and
    // the later row wins.
    EXPECT_EQ(Id(newest->AbandonLabParts()), "LB3") << "the last of the highest order that can be drawn";
}

TEST_F(Jails, CorpsesMoveBetweenTheLists)
{
    const auto a = Corpse(1, 1, 1), b = Corpse(2, 2, 2);
    Save().TempJails = {a};
    Save().CorpseMarket = {b};
    UserData::MoveTempToJail(a);
    // Each move is made twice, as by a double click; the second must find nothing and must not add
    // the corpse again.
    UserData::MoveTempToJail(a);
    UserData::MoveJailDataFromMarket(b->OpenKey);
    UserData::MoveJailDataFromMarket(b->OpenKey);
    EXPECT_EQ(Save().Jails, (Records<StoredJailData>{a, b}));
    EXPECT_TRUE(Save().TempJails.isEmpty() && Save().CorpseMarket.isEmpty());
    // Both corpses have the job JB1, so a removal that went by job would take b along.
    UserData::RemoveFromJail(a);
    EXPECT_EQ(Save().Jails.size(), 1);
}

TEST_F(Jails, LineupsLeaveOutRaritiesWithoutAJob)
{
    // Default and limit are raised together, so that neither holds the lineup below 400 draws.
    Masters::Values.CorpseMarketLineupDefaultMax = Masters::Values.CorpseMarketLineupMaxLimit = 400;
    Masters::Values.TradeinCorpseLineupDefaultMax = Masters::Values.TradeinCorpseLineupMaxLimit = 400;
    Random::Seed(5);
    UserData::MakeBlankCorpseMarketList();
    UserData::MakeBlankTradeinCorpseList();
    // Divides by the 400 draws and not by the length of the list. Draws of a rarity without a job
    // are missing from it: 0.5 and 0.0625 leave about 225 corpses in the market.
    const auto share = [](const Records<StoredJailData> &lineup, const char *job) {
        return std::count_if(lineup.begin(), lineup.end(), [&](const auto &corpse) { return corpse->JobID.ID == job; })
             / 400.0;
    };
    EXPECT_FALSE(Save().CorpseMarket.contains(nullptr) || Save().TradeinCorpse.contains(nullptr));
    EXPECT_NEAR(share(Save().CorpseMarket, "JB1"), 0.5, 0.08);
    EXPECT_NEAR(share(Save().CorpseMarket, "JB5"), 0.0625, 0.04);
    EXPECT_NEAR(share(Save().TradeinCorpse, "JB1"), 0.4, 0.08);
    EXPECT_NEAR(share(Save().TradeinCorpse, "JB5"), 0.13, 0.06);
}

TEST_F(Jails, ContractsAreSortedAsThePlayerLikes)
{
    Add("food", {"ID;Order;Rarity;FoodState", R"(FO1;1;1;["STR,5"])", R"(FO2;2;0;["MaxHP,5","Luck,1"])"});
    EXPECT_FALSE(UserData::NoFoodForEarn());
    for (const char *id : {"FO1", "FO2", "FO1"}) UserData::AddNewFood(id);
    UserData::AddNewFood("gone");
    // FO1 and FO2 are both gained now, so nothing is left to earn. The unknown ID added neither a
    // contract nor a gained food.
    EXPECT_TRUE(UserData::NoFoodForEarn());
    EXPECT_EQ(UserData::GainedFood(), QStringList({"FO1", "FO2"}));
    const auto prices = [&] {
        QList<int> list;
        for (const auto &contract : Save().Contracts) list << contract->SellPrice();
        return list;
    };
    EXPECT_EQ(prices(), QList<int>({9, 2, 2})) << "dear ones first, when neither star nor name decides";
    Save().Contracts.last()->IsStar = true;
    UserData::SetContractListSortList("st");
    EXPECT_EQ(prices(), QList<int>({2, 9, 2}));
    UserData::SetContractListSortList("pr");
    EXPECT_EQ(UserData::PossKey("ContractSortLogic"), "pr,st,nm");
    // The new first rule puts the 9 in front, and the former first rule, now second, decides
    // between the two contracts priced 2.
    EXPECT_TRUE(Save().Contracts[1]->IsStar);

    Masters::Values.NewContractPossNumLimitDefault = 3;
    // Three contracts at a limit of three are still allowed; the fourth is the one too many.
    EXPECT_FALSE(UserData::HasTooManyContract());
    UserData::AddNewFood("FO1");
    EXPECT_TRUE(UserData::HasTooManyContract());
    const auto contract = Save().Contracts[2];
    EXPECT_EQ(UserData::FindContract(contract->OpenKey), contract);
    UserData::LoseNewContract(contract);
    EXPECT_EQ(UserData::FindContract(contract->OpenKey), nullptr);
    UserData::LostFood("FO1");
    EXPECT_EQ(UserData::GainedFood(), QStringList("FO2"));
}
