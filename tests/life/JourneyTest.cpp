#include "Belongings.h"
#include "PanelRotater.h"
#include "Syndicate2Service.h"
#include "TownMissionManager.h"
#include "WalkedGame.h"
#include "facilities/RoomVisit.h"
#include "players/ChattingTown.h"
#include "players/RankedTown.h"
#include "town/ShopTown.h"

using namespace RoomVisit;
using testing::HasSubstr;

namespace {

StoredUserData2 &Save() { return *UserData::ThisData(); }

UserData::Contract Material()  // not every contract has something to pass on
{
    const auto found = std::ranges::find_if(Save().Contracts, &StoredContractData::HasAddingParamOnMerge);
    return found == Save().Contracts.end() ? nullptr : *found;
}

// One player's evening, by taps alone: what is spent in one place was bought or earned in another.
class Journey : public StartedGame {
protected:
    void TearDown() override
    {
        if (HasFailure()) Photograph("journey");
        Syndicate2Service::I() = {};
        StartedGame::TearDown();
    }

    void BuysSoulstones()
    {
        Enter("soulstones", "soulstonePanel");
        const double before = UserData::CurrentSoulstone();
        Press("SS000006");
        Press("store/pay");
        CloseDialogs();
        EXPECT_EQ(UserData::CurrentSoulstone(), before + 7200);
    }

    void Shops()
    {
        ArrivedTown::Visit("shop");
        ShopTown::TapText(L::S("WORD_SOULSTONE").trimmed());
        Arrives("shopPanel");
        const double before = UserData::CurrentSoulstone();
        Buy("SI000213", "10");  // death fragments
        Buy("SI000214", "2");   // dark studies
        EXPECT_EQ(UserData::FoD().Current(), 500);
        EXPECT_EQ(Save().DarkStudy.Current(), 10);
        EXPECT_LT(UserData::CurrentSoulstone(), before);
    }

    void OpensBoxes()
    {
        const qsizetype amulets = UserData::GainedAmulet().size(), contracts = Save().Contracts.size();
        Enter("amuletBox", "boxPanel");
        Press("boxPanel/buy");
        Arrives("boxResult");
        Press("boxResult/done");
        Enter("contractBox", "boxPanel");
        for (const char *button : {"boxPanel/buy", "boxResult/again", "boxPanel/buy"}) Press(button);
        EXPECT_EQ(UserData::GainedAmulet().size(), amulets + 1);
        EXPECT_EQ(Save().Contracts.size(), contracts + 2);
        for (int more = 0; more < 6 && !Material(); ++more) Press("boxResult/again"), Press("boxPanel/buy");
        ASSERT_TRUE(Material());
    }

    void MergesContracts()
    {
        Enter("contracts", "contractsPanel");
        const qsizetype contracts = Save().Contracts.size();
        const UserData::Contract material = Material();
        PrepareMerge(Save().Contracts[Save().Contracts.first() == material], material);
        Tap("base/button");
        Answer(true);
        EXPECT_EQ(Save().Contracts.size(), contracts - 1);
        EXPECT_LT(Save().DarkStudy.Current(), 10);
    }

    void FitsAPart()
    {
        Enter("lab", "labPanel");
        Tap("develop");
        Tap("grade/go");
        Answer(true);
        Tap("take");
        Answer(true);   // keep it
        Answer(false);  // no other
        Tap("part/fit");
        Answer(true);
        EXPECT_THAT(Read("jobName"), HasSubstr("+1"));
    }

    void BuysABargain()
    {
        Enter("bargains", "shopPanel");
        const qsizetype parts = Save().PossLabParts.size();
        const auto &offers = ControllerTown::Instance()->MissionManager()->ShownRows;
        const auto canPay = [](const auto &row) { return UserData::CanPayableShopitem(row->mission, 1); };
        Tap(Find((*std::ranges::find_if(offers, canPay))->mission->ID));
        Answer(true);
        Tap("take");
        EXPECT_EQ(Save().PossLabParts.size(), parts + 1);
    }

    void BuysACorpse()
    {
        Enter("jail", "jailPanel");
        Tap("market");
        Choose(0);
        Tap("corpse/purchase");
        Answer(true);
        Back();
        Tap("corpses");
        Choose(0);
        Tap("corpse/rename");
        Type("Patchwork");
        ASSERT_EQ(Save().Jails.size(), 1);
        EXPECT_EQ(Save().Jails[0]->ByName, "Patchwork");
    }

    void SendsOdoDown()
    {
        Enter("newAdventurer", "creationPanel");
        Write("creationPanel/name", "Odo");
        Tap("creationPanel/go");
        ASSERT_TRUE(ReachScene("main"));
        EXPECT_EQ(Run::CurrentChara->ByName, "Odo");
        for (int taps = 0; UserData::DictEnemy().isEmpty(); ++taps) {
            ASSERT_LT(taps, 100) << qPrintable(State());
            PlayOn();
            AwaitTurn();
        }
        Tap("menu");
        Tap("menuGiveUp");
        Answer(true);
        ASSERT_TRUE(Reach("GameOver"));
        Settle();
        Tap("closeRun");
        Write("lastWords", "Mind the rope");
        Tap("wordsSend");
        ArriveInTown();
        CloseDialogs();
        EXPECT_TRUE(Save().Charas.isEmpty());

        // The one thing that isn't tapped: league and syndicates are for those who have been down often, and deep.
        UserData::SetClearedFloorMax(10);
        UserData::SetFreeValue("ChallengedCount", 25);
        UserData::SaveDataImmediately();
        StartIntoTown();
    }

    // A first death is a mission, and brings a brass key.
    void TakesRewards()
    {
        Tap("missions");
        EXPECT_FALSE(ChattingTown::Rows().isEmpty());
        Back();
        EXPECT_TRUE(Shows("giftsHint"));
        Tap("gifts");
        Tap("list/balk");
        Answer(true);
        EXPECT_TRUE(Save().GiftBox.isEmpty());
        EXPECT_GE(UserData::NumFreeCostPoss(), 1);
        GoHome();
        const double shards = UserData::GoldenShard().used;
        Tap("chest");
        Answer(true);
        Tap("take");
        EXPECT_GT(UserData::GoldenShard().used, shards);
    }

    void ReadsOfOdo()
    {
        Enter("adventureLog", "logPanel");
        EXPECT_THAT(Read("logPanel"), HasSubstr("Odo"));
        Enter("statistics", "statisticsPanel");
        Tap("tab2");
        EXPECT_THAT(Read("jobRecord"), HasSubstr("Gravedigger"));
        Enter("encyclopedia", "encyclopediaPanel");
        EXPECT_THAT(Read("enemies/met"), testing::StartsWith("1/"));
        Tap("enemies");
        EXPECT_FALSE(ChattingTown::Rows().isEmpty());
        Enter("rankings", "rankingPanel");
        EXPECT_TRUE(RankedTown::OwnRow());
    }

    void Competes()
    {
        Enter("season", "seasonPanel");
        Press("seasonPanel/ranking");
        EXPECT_TRUE(RankedTown::OwnRow());
        Enter("league", "leaguePanel");
        Press("leaguePanel/ranking");
        EXPECT_FALSE(RankedTown::Rows().isEmpty());
        Enter("versus", "versusHomePanel");
        Press("prepare");
        Arrives("versusPanel");
        Tap("switch");
        EXPECT_TRUE(Shows("lasting"));
    }

    void FindsCompany()
    {
        Press("whisper");
        QString code;
        for (const auto &row : ChattingTown::Rows())
            if (row->FilterText.contains("code: ")) code = row->FilterText.section("code: ", 1);
        Enter("union", "unionPanel");
        Tap("unionPanel/change");
        Choose(1);
        Answer(true);
        Answer(true);
        Tap("unionPanel/join");
        ChattingTown::Type(code);
        ChattingTown::ExpectMessage("DC-Alt-Join-Syndicate");
        Tap("unionPanel/chat");
        ChattingTown::Post("Odo is no more");
        EXPECT_THAT(ChattingTown::TopRow().toStdString(), HasSubstr("Odo is no more"));

        Enter("hunt", "huntPanel");
        Tap("huntPanel/friend");
        ChattingTown::TapRow(0);
        Answer(true);
        ChattingTown::ExpectMessage("DC-Alt-Set-SharedHunt");
    }

    void LeavesAndFindsAllAgain()
    {
        const std::string owned = Belongings();
        const int hunt = Save().SeedForFriendHunt;
        bool hasQuit = false;
        Machine::I().Quit = [&](int) { hasQuit = true; };
        ArrivedTown::Visit("exit");
        if (!Question().isEmpty()) Answer(true);
        ASSERT_TRUE(Stage::I().StepUntil([&] { return hasQuit; }));
        Syndicate2Service::I() = {};

        ASSERT_NO_FATAL_FAILURE(StartIntoTown());
        EXPECT_EQ(Belongings(), owned);
        EXPECT_EQ(Save().SeedForFriendHunt, hunt);
        Enter("union", "unionPanel");
        EXPECT_THAT(Read("unionPanel/name"), HasSubstr("The Spade"));
        EXPECT_TRUE(Shows("unionPanel/leave"));
    }

    static void GoHome()
    {
        for (int presses = 0; presses < 8 && !Walker::Reaches(Find("homePanel/missions")); ++presses) Back();
        ASSERT_TRUE(Shows("homePanel"));
    }
    static qsizetype PanelsOfTheTown() { return ControllerTown::Instance()->Rotater->Panels.size(); }

    QSet<QString> panels{"homePanel"};  // those that were visited

private:
    void Enter(const char *door, const char *panel)
    {
        GoHome();
        ArrivedTown::Visit(door);
        Arrives(panel);
    }
    void Arrives(const char *panel)
    {
        Calm();
        CloseDialogs();  // what a first visit explains
        EXPECT_TRUE(Shows(panel)) << panel;
        panels.insert(panel);
    }
    static void Calm()
    {
        EXPECT_TRUE(Stage::I().StepUntil([] { return !IsCovered(); }));
        Settle();
    }
    static void Press(const char *button)
    {
        Tap(button);
        Calm();
    }
    static void CloseDialogs()
    {
        for (int dialogs = 0; dialogs < 5 && !(Question() + Message()).isEmpty(); ++dialogs) Answer(false);
    }
    static void Write(const char *field, const QString &text)
    {
        Tap(field);
        if (auto *typed = qobject_cast<TextField *>(Find(field))) typed->selectAll();
        Stage::I().Type(text);
    }
    static void Buy(const char *offer, const QString &count)
    {
        const TownMissionManager &shop = *ControllerTown::Instance()->MissionManager();
        const auto row =
            std::ranges::find_if(shop.ShownRows, [=](const auto &row) { return row->mission->ID == offer; });
        shop.ListView->MoveTo(int(row - shop.ShownRows.begin()));
        Settle();
        Tap(offer);
        Write("purchase/count", count);
        Tap("purchase/buy");
        Answer(true);
        Tap("take");
    }
    static void AwaitTurn()
    {
        Stage::I().StepUntil(WalkedGame::RunWaits);
        Settle();
        CloseDialogs();
    }
    // One decision of a careful adventurer.
    static void PlayOn()
    {
        if (State() == "SelectPAct") {
            for (QQuickItem *skill : Find("skills")->childItems()) {
                Tap(skill);
                if (Message().isEmpty()) return;
                Answer(true);  // it rests
            }
        }
        for (const char *way : {"answerNo", "keepEquip", "keepSkill", "leaveShop", "gainedClose", "room1"})
            if (Shows(way)) return Tap(way);
    }
};

TEST_F(Journey, LeadsThroughEveryPanelOfTheTownAndIsSaved)
{
    ASSERT_NO_FATAL_FAILURE(StartIntoTown());
    service->InviteTownsfolk();
#define THEN(chapter)                                                                                                  \
    chapter();                                                                                                         \
    ASSERT_FALSE(HasFailure());                                                                                        \
    GoHome()
    THEN(BuysSoulstones);
    THEN(Shops);
    THEN(OpensBoxes);
    THEN(MergesContracts);
    THEN(FitsAPart);
    THEN(BuysABargain);
    THEN(BuysACorpse);
    THEN(SendsOdoDown);
    THEN(TakesRewards);
    THEN(ReadsOfOdo);
    THEN(Competes);
    THEN(FindsCompany);
    THEN(LeavesAndFindsAllAgain);
    EXPECT_EQ(panels.size(), PanelsOfTheTown()) << "a new panel wants a chapter";
}

}  // namespace
