#include "DialogManager.h"
#include "Frame.h"
#include "GridPopupRow.h"
#include "Picture.h"
#include "ScreenTest.h"
#include "Slider.h"
#include "ToastManager.h"

using PanelsTest = ScreenTest;

TEST_F(PanelsTest, ShowBarsAndMarksOfRealFighters)
{
    foe->SetHP(25);
    Begin();
    EXPECT_EQ(theirs->SliderHP->Part(), 0.25);
    EXPECT_EQ(Read(mine->LblHP), "50/50");
    EXPECT_EQ(Read(theirs->LblHP), "") << "an enemy's number is hidden";

    // clang-format off
    const struct { const char *When; void (*Do)(const Fighter &); QPointer<QQuickItem> BattlerVisualCore::*Mark; } rows[] = {
        {"shield", [](const Fighter &fighter) { fighter->SetShield(5); }, &BattlerVisualCore::GOShield},
        {"barrier", [](const Fighter &fighter) { fighter->SetBarrier(2); }, &BattlerVisualCore::GOBarrier},
        {"reflect", [](const Fighter &fighter) { Give(fighter, "Reflect", 9); }, &BattlerVisualCore::GOReflect},
        {"needle", [](const Fighter &fighter) { Give(fighter, "Poisonedneedle"); }, &BattlerVisualCore::GOPNeedle},
        {"evil eye", [](const Fighter &fighter) { Give(fighter, "Evileye"); }, &BattlerVisualCore::GOEvileye},
        {"pursuit", [](const Fighter &fighter) { Give(fighter, "Pursuit"); }, &BattlerVisualCore::GOPursuit},
        {"stone", [](const Fighter &fighter) { fighter->AddFoodParam("Petrify", 100); fighter->SetCurrentParamList(); fighter->SetVisualInstantly(); }, &BattlerVisualCore::ImgEffectPetrify},
    };
    // clang-format on
    for (const auto &[when, happen, mark] : rows) {
        EXPECT_FALSE(IsShown(theirs->*mark)) << when;
        happen(foe);
        foe->SetHPVisual();
        Stage::I().Step();
        EXPECT_TRUE(IsShown(theirs->*mark)) << when;
        EXPECT_FALSE(IsShown(mine->*mark)) << when;
    }
}

TEST_F(PanelsTest, TellWhatOnlyAnObserverSees)
{
    Hold(foe, "SK000001");
    SetRoom("RoomDark");
    Begin();
    EXPECT_EQ(Read(theirs->LblName), "????");
    EXPECT_EQ(theirs->ImgBattler->Name(), "Hidden");
    EXPECT_FALSE(IsShown(theirs->GOSkill));

    GiveFor(hero, "Observation", 1, 3);
    hero->OnChangeScout.Invoke();
    foe->SetHPVisual();
    Stage::I().Step();
    EXPECT_EQ(Read(theirs->LblName), "Foe Lv1");
    EXPECT_EQ(Read(theirs->LblHP), "100/100");
    EXPECT_TRUE(IsShown(theirs->GOSkill));
    EXPECT_FALSE(IsShown(mine->GOSkill));
}

TEST_F(PanelsTest, CountTheTurnsOfTheNewestStatesAndTheRest)
{
    const MasterRows effects = Masters::GetAll("effect");
    int given = 0;
    for (const ExMasterData *effect : effects)
        if (effect->IsVisible() && !effect->DispImage().isEmpty() && given < 10)
            hero->AddNewParamAbsolute(effect->ParamKey(), 1, 20 + given++);
    Begin();
    EXPECT_EQ(Read(mine->States[0]->LblTurns), "29");
    EXPECT_EQ(mine->LblMoreStates->Text(), "+" + QString::number(10 - mine->States.size()));
    hero->TempParamList.resize(1);
    hero->SetHPVisual();
    Stage::I().Step();
    EXPECT_TRUE(IsShown(mine->States[0]->Object()));
    EXPECT_FALSE(IsShown(mine->States[1]->Object()));
    EXPECT_EQ(mine->LblMoreStates->Text(), "");
}

TEST_F(PanelsTest, ShowPopupsOneAtATime)
{
    Begin();
    for (const double speed : {1.0, 2.0}) {
        Frame::I().TimeScale = speed;
        theirs->ClearAllPops();
        for (int i = 0; i < 5; ++i) foe->AddPopupVisual("-" + QString::number(i));
        for (int shown = 0, since = 0; shown < 5; ++since) {
            ASSERT_LE(since, 19);
            Stage::I().Step();
            const int now = int(SceneObject::Children(theirs->PopupTarget).size());
            if (now == shown) continue;
            EXPECT_EQ(now, shown + 1);
            if (shown) {
                EXPECT_NEAR(since, 18 / speed, 1) << "0.3 s of game time";
            }
            shown = now;
            since = 0;
        }
    }
    Frame::I().TimeScale = 1;
    EXPECT_EQ(Run::CurrentChara->BattleLogList.size(), 10);
}

TEST_F(PanelsTest, ShowAPopupWithoutItsIconOnlyWhenThePlayerWantsNone)
{
    Begin();
    foe->AddPopupVisual("+Ghost", "no_such_icon");
    EXPECT_TRUE(theirs->StockedPopList.isEmpty()) << "it stands in the log alone";
    UserData::SetStrKey(UserData::KEY_HIDE_BATTLE_ICON);
    theirs->AddPopup(QString::fromUtf8(" 　+Ghost　 "), "no_such_icon");
    ASSERT_EQ(theirs->StockedPopList.size(), 1);
    EXPECT_EQ(theirs->StockedPopList[0].Body, "+Ghost");
    EXPECT_EQ(Run::CurrentChara->BattleLogList.size(), 2);
}

TEST_F(PanelsTest, NeverCutANewerBannerShort)
{
    Begin();
    theirs->DoActionPopup("Bite");
    Stage::I().Step(60);
    theirs->DoActionPopup("Howl");
    Stage::I().Step(60);
    EXPECT_TRUE(IsShown(theirs->GOEnemySkill));
    EXPECT_EQ(Read(theirs->LblEnemySkill), "Howl");
    Stage::I().Step(40);
    EXPECT_FALSE(IsShown(theirs->GOEnemySkill));
}

TEST_F(PanelsTest, FeelEveryHitAndComeToRest)
{
    Begin();
    for (const bool frameShakes : {false, true}) {
        UserData::SetStrKey(UserData::KEY_NO_BATTLE_SHAKE, frameShakes);
        for (BattlerVisualCore *panel : {mine, theirs}) {
            QQuickItem *shaken = frameShakes ? panel->GOShaker.data() : panel->ImgBattler.data();
            panel->ShakeFrame();
            Stage::I().Step(5);
            EXPECT_NE(shaken->position(), QPointF());
            Stage::I().Step(120);
            EXPECT_EQ(shaken->position(), QPointF());
        }
    }
}

// Its sign and its number, at once, whatever else waits to be told.
TEST_F(PanelsTest, ShowABlowWhenAndWhereItIsFelt)
{
    Begin();
    Give(hero, "Sniper");
    hero->LastUsedSkill = Hold(hero, "SK000004");  // it also poisons
    const struct {
        const char *When;
        void (*Happen)(const Fighter &hero, const Fighter &foe);
        const char *Shows, *Tells;
    } rows[] = {
        {"hit", AFTER(hero->UseSkill(hero->LastUsedSkill, {})), "skill_venom_cut", "-#"},
        {"critical", AFTER(Give(foe, "EF000186"); hero->UseSkill(hero->LastUsedSkill, {})), "skill_venom_cut",
            "Critical! -#"},
        {"poison", AFTER(foe->DamageOverTime = 5; foe->AfterUseSkill([] {})), "blow_poison", "-#"},
        {"thorns", AFTER(foe->TakeDamageBecause("MasterName-EF000036", 7)), "", "-#"},
        {"heal", AFTER(foe->HealHP(8)), "", "+#"},
        {"shield", AFTER(foe->SetShield(500); foe->TakeDamage(9, false, "")), "state_checked_shield_ember", "-#"},
        {"miss", AFTER(foe->SetShield(0); Give(foe, "Blindfold2"); hero->UseSkill(hero->LastUsedSkill, {})), "",
            "Not hit"},
    };
    for (const auto &[when, happen, shows, tells] : rows) {
        for (int i = 0; i < 3; ++i) foe->AddPopupVisual("older");
        theirs->PopupWait = 0.3f;
        happen(hero, foe);
        Stage::I().Step(3);
        EXPECT_EQ(theirs->ImgStrike->isVisible() ? theirs->ImgStrike->Name() : "", shows) << when;
        EXPECT_FALSE(mine->ImgStrike->isVisible()) << when;
        QStringList told;
        for (QQuickItem *popup : SceneObject::Children(theirs->PopupTarget))
            told.append(SceneObject::Get<GridPopupRow>(popup)->LblBody->Text());
        told.replaceInStrings(QRegularExpression("<[^>]*>"), "").replaceInStrings(QRegularExpression("[0-9]+"), "#");
        EXPECT_EQ(told.join(' ').toStdString(), tells) << when;
        Stage::I().Step(60);
        EXPECT_FALSE(theirs->ImgStrike->isVisible()) << when << ": it has come to rest";
        theirs->StockedPopList.clear();
        theirs->ClearAllPops();
    }
}

TEST_F(PanelsTest, LetTheLivingBreatheOnTheirFeet)
{
    Begin();
    const auto stirs = [this](double height) {
        double least = 1e9, most = 0;
        for (int i = 0; i < 200; ++i, Stage::I().Step()) {
            const double y = theirs->ImgBattler->mapToScene({0, height * theirs->ImgBattler->height()}).y();
            least = std::min(least, y), most = std::max(most, y);
        }
        return most - least;
    };
    EXPECT_GT(stirs(0), 3);
    EXPECT_LT(stirs(0.93), 0.1);
    const struct {
        const char *Who;
        void (*Become)(StoredBattlerData &foe);
        bool Breathes;
    } rows[] = {
        {"slain", [](StoredBattlerData &foe) { foe.SetHP(0); }, false},
        {"revived", [](StoredBattlerData &foe) { foe.SetHP(50); }, true},
        {"of stone", [](StoredBattlerData &foe) { Give(foe.shared_from_this(), "Petrify", 100), foe.SetHP(50); },
            false},
        {"freed", [](StoredBattlerData &foe) { foe.FoodParamList.clear(), foe.SetCurrentParamList(); }, true},
    };
    for (const auto &[who, become, breathes] : rows) {
        Stage::I().Tap(QPointF(1, 1));  // somebody is there
        become(*foe);
        foe->SetVisualInstantly();
        Stage::I().Step(30);  // the slain one slumps
        EXPECT_EQ(stirs(0) > 0, breathes) << who;
    }
    Stage::I().Step(600);
    EXPECT_EQ(stirs(0), 0) << "nobody looks";
}

TEST_F(PanelsTest, KeepASlainEnemyOutOfSightUntilTheNextOne)
{
    Give(foe, "Petrify", 100);
    Begin();
    ASSERT_TRUE(IsShown(theirs->ImgEffectPetrify));
    Stage::I().Step(30);
    const QRectF shape = theirs->ImgBattler->mapRectToScene({0, 0, 1, 1});
    EXPECT_EQ(shape.height(), shape.width()) << "a statue neither slumps nor burns";
    theirs->DisappearDieForEnemy();
    Stage::I().Step(70);
    foe->SetVisualInstantly();
    Stage::I().Step();
    EXPECT_EQ(theirs->ImgBattler->Color().alpha(), 0);
    EXPECT_EQ(theirs->ImgEffectPetrify->opacity(), 0) << "the stone goes with it";
    foe->DispImage = "enemy_well_rat";
    Begin();
    Stage::I().StepUntil([&] { return theirs->ImgBattler->Color() == QColor(Qt::white); }, 3);
    EXPECT_EQ(theirs->ImgBattler->Name(), "enemy_well_rat");
}

TEST_F(PanelsTest, LeaveAFallenAdventurerInSightWhoDoesntBurn)
{
    const auto opacityOnceFallen = [this] {
        hero->DispImage = "enemy_well_rat";
        Begin();
        EXPECT_TRUE(Stage::I().StepUntil([&] { return mine->ImgBattler->Color().alpha() == 255; }, 3));
        mine->DisappearDieForEnemy();
        Stage::I().Step(70);
        return mine->ImgBattler->Color().alphaF();
    };
    Give(hero, "Petrify", 100);
    EXPECT_EQ(opacityOnceFallen(), 1) << "a statue";
    TearDown();
    SetUp();
    EXPECT_EQ(opacityOnceFallen(), 0);
}

TEST_F(PanelsTest, KeepNoNumbersOfWhoComesBackInTheSameFight)
{
    Give(hero, "PerfectRestoration");
    GiveFor(hero, "Revive", 1, 20);
    Begin();
    GiveFor(hero, "Petrify", 100, 10);
    for (int hits = 0; hits < 2; ++hits) {  // the first one brings back a statue
        EXPECT_TRUE(hero->IsDead());
        hero->TakeDamage(1, true, "");
        Stage::I().Step(60);
    }
    ASSERT_FALSE(hero->IsDead());
    Stage::I().Step(240);
    EXPECT_EQ(mine->PopupTarget->childItems().size(), 0);
}

TEST_F(PanelsTest, ShowTheNextEnemyHoweverBrieflyANewLevelWasTold)
{
    Make("Item { NumberAnimation on x { to: 1; loops: -1 } }");  // else pauses pass in real time
    for (const int frames : {1, 40}) {
        battle->TellNewLevel(1);
        Stage::I().Step(frames);
        battle->ClearVisuals();
        Begin();
        Stage::I().Step(90);
        EXPECT_EQ(theirs->GOShaker->opacity(), 1) << frames;
    }
}

TEST_F(PanelsTest, ExplainTheRoom)
{
    Begin();
    mine->OnClickRoomState(0);
    mine->OnClickRoomColor();
    EXPECT_FALSE(IsShown(DialogManager::Instance()->GOPanel));
    EXPECT_LT(ToastManager::AutoClose, 0);

    SetRoom("RoomDark");
    Run::CurrentChara->CurrentRoom->RoomColor = 2;
    mine->SetVisualInstantly();
    Stage::I().Step();
    EXPECT_TRUE(IsShown(mine->ThisRoomState[0]->Object()));
    EXPECT_FALSE(IsShown(mine->ThisRoomState[1]->Object()));
    mine->OnClickRoomState(0);
    EXPECT_TRUE(DialogManager::Instance()->LblBody->Text().contains(Read(mine->ThisRoomState[0]->LblName).c_str()));
    mine->OnClickRoomColor();
    EXPECT_GT(ToastManager::AutoClose, 0);
}
