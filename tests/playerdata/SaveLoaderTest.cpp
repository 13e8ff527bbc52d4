#include "GamesPlatform.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include "SavedGame.h"
#include "SavedGames.h"
#include <gmock/gmock.h>

using SaveLoader = SavedGame;

TEST_F(SaveLoader, TheLongestPlayedCopyWins)
{
    struct Case {
        double PP2, FS, PLT, GSS;                      // seconds played; 0: no copy there
        bool IgnoresOthers;
        const char *Chosen;
        std::vector<double> Ring;                      // newest first
    };
    const Case cases[] = {
        {300, 300, 0, 0, false, "PP2", {}},
        {300, 301, 0, 0, false, "FS", {}},
        {300, 200, 300, 300, false, "PP2", {}},
        {300, 200, 500, 400, false, "PLT", {200, 300}},
        {300, 200, 0, 500, false, "GSS", {200, 300}},
        {300, 0, 0, 500, false, "GSS", {300}},
        {300, 200, 500, 600, true, "PP2", {}},
        {0, 0, 0, 0, false, "NEW", {}},
    };
    for (const auto &[pp, fs, plt, gss, ignores, chosen, ring] : cases) {
        SCOPED_TRACE(testing::Message() << pp << ' ' << fs << ' ' << plt << ' ' << gss << (ignores ? " ignoring others" : ""));
        for (const QString &file : QDir(folder.path()).entryList(QDir::Files))
            if (file != "server.db") QFile::remove(folder.filePath(file));
        Restart();
        if (pp) Put("PP2", pp);
        if (fs) Put("FS", fs);
        if (plt) Put("PLT", plt, "cloud-user", "cloud-pass");
        if (gss) Put("GSS", gss);
        CV1UserDataLoaderManager::SetIgnoreAutoRestore(ignores);
        Load();

        EXPECT_EQ(Loader().LoadedKey, chosen);
        EXPECT_EQ(Played(), std::max({ignores ? 0 : std::max(plt, gss), pp, fs}));
        for (int i = 0; i < 10; ++i) {
            const SaveCopy backup = Loader().GetByKey("BKU" + QString::number(i + 1));
            ASSERT_EQ(bool(backup), i < int(ring.size())) << i;
            if (backup) EXPECT_EQ(Played(backup.Data()), ring[size_t(i)]);
        }
        EXPECT_EQ(UserData::UserID() == "cloud-user", QString(chosen) == "PLT");
    }
}

TEST_F(SaveLoader, ACloudCopyWithHalfAnAccountLeavesTheAccountAlone)
{
    const QString id = UserData::UserID();
    Put("PLT", 500, "cloud-user", "");
    Load();
    EXPECT_EQ(Loader().LoadedKey, "PLT");
    EXPECT_EQ(UserData::UserID(), id);
}
