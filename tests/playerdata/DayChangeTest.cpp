/*
 * Checks when UserData::CheckDayChanged runs its daily and weekly resets as the clock is moved.
 * The helper At turns the traces a reset leaves in the save into a short text, and the calls
 * within a test build on each other, since each check compares with what the last one stored.
 */
#include "LiveProfile.h"

class DayChange : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        for (const char *table : {"mission", "season", "lab", "job", "span"}) Add(table, {"ID;Order"});
        UserData::CanSave = true;
    }
    // Which changes a check at this time of Japan runs.
    std::string At(const char *japanTime)
    {
        SetNow(japanTime);
        // Creates an entry as a marker: a daily reset empties this stock, so finding it empty
        // afterwards shows that one ran.
        Save().DevLabPartsStock["1"];
        const double week = UserData::FreeVal("Retake.ResetWeekly");
        EXPECT_TRUE(UserData::CheckDayChanged());
        return std::string(Save().DevLabPartsStock.empty() ? "day" : "")
             + (UserData::FreeVal("Retake.ResetWeekly") != week ? "week" : "");
    }
};

TEST_F(DayChange, DaysEndAtMidnightAndWeeksOnWednesdayInUniversalTime)
{
    EXPECT_EQ(At("2026-01-13 12:00:00"), "dayweek") << "a new save";
    EXPECT_EQ(At("2026-01-13 23:00:00"), "");
    EXPECT_EQ(At("2026-01-14 05:00:00"), "") << "the game day has changed, this one has not";
    EXPECT_EQ(At("2026-01-14 08:59:59"), "");
    EXPECT_EQ(At("2026-01-14 09:00:01"), "dayweek");
    EXPECT_EQ(At("2026-01-15 09:00:01"), "day");
    // Japan is nine hours ahead, so this is still the 20th in universal time. The days skipped
    // since the 15th give a single daily reset, and the week ends two seconds later.
    EXPECT_EQ(At("2026-01-21 08:59:59"), "day");
    EXPECT_EQ(At("2026-01-21 09:00:01"), "dayweek");
    EXPECT_EQ(UserData::FreeVal("Retake.ResetWeekly"), DateTime(2026, 1, 28).ToUnix());
}

TEST_F(DayChange, AClockThatWasAheadClosesNothing)
{
    EXPECT_EQ(At("2027-01-13 12:00:00"), "dayweek");
    // A reset time stored a year ahead is not waited for: both resets run again and store new
    // times, so one second later nothing is due.
    EXPECT_EQ(At("2026-01-13 12:00:00"), "dayweek") << "set right";
    EXPECT_EQ(At("2026-01-13 12:00:01"), "");
}
