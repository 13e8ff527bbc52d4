/*
 * Runs the game program with --tool as a process of its own, then checks its exit status, its
 * output and what the service holds afterwards. Start passes arguments and typed lines and leaves
 * the output in said, which therefore belongs to the latest Start. The cases expect 0 for work
 * done, 1 for a refusal or failure and 2 for wrong arguments. They arrive in the town before they
 * read the service back through Stock or DUVManager. The sheet and sandbox cases need no tool.
 */
#include "DUVManager.h"
#include "ExMasterData.h"
#include "GameDatabase.h"
#include "GameProcess.h"
#include "L.h"
#include "LocalServer.h"
#include "SheetMovers.h"
#include "S.h"
#include "WebHelper.h"
#include "town/ArrivedTown.h"
#include <QScopeGuard>
#include <gmock/gmock.h>

using testing::HasSubstr;

// The built program's tools, on the data folder whose server the town of the case talks to.
class Tools : public ArrivedTown {
protected:
    QString File(const QString &name, const QByteArray &bytes)
    {
        QFile file(folder.filePath(name));
        // The file is closed, and with that written out, when the function returns, so a tool
        // started afterwards reads all of it.
        EXPECT_TRUE(file.open(QIODevice::WriteOnly) && file.write(bytes) >= 0);
        return file.fileName();
    }
    QString File(const QString &name, const QString &text) { return File(name, text.toUtf8()); }
    // Without this overload a literal would fit both of the others equally well, and the call
    // wouldn't compile.
    QString File(const QString &name, const char *text) { return File(name, QByteArray(text)); }
    QString Copy(const QString &name)  // of the town's save, as the service keeps it
    {
        if (!UserData::FreeVal("PlaySec")) UserData::SetFreeValue("PlaySec", 60);
        // The line break at the end belongs to the trial: the tools have to take the copy in spite
        // of it.
        return File(name, S::DoZip(S::ToJson(Save())) + '\n');
    }
    int Start(const QStringList &arguments, const QByteArray &typed = "")
    {
        GameProcess tool(QStringList{"--data", folder.path(), "--tool"} + arguments, settings);
        // Written before Status, which closes the channel: a tool that asks for more than was
        // typed meets the end of its input and doesn't wait.
        tool.write(typed);
        const int status = tool.Status();
        said = tool.Said;
        return status;
    }
    // Fetches one record's body the way a game does. The answer comes by callback, so Settle has
    // to run before the return; without one the result is empty.
    static QString Stock(const QString &id, const QString &password)
    {
        QString body;
        DUVManager::S()->GetStock(id, password, [&](const auto &record) { body = record.body; });
        Settle();
        return body;
    }
    // Read at each Start, so a change holds for the tools started after it.
    QMap<QString, QString> settings{{"CINDERVAULTS_ADMIN_CREDIT", "sesame"}};
    std::string said;
};

TEST_F(Tools, AMovedBalanceIsReceivedInTheShop)
{
    // Spaces around the fields, an empty column between them, Windows line ends and a blank last
    // line all have to be put up with.
    const QString sheet = File("paid.tsv", UserData::UserID() + " \t\t120 \t\r\n\r\n");
    // The player hasn't arrived yet, so the amount is only laid aside, which the tool reports with
    // status 1.
    EXPECT_EQ(Start({"balances", sheet}), 1);
    EXPECT_THAT(said, HasSubstr("the balance waits"));
    Arrive();
    const double before = UserData::CurrentSoulstone();
    Visit("soulstones");
    Tap("receive");
    if (!Question().isEmpty()) Answer(true);
    EXPECT_EQ(UserData::CurrentSoulstone(), before + 120) << "also when it was there before its player";
    ASSERT_EQ(Start({"balances", sheet}), 0) << said;
    // 1/3 counts lines: the sheet's two line breaks make three, and the row is the first.
    EXPECT_THAT(said, HasSubstr("[Import] Success! @" + UserData::UserID().toStdString() + " = 120 1/3"));

    settings["CINDERVAULTS_ADMIN_CREDIT"] = "";
    EXPECT_EQ(Start({"balances", sheet}), 1);
    EXPECT_THAT(said, HasSubstr("CINDERVAULTS_ADMIN_CREDIT"));
}

TEST_F(Tools, ABanSheetBansItsRows)
{
    // The player has to be known to the server first, as a ban for an unknown id is refused.
    Arrive();
    ASSERT_EQ(Start({"bans", File("bans.txt", " " + UserData::UserID() + " \r\n")}), 0) << said;
    bool banned = false;
    DUVManager::S()->CheckBanned(
        UserData::UserID(), UserData::UserPS(), "", {}, [&](const QString &) { banned = true; });
    Settle();
    EXPECT_TRUE(banned);
}

TEST_F(Tools, ARankingThatCantBeReadLeavesTheOthers)
{
    // Packed twice over: the body "old" by itself, and then the whole list around it.
    const QString entries = R"([{"poster":"ann","score":9,"body":")" + S::DoZip("old") + "\"}]";
    // The status tells of Bad.txt, yet Old.txt after it is still taken in, as a ranking named
    // after the file without its ending.
    EXPECT_EQ(Start({"rankings", File("Bad.txt", "?"), File("Old.txt", S::DoZip(entries))}), 1);
    EXPECT_THAT(said, HasSubstr("Bad.txt can't be read"));
    Arrive();
    QList<DUVService::DUVRankingData> ranking;
    DUVManager::S()->GetHighScore(
        "Old", UserData::UserID(), UserData::UserPS(), [&](const auto &all) { ranking = all; });
    Settle();
    ASSERT_EQ(ranking.size(), 1) << said;
    EXPECT_EQ(ranking.first().RawBody(), "old");
}

TEST_F(Tools, ARowThatDoesNothingFailsTheSheet)
{
    Arrive();
    const QString id = UserData::UserID();
    // The complaints tell a malformed row from an unknown id. Quotes aren't taken off, so a quoted
    // id is unknown, and so is one followed by a tab and a reason in a ban sheet. A sheet with
    // nothing but a line break counts as empty.
    const struct {
        const char *Tool;
        QString Sheet;
        const char *Complaint;
    } cases[] = {
        {"balances", id + ",120", "no id, tab and amount"},
        {"balances", id + "\tmuch", "no id, tab and amount"},
        {"balances", "\t\t5", "no id, tab and amount"},
        {"balances", "nobody\t120", "nobody here has this id"},
        {"balances", '"' + id + "\"\t120", "nobody here has this id"},
        {"balances", "\n", "empty"},
        {"bans", "nobody", "nobody here has this id"},
        {"bans", id + "\tcheats", "nobody here has this id"},
        {"bans", "", "empty"},
    };
    for (const auto &[tool, sheet, complaint] : cases) {
        EXPECT_EQ(Start({tool, File("sheet", sheet)}), 1) << tool << ' ' << sheet.toStdString();
        EXPECT_THAT(said, HasSubstr(complaint)) << sheet.toStdString();
    }
    // The refused sheets, including those that name this player, must have left no balance behind.
    EXPECT_EQ(Stock(id + ".economy", UserData::UserPS()), "");
}

TEST_F(Tools, TheServerIsNamed)
{
    const QString sheet = File("bans.txt", "ann");
    // Both point into the case's folder, so the tool can't come upon the game data of whoever runs
    // the tests.
    settings["XDG_DATA_HOME"] = settings["HOME"] = folder.path();
    GameProcess nowhere({"--tool", "bans", sheet}, settings);
    EXPECT_EQ(nowhere.Status(), 1);
    EXPECT_THAT(nowhere.Said, HasSubstr("Which server?"));
    // A folder that doesn't exist has to end in an error, or a ban could seem to succeed on an
    // empty server.
    GameProcess mistyped({"--data", folder.filePath("sharde"), "--tool", "bans", sheet}, settings);
    EXPECT_EQ(mistyped.Status(), 1);
    EXPECT_THAT(mistyped.Said, HasSubstr("There is no server in"));
}

TEST_F(Tools, AnAccountIsRestoredOnlyOnOK)
{
    // The first typed line is the password, the second the confirmation.
    EXPECT_EQ(Start({"account", "ann"}, "wrong\nCancel\n"), 1);
    const QString copy = Copy("save.txt"), text = S::ToJson(Save());
    // This tool asks for no confirmation, so only the password is typed.
    ASSERT_EQ(Start({"account-all", "ann", copy, "60"}, "secret\n"), 0) << said;
    const QString code = QString::fromStdString(said).section("BKCode: ", 1).trimmed();
    // The account exists by now with another password, so even an OK mustn't change it; the
    // records read below still answer to the first one.
    EXPECT_EQ(Start({"account", "ann"}, "wrong\nOK\n"), 1);
    EXPECT_THAT(said, HasSubstr("x - アカウント作成に失敗しました。"));
    Arrive();
    EXPECT_EQ(Stock(code, ""), "ann;secret");
    EXPECT_EQ(S::DoUnzip(Stock("ann.Save", "secret")), text);
}

TEST_F(Tools, AnAccountIsRestoredStepByStep)
{
    const QStringList steps[] = {
        {"account", "bob"}, {"account-save", "bob", Copy("save.txt"), "60"}, {"account-code", "bob"}};
    for (const QStringList &step : steps) {
        // Each step has to turn down an empty password and the operators' own before it takes a
        // proper one.
        EXPECT_EQ(Start(step, "\n"), 1);
        EXPECT_THAT(said, HasSubstr("x - UserPSが空です。"));
        EXPECT_EQ(Start(step, "sesame\nOK\n"), 1) << "the operators' own password";
        EXPECT_THAT(said, testing::Not(HasSubstr("BKCode")));
        ASSERT_EQ(Start(step, "secret\nOK\n"), 0) << said;
        EXPECT_THAT(said, testing::Not(HasSubstr("secret")));
    }
    Arrive();
    // said still holds the output of the last step, the one that prints the code. The record under
    // that code joins id and password with a semicolon.
    EXPECT_EQ(Stock(QString::fromStdString(said).section("BKCode: ", 1).trimmed(), ""), "bob;secret");
    EXPECT_EQ(Start({"account", "bob", "secret"}), 2) << "a password is no argument";
}

TEST_F(Tools, OnlySavesOfTheGameReplaceASave)
{
    Arrive();
    // Puts the save file into the folder, where the tool reads it next.
    UserData::SaveDataImmediately();
    ASSERT_EQ(Start({"account-all", "ann", folder.filePath(UserData::SAVE_FILE), "60"}, "secret\n"), 0) << said;
    const QString good = Stock("ann.Save", "secret");
    ASSERT_FALSE(good.isEmpty());
    const auto store = [&](const QByteArray &file) {
        return Start({"account-save", "ann", File("save", file), "60"}, "secret\nOK\n");
    };
    const QByteArray whole = Json::Write(Save());
    // From not packed at all, through packed JSON that is no user save, to a real save cut off
    // after 999 bytes. The cut comes once before packing, which leaves torn JSON in a whole
    // package, and once after it, which tears the package.
    for (const QByteArray &wrong : {QByteArray("her save"), QByteArray(), S::DoZipBytes("{}"), S::DoZipBytes("[]"),
             S::DoZipBytes(StoredCharaData().StoredJson()), S::DoZip(whole.left(999)).toUtf8(),
             S::DoZipBytes(whole).left(999)}) {
        EXPECT_EQ(store(wrong), 1) << wrong.left(20).toStdString();
        EXPECT_THAT(said, HasSubstr("is no save of the game"));
    }
    // None of the refused files may have touched the save stored before.
    EXPECT_EQ(Stock("ann.Save", "secret"), good);
    EXPECT_EQ(store(S::DoZipBytes(whole)), 0) << "a report's attachment: " << said;
    EXPECT_EQ(S::DoUnzip(Stock("ann.Save", "secret")).toUtf8(), whole);
}

// With a service of their own, the players' reports are among its logs: with the save, which can be given back.
TEST_F(Tools, AProblemReportReachesTheOperators)
{
    Arrive();
    const QString address = service->Local()->Address();
    // Set in this process, because the game that sends the report runs in it. The report then goes
    // to the service, and no reports folder appears.
    qputenv("CINDERVAULTS_SERVICE", address.toUtf8());
    qputenv("CINDERVAULTS_API_KEY", DUVManager::S()->APIKey.toUtf8());
    // Runs on a failed assertion too; otherwise later cases would go on talking to this case's
    // address.
    const auto forget = qScopeGuard([] {
        qunsetenv("CINDERVAULTS_SERVICE");
        qunsetenv("CINDERVAULTS_API_KEY");
    });
    Tap("status");
    for (int question = 0; question < 2; ++question) Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("input/field"); }, 10));
    Tap("field");
    Stage::I().Type("The raven stares");
    Tap("input/ok");
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); }, 10));
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_BUG_REPORT_OK"));
    EXPECT_FALSE(folder.exists("reports"));

    GameDatabase server(folder.filePath("server.db"));
    const auto reports = server.Rows("SELECT id, body FROM records WHERE category = 'Report'");
    ASSERT_EQ(reports.size(), 1);
    EXPECT_THAT(reports[0][1].toString().toStdString(), HasSubstr("The raven stares"));
    // A long attachment is spread over several records, so the matching bodies are joined in the
    // order of their ids. The inner query sorts them, because group_concat takes the rows as they
    // come.
    const auto attached = [&](const char *name) {
        return server
            .Rows("SELECT group_concat(body, '') FROM (SELECT body FROM records WHERE id LIKE ? ORDER BY id)",
                {QString("%.") + name + '%'})[0][0]
            .toString();
    };
    EXPECT_FALSE(QImage::fromData(QByteArray::fromBase64(attached("screen1.jpg").toLatin1())).isNull());
    // The attached save goes back in just as it was stored, which shows that an account can be
    // restored from a report.
    ASSERT_EQ(Start({"account-all", "ann", File("save", attached("userdata.json")), "60"}, "secret\n"), 0) << said;

    // Random characters hardly shrink, so 400,000 of them stay too long for one record even when
    // packed.
    QByteArray years;
    while (years.size() < 400'000) years += S::RandomString(1000).toLatin1();
    WebHelper::PublishReport({});
    WebHelper::SetReportAttachment("years", years);
    std::optional<bool> sent;
    const auto send = [&] {
        WebHelper::SendReport("The raven left", [&](bool ok) { sent = ok; });
        Settle();
    };
    // One request fails, which is enough to fail the first send; the second sends the same report
    // again.
    service->Local()->Do([](GameServer &core) { core.FailNext = 1; });
    send();
    EXPECT_EQ(sent, false);
    send();
    EXPECT_EQ(sent, true);
    // The joined text has to match exactly, so no part left by the failed attempt may stand beside
    // those of the second.
    EXPECT_EQ(QByteArray::fromBase64(attached("years.json").toLatin1()), years) << "longer than a log may be";
}

TEST_F(Tools, TheUnpackersFolderGoesToTheSystemsOpener)
{
    settings["CINDERVAULTS_UNZIP_TOOL"] = "";
    EXPECT_EQ(Start({"unzip"}), 1);
    // Stands in for the desktop's opener and repeats the argument it was given. Its shell is named
    // by a full path and echo is built into it, so it works although PATH holds only this folder.
    QFile::setPermissions(File("xdg-open", "#!/bin/sh\necho \"opened $1\"\n"), QFile::ReadOwner | QFile::ExeOwner);
    settings["PATH"] = settings["CINDERVAULTS_UNZIP_TOOL"] = folder.absolutePath();
    EXPECT_EQ(Start({"unzip"}), 0);
    EXPECT_THAT(said, HasSubstr("opened " + folder.absolutePath().toStdString()));
}

TEST_F(Tools, TheRetiredExportClaimsNoSuccess)
{
    EXPECT_EQ(Start({"older-saves", folder.filePath("saves.txt")}), 1);
    EXPECT_THAT(said, HasSubstr("nothing was written"));
}

TEST_F(Tools, TheSkillListsHoldWhatNoJobOrEnemyProvides)
{
    // A lambda without captures turns into a plain function pointer; its return type is spelled
    // out to match the pointer's.
    const struct {
        const char *Tool, *Table;
        QString (*Provided)(const ExMasterData *);
    } lists[] = {{"untaught-skills", "job", [](const ExMasterData *job) -> QString { return job->PossSkills(); }},
        {"unstolen-skills", "enemy", [](const ExMasterData *enemy) -> QString { return enemy->SteelSkillID(); }}};
    for (const auto &list : lists) {
        ASSERT_EQ(Start({list.Tool}), 0) << said;
        QString provided;
        for (const ExMasterData *row : Masters::GetAll(list.Table)) provided += list.Provided(row) + ' ';
        // Each learnable skill has to be either in the tool's list or among those provided, never
        // in both or neither: unequal booleans say just that. The tab after the ID keeps it from
        // matching the start of a longer one.
        for (const ExMasterData *skill : Masters::GetAllWithTag("skill", "learn"))
            EXPECT_NE(QString::fromStdString(said).contains(skill->ID + '\t'), provided.contains(skill->ID))
                << list.Tool << ' ' << skill->ID.toStdString();
    }
}

TEST_F(Tools, TheJobListLiesWhereTheToolSays)
{
    const QString packed = S::DoZip(S::DoZip(R"({"JobID":"JB000003"})"));
    // The name comes from the first column, the packed job from the third and the number from the
    // sixth; the list turns them round to job, number, name.
    const QString table = File("ranking.csv", "Ann,x," + packed + ",x,x,9000");
    ASSERT_TRUE(folder.mkdir("inner"));  // the list is written beside the data folder
    // This second --data follows the one from Start. With inner as the data folder, the list
    // beside it lands in the case's own folder.
    ASSERT_EQ(Start({"job-list", table, "--data", folder.filePath("inner")}), 0) << said;
    // The tool prints nothing but the path, so its trimmed output can be opened as it is.
    QFile list(QString::fromStdString(said).trimmed());
    ASSERT_TRUE(list.open(QIODevice::ReadOnly)) << said;
    EXPECT_EQ(list.readAll(), "JB000003 9000 Ann");
}

TEST_F(Tools, ReportsGoToStandardOutput)
{
    // The value is filled in as 5 for the old file and 1 for the new, so "1->5" means that the
    // repair goes back to the old value.
    const QString contract = R"([{"OpenKey":"a","States":[{"ParamKey":"STR","value":%1}]}])";
    const std::pair<QStringList, const char *> reports[] = {
        {{"repair-contracts", File("old", contract.arg(5)), File("new", contract.arg(1))}, "@a.STR = 1->5"},
        {{"contracts"}, "<<MasterName-"}, {{"try-numbers"}, "Check Float @1.55"},
        {{"try-list", R"(["a","b"])"}, "a, b"}, {{"try-sessions"}, "Session e end!"},
        {{"repair-parts", File("a", "[]"), File("b", "[]")}, "Successful!"}};
    for (const auto &[arguments, part] : reports) {
        EXPECT_EQ(Start(arguments), 0);
        EXPECT_THAT(said, HasSubstr(part));
    }
    EXPECT_EQ(Start({"bans"}), 2);
}

TEST(Sheet, HoldsARecordInEachRow)
{
    GSS2DUV_Common sheet;
    // One JSON object stands in each line, with Windows line ends between them; a row without a
    // score still counts.
    sheet.fileUsing = "{\"poster\":\"ann\",\"score\":3}\r\n{\"poster\":\"bob\"}";
    const auto entries = sheet.GetToJsonList<GSS2DUV_MoveOlderRanking::SampleData>();
    ASSERT_EQ(entries.size(), 2);
    EXPECT_EQ(entries[0].score, 3);
    EXPECT_EQ(entries[1].poster, "bob");
}

TEST_F(Tools, TheSandboxHasItsButtons)
{
    Scenes::I().Load("sandbox");
    // The scene takes frames to load, and its button can't be tapped before it shows.
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("spawn4"); }));
    Tap("spawn4");
    EXPECT_TRUE(Shows("piece"));
}
