#include "TestMain.h"
#include "Machine.h"
#include "MakeJobTierList.h"
#include "StringHelper.h"
#include <QDir>
#include <QFile>

TEST(DeveloperToolsTest, AJobListIsWrittenWholeOrNotAtAll)
{
    const QString list = Machine::I().Data.filePath("../logs/jobtier-rawdata.txt");
    QFile::remove(list);
    const QString packed = StringHelper::DoZip(StringHelper::DoZip(R"({"JobID":"JB000003"})"));
    const QString row = "1,Ann,x,\"" + packed + "\",x,x,9000";
    EXPECT_FALSE(MakeJobTierList{row + "\n2,Bob,x,broken,x,x,1"}.DoMakeList());
    EXPECT_FALSE(QFile::exists(list));
    EXPECT_TRUE(MakeJobTierList{"head,,,\n" + row}.DoMakeList());
    QFile file(list);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_EQ(file.readAll(), "JB000003 9000 Ann");
    QDir(QFileInfo(list).path()).removeRecursively();
}
