#include "ContentStore.h"
#include "BMS.h"
#include "SmallTables.h"
#include "Frame.h"

// The tables of the first release, as the build packed them.
class RealContent : public SmallTables {
protected:
    void SetUp() override
    {
        SmallTables::SetUp();
        masters.Init([&](bool result) { loaded = result; });
        Frame::I().Run(1. / 60);
        ASSERT_TRUE(loaded);
    }
    struct Loader : Masters {
        Loader() { OnWake(); }
    } masters;
    bool loaded = false;
};

TEST_F(RealContent, EveryTableArrivesWhole)
{
    EXPECT_TRUE(masters.MasterPrepared);
    EXPECT_TRUE(masters.CheckMasterNumByFile());
    for (const char *table : {"adsgift", "amulet", "denemy", "discount", "droomstate", "dungeon", "efact", "efcalcer",
             "effect", "enemy", "enemymod", "eventscene", "food", "freecurrency", "job", "jobskin", "lab", "legendarm",
             "mission", "roomstate", "season", "shopitem", "skill", "skillmod", "skmcalc", "skmodact", "sknode",
             "soulstone", "spreadcurse"})
        EXPECT_NO_THROW(Masters::GetAll(table)) << table;
    EXPECT_TRUE(Masters::Values.ShortLists().isEmpty());
    EXPECT_NO_THROW(BMS::Install(ContentStore::Bytes("masters")));
    EXPECT_FALSE(BMS::All<m_union>().isEmpty());
}

// What the rules read as a number is one: no warning comes from any cell of such a column.
TEST_F(RealContent, NumbersReadWithoutAWarning)
{
    const Warnings warnings;
    for (const QString &name : masters.MasterNames)
        for (const ExMasterData *row : Masters::GetAll(name)) {
            row->Order(), row->Rarity(), row->Rank(), row->Price(), row->HP(), row->Cooldown(), row->UseTurn(),
                row->MaxValue();
            row->NeedLevel1(), row->AllowPop(), row->DefaultValue(), row->ScoreRate(), row->JobCategory(), row->Power();
            EXPECT_NO_THROW(row->JsonStringArrayList("CondBody")) << row->ID.toStdString();
        }
    EXPECT_EQ(warnings.Count(), 0);
}
