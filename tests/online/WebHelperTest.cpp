/*
 * Follows a problem report from its making to its sending, and checks which links may be opened. A
 * report is published into WebHelper::CurrentReport, gathers values, a screenshot and attachments
 * there, and leaves it when a send succeeds. That report, the failure switch and the list of
 * opened links are shared between cases, so the fixture clears them after each one.
 */
#include "CV1UserDataLoaderManager.h"
#include "Machine.h"
#include "Run.h"
#include "StoredUserData2.h"
#include "S.h"
#include "TestMain.h"
#include "UserData.h"
#include "UserReport.h"
#include "WebHelper.h"

class WebHelperTest : public StageTest {
protected:
    void TearDown() override
    {
        ReportService::Fails = false;
        WebHelper::CurrentReport.reset();
        Machine::I().OpenedLinks.clear();
        StageTest::TearDown();
    }
    // The answer may come in a later frame, hence the steps. If none has come by then the optional
    // stays empty, which equals neither true nor false, so either expectation fails.
    static std::optional<bool> Send(const QString &body)
    {
        std::optional<bool> answer;
        WebHelper::SendReport(body, [&](bool sent) { answer = sent; });
        Stage::I().Step(5);
        return answer;
    }
};

TEST_F(WebHelperTest, AReportIsKeptUntilItIsSent)
{
    EXPECT_EQ(Send("nothing there"), false);
    int published = 0;
    WebHelper::PublishReport([&] { ++published; });
    WebHelper::SetReportValue("Poster", "ann");
    ReportService::Fails = true;
    EXPECT_EQ(Send("rude words"), false);
    // Publishing while a report is kept calls back again, but must neither drop its fields nor add
    // a second screenshot.
    WebHelper::PublishReport([&] { ++published; });
    Stage::I().Step(2);
    EXPECT_EQ(published, 2);
    ASSERT_TRUE(WebHelper::CurrentReport);
    EXPECT_EQ(WebHelper::CurrentReport->Fields["Poster"], "ann");
    EXPECT_EQ(WebHelper::CurrentReport->Screenshots.size(), 1);
    ReportService::Fails = false;
    EXPECT_EQ(Send("rude words"), true);
    EXPECT_FALSE(WebHelper::CurrentReport);
}

TEST_F(WebHelperTest, AttachedSavesCarryNoPassword)
{
    SceneObject::Add<UserData>(Stage::I().Canvas());
    auto *loader = SceneObject::Add<CV1UserDataLoaderManager>(Stage::I().Canvas());
    loader->LoadingErrors.Set("FS", "torn");
    for (const char *place : {"PLT", "NEW", "BKU1"})
        loader->SetByKey(place, SaveCopy(R"({"UserPS":"hunter2","SeedForFriendHunt":7})"));
    Run::CurrentChara = std::make_shared<StoredCharaData>();
    auto profile = std::make_shared<StoredUserData2>();
    profile->UserPS = "hunter2";
    UserData::SetThisData(profile);
    WebHelper::PublishReport({});
    WebHelper::AttachCommonFilesForReport();
    QStringList names;
    for (const auto &attachment : WebHelper::CurrentReport->Attachments) {
        names << attachment.FileName;
        // Unzipped first, since a search in the packed bytes would miss the password even if it
        // were there.
        EXPECT_FALSE(S::DoUnzip(attachment.Bytes).contains("hunter2"));
    }
    EXPECT_EQ(names, (QStringList{"userdata.json", "charadata.json", "udl-error.json", "loaded-PLT.json",
                         "masters.json", "errors.json"}));
    Run::CurrentChara.reset();
    // Only the attached copies lose the password; the live profile has to keep it.
    EXPECT_EQ(profile->UserPS, "hunter2");
}

TEST_F(WebHelperTest, OpensOnlyWebAddresses)
{
    for (const char *address :
        {"file:///etc/passwd", "javascript:alert(1)", "cindervaults", "https://example.org/a?b=c"})
        WebHelper::OpenURL(address);
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList("https://example.org/a?b=c"));
    // The sign is E5 98 86 in UTF-8, the space becomes %20 and the & becomes %26, so that it can't
    // begin another parameter.
    EXPECT_EQ(WebHelper::EscapedURL("https://x/?q=", "嘆 &"), "https://x/?q=%E5%98%86%20%26");
}
