#include "ConfirmManager.h"
#include "DialogManager.h"
#include "L.h"
#include "LiveRun.h"
#include "MasterQuery.h"

// What corpses, smiths and merchants offer, on their screens.
class Offers : public LiveRun {
protected:
    static StoredRoomEventData &Offer() { return *Chara().CurrentRoom->Recent(); }
    static void Open(const QString &type, int number = 0)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, number);
        UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
        Enter("RoomEvent");
    }
    static void OfferSkill(const char *id)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
        Offer().PickingSkillID = id, Offer().PickingPos = 0;
        Enter("RoomEvent");
    }
    static void ReachFloor5()  // which opens most missions
    {
        UserData::AddMainMissions();
        for (const char *floor : {"EnterFloor-2", "EnterFloor-5"}) {
            UserData::AddMissionsValue(floor, 1);
            UserData::AddMainMissions();
        }
    }
    static void OfferItem(const std::shared_ptr<StoredEquipData> &worn, const std::shared_ptr<StoredEquipData> &offered)
    {
        Hero().Equips[worn->ThisPos] = worn;
        const auto event = StoredRoomEventData::CreateInstance("coapse", Run::ROOM_EVENT_TYPE_CHANGE_EQUIP, offered);
        event->PickingPos = offered->ThisPos;
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(event);
        Enter("RoomEvent");
    }
    static bool IsGolden(const char *button)
    {
        const QQuickItem *shown = Find(button);
        return Stage::I().Picture().pixelColor(shown->mapToScene({20, shown->height() / 2}).toPoint()).red() > 180;
    }
    static std::string GoldenOfBoth()
    {
        return IsGolden("keepEquip") ? "keepEquip" : IsGolden("takeEquip") ? "takeEquip" : "";
    }
    // Over what a skill would replace
    static QString Caption() { return Find("caption")->property("text").toString(); }
    static QString Message() { return DialogManager::Instance()->LblBody->Text(); }
};

TEST_F(Offers, ATakenItemIsWorn)
{
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_EQUIP);
    const auto item = Offer().PickingItem;
    ASSERT_TRUE(item);
    Tap("takeEquip");
    ASSERT_TRUE(Reach("SelectRoom"));
    EXPECT_EQ(Hero().Equips[item->ThisPos], item);
    EXPECT_TRUE(Chara().CurrentRoom->NewRoomEvents.isEmpty());
}

TEST_F(Offers, ALegendIsHailedOnceAndNotGivenUpByHabit)
{
    const auto legend = Chara().CreateRandomLegendaryEquip(0, "LA000022");
    const auto other = Chara().CreateRandomLegendaryEquip(0, "LA000001");
    const auto plain = std::make_shared<StoredEquipData>(), trophy = std::make_shared<StoredEquipData>();
    plain->ThisPos = trophy->ThisPos = legend->ThisPos;
    trophy->ByName = "\"*Well Rat\"";  // of a captive
    struct Exchange {
        const char *Of;
        std::shared_ptr<StoredEquipData> Worn, Offered;
        int Hails;
        const char *Golden;
    };
    for (const auto &[of, worn, offered, hails, golden] :
        {Exchange{"a find", plain, legend, 1, "takeEquip"}, {"the same, opened again", plain, legend, 0, "takeEquip"},
            {"what is worn, refined", legend, Json::DeepCopy(*legend), 0, ""}, {"another legend", legend, other, 1, ""},
            {"a plain one", legend, plain, 0, "keepEquip"}, {"a trophy", legend, trophy, 0, "keepEquip"}}) {
        SCOPED_TRACE(of);
        NewSounds();
        OfferItem(worn, offered);
        EXPECT_EQ(NewSounds().filter("legend").size(), hails);
        EXPECT_EQ(GoldenOfBoth(), golden);
        const QString top = Find("comparison/effect")->property("words").toString();
        EXPECT_TRUE(top.contains(Masters::GetByID(worn == legend ? "LA000022" : offered->ParentID)->DispName()))
            << qPrintable(top);
        Tap("keepEquip");
        ASSERT_TRUE(Reach("SelectRoom"));
    }
}

TEST_F(Offers, TheGoldenButtonAdvisesOnlyWhereNothingSpeaksAgainstIt)
{
    using States = QList<std::pair<const char *, int>>;
    const auto item = [](const States &states) {
        const auto made = std::make_shared<StoredEquipData>();
        made->ThisPos = 0;
        for (const auto &[key, value] : states) {
            made->States.append(MasterQuery::GetParamByKey(key)->StateFromThis());
            made->States.last()->value = value;
        }
        return made;
    };
    struct Exchange {
        const char *Of;
        States Worn, Offered;
        const char *Golden;
    };
    for (const auto &[of, worn, offered, golden] :
        {Exchange{"all less", {{"STR", 5}, {"DEX", 5}}, {{"STR", 4}, {"DEX", 4}}, "keepEquip"},
            {"less and as much", {{"STR", 5}, {"DEX", 5}}, {{"STR", 4}, {"DEX", 5}}, "keepEquip"},
            {"one effect fewer", {{"STR", 5}, {"DEX", 5}}, {{"STR", 5}}, "keepEquip"},
            {"something gained", {{"STR", 5}, {"DEX", 5}}, {{"STR", 4}, {"INT", 1}}, ""},
            {"something better", {{"STR", 5}, {"DEX", 5}}, {{"STR", 6}}, ""},
            {"all more", {{"STR", 5}}, {{"STR", 6}, {"INT", 1}}, "takeEquip"},
            {"nothing worn", {}, {{"STR", 1}}, "takeEquip"}}) {
        OfferItem(item(worn), item(offered));
        EXPECT_EQ(GoldenOfBoth(), golden) << of;
        Tap("keepEquip");
        ASSERT_TRUE(Reach("SelectRoom"));
    }

    ReachFloor5();
    OfferItem(item({{"STR", 5}}), item({{"STR", 4}}));
    EXPECT_EQ(GoldenOfBoth(), "") << "a mission wants a weapon";
}

TEST_F(Offers, RerollsAreFreeFirstAndThenCostSoulstones)
{
    Chara().FreeReroll = 1, Chara().CostedReroll = 1;
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_EQUIP);
    const auto first = Offer().PickingItem;
    const int slot = first->ThisPos;
    Tap("rerollEquip");
    Settle();
    const auto second = Offer().PickingItem;
    EXPECT_NE(second, first);
    EXPECT_EQ(second->ThisPos, slot);
    EXPECT_EQ(Chara().FreeReroll, 0);

    Tap("rerollEquip");
    Settle();
    EXPECT_EQ(Message(), L::S("TEXT_NOT_ENOUGH_STONES"));
    DialogManager::Instance()->CloseDialog();
    UserData::GainSoulstone(100);
    const int cost = Chara().CurrentRerollCost();
    Tap("rerollEquip");
    Settle();
    EXPECT_EQ(UserData::CurrentSoulstone(), 100 - cost);
    EXPECT_NE(Offer().PickingItem, second);
    Tap("rerollEquip");
    Settle();
    EXPECT_EQ(Message(), L::S("TEXT_NOT_ENOUGH_REROLL"));
}

TEST_F(Offers, ASkillIsAddedWhileThereIsRoomThenReplacesAnUnprotectedOne)
{
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    const auto held = Hero().Skills.size();
    ASSERT_LT(held, 5);
    Tap("takeSkill");
    ASSERT_TRUE(Reach("SelectRoom"));
    EXPECT_EQ(Hero().Skills.size(), held + 1);

    while (Hero().Skills.size() < 5) Chara().AddSkill("SK000001");
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    const QString kept = Hero().Skills[0]->SkillID;
    Offer().PickingSkillID = kept, Offer().PickingPos = 0;
    Tap("protect");
    Tap("takeSkill");
    EXPECT_EQ(Message(), L::S("DC-Err-IsProtectedSkill"));
    DialogManager::Instance()->CloseDialog();
    Stage::I().Step(2);
    Tap("protect");
    const int level = Hero().Skills[0]->SkillLevelPlus;
    Tap("takeSkill");
    ASSERT_TRUE(Reach("SelectRoom"));
    EXPECT_EQ(Hero().Skills.size(), 5);
    int best = 0;
    for (const auto &skill : Hero().Skills)
        if (skill->SkillID == kept) best = std::max(best, skill->SkillLevelPlus);
    EXPECT_GE(best, level + 1);
}

TEST_F(Offers, TheDeadOfTheTeachersFloorOwnNothing)
{
    const auto equipment = [] {
        int found = 0;
        for (int seed = 0; seed < 100; ++seed) {
            Random::Seed(seed);
            found += ControllerMain::RandomRoomEventTypeForCorpse() == Run::ROOM_EVENT_TYPE_CHANGE_EQUIP;
        }
        return found;
    };
    EXPECT_GT(equipment(), 50);
    Chara().SetFloorTheme(Masters::GetByID("FT0008"));
    EXPECT_EQ(equipment(), 0);
    Open("coapse");
    EXPECT_FALSE(Shows("takeEquip"));
}

TEST_F(Offers, AMerchantHasNothingWithoutEffect)
{
    Hero().AddFoodParam("EFJ00055", 1);  // weapons are plain
    Hero().SetCurrentParamList();
    Open(Run::ROOM_TYPE_EQUIP_SHOP);
    for (int seed = 0; seed < 10; ++seed) {
        Random::Seed(seed);
        Chara().CurrentShopItemList.clear();
        Main().OpenCurrentEvent();
        ASSERT_EQ(Chara().CurrentShopItemList.size(), 5);
        for (const auto &item : Chara().CurrentShopItemList) EXPECT_FALSE(item->States.isEmpty()) << seed;
    }

    Hero().AddFoodParam("Jail", 1);  // everything is
    Hero().SetCurrentParamList();
    Main().OpenCurrentEvent();
    EXPECT_TRUE(Reach("SelectRoom")) << "as past a corpse's equipment";
}

// The same skill again: the row above tells what it does now, the one below what it will do.
TEST_F(Offers, AnOfferShowsWhatOneWillHave)
{
    Hero().Skills.clear();
    for (const char *id : {"SK000001", "SK000001", "SK000011", "SK000001", "SK000001"}) Chara().AddSkill(id);
    Hero().Skills[2]->SkillLevelPlus = 2;
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    Offer().PickingSkillID = "SK000011", Offer().PickingSkillModID = "", Offer().PickingPos = 1;
    Main().OpenCurrentEvent();
    Settle();
    EXPECT_FALSE(IsGolden("takeSkill")) << "another skill would go";
    Tap("nextSkill");
    for (const char *change : {"SM000001", ""}) {  // it would be lost
        Hero().Skills[2]->SkillModID = change;
        Main().OpenCurrentEvent();
        Settle();
        EXPECT_EQ(IsGolden("takeSkill"), !*change);
    }
    const auto told = [](const GridUsableSkillRow *row) {
        return QString(row->LblName->Text() + ": " + row->LblEffect->Text()).remove(QRegularExpression("<[^>]*>"));
    };
    EXPECT_THAT(told(Main().SkillRowBefore).toStdString(), testing::MatchesRegex("Stair Shove\\+2: .*Power.+170 by.*"));
    const QString promised = told(Main().SkillRowAfter);
    EXPECT_THAT(promised.toStdString(), testing::MatchesRegex("Stair Shove\\*: .*Power.+210 by.*"));
    Tap("takeSkill");
    ASSERT_TRUE(Reach("SelectRoom"));
    const auto taken = std::find_if(
        Hero().Skills.begin(), Hero().Skills.end(), [](const auto &skill) { return skill->SkillID == "SK000011"; });
    ASSERT_NE(taken, Hero().Skills.end());
    EXPECT_EQ((*taken)->SkillLevelPlus, 3);
}

TEST_F(Offers, WhoWouldGiveUpASkillWithoutCooldownReadsIt)
{
    Hero().Skills.clear();
    for (const char *id : {"SK000001", "SK000011", "SK007001", "SK000113", "SK000002"}) Chara().AddSkill(id);
    OfferSkill("SK000113");
    for (const char *caption : {"Now", "Lose", "LoseReady", "Lose", "Lose"}) {  // what gains a level comes first
        EXPECT_EQ(Caption(), L::S(QString("LB-Offer-") + caption)) << Offer().PickingPos;
        Tap("nextSkill");
    }
    Tap("protect");
    EXPECT_EQ(Caption(), L::S("LB-Offer-Protected"));
    Tap("keepSkill");
    ASSERT_TRUE(Reach("SelectRoom"));

    Chara().CampItem = Hero().Skills[1];
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM);
    EXPECT_EQ(Caption(), L::S("LB-Offer-Lose"));
}

TEST_F(Offers, WhatWouldGainALevelIsProposedFirstAndWhatIsAlwaysReadyLast)
{
    Hero().Skills.clear();
    for (const char *id : {"SK000001", "SK000011", "SK007001", "SK000113", "SK000002"}) Chara().AddSkill(id);
    Hero().Skills[3]->SkillLevelPlus = 1;
    OfferSkill("SK000113");
    EXPECT_EQ(Offer().PickingPos, 3);
    const auto reroll = [] {
        Chara().FreeReroll = 1;
        Random::Seed(1);  // a skill that isn't held
        Tap("rerollSkill");
        Settle();
    };
    reroll();
    EXPECT_EQ(Offer().PickingPos, 1) << "what would have gained isn't the first to go";
    while (Offer().PickingPos != 0) Tap("nextSkill");
    Run::CurrentChara = Json::DeepCopy(Chara());
    Scenes::I().Load("main");  // the next start
    ASSERT_TRUE(Reach("PreparingScreen") && Reach("RoomEvent"));
    Settle();
    reroll();
    EXPECT_EQ(Offer().PickingPos, 0) << "the player's own choice";
    Tap("protect");
    Offer().PickingSkillID = "SK000113";
    Main().OpenCurrentEvent();
    EXPECT_EQ(Offer().PickingPos, 3);
    reroll();
    EXPECT_EQ(Offer().PickingPos, 1) << "the choice was protected, so the game chooses again";
    Hero().Skills[0]->Locked = false;
    Tap("keepSkill");
    ASSERT_TRUE(Reach("SelectRoom"));

    Chara().AddSpreadCurseValue("FSP00050", 1);
    Hero().Skills[1]->SkillLevelPlus = 1;
    OfferSkill("SK000113");
    EXPECT_EQ(Offer().PickingPos, 4) << "nothing to gain for a slow learner, so the least raised goes";
}

TEST_F(Offers, WhatIsProtectedIsNotProposed)
{
    Hero().Skills.clear();
    for (int i = 0; i < 5; ++i) Chara().AddSkill("SK000001");
    const auto held = Hero().Skills;
    held[0]->Locked = held[1]->Locked = true;
    OfferSkill("SK000001");
    EXPECT_EQ(Offer().PickingPos, 0) << "it would gain a level";
    Tap("keepSkill");
    ASSERT_TRUE(Reach("SelectRoom"));

    OfferSkill("SK000113");
    Tap("protect");
    Chara().FreeReroll = 1;
    Tap("rerollSkill");
    Settle();
    Tap("takeSkill");
    ASSERT_TRUE(Reach("SelectRoom"));
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Hero().Skills.contains(held[i]), i != 3) << i;

    for (const auto &skill : Hero().Skills) skill->Locked = true;
    OfferSkill("SK000113");
    Tap("takeSkill");
    EXPECT_EQ(Message(), L::S("DC-Err-IsProtectedSkill"));
}

TEST_F(Offers, AnOfferThatAMissionWantsBearsItsFlag)
{
    ReachFloor5();
    for (const bool isFull : {false, true}) {
        while (isFull && Hero().Skills.size() < 5) Chara().AddSkill("SK000001");
        for (const auto &[skill, isWanted] :
            {std::pair{"SK001001", true}, {"SK000001", false}}) {  // wait 3 and 0 turns
            OfferSkill(skill);
            EXPECT_EQ(Shows("missionFlag"), isWanted) << skill << isFull;
            Tap("keepSkill");
            ASSERT_TRUE(Reach("SelectRoom"));
        }
    }
}

TEST_F(Offers, WhoWouldGiveUpTheLastAttackIsWarned)
{
    Hero().Skills.clear();
    for (const char *id : {"SK000001", "SK000002", "SK000002", "SK000002", "SK000002"}) Chara().AddSkill(id);
    for (const bool hasReachedFloor5 : {false, true}) {
        if (hasReachedFloor5) ReachFloor5();
        for (const auto &[skill, isWarned] : {std::pair{"SK000113", true}, {"SK000111", false}}) {  // a shield, a blow
            OfferSkill(skill);
            while (Offer().PickingPos != 0) Tap("nextSkill");
            EXPECT_EQ(Main().IconAlertSkill->isVisible(), isWarned) << skill << hasReachedFloor5;
            Tap("nextSkill");
            EXPECT_FALSE(Main().IconAlertSkill->isVisible()) << "another one goes";
            Tap("keepSkill");
            ASSERT_TRUE(Reach("SelectRoom"));
        }
    }
    Hero().Skills[0]->SkillID = "SK000011";  // rests like the others
    OfferSkill("SK000113");
    EXPECT_EQ(Offer().PickingPos, 1) << "the last attack isn't proposed";
}

TEST_F(Offers, WhatPicksAnotherSkillStaysUnderTheFinger)
{
    Hero().Skills.clear();
    for (const char *id : {"SK001001", "SK000113", "SK000002", "SK000002", "SK000002"}) Chara().AddSkill(id);
    Hero().Skills[2]->SkillModID = "SM000063";            // tells more
    for (const char *skill : {"SK001001", "SK000113"}) {  // a level adds a line; the last attack would go
        OfferSkill(skill);
        for (const QSize shape : {QSize(1200, 700), QSize(450, 800)}) {
            Stage::I().Resize(shape);
            Settle();
            const QPointF place = Find("nextSkill")->mapToScene({});
            for (int i = 0; i < 5; ++i) {
                Tap("nextSkill");
                EXPECT_EQ(Find("nextSkill")->mapToScene({}), place) << skill << ' ' << i;
            }
        }
        Tap("keepSkill");
        ASSERT_TRUE(Reach("SelectRoom"));
    }
}

TEST_F(Offers, ACampItemReplacesTheCarriedOne)
{
    for (const char *carried : {"", "SK000001"}) {
        if (*carried) Chara().CampItem->SkillID = carried;
        Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM);
        const QString offered = Offer().PickingSkillID;
        EXPECT_FALSE(Shows("protect"));
        Tap("takeSkill");
        ASSERT_TRUE(Reach("SelectRoom", 5) && Chara().CampItem);
        EXPECT_EQ(Chara().CampItem->SkillID, offered);
        EXPECT_TRUE(UserData::HasSkillToDict(offered));
    }
}

TEST_F(Offers, APrisonerPassesEquipmentBy)
{
    Hero().AddFoodParam("Jail", 1), Hero().SetCurrentParamList();
    Chara().CurrentRoom->ClearEvents();
    for (const char *type : {"corpse-eq", "corpse-lg", "coapse"})
        Chara().CurrentRoom->AddEvent(type, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP);
    Enter("SelectRoom");
    EXPECT_TRUE(Chara().CurrentRoom->NewRoomEvents.isEmpty());
}

TEST_F(Offers, TheMerchantSellsOneOfFiveItemsForOneSlot)
{
    UserData::GainSoulstone(10000);
    Open("eq-shop");
    Tap("leaveShop");
    ASSERT_TRUE(Reach("SelectRoom", 5));
    EXPECT_EQ(UserData::VisualSoulstone(), "10000");
    Open("eq-shop");
    const auto lineup = Chara().CurrentShopItemList;
    ASSERT_EQ(lineup.size(), 5);
    for (const auto &item : lineup) EXPECT_EQ(item->ThisPos, lineup[0]->ThisPos);
    EXPECT_TRUE(lineup.last()->IsLegend);
    EXPECT_EQ(UserData::TempPayingSoulstone, -lineup[0]->ShopPrice());
    Tap("buyItem");
    Settle();
    ConfirmManager::Instance()->CloseDialog(true);
    ASSERT_TRUE(Reach("SelectRoom"));
    EXPECT_EQ(Hero().Equips[lineup[0]->ThisPos], lineup[0]);
    EXPECT_EQ(UserData::CurrentSoulstone(), 10000 - lineup[0]->ShopPrice());
    EXPECT_EQ(UserData::TempPayingSoulstone, 0);
    EXPECT_TRUE(Chara().CurrentShopItemList.isEmpty());
}

TEST_F(Offers, TheMerchantTakesThePriceOfWhatIsBoughtWhateverWasLookedAt)
{
    UserData::GainSoulstone(100'000);
    Open("eq-shop");
    const auto legend = Chara().CurrentShopItemList.last();
    UserData::ResetTempPayingSoulstone();
    Main().OnClickConfirmBuyEquip(true, legend);
    EXPECT_EQ(UserData::CurrentSoulstone(), 100'000 - legend->ShopPrice());
}

// Kinds that nothing opens must not hold the run.
TEST_F(Offers, UnknownEventsPassBy)
{
    Chara().CurrentRoom->ClearEvents();
    for (const char *type : {"multi-state", "e-hell", "", "nonsense"}) Chara().CurrentRoom->AddEvent(type, 0);
    Enter("SelectRoom");
    EXPECT_TRUE(Chara().CurrentRoom->NewRoomEvents.isEmpty());
}

TEST_F(Offers, AnotherSkillCanBeReplacedOnlyWhereThereIsAChoice)
{
    while (Hero().Skills.size() < 5) Chara().AddSkill("SK000001");
    Chara().CampItem = Hero().Skills[0];
    for (const auto &[number, choice, protects] : {std::tuple{Run::ROOM_EVENT_TYPE_CHANGE_SKILL, true, true},
             {Run::ROOM_EVENT_TYPE_SKILL_MOD, false, true}, {Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM, false, false}}) {
        Open("coapse", number);
        EXPECT_EQ(Shows("protect"), protects) << number;
        EXPECT_EQ(Shows("nextSkill"), choice) << number;
        if (!choice) Photograph("offer-" + QString::number(number));
        Tap("keepSkill");
        ASSERT_TRUE(Reach("SelectRoom"));
    }
}
