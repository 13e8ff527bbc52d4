/*
 * Checks the profile as a JSON document: what a fresh one holds, that reading and writing undo
 * each other, how texts with unknown, null or absent members are taken, and how a copy is
 * described in a list. Plain objects go through Json::Write and Json::Read without a running game.
 * The last test changes the shared term store and the machine's UTC offset, and puts both back.
 */
#include "LiveProfile.h"
#include "Machine.h"
#include "TermStore.h"
#include <QScopedValueRollback>
#include <QJsonDocument>
#include <QJsonObject>

using Save = StoredUserData2;

TEST(SaveDocument, BeginsAsANewPlayersProfile)
{
    const QByteArray text = Json::Write(Save());
    const QJsonObject fresh = QJsonDocument::fromJson(text).object();
    EXPECT_EQ(fresh.size(), 36);
    EXPECT_EQ(fresh["UserID"].toString().size(), 16);
    EXPECT_EQ(fresh["StrSet"].toVariant().toStringList(), QStringList({"LocalNotice", "UseNetwork"}));
    EXPECT_EQ(fresh["PossKeys"].toObject().keys(), QStringList("RecentNews"));
    EXPECT_EQ(fresh["TransferCV2Log"], "");
    // An absent member would be undefined rather than null, so this also shows that unset members
    // are written.
    for (const char *unset : {"UserPS", "NameFriendHunt", "LastSavedAt"}) EXPECT_TRUE(fresh[unset].isNull()) << unset;

    // QJsonObject sorts its keys, so the order of the members can be seen only in the raw text.
    EXPECT_TRUE(text.startsWith("{\"UserID\":"));
    EXPECT_LT(text.indexOf("\"FlagOfDeath\""), text.indexOf("\"StrSet\"")) << "members stay in their order";
    EXPECT_LT(text.indexOf("\"Jails\""), text.indexOf("\"LastSavedAt\""));
}

TEST(SaveDocument, ReadsWhatItWrote)
{
    Save save;
    save.Soulstone.Purchase(120);
    save.Soulstone.Use(0.1);
    save.FreeVals.Gain("PlaySec", 3599.9);
    auto job = std::make_shared<StoredJobData>();
    job->ID = "JB000001";
    job->Remodels.append(std::make_shared<StoredLabPartsData>());
    save.JobList.Gain(job);
    save.DevLabPartsStock["1"].append(job->Remodels.first());
    save.Missions.Values["MS1"] = 2;
    save.Analytics.AddJobValue("JB000001", "PLAYNUM", 1);
    save.Jails.append(std::make_shared<StoredJailData>());
    auto chara = std::make_shared<StoredCharaData>();
    chara->CharaBattler = std::make_shared<StoredBattlerData>();
    save.Charas.append(chara);

    const QByteArray text = Json::Write(save);
    const Save read = Json::Read<Save>(text);
    // Comparing the two texts covers whatever is written, without an operator that compares
    // profiles.
    EXPECT_EQ(Json::Write(read), text);
    // The fraction is cut off: rounding 3599.9 would give 3600.
    EXPECT_EQ(read.ThisPlaySec(), 3599);
    EXPECT_EQ(read.JobDataByID("JB000001")->Remodels.first()->OpenKey, job->Remodels.first()->OpenKey);
    EXPECT_EQ(read.JobDataByID("JB000002"), nullptr);
}

TEST(SaveDocument, TakesTextsOfOtherVersions)
{
    const Save save = Json::Read<Save>(
        R"({"Later":{"x":[1]},"Soulstone":{"gain":3},"StrSet":["LocalNotice"],"SeasonPoint":null,"Contracts":null})");
    EXPECT_EQ(save.Soulstone.Current(), 3);
    // The list in the text replaces the two switches of a new profile and isn't added to them.
    EXPECT_FALSE(save.StrSet.Has("UseNetwork")) << "a switch that the player turned off stays off";
    EXPECT_EQ(save.UserID.size(), 16);
    EXPECT_EQ(save.ThisPlaySec(), 0);
    EXPECT_EQ(save.ThisLastSaved(), DateTime());
    EXPECT_FALSE(Json::Write(save).contains("Later"));
}

TEST(SaveDocument, NamesACopyForTheListOfRestores)
{
    TermStore::I().Import("Key,Type,Desc,English\nWD-SaveBackupSlotName-BKU3,,,Backup "
                          "3\nWD-Current-CloudSave-Platform-Android,,,Cloud\n");
    Save save;
    save.FreeVals.Gain("PlaySec", 3661);
    save.LastSavedAt = "2024-05-01T14:03:27.1234567Z";
    // At two hours ahead of UTC, 14:03:27 is shown as 07:03:27. This fits a stored time that
    // counts as Japanese in spite of its Z: less nine hours, plus two. The 3661 seconds are one
    // hour, one minute and one second.
    const QScopedValueRollback zone(Machine::I().UtcOffset, {[] { return 2 * 3600; }});
    EXPECT_EQ(save.strRowForRestoreBackup("BKU3").toStdString(),
        "<color=#990>Backup 3</color>\nLast Saved: 2024-05-01 07:03:27\nPlayed: 01:01:01");
    EXPECT_TRUE(save.strRowForRestoreBackup("PLT").startsWith("<color=#909>Cloud</color>"));
    TermStore::I().Reset();
}
