// A picture of every screen and dialog, in both languages, as pictures/screen-<name>-<language>.png. Each is checked
// for flaws in three shapes of the window; a flawed shape is photographed too. A new screen is a row in a table here.
#include "CancelOperationManager.h"
#include "ControllerTitle.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "Flaws.h"
#include "Links.h"
#include "ContentStore.h"
#include "L.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"
#include "TermStore.h"
#include "ToastManager.h"
#include "players/RankedTown.h"
#include <span>

namespace {

// The way is taps, by the paths that StageTest::Find takes. "#2" is that row of the open list, counted from 0.
struct Screen {
    const char *Name, *Way;
    bool IsDialog = false;  // else what a first visit explains is closed
};
// clang-format off
const Screen title[] = {
    {"title", ""},
    {"title-menu", "menu"},
    {"title-prologue", "menu #0"},
    {"title-support", "menu #1", true},
    {"title-news", "menu #3"},
    {"title-article", "menu #3 #0", true},
    {"title-credits", "menu #5"},
    {"title-login", "login"},
    {"title-offline", "offline", true},
    {"title-save-data", "saveData"},
    {"options", "options"},
};
const Screen town[] = {
    {"town", ""},
    {"town-menu", "menu"},
    {"town-currencies", "currencies"},
    {"town-save-data", "menu savedataMenu"},
    {"options-battle", "menu optionsMenu options/tab1"},
    {"options-player", "menu optionsMenu options/tab2"},
    {"town-gift-code", "menu giftCode"},
    {"town-report", "menu report", true},
    {"town-log", "menu adventureLog"},
    {"gifts", "gifts"},
    {"chest", "chest"},
    {"whispers", "whisper"},
    {"missions", "missions"},
    {"shop-choice", "shop"},
    {"shop", "shop #0"},
    {"shop-purchase", "shop #0 shopPanel/price"},
    {"bargains", "menu bargains"},
    {"amulet-box", "menu amuletBox"},
    {"contract-box", "menu contractBox"},
    {"soulstones", "menu soulstones"},
    {"creation", "newAdventurer"},
    {"creation-jobs", "newAdventurer creationPanel/job"},
    {"creation-job-sheet", "newAdventurer aboutJob"},
    {"creation-values", "newAdventurer params"},
    {"creation-contracts", "newAdventurer creationPanel/contract"},
    {"creation-dungeons", "newAdventurer creationPanel/dungeon"},
    {"creation-presets", "newAdventurer presets"},
    {"lab", "lab"},
    {"lab-develop", "lab develop"},
    {"lab-storage", "lab storage"},
    {"lab-jobs", "lab changeJob"},
    {"jail", "jail"},
    {"jail-corpses", "jail corpses"},
    {"jail-corpse", "jail corpses #0"},
    {"jail-market", "jail market"},
    {"contracts", "contracts"},
    {"contracts-owned", "contracts owned"},
    {"contracts-order", "contracts order"},
    {"union", "union"},
    {"hunt", "hunt"},
    {"versus", "versus"},
    {"season", "season"},
    {"league", "league"},
    {"rankings", "menu rankings"},
    {"rankings-choice", "menu rankings rankingPanel/category"},
    {"rankings-adventurer", "menu rankings rank1"},
    {"encyclopedia", "menu encyclopedia"},
    {"encyclopedia-skills", "menu encyclopedia skills"},
    {"encyclopedia-jobs", "menu encyclopedia jobs"},
    {"statistics", "menu statistics"},
    {"statistics-collections", "menu statistics tab1"},
    {"statistics-jobs", "menu statistics tab2"},
};
const Screen fight[] = {
    {"fight", ""},
    {"run-menu", "menu"},
    {"run-adventurer", "menu menuAdventurer"},
    {"run-skills", "menu menuSkills"},
    {"run-equipment", "menu menuEffects"},
    {"run-log", "menu menuLog"},
    {"run-missions", "menu menuMissions"},
    {"run-give-up", "menu menuGiveUp", true},
};
const struct {
    const char *Name, *Event;
    int Number = 0;
} rooms[] = {
    {"room-event", Run::ROOM_TYPE_EVENT},
    {"room-item-offer", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP},
    {"room-skill-offer", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL},
    {"room-merchant", Run::ROOM_TYPE_EQUIP_SHOP},
    {"room-prophet", Run::ROOM_TYPE_PROPHET},
    {"room-forge", Run::ROOM_TYPE_EVENT_FORGE},
};
// clang-format on

class Screens : public RankedTown, public testing::WithParamInterface<const char *> {
protected:
    void SetUp() override
    {
        RankedTown::SetUp();
        GameLanguage::Choose(GetParam());
        LangManager().InitLang();
    }

    // Something of everything, and a contract as long as they get.
    static void FillTheSave()
    {
        UserData::GainSoulstone(12'345);
        UserData::GainFoD(6'789);
        UserData::SetClearedFloorMax(30);
        for (const ExMasterData *part : Masters::GetAll("lab").first(4))
            UserData::AddNewLabParts(StoredLabPartsData::Made(*part->StateFromThis()));
        const auto longest = StoredContractData::MakeByFoodMaster(Masters::GetByID("FD000001"));
        Save().Contracts.append(longest);
        for (const ExMasterData *food : Masters::GetAll("food").mid(1, 6)) {
            Save().Contracts.append(StoredContractData::MakeByFoodMaster(food));
            for (const auto &state : Save().Contracts.last()->States)
                if (longest->States.size() < 5) longest->States.append(state->CopyThis());
        }
        Save().Jails.append(StoredJailData::CreateNew(Masters::GetAllWithTag("job", "jail").first(), 0));
    }

    static void Look(const QString &screen)
    {
        const QString name = "screen-" + screen + '-' + GetParam();
        Photograph(name);
        for (const QSize shape : {QSize(450, 975), QSize(1200, 700), QSize(450, 800)}) {
            Stage::I().Resize(shape);
            Stage::I().Step(2);
            const QString shaped = QString("%1-%2x%3").arg(name).arg(shape.width()).arg(shape.height());
            const QStringList flaws = FlawsOnScreen();
            for (const QString &flaw : flaws) ADD_FAILURE() << "FLAW " << qPrintable(shaped + ' ' + flaw);
            if (!flaws.isEmpty()) Photograph(shaped);
        }
    }

    static QQuickItem *Target(const QString &step)
    {
        if (!step.startsWith('#')) return Find(step);
        const int row = step.mid(1).toInt();
        return Shows("dropdown") ? ExDropdownManager::Instance()->Grid->GridRows.value(row).data()
                                 : ExDD2::Instance()->ListView->RowView(row);
    }

    static void CloseExplanation()
    {
        if (!Message().isEmpty() || !Question().isEmpty()) Answer(false);
    }

    // Each from the screen that shows now, to which the back key leads again.
    static void Tour(std::span<const Screen> screens)
    {
        const auto depth = [] { return CancelOperationManager::Instance()->Nodes.size(); };
        const qsizetype home = depth();
        for (const Screen &screen : screens) {
            SCOPED_TRACE(screen.Name);
            for (const QString &step : QString(screen.Way).split(' ', Qt::SkipEmptyParts)) {
                SCOPED_TRACE(qPrintable(step));
                CloseExplanation();
                Tap(Target(step));
                Stage::I().StepUntil([] { return !IsCovered(); });
            }
            if (!screen.IsDialog) CloseExplanation();
            Look(screen.Name);
            for (int presses = 0; depth() > home && presses < 8; ++presses) Back();
            ASSERT_EQ(depth(), home) << "the back key doesn't lead out";
        }
    }

    static void EnterRoom(const char *event, int number)
    {
        Chara().CurrentRoom->ClearEvents();
        if (event) Chara().CurrentRoom->AddEvent(event, number);
        bool entered = false;
        Scenes::I().Load("main", [&] { entered = true; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return entered; }));
        Stage::I().Step(240);
    }
};

TEST_P(Screens, OfTheTitle)
{
    Arrive();  // logs in, as the start would
    Scenes::I().Load("title");
    Stage::I().Step(120);
    Tour(title);
    ControllerTitle::Instance()->SetDefaultLang();
    Settle();
    Look("title-language");
    DeployManager::OpenErrorDialog("TTL-TMO-001", "", {});
    Settle();
    Look("error");
}

TEST_P(Screens, OfTheTown)
{
    FillTheSave();
    InviteTownsfolk();
    Arrive();
    Tour(town);
    Stage::I().Resize({1200, 700});
    Settle();
    Photograph(QString("screen-town-wide-") + GetParam());
}

TEST_P(Screens, OfAFightToItsEnd)
{
    MeetEnemy();
    Enter("SelectPAct");
    Tour(fight);
    Die();
    Look("run-end");
    Tap("closeRun");
    Look("run-last-words");
}

TEST_P(Screens, OfTheRooms)
{
    UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
    EnterRoom(nullptr, 0);
    Look("room-choice");
    for (const auto &room : rooms) {
        EnterRoom(room.Event, room.Number);
        Look(room.Name);
    }
}

// Every address in the texts is another's, or opens a page in the game.
TEST_P(Screens, OfTheSite)
{
    Arrive();
    QSet<QString> seen;
    QStringList addresses{Json::Read<DeployVariables>(ContentStore::Bytes("deploy")).URLDirectShortStory};
    for (const QString &key : TermStore::I().Keys())
        if (TermStore::I().Text(key).startsWith("http")) addresses.append(L::S(key));
    for (const ExMasterData *season : Masters::GetAll("season")) addresses.append(season->DescURL());
    for (const QString &address : addresses) {
        if (!address.contains(".invalid")) continue;
        SCOPED_TRACE(qPrintable(address));
        const QString document = Links::DocumentOf(address);
        if (seen.contains(document)) continue;
        seen.insert(document);
        Links::Open(address);
        Settle();
        ASSERT_TRUE(Shows("document"));
        Look("page-" + document);
        Back();
    }
    EXPECT_GT(seen.size(), 10);
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());

    Machine::I().OpenLink = [](const QString &) { return false; };
    EXPECT_FALSE(Links::Open(L::S("URL_ARTIST")));
    Settle();
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(L::S("URL_ARTIST")));
    Look("no-browser");
}

INSTANTIATE_TEST_SUITE_P(, Screens, testing::Values("English", "Japanese"),
    [](const auto &language) { return std::string(language.param); });

}  // namespace
