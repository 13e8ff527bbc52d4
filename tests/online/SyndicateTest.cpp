/*
 * Checks that Syndicate2Service takes over what the server says about the player's group, and that
 * an answer without a group leaves none behind. The transport here doesn't reply but keeps the
 * callback, so Ask can look at the service between question and answer. The service writes a copy
 * to the default save file, which TearDown deletes so that the next test starts without it.
 */
#include "DUV.h"
#include "Http.h"
#include "SaveFiles.h"
#include "Syndicate2Service.h"
#include "TestMain.h"

class SyndicateTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        // The requests go through the shared DUV service, which would otherwise try to log in
        // first.
        DUV::S()->SetForceLogin();
        Http::Transport = [this](const HttpRequest &, const Http::OnReply &reply) {
            answer = reply;
            return true;
        };
    }
    void TearDown() override
    {
        SaveFiles::DeleteFile(SaveFiles::DefaultFile);
        Http::Reset();
        StageTest::TearDown();
    }
    int Ask(const HttpReply &reply)
    {
        int ends = 0;
        service.GetCurrentSyndicate([&] { ++ends; });
        EXPECT_FALSE(service.IsSyndicateActive());  // until the answer there is none
        answer(reply);
        Stage::I().Step(2);
        // Counts the calls instead of noting a single one, so a callback that ran twice would be
        // noticed.
        return ends;
    }

    Syndicate2Service service;
    Http::OnReply answer;
};

TEST_F(SyndicateTest, EveryAnswerReplacesTheOneBefore)
{
    EXPECT_EQ(
        Ask({200,
            R"({"id":"group.aB3","poster":"u1","dispname":"The Rope","members":[{"poster":"u1"},{"poster":"u2"}]})", {},
            {}}),
        1);
    EXPECT_TRUE(service.IsSyndicateActive());
    // The id loses its "group." prefix.
    EXPECT_EQ(service.GetCurrentSyndicateID(), "aB3");
    EXPECT_EQ(service.GetCurrentSyndicateName(), "The Rope");
    EXPECT_EQ(service.GetNumSyndicateMembers(), 2);
    EXPECT_TRUE(SaveFiles::Read(SaveFiles::DefaultFile, Syndicate2Service::SAVE_KEY).contains("The Rope"));

    // The player has left it: the copy doesn't bring it back.
    const HttpReply others[] = {
        {200, R"({"id":""})", {}, {}}, {500, "down", {}, {}}, {200, "<html>", {}, {}}, {200, "[1]", {}, {}}};
    for (const HttpReply &reply : others) {
        EXPECT_EQ(Ask(reply), 1) << reply.Body.toStdString();
        // Ready means that the question has been settled, even if the answer was a failure or
        // could not be read.
        EXPECT_TRUE(service.IsReady);
        EXPECT_FALSE(service.IsSyndicateActive());
        EXPECT_EQ(service.GetNumSyndicateMembers(), 0);
    }
}
