/*
 * Tests the store of lab parts: where a new part is placed, how parts go onto jobs and come back,
 * what remodelling costs, how sets are fitted, and how the store and the daily bargain list are
 * ordered. Most cases fill the store through Gain, which looks up rows of the small lab table, and
 * read it back through Stored as one line of IDs. Parts are shared objects, so cases tell the very
 * same part from a copy by its pointer or its OpenKey.
 */
#include "LiveProfile.h"
#include <QRegularExpression>

class Lab : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        Add("effect", {"ID;Order;ParamKey", "EF1;10;STR", "EF2;11;VIT"});
        // LB1 and LB2 differ in amount within STR, while LB3 has the smallest amount but the later
        // effect. It is also the one rare part, with rarity 5.
        Add("lab", {"ID;Order;ParamKey;DefaultValue;Rarity;Rank;AllowPop", "LB1;1;STR;2;1;1;1", "LB2;2;STR;3;1;2;1",
                       "LB3;3;VIT;1;5;1;1"});
        Add("job", {"ID;Order", "JB1;1", "JB2;2"});
        Add("mission", {"ID;Order"});
        Add("discount", {"ID;Order"});
    }
    // A star after an ID marks a starred part, as in "LB2*".
    std::string Stored()
    {
        QStringList parts;
        for (const auto &part : Save().PossLabParts) parts << part->ThisMasterID() + (part->Star ? "*" : "");
        return parts.join(' ').toStdString();
    }
    void Gain(const QStringList &rows)
    {
        for (const QString &row : rows) UserData::AddNewLabParts(Masters::GetByID(row));
    }
};

TEST_F(Lab, PartsStandByEffectAndAmount)
{
    Gain({"LB3", "LB1", "LB2"});
    EXPECT_EQ(Stored(), "LB1 LB2 LB3");
    const auto older = Save().PossLabParts[1];
    // The store is now LB1, new LB2, older LB2, LB3, so the older one has moved from index 1 to 2.
    Gain({"LB2"});
    EXPECT_EQ(Save().PossLabParts[2], older) << "a new part goes before its equals";
    Save().PossLabParts.move(3, 0);  // sorted otherwise by the player
    // The store reads LB3 LB1 LB2 LB2 here. One part, LB1, ranks before a new LB2, so it goes in
    // at index 1, even though LB3 stands in front.
    Gain({"LB2"});
    EXPECT_EQ(Stored(), "LB3 LB2 LB1 LB2 LB2") << "the place is counted, whatever stands there";
    EXPECT_EQ(UserData::GetPartsByID(older->OpenKey), older);
}

TEST_F(Lab, PartsTakenOffAJobComeBackAsCopies)
{
    Gain({"LB1", "LB3"});
    Save().PossLabParts[1]->Star = true;
    // A copy of the list, since LostLabParts takes parts out of the store while the loop runs. It
    // also keeps the old parts for the comparisons below.
    const auto parts = Save().PossLabParts;
    for (const auto &part : parts) {
        UserData::EquipPartsToJob("JB1", part);
        UserData::LostLabParts(part);
    }
    EXPECT_EQ(UserData::GetRemodelNum(Row("JB1")), 2);
    EXPECT_EQ(UserData::GetRemodelList(Row("JB1"))->States[0], parts[0]) << "the very parts";
    EXPECT_TRUE(UserData::JobHasRareParts(Row("JB1")));
    EXPECT_EQ(UserData::RemodelJobName(Row("JB1")), "<color=#0F0>+2</color>");

    // With a cap of 0 the store counts as full, yet parts coming off a job must not be lost.
    Masters::Values.PlayerLabPartsCapDefault = 0;  // full or not
    UserData::RemoveAllPartsFromJob("JB1");
    EXPECT_EQ(Stored(), "LB1 LB3*");
    // The star survives the way back but the key does not: what returns is a new part.
    EXPECT_NE(Save().PossLabParts[0]->OpenKey, parts[0]->OpenKey);
    EXPECT_EQ(UserData::GetRemodelNum(Row("JB1")), 0);
    EXPECT_TRUE(UserData::GetRemodelList(Row("JB2"))->States.isEmpty());
    EXPECT_FALSE(UserData::JobHasRareParts(Row("JB2")));
}

TEST_F(Lab, PricesGoOnBeyondTheirList)
{
    Masters::Values.RemodelCostForNum = {10, 20};
    EXPECT_EQ(UserData::CostForRemodel(Row("JB1")), 10);
    // Four blank states bring the count to 4, beyond the two listed prices, so the last price, 20,
    // goes on applying.
    for (int i = 0; i < 4; ++i) UserData::AddRemodelData(Row("JB1"), std::make_shared<StoredStateData>());
    EXPECT_EQ(UserData::CostForRemodel(Row("JB1")), 20);
    EXPECT_FALSE(UserData::JobHasRareParts(Row("JB1"))) << "parts that the tables no longer know";
    UserData::SetStrKey("FreeLab");
    EXPECT_EQ(UserData::CostForRemodel(Row("JB1")), 0);
}

TEST_F(Lab, ASetFitsThePartsThatAreThere)
{
    Gain({"LB1", "LB1", "LB3"});
    for (const auto &part : Records<StoredLabPartsData>(Save().PossLabParts)) {
        UserData::EquipPartsToJob("JB1", part);
        UserData::LostLabParts(part);
    }
    UserData::AddNewLabSet("mine", Row("JB1"));
    const auto set = Save().LabSet.first();
    // Each entry holds its position, effect and amount, not the part itself. That is why a set can
    // later be fitted with other parts.
    EXPECT_EQ(set->SetContent.List(), QStringList({"0:STR:2", "1:STR:2", "2:VIT:1"}));

    set->EquipThis(Row("JB1"));
    EXPECT_EQ(UserData::GetRemodelNum(Row("JB1")), 3) << "its own parts take part";
    UserData::RemoveAllPartsFromJob("JB1");
    // Leaves one LB1 and the LB3 for a set of three entries. The first STR entry takes the LB1,
    // the second finds none and stays unfilled, and the VIT entry takes the LB3.
    UserData::LostLabParts(Save().PossLabParts.first());
    Save().PossLabParts.first()->Star = true;
    const QString key = Save().PossLabParts.first()->OpenKey;
    set->EquipThis(Row("JB2"));
    const auto fitted = Save().JobDataByID("JB2")->Remodels;
    ASSERT_EQ(fitted.size(), 2) << "two entries need two parts";
    // Fitting a set moves the stored part itself, with star and key, and does not make a copy.
    EXPECT_TRUE(fitted[0]->Star && fitted[0]->OpenKey == key);
    EXPECT_TRUE(Save().PossLabParts.isEmpty());
}

TEST_F(Lab, ThePlayerChoosesHowTheStoreIsSorted)
{
    Gain({"LB1", "LB2", "LB3"});
    Save().PossLabParts[1]->Star = true;
    UserData::SortLabPartsListByStoredLogic();
    EXPECT_EQ(Stored(), "LB2* LB3 LB1");
    UserData::InsertTopSortLogic("Rr");
    // An unknown rule is ignored, while a known one moves to the front and is not listed twice.
    UserData::InsertTopSortLogic("Xx");
    EXPECT_EQ(UserData::PossKey("LabSortLogic"), "Rr:Lk:Nm");
    UserData::SortLabPartsListByStoredLogic();
    // LB3 leads with rarity 5. LB2 and LB1 are equal in that, so the star decides between them.
    EXPECT_EQ(Stored(), "LB3 LB2* LB1");
    UserData::InsertTopSortLogic("Nm");
    EXPECT_EQ(UserData::PossKey("LabSortLogic"), "Nm:Rr:Lk");
}

TEST_F(Lab, TheBargainListHasItsShareOfEachRarity)
{
    QStringList rows{"ID;Order;ParamKey;DefaultValue;Rarity;Rank;AllowPop"};
    for (int rarity = 1; rarity <= 4; ++rarity)
        for (int n = 10; n < 20; ++n) rows << QString("R%1-%2;%2;STR;1;%1;%3;1").arg(rarity).arg(n).arg(5 - rarity);
    // Drops the three parts from SetUp, which would otherwise take places in the draw.
    Masters::Clear();
    Add("lab", rows);
    UserData::SetFreeValue("BargainNum", 2);
    UserData::ClearBargainList(false);
    const QStringList today = Save().PartsBargainList;
    const auto count = [&](const char *rarity) {
        return today.filter(QRegularExpression(QString("^") + rarity)).size();
    };
    // 6 + 5 + 4 + 1 makes 16 places, two of them from BargainNum. The set further down has 16
    // entries as well, so no part is drawn twice.
    EXPECT_EQ(count("R1"), 6);
    EXPECT_EQ(count("R2"), 5);
    EXPECT_EQ(count("R3"), 4);
    EXPECT_EQ(count("R4"), 1);
    EXPECT_EQ(today.first().left(2), "R4") << "by rank";
    EXPECT_EQ(QSet<QString>(today.begin(), today.end()).size(), 16);

    UserData::RemoveLabPartsBargainItem(today.first());
    UserData::ClearBargainList(false);
    EXPECT_EQ(Save().PartsBargainList.size(), 15) << "only an empty one is filled";
    UserData::ClearBargainList(true);
    // The forced refill brings back even the removed item, because the draw depends on the date
    // alone and not on what was taken.
    EXPECT_EQ(Save().PartsBargainList, today) << "a day has one list";
    SetNow("2026-01-15 12:00:00");
    UserData::ClearBargainList(true);
    EXPECT_NE(Save().PartsBargainList, today);
    UserData::TakeGiftContents(std::make_shared<GiftData>(GiftData{"key", "BargainNum+", "3", ""}));
    // Three more places on top of the 16 of the new list.
    EXPECT_EQ(Save().PartsBargainList.size(), 19) << "new places are filled at once";
}
