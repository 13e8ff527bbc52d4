#include "ExDD2.h"
#include "GridLabPartsRow.h"
#include "RoomVisit.h"
#include "RowExDD2.h"
#include "TownLabManager.h"
#include "TownNewLabManager.h"

using namespace RoomVisit;
using testing::HasSubstr;

namespace {

const ExMasterData *Job(const char *id = "JB000001") { return Masters::GetByID(id); }
int Fitted() { return UserData::GetRemodelNum(Job()); }
QString Fragments() { return UserData::FoD().CurrentForPlusMinus(); }  // coloured while something is pending
void OwnFragments(double amount) { UserData::GainFoD(amount - UserData::FoD().Current()); }

UserData::LabParts PartOf(int rarity)
{
    const auto *row = Masters::GetOneByCond("lab", [=](const ExMasterData *lab) { return lab->Rarity() == rarity; });
    return StoredLabPartsData::Made(*row->StateFromThis());
}

UserData::LabParts UnknownPart()
{
    const auto part = std::make_shared<StoredLabPartsData>();
    part->EffectID = part->ParamKey = "EF-gone";
    return part;
}

QQuickItem *InRow(QQuickItem *row, const char *name) { return row ? row->findChild<QQuickItem *>(name) : nullptr; }
QQuickItem *Listed(int row, const char *name)
{
    const auto record = ExDD2::Instance()->CurrentList.value(row);
    return record && record->ThisRow ? InRow(record->ThisRow->Object(), name) : nullptr;
}

class Lab : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Machine::I().UtcNow = [this] { return utc; };
        BeginProfile();
    }
    static void Enter()
    {
        UserData::SetFreeValue("Lab2Tutorial", 1);
        Arrive();
        OwnFragments(1000);
        UserData::GainSoulstone(500 - UserData::CurrentSoulstone());
        Visit("lab");
    }
    static void Develop(std::initializer_list<bool> keeps)
    {
        Tap("develop");
        Tap("grade/go");
        for (const bool keep : keeps) {
            Answer(true);
            Tap("take");
            Answer(keep);
        }
        Answer(false);
    }
    static qsizetype KeptRows() { return SceneObject::FindActive<TownNewLabManager>()->ListPoss->GridRows.size() - 4; }
    static QQuickItem *Kept(int row, const char *name)
    {
        return InRow(SceneObject::FindActive<TownNewLabManager>()->ListPoss->GridRows.value(row), name);
    }
    static void TakeOffNothing()
    {
        const double stones = UserData::CurrentSoulstone();
        Tap("takeOff");
        EXPECT_EQ(Message(), L::S("TEXT_ALERT_NO_PARTS_ON_JOB", Job()->DispName()));
        Answer(true);
        EXPECT_EQ(UserData::CurrentSoulstone(), stones);
    }
    static void FitFirst()
    {
        Tap("labPanel/fit");
        Tap(Listed(0, "select"));
    }
    double utc = 1'768'446'000;  // a Thursday noon in Japan
};

TEST_F(Lab, PartsAreDevelopedFittedAndSalvaged)
{
    Enter();
    Photograph("lab-empty");
    Tap("changeJob");
    Tap(Listed(0, "question"));
    const QString unfitted = Message();
    Back();
    Back();
    Develop({true, false, true});
    EXPECT_EQ(Fragments(), "916") << "three for 30, and a fifth of that back";
    ASSERT_EQ(Save().PossLabParts.size(), 2);
    ASSERT_EQ(KeptRows(), 2);
    Photograph("lab-develop");

    Tap("part/fit");
    Photograph("lab-question");
    Answer(false);
    AgreeTwice("part/fit");
    EXPECT_EQ(Message(), "") << "the second time there is nothing left to fit";
    EXPECT_EQ(Fragments(), "896");
    EXPECT_THAT(Read("jobName"), HasSubstr("+1"));
    Tap("changeJob");
    EXPECT_THAT(Read("list"), HasSubstr("+1"));
    Photograph("lab-jobs");
    Tap(Listed(0, "question"));
    EXPECT_TRUE(!Message().isEmpty() && Message() != unfitted) << "the part counts among the starting values";
    Photograph("lab-job");
    Back();
    Back();

    const double worth = Save().PossLabParts.value(0)->GetPartsMaster()->SellPrice();
    for (const char *typed : {"ok", "O K", "", "OK"}) {
        EXPECT_EQ(Fragments(), "896");
        Tap("storage");
        Tap("balk");
        Type(typed);
    }
    EXPECT_TRUE(Save().PossLabParts.isEmpty());
    Photograph("lab-storage-empty");
    Back();
    Tap("develop");
    EXPECT_FALSE(Shows("part") || Shows("massSell"));
    EXPECT_EQ(Fragments(), QString::number(896 + worth));
}

TEST_F(Lab, AThumbThatTapsOnPaysForNothing)
{
    const auto tapOn = [](QPointF place) {
        for (int taps = 0; taps < 20; ++taps) Stage::I().Tap(place), Stage::I().Step(20);
    };
    Enter();
    Tap("develop");
    for (int grade = 0; grade < 4; ++grade) {
        tapOn(Stage::I().MiddleOf(Kept(grade, "go")));
        EXPECT_TRUE(Save().PossLabParts.isEmpty()) << "grade " << grade + 1;
        Answer(false);
    }
    Tap("grade/go");
    Answer(true);
    Tap("take");
    tapOn(Stage::I().MiddleOf(Find("confirm/ok")));  // "Take"
    EXPECT_EQ(Save().PossLabParts.size(), 1);

    for (int part = 2; part <= 5; ++part) {
        Answer(true);
        Tap("take");
        Answer(true);
    }
    Answer(false);
    const double fragments = UserData::FoD().Current();
    Tap(Kept(4, "go"));
    tapOn(Stage::I().MiddleOf(Find("confirm/ok")) + QPointF(30, 0));  // the grades move up beneath it
    EXPECT_GT(UserData::FoD().Current(), fragments) << "the salvage pays";
}

TEST_F(Lab, APartThatIsNoLongerMadeKeepsItsStarsAndItsPrice)
{
    const auto part = PartOf(1);
    part->value = 5;
    ASSERT_EQ(part->ParamKey, "STR");
    Save().PossLabParts = {part};
    EXPECT_EQ(part->ThisRarity(), 4);
    Enter();
    Tap("storage");
    Tap("balk");
    Type("OK");
    EXPECT_TRUE(Save().PossLabParts.isEmpty());
    Back();
    EXPECT_EQ(Fragments(), "1080");
}

TEST_F(Lab, TheShopButtonLeadsToTheShop)
{
    Enter();
    Tap("labShop");
    Settle();
    EXPECT_TRUE(Shows("shopPanel"));
    EXPECT_FALSE(Shows("labPanel"));
}

TEST_F(Lab, ASetIsSavedAppliedAndDeleted)
{
    for (const int rarity : {1, 2}) UserData::EquipPartsToJob(Job()->ID, PartOf(rarity));
    Enter();
    InputTextConfirmManager::Instance()->IPFBody->SetText("typed elsewhere");
    Tap("saveSet");
    EXPECT_EQ(InputTextConfirmManager::Instance()->IPFBody->Text(), "");
    Type("<size=99>Dig<<b>ger</size>>" + QString(5000, 'r'));
    ASSERT_EQ(Save().LabSet.size(), 1);
    EXPECT_EQ(Save().LabSet[0]->Name, QString("Digger").leftJustified(40, 'r'));
    Tap("saveSet");
    EXPECT_EQ(Toast(), L::S("TEXT_ALERT_LAB_SET_MAX"));

    Tap("takeOff");
    Answer(true);
    EXPECT_EQ(UserData::CurrentSoulstone(), 400);
    EXPECT_EQ(Fitted(), 0);
    const auto stored = Save().PossLabParts;
    Tap("useSet");
    Photograph("lab-sets");
    Choose(0);
    Answer(true);
    EXPECT_EQ(Save().JobDataByID(Job()->ID)->Remodels, stored);
    EXPECT_TRUE(Save().PossLabParts.isEmpty());
    EXPECT_EQ(Fragments(), "940");
    EXPECT_EQ(UserData::CurrentSoulstone(), 400) << "nothing had to come off";

    UserData::EquipPartsToJob(Job()->ID, PartOf(3));
    OwnFragments(59);
    Tap("useSet");
    Choose(0);
    EXPECT_THAT(Question().toStdString(), HasSubstr("-100"));
    EXPECT_FALSE(Question().contains("of 2")) << "both would come back onto the job";
    Answer(true);
    EXPECT_EQ(Fragments(), "59");
    EXPECT_EQ(UserData::CurrentSoulstone() + UserData::TempPayingSoulstone, 400);

    UserData::EquipPartsToJob("JB000002", Save().JobDataByID(Job()->ID)->Remodels.takeFirst());
    Tap("useSet");
    Choose(0);
    Photograph("lab-set-elsewhere");
    EXPECT_TRUE(Question().contains(L::CL(L::S("LB-Lab-SetParts", 1, 2), "F00"))) << "another job has the other";
    Answer(false);

    Tap("useSet");
    const QPointF row = Stage::I().MiddleOf(Choices().first());
    Stage::I().Press(row);
    Settle();
    Stage::I().Release(row);
    Settle();
    Photograph("lab-delete-set");
    EXPECT_EQ(Question(), L::S("TEXT_CONFIRM_DELETE_ITEM", Save().LabSet[0]->Name));
    Answer(true);
    EXPECT_TRUE(Save().LabSet.isEmpty());
    Tap("saveSet");
    Type("  ");
    EXPECT_THAT(Save().LabSet.value(0)->Name.toStdString(), HasSubstr(Job()->DispName().toStdString() + "-2026/01/15"));
}

TEST_F(Lab, ASetIsPaidWhereItChangesWhatTheJobCarries)
{
    const auto parts = [](const QList<int> &rarities) {
        Records<StoredLabPartsData> made;
        for (const int rarity : rarities) made.append(PartOf(rarity));
        return made;
    };
    Enter();
    StoredJobData &job = Save().OwnJob(Job()->ID);
    job.Remodels = parts({1, 2, 2});
    UserData::AddNewLabSet("twins", Job());
    struct {
        const char *what;
        QList<int> worn, stored;
        double fragments, stones;
    } const cases[]{
        {"all of it, in another order", {2, 1, 2}, {1, 2}, 0, 0},
        {"all that is left of it", {2}, {3}, 0, 0},
        {"nothing is left of it", {3}, {4}, 0, 0},
        {"nor does the job carry anything", {}, {3}, 0, 0},
        {"one of the twins lies in storage", {1, 2}, {2}, 140, 100},
        {"a strange part comes off", {1, 2, 2, 3}, {}, 140, 100},
        {"a strange part comes off the rest", {1, 3}, {}, 140, 100},
        {"a bare job", {}, {1}, 140, 0},
    };
    const auto use = [&](const QList<int> &worn, const QList<int> &stored) {
        job.Remodels = parts(worn);
        Save().PossLabParts = parts(stored);
        OwnFragments(1000);
        UserData::GainSoulstone(500 - UserData::CurrentSoulstone());
        Tap("useSet");
        Choose(0);
        if (!Question().isEmpty()) Answer(true);
    };
    for (const auto &[what, worn, stored, fragments, stones] : cases) {
        use(worn, stored);
        EXPECT_EQ(UserData::FoD().Current(), 1000 - fragments) << what;
        EXPECT_EQ(UserData::CurrentSoulstone(), 500 - stones) << what;
    }
    UserData::SetStrKey("FreeLab");
    use({3}, {4});
    EXPECT_EQ(job.Remodels.size(), 1) << "nor does it lose its parts for nothing where that is free";
}

TEST_F(Lab, MondayIsCheaperUntilTheGameDayEnds)
{
    utc += 4 * 86400;
    UserData::AddNewLabParts(PartOf(1));
    Enter();
    EXPECT_EQ(Read("discount"), "20% off until 1/20 05:00, Japan time");
    FitFirst();
    Answer(true);
    EXPECT_EQ(Fragments(), "984");
}

TEST_F(Lab, TheFirstVisitIsExplainedOnce)
{
    Arrive();
    Visit("lab");
    EXPECT_EQ(Question(), L::S("TEXT_CONFIRM_NEW_LAB"));
    Answer(false);
    Tap("labPanel/close");
    Visit("lab");
    EXPECT_EQ(Question(), "");
}

TEST_F(Lab, ASecondRarePartIsRefusedBeforeASixth)
{
    for (const int rarity : {1, 2, 3, 4, 5}) UserData::EquipPartsToJob(Job()->ID, PartOf(rarity));
    Save().PossLabParts = {PartOf(5), PartOf(4)};
    Save().PossLabParts[0]->Star = Save().PossLabParts[1]->Star = true;
    GameLanguage::Choose("Japanese");
    LangManager().InitLang();
    UserData::SetStrKey("FreeLab");
    Enter();
    Photograph("lab-full-japanese");
    FitFirst();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_MAX_REMODEL_LAB_RARE"));
    Answer(true);
    Photograph("lab-fitting-japanese");
    Tap(Listed(1, "select"));
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_MAX_REMODEL_LAB", Job()->DispName()));
    EXPECT_EQ(ExDD2::Instance()->DataList.size(), 7);
    EXPECT_FALSE(Listed(2, "select")->isVisible()) << "it is on the job";
    Answer(true);
    Back();
    Tap("takeOff");
    EXPECT_TRUE(Question().endsWith(L::S("LB-Lab-FreeNow"))) << Question().toStdString();
}

TEST_F(Lab, TheBackKeyKeepsANewPartAndAFullStorageEndsTheChain)
{
    while (Save().PossLabParts.size() < UserData::LAB_NUM_MAX() - 1) UserData::AddNewLabParts(PartOf(1));
    Enter();
    Tap("develop");
    Tap("grade/go");
    const QPointF yes = Stage::I().MiddleOf(ConfirmManager::Instance()->LblOK);
    for (int tap = 0; tap < 2; ++tap) Stage::I().Tap(yes);
    Settle();
    EXPECT_EQ(Fragments(), "970") << "two quick taps pay once";
    if (Shows("take")) Back();
    Back();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_LAB_PARTS_MAX"));
    EXPECT_EQ(KeptRows(), 1);
    EXPECT_EQ(Fragments(), "970");
}

TEST_F(Lab, WhatCantBeDrawnOrAffordedIsNotPaid)
{
    Enter();
    TakeOffNothing();
    Tap("develop");
    OwnFragments(29);
    Tap("grade/go");
    Answer(true);
    EXPECT_EQ(Message(), L::S("TEXT_NOT_ENOUGH_FOD"));
    Answer(true);
    OwnFragments(30);
    Masters::AddTable("lab", {});
    Tap("grade/go");
    Answer(true);
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_LAB_NO_PART"));
    EXPECT_EQ(Fragments(), "30");
}

TEST_F(Lab, NoSaleTakesAStarredPartOrPaysTwice)
{
    Enter();
    Develop({true, true, true});
    const auto partOf = [](int row) {
        return SceneObject::Get<GridLabPartsRow>(Kept(row, "go")->parentItem())->ThisData->ThisParts;
    };
    const auto starred = partOf(0);
    const double worth = partOf(1)->GetPartsMaster()->SellPrice() + partOf(2)->GetPartsMaster()->SellPrice();
    for (const int row : {0, 1}) Tap(Kept(row, "check"));
    Tap("storage");
    for (int row = 0; row < 3; ++row)
        if (ExDD2::Instance()->CurrentList[row]->OpenKey == starred->OpenKey) Tap(Listed(row, "star"));
    Photograph("lab-storage");
    Back();

    Tap("labPanel/filter");
    Stage::I().Type("star:1");
    EXPECT_TRUE(Kept(0, "go")->isVisible());
    EXPECT_FALSE(Kept(1, "go")->isVisible());
    Tap(Kept(0, "go"));
    EXPECT_EQ(Question(), "");
    AgreeTwice("massSell");
    ASSERT_EQ(KeptRows(), 2);
    const QString name = partOf(1)->NoTagStateName();
    Tap(Kept(1, "go"));
    EXPECT_THAT(Question().toStdString(), HasSubstr(name.toStdString()));
    Photograph("lab-salvage-question");
    Answer(true);
    EXPECT_EQ(Save().PossLabParts, QList{starred});
    EXPECT_EQ(Fragments(), QString::number(910 + worth));
    Tap("storage");
    Tap("balk");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_NEW_LAB_MASS_SELL_NO_PARTS"));
}

TEST_F(Lab, TheQuestionBeforeAFittingNamesThePartThatWasTapped)
{
    Save().PossLabParts = {PartOf(5), PartOf(1), UnknownPart()};
    Enter();
    Tap("labPanel/fit");
    for (const int row : {0, 1, 2}) {
        const QString name = ExDD2::Instance()->CurrentList.value(row)->DispName.section('\n', 0, 0);
        EXPECT_FALSE(name.isEmpty());
        Tap(Listed(row, "select"));
        EXPECT_TRUE(Question().contains(name)) << Question().toStdString();
        Answer(false);
    }
}

TEST_F(Lab, PartsThatTheTablesNoLongerKnowStayUsable)
{
    UserData::EquipPartsToJob(Job()->ID, UnknownPart());
    UserData::EquipPartsToJob("JB-gone", PartOf(1));
    Save().PossLabParts = {UnknownPart(), PartOf(1)};
    Enter();
    EXPECT_THAT(Read("labPanel"), HasSubstr("EF-gone"));
    Tap("changeJob");
    Tap(Listed(0, "question"));
    EXPECT_NE(Message(), "") << "an adventurer of the job can still be made";
    Back();
    Back();
    Tap("labPanel/fit");
    EXPECT_EQ(ExDD2::Instance()->DataList.size(), 3);
    Back();
    Tap("takeOff");
    Answer(true);
    Tap("storage");
    EXPECT_THAT(Read("list"), HasSubstr("EF-gone"));
    Tap("balk");
    Type("OK");
    EXPECT_EQ(Fragments(), "1005");
}

TEST_F(Lab, StorageIsSortedByTheOrderThatThePlayerStacks)
{
    const auto common = PartOf(1), rare = PartOf(3);
    common->Star = true;
    Save().PossLabParts = {common, rare};
    Enter();
    Tap("develop");
    Tap("labPanel/sort");
    Choose(1);
    EXPECT_EQ(UserData::PossKey("LabSortLogic"), "Rr:Lk:Nm");
    Tap(InRow(Choices().last(), "button"));
    EXPECT_EQ(Save().PossLabParts, QList({rare, common}));
    EXPECT_TRUE(Shows("list") && !Shows("dropdown"));
}

// ---- the dice lab

class DiceLab : public Lab {
protected:
    static void Enter()
    {
        UserData::PreparedForSave = false;  // as with --scene
        Scenes::I().Load("dice-lab");
        Settle();
        Photograph("dice-lab-closed");
        Tap("open");
    }
    static void ChooseJob(const char *option)
    {
        Tap("jobs");
        Tap(option);
    }
};

TEST_F(DiceLab, ARollIsPaidAndThenFittedOrThrownAway)
{
    Enter();
    TakeOffNothing();
    Tap("roll");
    EXPECT_EQ(Fragments(), "980");
    Photograph("dice-lab");
    ChooseJob("option1");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_NO_CHANGE_JOB_LAB"));
    Answer(true);
    Tap("roll");
    EXPECT_EQ(Fitted(), 1);
    EXPECT_THAT(Read("jobs"), HasSubstr("+1"));

    for (const bool asks : {true, false}) {
        Tap("roll");
        Back();
        ASSERT_EQ(!Question().isEmpty(), asks);
        if (asks) Answer(true);
    }
    for (int taps = 0; taps < 9; ++taps) Tap("roll");
    EXPECT_EQ(Fitted(), 5);
    Answer(true);
    EXPECT_EQ(Save().PossLabParts.size(), 5);
    Answer(true);
    Tap("leave");
    EXPECT_EQ(Fragments(), "300");

    Tap("help");
    for (int page = 1; page <= 4; ++page) {
        EXPECT_EQ(Question(), L::S("TEXT_ABOUT_LAB" + QString::number(page)));
        Answer(true);
    }
    EXPECT_EQ(Question(), "");
}

TEST_F(DiceLab, AJobThatIsNotOwnedCantBeHadByWorkingOnIt)
{
    Enter();
    ChooseJob("option7");
    for (const char *button : {"roll", "takeOff"}) {
        Tap(button);
        EXPECT_EQ(Message(), L::S("TEXT_ALERT_NO_JOB_LAB"));
        Answer(true);
    }
    EXPECT_FALSE(UserData::HasJob("JB000008"));
}

TEST_F(DiceLab, TheSavedSeedDecidesAndNothingIsPaidForNoPart)
{
    Enter();
    const auto roll = [] {
        UserData::SetFreeValue("LabDice", 77);
        return TownLabManager::LabResultState(Job())->VisualStateName();
    };
    EXPECT_EQ(roll(), roll());
    EXPECT_EQ(UserData::FreeVal("LabDice"), 78);
    Masters::AddTable("lab", {});
    Tap("roll");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_LAB_NO_PART"));
    EXPECT_EQ(UserData::FoD().Current(), 1000);
}

}  // namespace
