/*
 * Plays the game with random taps drawn from a seed, sitting after sitting through title, town and
 * dungeon, and restarts it on the way. It fails when no way on is found, an older save or another
 * player is loaded, or belongings change over a restart. Before each stretch of taps fate may fail
 * requests, put the program aside or reshape the window. The moves return false on trouble, which
 * is passed up until the test stops and prints the walker's trail. Many choices share the walker's
 * draws, so one more draw anywhere shifts what follows for the same seed.
 */
#include "Belongings.h"
#include "MasterQuery.h"
#include "Random.h"
#include "Run.h"
#include "UDL.h"
#include "WalkedGame.h"

namespace {

using Adventurer = std::shared_ptr<StoredCharaData>;
constexpr double Day = 24 * 60 * 60;

StoredUserData2 &Save() { return *UserData::ThisData(); }

// The seed of a walk also says who plays, and how the service fares.
struct Evening {
    quint32 Seed;
    int Sittings = 2;
    int Length = 2;  // stretches in town, and twice as many in the dungeon, at each sitting

    // The three lowest bits are switches: 5 is binary 101 and means a rich player, a working
    // service and Japanese.
    bool IsRich() const { return Seed & 1; }
    bool ServiceFails() const { return Seed & 2; }
    bool IsJapanese() const { return Seed & 4; }
};

// tools/walk names one seed, for a long walk.
std::vector<Evening> Evenings()
{
    // Each switch is on in two of these and off in two: 8 sets none, 5 is rich and Japanese, 6
    // failing and Japanese, 3 rich and failing.
    if (!qEnvironmentVariableIsSet("CINDERVAULTS_WALK")) return {{8}, {5}, {6}, {3}};
    // Text that isn't a number becomes seed 0, which sets no switch. A Length of 8 makes 8
    // stretches in town and 16 in the dungeon at each sitting.
    return {{.Seed = qEnvironmentVariable("CINDERVAULTS_WALK").toUInt(), .Sittings = 4, .Length = 8}};
}

// What rooms begin with; everything else follows from these.
const char *const RoomKinds[] = {Run::ROOM_TYPE_BATTLE, Run::ROOM_TYPE_SPECIAL_BATTLE, Run::ROOM_TYPE_BOSS,
    Run::ROOM_TYPE_CONQUEST, Run::ROOM_TYPE_DISASTER, Run::ROOM_TYPE_ROAMER, Run::ROOM_TYPE_SEASON_BOSS,
    Run::ROOM_TYPE_OPENED_PLAYER_CORPSE, Run::ROOM_TYPE_PROPHET, Run::ROOM_TYPE_DUNGEON_BOSS,
    Run::ROOM_TYPE_DUNGEON_BOSS_100, Run::ROOM_TYPE_REGISTER_VERSUS, Run::ROOM_TYPE_CORPSE,
    Run::ROOM_TYPE_CORPSE_LEGEND, Run::ROOM_TYPE_EQUIP_SHOP, Run::ROOM_TYPE_SPREAD_CURSE, Run::ROOM_TYPE_EVENT,
    Run::ROOM_TYPE_RISKY, Run::ROOM_TYPE_EVENT_FORGE, Run::ROOM_TYPE_EVENT_REFINE, Run::ROOM_TYPE_EVENT_SKILL_MOD,
    Run::ROOM_TYPE_EVENT_LEARN_SKILL};

// Sittings of random taps through title, town and dungeon, with restarts at any place and past the change of day and
// week. Between the stretches of a walk the game must show a way on, and fate strikes.
class RandomPlay : public WalkedGame, public testing::WithParamInterface<Evening> {
protected:
    RandomPlay() : WalkedGame(GetParam().Seed) {}
    void TearDown() override
    {
        // Picture and figures are taken before the base class takes the game down.
        if (HasFailure()) Photograph("walk-" + QString::number(GetParam().Seed));
        if (qEnvironmentVariableIsSet("CINDERVAULTS_WALK")) TellFigures();
        WalkedGame::TearDown();
    }

    bool Sitting(double pause)
    {
        if (!Stretch(20) || !ComeToTown()) return false;
        if (GetParam().IsRich()) Enrich();
        for (int stretch = 0; stretch < GetParam().Length; ++stretch) {
            // Time passes before the second stretch in town, so a Length of 1 would leave the
            // pause out.
            if (stretch == 1) Pass(pause);
            if (!ComeToTown() || !Stretch(70)) return false;
        }
        for (int stretch = 0; stretch < 2 * GetParam().Length; ++stretch)
            if (!GoDown() || !Stretch(8) || !PressOn()) return false;
        return Wander(walker.Draw(10)) && Restart();
    }

private:
    bool Stretch(int actions)
    {
        // Comes first, so that the taps that follow have to cope with it. A quit among those taps
        // is no failure, but the next stretch needs a running game, hence the restart.
        StrikeFate();
        return Wander(actions) && FindWayOn() && (!hasQuit || Restart());
    }

    void StrikeFate()
    {
        if (GetParam().ServiceFails()) {
            // A count of 0 lets the service answer again, 1 to 3 make a short failure, and 1000 is
            // an outage that outlasts many taps. It is listed twice to come up more often.
            FailRequests(walker.AnyOf(std::array{0, 1, 2, 3, 1000, 1000}));
            // Decided anew at each strike, so a lost network can come back with the next stretch.
            reachable = walker.Draw(8) > 0;
            if (!reachable) walker.Note("the network is gone");
        }
        if (walker.Draw(8) == 0) {
            walker.Note("the program is put aside and fetched back");
            Behaviour::TellPaused(true);
            // The clock moves between the two calls, so on its return the game finds that up to
            // two hours have gone.
            Pass(walker.Draw(7200));
            Behaviour::TellPaused(false);
        }
        if (walker.Draw(12) == 0) {
            walker.Note("the window changes its shape");
            Stage::I().Resize(walker.AnyOf(std::array{QSize(450, 800), QSize(450, 975), QSize(1200, 700)}));
        }
    }

    // ---- restarts

    bool Restart()
    {
        ++restarts;
        if (!UserData::PreparedForSave
            || IsIn("title")) {  // on the title the player may have taken another save, or none
            Behaviour::TellQuit();
            return Launch();
        }
        if (hasQuit || walker.Draw(3) > 0) return QuitAndFindAllAgain();
        walker.Note("the program is killed");
        const QString player = UserData::UserID();
        // A kill leaves only the file, so the time is read there and not from memory. If it says
        // 500 seconds, a game that comes back with 480 has loaded an older save. Launch follows
        // without TellQuit, which is what makes this a kill.
        const qint64 played = LastFinishedSave(folder)->ThisPlaySec();
        return Launch() && Finds(player) && (Save().ThisPlaySec() >= played || Complain("AN OLDER SAVE WAS LOADED"));
    }

    bool QuitAndFindAllAgain()
    {
        // Name and belongings are kept as values, because the launch below replaces the profile
        // they come from.
        const QString player = UserData::UserID();
        const std::string owned = Belongings();
        if (IsIn("main")) UserData::SaveData();  // what a fight yields is saved with its end
        Behaviour::TellQuit();
        // Read after TellQuit, so that whatever the quit still changes in the profile is included.
        const qint64 played = Save().ThisPlaySec();
        if (!Launch() || !Finds(player)) return false;
        if (!IsOutplayed(played)) EXPECT_EQ(Belongings(), owned);
        // EXPECT_EQ doesn't leave the method; this turns its failure into the false that ends the
        // walk.
        return !HasFailure();
    }

    // After an older backup was restored, a copy from elsewhere that was played longer wins the next start.
    bool IsOutplayed(qint64 played) const
    {
        const auto isLonger = [=](const SaveCopy &copy) { return copy && copy.Head().ThisPlaySec() > played; };
        // A longer copy alone is no excuse. Unless the restore button was touched on this walk,
        // the belongings must match.
        return walker.Touches.value("scenes/title/savedata/restore (GameButton)") > 0
            && (isLonger(UDL::GetGS()) || isLonger(UDL::GetPL()));
    }

    bool Finds(const QString &player) { return UserData::UserID() == player || Complain("ANOTHER PLAYER WAS LOADED"); }

    // An event that is opened again after a restart gives and takes nothing again.
    bool ResumeInRoom()
    {
        // The text survives the restart, while the adventurer is loaded as a new object and has to
        // be looked up by this key.
        const QString key = Run::CurrentChara->OpenKey;
        ++restarts;
        if (!QuitAndFindAllAgain() || !ComeToTown()) return false;
        const auto same = std::ranges::find(Save().Charas, key, &StoredCharaData::OpenKey);
        if (same == Save().Charas.end()) return true;  // struck out on the way
        // Counted again here, since the taps on the way to town may have changed what is owned.
        const std::string owned = Belongings();
        if (!SendDown(*same)) return false;
        EXPECT_EQ(Belongings(), owned) << "in " << qPrintable(Run::CurrentChara->NewRecentRoomType());
        return !HasFailure();
    }

    // ---- by itself a walk would seldom get far

    bool ComeToTown()
    {
        // One try restarts a game that has quit or stands in the dungeon, finds a way on and
        // leaves the title. The game may quit during any of these, so hasQuit is asked again
        // before each look at the scene.
        for (int tries = 0; tries < 10; ++tries) {
            if ((hasQuit || IsIn("main")) && !Restart()) return false;
            if (!FindWayOn() || (!hasQuit && IsIn("title") && !EnterTown())) return false;
            if (!hasQuit && IsIn("town")) return true;
        }
        return Complain("DEAD END: the town can't be entered");
    }

    bool GoDown()
    {
        if (hasQuit && !Restart()) return false;
        if (IsIn("main")) return true;
        if (!ComeToTown()) return false;
        // With nobody on the roster the draw is skipped and somebody is hired.
        const bool resumes = !Save().Charas.isEmpty() && walker.Draw(3) > 0;
        return SendDown(resumes ? walker.AnyOf(Save().Charas) : Hire());
    }

    // Some steps of the run, through rooms of any kind and fights that are soon over.
    bool PressOn()
    {
        for (int steps = 0; steps < 10 && IsIn("main") && !hasQuit; ++steps) {
            // A covered run doesn't count as waiting. If it doesn't come to wait in time,
            // FindWayOn deals with whatever stands in the way, and that uses up one of the ten
            // steps.
            if (!Stage::I().StepUntil([this] { return RunWaits() || !IsIn("main") || hasQuit; }, 5)) {
                if (!FindWayOn()) return false;
                continue;
            }
            if (!IsIn("main") || hasQuit) break;
            if (State() == "SelectRoom" && GetParam().IsRich()) FillNextRooms();
            if (State() == "SelectPAct" && walker.Draw(3) > 0) Favour();
            if (State() == "RoomEvent" && walker.Draw(40) == 0) {
                Settle();
                // Settle lets the game move on, so the state is checked once more before the run
                // is broken off.
                if (RunWaits() && State() == "RoomEvent" && !ResumeInRoom()) return false;
            }
            if (!FindWayOn()) return false;
        }
        return true;
    }

    void FillNextRooms()
    {
        const StoredCharaData &run = *Run::CurrentChara;
        if (run.ThisDungeon()->ForVersus() || walker.Draw(4) == 0) return;
        const char *kind = walker.AnyOf(RoomKinds);
        // The QString makes this a comparison of text, where two plain pointers would compare
        // addresses. Floors 25, 50 and 75 leave no remainder and are passed over.
        if (kind == QString(Run::ROOM_TYPE_BOSS) && run.CurrentFloor % 25 == 0) return;  // has the dungeon's own
        const bool isScene = walker.Draw(3) == 0;                                        // also the rarest
        const QString scene = isScene ? walker.AnyOf(Masters::GetAll("eventscene"))->ID : "";
        walker.Note("the next room holds " + (isScene ? scene : kind));
        // The list is a copy, but its entries point to the run's own rooms, so the change reaches
        // the run. Both rooms get the same content, whichever door is taken. With fewer than two
        // rooms left, mid gives what there is.
        for (const auto &room : run.ProgressRooms.mid(0, 2)) {
            room->ClearEvents();
            room->AddEvent(isScene ? Run::ROOM_TYPE_EVENT_BY_MASTER : kind, 0);
            // Has to follow AddEvent, as it fills in the event that was just added. For plain
            // kinds the body stays empty.
            room->Recent()->Body = scene;
        }
    }

    static void Favour()
    {
        // Uses both battlers without a check, so it is called only while the run waits in
        // SelectPAct.
        const StoredCharaData &run = *Run::CurrentChara;
        run.CharaBattler->SetHP(run.CharaBattler->MaxHP());
        run.CurrentEnemyBattler->SetHP(0);
    }

    Adventurer Hire()
    {
        const bool isRich = GetParam().IsRich();
        const auto chara = std::make_shared<StoredCharaData>();
        chara->Init("Agnes", isRich ? MasterQuery::GetRandomJob()->ID : "JB000001", "", "", "");
        if (isRich) {
            const ExMasterData *dungeon = walker.AnyOf(Masters::GetAll("dungeon"));
            // The adventurer and the battler each keep the dungeon's type, and both have to agree.
            // When versus is drawn, the hired one stays in the dungeon that Init has set.
            if (!dungeon->ForVersus())
                chara->ThisDungeonTypes = chara->CharaBattler->ThisDungeonTypes = int(dungeon->Order());
            chara->CurrentFloor = walker.AnyOf(std::array{1, 5, 10, 24, 25, 50, 100, 101});
        }
        UserData::AddNewChara(chara);
        return chara;
    }

    // Something of everything, and every door open.
    void Enrich()
    {
        UserData::GainSoulstone(20'000);
        UserData::GainFoD(20'000);
        UserData::GainGoldShard(2'000);
        UserData::GainDarkStudy(500);
        UserData::GainDriedLeaf(2'000);
        UserData::GainSeasonPoint(2'000);
        for (const ExMasterData *currency : Masters::GetAll("freecurrency"))
            UserData::GainFreeCurrency(currency->ID, 20);
        UserData::GainFreeRebirthPoss(1);
        UserData::GainFreeCostPoss(1);
        UserData::GainFreeChestPoss(1);
        UserData::SetClearedFloorMax(100);
        UserData::AddFreeValue("ChallengedCount", 50, false);
        for (int i = 0; i < 4; ++i) {
            UserData::AddNewLabParts(walker.AnyOf(Masters::GetAll("lab")));
            UserData::AddNewFood(walker.AnyOf(Masters::GetAll("food"))->ID);
            UserData::AddNewAmulet(walker.AnyOf(MasterQuery::GetRandomBoxAmuletList())->ID);
            // The four rounds put four into the temporary jail, so the loop below has somebody to
            // move until Jails holds two.
            UserData::AddTempJail(StoredJailData::CreateNew(walker.AnyOf(Masters::GetAllWithTag("job", "jail")), 0));
        }
        while (Save().Jails.size() < 2) UserData::MoveTempToJail(Save().TempJails.first());
        UserData::AddNewBonus("Luck", 30, 1);
        for (const ExMasterData *skill : MasterQuery::GetDictSkillList()) UserData::AddNewSkillToDict(skill->ID);
        for (const ExMasterData *enemy : Masters::GetAll("enemy")) UserData::AddNewEnemyToDict(enemy->ID);
        UserData::SaveData();
    }

    // For tools/walk to add up.
    void TellFigures() const
    {
        std::printf("walked %d %d\n", walker.Actions, restarts);
        // A kind with zero touches is printed as seen: it came up on the walk but was not tapped.
        for (const auto &[kind, touches] : walker.Touches.asKeyValueRange())
            std::printf("%s %s\n", touches ? "touched" : "seen", qPrintable(kind));
        for (const QString &place : visited) std::printf("%s\n", qPrintable(place));
    }

    // Also raised by ResumeInRoom, which quits and launches without going through Restart.
    int restarts = 0;
};

TEST_P(RandomPlay, NeverFailsNeverSticksAndAlwaysLoadsItsSave)
{
    // The game's own generator gets the same seed as the walker, and before the launch, so that a
    // walk can be repeated.
    Random::Seed(GetParam().Seed);
    if (GetParam().IsJapanese()) language = "Japanese";
    if (GetParam().ServiceFails()) FailRequests(walker.Draw(2) * 1000);
    ASSERT_TRUE(Launch()) << walker.Trail();
    // Sittings alternate between one day and six. Two of them make seven days, which cross a
    // change of week wherever they begin.
    for (int sitting = 0; sitting < GetParam().Sittings; ++sitting)
        ASSERT_TRUE(Sitting(sitting % 2 ? 6 * Day : Day)) << walker.Trail();
}

// The seed becomes part of the test's name, so a failing walk tells the number to set in
// CINDERVAULTS_WALK. Seeds in the list must therefore differ.
INSTANTIATE_TEST_SUITE_P(FromSeeds, RandomPlay, testing::ValuesIn(Evenings()),
    [](const auto &evening) { return std::to_string(evening.param.Seed); });

}  // namespace
