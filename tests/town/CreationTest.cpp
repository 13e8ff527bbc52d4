/*
 * Plays the screen on which an adventurer is put together, paid for and sent down, by tapping and
 * typing on a headless stage. A case first fills the profile, opens the screen with Hire, makes
 * its choices by Choose, Travel, Write or a preset, and then mostly taps "creationPanel/go" and
 * waits in WentDown for the run to begin. What happened is read from the labels on the screen,
 * from UserData and from the same save that the game writes to. That save is shared by all
 * helpers, so the order in which a case gives, chooses and spends decides the sums it expects.
 */
#include "ConfirmManager.h"
#include "ArrivedTown.h"
#include "BrackwellInitializer.h"
#include "CharaCreationManager.h"
#include "CreationChoice.h"
#include "DungeonImageVisuals.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "GridDungeonRow.h"
#include "InputTextConfirmManager.h"
#include "JobInformationDialog.h"
#include "L.h"
#include "MasterQuery.h"
#include "Picture.h"
#include "Random.h"
#include "RowExDD2.h"
#include "Run.h"
#include "S.h"
#include "ScrollView.h"
#include "SaveCopy.h"
#include "SaveHelper.h"
#include "SSS.h"
#include "StoredCharaData.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredPresetData.h"
#include "ToastManager.h"

class CreationTest : public ArrivedTown {
protected:
    // The sums in the cases rest on two prices: the Robber costs 500 soulstones and the Net 30.
    // The Digger is what a new profile starts with, and costs nothing.
    static constexpr auto Digger = "JB000001", Robber = "JB000002", Net = "SK007006", Sunday = "JS000001";

    void SetUp() override
    {
        // The base comes first, as it loads the profile whose soulstones are then taken away.
        // Cases that need any call Own themselves.
        ArrivedTown::SetUp();
        Own(0);
    }
    // Sets the balance to exactly this number, whatever it was: everything is spent first, then
    // the new sum is gained.
    static void Own(double soulstones)
    {
        UserData::UseSoulstone(UserData::CurrentSoulstone());
        UserData::GainSoulstone(soulstones);
    }
    static const ExMasterData *Amulet() { return MasterQuery::GetSkillForAmuletList().first(); }
    // Gives one of each thing that can be chosen. The 530 soulstones are just enough for a Robber
    // with a Net, 500 + 30, and the corpse in the jail is a Robber, too.
    static void OwnSomethingOfEverything()
    {
        Own(530);
        UserData::GainFreeCostPoss(1);
        UserData::AddNewFood("FD000009");
        UserData::AddNewAmulet(Amulet()->ID);
        UserData::AddNewBonus("Luck", 7, 1);
        UserData::AddDungeonCleared("DG000000");
        UserData::SetClearedFloorMax(30);
        UserData::AddToJail(StoredJailData::CreateNew(Masters::GetByID(Robber), 0));
    }

    static CharaCreationManager &Screen() { return *CharaCreationManager::Instance(); }
    // Opens the screen, arriving in town only if another scene is running. So it can be called
    // again after Back, without a reload in between.
    static void Hire()
    {
        if (Scenes::I().Current() != "town") Arrive();
        Visit("newAdventurer");
        ASSERT_TRUE(Shows("creationPanel"));
    }
    // Finds the row by its key in the open list. It throws instead of returning null, because
    // callers use the result at once.
    static RowExDD2 *ListRow(const QString &key)
    {
        const ExDD2 &list = *ExDD2::Instance();
        for (int i = 0; i < list.CurrentList.size(); ++i) {
            if (list.CurrentList[i]->OpenKey != key) continue;
            // The list is moved and given time to settle before the view at this index is asked
            // for, so that the row can then be tapped.
            list.ListView->MoveTo(i);
            Settle();
            return SceneObject::Get<RowExDD2>(list.ListView->RowView(i));
        }
        throw std::runtime_error("no row " + key.toStdString());
    }
    // The keys in the order in which the open list shows them; an empty key is the entry for
    // choosing nothing.
    static QStringList Listed()
    {
        QStringList keys;
        for (const auto &row : ExDD2::Instance()->CurrentList) keys.append(row->OpenKey);
        return keys;
    }
    // Opens the list behind a line of the screen and takes one entry. The key is an ID for jobs
    // and consumables, an OpenKey for contracts and corpses, and name and value for a bonus, as in
    // "Luck:7".
    static void Choose(const char *line, const QString &key)
    {
        Tap(line);
        Tap(ListRow(key)->Object());
    }
    // Null if the open drop-down has fewer entries than that.
    static QQuickItem *Option(int number) { return ExDropdownManager::Instance()->Grid->GridRows.value(number); }
    static GridDungeonRow *Place(const QString &id)
    {
        for (QQuickItem *cell : Screen().GridDungeons->GridRows)
            if (auto *row = SceneObject::Get<GridDungeonRow>(cell); row->ThisData->ThisMaster->ID == id) return row;
        return nullptr;
    }
    // Tapping a closed place is allowed and leaves the dungeon as it was, which the case about the
    // map relies on.
    static void Travel(const QString &id)
    {
        Tap("creationPanel/dungeon");
        Tap(Place(id)->Object());
    }
    static void Write(QQuickItem *field, const QString &text)
    {
        // The tap gives the field the focus, since Type isn't told where to write. The old text is
        // then emptied, or the new one would be added to it.
        Tap(field);
        qobject_cast<TextField *>(field)->SetText("");
        Stage::I().Type(text);
    }
    static void SavePreset(const QString &name)
    {
        // A tap on "presets" is needed only while the drop-down is closed; after a refused name it
        // may still be open.
        if (!Shows("dropdown")) Tap("presets");
        Tap("dropdown/button");
        Write(InputTextConfirmManager::Instance()->IPFBody, name);
        Tap(InputTextConfirmManager::Instance()->LblOK);
    }
    static bool Toasts(const char *key)
    {
        return Stage::I().StepUntil([&] { return ToastManager::Instance()->LblBody->Text() == L::S(key); }, 10);
    }
    // Waits until the scene of the run is there and returns its adventurer. In a run it returns at
    // once, so a case can call it for each thing it checks. Without a run there is nothing to
    // refer to, hence the exception.
    static StoredCharaData &WentDown()
    {
        if (!Stage::I().StepUntil([] { return Scenes::I().Current() == "main"; }, 10))
            throw std::runtime_error("nobody went down");
        // The run must work on the very object that the save holds, not on a copy, or its progress
        // would be lost to the save.
        EXPECT_EQ(Run::CurrentChara, Save().Charas.value(0));
        return *Run::CurrentChara;
    }
    static void ComeHome()
    {
        // Goes back through at most five pages that cover the town, and stops as soon as it is
        // idle.
        for (int pages = 0; pages < 5 && !Reach("Idle", 5); ++pages) Back();  // the news
        ASSERT_TRUE(Reach("Idle")) << State().toStdString();
        Settle();
        Settle();
    }
    // Collects the text of the visible labels under a path, one to a line, parents before
    // children. A hidden item ends its whole branch, and a path that leads to nothing gives an
    // empty text.
    static QString ReadAll(const char *path)
    {
        QString text;
        // A std::function, because the lambda has to call itself by name.
        const std::function<void(QQuickItem *)> read = [&](QQuickItem *item) {
            if (!item || !item->isVisible()) return;
            if (const auto *label = qobject_cast<Label *>(item)) text += label->ReadText() + '\n';
            for (QQuickItem *child : item->childItems()) read(child);
        };
        read(Find(path));
        return text;
    }
    static ScrollView &ChoicesList()
    {
        // The list is found as the third parent above the job's line. If the layout changes, the
        // cast to a reference throws instead of giving a wrong item.
        return dynamic_cast<ScrollView &>(*Find("creationPanel/job")->parentItem()->parentItem()->parentItem());
    }
    // Part of an entry is enough to find it.
    static bool Logged(const QString &entry) { return !Save().AdvLog.List().filter(entry).isEmpty(); }
};

TEST_F(CreationTest, ANewcomerReadsAboutTheJobNamesSomebodyAndSendsThemDown)
{
    Hire();
    EXPECT_FALSE(ChoicesList().isInteractive()) << "there is nothing further down";
    Photograph("creation-new");
    EXPECT_FALSE(Shows("creationPanel/contract") || Shows("creationPanel/amulet") || Shows("bonus") || Shows("useKey"));

    // Taken before anything is looked at, to be compared after the sheets have been closed.
    const QString before = S::ToJson(Save().StrSet);
    Tap("aboutJob");
    Photograph("creation-job-sheet");
    EXPECT_EQ(JobInformationDialog::Instance()->LblName->Text(), Masters::GetByID(Digger)->DispName());
    for (const ExMasterData *skill : Masters::GetByID(Digger)->PossSkillData())
        EXPECT_TRUE(ReadAll("jobSheet").contains(skill->DispName()));
    Tap("traits");
    Photograph("creation-traits");
    EXPECT_EQ(ExDropdownManager::Instance()->Grid->GridRows.size(), 13)
        << "a trait and three items, each with a picture, and behind a line four skills";
    Tap(Option(12)->findChild<QQuickItem *>("help"));
    EXPECT_TRUE(Message().contains("+1～: ")) << "what a skill gains by its levels";
    // Three taps opened three layers, the sheet, the traits and the help, so it takes three steps
    // back.
    Back();
    Back();
    Back();
    Tap("params");
    Photograph("creation-params");
    Tap("itemPopup/close");
    EXPECT_EQ(S::ToJson(Save().StrSet), before) << "looking teaches the encyclopedia nothing";

    Write(Find("creationPanel/name"), "Odo");
    Tap("creationPanel/go");
    EXPECT_EQ(WentDown().ByName, "Odo");
    EXPECT_EQ(WentDown().JobID, Digger);
    EXPECT_EQ(UserData::PossKey("LastName"), "Odo");
    EXPECT_EQ(UserData::FreeVal("ChallengedCount"), 1);
    // Going down does teach the encyclopedia, unlike the looking above.
    EXPECT_TRUE(UserData::HasSkillToDict("SK000001"));
}

TEST_F(CreationTest, AnAdventurerComesBackGoesOnGivesUpAndIsRemembered)
{
    // A fixed seed makes the rooms and blows the same in each run of the case.
    Random::Seed(7);
    Hire();
    Write(Find("creationPanel/name"), "Odo");
    Tap("creationPanel/go");
    WentDown();
    // Leaves the run through an entry of its menu, once the run has reached the given state.
    const auto leave = [](const char *state, const char *entry) {
        ASSERT_TRUE(Reach(state)) << State().toStdString();
        Settle();
        Tap("menu");
        Tap(entry);
        Answer(true);
    };
    leave("SelectRoom", "menuTown");
    ComeHome();
    EXPECT_TRUE(ReadAll("adventurer").contains("Gravedigger") && ReadAll("adventurer").contains(" 1F"));

    Tap("adventurer/resume");
    Answer(true);
    // Takes the first room, and declines whatever is asked on the way, until a fight waits for a
    // skill. The limit ends the case if none ever comes.
    for (int rooms = 0; !Reach("SelectPAct", 5); ++rooms) {
        ASSERT_LT(rooms, 20) << State().toStdString();
        Tap(Shows("answerNo") ? "answerNo" : "room1");
    }
    for (int blows = 0; Reach("SelectPAct", 10); ++blows) {
        ASSERT_LT(blows, 50);
        Settle();
        // Tries the skills from the left until one works. A message after the tap means that it
        // didn't, so it is closed and the next one is tried.
        for (QQuickItem *skill : Find("skills")->childItems()) {
            Tap(skill);
            if (Message().isEmpty()) break;
            Answer(true);  // it rests
        }
    }
    // The fight is over, and whichever state followed it will do. The temporary text behind
    // qPrintable lives until the call has returned.
    leave(qPrintable(State()), "menuGiveUp");
    ASSERT_TRUE(Reach("GameOver"));
    // The way out has a varying number of pages: a question or message is confirmed, last words
    // are sent, and otherwise the run is closed.
    for (int taps = 0; !Reach("Idle", 3) && Scenes::I().Current() == "main"; ++taps) {
        ASSERT_LT(taps, 6) << State().toStdString();
        if (!(Question() + Message()).isEmpty()) Answer(true);
        else Tap(Shows("wordsSend") ? "wordsSend" : "closeRun");
    }
    ComeHome();
    EXPECT_FALSE(Shows("adventurer"));
    // The visit to the town in between didn't count as an end, so both halves make one play.
    EXPECT_EQ(UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::PLAYNUM), 1);
    EXPECT_FALSE(UserData::DictEnemy().isEmpty());
    Visit("adventureLog");
    EXPECT_TRUE(ReadAll("town").contains("Odo"));
}

// As after the player has moved the data folder and started a second game in its place.
TEST_F(CreationTest, NobodyGoesFurtherOnAFolderOfAnotherGame)
{
    Hire();
    Write(Find("creationPanel/name"), "Odo");
    Tap("creationPanel/go");
    WentDown();
    ASSERT_TRUE(Reach("SelectRoom"));
    Settle();
    SSS::SetS({});
    SingleSessionService other;
    // The second session must be the one that counts, or the refusals below would prove nothing.
    // It lives until the case ends.
    ASSERT_FALSE(other.IsDuplicated());

    const auto isRefused = [] {
        const bool refused = Message() == L::S("DC-Err-AppIsAlreadyRunning");
        // The panel is put away after reading, or the next check would find the old message and
        // pass without a new refusal.
        SceneObject::SetActive(DialogManager::Instance()->GOPanel, false);
        return refused;
    };
    Tap("room1");
    EXPECT_TRUE(isRefused()) << "the next room";
    Open();
    ComeHome();
    Tap("adventurer/resume");
    Answer(true);
    EXPECT_TRUE(isRefused()) << "an adventurer";
    // With the roster emptied, the last check can tell that the refused hire left nobody behind.
    Save().Charas.clear();
    Arrive();
    Hire();
    Tap("creationPanel/go");
    EXPECT_TRUE(isRefused()) << "a new one";
    EXPECT_TRUE(Save().Charas.isEmpty());
}

TEST_F(CreationTest, ThePriceShowsLeavesWithTheScreenAndIsPaidOnce)
{
    Own(530);
    UserData::GainFreeCostPoss(1);
    Hire();
    Choose("creationPanel/job", Robber);
    Choose("consumable", Net);
    // 530 - 500 for the Robber - 30 for the Net is 0. The brass key then pays for the Net, which
    // leaves 30.
    EXPECT_EQ(UserData::VisualSoulstone(), L::CL("0", "F00"));
    Tap("useKey");
    Answer(true);
    EXPECT_EQ(UserData::VisualSoulstone(), L::CL("30", "F00"));
    Tap("keyInUse");
    Answer(true);
    EXPECT_EQ(UserData::NumFreeCostPoss(), 1) << "the last key can be taken back";
    Tap("useKey");
    Answer(true);
    // Until somebody goes down the price is only shown, so closing the screen brings back the
    // plain 530.
    Back();
    EXPECT_EQ(UserData::VisualSoulstone(), "530");

    Hire();
    Choose("creationPanel/job", Robber);
    Choose("consumable", Net);
    Tap("creationPanel/go");
    Answer(false);
    EXPECT_EQ(UserData::CurrentSoulstone(), 530);
    Tap("creationPanel/go");
    // What is paid has to come from the choice itself and not from this temporary sum, which is
    // gone by the time of the answer.
    UserData::ResetTempPayingSoulstone();  // as a dialog over the screen may
    Stage::I().Tap(ConfirmManager::Instance()->LblOK);
    Stage::I().Step(10);
    Screen().OnClickConfirmChara();  // a second press that slips through
    EXPECT_EQ(WentDown().JobID, Robber);
    EXPECT_EQ(Save().Charas.size(), 1);
    // Again 530 - 500, as the key put to use before the screen was closed still paid for the Net.
    // A second charge or a second adventurer would show here and in the line above.
    EXPECT_EQ(UserData::VisualSoulstone(), "30");
    EXPECT_TRUE(UserData::HasJob(Robber) && Logged("NEWJOB"));
    EXPECT_FALSE(UserData::HasStrKey("FreeCost"));
}

TEST_F(CreationTest, AJobCostsWhatTheQuestionAskedThoughItsSaleHasEnded)
{
    constexpr double end = 1'799'352'000;  // 2027-01-08 05:00 in Japan
    // Enough for the sale's 250 but not for the full 500, so a price worked out anew after the
    // sale would fail.
    Own(400);
    Hire();
    ServerTimeManager::SetServerStartTime(DateTime::FromUnix(end - 60));
    Choose("creationPanel/job", Robber);
    Tap("creationPanel/go");
    EXPECT_TRUE(Question().contains("250")) << Question().toStdString();
    // The sale ends while the question is open. The price asked still holds: 400 - 250 = 150.
    ServerTimeManager::SetServerStartTime(DateTime::FromUnix(end + 60));
    Answer(true);
    EXPECT_EQ(WentDown().JobID, Robber);
    EXPECT_EQ(UserData::CurrentSoulstone(), 150);
}

TEST_F(CreationTest, OneSoulstoneTooFewChangesNothing)
{
    Own(29);
    Hire();
    Choose("consumable", Net);
    Tap("creationPanel/go");
    EXPECT_EQ(Message(), L::S("TEXT_NOT_ENOUGH_STONES"));
    EXPECT_TRUE(Save().Charas.isEmpty());
    Answer(true);
    // The screen is still open with the Net chosen, so one more soulstone and another tap are
    // enough.
    Own(30);
    Tap("creationPanel/go");
    WentDown();
    EXPECT_EQ(UserData::CurrentSoulstone(), 0);
}

TEST_F(CreationTest, ANameTakesNoTagsOrCommasAndHasAnEnd)
{
    Hire();
    EXPECT_FALSE(Shows("nameRule"));
    Write(Find("creationPanel/name"), "<b>A,B" + QString(100, 'x'));
    EXPECT_TRUE(Shows("nameRule"));
    Photograph("creation-name-rule");
    // The field drops the brackets and the comma but keeps the letters of a tag, and stops at 20
    // characters: "bAB" and 17 of the hundred x.
    EXPECT_EQ(Screen().IPFName->Text(), "bAB" + QString(17, 'x'));
    UserData::SetPossKey("LastName", "Odo");
    // Blanks count as no name: the adventurer is given one, and the remembered "Odo" is emptied
    // instead of coming back.
    Write(Find("creationPanel/name"), "  ");
    Tap("creationPanel/go");
    EXPECT_NE(WentDown().ByName.trimmed(), "");
    EXPECT_EQ(UserData::PossKey("LastName"), "");
}

TEST_F(CreationTest, APresetBringsBackTheChoiceAndItsBonusIsUsedUp)
{
    OwnSomethingOfEverything();
    Hire();
    const QString contract = Save().Contracts.first()->OpenKey;
    Choose("creationPanel/contract", contract);
    Choose("creationPanel/amulet", Amulet()->ID);
    Choose("consumable", Net);
    Choose("bonus", "Luck:7");
    Photograph("creation-full");
    // Without its tag and semicolons nothing is left of this name, so no preset may be made.
    SavePreset(";<b>;");
    EXPECT_TRUE(Toasts("LB-Create-PresetNeedsName"));
    EXPECT_TRUE(Save().AdvPreset.isEmpty());
    // Semicolons part the fields of a preset, so a name can't keep any. Here the whole tag goes,
    // not just its brackets, and the rest is cut to 32 characters, "ab" and 30 of the 40 c.
    SavePreset("a;<size=99>b" + QString(40, 'c'));
    EXPECT_EQ(Save().AdvPreset.List(),
        QStringList{S::F("ab{0};{1};{2};{3};Luck.7", QString(30, 'c'), contract, Amulet()->ID, Net)});
    Back();

    Hire();
    // The reopened screen starts without contract and bonus, so what the adventurer has later must
    // come from the preset.
    EXPECT_FALSE(Screen().CurrentBonus || Screen().CurrentFood);
    Tap("presets");
    Photograph("creation-presets");
    Tap(Option(0));
    Tap("creationPanel/go");
    const StoredCharaData &chara = WentDown();
    EXPECT_EQ(chara.FoodID, contract);
    EXPECT_EQ(chara.AmuletID, Amulet()->ID);
    // At least 7, since the job may bring some luck of its own.
    EXPECT_GE(chara.CharaBattler->PVal("Luck"), 7);
    EXPECT_TRUE(Save().StockedBonus.isEmpty());
    EXPECT_EQ(Save().JobPreset[Digger]->ConsumableID, Net);
}

TEST_F(CreationTest, WhatIsGoneIsLeftOutOfWhatWasRemembered)
{
    // Both names share one object, so what is set through the pointer is set in the save.
    const auto last = Save().JobPreset[Digger] = std::make_shared<StoredPresetData>();
    last->FoodID = last->AmuletID = "gone";
    last->ConsumableID = Net;
    UserData::SetPossKey("LastJob", "gone");
    UserData::SetPossKey("LastDungeon", "DG000002");
    // The first preset names a contract, an amulet, a bonus and a skin that this profile doesn't
    // have. Five presets are also the most that can be kept, so a sixth is refused below.
    Save().AdvPreset = {"old;gone;" + Amulet()->ID + ";SK000041;Luck.7;JS000012", "1", "2", "3", "4"};
    Hire();
    EXPECT_EQ(Screen().CurrentJob->ID, Digger);
    EXPECT_EQ(Screen().CurrentDungeon->ID, "DG000000");
    // The Net is still to be had and was taken over with its price, though its neighbours were
    // left out.
    EXPECT_EQ(UserData::TempPayingSoulstone, -30);

    Tap("presets");
    Tap("dropdown/button");
    EXPECT_TRUE(Toasts("TEXT_ALERT_MAX_LIMIT_ADV_PRESET"));
    Tap(Option(0));
    EXPECT_FALSE(Screen().CurrentFood || Screen().CurrentAmulet || Screen().CurrentBonus || Screen().CurrentJobSkin);
    // The preset's consumable costs 20 and replaces the Net; added to it, the sum would be -50.
    EXPECT_EQ(UserData::TempPayingSoulstone, -20);

    Tap("presets");
    // A long press asks whether to delete the preset; the event is called directly.
    SceneObject::Get<GridRow>(Option(0))->OnLongClickEvent();
    Settle();
    EXPECT_TRUE(Question().contains("old"));
    Answer(true);
    EXPECT_EQ(Save().AdvPreset.size(), 4);
}

TEST_F(CreationTest, OnlyACorpseEntersTheChainGangAndItCarriesNothing)
{
    OwnSomethingOfEverything();
    Save().AdvPreset = {S::F("net;;;{0};Luck.7", Net)};
    const auto corpse = Save().Jails.first();
    Hire();
    Travel("DGCP0001");
    Tap("creationPanel/go");
    // The Digger chosen at first is alive, and is turned away.
    EXPECT_TRUE(Toasts("TEXT_ALERT_NEED_TO_USE_JAIL"));

    // Consumable and key are chosen before the corpse, to show that changing to it takes both away
    // again.
    Choose("consumable", Net);
    Tap("useKey");
    Answer(true);
    Choose("creationPanel/job", corpse->OpenKey);
    EXPECT_FALSE(Shows("consumable") || Shows("creationPanel/amulet") || Shows("useKey") || Shows("keyInUse"));
    EXPECT_FALSE(Shows("creationPanel/name")) << "it keeps its own";
    Tap("presets");
    // Of this preset only the bonus suits a corpse. Its Net is passed over, which is why all 530
    // soulstones are left at the end.
    Tap(Option(0));
    EXPECT_TRUE(Screen().CurrentBonus);
    Tap("creationPanel/go");
    Photograph("creation-captive");
    EXPECT_TRUE(Question().contains(corpse->Particulars())) << "of several that look the same";
    Answer(true);
    EXPECT_EQ(WentDown().ByName, corpse->ByName);
    EXPECT_EQ(WentDown().ThisDungeonID(), "DGCP0001");
    EXPECT_TRUE(Save().Jails.isEmpty() && Logged("USEJAIL"));
    EXPECT_EQ(UserData::CurrentSoulstone(), 530);
    EXPECT_TRUE(UserData::HasStrKey("FreeCost")) << "the brass key waits for somebody with a consumable";
}

TEST_F(CreationTest, TheMapShowsWhatIsOpenAndAWeeklyDungeonHasEverybodysSeed)
{
    OwnSomethingOfEverything();
    UserData::AnalyticsSetJobCleared(Digger, "DG000000-Last");
    Hire();
    Travel("DG000002");
    Photograph("creation-map");
    // The place is still closed, so it hides its name, and the tap on it changed nothing.
    EXPECT_EQ(Place("DG000002")->LblName->Text(), "????");
    EXPECT_EQ(Screen().CurrentDungeon->ID, "DG000000");
    EXPECT_EQ(Place("DG000000")->LblCleared->Text(), L::CL("★", "0FF"));

    Tap(Place("DG000000")->Object()->findChild<QQuickItem *>("about"));
    Photograph("creation-dungeon");
    // The deepest floor cleared is 30, so the mark for 25 is lit and the one for 100 isn't.
    EXPECT_EQ(Screen().DungeonView->ImgIcon25F->Color(), Qt::white);
    EXPECT_NE(Screen().DungeonView->ImgIcon100F->Color(), Qt::white);
    Tap("dungeonWindow");

    Tap(Place("DG800002")->Object());
    EXPECT_TRUE(Screen().DungeonRow->LblBody->Text().contains(" @"));
    Tap("creationPanel/go");
    EXPECT_EQ(WentDown().SeedForDungeon, UserData::SeedForWeeklyDungeon(true));
}

TEST_F(CreationTest, ADungeonAndABonusMayGiveStartingValues)
{
    UserData::AddNewBonus("MaxHP", 30, 1);
    UserData::AddDungeonCleared("DG000000");
    // Clearing DG000000 alone doesn't open DG000002, as the case about the map shows; this value
    // is needed as well.
    UserData::SetFreeValue("OpenedHell", 1);
    Hire();
    Travel("DG000002");
    Choose("bonus", "MaxHP:30");
    Tap("creationPanel/go");
    const StoredBattlerData &fighter = *WentDown().CharaBattler;
    // The luck comes from the dungeon, as the bonus is for health only. Both are lower bounds,
    // since the job adds its own values.
    EXPECT_GE(fighter.PVal("Luck"), 40);
    EXPECT_GE(fighter.MaxHP(), 80);
    EXPECT_EQ(fighter.HP(), fighter.MaxHP()) << "nobody goes down wounded";
}

TEST_F(CreationTest, ASkinIsBoughtWithShardsAndWorn)
{
    // Starts from no shards at all, so the first attempt must fail and the 100 gained later are
    // exactly the price.
    UserData::UseGoldenShard(UserData::GoldenShard().Current());
    Hire();
    const auto buy = [] {
        Tap("skin");
        Photograph("creation-skins");
        Tap(Option(1));
        Answer(true);
    };
    buy();
    EXPECT_TRUE(Toasts("TEXT_NOT_ENOUGH_SHARDS"));
    EXPECT_FALSE(Screen().CurrentJobSkin);
    UserData::GainGoldShard(100);
    buy();
    EXPECT_EQ(UserData::GoldenShard().Current(), 0);
    Tap("creationPanel/go");
    EXPECT_EQ(WentDown().DispImage, Masters::GetByID(Sunday)->DispImage());
}

TEST_F(CreationTest, ListsPutFavouritesFirstAndKeepNothingOnTop)
{
    Hire();
    Tap("creationPanel/job");
    Photograph("creation-jobs");
    Tap(ListRow("JB000003")->GMOBtnDoQuestion);
    EXPECT_TRUE(Message().contains(Masters::GetByID("SK000132")->DispName()))
        << "what it begins with, before it is paid";
    Photograph("creation-job-question");
    Answer(true);
    Tap(ListRow("JB000003")->GMOStar);
    // The list is closed and opened again, and the favourite then stands before the others, which
    // keep their order.
    Back();
    Tap("creationPanel/job");
    EXPECT_EQ(Listed().mid(0, 3), (QStringList{"JB000003", Digger, Robber}));
    Back();

    Tap("consumable");
    Photograph("creation-consumables");
    Tap("list/sort");
    Tap("list/sort");
    // The entry for nothing stays first though the order is turned round by the second tap.
    EXPECT_EQ(Listed().mid(0, 2), (QStringList{"", "SK000044"})) << "the dearest first";
}

TEST_F(CreationTest, WhatWasSettledOutlivesAClosedWindow)
{
    OwnSomethingOfEverything();
    Hire();
    // Ends the game as a closed window would and reads the save back, so the checks see what was
    // stored and not what is in memory.
    const auto kept = [] {
        Behaviour::TellQuit();
        return SaveCopy(SaveHelper::LoadData(UserData::SAVE_KEY2)).Fresh();
    };
    kept();  // whatever came before
    SavePreset("Odo");
    EXPECT_EQ(kept()->AdvPreset.size(), 1);
    Tap("presets");
    SceneObject::Get<GridRow>(Option(0))->OnLongClickEvent();
    Settle();
    Answer(true);
    EXPECT_TRUE(kept()->AdvPreset.isEmpty());
    Back();

    Tap("creationPanel/job");
    Tap(ListRow(Robber)->GMOStar);
    EXPECT_TRUE(kept()->StrSet.Has(QString("Fav-") + Robber));
    Back();
    Tap("creationPanel/contract");
    Tap(ListRow(Save().Contracts.first()->OpenKey)->GMOStar);
    EXPECT_TRUE(kept()->Contracts.first()->IsStar);
}

TEST_F(CreationTest, AContractTellsAllItsTermsBeforeItIsSigned)
{
    Arrive();
    UserData::AddNewFood("FD000021");  // costs health
    UserData::AddNewFood("FD000020");
    const auto contract = Save().Contracts.first();
    // The second contract goes into the first, which then has the terms of both, good and bad. If
    // they didn't merge, the loop below would check too little.
    ASSERT_TRUE(contract->MergeContract(*Save().Contracts.last()));
    Hire();
    Choose("creationPanel/contract", contract->OpenKey);
    Tap("creationPanel/contract/help");
    // A good term is named in green and a bad one in red, each with its details.
    for (const auto &state : contract->States)
        EXPECT_TRUE(Message().contains(L::CL(state->VisualStateName(), state->IsGood() ? "0F0" : "F00"))
                    && Message().contains(state->StateDetail()));
    Photograph("creation-contract-terms");
}

TEST_F(CreationTest, WhatAnotherJobEmptiesStaysInSight)
{
    OwnSomethingOfEverything();
    Hire();
    Choose("consumable", Net);
    Choose("creationPanel/job", Digger);
    Tap("portrait");
    // Choosing the job that is already chosen isn't a change, and so must not empty the
    // consumable.
    Tap(Screen().GridJobs->GridRows.value(0));
    EXPECT_EQ(Screen().CurrentConsumable, Masters::GetByID(Net)) << "it was the digger before";

    const QQuickItem *last = Find("creationPanel/bonus");
    // 0 is the lower end of the list and 1 the upper.
    ChoicesList().SetVertical(0);
    const double place = Stage::I().MiddleOf(last).y();
    // A corpse has fewer lines, so the list shrinks and grows again. The last line must end up at
    // the same height as before, to the pixel.
    Choose("creationPanel/job", Save().Jails.first()->OpenKey);
    Choose("creationPanel/job", Robber);
    EXPECT_FALSE(Screen().CurrentConsumable);
    EXPECT_EQ(Stage::I().MiddleOf(last).y(), place);
}

TEST_F(CreationTest, TheContractIsInSightHoweverMuchThereIsToChoose)
{
    OwnSomethingOfEverything();
    Hire();
    const auto place = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
    EXPECT_TRUE(place(&ChoicesList()).contains(place(Find("creationPanel/contract"))));
    // The arrow for more lies over the lower edge of the list, so the price has to end above its
    // middle.
    const double covered = place(Find("creationPanel/more")).center().y();
    EXPECT_LE(place(Screen().ConsRow->LblBody).bottom(), covered) << "what it costs is read, too";
}

TEST_F(CreationTest, AListPointsToWhatFollowsBelowItsEdge)
{
    OwnSomethingOfEverything();
    Hire();
    Tap("portrait");
    auto &jobs = dynamic_cast<ScrollView &>(*Screen().GridJobs->GridList->parentItem()->parentItem());
    // Nothing but the dark ground lies at this point unless the arrow is drawn there, so the
    // brightness of one pixel tells whether it is.
    const QPointF edge = jobs.mapToScene({jobs.width() / 2, jobs.height() - 7});  // between two cards
    const auto isPointedOut = [&] { return Stage::I().Picture().pixelColor(edge.toPoint()).lightness() > 100; };
    EXPECT_TRUE(isPointedOut());
    jobs.SetVertical(0);
    Stage::I().Step(2);
    EXPECT_FALSE(isPointedOut()) << "the last ones";
    Back();

    ChoicesList().SetVertical(1);
    EXPECT_TRUE(Shows("creationPanel/more"));
    Choose("creationPanel/job", Save().Jails.first()->OpenKey);
    EXPECT_FALSE(Shows("creationPanel/more")) << "a corpse has fewer choices, below them is nothing";
}

TEST_F(CreationTest, PicturesOpenGrids)
{
    GameLanguage::Choose("Japanese");
    OwnSomethingOfEverything();
    Hire();
    Tap("portrait");
    Photograph("creation-job-grid");
    Tap(Screen().GridJobs->GridRows.value(1));
    EXPECT_EQ(Screen().CurrentJob->ID, Robber);
    EXPECT_EQ(Screen().LblJobName->Text(), Screen().CurrentJob->DispName());
    EXPECT_TRUE(Screen().LblJob->Text().contains(Screen().CurrentJob->DispName()));
    Tap("consumable/icon");
    Photograph("creation-gear-grid");
    Tap(Screen().GridCommon->GridRows.value(1));
    // 500 for the Robber and 20 for the first consumable after the empty entry.
    EXPECT_EQ(UserData::TempPayingSoulstone, -520);
    Photograph("creation-japanese");
    Tap("creationPanel/amulet/icon");
    Tap(Screen().GridCommon->GridRows.value(1));
    EXPECT_EQ(Screen().CurrentAmulet, Amulet());
}

TEST_F(CreationTest, AScreenThatFailsToOpenLeadsHome)
{
    Arrive();
    BrackwellInitializer::ForceErrorCode = "CCM.Init";
    Visit("newAdventurer");
    // Cleared at once, as the code is static and would make later cases fail, too.
    BrackwellInitializer::ForceErrorCode = "";
    Settle();
    EXPECT_TRUE((Question() + Message()).contains("TWN-ADV-011"));
    EXPECT_FALSE(Shows("creationPanel"));
}

TEST_F(CreationTest, AFullLabStopsThePlayerButNotTheGameThatPlaysByItself)
{
    while (!UserData::HasFullLabParts()) UserData::AddNewLabParts(Masters::GetByID("LB000002"));
    (Save().JobPreset[Digger] = std::make_shared<StoredPresetData>())->ConsumableID = Net;
    Arrive();
    Visit("newAdventurer");
    EXPECT_TRUE(Toasts("TEXT_ALERT_MAKE_CHARA_LAB_PARTS_MAX"));

    // The guard takes the flag back even if WentDown throws, so that no later case plays by
    // itself.
    const auto stop = qScopeGuard([] { DeployManager::SetIsAutoTest(false); });
    DeployManager::SetIsAutoTest(true);
    // Open and not Arrive, because the game goes on by itself and need not rest in the idle state.
    Open();
    WentDown();
    // The remembered Net costs 30 and there are no soulstones, so the game goes down without it
    // and remembers that.
    EXPECT_EQ(Save().JobPreset[Digger]->ConsumableID, "");
}
