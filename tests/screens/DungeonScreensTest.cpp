// The picture tour of the dungeon.
#include "BattlerPanel.h"
#include "GridUsableSkillRow.h"
#include "MasterID.h"
#include "PictureTour.h"
#include "Random.h"
#include "StoredJailData.h"
#include "ToastManager.h"

namespace {

// clang-format off
const Screen inAFight[] = {
    {"fight", ""},
    {"run-menu", "menu"},
    {"run-currencies", "currencies"},
    {"run-whispers", "whisper"},
    {"run-adventurer", "menu menuAdventurer"},
    {"run-adventurer-lasting", "menu menuAdventurer effectsPages/tab1"},
    {"run-adventurer-all", "menu menuAdventurer effectsPages/tab2"},
    {"run-skills", "menu menuSkills"},
    {"run-equipment", "menu menuEffects", true},
    {"run-missions", "menu menuMissions"},
    {"run-requests", "menu menuRequests"},
    {"run-holding-cell", "menu menuHoldingCell"},
    {"run-captive", "menu menuHoldingCell #0"},
    {"run-report-wanderer", "menu menuReport", true},
    {"run-report-reason", "menu menuReport yes", true},
    {"run-report-problem", "menu menuProblem", true},
    {"run-options", "menu menuOptions"},
    {"run-to-town", "menu menuTown", true},
    {"run-give-up", "menu menuGiveUp", true},
};
const Screen inAHardFight[] = {
    {"fight-states", "heroStates"},
    {"fight-enemy-states", "enemyStates"},
    {"fight-marks", "heroMarks", true},
    {"fight-floor-rule", "floorRule", true},
    {"fight-log", "log"},
    {"fight-cooling", "skills/resting", true},
    {"fight-room-state", "roomState", true},
    {"fight-escape", "toEscape"},
    {"fight-escape-question", "escape/ready", true},
};
const Screen beforeDoors[] = {
    {"doors-floor-rule", "floorTheme", true},
    {"doors-room-states", "statesHere", true},
    {"doors-cooldowns", "aboutCooldowns", true},
    {"doors-camp-item", "camp/ready", true},
    {"run-adventurer-burdens", "menu menuAdventurer effectsPages/tab3"},
};
const Screen atTheEnd[] = {
    {"run-end", ""},
    {"run-last-words", "closeRun"},
};
struct Room {
    const char *Name, *Event;
    int Number = 0;
    const char *Way = "";  // to a dialog of it
};
const Room offers[] = {
    {"item", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP},
    {"item-effect", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP, "effect"},
    {"item-of-another-job", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_PICK_OTHER_EQUIP},
    {"item-no-reroll", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP, "rerollEquip"},
    {"captive", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CAPTURE},
    {"coffin", Run::ROOM_TYPE_CORPSE_LEGEND},
    {"forge", Run::ROOM_TYPE_EVENT_FORGE},
    {"refine", Run::ROOM_TYPE_EVENT_REFINE},
    {"merchant", Run::ROOM_TYPE_EQUIP_SHOP},
    {"merchant-question", Run::ROOM_TYPE_EQUIP_SHOP, 0, "buyItem"},
    {"skill", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL},
    {"skill-card", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL, "ready"},
    {"skill-mod", Run::ROOM_TYPE_EVENT_SKILL_MOD},
    {"camp-item", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_CAMPITEM},
};
const Room events[] = {
    {"event", Run::ROOM_TYPE_EVENT},
    {"wanderer", Run::ROOM_TYPE_ROAMER},
    {"meeting", Run::ROOM_TYPE_OPENED_PLAYER_CORPSE},
    {"curse", Run::ROOM_TYPE_SPREAD_CURSE},
    {"curse-taken", Run::ROOM_TYPE_SPREAD_CURSE, 0, "answerYes"},
    {"prophet", Run::ROOM_TYPE_PROPHET},
    {"after-prophet", Run::ROOM_TYPE_AFTER_PROPHET},
    {"conquest-opened", Run::ROOM_TYPE_OPENED_CONQUEST},
    {"disaster-opened", Run::ROOM_TYPE_OPENED_DISASTER},
    {"dungeon-boss", Run::ROOM_TYPE_DUNGEON_BOSS},
    {"after-dungeon-boss", Run::ROOM_TYPE_DUNGEON_BOSS_AFTER},
    {"last-boss", Run::ROOM_TYPE_DUNGEON_BOSS_100},
    {"after-last-boss", Run::ROOM_TYPE_DUNGEON_BOSS_100_AFTER},
    {"versus-offer", Run::ROOM_TYPE_REGISTER_VERSUS},
    {"hall-of-fame", Run::ROOM_TYPE_HALL_OF_FAME},
    {"revived", Run::ROOM_TYPE_REVIVE},
};
// clang-format on

class DungeonScreens : public PictureTour {
protected:
    void SetUp() override
    {
        PictureTour::SetUp();
        Random::Seed(1);
        UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
        UserData::SetFreeValue("RoomTutorial-Scout", 1);
        UserData::SetStrKey("EscapeConfirm");
        Chara().CurrentRoom->ClearEvents();
    }

    static void Load()
    {
        bool entered = false;
        Scenes::I().Load("main", [&] { entered = true; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return entered; }));
    }
    static void GoOnTo(const QString &state)
    {
        Load();
        ASSERT_TRUE(Reach(state)) << State().toStdString();
        Settle();
    }
    static void LookAlsoWide(const QString &screen)
    {
        Look(screen);
        Stage::I().Resize({1200, 700});
        Stage::I().Step(2);
        Photograph("screen-" + screen + "-wide-" + GetParam());
        Stage::I().Resize({450, 800});
        Stage::I().Step(2);
    }
    static void Hold(ParamKey perk) { Hero().AddFoodParam(perk, 1), Hero().SetCurrentParamList(); }
    static void FillTheHand()
    {
        for (const char *skill : {"SK003019", "SK000205", "SK002001", "SK000023"})
            if (Hero().Skills.size() < 5) Chara().AddSkill(skill);
    }

    // In place of the event that is open, behind the same fade as in a run.
    static void OpenEvent(const char *type, int number = 0)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, number);
        if (Scenes::I().Current() == "main") ControllerMainv3::Instance()->OnDoneRoomEvent();
        else GoOnTo("RoomEvent");
        Settle();
    }
    static void Visit(const QString &kind, std::span<const Room> rooms)
    {
        for (const Room &room : rooms) {
            SCOPED_TRACE(room.Name);
            OpenEvent(room.Event, room.Number);
            if (*room.Way) Tap(room.Way);
            Look(kind + '-' + room.Name);
            CloseExplanation();
        }
    }

    static void LayOut(const QList<QStringList> &rooms)
    {
        for (int i = 0; i < Chara().ProgressRooms.size(); ++i) {
            StoredRoomData &room = *Chara().ProgressRooms[i];
            room.ClearEvents(), room.RemoveAllStates(), room.Closed = false;
            for (const QString &event : rooms.value(i)) room.AddEvent(event, 0);
        }
    }
};

TEST_P(DungeonScreens, OfAFight)
{
    Arrive();  // logs in
    Save().TempJails.append(StoredJailData::CreateNew(Masters::GetAllWithTag("job", "jail").first(), 0));
    Chara().LastEncounterRoamerOpenKey = "somebody";
    MeetEnemy();
    Load();
    Stage::I().Step(60);
    Look("run-opening");
    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();
    Tour(inAFight);

    UserData::SetMissionsValue("Score", 1e9);
    Stage::I().Step(30);
    EXPECT_THAT(ToastManager::Instance()->LblBody->Text().toStdString(), testing::HasSubstr("[Completed!]"));
    Look("run-mission-completed");
}

// All that can show at once.
TEST_P(DungeonScreens, OfAHardFight)
{
    FillTheHand();
    Hold("Observation");
    Chara().CurrentFloorTheme = std::make_shared<MasterID>("FT0001");
    Chara().CurrentRoom->RoomColor = 3;
    Chara().CurrentRoom->SetRoomState(Run::ROOM_STATE_VAST);
    UserData::SetFreeValue("RoomTutorial-" + QString::number(Run::ROOM_STATE_VAST), 1);
    MeetEnemy();
    Foe().SetMaxHP(1200), Foe().SetHP(900);
    GoOnTo("SelectPAct");
    TapSkill();
    Stage::I().Step(2);
    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();

    Hero().Skills.last()->LastCooldown = 3;
    const auto isHandy = [](const ExMasterData *mod) { return mod->ParamKey() == "Handy"; };  // takes no turn
    Hero().Skills[1]->Init(
        Hero(), Hero().Skills[1]->SkillID, 0, Masters::GetOneByCond("skillmod", isHandy)->ID, 0, false);
    BattleScreen::Shown()->SetPlayerSkillList();
    for (StoredBattlerData *fighter : {&Hero(), &Foe()}) {
        fighter->SetBarrier(3), fighter->SetShield(10);
        for (const ParamKey state : {ParamKey("Poison"), ParamKey("Slow"), ParamKey("Reflect")})
            fighter->AddNewParamAbsolute(state, 2, 25, 0, false);
        fighter->SetCurrentParamList();
        fighter->SetVisualInstantly();
        for (const QString &text : {L::CL("-12", "F00"), L::S("WORD_BATTLE_POP_CRIT"), L::CL("-0", "F00")})
            fighter->AddPopupVisual(text);
    }
    Foe().Panel().DoActionPopup(Foe().Skills.first()->DispName());
    Stage::I().Step(60);
    Look("fight-blows");
    Stage::I().Step(180);
    Look("fight-hard");
    Tour(inAHardFight);
}

TEST_P(DungeonScreens, OfEverySkillInItsRow)
{
    QQuickItem *row = Make("Item { width: 422; SkillRow { } }")->childItems().first();
    for (const ExMasterData *skill : Masters::GetAll("skill")) {
        const auto data = std::make_shared<UsableSkillRowData>();
        data->Skill = std::make_shared<StoredUsingSkillData>();
        data->Skill->Init(Hero(), skill->ID, 0, "", 0, false);
        SceneObject::Get<GridUsableSkillRow>(row)->SetData(data);
        Stage::I().Step();
        const auto *deeds = row->findChild<Label *>("deeds");
        EXPECT_LE(deeds->mapToItem(row, {0, deeds->contentHeight()}).y(), row->height()) << qPrintable(skill->ID);
        EXPECT_EQ(FlawsOnScreen().join('\n').toStdString(), "");
    }
}

TEST_P(DungeonScreens, OfABoss)
{
    Chara().CurrentFloor = 3;
    Chara().SetCurrentEnemyBattlerCommon(Chara().CurrentEnemyBoss(), 3, 100, true);
    Chara().AfterSetEnemyBattleInit();
    Chara().InsertRecentEvent(Run::ROOM_TYPE_BOSS);
    GoOnTo("SelectPAct");
    LookAlsoWide("fight-boss");
    Tour({{{"run-warning", "frail", true}}});
}

TEST_P(DungeonScreens, OfTheDark)
{
    Chara().CurrentRoom->SetRoomState(Run::ROOM_STATE_DARK);
    UserData::SetFreeValue("RoomTutorial-" + QString::number(Run::ROOM_STATE_DARK), 1);
    MeetEnemy();
    GoOnTo("SelectPAct");
    Look("fight-dark");
}

TEST_P(DungeonScreens, OfTheDoors)
{
    LayOut({{}, {Run::ROOM_TYPE_BOSS}});
    GoOnTo("SelectRoom");
    LookAlsoWide("doors");

    Chara().CurrentFloor = 2;
    Chara().AfterProgress = true;
    LayOut({{Run::ROOM_TYPE_ROAMER}, {Run::ROOM_TYPE_BATTLE}});
    Chara().ProgressRooms[1]->Closed = true;
    GoOnTo("SelectRoom");
    Look("doors-new-floor");

    Chara().CurrentFloor = 4;
    FillTheHand();
    Hold("Scout");
    Hero().Skills.last()->LastCooldown = 3;
    Chara().CampItem = std::make_shared<StoredUsingSkillData>();
    const auto isForCamp = [](const ExMasterData *skill) { return skill->CampItem(); };
    Chara().CampItem->Init(Hero(), Masters::GetOneByCond("skill", isForCamp)->ID, 0, "", 0, false);
    Chara().CurrentFloorTheme = std::make_shared<MasterID>("FT0001");
    Chara().AddSpreadCurseValue("Barrier", 1);
    Chara().CurrentRoom->RoomColor = 3;
    Chara().CurrentRoom->SetRoomState(Run::ROOM_STATE_VAST);
    LayOut({{Run::ROOM_TYPE_RISKY, Run::ROOM_TYPE_CORPSE, Run::ROOM_TYPE_EVENT}, {Run::ROOM_TYPE_BATTLE},
        {Run::ROOM_TYPE_BOSS}, {}, {Run::ROOM_TYPE_BATTLE, Run::ROOM_TYPE_CORPSE}, {Run::ROOM_TYPE_SPREAD_CURSE}});
    for (int i = 0; i < 3; ++i)
        Chara().ProgressRooms[i]->RoomColor = i + 1, Chara().ProgressRooms[i]->SetRoomState(i + Run::ROOM_STATE_BLESS);
    GoOnTo("SelectRoom");
    Look("doors-scouted");
    Tour(beforeDoors);
}

TEST_P(DungeonScreens, OfOffers)
{
    UserData::GainSoulstone(200);
    Visit("offer", offers);
    FillTheHand();
    OpenEvent(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    LookAlsoWide("offer-skill-for-another");

    const auto isHarmless = [](const ExMasterData *skill) { return skill->UseForUser() && !skill->HasTag("foratk"); };
    const QString harmless = Masters::GetOneByCond("skill", isHarmless)->ID;
    for (const auto &skill : Hero().Skills.mid(1)) skill->Init(Hero(), harmless, 0, "", 0, false);
    Chara().CurrentRoom->Recent()->PickingSkillID = harmless;
    Main().OpenCurrentEvent();
    Settle();
    while (Chara().CurrentRoom->Recent()->PickingPos != 0) Tap("nextSkill");
    Look("offer-skill-for-the-last-attack");
    Tour({{{"offer-skill-protected", "protect takeSkill", true}}});
}

TEST_P(DungeonScreens, OfEvents)
{
    Visit("room", events);

    Hero().SetHP(10);
    Chara().CurrentRoom->ClearEvents();
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    Chara().CurrentRoom->Recent()->Body = "ES000001";  // a cot
    Main().OpenCurrentEvent();
    Settle();
    LookAlsoWide("room-cot");
    Tap("answerNo");
    Look("room-outcome");
}

TEST_P(DungeonScreens, OfFinds)
{
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CLASSIC, Run::ROOM_EVENT_TYPE_CHEST);
    GoOnTo("RoomEvent");
    Look("room-classic");
    Chara().CurrentRoom->Recent()->RoomEventType = Run::ROOM_EVENT_TYPE_LAB_PARTS;
    Chara().CurrentRoom->Recent()->PickingLabID = "LB000020";
    Main().OpenCurrentEvent();
    Settle();
    Look("room-classic-part");

    const ExMasterData &amulet = *Masters::GetByID("SK003019");
    Chara().RecentGainedItemTitle = L::S("TEXT_GAINED_AMULET_BODY", amulet.DispName());
    Chara().RecentGainedItemIcon = amulet.DispImage();
    Chara().RecentGainedItemName = amulet.DispName();
    Chara().RecentGainedItemCostHeader = L::S("WORD_COOLDOWN");
    Chara().RecentGainedItemCostBody = L::S("WORD_NUMED_TURNS", amulet.Cooldown());
    Chara().RecentGainedItemBody = amulet.DispDesc();
    OpenEvent(Run::ROOM_TYPE_GAIN_ITEM);
    Look("room-find");
}

TEST_P(DungeonScreens, OfTheEnd)
{
    Arrive();
    OpenEvent(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP);
    Tap("takeEquip");
    MeetEnemy();
    Foe().SetMaxHP(1e6), Foe().SetHP(1e6);
    Hero().SetHP(1);
    GoOnTo("SelectPAct");
    ASSERT_TRUE(Stage::I().StepUntil([] {
        if (State() == "SelectPAct") TapSkill();
        return Hero().IsDead();
    }));
    Stage::I().Step(30);
    Look("fight-fallen");
    ASSERT_TRUE(Reach("GameOver"));
    Settle();
    Tour(atTheEnd);

    UserData::LoseFreeRebirthPoss(UserData::NumFreeRebirthPoss());
    Tour({{{"run-revival-too-dear", "revive", true}}});
    UserData::GoldenShard().Gain(250);
    Tour({{{"run-revival", "revive", true}}});
    UserData::SetFreeValue("RebirthPoss", 2);
    Main().OpenGameOverView();
    Tour({{{"run-revival-free", "revive", true}}});
}

TEST_P(DungeonScreens, OfVersus)
{
    const auto isVersus = [](const ExMasterData *dungeon) { return dungeon->ForVersus(); };
    Chara().ThisDungeonTypes = Hero().ThisDungeonTypes = int(Masters::GetOneByCond("dungeon", isVersus)->Order());
    OpenEvent(Run::ROOM_TYPE_VERSUS_BATTLE);
    Look("versus-opponent");
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();
    Look("versus-fight");
    Die();
    Tour({{{"versus-end", ""}, {"versus-result", "result"}, {"versus-comment", "result write"}}});
}

INSTANTIATE_TEST_SUITE_P(, DungeonScreens, testing::Values("English", "Japanese"),
    [](const auto &language) { return std::string(language.param); });

}  // namespace
