#include "ContractLists.h"
#include "RoomVisit.h"
#include "StoredCharaData.h"
#include "GameLanguage.h"
#include "TownContractRoomScreen.h"

using namespace RoomVisit;
using testing::HasSubstr;

class ContractRoom : public ArrivedTown {
protected:
    void SetUp() override
    {
        Machine::I().UtcNow = [this] { return utc; };
        ArrivedTown::SetUp();
        BeginProfile();
        Save().Contracts.clear();
        spade = Gain("FD000001");
        act = Gain("FD000014");
        spare = Gain("FD000002");
    }
    static UserData::Contract Gain(const char *food)
    {
        Save().Contracts.append(StoredContractData::MakeByFoodMaster(Masters::GetByID(food)));
        return Save().Contracts.last();
    }
    static void Enter()
    {
        Arrive();
        Visit("contracts");
    }
    static double Studies() { return Save().DarkStudy.Current(); }

    double utc = 1'768'273'200;  // Tuesday, 2026-01-13 12:00 in Japan
    UserData::Contract spade, act, spare;
};

TEST_F(ContractRoom, AMergedContractIsNamedProtectedAndOutlastsTheSalvage)
{
    UserData::GainDarkStudy(2);
    Enter();
    Photograph("contracts");
    EXPECT_FALSE(Shows("discount"));
    PrepareMerge(spade, act);
    Photograph("contracts-merge");
    AgreeTwice("base/button");
    EXPECT_EQ(Studies(), 0);
    EXPECT_THAT(Texts(RowOf(spade)).join(' ').toStdString(), HasSubstr("Spade Clause +1"));
    EXPECT_EQ(spade->States.size(), 2);

    Tap(RowOf(spare));
    EXPECT_EQ(Message(), L::S("DC-Err-CantRenameContract"));
    Answer(true);
    Tap(RowOf(spade));
    Type("Small Print");
    UserData::CanSave = false;
    Tap(Part(spade, "star"));
    EXPECT_TRUE(UserData::CanSave);
    Photograph("contracts-list");
    Back();

    Tap("contractsPanel/salvage");
    EXPECT_FALSE(Part(spade, "check")->isVisible());
    Tap("balk");
    Photograph("contracts-salvage");
    Answer(true);
    EXPECT_EQ(Save().Contracts, ContractLists::Contracts{spade});
    EXPECT_EQ(Studies(), spare->SellPrice());
    EXPECT_THAT(Read("owned"), HasSubstr("1/200"));

    Tap("contractsPanel/salvage");
    Tap("balk");
    EXPECT_EQ(Message(), L::S("LB-Contract-NothingToSalvage"));

    StoredCharaData next;
    next.Init("Agnes", "JB000001", spade->OpenKey, "", "");
    for (const auto &state : spade->States) EXPECT_GE(next.CharaBattler->PVal(state->ParamKey), state->value);
}

TEST_F(ContractRoom, WhatAContractDoesIsReadToItsEnd)
{
    Save().Contracts.clear();
    const MasterRows foods = Masters::GetAll("food");
    for (qsizetype i = 0; i < foods.size(); ++i) {
        Gain(qPrintable(foods[i]->ID));
        const auto merged = Gain(qPrintable(foods[i]->ID));
        for (qsizetype more = 1; more <= i % 5; ++more)
            merged->States += StoredContractData::MakeByFoodMaster(foods[(i + more) % foods.size()])->States;
        merged->AddNum = i % 5;
        if (merged->AddNum) merged->ByName = i % 2 ? "Grandmother's Good Deeds" : "売らない！アグネスの大事な契約書";
    }
    Enter();
    for (const char *language : {"English", "Japanese"}) {
        GameLanguage::Choose(language);
        LangManager().InitLang();
        Tap("owned");
        ExDD2 &list = *ExDD2::Instance();
        QSet<QString> read;
        for (int page = 0; page < list.MaxPage; ++page) {
            list.DoSetPage(page);
            for (double y = 0; y < list.ListView->contentHeight(); y += 300) {
                list.ListView->setContentY(y);
                Stage::I().Step(2);
                for (const auto &row : std::as_const(list.CurrentList)) {
                    if (!row->ThisRow) continue;
                    read += row->OpenKey;
                    for (const Label *label : row->ThisRow->Object()->findChildren<Label *>())
                        EXPECT_FALSE(label->isVisible() && label->truncated()) << label->ReadText().toStdString();
                }
            }
        }
        EXPECT_EQ(read.size(), Save().Contracts.size());
        Back();
    }
}

TEST_F(ContractRoom, ARowGrowsWithItsName)
{
    for (const char *food : {"FD000020", "FD000004", "FD000023", "FD000009"})
        spade->States += StoredContractData::MakeByFoodMaster(Masters::GetByID(food))->States;
    spade->AddNum = 4;
    Enter();
    Tap("owned");
    const double before = RowOf(spade)->height();
    Tap(RowOf(spade));
    Type("Wonderful Merged Warrant");
    EXPECT_GT(RowOf(spade)->height(), before);
}

TEST_F(ContractRoom, OnlyWhatIsTickedIsSalvaged)
{
    Enter();
    Tap("contractsPanel/salvage");
    Tap(Part(act, "check"));
    Tap("balk");
    Answer(true);
    EXPECT_EQ(Save().Contracts, (ContractLists::Contracts{spade, spare}));
}

TEST_F(ContractRoom, AMergeIsRefusedForItsMaterialBeforeItsPrice)
{
    spare->States.first()->EffectID = "EF-gone";
    spare->States.resize(1);
    Enter();
    PrepareMerge(spade, spare);
    Tap("base/button");
    EXPECT_THAT(Question().toStdString(), HasSubstr(L::S("DC-Help-ContractMerge-NoUnique").toStdString()));
    Answer(true);
    EXPECT_EQ(Toast(), L::S("DC-Alt-CanNotMerge-NoParam"));

    Tap("material/button");
    EXPECT_THAT(Read("list"), HasSubstr("EF-gone"));
    Tap(Part(act, "select"));
    Tap("base/button");
    Answer(true);
    EXPECT_EQ(Toast(), L::S("TEXT_NOT_ENOUGH_DARK_STUDY"));
    EXPECT_EQ(Save().Contracts.size(), 3);

    while (spade->States.size() < 5) spade->States.append(act->States.first()->CopyThis());
    Back();
    Photograph("contracts-full");
    Tap(Part(spade, "select"));
    EXPECT_EQ(Message(), L::S("DC-Alt-CantMerge5Ability"));
}

TEST_F(ContractRoom, MergingIsCheaperOnThursdaysUntilTheDayEnds)
{
    utc += 2 * 86'400;
    ServerTimeManager::Reset();
    Enter();
    EXPECT_EQ(Read("discount"), "25% off until 1/16 05:00, Japan time");
    PrepareMerge(act, spade);
    EXPECT_THAT(Read("cost"), HasSubstr("Cost: 6"));  // of 8
}

TEST_F(ContractRoom, TheOrderIsChosenAndItsDialogCanBeLeft)
{
    Enter();
    Tap("order");
    Choose(2);
    EXPECT_EQ(UserData::GetContractListSortList().join(','), "pr,st,nm");
    EXPECT_EQ(Save().Contracts.first(), act);
    EXPECT_THAT(Read("dropdown"), HasSubstr("1. Rarity"));
    Back();
    EXPECT_FALSE(Shows("dropdown"));
}

TEST_F(ContractRoom, TheGridProtectsMergesAndSalvages)
{
    UserData::GainDarkStudy(2);
    Scenes::I().Load("contract-grid");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("openGrid"); }));
    EXPECT_TRUE(Shows("currencies")) << "the header has come to its place";
    Tap("openGrid");
    Answer(true);
    const GridNewContract &grid = *SceneObject::FindActive<GridNewContract>();
    const auto part = [&](int row, const char *name) { return grid.GridRows[row]->findChild<QQuickItem *>(name); };

    Tap(part(0, "check"));
    Tap(part(0, "star"));
    Tap("grid/salvage");
    EXPECT_EQ(Question(), "") << "a protected one is no longer ticked";
    Tap(part(2, "check"));
    Photograph("contracts-grid");
    Tap(part(0, "select"));
    EXPECT_EQ(Toast(), L::S("DC-Alt-UncheckedForBulk"));
    Tap("material/button");
    Tap(Part(act, "select"));
    Tap("base/button");
    Answer(true);
    Back();
    ASSERT_EQ(grid.GridRows.size(), 2);

    SceneObject::Get<RowNewContractChild>(part(0, "name"))->OnPointerDown();
    Settle();
    Type("Small Print");
    EXPECT_THAT(Read("grid"), HasSubstr("Small Print +1"));

    Tap(part(1, "check"));
    AgreeTwice("grid/salvage");
    EXPECT_EQ(grid.GridRows.size(), 1);
    EXPECT_EQ(Studies(), spare->SellPrice());
}
