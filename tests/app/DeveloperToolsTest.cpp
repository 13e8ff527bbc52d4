/*
 * Runs two maintenance tools on small texts: one repairs damaged JSON from a backup, the other
 * turns exported rows into a list of jobs and scores. The repair works on strings alone, while the
 * list ends up as a file in the logs folder, which the test clears before and removes afterwards.
 */
#include "masterdata/SmallTables.h"
#include "Machine.h"
#include "MakeJobTierList.h"
#include "S.h"
#include "Test210826.h"
#include <QDir>
#include <QFile>

class DeveloperToolsTest : public SmallTables {};

TEST_F(DeveloperToolsTest, DamagedPartsAndContractsTakeTheValuesOfTheirNamesakes)
{
    for (const char *table : {"lab", "food"}) Add(table, {"ID;ParamKey"});
    Test210826 repair;
    // Entries are matched by OpenKey. "a" gets STR and 5 back from the backup, while "c" has no
    // namesake there and keeps its own values.
    repair.backup = R"([{"OpenKey":"a","ParamKey":"STR","value":5},{"OpenKey":"b","ParamKey":"VIT","value":7}])";
    repair.current = R"([{"OpenKey":"a","ParamKey":"?","value":0},{"OpenKey":"c","ParamKey":"?","value":1}])";
    const QString parts = repair.DoMoveParts();
    EXPECT_TRUE(parts.contains(R"("ParamKey":"STR","value":5)")) << parts.toStdString();
    EXPECT_TRUE(parts.contains(R"("ParamKey":"?","value":1)"));

    // Contracts are matched twice, by OpenKey and then by ParamKey within States: STR goes from 1
    // to 5, and VIT, which the backup lacks, stays 2.
    repair.backup = R"([{"OpenKey":"a","States":[{"ParamKey":"STR","value":5}]}])";
    repair.current = R"([{"OpenKey":"a","States":[{"ParamKey":"STR","value":1},{"ParamKey":"VIT","value":2}]}])";
    const QString contracts = repair.DoMoveFoods();
    EXPECT_TRUE(contracts.contains(R"("ParamKey":"STR","value":5)"));
    EXPECT_TRUE(contracts.contains(R"("ParamKey":"VIT","value":2)"));
}

TEST_F(DeveloperToolsTest, AJobListIsWrittenWholeOrNotAtAll)
{
    const QString list = Machine::I().Data.filePath("../logs/jobtier-rawdata.txt");
    // A list left by an earlier run would spoil the check that a failure writes none.
    QFile::remove(list);
    const QString packed = S::DoZip(S::DoZip(R"({"JobID":"JB000003"})"));
    // The name is in the first column, the doubly packed job in the third and the score in the
    // sixth; the written line puts them as job, score, name.
    const QString row = "Ann,x,\"" + packed + "\",x,x,9000";
    // The first row is good, yet one broken row after it keeps the whole file from being written.
    EXPECT_FALSE(MakeJobTierList{row + "\nBob,x,broken,x,x,1"}.DoMakeList());
    EXPECT_FALSE(QFile::exists(list));
    // A heading line is passed over and doesn't count as broken.
    EXPECT_TRUE(MakeJobTierList{"head,,,\n" + row}.DoMakeList());
    QFile file(list);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_EQ(file.readAll(), "JB000003 9000 Ann");
    QDir(QFileInfo(list).path()).removeRecursively();
}
