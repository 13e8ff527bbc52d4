/*
 * Sends a seeded random player through three rooms of the town and checks the stored data and the
 * header after each step. Enrich fills the save, Walk takes 200 steps starting from a given room,
 * and GoHome backs out between rooms. After the three walks the game quits and starts again, and
 * the belongings must read the same as before. The second session goes on with the restored save.
 */
#include "Belongings.h"
#include "RoomVisit.h"
#include "Walker.h"
#include "app/StartedGame.h"

namespace {

const QStringList Rooms{"lab", "jail", "contracts"};

StoredUserData2 &Save() { return *UserData::ThisData(); }

// Room to spare and something of everything, some of it starred, some of it unknown to the tables.
void Enrich(Walker &dice, double wealth)
{
    // With a wealth of 400 this gives 100 soulstones and 8 dark study; with 20000 it gives 5000
    // and 400.
    UserData::GainFoD(wealth);
    UserData::GainSoulstone(wealth / 4);
    UserData::GainDarkStudy(wealth / 50);
    UserData::GainFreeCurrency("FC000002", 2);
    UserData::SetFreeValue("JailMax", 6);
    UserData::SetFreeValue("LabSetMax", 2);
    for (int i = 0; i < 12; ++i) {
        const auto part = StoredLabPartsData::Made(*dice.AnyOf(Masters::GetAll("lab"))->StateFromThis());
        const auto contract = StoredContractData::MakeByFoodMaster(dice.AnyOf(Masters::GetAll("food")));
        part->Star = contract->IsStar = i % 4 == 0;
        if (i == 0) part->EffectID = part->ParamKey = "Gone";
        if (i == 0 && !contract->States.isEmpty())
            contract->States[0]->EffectID = contract->States[0]->ParamKey = "Gone";
        UserData::AddNewLabParts(part);
        Save().Contracts.append(contract);
    }
    for (int i = 0; i < 4; ++i) {
        const auto corpse = StoredJailData::CreateNew(dice.AnyOf(Masters::GetAllWithTag("job", "jail")), 0);
        corpse->Injury = dice.Draw(90);
        (i % 2 ? Save().Jails : Save().TempJails).append(corpse);
    }
    UserData::SaveData();
}

// Duplicates stay in the result, as IsSound counts them: a key that turns up twice means that a
// thing was not taken out of the list it left, such as a part both in the stock and on a job.
QStringList KeysOfAllThings()
{
    QStringList keys;
    const auto add = [&](const auto &things) {
        for (const auto &thing : things) keys.append(thing->OpenKey);
    };
    add(Save().PossLabParts);
    for (const auto &job : Save().JobList) add(job->Remodels);
    for (const auto &[level, parts] : Save().DevLabPartsStock) add(parts);
    for (const auto *corpses : {&Save().Jails, &Save().TempJails, &Save().CorpseMarket}) add(*corpses);
    add(Save().Contracts);
    return keys;
}

// True while soulstones are set aside for a payment, or while either of the two balance texts
// carries colour markup. Joining the texts lets one search serve both.
bool IsPending()
{
    return UserData::TempPayingSoulstone != 0
        || (UserData::FoD().CurrentForPlusMinus() + Save().DarkStudy.CurrentForPlusMinus()).contains("color");
}

QQuickItem *OpenRoom()
{
    for (const QString &room : Rooms)
        if (QQuickItem *panel = StageTest::Find(room + "Panel")) return panel;
    return nullptr;
}

// No dialog lies over the room.
bool IsAtRest()
{
    const QQuickItem *room = OpenRoom();
    return !room || Walker::Reaches(StageTest::Find(room->objectName() + "/close"));
}

// Of header and menu it takes only the ways between the rooms.
bool LeadsAway(const QQuickItem *item)
{
    // True means that the walker has to leave the item alone. The menu button and the room buttons
    // are let through first, because the tests below could refuse them as parts of the header or
    // the menu.
    if (!item || item->objectName() == "menu" || Rooms.contains(item->objectName())) return false;
    if (Walker::IsPartOf(item, "TopHeader")) return true;
    if (Walker::IsPartOf(item, "GrandMenu")) return item->objectName() != "close";
    return item->objectName() == "labShop" || !OpenRoom();
}

testing::AssertionResult IsSound()
{
    if (std::min({UserData::FoD().Current(), Save().DarkStudy.Current(), UserData::CurrentSoulstone()}) < 0)
        return testing::AssertionFailure() << "a balance is negative";
    if (KeysOfAllThings().removeDuplicates() > 0) return testing::AssertionFailure() << "something is in two places";
    // Only a room at rest is judged, since an open dialog may rightly hold an amount; the second
    // look is taken three frames later.
    if (IsPending() && IsAtRest()) Stage::I().Step(3);  // an answer comes a frame after its dialog has gone
    if (IsPending() && IsAtRest()) return testing::AssertionFailure() << "an amount is left pending in the header";
    for (const auto &job : Save().JobList)
        if (job->Remodels.size() > UserData::REMODEL_MAX) return testing::AssertionFailure() << "too many parts";
    return testing::AssertionSuccess();
}

struct Stroll {
    quint32 Seed;
    double Wealth;  // the poorer one runs out on the way
};

class RandomVisits : public StartedGame, public testing::WithParamInterface<Stroll> {
protected:
    static void Enter(const QString &room)
    {
        if (!Shows(qPrintable(room))) Tap("menu");
        Tap(qPrintable(room));
    }
    static void Walk(Walker &walker, const QString &room, int steps)
    {
        for (int step = 0; step < steps; ++step) {
            ASSERT_TRUE(walker.AwaitHands()) << walker.Trail();
            // A step may have closed the room. Going in again keeps the remaining steps from being
            // spent in the town.
            if (!OpenRoom()) {
                GoHome(walker);
                Enter(room);
            }
            ASSERT_TRUE(walker.Step()) << walker.Trail();
            ASSERT_TRUE(IsSound()) << walker.Trail();
        }
    }
    // From anywhere the back key alone leads out.
    static void GoHome(Walker &walker)
    {
        // Twelve presses bound the loop, so a room that will not close fails the assertion below
        // instead of hanging the test.
        for (int press = 0; press < 12 && (OpenRoom() || Shows("grandMenu")); ++press) Back();
        ASSERT_FALSE(OpenRoom()) << "a dead end" << walker.Trail();
        ASSERT_TRUE(IsSound()) << walker.Trail();
    }
};

TEST_P(RandomVisits, LoseNothingAndLeaveNothingPending)
{
    // Doubling the flag keeps the two strolls on different seeds from run to run: a flag of 0
    // gives 1 and 2, a flag of 3 gives 7 and 8.
    Walker walker(GetParam().Seed + 2 * GTEST_FLAG_GET(random_seed));
    walker.Avoids = LeadsAway;
    walker.Words = {"OK", "OK", "OK"};
    ASSERT_NO_FATAL_FAILURE(StartIntoTown());
    QSet<QString> dealtIn;
    for (int session = 0; session < 2; ++session) {
        Enrich(walker, GetParam().Wealth);
        for (const QString &room : Rooms) {
            ASSERT_NO_FATAL_FAILURE(GoHome(walker));
            const std::string before = Belongings();
            ASSERT_NO_FATAL_FAILURE(Walk(walker, room, 200));
            if (Belongings() != before) dealtIn.insert(room);
        }
        // Whatever is still running has to finish before the snapshot, or it could change the
        // belongings after they were noted.
        Settle();
        const std::string owned = Belongings();
        Behaviour::TellQuit();  // wherever the walk has ended
        ASSERT_NO_FATAL_FAILURE(StartIntoTown());
        ASSERT_EQ(Belongings(), owned) << walker.Trail();
    }
    EXPECT_EQ(dealtIn.size(), Rooms.size()) << "a walk that changes nothing proves nothing";
}

INSTANTIATE_TEST_SUITE_P(FromSeeds, RandomVisits, testing::Values(Stroll{1, 20000}, Stroll{2, 400}));

}  // namespace
