#include "ArrivedTown.h"
#include "ConditionEnableer.h"
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "ExDD2.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LocalServer.h"
#include "Label.h"
#include "LoadingManager.h"
#include "PlatformLoginManager.h"
#include "PrefabDialogManager.h"
#include "BMS.h"
#include "Random.h"
#include "RemoteConfigManager.h"
#include "Run.h"
#include "Sound.h"
#include "Tell.h"
#include "TextField.h"
#include "ToastManager.h"
#include "UserReport.h"
#include "VideoAdsManager.h"
#include "WebHelper.h"

class TownTest : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Machine::I().Quit = [this](int) { ++quits; };
    }
    void TearDown() override
    {
        RemoteConfigManager::S()->Set({});
        Run::CurrentChara.reset();
        ArrivedTown::TearDown();
    }
    static bool Shown(const QQuickItem *item) { return item->isVisible(); }
    static QString Read(const char *label) { return qobject_cast<Label *>(Stage::I().Find(label))->ReadText(); }
    int quits = 0;
};

TEST_F(TownTest, ThePlayerArrivesAndIsShownTheSeasonOnce)
{
    ReadSeasonPage(false);
    Open();
    ASSERT_TRUE(Reach("SeasonPanel"));
    Stage::I().Step(60);
    EXPECT_EQ(State(), "SeasonPanel") << "until the page is closed";
    EXPECT_FALSE(Shown(LoadingManager::Instance()->GOPanel)) << "nothing lies over it";
    Tap("close");
    ASSERT_TRUE(Reach("Idle"));
    Stage::I().Step(30);
    EXPECT_FALSE(Shown(LoadingManager::Instance()->GOPanel));
    EXPECT_EQ(Message(), "") << "online";
    EXPECT_TRUE(Sound::Played().join(' ').contains("town"));
    EXPECT_FALSE(Save().Missions.Values.empty());
    EXPECT_TRUE(Preferences::Has(UserData::SAVE_KEY2)) << "saved";

    Open();
    ASSERT_TRUE(Reach("Idle")) << "nothing to close the second time";
}

TEST_F(TownTest, TheSeasonsMissionsAreThereAtTheFirstVisitOfAWeek)
{
    const auto progress = [] {
        QStringList told;
        for (const auto &[id, done] : Save().Missions.Values)
            if (const ExMasterData *mission = Masters::GetByID(id);
                mission->ParentID() == "Weekly" && mission->HasTag("Season"))
                told << QString::number(done);
        return told.join(' ').toStdString();
    };
    Arrive();
    EXPECT_EQ(progress(), "0 0 0");
    UserData::AddMissionsValue("Kill-FloorBoss", 7);
    Arrive();
    EXPECT_EQ(progress(), "0 0 7") << "the week goes on";
    UserData::SetRetakeTimeConst("ResetWeekly", 0);
    Arrive();
    EXPECT_EQ(progress(), "0 0 0") << "the next week";
}

TEST_F(TownTest, EveryUnseenPageShowsOneAfterAnother)
{
    UserData::SetFreeValue("ChallengedCount", 1);
    UserData::SetFreeValue("ClearedFloorMax", 10);
    Open();
    ASSERT_TRUE(Reach("ShowNews"));
    Stage::I().Step(20);
    const QString first = PrefabDialogManager::Instance()->CurrentBodys.join('\n');
    // The first page leads on to another one: that belongs to the same reading.
    PrefabDialogManager::OpenCommonPrefabs("news.help_battle");
    Stage::I().Step(20);
    EXPECT_EQ(State(), "ShowNews");
    Tap("close");
    Stage::I().Step(20);
    EXPECT_EQ(State(), "ShowNews");
    EXPECT_TRUE(Shows("document"));
    EXPECT_NE(PrefabDialogManager::Instance()->CurrentBodys.join('\n'), first);
    Tap("close");
    ASSERT_TRUE(Reach("Idle"));
    EXPECT_TRUE(UserData::HasStrKey("NW000001") && UserData::HasStrKey("NW000002"));
    EXPECT_FALSE(UserData::HasStrKey("NW000003")) << "not deep enough yet";
}

TEST_F(TownTest, ToastsWaitUntilWhatTheTownShowsHasBeenRead)
{
    const auto isTold = [] { return Shows("toast"); };
    Arrive();  // the day's missions begin
    UserData::SetFreeValue("ChallengedCount", 1);
    UserData::AddGiftIntoBox(std::make_shared<GiftData>(GiftData{"a", "SE000001", "50", ""}));
    ToastManager::AddBody("It was deep");  // and still shows when the page opens
    Open();
    ASSERT_TRUE(Reach("ShowNews"));
    Stage::I().Step(60);
    EXPECT_FALSE(isTold()) << "over the page";
    Tap("document/close");
    ASSERT_TRUE(Stage::I().StepUntil(isTold, 2));
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), "It was deep") << "again, from the beginning";
    EXPECT_EQ(ToastManager::BodyStock.size(), 1) << "the return completes a mission";
    ASSERT_TRUE(Stage::I().StepUntil([=] { return !isTold(); }));
    Tap("gifts");
    Tap("list/balk");
    EXPECT_FALSE(isTold()) << "over what came";
    Answer(true);
    EXPECT_TRUE(Stage::I().StepUntil(isTold, 2)) << "season points complete a mission";
}

TEST_F(TownTest, OffersComeOnceAndAtTheirTime)
{
    for (const m_newsprefab &page : BMS::All<m_newsprefab>()) UserData::SetStrKey(page.ID);
    UserData::SetStrKey("PurchaseRecommend");
    for (const int sent : {28, 36}) {
        UserData::SetFreeValue("ChallengedCount", sent);
        Arrive();
        EXPECT_EQ(Question(), "") << sent;
    }
    UserData::SetFreeValue("ChallengedCount", 35);
    Open();
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Question().isEmpty(); }, 10));
    EXPECT_EQ(State(), "RecommendGames");
    ConfirmManager::Instance()->CloseDialog(true);
    ASSERT_TRUE(Reach("Idle"));
    EXPECT_TRUE(Shows("document"));
    Arrive();
    EXPECT_EQ(Question(), "");
}

TEST_F(TownTest, EveryFourthAdventurerMayBringThePurchaseOffer)
{
    for (const m_newsprefab &page : BMS::All<m_newsprefab>()) UserData::SetStrKey(page.ID);
    for (const int sent : {4, 10}) {
        UserData::SetFreeValue("ChallengedCount", sent);
        Arrive();
    }
    UserData::SetFreeValue("ChallengedCount", 8);
    UserData::PurchaseSoulstone(100);
    Arrive();  // without a question: their banners are gone
    UserData::PurchaseSoulstone(-100);
    Open();
    ASSERT_TRUE(Stage::I().StepUntil([] { return Question() == L::S("TEXT_ALERT_BUY_REMOVE_ADS"); }, 10));
    Settle();
    Answer(true);
    EXPECT_EQ(Question(), L::S("TEXT_ALERT_BUY_REMOVE_ADS2"));
    Answer(false);
    EXPECT_TRUE(Reach("Idle", 5));
    Arrive();
}

TEST_F(TownTest, AnOfferThatAnotherQuestionReplacesCountsAsDeclined)
{
    for (const m_newsprefab &page : BMS::All<m_newsprefab>()) UserData::SetStrKey(page.ID);
    UserData::SetFreeValue("ChallengedCount", 35);
    Open();
    ASSERT_TRUE(Reach("RecommendGames"));
    EXPECT_TRUE(UserData::CanSave) << "quitting now doesn't bring the offer back";
    ConfirmManager::OpenDialog("Do you like it here?", "Yes", "No", {});
    Settle();
    Answer(true);
    EXPECT_TRUE(Reach("Idle", 5));
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());
}

TEST_F(TownTest, ClosedTownsSendThePlayerHome)
{
    const struct {
        const char *Settings, *Text;  // settled while the game runs
    } cases[] = {
        {R"({"MaintenanceFrom":"2020-01-01","MaintenanceTo":"2090-01-01","MaintenanceVerTo":"99999"})",
            "TEXT_ERROR_UNDER_MAINTENANCE"},
        {R"({"ClosingVersion":"99999"})", "TEXT_ERROR_NEW_VERSION"},
    };
    for (const auto &[settings, text] : cases) {
        QFile file(folder.filePath("settings.json"));
        ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(settings) > 0);
        file.close();
        Open();
        ASSERT_TRUE(Stage::I().StepUntil([&] { return Message() == L::S(text); }, 10)) << text;
        EXPECT_FALSE(SceneObject::FindActive<ControllerTown>());
        const int before = quits;
        DialogManager::Instance()->CloseDialog();
        Stage::I().Step(2);
        EXPECT_EQ(quits, before + 1);
    }
}

TEST_F(TownTest, OfflineThePlayerIsToldOnce)
{
    DeployManager::CompleteOfflineMode = true;
    Arrive();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_OFFLINE_RESTRICT"));
    DialogManager::Instance()->CloseDialog();
    Arrive();
    EXPECT_EQ(Message(), "");
}

TEST_F(TownTest, WhosePasswordWasReplacedIsToldSo)
{
    Arrive();
    UserData::TakeAccount(UserData::UserID(), "the one before");
    Arrive();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_PASSWORD_REPLACED"));
}

TEST_F(TownTest, ACopyThatFailsLeavesThePlayerOnline)
{
    Preferences::Set("TT-SaveDataMgr", 1);  // without the first visit's question
    Arrive();
    Tap("menu");
    Tap("savedataMenu");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("savedata/server/copy") && !IsCovered(); }, 15));
    service->Local()->Do([](GameServer &server) { server.FailNext = 1; });
    Tap("savedata/server/copy");
    Answer(true);
    EXPECT_TRUE(Question().contains("SDM-GSS-102")) << Question().toStdString();
    Answer(false);
    EXPECT_TRUE(DUVManager::S()->IsReady());
}

TEST_F(TownTest, ASlowLoginIsNoOfflinePlay)
{
    Http::AnswerDelay = 2;
    Arrive();
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(DUVManager::S()->IsReady());
}

TEST_F(TownTest, WhatNeedsTheServiceComesWhenItReturns)
{
    service->Local()->Do([](GameServer &server) { server.FailNext = 1'000'000; });
    Arrive();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_OFFLINE_RESTRICT"));
    Answer(true);
    EXPECT_FALSE(Shows("whisper"));
    service->Local()->Do([](GameServer &server) { server.FailNext = 0; });
    EXPECT_TRUE(Stage::I().StepUntil([] { return Shows("whisper"); }, 40));
    Stage::I().StepUntil([] { return false; }, 5);
    Tap("newsList");
    EXPECT_TRUE(Shows("dropdown"));
}

TEST_F(TownTest, TheClearRateGoesToTheRankingOfThoseSignedIn)
{
    PlatformLoginManager::LoginPlatform([](bool) {});
    Stage::I().Step(5);
    ASSERT_TRUE(UserData::IsEnablePlatformLogin());
    Arrive();
    QStringList posters;
    DUVManager::S()->GetHighScore(
        DeployManager::Values.ClearRateScoreKey, UserData::UserID(), UserData::UserPS(), [&](const auto &entries) {
            for (const auto &entry : entries) posters.append(entry.poster);
        });
    Stage::I().Step(5);
    EXPECT_EQ(posters, QStringList{UserData::UserID()});
}

TEST_F(TownTest, TheMenuAnswersItsButtons)
{
    Arrive();
    Tap("menu");
    EXPECT_TRUE(Shows("grandMenu"));
    Tap("news");
    EXPECT_FALSE(Shows("grandMenu"));
    EXPECT_TRUE(Shows("dropdown"));
    Stage::I().Key(Qt::Key_Escape);
    Stage::I().Step(5);
    EXPECT_FALSE(Shows("dropdown"));

    Tap("menu");
    Tap("optionsMenu");
    EXPECT_TRUE(Shows("options"));
    Stage::I().Key(Qt::Key_Escape);
    Stage::I().Step(5);
    EXPECT_FALSE(Shows("options"));
    EXPECT_TRUE(Shows("grandMenu")) << "one press, one screen";

    Tap("save");
    Stage::I().Step(30);
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("TEXT_ALERT_SAVE"));
    Tap("save");
    Stage::I().Step(30);
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("TEXT_ALERT_DATA_MOVE_DELAY"));

    Tap("exit");
    ASSERT_TRUE(Stage::I().StepUntil([&] { return quits > 0; }, 10));
}

TEST_F(TownTest, AProblemReportBeginsAtTheClockAndHoldsNoBackupCode)
{
    Preferences::Set("TT-SaveDataMgr", 1);  // without the first visit's question
    Arrive();
    const TextField *field = InputTextConfirmManager::Instance()->IPFBody;
    Tap("menu");
    Tap("savedataMenu");
    const auto await = [] {
        return Stage::I().StepUntil([] { return Shows("savedata/publish") && !IsCovered(); }, 15);
    };
    ASSERT_TRUE(await());
    Tap("savedata/publish");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([&] { return field->isVisible(); }, 10));
    EXPECT_EQ(field->Text().size(), 32);
    Tap("input/ok");
    ASSERT_TRUE(await());
    Tap("savedata/close");
    Back();
    const auto answer = [](const char *button) {
        Tap(button);
        Stage::I().Step(5);
    };
    const auto light = [](const QImage &picture) {
        return picture.scaled(1, 1, Qt::IgnoreAspectRatio, Qt::SmoothTransformation).pixelColor(0, 0).lightnessF();
    };
    Settle();
    const double before = light(Stage::I().Picture());
    answer("status");
    EXPECT_TRUE(Question().contains(UserData::UserID()));
    answer("ok");
    EXPECT_EQ(Question(), L::S("TEXT_CONFIRM_USER_BUG_REPORT"));
    for (QQuickItem *hasty : {static_cast<QQuickItem *>(ConfirmManager::Instance()->LblOK), Find("status")}) {
        Stage::I().Tap(hasty);
        Stage::I().Step(2);
    }
    Stage::I().Step(30);
    EXPECT_EQ(Question(), "") << "the second tap came before the question had gone";
    EXPECT_EQ(field->Text(), "");
    EXPECT_GT(light(WebHelper::CurrentReport->Thumbnail), 0.9 * before) << "the town, not the question over it";
    answer("field");
    Stage::I().Type("The raven stares");
    answer("ok");
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); }, 10));
    EXPECT_TRUE(Message().endsWith(folder.absoluteFilePath("reports"))) << Message().toStdString();
    EXPECT_EQ(QDir(folder.filePath("reports")).entryList(QDir::Dirs | QDir::NoDotAndDotDot).size(), 1);
}

// ---- chest and gifts

class TownGiftTest : public TownTest {
protected:
    void SetUp() override
    {
        TownTest::SetUp();
        Save().GiftBox.clear();
        Arrive();
        Save().GiftBox.clear();
    }
    static std::shared_ptr<GiftData> Gift(const char *key, const char *kind, const char *content)
    {
        const auto gift = std::make_shared<GiftData>();
        gift->openkey = key;
        gift->category = kind;
        gift->content = content;
        gift->memo = "For opening the options";
        return gift;
    }
};

TEST_F(TownGiftTest, AChestCostsATicketElseShards)
{
    Tap("chest");
    EXPECT_EQ(Question(), "") << "nothing to pay with";
    Stage::I().Step(2);
    const QQuickItem *toast = ToastManager::Instance()->LblBody->parentItem();
    const double balances = Stage::I().MiddleOf(Find("currencies")).y() - 10;
    EXPECT_LT(toast->y() + toast->height(), balances) << "what there is to pay with can be read";

    UserData::GainGoldShard(15);
    VideoAdsManager::S()->Init();
    ASSERT_TRUE(Stage::I().StepUntil([] { return ControllerTown::IsVisibleAds(); }, 20));
    Tap("chest");
    EXPECT_TRUE(Question().contains("15→5") && Question().contains(L::S("LB-Town-FreeChestLost")));
    EXPECT_TRUE(UserData::GoldenShard().CurrentForPlusMinus().contains("5")) << "the header shows what will be left";
    Tap("cancel");
    EXPECT_EQ(UserData::GoldenShard().CurrentForPlusMinus(), "15");
    EXPECT_TRUE(Shows("video")) << "the free chest can be opened first";

    Tap("chest");
    Random::Seed(1);  // a prize without shards
    Tap("ok");
    EXPECT_EQ(UserData::GoldenShard().Current(), 5);
    EXPECT_TRUE(Shows("take")) << "the prize is shown";
    EXPECT_FALSE(ControllerTown::IsVisibleAds()) << "and the next video has to wait";
    Tap("take");

    UserData::GainFreeChestPoss(2);
    Tap("chest");
    EXPECT_TRUE(Question().contains("2→1") && !Question().contains(L::S("LB-Town-FreeChestLost")));
    Random::Seed(1);  // a prize without shards
    Tap("ok");
    EXPECT_EQ(UserData::NumFreeChestPoss(), 1);
    EXPECT_EQ(UserData::GoldenShard().Current(), 5);
}

TEST_F(TownGiftTest, TapsWithinOneFrameOpenOneChest)
{
    UserData::GainGoldShard(15);
    Tap("chest");
    Random::Seed(1);  // a prize without shards
    for (const QQuickItem *target : {static_cast<QQuickItem *>(ConfirmManager::Instance()->LblOK), Find("chest")}) {
        const QPointF place = Stage::I().MiddleOf(target);
        Stage::I().Press(place);
        Stage::I().Release(place);
    }
    Settle();
    EXPECT_EQ(Question(), "");
    EXPECT_EQ(UserData::GoldenShard().Current(), 5);
    EXPECT_TRUE(Shows("take"));
}

TEST_F(TownGiftTest, GiftsAreTakenOneByOneOrAllAtOnce)
{
    ConditionEnableer::SetVisualAll();
    EXPECT_FALSE(Shows("giftsWaiting"));
    const double shards = UserData::GoldenShard().Current(), pieces = UserData::FoD().Current();
    for (const auto &gift : {Gift("a", "GoldShard", "7"), Gift("b", "FoD", "3"), Gift("c", "FoD", "4")})
        UserData::AddGiftIntoBox(gift);
    ConditionEnableer::SetVisualAll();
    Stage::I().Step(2);
    EXPECT_TRUE(Shows("giftsWaiting"));
    Tap("gifts");
    ASSERT_EQ(ExDD2::Instance()->CurrentList.size(), 3);
    Photograph("gifts");
    Tap("select");
    EXPECT_EQ(UserData::GoldenShard().Current(), shards + 7);
    Tap("take");
    ASSERT_EQ(ExDD2::Instance()->CurrentList.size(), 2) << "the box opens again";
    ExDD2::Instance()->DoOnClickBalk();
    Stage::I().Step(3);
    EXPECT_EQ(UserData::FoD().Current(), pieces + 7);
    EXPECT_TRUE(Save().GiftBox.isEmpty());
    EXPECT_TRUE(Message().contains(Gift("", "FoD", "7")->GiftName())) << "the sum of both";
    EXPECT_FALSE(Shows("giftsWaiting"));
}

TEST_F(TownGiftTest, AllThatIsTakenAtOnceAppearsOneAfterTheOther)
{
    for (const auto &gift : {Gift("a", "Soulstone", "12000"), Gift("b", "FoD", "3"), Gift("c", "Soulstone", "500"),
             Gift("d", "Food", "FD000001")})
        UserData::AddGiftIntoBox(gift);
    const auto amounts = [] {
        QStringList seen;
        const QQuickItem *first = Find("message/good");
        for (const QQuickItem *good : first ? first->parentItem()->childItems() : QList<QQuickItem *>())
            if (good->objectName() == "good" && good->scale() > 0.5)
                seen << qobject_cast<Label *>(good->childItems().last())->ReadText();
        return seen.join('|').toStdString();
    };
    Tap("gifts");
    NewSounds();
    Stage::I().Tap(Find("list/balk"));
    std::vector<std::string> seen{amounts()};
    ASSERT_TRUE(Stage::I().StepUntil(
        [&] {
            if (amounts() != seen.back()) seen.push_back(amounts());
            return seen.size() == 4;
        },
        2));
    EXPECT_THAT(seen, testing::ElementsAre("", "12,500", "12,500|3", "12,500|3|"));
    EXPECT_EQ(NewSounds().filter("gold").size(), 1);
    Answer(true);
    TellText("Something else");
    Stage::I().Step(60);
    EXPECT_FALSE(Shows("message/good"));
}

TEST_F(TownGiftTest, AGiftThatCantBeReadHoldsUpNoOther)
{
    const double pieces = UserData::FoD().Current();
    for (const auto &gift : {Gift("a", "FoD", "3"), Gift("b", "FoD", "much"), Gift("c", "FoD", "4")})
        UserData::AddGiftIntoBox(gift);
    Tap("gifts");
    Tap("list/balk");
    EXPECT_EQ(UserData::FoD().Current(), pieces + 7);
    ASSERT_EQ(Save().GiftBox.size(), 1);
    EXPECT_EQ(Save().GiftBox[0]->openkey, "b");
    Answer(true);
    Tap("gifts");
    Tap("select");
    EXPECT_TRUE(Question().contains(L::S("HELP-TWN-GFT-003"))) << Question().toStdString();
    Photograph("gift-unreadable");
    EXPECT_EQ(Save().GiftBox.size(), 1);
}

TEST_F(TownGiftTest, AnEmptyBoxPointsToTheMissions)
{
    Tap("gifts");
    ASSERT_EQ(ExDD2::Instance()->CurrentList.size(), 1);
    EXPECT_EQ(ExDD2::Instance()->CurrentList[0]->DispName, L::S("WORD_MISSION_LIST"));
    EXPECT_FALSE(Shows("list/select"));
}

TEST_F(TownGiftTest, AGiftCodeIsForOnePlayerAndOnce)
{
    const auto put = [](const char *code, const QString &poster, const char *body) {
        DUVManager::S()->SetStock(code, poster, UserData::UserPS(), "Gift", body, 0);
        Stage::I().Step(5);
    };
    put("MINE", UserData::UserID(), R"({"OpenKey":"k","Category":"FoD","Content":"5","Memo":""})");
    put("BROKEN", UserData::UserID(), "{");
    put("TYPO", UserData::UserID(), R"({"OpenKey":"t","Category":"Fod","Content":"2","Memo":""})");
    const double pieces = UserData::FoD().Current();
    const auto enter = [&](const char *code) {
        ControllerTown::Instance()->OnClickGiftCode();
        Stage::I().Step(5);
        Tap("field");
        Stage::I().Type(code);
        Tap("ok");
        Stage::I().Step(20);
    };
    for (const char *wrong : {"NOTHING", "BROKEN"}) {
        enter(wrong);
        EXPECT_TRUE(Question().contains("TWN-GFT-001")) << wrong;
        Tap("cancel");
    }
    enter("MINE");
    Tap("ok");
    EXPECT_EQ(UserData::FoD().Current(), pieces + 5);
    enter("MINE");
    Tap("ok");
    EXPECT_TRUE(Question().contains("TWN-GFT-002"));
    EXPECT_EQ(UserData::FoD().Current(), pieces + 5);
    Tap("cancel");

    enter("TYPO");
    EXPECT_TRUE(Question().contains("TWN-GFT-003"));
    Tap("cancel");
    put("TYPO", UserData::UserID(), R"({"OpenKey":"t","Category":"FoD","Content":"2","Memo":""})");
    enter("TYPO");
    Tap("ok");
    EXPECT_EQ(UserData::FoD().Current(), pieces + 7) << "it waited for its correction";
}

// ---- the way down

TEST_F(TownTest, TheVeryAdventurerOfTheRosterGoesDown)
{
    Arrive();
    auto chara = std::make_shared<StoredCharaData>();
    chara->LastMessage = "Tell my mother";
    Save().Charas.append(chara);

    RemoteConfigManager::S()->Set({{"ClosingVersion", "99999"}});
    ControllerTown::Instance()->OnClickSelectChara(chara);
    EXPECT_EQ(Message(), L::S("TEXT_ERROR_NEW_VERSION"));
    Stage::I().Step(120);
    EXPECT_FALSE(Run::CurrentChara);

    RemoteConfigManager::S()->Set({});
    Arrive();
    ControllerTown::Instance()->OnClickSelectChara(chara);
    ASSERT_TRUE(Stage::I().StepUntil([] { return bool(Run::CurrentChara); }, 5));
    EXPECT_EQ(Run::CurrentChara, chara);
    EXPECT_EQ(chara->LastMessage, "");
    EXPECT_TRUE(UserData::CheckTutorialFinished(1));
    EXPECT_TRUE(UserData::CanSave);
    EXPECT_TRUE(Scenes::I().IsLoading());
}

TEST_F(TownTest, TheGameThatPlaysByItselfGetsThroughAllPages)
{
    UserData::SetFreeValue("ChallengedCount", 35);
    DeployManager::SetIsAutoTest(true);
    Open();
    EXPECT_TRUE(Reach("Idle")) << State().toStdString();
    DeployManager::SetIsAutoTest(false);
}
