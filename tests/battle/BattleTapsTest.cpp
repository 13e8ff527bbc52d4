#include "BattleSteps.h"
#include "Button.h"
#include "ConfirmManager.h"
#include "ControllerMainv3.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "GridExDropdownRow.h"
#include "L.h"
#include "Preferences.h"
#include "Scenes.h"
#include "ScreenTest.h"

// The fight as a player plays it, in the dungeon's own scene: Strike is ready, Guard rests.
class BattleTapsTest : public FightTest {
protected:
    BattleManager *battle = nullptr;
    StoredBattlerData::HeldSkill strike, guard;

    void SetUp() override
    {
        Stage::I().Open({.Headless = true});
        FightTest::SetUp();
        for (const char *table : {"import-prepared", "import-lang"}) TermStore::I().Import(ContentStore::Text(table));
        AssetBundleManager::Instance()->BundlesPrepared = true;
        Run::IsTestRunner = Run::WaitOperation = false;
        strike = Hold(hero, "SK000001");
        guard = Hold(hero, "SK000002", 9);
        Hold(foe, "SK000001");
        for (const Fighter &fighter : {hero, foe}) {
            Give(fighter, "MaxHP", 5000);
            fighter->SetMaxHP(5000);
            fighter->SetHP(5000);
        }
        Scenes::I().Load("main");
        ASSERT_TRUE(WaitForTurn());
        battle = BattleManager::Instance();
    }
    void TearDown() override
    {
        FightTest::TearDown();
        Stage::I().Close();
        Preferences::DeleteAll();
        TermStore::I().Reset();
    }

    static bool WaitForTurn()
    {
        return Stage::I().StepUntil([] { return Run::WaitOperation && Stage::I().Find("skills"); }, 30)
            && (Stage::I().Step(30), true);
    }
    static QQuickItem *RowOf(const UsingSkillListManager *list, const StoredBattlerData::HeldSkill &skill)
    {
        for (const auto &row : list->GridRows)
            if (SceneObject::Get<GridUsableSkillRow>(row)->ThisData->Skill == skill) return row;
        return nullptr;
    }
    void Tap(const StoredBattlerData::HeldSkill &skill) { Stage::I().Tap(RowOf(battle->SkillList, skill)); }
    template<class Dialog> static bool IsOpen() { return SceneObject::IsActive(Dialog::Instance()->GOPanel); }
    static void Answer(const char *button)
    {
        Stage::I().Tap(Stage::I().Find(button));
        Stage::I().Step(3);
    }
};

TEST_F(BattleTapsTest, AReadySkillIsTheTurn)
{
    Tap(strike);
    EXPECT_FALSE(Run::WaitOperation);
    EXPECT_EQ(hero->LastUsedSkill, strike);
    ASSERT_TRUE(WaitForTurn()) << "the enemy has acted, too";
    EXPECT_EQ(guard->LastCooldown, 8);
}

TEST_F(BattleTapsTest, ATapThatRollsIsStillATapAndASwipeShowsTheEscape)
{
    const auto drag = [this](QPointF way) {
        const QPointF from = Stage::I().MiddleOf(RowOf(battle->SkillList, strike));
        Stage::I().Press(from);
        for (const double part : {0.2, 0.4, 0.6, 0.8, 1.0}) {
            Stage::I().Step();
            Stage::I().MoveTo(from + part * way);
        }
        Stage::I().Release(from + way);
        return !Run::WaitOperation;
    };
    for (const QPointF roll : {QPointF(0, 20), QPointF(0, -20), QPointF(20, 0), QPointF(-14, 14)}) {
        EXPECT_TRUE(drag(roll)) << roll.x() << ", " << roll.y();
        ASSERT_TRUE(WaitForTurn());
    }
    EXPECT_FALSE(drag({200, 0}));
    drag({200, 0});
    EXPECT_LT(battle->SnapRun->Horizontal(), 1);
}

TEST_F(BattleTapsTest, ARestingSkillOnlyTells)
{
    Tap(guard);
    EXPECT_TRUE(IsOpen<DialogManager>());
    Answer("ok");
    EXPECT_FALSE(IsOpen<DialogManager>());
    EXPECT_TRUE(Run::WaitOperation);
    EXPECT_EQ(guard->LastCooldown, 9);
}

TEST_F(BattleTapsTest, ASecondTapOnTheSkillInUseIsNoQuestion)
{
    guard->LastCooldown = 0;
    Tap(guard);
    Tap(guard);
    EXPECT_FALSE(IsOpen<DialogManager>()) << "though it rests already";
    ASSERT_TRUE(Stage::I().StepUntil([this] { return battle->IsWaiting(); }));
    Tap(guard);
    EXPECT_FALSE(IsOpen<DialogManager>()) << "the thumb was on its way when the turn came";
    Stage::I().Step(30);
    Tap(guard);
    EXPECT_TRUE(IsOpen<DialogManager>());
    Answer("ok");

    Tap(strike);
    Tap(guard);
    EXPECT_TRUE(IsOpen<DialogManager>()) << "another skill is one";
}

TEST_F(BattleTapsTest, ASecondTapOnWhatLetTheTurnPassIsNoQuestion)
{
    strike->LastCooldown = 1;
    Tap(guard);
    EXPECT_FALSE(Run::WaitOperation) << "nothing was ready";
    Tap(guard);
    EXPECT_TRUE(strike->CanUse());
    EXPECT_FALSE(IsOpen<DialogManager>());
}

TEST_F(BattleTapsTest, NobodyHasToUseUpWhatDoesNotComeBack)
{
    const auto once = Hold(hero, "SK000001", 0, "Disposable");
    Hold(hero, "SK000011", 0, "Energy");  // costs barrier, and there is none
    strike->LastCooldown = 5;
    battle->SetPlayerSkillList();
    const auto ask = [this] {
        Stage::I().Step(30);
        Tap(guard);
        Stage::I().Step(30);
        return IsOpen<ConfirmManager>();
    };
    ASSERT_TRUE(ask());
    const QQuickItem *yes = Stage::I().Find("ok"), *skills = Stage::I().Find("skills");
    EXPECT_LT(yes->mapToScene({0, yes->height()}).y(), skills->mapToScene({0, 0}).y()) << "a thumb that taps on";
    Answer("cancel");
    EXPECT_TRUE(Run::WaitOperation);
    ASSERT_TRUE(ask());
    Answer("ok");
    Stage::I().Tap(Stage::I().Find("toEscape"));
    EXPECT_EQ(battle->SnapRun->hIndex, 1) << "a second tap on what lay above it";
    ASSERT_TRUE(WaitForTurn());
    EXPECT_EQ(strike->LastCooldown, 4) << "the turn went by";
    EXPECT_EQ(guard->LastCooldown, 8);
    EXPECT_TRUE(foe->LastUsedSkill);
    EXPECT_TRUE(hero->Skills.contains(once));

    SetRoom("RoomSilent");
    EXPECT_FALSE(ask()) << "waiting would bring nothing back";
    EXPECT_TRUE(IsOpen<DialogManager>());
}

TEST_F(BattleTapsTest, ASecondTapThatLetsATurnPassUsesNoSkillBeneath)
{
    Stage::I().Resize({450, 900});
    hero->Skills.clear();
    for (int i = 0; i < 9; ++i) Hold(hero, "SK000002", i == 1 ? 0 : 9, i == 1 ? "Disposable" : "");
    const auto resting = hero->Skills[0], once = hero->Skills[1];
    battle->SetPlayerSkillList();
    Stage::I().Step(30);
    Tap(resting);
    Stage::I().Step(60);
    ASSERT_TRUE(IsOpen<ConfirmManager>());
    const QPointF yes = Stage::I().MiddleOf(Stage::I().Find("ok"));
    const QQuickItem *row = RowOf(battle->SkillList, once);
    ASSERT_TRUE(row->contains(row->mapFromItem(Stage::I().Canvas(), yes))) << "it lies above the skill";
    for (int taps = 0; taps < 2; ++taps) Stage::I().Tap(yes), Stage::I().Step(8);
    ASSERT_TRUE(WaitForTurn());
    EXPECT_EQ(resting->LastCooldown, 8);
    EXPECT_TRUE(hero->Skills.contains(once));
}

TEST_F(BattleTapsTest, AThumbThatWaversInTheMiddleAnswersNothing)
{
    Hold(hero, "SK000001", 0, "Disposable");
    strike->LastCooldown = 9;
    for (int i = 0; i < 5; ++i) Hold(hero, "SK000002", 9);
    battle->SetPlayerSkillList();
    Stage::I().Step(30);
    for (const double place : {-15., 0., 15.}) {
        const QPointF thumb(300, Stage::I().Canvas()->height() / 2 + place);
        for (const double aside : {0, 15, -15, 15, -15, 15, 15}) {
            Stage::I().Tap(thumb + QPointF(0, aside));
            Stage::I().Step(20);
        }
        EXPECT_TRUE(IsOpen<ConfirmManager>()) << place;
        EXPECT_EQ(strike->LastCooldown, 9) << place;
        Answer("cancel");
        Stage::I().Step(60);
    }
}

TEST_F(BattleTapsTest, ASkillBelowTheEdgeIsAnnounced)
{
    hero->Skills.clear();
    for (const char *id : {"SK001005", "SK001009", "SK001008", "SK001014", "SK000113"}) Hold(hero, id, 0);
    for (const int raised : {1, 3}) {  // what a level adds needs lines of its own: the last skill is cut, then gone
        for (int i = 0; i < raised; ++i) hero->Skills[i]->SkillLevelPlus = 3;
        battle->SetPlayerSkillList();
        Stage::I().Step(30);
        EXPECT_EQ(StageTest::Shows("pages/more"), raised == 3);
    }
}

TEST_F(BattleTapsTest, ASecondTapOnAUsedUpSkillDoesntAskForTheNext)
{
    const auto once = Hold(hero, "SK000001", 0, "Disposable");
    hero->Skills.move(2, 1);
    battle->SetPlayerSkillList();
    Stage::I().Step(60);
    const QPointF place = Stage::I().MiddleOf(RowOf(battle->SkillList, once));
    Stage::I().Tap(place);
    Stage::I().Step(5);
    ASSERT_EQ(Stage::I().MiddleOf(RowOf(battle->SkillList, guard)), place);
    Stage::I().Tap(place);
    EXPECT_FALSE(IsOpen<DialogManager>());
}

TEST_F(BattleTapsTest, AMessageClosedDuringAnActionCostsNothingThatFollowsIt)
{
    const auto last = Hold(hero, "SK000002");
    last->AddSkillState("SkillDelayDmg", 3000, 4);  // hurts unless the skill is used in time
    battle->SetPlayerSkillList();
    Stage::I().Step(3);
    Tap(strike);
    Stage::I().Step(5);
    Tap(last);  // ahead of time
    Tap(guard);
    ASSERT_TRUE(IsOpen<DialogManager>());
    ASSERT_TRUE(Stage::I().StepUntil([&] { return hero->LastUsedSkill == last; }, 10));
    strike->LastCooldown = 6;  // nothing is ready any more
    Answer("ok");
    ASSERT_TRUE(WaitForTurn()) << "turns pass until something is";
    EXPECT_GT(hero->HP(), 3000);
}

TEST_F(BattleTapsTest, NoQuestionOpensOverTheFallen)
{
    hero->SetHP(0);
    Tap(strike);
    Tap(guard);
    EXPECT_FALSE(IsOpen<DialogManager>());
}

TEST_F(BattleTapsTest, HoldingASkillExplainsItAndNeverUsesIt)
{
    const auto hold = [this] {
        const QPointF place = Stage::I().MiddleOf(RowOf(battle->SkillList, strike));
        Stage::I().Press(place);
        Stage::I().Step(30);
        Stage::I().Release(place);
        Stage::I().Step(2);
    };
    hold();
    EXPECT_TRUE(IsOpen<DialogManager>());
    EXPECT_TRUE(Run::WaitOperation);
    Answer("ok");
    Tap(strike);
    hold();
    EXPECT_FALSE(IsOpen<DialogManager>()) << "it only makes the fight faster";
    EXPECT_FALSE(Run::TempSelectedSkill);
}

TEST_F(BattleTapsTest, AHeldScreenHalvesTheRoundOrDoublesItWhereSpeedIsTheRule)
{
    bool tells = false;  // that holding doubles it
    const auto frames = [this, &tells](bool held) {
        Random::Seed(1);  // a critical hit takes its time
        Tap(strike);
        const QPointF edge(1, 400);
        if (held) Stage::I().Press(edge);
        const qint64 start = Frame::I().Count();
        Stage::I().Step(5);
        tells = StageTest::Shows("holdHint");
        EXPECT_TRUE(Stage::I().StepUntil([] { return Run::WaitOperation; }, 30));
        const qint64 took = Frame::I().Count() - start;
        if (held) Stage::I().Release(edge);
        Stage::I().Step(30);
        return double(took);
    };
    const double round = frames(false);
    const struct {
        QStringList Options;  // set during the run
        bool Held;
        double Is;
        bool Tells;
    } rows[] = {
        {{}, true, 0.5, true},
        {{"AlwaysAcceralate"}, false, 0.5, false},
        {{"AlwaysAcceralate"}, true, 1, false},
        {{"AlwaysAcceralate", "BattleSpeedOff"}, false, 1, false},
        {{"BattleSpeedOff"}, true, 1, false},
        {{}, false, 1, true},
    };
    for (const auto &[options, held, is, told] : rows) {
        for (const char *option : {"AlwaysAcceralate", "BattleSpeedOff"})
            UserData::SetStrKey(option, options.contains(option));
        Stage::I().Step();
        EXPECT_NEAR(frames(held) / round, is, 0.1) << options.join('+').toStdString() << (held ? ", held" : "");
        EXPECT_EQ(tells, told) << options.join('+').toStdString();
    }
}

TEST_F(BattleTapsTest, AnObserverReadsWhatTheEnemyReallyDoes)
{
    Random::Seed(1);
    foe->Skills.clear();
    for (const char *skill : {"SK009002", "SK009005", "SK009101", "SK009116"}) Hold(foe, skill, 2);
    Give(foe, "IsBossSpeed");  // and everything is ready when it is badly wounded
    Give(hero, "Observation");
    QSet<QString> seen;
    for (int round = 0; round < 24; ++round) {
        for (const Fighter &fighter : {hero, foe}) fighter->SetHP(fighter == foe && round >= 12 ? 1000 : 5000);
        foe->SetHPVisual();
        Stage::I().Step();
        const QString told = battle->EnemyBattlerVisual->LblSkill->Text();
        Tap(strike);
        ASSERT_TRUE(WaitForTurn());
        const auto done = foe->LastUsedSkill;
        EXPECT_EQ(told, done ? done->ObsName() : L::S("MasterShortName-SK999999")) << "round " << round;
        seen.insert(told);
    }
    EXPECT_GE(seen.size(), 4);

    // Nobody has anything ready, so time passes for both.
    for (const Fighter &fighter : {hero, foe})
        for (const auto &skill : fighter->Skills) skill->LastCooldown = 1;
    foe->SetHPVisual();
    Stage::I().Step();
    EXPECT_EQ(battle->EnemyBattlerVisual->LblSkill->Text(), L::S("MasterShortName-SK999999"));
    BattleSteps::EndTurn();
    Stage::I().Step();
    EXPECT_EQ(battle->EnemyBattlerVisual->LblSkill->Text(), foe->NextUsingSkill()->ObsName());
}

TEST_F(BattleTapsTest, AStateThatIsOverBeforeTheNextActionIsDimmed)
{
    const auto shownAs = [this] { return battle->PlayerBattlerVisual->States[0]->ImgIcon->opacity(); };
    hero->AddNewParamAbsolute("Enpowered", 50, 2);
    hero->SetCurrentParamList();
    Stage::I().Step(2);
    EXPECT_EQ(shownAs(), 1);
    Tap(strike);
    EXPECT_TRUE(hero->HasP("Enpowered"));
    ASSERT_TRUE(WaitForTurn());
    EXPECT_LT(shownAs(), 0.5);
    Stage::I().Tap(battle->PlayerBattlerVisual->States[0]->Object());
    Stage::I().Step(5);
    const QString help =
        SceneObject::Get<GridExDropdownRow>(ExDropdownManager::Instance()->Grid->GridRows[0])->ThisData->HelpBody;
    EXPECT_TRUE(help.contains(L::S("TEXT_STATE_OVER_AT_NEXT_ACT"))) << help.toStdString();
    ExDropdownManager::CloseDialog();
    Tap(strike);
    EXPECT_FALSE(hero->HasP("Enpowered"));

    ASSERT_TRUE(WaitForTurn());
    GiveFor(hero, "Enpowered", 50, 1);
    Give(hero, "ShadowWalk");  // skills cost no turn
    Stage::I().Step(2);
    EXPECT_EQ(shownAs(), 1);
    Tap(strike);
    EXPECT_TRUE(hero->HasP("Enpowered"));
}

TEST_F(BattleTapsTest, AnEnemysStateThatIsOverBeforeItActsSaysSo)
{
    Give(foe, "ShadowWalk");  // which spares an enemy no turn
    GiveFor(foe, "Weaken", 50, 1);
    foe->SetHPVisual();
    Stage::I().Step(2);
    EXPECT_EQ(battle->EnemyBattlerVisual->States[0]->ImgIcon->opacity(), 1) << "it counts while the adventurer acts";
    Stage::I().Tap(battle->EnemyBattlerVisual->States[0]->Object());
    Stage::I().Step(5);
    const QString help =
        SceneObject::Get<GridExDropdownRow>(ExDropdownManager::Instance()->Grid->GridRows[0])->ThisData->HelpBody;
    EXPECT_TRUE(help.contains(L::S("TEXT_ENEMY_STATE_OVER_AT_NEXT_ACT"))) << help.toStdString();
    ExDropdownManager::CloseDialog();
    Tap(strike);
    ASSERT_TRUE(Stage::I().StepUntil([this] { return foe->LastUsedSkill != nullptr; }, 10));
    EXPECT_FALSE(foe->HasP("Weaken"));
}

TEST_F(BattleTapsTest, ASkillStrikesWithThePowerThatItsRowTells)
{
    Give(hero, "STR", 990);
    const auto handy = Hold(hero, "SK000001", 0, "Handy");
    battle->SetPlayerSkillList();
    const auto strengthen = [this](const StoredBattlerData::HeldSkill &skill, int turns, int cooldown) {
        skill->RemoveSpecificStates("SkillPow+");
        skill->AddSkillState("SkillPow+", 100, turns);
        skill->LastCooldown = cooldown;
        battle->UpdateSkillList();
        Stage::I().Step();
        const auto *row = SceneObject::Get<GridUsableSkillRow>(RowOf(battle->SkillList, skill));
        const bool marked = row->property("signs").toStringList().contains("▲");
        EXPECT_EQ(skill->SkillDetailText(true).contains("Pow:200"), marked);
        EXPECT_EQ(row->LblEffect->Text().contains("<b>200</b>"), marked);
        return marked ? 2 : 1;
    };
    const struct {
        ParamKey Gains;
        StoredBattlerData::HeldSkill Skill;
        int Turns, Times;
    } rows[] = {{{}, strike, 1, 1}, {{}, strike, 2, 2}, {{}, handy, 1, 2}, {"Versus", handy, 1, 1},
        {"ShadowWalk", strike, 1, 2}};
    double plain = 0;
    for (const auto &[gains, skill, turns, times] : rows) {
        if (!gains.IsEmpty()) Give(hero, gains);
        EXPECT_EQ(strengthen(skill, turns, 0), times) << gains.Text().toStdString() << turns;
        foe->SetHP(5000);
        Random::Seed(1);
        Tap(skill);
        ASSERT_TRUE(WaitForTurn());
        if (!plain) plain = 5000 - foe->HP();
        EXPECT_NEAR((5000 - foe->HP()) / plain, times, 0.01) << gains.Text().toStdString() << turns;
    }
    hero->FoodParamList.clear();
    hero->SetCurrentParamList();
    EXPECT_EQ(strengthen(strike, 3, 2), 1) << "it is over when the skill has rested";
    EXPECT_EQ(strengthen(strike, 4, 2), 2);
    EXPECT_EQ(qobject_cast<Label *>(StageTest::Find("skills/word"))->Text(), "Boosted");
}

TEST_F(BattleTapsTest, ASkillTellsWhenItsBarrierIsSpent)
{
    const auto costly = Hold(hero, "SK000001", 0, "Mind");
    hero->GainBarrier(1);
    battle->SetPlayerSkillList();
    Stage::I().Step(3);
    const auto signs = [&] {
        return SceneObject::Get<GridUsableSkillRow>(RowOf(battle->SkillList, costly))->property("signs").toStringList();
    };
    EXPECT_EQ(signs(), QStringList("B"));
    Tap(costly);
    ASSERT_TRUE(WaitForTurn());
    EXPECT_EQ(signs(), QStringList("X"));

    const auto offered = std::make_shared<UsableSkillRowData>();
    offered->Skill = Json::DeepCopy(*costly);
    auto *row = SceneObject::Get<GridUsableSkillRow>(StageTest::Make("SkillRow { }"));
    row->SetData(offered);
    EXPECT_EQ(row->property("signs").toStringList(), QStringList("B")) << "nobody uses it in this fight";
    Run::CurrentChara->CurrentEnemyBattler.reset();
    battle->UpdateSkillList();
    EXPECT_EQ(signs(), QStringList("B")) << "the next fight brings its own";
}

TEST_F(BattleTapsTest, ATapAheadOfTimeCountsWhenTheTurnComes)
{
    const auto second = Hold(hero, "SK000001");
    battle->SetPlayerSkillList();
    Stage::I().Step(3);
    Tap(strike);
    Stage::I().Step(5);
    Tap(second);
    EXPECT_EQ(Run::TempSelectedSkill, second);
    EXPECT_TRUE(SceneObject::Get<GridUsableSkillRow>(RowOf(battle->SkillList, second))->IsChosen());
    ASSERT_TRUE(Stage::I().StepUntil([&] { return hero->LastUsedSkill == second; }, 10)) << "without another tap";
    ASSERT_TRUE(WaitForTurn());
    EXPECT_FALSE(Run::TempSelectedSkill);
}

TEST_F(BattleTapsTest, WithoutAUsableSkillATapEndsNobodysAct)
{
    strike->LastCooldown = 5;
    hero->LastUsedSkill = strike;
    Run::WaitOperation = false;
    const auto before = ControllerMainv3::Instance()->ThisFSM->CurrentEntry();
    Tap(strike);
    EXPECT_EQ(ControllerMainv3::Instance()->ThisFSM->CurrentEntry(), before);
    EXPECT_EQ(hero->LastUsedSkill, strike);
    Run::WaitOperation = true;
    Tap(strike);
    EXPECT_FALSE(Run::WaitOperation);
    EXPECT_EQ(hero->LastUsedSkill, nullptr) << "the turn goes by";
}

TEST_F(BattleTapsTest, TheEscapeLiesBesideTheSkillsAndMayAsk)
{
    const auto escape = [this] {
        Stage::I().Tap(Stage::I().Find("toEscape"));
        Stage::I().Step(60);
        ASSERT_EQ(battle->RunawaySkillList->GridRows.size(), 1);
        Stage::I().Tap(battle->RunawaySkillList->GridRows[0]);
        Stage::I().Step(3);
    };
    battle->AddRunaway();
    UserData::SetStrKey(UserData::KEY_CONFIRM_ON_ESCAPE);
    escape();
    EXPECT_TRUE(IsOpen<ConfirmManager>());
    Answer("cancel");
    EXPECT_TRUE(Run::WaitOperation);
    Stage::I().Tap(Stage::I().Find("toEscape"));
    Stage::I().Step(60);
    escape();
    Answer("ok");
    ASSERT_TRUE(Stage::I().StepUntil([&] { return hero->HasP("Runaway"); }, 10));
    EXPECT_EQ(battle->SnapRun->hIndex, 1) << "the skills are back";
    EXPECT_TRUE(Stage::I().StepUntil([&] { return !Run::CurrentChara->CurrentEnemyBattler; }, 60)) << "away";
}

TEST_F(BattleTapsTest, WithoutTheQuestionAnEscapeBeginsAtOnce)
{
    Stage::I().Tap(Stage::I().Find("toEscape"));
    Stage::I().Step(60);
    Stage::I().Tap(battle->RunawaySkillList->GridRows[0]);
    EXPECT_FALSE(IsOpen<ConfirmManager>());
    EXPECT_FALSE(Run::WaitOperation);
}

TEST_F(BattleTapsTest, ADecisiveBattleOffersNoEscapeBesideTheSkills)
{
    battle->ClearRunaway();
    Give(hero, "Decisivebattle");
    battle->AddRunaway();
    EXPECT_TRUE(battle->RunawaySkillList->GridRows.isEmpty());
}

TEST_F(BattleTapsTest, LogAndStatesAreATapAway)
{
    const auto read = [] {
        Stage::I().Step(5);
        QStringList rows;
        for (const auto &row : ExDropdownManager::Instance()->Grid->GridRows)
            rows << SceneObject::Get<GridExDropdownRow>(row)->ThisData->Body;
        return rows;
    };
    Tap(strike);
    ASSERT_TRUE(WaitForTurn());
    Stage::I().Tap(Stage::I().Find("log"));
    EXPECT_THAT(read(), testing::Contains(testing::Truly([](const QString &row) { return row.contains("Strike"); })));
    for (const auto &row : ExDropdownManager::Instance()->Grid->GridRows) {
        const auto *entry = row->findChild<Label *>();
        EXPECT_GE(row->height(), entry->Text().count('\n') * entry->font().pixelSize()) << "each line has its place";
    }
    ExDropdownManager::CloseDialog();

    GiveFor(foe, "Poison", 3, 7);
    foe->SetHPVisual();
    foe->AddFoodParam("Enpowered", 20);  // as a strong one has it
    const struct {
        const char *Mod, *Name, *Help;
    } changes[] = {
        {"EM000001", "Well-Fed", "HP+30% "},
        {"EM000002", "Enraged", "HP-10% Power+20% "},
        {"EM000004", "Armoured", "Damage Reduction+35 "},
    };
    for (const auto &change : changes) {
        foe->EnemyMod = std::make_shared<MasterID>(change.Mod);
        Stage::I().Step(2);
        Stage::I().Tap(battle->EnemyBattlerVisual->States[0]->Object());
        EXPECT_EQ(
            read(), QStringList({L::CL(change.Name, "F0F"), foe->TempParamList.last()->VisualStateNameWithTurn()}));
        const auto *row = SceneObject::Get<GridExDropdownRow>(ExDropdownManager::Instance()->Grid->GridRows[0]);
        Stage::I().Tap(row->BtnHelp);
        EXPECT_EQ(DialogManager::Instance()->LblBody->Text().toStdString(), change.Help);
        Answer("ok");
        ExDropdownManager::CloseDialog();
    }
}
