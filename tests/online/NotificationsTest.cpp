/*
 * Checks which local notifications are planned when the player leaves the game. The fixture fills
 * the master tables, the terms and the leagues with entries that should be announced next to
 * others that should not. Pause then has the repository plan its notes and turns what waits in
 * NotificationPlatform into short lines of category, delay in seconds and text. These tables and
 * stores are shared, so TearDown empties them before the profile goes.
 */
#include "BMS.h"
#include "GlobalNotificationRepository.h"
#include "NotificationManager.h"
#include "TermStore.h"
#include "playerdata/LiveProfile.h"

// The clock stands at 12:00 in Japan.
class NotificationsTest : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        // SE1 alone qualifies: SE2 is marked ForVersus, and the span of SE3 has already begun.
        Add("season", {"ID;Order;Enable;ForVersus", "SE1;1;SP1;0", "SE2;2;SP1;1", "SE3;3;SP2;0"});
        // DC2 has DoNotice off and DC3 has no NoticeKey, which leaves DC1.
        Add("discount", {"ID;Order;Enable;DoNotice;NoticeKey", "DC1;1;SP1;1;Lab", "DC2;2;SP1;0;Lab", "DC3;3;SP1;1;"});
        Add("span", {"ID;SpanFrom;SpanTo", "SP1;2026/01/14 12:01:30;2026/02/01 00:00:00",
                        "SP2;2026/01/01 00:00:00;2026/02/01 00:00:00", "SP3;2026/01/14 06:00:00;2026/02/01 00:00:00"});
        TermStore::I().Import(
            "Key,Type,Desc,English\nTEXT_NOTIFICATION_1,,,Come back\nTEXT_NOTIFICATION_Season,,,Season {0}\n"
            "TEXT_NOTIFICATION_League,,,League {0}\nTEXT_NOTIFICATION_Lab,,,Lab until {0}\n"
            "MasterName-SE1,,,Wake\nMasterName-LG1,,,Cup\nMasterName-LG2,,,Pot\n");
        // The second began six hours ago in Japan, which the clock of the leagues takes for later.
        BMS::Install(
            R"({"league":[{"ID":"LG1","Enable":"SP1"},{"ID":"LG2","Enable":"SP3"}],"newsprefab":[],"union":[]})");
        // The mere presence of this key is the player's consent.
        UserData::SetStrKey("LocalNotice");
    }
    void TearDown() override
    {
        NotificationPlatform::Reset();
        BMS::Install("{}");
        TermStore::I().Reset();
        LiveProfile::TearDown();
    }
    QStringList Pause()
    {
        repository.SendCommonNotifications();
        QStringList notes;
        // Keeps the part of the category after its last dot.
        for (const auto &note : NotificationPlatform::Pending)
            notes << note.Category.section('.', -1) + " +" + QString::number(note.Delay) + " " + note.Body;
        return notes;
    }
    GlobalNotificationRepository repository;
};

TEST_F(NotificationsTest, AnnouncesWhatIsComing)
{
    // Planned beforehand to show that Pause clears old notes: it is missing from the list below.
    NotificationManager::AddNotification("old", "old", "OtherGame", 5);
    // 57600 seconds are 16 hours, so the first note comes at 04:00. The others follow after 3, 7,
    // 14 and 28 days, with empty texts because they have no term here. SP1 starts at 12:01:30,
    // hence the 90 seconds.
    EXPECT_EQ(Pause(),
        (QStringList{"other +57600 Come back", "other +259200 ", "other +604800 ", "other +1209600 ", "other +2419200 ",
            "season +90 Season Wake", "league +90 League Cup", "campaign +90 Lab until 02/01"}));
    // Pausing again replaces the notes and doesn't add eight more.
    EXPECT_EQ(Pause().size(), 8);
    NotificationManager::ResetNotification();
    EXPECT_TRUE(NotificationPlatform::Pending.isEmpty());
}

TEST_F(NotificationsTest, OnlyWithThePlayersConsentAndADeviceThatCan)
{
    UserData::RemoveStrKey("LocalNotice");
    NotificationManager::AddNotification("old", "old", "nobody", 5);
    // Without consent nothing is planned, but nothing is cleared either, so the old note stays.
    // The category "nobody" doesn't come through, which leaves the start of the line empty.
    EXPECT_EQ(Pause(), QStringList(" +5 old"));
    NotificationPlatform::Reset();
    UserData::SetStrKey("LocalNotice");
    NotificationPlatform::Fails = true;
    EXPECT_TRUE(Pause().isEmpty());
}

TEST_F(NotificationsTest, AnOperatorsNoteStaysForTheRun)
{
    Preferences::Set("Admin.Note.Test", QString("Hello"));
    EXPECT_TRUE(Pause().contains("other +15 Hello"));
    // The first pause takes the note out of the preferences. The second still plans it, so it is
    // remembered elsewhere until the game ends.
    EXPECT_FALSE(Preferences::Has("Admin.Note.Test"));
    EXPECT_TRUE(Pause().contains("other +15 Hello"));
}
