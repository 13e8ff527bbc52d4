#include "MasterQuery.h"
#include "RoomVisit.h"
#include "StoredJailData.h"
#include "app/StartedGame.h"
#include "dungeon/LiveRun.h"
#include <QRegularExpression>

using namespace RoomVisit;
using testing::HasSubstr;

static UserData::Corpse Corpse(int injury, double power = 10, const char *job = "JB000101")
{
    const auto corpse = StoredJailData::CreateNew(Masters::GetByID(job), 0);
    corpse->Params = Masters::GetByID(job)->SecretStateIn();  // without those that chance adds
    corpse->Injury = injury;
    corpse->Power = corpse->Tough = power;
    return corpse;
}

static void Own(double fragments) { UserData::GainFoD(fragments - UserData::FoD().Current()); }
static QString Balance() { return UserData::FoD().CurrentForPlusMinus(); }

class Jail : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        BeginProfile();
        Arrive();
        Own(1000);
    }
    static void OpenFirst(const char *list)
    {
        Visit("jail");
        Tap(list);
        Choose(0);
    }
};

TEST_F(Jail, TheMarketAsksForMoneyBeforeRoomAndLeavesNoPriceBehind)
{
    Save().CorpseMarket = {Corpse(20)};
    Save().Jails = {Corpse(1), Corpse(2), Corpse(3)};
    Own(29);
    OpenFirst("market");
    EXPECT_EQ(Toast(), L::S("TEXT_NOT_ENOUGH_FOD"));
    Tap("dropdown/help");
    Photograph("jail-market-help");
    EXPECT_TRUE(Message().contains("Luck+5") && Message().contains(Masters::GetByID("SK000111")->DispName()));
    Answer(true);
    Own(30);
    Choose(0);
    EXPECT_EQ(Toast(), L::S("TEXT_ALERT_JAIL_IS_FULL"));
    Save().Jails.removeLast();
    Choose(0);
    Tap("menu");
    EXPECT_FALSE(Shows("grandMenu"));
    Back();
    EXPECT_EQ(Balance(), "30");
    EXPECT_TRUE(Shows("dropdown"));
}

TEST_F(Jail, LookingAtACaptiveFindsNothing)
{
    UserData::SetFreeValue("ChallengedCount", 1);
    Save().Jails = {Corpse(20)};
    Visit("jail");
    Tap("corpses");
    const QStringList log = UserData::GetAdventureLogs();
    Random::Seed(1);
    for (int look = 0; look < 40; ++look) {
        Choose(0);
        ASSERT_TRUE(Shows("corpse"));
        Back();
    }
    EXPECT_EQ(UserData::GetAdventureLogs(), log);
    for (const ExMasterData *arm : Masters::GetAll("legendarm")) EXPECT_FALSE(UserData::HasLegendary(arm->ID));
}

TEST_F(Jail, CombiningIsRefusedOrCancelledWithoutLoss)
{
    const auto starred = Corpse(1);
    starred->IsStar = true;
    Save().Jails = {Corpse(50), starred, Corpse(50)};
    Save().Jails.last()->ByName = "Gravel";
    Save().TempJails = {Corpse(51)};
    Own(299);
    OpenFirst("corpses");
    Tap("combine");
    EXPECT_EQ(Choices().size(), 2);
    Choose(0);
    EXPECT_EQ(Toast(), L::S("DC-Jail-Injury"));
    for (const bool yes : {false, true}) {
        Tap("combine");
        Choose(1);
        EXPECT_THAT(Question().toStdString(),
            HasSubstr(Masters::GetOneByKey("effect", "ParamKey", "Weaken")->DispName().toStdString() + "+30"));
        EXPECT_TRUE(Question().contains("Gravel")) << "who is used up";
        Photograph("jail-combine");
        Answer(yes);
        EXPECT_EQ(Balance(), "299");
    }
    EXPECT_EQ(Toast(), L::S("TEXT_NOT_ENOUGH_FOD"));
    EXPECT_EQ(Save().Jails.size(), 3);
}

TEST_F(Jail, TwoQuickTapsPayAndPayOutOnce)
{
    Save().CorpseMarket = {Corpse(75, 35)};
    OpenFirst("market");
    AgreeTwice("corpse/purchase");
    EXPECT_EQ(Balance(), "970");
    Back();
    Tap("corpses");
    Choose(0);
    AgreeTwice("corpse/salvage");
    EXPECT_EQ(Balance(), "1170");
    EXPECT_THAT(Read("dropdown"), HasSubstr(L::S("LB-Jail-EmptyJail").toStdString()));
    Photograph("jail-empty");
}

TEST_F(Jail, AProtectedCorpseIsCopiedButNotSalvaged)
{
    Save().Jails = {Corpse(80)};
    OpenFirst("corpses");
    Tap("protect");
    Tap("corpse/salvage");
    EXPECT_EQ(Toast(), L::S("TEXT_ALERT_CANT_ABANDON_JAIL"));
    Tap("copy");
    EXPECT_EQ(Message(), L::S("DC-Alt-CanNotCopyJail-NoConsume"));
    Answer(true);

    UserData::GainFreeCurrency("FC000002", 1);
    AgreeTwice("copy");
    ASSERT_EQ(Save().Jails.size(), 2);
    EXPECT_EQ(Save().Jails[1]->Injury, 99);
    EXPECT_FALSE(Save().Jails[1]->IsStar);
    EXPECT_NE(Save().Jails[1]->Params[0], Save().Jails[0]->Params[0]);
    EXPECT_EQ(UserData::GetFreeCurrency("FC000002"), 0);
}

TEST_F(Jail, ATradeInTakesAFittingCorpseAndTheRequestStays)
{
    const auto request = Corpse(60, 15, "JB000105");
    request->Params.clear();
    Save().TradeinCorpse = {request};
    Save().Jails = {Corpse(61, 15), Corpse(60, 15)};
    Visit("jail");
    Tap("tradein");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_HELP_TRADEIN"));
    Back();
    EXPECT_EQ(Message(), "");
    Choose(0);
    ASSERT_EQ(Choices().size(), 1);
    Choose(0);
    Answer(true);
    ASSERT_EQ(Save().Jails.size(), 2);
    EXPECT_EQ(Save().Jails[0]->Injury, 61);
    EXPECT_EQ(Save().Jails[1]->JobID.ID, "JB000105");
    EXPECT_EQ(Message(), "");

    Save().Jails[1]->IsStar = true;
    Choose(0);
    EXPECT_EQ(Toast(), L::S("TEXT_ALERT_NOT_FOUND_TRADEIN_COND"));
}

TEST_F(Jail, ATradeInGivesWhatItsQuestionTells)
{
    Random::Seed(1);
    UserData::CheckStrKeyYet("TradeinTutorial");
    static const QRegularExpression ranges("(\\d+) to (\\d+)");
    for (const ExMasterData *job : MasterQuery::RandomJailJobList()) {
        const auto request = Corpse(99, 0, job->ID.toUtf8());
        request->Params.clear();
        Save().TradeinCorpse = {request};
        Save().Jails = {Corpse(20, 31)};
        Visit("jail");
        Tap("tradein");
        Choose(0);
        Choose(0);
        const QString question = Question();
        EXPECT_TRUE(question.contains(job->DispName()) && question.contains("Power 31")) << question.toStdString();
        if (job->ID == "JB000105") Photograph("jail-trade-in-question");
        QList<int> told, seen{99, 0, 99, 0, 99, 0};
        for (auto match = ranges.globalMatch(question); match.hasNext();) {
            const auto range = match.next();
            told << range.captured(1).toInt() << range.captured(2).toInt();
        }
        for (int draw = 0; draw < 100; ++draw) {
            const auto reward = request->CreateTradeinReward();
            for (const auto &[at, value] :
                {std::pair{0, int(reward->Power)}, {2, int(reward->Tough)}, {4, reward->Injury}}) {
                seen[at] = std::min(seen[at], value);
                seen[at + 1] = std::max(seen[at + 1], value);
            }
        }
        EXPECT_EQ(told, seen) << question.toStdString();
        Answer(false);
        Back();
        Back();
    }
}

TEST_F(Jail, NamesAreShortPlainAndNeverEmpty)
{
    Save().Jails = {Corpse(10)};
    OpenFirst("corpses");
    const std::pair<QString, QString> cases[] = {{"<size=99><<b>b>Bob</b>", "bBob"}, {"  ", "bBob"},
        {"<b></b>", "bBob"}, {QString(5000, 'W'), QString(24, 'W')}};
    for (const auto &[typed, name] : cases) {
        Tap("corpse/rename");
        Type(typed);
        EXPECT_EQ(Save().Jails[0]->ByName, name);
    }
}

TEST_F(Jail, RowsThatAreGoneLeaveTheRestUsable)
{
    const auto odd = Corpse(10), jobless = Corpse(10);
    odd->Params.last()->EffectID = "EF-gone";
    odd->Params.last()->ParamKey = "Gone";
    odd->Skills.append(std::make_shared<MasterID>("SK-gone"));
    jobless->JobID = MasterID("JB-gone");
    Save().Jails = {odd};
    Save().CorpseMarket = Save().TradeinCorpse = {jobless};
    UserData::AfterLoadOrInit();
    EXPECT_FALSE(Save().CorpseMarket.contains(jobless) || Save().TradeinCorpse.contains(jobless));
    EXPECT_FALSE(Save().TradeinCorpse.isEmpty());
    OpenFirst("corpses");
    EXPECT_THAT(Read("corpse"), testing::AllOf(HasSubstr("EF-gone"), HasSubstr("SK-gone")));
}

class JailAcrossRestarts : public StartedGame {
protected:
    static void Tap(const char *path) { StageTest::Tap(path); }
    static StoredUserData2 &Save() { return *UserData::ThisData(); }
};

TEST_F(JailAcrossRestarts, TwoBoughtCorpsesBecomeOneThatIsNamedProtectedAndKept)
{
    StartIntoTown();
    Own(1000);
    Save().CorpseMarket = {Corpse(20, 7), Corpse(30, 9, "JB000111"), Corpse(10, 20, "JB000116")};
    if (!Shows("jail")) Tap("menu");
    Tap("jail");
    Photograph("jail");
    Tap("market");
    Photograph("jail-market");
    for (const char *left : {"970", "910"}) {
        Choose(0);
        EXPECT_THAT(Read("currencies"), HasSubstr(left));
        Photograph("jail-purchase");
        Tap("corpse/purchase");
        Answer(true);
        EXPECT_EQ(Balance(), left);
    }
    EXPECT_EQ(Choices().size(), 1);
    Back();
    EXPECT_THAT(Read("corpses"), HasSubstr("2/3"));

    Tap("corpses");
    Choose(0);
    Tap("combine");
    Choose(0);
    EXPECT_THAT(Question().toStdString(), HasSubstr("Power 16 / Toughness 16 / Injury 50%"));
    Answer(true);
    EXPECT_THAT(Read("corpse"), HasSubstr("Power: 16"));
    EXPECT_THAT(Read("currencies"), HasSubstr("760"));
    Tap("corpse/rename");
    Type("Patchwork");
    Tap("protect");
    Photograph("jail-corpse");

    Behaviour::TellQuit();
    StartIntoTown();
    ASSERT_EQ(Save().Jails.size(), 1);
    EXPECT_TRUE(Save().Jails[0]->IsStar);
    EXPECT_EQ(Save().Jails[0]->MakeCharaData()->ByName, "Patchwork");
    EXPECT_EQ(Balance(), "760");
}

using HoldingCell = LiveRun;

TEST_F(HoldingCell, ACapturedEnemyIsMovedIntoTheJailDuringTheRun)
{
    Masters::Values.OriginalCaptureRate = 100;
    Chara().SetCurrentEnemyBattlerNormal(Masters::GetByID("EN000001"));
    Chara().AfterSetEnemyBattleInit();
    Chara().InsertRecentEvent(Run::ROOM_TYPE_BATTLE);
    Enter("SelectPAct");
    Foe().SetHP(1);
    for (int turn = 0; turn < 30 && Save().TempJails.isEmpty(); ++turn) {
        if (State() == "SelectPAct") Tap(Find("skills")->childItems().first());
        Settle();
    }
    Stage::I().Step(300);

    Tap("menu");
    Photograph("run-menu-holding-cell");
    Tap("menuHoldingCell");
    Choose(0);
    EXPECT_FALSE(Shows("combine") || Shows("protect") || Shows("copy"));
    Photograph("holding-cell");
    Tap("intoJail");
    Answer(true);
    EXPECT_TRUE(Shows("combine") && Shows("protect") && Shows("copy"));
    Tap("corpse/close");
    EXPECT_THAT(Read("dropdown"), HasSubstr("0/10"));
    EXPECT_EQ(Save().Jails.size(), 1);
}
