#include "BrackwellInitializer.h"
#include "ConfirmManager.h"
#include "Frame.h"
#include "Label.h"
#include "LiveRun.h"
#include "PP.h"
#include "RunFacts.h"
#include "ToastManager.h"

// The steps of a run on their screen: real taps, real waits.
class Steps : public LiveRun {
protected:
    void SetUp() override
    {
        LiveRun::SetUp();
        MeetEnemy();
    }
    static void MeetFloorBoss()
    {
        const auto isFloorBoss = [](const ExMasterData *row) { return row->BossFlg() == 1; };
        Chara().SetCurrentEnemyBattlerCommon(Masters::GetOneByCond("enemy", isFloorBoss), 1, 0, true);
        Chara().AfterSetEnemyBattleInit();
        Chara().CurrentRoom->ClearEvents();
        Chara().InsertRecentEvent(Run::ROOM_TYPE_BOSS);
    }
    static void TapSkill(int place) { Stage::I().Tap(Stage::I().Find("skills")->childItems().at(place)); }
    static bool HasTurn() { return State() == "SelectPAct" && Run::WaitOperation; }
    static bool IsOver()
    {
        return State() == "SelectRoom" || State() == "RoomEvent";
    }  // what the enemy left comes first
    static bool NextTurn()
    {
        return Stage::I().StepUntil([] { return HasTurn() || IsOver(); });
    }
    static bool IsInBattle() { return PP::Get(Run::PLAYER_PREFS_KEY_IN_BATTLE + Chara().OpenKey); }
};

TEST_F(Steps, AFightIsWonByTapsAndTheRunGoesOn)
{
    Enter("SelectPAct");
    EXPECT_TRUE(IsInBattle());
    Foe().SetHP(1);
    for (int turn = 0; turn < 30 && !IsOver(); ++turn) {
        TapSkill(0);
        ASSERT_TRUE(NextTurn()) << State().toStdString();
    }
    EXPECT_TRUE(IsOver()) << State().toStdString();
    EXPECT_FALSE(Chara().CurrentEnemyBattler);
    EXPECT_FALSE(IsInBattle());
    EXPECT_GT(Chara().CurrentScore, 0);
}

TEST_F(Steps, AnEnemyComesOnceItsRoomHasBeenExplained)
{
    const auto isThere = [] { return BattleManager::Instance()->EnemyBattlerVisual->Object()->isVisible(); };
    Chara().CurrentEnemyBattler.reset();
    Chara().CurrentRoom->ClearEvents();
    Chara().CurrentRoom->SetRoomState(Run::ROOM_STATE_TORCH);  // nobody strikes first there
    Chara().InsertRecentEvent(Run::ROOM_TYPE_BATTLE_BY_MASTER);
    Enter("BattleOpening");
    Stage::I().Step(120);
    EXPECT_EQ(State(), "BattleOpening");
    EXPECT_FALSE(isThere());
    Stage::I().Tap(Find("message/ok"));
    ASSERT_TRUE(Stage::I().StepUntil(isThere, 0.1));
    Stage::I().Step(15);
    EXPECT_EQ(State(), "BattleOpening") << "it is seen before it can strike";
    for (int taps = 0; taps < 6; ++taps, Stage::I().Step(2)) TapSkill(0);  // the thumb taps on
    EXPECT_TRUE(HasTurn());
    Settle();
    TapSkill(0);
    EXPECT_FALSE(HasTurn());
}

TEST_F(Steps, AHuntPaysTokensForItsTenthFloor)
{
    UserData::SetClearedFloorMax(10);
    UserData::ResetWeeklyMissions();
    Chara().ThisDungeonTypes = Hero().ThisDungeonTypes = int(Masters::GetByID("DG900001")->Order());
    Chara().CurrentFloor = 9;
    MeetFloorBoss();
    Enter("SelectPAct");
    Foe().SetHP(0);
    TapSkill(0);
    ASSERT_TRUE(Stage::I().StepUntil(IsOver)) << State().toStdString();
    EXPECT_EQ(Chara().CurrentFloor, 10);
    EXPECT_TRUE(std::ranges::any_of(Save().GiftBox, [](const auto &gift) { return gift->category == "FC000001"; }));
    Main().OpenGlobalMenu();
    Settle();
    Tap("menuMissions");
    Photograph("missions-hunt");
}

TEST_F(Steps, WhoDiesWithABossIsNotBroughtBackByWhatElseItsRoomHolds)
{
    Chara().AddSpreadCurseValue("FSP00026", 1);  // Till Death
    Chara().CurrentRoom->ClearEvents();
    Chara().InsertRecentEvent(Run::ROOM_TYPE_BOSS);
    Enter("SelectPAct");
    Foe().SetHP(0);
    Hero().SetExp(Hero().NeedExpNext());
    TapSkill(0);
    ASSERT_TRUE(Stage::I().StepUntil([] { return State() == "BattleEnd" && !IsInBattle(); })) << "settled";
    EXPECT_GT(Hero().Level(), 1);
    Stage::I().Step(60);
    EXPECT_FALSE(Shows("newLevel")) << "the dead aren't congratulated";
    Chara().CurrentRoom->ClearEvents();
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    Chara().CurrentRoom->Recent()->Body = "ES000140";  // spikes
    for (const int number : {Run::ROOM_EVENT_TYPE_REST, Run::ROOM_EVENT_TYPE_HEAL})
        Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CLASSIC, number);
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    for (int taps = 0; taps < 5; ++taps) {
        EXPECT_TRUE(Hero().IsDead()) << taps;
        Tap(Shows("answerYes") ? "answerYes" : "answerNo");
    }
    EXPECT_TRUE(Reach("GameOver"));
}

TEST_F(Steps, WhoFellTogetherWithTheEnemyLiesOnTheirFloor)
{
    Chara().CurrentFloor = 4;
    Hero().SetHP(0), Foe().SetHP(0);
    Enter("GameOver");
    EXPECT_EQ(SceneObject::FindActive<RunFacts>()->property("floor"), 4);
}

TEST_F(Steps, AnEnemyThatFallsTogetherWithTheAdventurerLeaves)
{
    Enter("SelectPAct");
    Hero().SetHP(0), Foe().SetHP(0);
    TapSkill(0);
    ASSERT_TRUE(Reach("BattleEnd"));
    Stage::I().Step(70);
    EXPECT_EQ(BattleManager::Instance()->EnemyBattlerVisual->ImgBattler->Color().alpha(), 0);
}

TEST_F(Steps, ANewLevelCanBeReadAtAnySpeedAndIsGoneBeforeWhatComesNext)
{
    const auto clarity = [] {
        const QQuickItem *news = Find("newLevel"), *cover = Find("fade");
        double part = news ? 1 - (cover ? cover->property("color").value<QColor>().alphaF() : 0) : 0;
        for (; news; news = news->parentItem()) part *= news->opacity();
        return part;
    };
    const struct {
        const char *Pace;
        int Levels;
        void (*Begin)();
    } rows[] = {
        {"as it comes", 1, [] {}},
        {"held", 3, [] { Stage::I().Press(QPointF(1, 400)); }},
        {"always double", 1, [] { UserData::SetStrKey(UserData::KEY_SAVE_FLG_BATTLE_SPEED_ALWAYS); }},
        {"by itself", 1, [] { BrackwellInitializer::UseAutoTest = true, ServerTimeManager::ResetTotalTimeScale(); }},
    };
    for (const auto &[pace, levels, begin] : rows) {
        SCOPED_TRACE(pace);
        Chara().CurrentRoom->ClearEvents();
        MeetEnemy();
        Enter("SelectPAct");
        const int before = Hero().Level();
        Hero().SetLevel(before + levels - 1);
        Hero().SetExp(Hero().NeedExpNext());
        Hero().SetLevel(before);
        Foe().SetHP(0);
        TapSkill(0);
        begin();
        ASSERT_TRUE(Reach("BattleEnd"));
        int clear = 0;
        QString told;
        for (; State() == "BattleEnd"; Stage::I().Step())
            if (clarity() > 0.8) ++clear, told = qobject_cast<Label *>(Find("newLevel"))->ReadText();
        EXPECT_GE(clear * Stage::FrameLength, 1) << "seconds";
        EXPECT_EQ(told, QString("Lv%1 → Lv%2").arg(before).arg(before + levels));
        for (int frame = 0; frame < 180; ++frame, Stage::I().Step())
            ASSERT_TRUE(State() == "BattleEnd" || !Shows("newLevel")) << State().toStdString();
        Stage::I().Release(QPointF(1, 400));
    }
}

TEST_F(Steps, WhatAVictoryCompletesIsToldAfterANewLevel)
{
    MeetFloorBoss();
    Enter("SelectPAct");
    Hero().SetExp(Hero().NeedExpNext());
    Foe().SetHP(0);
    TapSkill(0);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("newLevel"); }));
    Stage::I().Press(QPointF(1, 400));  // double speed from here on
    for (int frame = 0; frame < 90; ++frame, Stage::I().Step()) ASSERT_FALSE(Shows("toast")) << frame;
    Stage::I().Release(QPointF(1, 400));
    EXPECT_TRUE(Stage::I().StepUntil([] { return Shows("toast"); }, 3));
}

TEST_F(Steps, NoCompletedMissionCoversWhatAFightIsReadAndLeftBy)
{
    Enter("SelectPAct");
    const QQuickItem *toast = ToastManager::Instance()->LblBody->parentItem();
    const auto place = [](const QQuickItem *item) {
        return item->parentItem()->mapRectToScene(QRectF(item->position(), item->size()));
    };
    QSet<QString> told;
    for (const char *language : {"English", "Japanese"}) {
        GameLanguage::Choose(language);
        LangManager().InitLang();
        for (const ExMasterData *mission : Masters::GetAll("mission")) {
            const QString text = L::CLZ("[Completed!] ", "FB0", 20) + mission->GetMissionDesc();
            if (told.contains(text)) continue;
            told.insert(text);
            ToastManager::AddBody(text);
            Stage::I().Step();
            for (const char *thing : {"whisper", "menu", "currencies"})
                EXPECT_FALSE(place(toast).intersects(place(Find(thing)))) << thing << " " << text.toStdString();
            ToastManager::OpenDialog();
        }
    }
}

TEST_F(Steps, TheMenuLeadsOutOfAFight)
{
    Enter("SelectPAct");
    Hero().AddFoodParam("Decisivebattle", 1);  // whose skills offer no escape
    Hero().SetCurrentParamList();
    Hero().SetMaxHP(1e6), Hero().SetHP(1e6);
    Chara().CurrentScore = 1000;
    Tap("menu");
    Tap("menuEscape");
    EXPECT_TRUE(ConfirmManager::Instance()->LblBody->Text().contains("tenth of the score"));
    Settle();
    ConfirmManager::Instance()->CloseDialog(true);
    ASSERT_TRUE(Stage::I().StepUntil(IsOver)) << State().toStdString();
    EXPECT_FALSE(Chara().CurrentEnemyBattler);
    EXPECT_EQ(UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::KILLTOTAL), 0);
    EXPECT_EQ(Chara().CurrentScore, 900);
}

TEST_F(Steps, AMenuAskedForWhileAFightEndsOpensBeforeTheNext)
{
    const auto endFight = [](StoredBattlerData &loser) {
        loser.SetHP(0);
        TapSkill(0);
        ASSERT_TRUE(Reach("BattleEnd"));
        Stage::I().Tap(Find("menu"));
        EXPECT_FALSE(Shows("runMenu"));
    };
    for (const bool findsSomething : {false, true}) {
        Chara().CurrentRoom->ClearEvents();
        MeetEnemy();
        if (findsSomething) Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
        Enter("SelectPAct");
        endFight(Foe());
        ASSERT_TRUE(Reach(findsSomething ? "RoomEvent" : "SelectRoom"));
        Settle();
        EXPECT_TRUE(Shows("runMenu"));
        Tap("menuClose");
    }
    Chara().CurrentRoom->ClearEvents();
    MeetEnemy();
    Enter("SelectPAct");
    endFight(Hero());
    ASSERT_TRUE(Reach("GameOver"));
    EXPECT_FALSE(Shows("runMenu") || ControllerMain::OpeningMenu) << "the next adventurer's fight";
}

TEST_F(Steps, TheMenuTellsWhatForbidsAnEscape)
{
    Enter("SelectPAct");
    Chara().AddSpreadCurseValue("FSP00067", 1);
    Tap("menu");
    Tap("menuEscape");
    EXPECT_TRUE(HasTurn() && Question().isEmpty());
    EXPECT_TRUE(Stage::I().StepUntil([] { return ToastManager::Instance()->LblBody->Text().contains("No Way Back"); }));
    Photograph("no-escape");

    Hero().AddNewParamAbsolute("Runaway", 1, 3);
    Hero().SetCurrentParamList();
    Tap("menu");
    Tap("menuEscape");
    EXPECT_TRUE(Stage::I().StepUntil(IsOver)) << "an escape that has begun goes on";
}

TEST_F(Steps, LookingInAtTheTownDuringAFightCostsNothing)
{
    Enter("SelectPAct");
    Chara().CurrentScore = 1000;
    Tap("menu");
    Tap("menuTown");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "town"; }));
    UserData::AfterLoadOrInit();  // the next start
    EXPECT_EQ(Save().Charas.first()->CurrentScore, 1000);
    EXPECT_TRUE(Save().Charas.first()->CurrentEnemyBattler);
}

TEST_F(Steps, AnAnswerOutOfTurnOrGivenTwiceCountsForNothing)
{
    Enter("SelectPAct");
    ControllerMainv3 &steps = *ControllerMainv3::Instance();
    Hero().LastUsedSkill = Hero().Skills.first();
    steps.OnDoneSelectPAct();
    steps.OnDoneSelectPAct();
    ASSERT_TRUE(Reach("DoPAct"));
    const auto used = Hero().LastUsedSkill;
    steps.OnDoneSelectPAct();
    steps.OnSelectEscape();
    Stage::I().Step();
    EXPECT_EQ(State(), "DoPAct");
    EXPECT_EQ(Hero().LastUsedSkill, used);
}

TEST_F(Steps, WhoHasSpentEverySkillFightsOnWithTheJobsFirstAttack)
{
    Enter("SelectPAct");
    Foe().SetMaxHP(1e6), Foe().SetHP(1e6), Hero().SetMaxHP(1e6), Hero().SetHP(1e6);
    Hero().Skills.first()->SkillID = "SK009044";  // Settle in Full
    Hero().JobID = "JB000115";                    // who begins with a bandage
    TapSkill(0);
    ASSERT_TRUE(NextTurn());
    Settle();
    ASSERT_EQ(Hero().Skills.size(), 1);
    EXPECT_EQ(Hero().Skills.first()->SkillID, "SK000131");
    const double before = Foe().HP();
    for (int blow = 0; blow < 10 && Foe().HP() == before; ++blow) {
        TapSkill(0);
        ASSERT_TRUE(NextTurn());
    }
    EXPECT_LT(Foe().HP(), before);
}

TEST_F(Steps, ASkillTappedAheadOfTimeIsUsedWhenItsTurnComes)
{
    Enter("SelectPAct");
    Hero().SetHP(1e6), Hero().SetMaxHP(1e6), Foe().SetHP(1e6), Foe().SetMaxHP(1e6);
    TapSkill(0);
    ASSERT_TRUE(Reach("DoEAct"));
    Run::TempSelectedSkill = Hero().Skills.at(1);
    const auto planned = Run::TempSelectedSkill;
    ASSERT_TRUE(Reach("DoPAct"));
    EXPECT_EQ(Hero().LastUsedSkill, planned);
}

TEST_F(Steps, AnEscapeThatHadSucceededBeforeALoadCostsItsTenthOnce)
{
    Chara().CurrentScore = 1000;
    Hero().SetSuccessRunaway(true);
    Enter("SelectRoom");
    EXPECT_EQ(Chara().CurrentScore, 900);
    EXPECT_FALSE(Chara().CurrentEnemyBattler);
}

TEST_F(Steps, AFightSavedAfterItsSettlementIsNotSettledAgain)
{
    for (const bool escapes : {false, true}) {
        Chara().CurrentRoom->ClearEvents();
        MeetEnemy();
        Chara().CurrentScore = 1000;
        if (escapes) {
            Hero().SetSuccessRunaway(true);
            Scenes::I().Load("main");
        } else {
            Enter("SelectPAct");
            Foe().SetHP(0);
            TapSkill(0);
        }
        ASSERT_TRUE(Reach("BattleEnd"));
        ASSERT_TRUE(Stage::I().StepUntil([] { return !IsInBattle(); })) << "settled";
        const auto saved = Json::DeepCopy(Chara());
        ASSERT_TRUE(saved->CurrentEnemyBattler);
        const double score = saved->CurrentScore, exp = Hero().Exp();
        ASSERT_TRUE(Stage::I().StepUntil(IsOver));
        Settle();

        Run::CurrentChara = saved;
        Scenes::I().Load("main");
        ASSERT_TRUE(Reach("PreparingScreen"));
        ASSERT_TRUE(Stage::I().StepUntil(IsOver));
        EXPECT_FALSE(Chara().CurrentEnemyBattler);
        EXPECT_EQ(Chara().CurrentScore, score) << escapes;
        EXPECT_EQ(Hero().Exp(), exp) << escapes;
        Settle();
    }
}

TEST_F(Steps, AFightLoadedBetweenTwoActionsGoesOnAsItWas)
{
    Enter("SelectPAct");
    Foe().SetMaxHP(1e6), Foe().SetHP(1e6), Hero().SetHP(500);
    TapSkill(0);
    ASSERT_TRUE(NextTurn());
    Settle();
    const auto picture = [] {
        QStringList values = {QString::number(Foe().HP()), QString::number(Hero().HP()),
            QString::number(Foe().ActOrder()), QString::number(Hero().ActOrder())};
        for (const auto *fighter : {&Hero(), &Foe()})
            for (const auto &skill : fighter->Skills)
                values.append(skill->SkillID + " " + QString::number(skill->LastCooldown));
        const auto next = Foe().NextUsingSkill();
        values.append(next ? next->SkillID : "-");
        return values;
    };
    const QStringList before = picture();
    Run::CurrentChara = Json::DeepCopy(Chara());
    Enter("SelectPAct");
    EXPECT_EQ(picture(), before);
}

TEST_F(Steps, DeathEndsTheRunAndLeadsToTheTown)
{
    Enter("SelectPAct");
    const QString key = Chara().OpenKey;
    Hero().SetHP(0);
    TapSkill(0);
    ASSERT_TRUE(Reach("GameOver"));
    Settle();
    EXPECT_TRUE(Shows("revive"));
    Tap("closeRun");
    Stage::I().Step(5);
    if (Shows("comment")) Tap("wordsSend");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "town"; }));
    for (const auto &chara : Save().Charas) EXPECT_NE(chara->OpenKey, key);
}

TEST_F(Steps, ARevivalBringsTheAdventurerBackIntoNewRooms)
{
    UserData::GainFreeRebirthPoss(1);
    Chara().CurrentScore = 1000;
    Enter("SelectPAct");
    Hero().SetHP(0);
    TapSkill(0);
    ASSERT_TRUE(Reach("GameOver"));
    Settle();
    UserData::AfterLoadOrInit();  // the next start
    EXPECT_EQ(Chara().CurrentScore, 1000) << "a fall costs no more, however often the game is started";
    for (const bool agrees : {false, true}) {
        Tap("revive");
        Settle();
        EXPECT_EQ(UserData::NumFreeRebirthPoss(), 1);
        ConfirmManager::Instance()->CloseDialog(agrees);
        Settle();
        EXPECT_EQ(Hero().IsDead(), !agrees);
    }
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectRoom")) << State().toStdString();
    EXPECT_EQ(Hero().HP(), Hero().MaxHP());
    UserData::AfterLoadOrInit();
    EXPECT_EQ(Chara().CurrentScore, 750);
    EXPECT_EQ(UserData::NumFreeRebirthPoss(), 0);
    EXPECT_FALSE(Chara().CanRegisterScore);
}

TEST_F(Steps, AFallDarkensTheFightAndWhoComesBackFightsInFullLight)
{
    const auto light = [] {  // on the first skill
        const QImage picture = Stage::I().Picture().copy(20, 450, 400, 50);
        return picture.scaled(1, 1, Qt::IgnoreAspectRatio, Qt::SmoothTransformation).pixelColor(0, 0).lightnessF();
    };
    const auto numbers = [] {
        return BattleManager::Instance()->PlayerBattlerVisual->PopupTarget->childItems().size();
    };
    UserData::GainFreeRebirthPoss(1);
    Enter("SelectPAct");
    const double before = light();
    Hero().TakeDamage(1e6, true, "");
    TapSkill(0);
    ASSERT_TRUE(Reach("BattleEnd"));
    Stage::I().Step(110);
    EXPECT_LT(light(), before / 2);
    EXPECT_EQ(numbers(), 1) << "the last one can still be read";
    TapSkill(1);
    EXPECT_FALSE(Run::TempSelectedSkill) << "the dead plan nothing";
    ASSERT_TRUE(Reach("GameOver"));
    Settle();

    Tap("revive");
    ConfirmManager::Instance()->CloseDialog(true);
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    Chara().CurrentRoom->ClearEvents();
    MeetEnemy();
    ControllerMainv3::Instance()->OnDoneRoomEvent();
    ASSERT_TRUE(Stage::I().StepUntil(HasTurn));
    Stage::I().Step(2);
    EXPECT_GT(light(), 0.9 * before) << "at once";
    EXPECT_EQ(numbers(), 0);
    Settle();
    TapSkill(0);
    EXPECT_FALSE(HasTurn());
}

// Random answers everywhere; no state may hold the run for long.
TEST_F(Steps, ALongRunPlaysByItself)
{
    DeployManager::SetIsAutoTest(true);
    int rooms = 0;
    for (int run = 0; run < 3; ++run) {
        Scenes::I().Load("main");
        ASSERT_TRUE(Reach("PreparingScreen"));
        while (Scenes::I().Current() == "main" && Chara().ProgressSum < 25) {
            const auto visit = ControllerMainv3::Instance()->ThisFSM->CurrentEntry();
            ASSERT_TRUE(Stage::I().StepUntil(
                [&] {
                    return !ControllerMainv3::Instance()
                        || ControllerMainv3::Instance()->ThisFSM->CurrentEntry() != visit;
                },
                120))
                << State().toStdString() << " " << Chara().NewRecentRoomType().toStdString() << " panel "
                << Main().Rotater->CurrentIdx;
        }
        rooms += Chara().ProgressSum;
        Scenes::I().Load("town");  // only there can adventurers change places
        ASSERT_TRUE(Stage::I().StepUntil([] { return !ControllerMainv3::Instance(); }, 30));
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Chara().Init("Agnes", "JB000001", "", "", "");
    }
    EXPECT_GT(rooms, 20);
    DeployManager::SetIsAutoTest(false);
}

TEST_F(Steps, WhoIsGivenUpIsDeadAlsoForTheTown)
{
    Enter("SelectPAct");
    const auto leaveBy = [](const char *entry) {
        Tap("menu");
        Tap(entry);
        Answer(true);
    };
    leaveBy("menuGiveUp");
    ASSERT_TRUE(Reach("GameOver"));
    Settle();
    leaveBy("menuTown");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "town"; }));
    ASSERT_EQ(Save().Charas.size(), 1);
    EXPECT_TRUE(Save().Charas.first()->CharaBattler->IsDead());
    Enter("GameOver");
}
