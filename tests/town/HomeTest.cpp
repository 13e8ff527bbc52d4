/*
 * Checks the town's home panel: its hints and notices, the doors to the other panels, the menu,
 * and how the square behaves over time and in windows of different shapes. A case sets up the
 * profile or the clock, calls Arrive, and compares what is shown. Much of it is decided on
 * arrival, so cases arrive again after a change to the profile. The doors are followed with Visit
 * and left with Back, and the panel's index tells where that led.
 */
#include "Ambience.h"
#include "ArrivedTown.h"
#include "AudioManager.h"
#include "ExDropdownManager.h"
#include "Masters.h"
#include "GamesPlatform.h"
#include "GrandMenuReminder.h"
#include "QualityHelper.h"
#include "facilities/RoomVisit.h"
#include "Slider.h"

class HomeTest : public ArrivedTown {
protected:
    // Comparable with the values of ControllerTown::PANEL.
    static int Panel() { return ControllerTown::Instance()->Rotater->CurrentIdx; }
    // The places behind the menu's shortcuts, in the order of the items; the menu has to be open.
    static QStringList Recent()
    {
        QStringList names;
        for (QQuickItem *shortcut : SceneObject::Children(SceneObject::FindActive<GrandMenuReminder>()->Object()))
            names.append(shortcut->objectName().remove("recent-"));
        return names;
    }
};

TEST_F(HomeTest, ANewPlayerIsPointedToTheEmptySlotUntilSomebodyHasGoneDown)
{
    Arrive();
    EXPECT_TRUE(Shows("firstHint") && Shows("newAdventurer"));
    Stage::I().Step(240);
    Photograph("home");
    UserData::FinishedTutorial(1);
    Arrive();
    EXPECT_FALSE(Shows("firstHint"));
}

TEST_F(HomeTest, TheFirstRunsRewardsArePointedToUntilTheBoxWasOpened)
{
    // Arrives with the given number of finished runs and tells whether the hint is there.
    const auto arriveAfter = [](int runs) {
        UserData::AnalyticsSetValue(UserData::ANALYTICS_KEY::PLAYNUM, runs);
        Arrive();
        return Shows("giftsHint");
    };
    UserData::FinishedTutorial(1);
    UserData::AddGiftIntoBox(std::make_shared<GiftData>(GiftData{"a", "FoD", "3", ""}));
    EXPECT_FALSE(arriveAfter(0));
    // Opening the box before the first run must not use up the hint, which is still due after it.
    Tap("gifts");  // there is nothing from below yet
    Back();
    EXPECT_TRUE(arriveAfter(1));
    EXPECT_TRUE(arriveAfter(3));
    Tap("gifts");
    Back();
    EXPECT_FALSE(Shows("giftsHint"));
    EXPECT_FALSE(arriveAfter(3)) << "though gifts wait";
    // Opening the box had set this key. Without it the hint is back, but only for one to three
    // runs.
    UserData::RemoveStrKey("Tutorial-4");
    EXPECT_TRUE(arriveAfter(3));
    EXPECT_FALSE(arriveAfter(4)) << "a save from before there was a hint";
}

TEST_F(HomeTest, TheWayToTheGiftsCoversNothing)
{
    UserData::FinishedTutorial(1);
    UserData::AnalyticsAddValue(UserData::ANALYTICS_KEY::PLAYNUM, 1);
    UserData::AddGiftIntoBox(std::make_shared<GiftData>(GiftData{"a", "FoD", "3", ""}));
    const auto place = [](const char *path) {
        const QQuickItem *item = Find(path);
        return item->mapRectToScene(item->boundingRect());
    };
    // The roster grows by one after each round, so the layout is measured with nobody up to three
    // adventurers.
    for (int waiting = 0; waiting < 4; ++waiting) {
        Arrive();
        for (const char *part : {"square/shop", "square/lab", "gifts"}) {
            EXPECT_FALSE(place("roster").intersects(place(part))) << waiting << part;
            EXPECT_FALSE(place("giftsHint").intersects(place(part))) << waiting << part;
        }
        EXPECT_FALSE(place("giftsHint").intersects(place("roster"))) << waiting;
        // The hint has room beside none or one; from two on it is gone, and its empty rectangle
        // meets nothing.
        EXPECT_EQ(place("giftsHint").isEmpty(), waiting >= 2);
        // The roster fits without scrolling.
        EXPECT_LE(Find("roster")->property("contentHeight").toReal(), Find("roster")->height()) << waiting;
        const auto adventurer = std::make_shared<StoredCharaData>();
        adventurer->Init("Agnes", "JB000001", "", "", "");
        UserData::AddNewChara(adventurer);
    }
}

TEST_F(HomeTest, ItTellsWhenMoreSoulstonesAreFound)
{
    const auto notice = [](const char *day) {
        // The days are given in Japan time, nine hours ahead of UTC.
        FreshMachine::Utc = DateTime::Parse(day)->AddHours(-9).ToUnix();  // from Japan time
        Arrive();
        return qobject_cast<Label *>(Find("notice"))->Text().toStdString();
    };
    EXPECT_EQ(notice("2026/12/27 12:00:00"), "Soulstones +50%\n@17hour") << "a Sunday";
    Photograph("home-sunday");
    // The day changes at five in the morning there: from noon that is 12 + 5 = 17 hours, as the
    // notice said. It then has to vanish without a new arrival.
    FreshMachine::Utc = FreshMachine::Utc + 17 * 3600;
    EXPECT_TRUE(Stage::I().StepUntil([] { return qobject_cast<Label *>(Find("notice"))->Text().isEmpty(); }, 11))
        << "the game was left open";
    EXPECT_EQ(notice("2026/12/28 12:00:00"), "");
    EXPECT_EQ(notice("2028/10/29 12:00:00"), "Soulstones +100%\n@4day") << "All Souls' week, and a Sunday in it";
}

TEST_F(HomeTest, WhatIsOwnedEndsWithTheSignInWhileThereIsOne)
{
    Arrive();
    Tap("currencies");
    Photograph("signed-in");
    Tap("connected");
    EXPECT_EQ(RoomVisit::Toast(), L::S("TEXT_ALERT_ALREADY_LOGIN"));
    Back();
    // Signed out, the list of what is owned must still open, just without the entry for the
    // account.
    GamesPlatform::SetAuthenticated(false);
    Tap("currencies");
    EXPECT_TRUE(Shows("currencyList") && !Shows("connected"));
}

TEST_F(HomeTest, EveryDoorLeadsToItsPanelAndTheBackKeyHome)
{
    using enum ControllerTown::PANEL;
    const std::pair<const char *, int> doors[] = {{"newAdventurer", CREATION}, {"lab", LAB}, {"season", SEASON},
        {"versus", VERSUS_HOME}, {"rankings", RANKINGS}, {"encyclopedia", ENCYCLOPEDIA}, {"statistics", STATISTICS},
        {"adventureLog", ADVENTURE_LOG}, {"square/jail", JAIL}, {"square/contracts", CONTRACTS},
        {"square/union", UNION}, {"square/hunt", HUNT}, {"square/shop", SHOP}, {"bargains", SHOP}, {"amuletBox", HUNT},
        {"contractBox", HUNT}, {"soulstones", SOULSTONES}};
    Arrive();
    for (const auto &[door, panel] : doors) {
        Visit(door);
        if (Shows("dropdown")) Tap(ExDropdownManager::Instance()->Grid->GridRows.value(0));  // which shop
        Settle();
        EXPECT_EQ(Panel(), panel) << door;
        EXPECT_FALSE(Shows("grandMenu") || Shows("square/jail")) << door;
        // A first visit may explain the panel. Back must then close only the explanation and leave
        // the panel open.
        if (!(Question() + Message()).isEmpty()) {  // a first visit's
            Back();
            Settle();
            ASSERT_EQ(Question() + Message(), "") << door;
            ASSERT_EQ(Panel(), panel) << door;
        }
        Back();
        Settle();
        // An ASSERT, since the next door can be found only from home.
        ASSERT_EQ(Panel(), HOME) << door;
        // A price shown in a panel must not outlast it.
        EXPECT_EQ(UserData::TempPayingSoulstone, 0) << door;
    }
}

TEST_F(HomeTest, OutsideTheTownItsDoorsLeadNowhere)
{
    // No scene was opened here, so there is no town to visit and the call has to say so.
    EXPECT_FALSE(ControllerTown::Visit(&ControllerTown::OnClickLab));
}

TEST_F(HomeTest, NoMissionsTaskIsEmptyOrBreaksOff)
{
    Arrive();
    for (const ExMasterData *mission : Masters::GetAll("mission")) {
        const QString task = mission->GetMissionDesc().trimmed();
        // A brace that is left over means a placeholder that got no value.
        EXPECT_FALSE(task.isEmpty() || task.endsWith(':') || task.contains('{'))
            << qPrintable(mission->ID + ' ' + task);
    }
}

TEST_F(HomeTest, TheMenuRemembersTheLastThreePlacesOverARestart)
{
    Arrive();
    for (const char *place : {"rankings", "encyclopedia", "statistics", "adventureLog", "encyclopedia"}) {
        Visit(place);
        Back();
        Settle();
    }
    Arrive();
    Tap("menu");
    // After four visits the newest three are listed, newest first, and the rankings have dropped
    // out. The fifth goes to a place already listed and moves nothing.
    EXPECT_EQ(Recent(), (QStringList{"adventureLog", "statistics", "encyclopedia"}));
    Photograph("menu");
    Tap("recent-statistics");
    EXPECT_TRUE(Shows("statisticsPanel"));
    EXPECT_FALSE(Shows("grandMenu"));
}

TEST_F(HomeTest, TheSeasonAndTheNewsBringButtonsToTheMenu)
{
    Arrive();
    Visit("howToPlay");
    EXPECT_TRUE(Shows("document"));
    Back();
    Visit("menuSeason");
    EXPECT_EQ(Panel(), ControllerTown::SEASON);
    EXPECT_FALSE(Shows("grandMenu"));
}

TEST_F(HomeTest, TheMenusSlidersSetAndFollowTheVolumes)
{
    Arrive();
    AudioManager::SetSEVolume(0.25);
    AudioManager::SetBGMVolume(1);
    Tap("menu");
    EXPECT_EQ(qobject_cast<Slider *>(Find("grandMenu/sounds"))->Value(), 0.25);
    // A tap hits the middle of the slider, hence half the volume, give or take a little for the
    // handle. The other volume must stay.
    Tap("grandMenu/music");
    EXPECT_NEAR(AudioManager::BGMVolume(), 0.5, 0.02);
    EXPECT_EQ(AudioManager::SEVolume(), 0.25);
}

TEST_F(HomeTest, TheSquareSlowsDownWhenLeftAloneAndRestsUnderTheMenu)
{
    Arrive();
    int ticks = 0;
    QObject listener;
    // The listener is declared after the counter and so goes first, which ends the connection
    // before the counter is gone.
    QObject::connect(SceneObject::FindActive<Ambience>(), &Ambience::ticked, &listener, [&] { ++ticks; });
    const auto inASecond = [&] {
        ticks = 0;
        Stage::I().Step(60);
        return ticks;
    };
    Tap("menu");
    EXPECT_EQ(inASecond(), 0);
    Tap("grandMenu/close");
    EXPECT_GE(inASecond(), 15);
    Preferences::Set(QualityHelper::Key, 1);
    EXPECT_EQ(inASecond(), 0) << "with light graphics";
    Preferences::Set(QualityHelper::Key, 0);
    EXPECT_GE(inASecond(), 15);
    // Twelve seconds without a touch, at 60 steps a second, bring the square to rest.
    Stage::I().Step(720);
    EXPECT_EQ(inASecond(), 0);
}

TEST_F(HomeTest, SquareRosterAndBannerFollowTheWindow)
{
    Arrive();
    // One upright window and one lying, as the layout has to follow both.
    for (const QSize size : {QSize(450, 975), QSize(1200, 700)}) {
        Stage::I().Window()->resize(size);
        Settle();
        const QQuickItem *canvas = Stage::I().Canvas(), *banner = Find("banner");
        for (const char *part : {"square", "roster", "banner"})
            EXPECT_NEAR(Stage::I().MiddleOf(Find(part)).x(), canvas->width() / 2, 1) << part;
        // The banner's middle lies half its height above the lower edge, so it stands right on it.
        EXPECT_NEAR(Stage::I().MiddleOf(banner).y(), canvas->height() - banner->height() / 2, 1);
    }
}
