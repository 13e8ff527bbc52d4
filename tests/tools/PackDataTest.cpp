/*
 * Runs the program pack_data over small content folders and compares its output and exit code with
 * what designers should be told. Each test writes its files into a temporary folder of its own,
 * then starts the tool either with --check, which only reports, or with a second folder to pack
 * into. Bad content must be named in full and never packed; harmless habits of spreadsheets must
 * change nothing in the packed result. The tool is expected beside the test program, so it has to
 * be built first.
 */
#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <filesystem>
#include <gmock/gmock.h>

// Designers' slips, and what the packing step says of them. One run lists them all, with file, row and column.
class PackData : public testing::Test {
protected:
    // Makes the folders that the path needs and replaces a file that is there already. The bytes
    // go out unchanged, so Windows line ends and broken UTF-8 reach the tool as a test spells
    // them.
    void Write(const QString &file, const QByteArray &text)
    {
        const QString path = folder.filePath(file);
        QDir().mkpath(QFileInfo(path).path());
        QFile sheet(path);
        sheet.open(QIODevice::WriteOnly);
        sheet.write(text);
    }
    // Returns standard output alone; what the tool writes to standard error isn't part of the
    // comparison. The exit code comes back through status.
    std::string Run(const QStringList &arguments, int &status)
    {
        QProcess tool;
        tool.start(QCoreApplication::applicationDirPath() + "/pack_data", arguments);
        tool.waitForFinished();
        status = tool.exitCode();
        return tool.readAllStandardOutput().toStdString();
    }
    QTemporaryDir folder;
};

// All slips lie in one folder, so the test also shows that no finding keeps the tool from going on
// to the next. Rows are counted as in the file, from 1 for the header.
TEST_F(PackData, RefusesBadContentWithFileRowAndColumn)
{
    Write("tables/effect.csv", "ID,Order,ParamKey,MaxValue,IsVisible,NeedLevel1,NeedLevel2,ScoreRate,Colour\n"
                               "# remarks, \"quoted\" or not, are no rows\n"
                               "EF1,1,STR,9999999,1,2,3,100,\n"
                               "EF2,2,Strength,0,1,0,3,100,\n"
                               "EF1,3,DEX,5,1,2,3,100,\n"
                               "EF3,4,DetachShield,99,1,2,3,100,\n"
                               "EF4,5,Masterpiece,99,1,2,3,100,\n"
                               "EF5,Strength,99,1,2,3,100,\n");
    // Doubled quotes are the CSV form of a quote within a cell: CondBody of SK1 reads as a JSON
    // list of three conditions, each with a slip of its own. The quotes around 1,5 keep it one
    // cell, so it fails as a number and not as a cell too many.
    Write("tables/skill.csv", R"(ID,Cooldown,Tag,CondBody,Enable,Image,NeedLevel1,CooldownLv1
SK1,"1,5",learn lern,"[""FreeValG:x,abc"",""PossJob,JB9"",""Owns,1""]",SP9,icon.Atlas.sword,,
SK2,1.5,,[broken,,icon.Atlas.axe,1,
)");
    Write(
        "tables/job.csv", "ID,WeaponState,PossSkills,Price\nJB1,\"[\"\"STR,5\"\",\"\"Might,1\"\"]\",\"SK1,EF1\",500\n");
    // One row gives two findings: 400 differs from the 500 in the job table, and a job on sale may
    // not be the reward of mission MS1 as well.
    Write("tables/shopitem.csv", "ID,RewardType,RewardMasterID,PriceType,Price\nSI1,Job,JB1,Soulstone,400\n");
    Write("tables/mission.csv", "ID,RewardType,RewardMasterID,TriggerKey\nMS1,Job,JB1,Kill-Monstr\n"
                                "MS2,Job,JB1,Kill-EF1\nMS3,Job,JB1,Equip-Param-Critcal\nMS4,Job,JB1,Death-JB1\n");
    // Paying 10 calls for the condition "SumSS,10". The table has no column CondBody at all, and
    // the finding names it all the same.
    Write("tables/eventscene.csv",
        "ID,Rarity,YesData\nES1,10,\"[{\"\"Type\"\":\"\"PaySS\"\",\"\"Value\"\":10},{\"\"Type\"\":\"\"Dance\"\"}]\"\n");
    // Both rows have the same FoodState, so FD2 is told of as a repetition besides the fraction
    // that FD1 shows.
    Write("tables/food.csv", "ID,FoodState\nFD1,\"[\"\"STR,1.5\"\"]\"\nFD2,\"[\"\"STR,1.5\"\"]\"\n");
    Write("tables/dungeon.csv", "ID,DataJson,ArmorIcon\nDG1,\"[\"\"CrySound,1\"\"]\",place_hell\n");
    Write("tables/jobs.csv", "ID\nX\n");
    Write("tables/league.csv", "ID,ParamKey,ParamKey2\nLG1,founders,a\nLG2,founders,b\n");
    // SP1 ends a month before it begins. Compared as text, "2037/9/1" would come after
    // "2037/10/1", so only a comparison of real dates finds this. SP2 has a 30th of February and
    // an hour 25.
    Write("tables/span.csv", "ID,SpanFrom,SpanTo,Note\nSP1,2037/10/1 5:00:00,2037/9/1 5:00:00,\n"
                             "SP2,2037/2/30 5:00:00,2037/03/01 25:00:00,\"one; two\"\n");
    // TEXT_B differs from a tag that the game knows only in its capital letter. In the row of
    // MasterDesc-EF1 {=ScoreRate} names a column of the effect table, {=Power} names none.
    Write("texts/all.csv", "Key,Type,Desc,English,Japanese\nMasterName-EF1,,,Strength,\nWORD_OK,,,\"OK "
                           "{0}\",はい\nMasterName-EF7,,,Lost,迷子\n"
                           "TEXT_A,,,<color=#F00>Red,<color=#F00>赤</color>\n"
                           "MasterDesc-EF1,,,{=Power} more,{=ScoreRate}\n"
                           "TEXT_B,,,<Color=#F00>Red</Color>,赤\n"
                           "TEXT_C,,,by {0},{0}}で\n"
                           "TEXT_D,,,dead; gone,死\n");
    // The header alone is enough for a finding; no row has to use the language.
    Write("texts/more.csv", "Key,Type,Desc,English,Japanese,german\n");
    // Delivers the icon that SK1 asks for. The axe of SK2 is missing here on purpose.
    Write("pictures/all.csv", "Key,Kind,Icon,Tint,Ground\nsword,skill,broadsword,,\n");
    Write("tuning.json", "{\"RerolCost\":5,\"ForgeCost\":\"five\"}");
    Write("graphs/town.scxml",
        "<scxml initial=\"A\"><state id=\"A\"><transition event=\"DONE\" target=\"B\"/></state></scxml>");

    // The bare & comes last because an XML reader can't go on after it; the items before it must
    // have been judged by then.
    Write("feeds/news_en.xml", "<rss><channel>\n<item><title>a</title><link>l</link><pubDate>27.12.2026</pubDate>"
                               "<category>open-lap</category></item>\n"
                               "<item><link>l</link><pubDate>Sun, 27 Dec 2026 09:00:00 GMT</pubDate></item>\n"
                               "<item><title>Fire & water</title></item></channel></rss>");

    int status = 0;
    const std::string findings = Run({"--check", folder.path()}, status);
    EXPECT_EQ(status, 1);
    // Only looked for within the output, so neither their order nor further findings matter. Some
    // speak of tables that were never written, such as enemy.csv. The one that ends in "tables/"
    // also fixes where its message stops.
    for (const char *finding : {
             "tables/effect.csv:1: the game reads no column \"Colour\" of this table",
             "tables/effect.csv:4: EF2 ParamKey: \"Strength\" is tested by no rule",
             "tables/effect.csv:4: EF2 MaxValue: makes the key read 0",
             "tables/effect.csv:4: EF2 NeedLevel1: below 2 gives tier 1 to everybody",
             "tables/effect.csv:5: EF1 ID: stands in tables/effect.csv:3 already",
             "tables/effect.csv:6: EF3 LevelPower1: is read by the rule of DetachShield",
             "tables/effect.csv:7: EF4 ScoreRate: must be above 100",
             "tables/effect.csv:8: 8 cells for 9 columns; an empty cell needs its comma too\ntables/",
             "tables/skill.csv:2: SK1 Cooldown: \"1,5\" is no number",
             "tables/skill.csv:2: SK1 Tag: \"lern\" is no tag",
             "tables/skill.csv:2: SK1 CondBody: \"FreeValG:x,abc\" needs a number",
             "tables/skill.csv:2: SK1 CondBody: \"JB9\" names no row",
             "tables/skill.csv:2: SK1 CondBody: \"Owns\" is no condition",
             "tables/skill.csv:2: SK1 Enable: \"SP9\" names no row",
             "tables/skill.csv:3: SK2 Cooldown: \"1.5\" is cut to a whole number",
             "tables/skill.csv:3: SK2 CooldownLv1: takes the cooldown away",
             "tables/skill.csv:3: SK2 CondBody: invalid JSON",
             "tables/skill.csv:3: SK2 Image: nobody delivers the icon \"icon.Atlas.axe\"",
             "tables/skill.csv:3: SK2 ID: has no sknode row \"Default\"",
             "tables/job.csv:2: JB1 WeaponState: \"Might\" has no effect row",
             "tables/job.csv:2: JB1 PossSkills: \"EF1\" is a row of \"effect\", not of \"skill\"",
             "tables/shopitem.csv:2: SI1 Price: is not what the job costs",
             "tables/mission.csv:2: MS1 RewardMasterID: is sold, too",
             "tables/mission.csv:2: MS1 TriggerKey: \"Kill-Monstr\" is never counted",
             "tables/mission.csv:3: MS2 TriggerKey: \"Kill-EF1\" is never counted",
             "tables/mission.csv:4: MS3 TriggerKey: \"Equip-Param-Critcal\" is never counted",
             "tables/eventscene.csv:2: ES1 CondBody: needs \"SumSS,10\"",
             "tables/eventscene.csv:2: ES1 YesData: \"Dance\" is no action",
             "tables/food.csv:2: FD1 FoodState: \"STR,1.5\" needs a whole number",
             "tables/food.csv:3: FD2 FoodState: [\"STR,1.5\"] stands in line 2 already",
             "tables/dungeon.csv:2: DG1 ArmorIcon: has no dark form \"place_hellex\"",
             "tables/jobs.csv: the game knows no table \"jobs\"",
             "tables/enemy.csv: needs 24 floor bosses",
             "tables/league.csv:3: LG2 ParamKey: founders stands in line 2 already",
             "tables/enemy.csv: needs 1 row EN000210",
             "tables/span.csv:2: SP1 SpanTo: must be later",
             "tables/span.csv:3: SP2 SpanFrom: \"2037/2/30 5:00:00\" is no date",
             "tables/span.csv:3: SP2 SpanTo: \"2037/03/01 25:00:00\" is no date",
             "tables/span.csv:3: SP2 Note: holds a \";\"",
             "tables/sknode.csv: no skill has the Type ForgetRand",
             "tables/sknode.csv: no skill has the Option Critx3",
             "texts/all.csv:2: MasterName-EF1 has no Japanese text",
             "texts/all.csv:3: WORD_OK Japanese has other placeholders than English",
             "texts/all.csv:3: WORD_OK English: {0} gets nothing from the game",
             "texts/all.csv:4: MasterName-EF7 belongs to no row",
             "texts/all.csv:5: TEXT_A English: never closes <color>",
             "texts/all.csv:6: MasterDesc-EF1: {=Power} finds no figure",
             "texts/all.csv:7: TEXT_B English: the game knows no tag <Color=#F00>",
             "texts/all.csv:8: TEXT_C Japanese: a brace stands alone: {0}}で",
             "texts/all.csv:9: English: holds a \";\"",
             "texts/more.csv:1: the game knows no language \"german\", only Japanese, English",
             "tuning.json: RerolCost is no value that the game knows",
             "tuning.json: ForgeCost must be a number",
             "feeds/news_en.xml:2: \"27.12.2026\" is no date",
             "feeds/news_en.xml:2: \"open-lap\" is no category",
             "feeds/news_en.xml:3: an item without title",
             "feeds/news_en.xml:4: Expected",
             "graphs/town.scxml:1: leads to \"B\", which is no state",
         })
        EXPECT_THAT(findings, testing::HasSubstr(finding));
    // The counterpart to the list: an icon that is delivered and a trigger key in its right form
    // must not be complained of.
    EXPECT_THAT(findings, testing::Not(testing::HasSubstr("icon.Atlas.sword")));
    EXPECT_THAT(findings, testing::Not(testing::HasSubstr("Death-JB1")));
    EXPECT_FALSE(QFileInfo::exists(folder.filePath("out")));
    // Without --check the second folder is where the result would go. The same slips must stop the
    // tool before it makes that folder.
    Run({folder.path(), folder.filePath("out")}, status);
    EXPECT_EQ(status, 1);
    EXPECT_FALSE(QFileInfo::exists(folder.filePath("out"))) << "bad content is never packed";
}

// What a spreadsheet saved in its own way is told of alone: hundreds of things seem to be missing then.
TEST_F(PackData, AFileInAForeignFormIsTheOnlyFinding)
{
    Write("tables/effect.csv", "# Strengths\nID;Order\nEF1;1\n");
    Write("texts/all.csv", "Key,Type,Desc,English,Japanese\nA,,,a,a\nB,,,caf\xe9,b\nC,,,\xe9,c\n");
    int status = 0;
    // The whole output is compared, so a single complaint about missing tables or rows would fail
    // the test.
    EXPECT_EQ(Run({"--check", folder.path()}, status),
        "tables/effect.csv:2: has semicolons between its cells; save it with commas\n"
        "texts/all.csv:3: holds letters that are no UTF-8; save the file with the encoding UTF-8\n"
        "2 things to mend in "
            + folder.path().toStdString() + '\n');
    EXPECT_EQ(status, 1);
}

// Japanese spreadsheets leave out the leading zeros of dates, and the seconds.
TEST_F(PackData, TheGameGetsTheSameFromWhatASpreadsheetHasSaved)
{
    // The game's real content, copied, so that the changes below don't touch the source folder.
    std::filesystem::copy(
        SOURCE_DIR "/content", folder.filePath("content").toStdString(), std::filesystem::copy_options::recursive);
    // Packing good content prints nothing, so any finding fails the test here.
    const auto pack = [&](const QString &out) {
        int status = 0;
        EXPECT_EQ(Run({folder.filePath("content"), folder.filePath(out)}, status), "");
    };
    const auto packed = [&](const QString &asset) {
        QFile file(folder.filePath(asset));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    };
    // Insists that the pattern has changed something. Otherwise the file would be packed twice in
    // the same form and the comparison would prove nothing.
    const auto change = [&](const QString &file, const QRegularExpression &from, const QString &to) {
        const QString text = packed("content/" + file), changed = QString(text).replace(from, to);
        EXPECT_NE(text, changed);
        Write("content/" + file, changed.toUtf8());
    };
    pack("before");
    // Makes "2037/01/05 05:00:00" into "2037/1/5 5:00:00". Minutes and seconds keep their zeros,
    // as they follow a colon.
    change("tables/span.csv", QRegularExpression("([/ ])0([0-9])"), "\\1\\2");
    // Cuts seconds that are zero: "5:00:00" becomes "5:00".
    change("tables/span.csv", QRegularExpression("(:[0-9]+):00"), "\\1");
    // Without the multiline option ^ matches only at the start of the text. So one remark, with a
    // stray quote and a semicolon in it, and one line of empty cells come before the header, and
    // both must be passed over.
    change("texts/builtin.csv", QRegularExpression("^"), "# The first; 5\" wide,,,,\n,,,,\n");
    pack("after");
    for (const char *asset : {"/span", "/import-prepared"}) {
        // packed() gives an empty array for a file that isn't there, and two missing files would
        // be equal; hence this check first.
        EXPECT_FALSE(packed(QString("before") + asset).isEmpty());
        EXPECT_EQ(packed(QString("before") + asset), packed(QString("after") + asset));
    }
}

// French has a text for A alone, and that must pass without a word, while the gap in the Japanese
// of C is still a finding. Quoted or not, cells count the same.
TEST_F(PackData, ALanguageCanBeBegunWithOneText)
{
    // As spreadsheets save it: all cells in double quotes, Windows line ends, their own file beside it.
    Write("texts/all.csv", "\"Key\",\"Type\",\"Desc\",\"English\",\"Japanese\",\"French\"\r\n"
                           "\"# The first\",\" the second\",\"\",\"\",\"\",\"\"\r\n"
                           "\"A\",,,\"a\",\"a\",\"un\"\r\nB,,,b {0},b {0},\r\nC,,,c,,\r\n");
    // No text at all, only bytes that would be invalid if the tool read it as a table.
    Write("texts/all.ods", "PK\x03\x04\xff");
    int status = 0;
    const std::string findings = Run({"--check", folder.path()}, status);
    EXPECT_THAT(findings, testing::Not(testing::HasSubstr("French")));
    // The remark's first cell begins with a quote in the file, the # comes after it; it must be
    // taken for a remark nevertheless.
    EXPECT_THAT(findings, testing::Not(testing::HasSubstr("#")));
    EXPECT_THAT(findings, testing::HasSubstr("texts/all.csv:5: C has no Japanese text"));
}
