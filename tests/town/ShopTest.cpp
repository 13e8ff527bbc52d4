#include "BMQ.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "LabelTones.h"
#include "MasterQuery.h"
#include "RemoteConfigManager.h"
#include "ShopPurchaseConfirmScreen.h"
#include "ShopTown.h"
#include "StoredLabPartsData.h"
#include "TownMissionManager.h"

class ShopTest : public ShopTown {
protected:
    void TearDown() override
    {
        RemoteConfigManager::S()->Set({});
        ShopTown::TearDown();
    }
    static ControllerTown &Town() { return *ControllerTown::Instance(); }
    static TownMissionManager &Shop() { return *Town().MissionManager(); }
    static void Enter(const char *shop)
    {
        Visit("shop");
        TapText(L::S(shop).trimmed());
        Settle();
        ASSERT_TRUE(Shows("shopPanel"));
    }
    static QStringList Offers()
    {
        QStringList ids;
        for (const auto &row : Shop().ShownRows) ids.append(row->mission->ID);
        return ids;
    }
    static void Choose(const QString &offer)
    {
        ASSERT_TRUE(Offers().contains(offer));
        Shop().ListView->MoveTo(int(Offers().indexOf(offer)));
        Tap(Find(offer));
    }
    static void Write(const char *field, const QString &text) { qobject_cast<TextField *>(Find(field))->SetText(text); }
    static void Buy()
    {
        Tap("purchase/buy");
        Answer(true);
        Tap("take");
    }
    static QStringList Missions()
    {
        QStringList ids;
        for (const auto &row : ExDD2::Instance()->DataList) ids.append(row->OpenKey);
        return ids;
    }
};

TEST_F(ShopTest, ThreeRandomPartsArePaidShownAndRemembered)
{
    Own(300);
    const auto parts = Save().PossLabParts.size();
    Enter("WORD_SOULSTONE");
    Photograph("shop");
    Choose("SI000211");
    Write("purchase/count", "3");
    Photograph("shop-sheet");
    Tap("purchase/buy");
    EXPECT_TRUE(Question().contains("x3") && Question().contains("240")) << Question().toStdString();
    Shop().Confirm->Purchasing = Masters::GetByID("SI000210");  // what the question named counts
    Shop().Confirm->PurchaseNum = 1;
    Answer(true);
    EXPECT_EQ(UserData::CurrentSoulstone(), 60);
    EXPECT_EQ(Save().PossLabParts.size(), parts + 3);
    EXPECT_FALSE(Shows("purchase"));
    Tap("take");
    EXPECT_FALSE(Saying("Random result").isEmpty());
    EXPECT_EQ(ExDropdownManager::Instance()->Grid->GridRows.size(), 3);
    Photograph("shop-drawn");
    Back();
    EXPECT_EQ(Read("currency0/amount"), "60");
    EXPECT_EQ(qobject_cast<Label *>(Find("SI000211/price"))->color(), LabelTones::Of(Qt::red));

    Choose("SI000218");
    Buy();
    EXPECT_EQ(UserData::CurrentSoulstone(), 20);
    Tap("shopPanel/shops");
    Photograph("shop-chooser");
    TapText(L::S("WD-PurchaseHistory"));
    EXPECT_EQ(ExDropdownManager::Instance()->Grid->GridRows.size(), 2);
    EXPECT_EQ(Saying("x3").size(), 1);
    Back();
    Back();
    Visit("newAdventurer");
    Settle();
    EXPECT_TRUE(Shows("creationPanel/bonus")) << "what was bought can be chosen";
}

TEST_F(ShopTest, TheCountStaysBetweenOneAndTheMost)
{
    Enter("WORD_SOULSTONE");
    Choose("SI000213");
    const std::pair<const char *, int> cases[] = {{"7", 7}, {"0", 1}, {"-4", 1}, {"999", 10}, {"<b>", 1}, {"", 1}};
    for (const auto &[typed, count] : cases) {
        Write("purchase/count", typed);
        EXPECT_EQ(Shop().Confirm->IPFNum->GetValue(), QString::number(count)) << typed;
        EXPECT_EQ(Shop().Confirm->SliderNum->GetValue(), count) << typed;
        EXPECT_EQ(Read("purchase/price"), Masters::GetByID("SI000213")->NewPriceBody(count)) << typed;
    }
    Tap("purchase/count");
    for (const char *typed : {"4", "04"}) {
        Stage::I().Key(Qt::Key_Backspace);
        Stage::I().Type(typed);
        EXPECT_EQ(Shop().Confirm->PurchaseNum, 4) << "the 1 that fills an empty field gives way to " << typed;
    }
    Tap("purchase/slider");
    EXPECT_GT(Shop().Confirm->IPFNum->GetValue().toInt(), 4);
    Back();
    Choose("SI000201");
    EXPECT_FALSE(Shows("purchase/count")) << "a job is bought once";
    EXPECT_EQ(Shop().Confirm->PurchaseNum, 1);
}

TEST_F(ShopTest, TheMarkOfGoodsPromisesMoreThanTheSheetSays)
{
    UserData::SetClearedFloorMax(25);
    Enter("WORD_ALL");
    for (const ExMasterData *offer : Masters::GetAll("shopitem")) {
        SCOPED_TRACE(offer->ID.toStdString());
        Shop().Confirm->Init(offer);
        Settle();
        if (!Shows("purchase")) {
            Answer(true);
            continue;
        }
        const bool isMarked = Shows("purchase/about");
        Tap("purchase/goods");
        const bool tellsMore = !Message().isEmpty() && Message() != offer->ShopItemHelpDesc();
        EXPECT_EQ(isMarked, tellsMore || Shows("document"));
        while (Shows("purchase")) Back();
    }
}

TEST_F(ShopTest, AJobIsRefusedThenDeclinedThenBoughtOnceAndGone)
{
    Own(499);
    Enter("WORD_SOULSTONE");
    Choose("SI000201");
    Tap("purchase/goods");
    Photograph("shop-job");
    Back();
    Tap("purchase/buy");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_NOT_ENOUGH_PAY_SHOPITEM", Masters::GetByID("SI000201")->NewPriceBody(1)));
    Answer(true);
    Own(1000);
    Tap("purchase/buy");
    Answer(false);
    EXPECT_EQ(UserData::CurrentSoulstone(), 1000);
    Tap("purchase/buy");
    const QPointF yes = Stage::I().MiddleOf(Find("ok"));
    Stage::I().Tap(yes);
    Stage::I().Tap(yes);
    Settle();
    EXPECT_EQ(UserData::CurrentSoulstone(), 500);
    EXPECT_TRUE(UserData::HasJob("JB000002"));
    if (Shows("take")) Tap("take");
    EXPECT_FALSE(Offers().contains("SI000201"));
    EXPECT_TRUE(Offers().contains("SI000202"));
}

TEST_F(ShopTest, ASaleThatEndsBeforeTheAnswerStillCounts)
{
    constexpr double end = 1'799'352'000;  // 2027-01-08 05:00 in Japan
    const auto set = [](double time) { ServerTimeManager::SetServerStartTime(DateTime::FromUnix(time)); };
    Own(400);
    set(end - 60);
    Enter("WORD_SOULSTONE");
    Choose("SI000201");
    Tap("purchase/buy");
    EXPECT_TRUE(Question().contains("250")) << Question().toStdString();
    set(end + 60);
    Answer(true);
    EXPECT_EQ(UserData::CurrentSoulstone(), 150);
    ASSERT_EQ(Save().PurchaseHistory.RecentPurchased.size(), 1);
    EXPECT_EQ(Save().PurchaseHistory.RecentPurchased.first()->Paid.Amount("Soulstone"), 250);
}

TEST_F(ShopTest, EveryOfferIsExplainedAndCanBeBought)
{
    UserData::SetClearedFloorMax(25);
    Enter("WORD_ALL");
    Photograph("shop-all");
    for (const ExMasterData *offer : Masters::GetAll("shopitem")) {
        SCOPED_TRACE(offer->ID.toStdString());
        if (!offer->IsInCond("CondBody")) continue;
        Own(10000);
        UserData::GainGoldShard(500);
        UserData::GainFoD(500);
        UserData::GainDarkStudy(100);
        UserData::GainDriedLeaf(300);
        UserData::GainSeasonPoint(Masters::GetByID("SE000001"), 800);
        for (const char *currency : {"FC000001", "FC000003"}) UserData::GainFreeCurrency(currency, 60);
        const double before = UserData::CurrentCurrencyForPriceType(offer->PriceType());
        const double price = offer->CurrentPrice();
        Shop().Confirm->Init(offer);
        Settle();
        ASSERT_TRUE(Shows("purchase")) << Message().toStdString();
        Buy();
        EXPECT_EQ(UserData::CurrentCurrencyForPriceType(offer->PriceType()), before - price);
        if (offer->RewardType().startsWith("Rand")) Back();
        if (offer->HasTag("Capacity")) {
            EXPECT_NE(offer->ShopItemHelpDesc(), "");
        }
    }
}

TEST_F(ShopTest, TagsAndTheFilterNarrowTheList)
{
    Enter("WORD_BTN_SEASON");
    EXPECT_TRUE(Offers().contains("SI000601"));
    EXPECT_TRUE(Shows("currency1"));
    Tap("currency1");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_ABOUT_SEASONPOINT"));
    Answer(true);
    Tap("capacities");
    EXPECT_TRUE(Offers().contains("SI000101") && Offers().contains("SI000410") && !Offers().contains("SI000112"));
    for (const auto &[purse, help] :
        {std::pair{"currency0", "TEXT_ALERT_ABOUT_GOLDSHARD"}, {"currency1", "TEXT_ALERT_ABOUT_DARK_STUDY"}}) {
        Tap(purse);
        EXPECT_EQ(Message(), L::S(help)) << "what the offers cost";
        Answer(true);
    }
    Write("shopPanel/filter", "contract 60");
    EXPECT_EQ(Offers(), QStringList{"SI000103"});
    Write("shopPanel/filter", "nothing like it");
    EXPECT_TRUE(Shows("shopPanel/nothing"));

    Tap("shops");
    TapText(L::S("WORD_GOLD_SHARD").trimmed());
    Settle();
    EXPECT_FALSE(Shows("currency1"));
    Shop().ListView->MoveTo(int(Offers().indexOf("SI000115")));
    Tap("SI000115/link");
    Answer(true);
    Tap("document/close");
}

TEST_F(ShopTest, ClosedShopsAndAnEmptyHistorySaySo)
{
    Visit("shop");
    TapText(L::S("WD-PurchaseHistory"));
    EXPECT_EQ(Message(), L::S("DC-Err-No-PurchaseHistory"));
    Answer(true);
    RemoteConfigManager::S()->Set({{"Func.Shop.To", "2020/01/01 00:00:00"}});
    Visit("shop");
    EXPECT_EQ(Message(), L::S("DC-Alt-UnderRestrictForProblemsNow"));
    EXPECT_EQ(Town().Rotater->CurrentIdx, ControllerTown::HOME);
}

TEST_F(ShopTest, ABargainStaysOnOfferWhileItCanBePaid)
{
    Visit("bargains");
    ASSERT_FALSE(Offers().isEmpty());
    const ExMasterData *part = Shop().ShownRows.first()->mission;
    const auto parts = Save().PossLabParts.size();
    UserData::GainFoD(2 * part->CurrentPrice() - UserData::FoD().Current());
    for (int bought = 1; bought <= 2; ++bought) {
        if (Question().isEmpty()) Choose(part->ID);
        Answer(true);
        EXPECT_EQ(Save().PossLabParts.size(), parts + bought);
        Tap("take");
        if (bought == 1) Photograph("shop-bargains");
    }
    EXPECT_EQ(UserData::FoD().Current(), 0);
    if (Message().isEmpty()) Choose(part->ID);
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_NOT_ENOUGH_PAY_SHOPITEM", part->NewPriceBody(1)));
}

TEST_F(ShopTest, EveryPlaceBoughtForTheBargainsIsFilled)
{
    UserData::GainGoldShard(1000);
    Enter("WORD_GOLD_SHARD");
    Choose("SI000104");
    Write("purchase/count", "10");
    Buy();
    Visit("bargains");
    Photograph("shop-bargains-most");
    QStringList offers = Offers();
    offers.removeDuplicates();
    EXPECT_EQ(offers.size(), 40);
}

TEST_F(ShopTest, AFullStoreIsNamedInsteadOfAnEndOfSale)
{
    const std::pair<const char *, const char *> offers[] = {
        {"SI000211", "TEXT_ALERT_LAB_PARTS_MAX"}, {"SI000221", "DC-Alt-TooManyContract"}};
    while (!UserData::HasFullLabParts()) UserData::AddNewLabParts(Masters::GetFirst("lab"));
    while (Save().Contracts.size() < UserData::PossContractLimit())
        UserData::GainNewContract(Masters::GetFirst("food"));
    Enter("WORD_SOULSTONE");
    for (const auto &[offer, answer] : offers) {
        Choose(offer);
        EXPECT_EQ(Message(), L::S(answer));
        Answer(true);
    }
    Save().PossLabParts.removeLast();
    Save().Contracts.removeLast();
    for (const auto &[offer, answer] : offers) {
        Choose(offer);
        EXPECT_TRUE(Shows("purchase")) << offer;
        Back();
    }
}

TEST_F(ShopTest, MissionsAreListedAndExplained)
{
    Visit("missions");
    Photograph("missions");
    ASSERT_FALSE(Missions().isEmpty());
    const QStringList footer = ExDD2::Instance()->GetFooter().section(' ', -1).split('/');
    EXPECT_EQ(footer.first().toInt(), Missions().size());
    EXPECT_GE(footer.last().toInt(), Missions().size());
    const ExMasterData *first = Masters::GetByID(Missions().first());
    TapText(first->GetMissionDesc());
    EXPECT_EQ(Message(), first->GetMissionHelpDetail());
    Answer(true);
    Back();

    Visit("season");
    Save().SeasonPoint.Gain("SE000001", 30);
    for (const auto &[button, tag] : {std::pair("seasonPanel/missions", "SE000001"), {"totalRewards", "Sum:"}}) {
        Tap(button);
        EXPECT_FALSE(Missions().isEmpty()) << button;
        for (const QString &id : Missions()) EXPECT_TRUE(Masters::GetByID(id)->HasTag(tag)) << button;
        for (const auto &row : ExDD2::Instance()->DataList)
            EXPECT_EQ(row->DispBody.contains("pass"), Masters::GetByID(row->OpenKey)->HasTag("Special")) << button;
        Photograph("missions-season");
        Back();
    }
    EXPECT_EQ(Save().Missions.Values["MS000431"], 30);
    Tap("seasonPanel/shop");
    Settle();
    EXPECT_TRUE(Offers().contains("SI000601"));
    Tap("mainMissions");
    ASSERT_FALSE(Missions().isEmpty());
    for (const QString &id : Missions()) EXPECT_EQ(Masters::GetByID(id)->ParentID(), "Main");
    Back();
    EXPECT_TRUE(Shows("shopPanel/about"));
}

TEST_F(ShopTest, TheLeagueLeadsToItsMissionsAndItsShop)
{
    UserData::SetClearedFloorMax(5);
    Arrive();
    Visit("league");
    Tap("leaguePanel/missions");
    ASSERT_FALSE(Missions().isEmpty());
    for (const QString &id : Missions()) EXPECT_TRUE(Masters::GetByID(id)->HasTag("League")) << id.toStdString();
    Back();
    Tap("leaguePanel/rewards");
    Settle();
    EXPECT_TRUE(Offers().contains("SI000701"));
}

TEST_F(ShopTest, AnEndHasTheSameDateOnEveryDevice)
{
    const DateTime end(2026, 12, 31, 5);  // Japan's time
    ServerTimeManager::SetServerStartTime(ServerTimeManager::ToUniversal(end.AddHours(-80)));
    UserData::SetClearedFloorMax(5);
    for (const int hours : {-8, 0, 5, 9, 14}) {
        SCOPED_TRACE(hours);
        Machine::I().UtcOffset = [=] { return hours * 3600; };
        UserData::AddMainMissions();
        Town().OnClickOpenMissionTag("League");
        ASSERT_FALSE(ExDD2::Instance()->DataList.isEmpty());
        const QString mission = ExDD2::Instance()->DataList.first()->DispName;
        EXPECT_TRUE(mission.contains("～2026/12/30") && mission.contains("3day")) << mission.toStdString();
        const RowMissionData offer(RowMissionData::SHOP_ITEM, Masters::GetByID("SI000223"));  // until 27 October, 5:00
        const QString price = offer.Written().Reward;
        EXPECT_TRUE(price.contains("～2027/10/26")) << price.toStdString();
    }
}

TEST_F(ShopTest, EachLeagueHasItsMissionsWhateverWasDoneInThoseBefore)
{
    UserData::SetClearedFloorMax(5);
    UserData::AddNewJob("JB000007");
    constexpr int first = 2026;
    int year = first;
    QString underWay;
    const auto isGoing = [&] {
        ServerTimeManager::SetServerStartTime(DateTime(year, 6, 1));
        return BMQ::LeagueIsGoing();
    };
    for (; isGoing(); ++year) {
        UserData::AddMainMissions();
        Town().OnClickOpenMissionTag("League");
        EXPECT_EQ(Missions().size(), 5) << year;
        if (year == first) underWay = ExDD2::Instance()->GetFooter();
        EXPECT_EQ(ExDD2::Instance()->GetFooter(), underWay) << year;
        if (year == first) continue;  // these stay undone
        for (const QString &id : Missions()) UserData::AddMissionsValue(Masters::GetByID(id)->TriggerKey(), 1);
    }
    EXPECT_GT(year, first + 1);
    EXPECT_FALSE(UserData::HasMissionForMaster("JB000007")) << "for one that can't be done any more";
}

TEST_F(ShopTest, AnEmptyGiftBoxLeadsToTheMissions)
{
    Save().GiftBox.clear();
    Save().Missions.Dealing.clear();
    Visit("gifts");
    TapText(L::S("WORD_MISSION_LIST"));
    EXPECT_EQ(Missions().size(), MasterQuery::AvailableWholeMissionList().size());
}

TEST_F(ShopTest, AMissionInThePanelShowsItsProgress)
{
    Enter("WORD_ALL");
    const ExMasterData *mission =
        Masters::GetOneByCond("mission", [](const ExMasterData *row) { return row->NeedTriggerValue() > 1000; });
    StoredTriggeredMasterData record;
    record.Values[mission->ID] = 700;
    const auto row = std::make_shared<RowMissionData>(RowMissionData::MISSION, mission);
    row->TargetData = &record;
    Shop().SetData({row});
    EXPECT_EQ(Read(mission->ID + "/progress"), QString("700/%1k").arg(mission->NeedTriggerValue() / 1000));
    Shop().SetData({});  // before the record goes
}

// ---- boxes

TEST_F(ShopTest, TheAmuletBoxIsPaidOnceAndThenRefused)
{
    Own(500);
    const auto amulets = UserData::GainedAmulet().size();
    Visit("amuletBox");
    EXPECT_EQ(UserData::TempPayingSoulstone, -500);
    Photograph("box");
    Tap("boxPanel/buy");
    EXPECT_EQ(UserData::CurrentSoulstone(), 0);
    ASSERT_EQ(UserData::GainedAmulet().size(), amulets + 1);
    EXPECT_TRUE(Shows("boxResult/gained"));
    EXPECT_FALSE(Saying(Masters::GetByID(UserData::GainedAmulet().last())->DispName()).isEmpty());
    Photograph("box-amulet");
    Tap("boxResult/again");
    Tap("boxPanel/buy");
    EXPECT_TRUE(Toasts("TEXT_NOT_ENOUGH_STONES"));
    EXPECT_EQ(UserData::GainedAmulet().size(), amulets + 1);

    Own(500);
    for (const ExMasterData *amulet : MasterQuery::GetRandomBoxAmuletList()) UserData::AddNewAmulet(amulet->ID);
    Tap("boxPanel/buy");
    EXPECT_TRUE(Toasts("TEXT_NO_EARN_AMULET"));
    Back();
    EXPECT_EQ(UserData::CurrentSoulstone(), 500);
    EXPECT_EQ(UserData::TempPayingSoulstone, 0);
    Visit("newAdventurer");
    Settle();
    EXPECT_TRUE(Shows("creationPanel/amulet"));
}

TEST_F(ShopTest, APressWhileTheBoxOpensGivesNothing)
{
    Own(1500);
    const auto contracts = Save().Contracts.size();
    Visit("contractBox");
    UserData::ResetTempPayingSoulstone();  // as any other screen may
    auto *buy = qobject_cast<Button *>(Find("boxPanel/buy"));
    buy->Press();
    buy->Press();
    Settle();
    EXPECT_EQ(UserData::CurrentSoulstone(), 1500 - UserData::FOOD_PRICE());
    EXPECT_EQ(Save().Contracts.size(), contracts + 1);
    Photograph("box-contract");
}

TEST_F(ShopTest, HasteBuysNoSecondBox)
{
    Own(1000);
    Visit("amuletBox");
    Tap("boxPanel/buy");
    Stage::I().Tap(Find("boxResult/again"));
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("boxPanel/buy"); }));
    const QPointF place = Stage::I().MiddleOf(Find("boxPanel/buy"));
    for (int taps = 0; taps < 2; ++taps) Stage::I().Tap(place), Stage::I().Step(22);
    EXPECT_EQ(UserData::CurrentSoulstone(), 500);
}

// Slowly enough to have everything read, and always at one place.
TEST_F(ShopTest, AHandThatTapsOnBuysOnce)
{
    const auto tapOnAt = [](QPointF place) {
        for (int tap = 0; tap < 15; ++tap) Stage::I().Tap(place), Stage::I().Step(58);
    };
    UserData::GainFoD(1e5);
    Own(1e5);
    for (const int x : {10, 40, 90, 140}) {  // of the button's width; what was received is closed in the middle
        SCOPED_TRACE(x);
        Visit("bargains");
        const auto isOfferedAgain = [](const auto &row) { return row->mission->HasTag("Repeat"); };
        const ExMasterData *part = (*std::ranges::find_if(Shop().ShownRows, isOfferedAgain))->mission;
        const auto parts = Save().PossLabParts.size();
        Choose(part->ID);
        tapOnAt(Find("ok")->mapToItem(Stage::I().Canvas(), {double(x), 40}));
        EXPECT_EQ(Save().PossLabParts.size(), parts + 1);
        Tap("take");
        Answer(false);
        Back();
    }
    Visit("contractBox");
    const auto contracts = Save().Contracts.size();
    Tap("boxPanel/buy");
    tapOnAt(Stage::I().MiddleOf(Find("boxResult/again")));
    EXPECT_EQ(Save().Contracts.size(), contracts + 1);
}

TEST_F(ShopTest, RandomPartsOfTheFirstLevelAreOfEveryKindAlike)
{
    Arrive();
    QHash<QString, int> drawn;
    for (int draw = 0; draw < 600; ++draw) ++drawn[MasterQuery::GetNewRandomLabByDev(1)->GetPartsMaster()->ID];
    const MasterRows common =
        Masters::GetByCond("lab", [](const ExMasterData *row) { return row->AllowPop() && row->Rarity() == 1; });
    for (const ExMasterData *part : common) EXPECT_GT(drawn[part->ID], 300 / common.size()) << qPrintable(part->ID);
}
