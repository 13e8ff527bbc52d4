/*
 * Checks the player's ID and password, the seed of the weekly dungeon and the device report. ID
 * and password are made on first use and kept outside the profile, so the tests read them
 * repeatedly, swap the profile or move the clock to see what stays.
 */
#include "LiveProfile.h"
#include <QRegularExpression>

class Identity : public LiveProfile {};

TEST_F(Identity, IsMadeOnceAndWrittenIntoTheProfile)
{
    const QString id = UserData::UserID();
    EXPECT_TRUE(QRegularExpression("^[a-z0-9]{4}d-[a-z0-9]{3}261-[a-z0-9]{2}[0-9]{3}$").match(id).hasMatch())
        << id.toStdString();
    EXPECT_EQ(UserData::UserID(), id);
    EXPECT_EQ(Save().UserID, id);
    owner.Data2 = std::make_shared<StoredUserData2>();
    // Called for its effect: it writes the account's ID into the new, still empty profile.
    UserData::UserID();
    EXPECT_EQ(Save().UserID, id) << "a new profile takes the account's";

    const struct {
        const char *day;
        char month;
    } cases[] = {{"2026-09-05 12:00:00", '9'}, {"2026-10-05 12:00:00", '0'}, {"2026-11-05 12:00:00", 'j'},
        {"2026-12-05 12:00:00", 'q'}};
    for (const auto &[day, month] : cases) {
        SetNow(day);
        // Without the reset the ID made earlier would be returned again. Character 11 tells the
        // month, a single character even from October on: 0, j and q.
        UserData::ResetIDPS();
        EXPECT_EQ(UserData::UserID().at(11), QLatin1Char(month)) << day;
    }
}

TEST_F(Identity, ThePasswordIsKeptEncrypted)
{
    const QString password = UserData::UserPS();
    EXPECT_EQ(password.size(), 16);
    EXPECT_FALSE(Preferences::Text(UserData::USER_DATA_PASSWORD_KEY).contains(password));
    // Puts an unencrypted password in place. Reading returns it unchanged and stores it encrypted,
    // so the second read has to decrypt it to the same text.
    Preferences::Set(UserData::USER_DATA_PASSWORD_KEY, "ofAnEarlierGame1");
    EXPECT_EQ(UserData::UserPS(), "ofAnEarlierGame1");
    EXPECT_FALSE(Preferences::Text(UserData::USER_DATA_PASSWORD_KEY).contains("Earlier"));
    EXPECT_EQ(UserData::UserPS(), "ofAnEarlierGame1");
}

TEST_F(Identity, EveryPlayerHasTheSameDungeonInAWeek)
{
    const int seed = UserData::SeedForWeeklyDungeon(false);
    // Unsigned subtraction wraps around, so the fixed distance between the two seeds holds even
    // where signed numbers would overflow.
    EXPECT_EQ(quint32(seed) - quint32(UserData::SeedForWeeklyDungeon(true)), 61901117u);
    SetNow("2026-01-21 04:59:59");
    EXPECT_EQ(UserData::SeedForWeeklyDungeon(false), seed);
    // The seed moves on by a week of seconds, 604800, on Wednesday at 05:00, not at the 09:00 of
    // the weekly reset.
    SetNow("2026-01-21 05:00:00");
    EXPECT_EQ(UserData::SeedForWeeklyDungeon(false), seed + 7 * 86400);
}

TEST_F(Identity, ReportsTellOfTheDevice)
{
    UserData::GoldenShard().SetPaid(120);
    const QString info = UserData::strBodyForDeviceInfo();
    EXPECT_TRUE(info.startsWith(" - Device Info - \nv")) << info.toStdString();
    EXPECT_TRUE(info.contains("\n2026-01-14 12:00:00Z (Server)\nUserID: " + UserData::UserID() + "\n"));
    EXPECT_TRUE(info.contains("\nPaid: 120\n\n\n")) << "no tables, no hashes";
    UserData::SetInstance(nullptr);
    EXPECT_FALSE(UserData::IsAdmin());
}
