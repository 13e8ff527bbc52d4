/*
 * Puts value labels, currency slots and the status line over a live profile and checks the text
 * they show. Most tests change the profile, call SetValues, which refreshes the labels, and read
 * again; a few prove that a label or slot refreshes without being asked. Profile, settings, texts
 * and tables are shared state, so the fixture fills them before each test and takes back what
 * would leak into the next.
 */
#include "HeaderCurrencySlot.h"
#include "DeployManager.h"
#include "ConfirmManager.h"
#include "DUVManager.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "Machine.h"
#include "NewHeaderScreen.h"
#include "PP.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "TermStore.h"
#include "TestMain.h"
#include "playerdata/LiveProfile.h"
#include <QMetaEnum>
#include <QScopeGuard>

// Value labels over a live profile.
class HeaderTest : public LiveProfile {
protected:
    void SetUp() override
    {
        Stage::I().Open({.Headless = true, .RootLayer = ""});
        LiveProfile::SetUp();
        TermStore::I().SetLanguage("English");
        // Without this mark the labels that count contents of the save stay as they are.
        UserData::PreparedForSave = true;
        Add("season", {"ID;Order;Enable"});
        Add("discount", {"ID;Order;RewardType;Enable;CondBody"});
        Add("dungeon", {"ID;Order;EffectTextColor;MiscIcon", "DG1;0;FC6;icon"});
        Add("freecurrency",
            {"ID;Order;ParamKey;Image;CondBody", "FC1;1;Salt;salt;[]", "FC2;2;Tally;tally;[]", "FC3;3;Bead;bead;[]"});
        Texts("MasterName-DG1", "The Well");
        Texts("MasterName-FC1", "Salt");
    }
    void TearDown() override
    {
        // These are static and outlive the profile, so they are put back by hand.
        UserData::PreparedForSave = false;
        UserData::UnreadWhisper = 0;
        UserData::ResetTempPayingSoulstone();
        DeployManager::Reset();
        TermStore::I().Reset();
        LiveProfile::TearDown();
        Stage::I().Close();
    }
    static void Texts(const char *key, const char *text)
    {
        TermStore::I().Import(QString("Key,English\n%1,%2\n").arg(key, text));
    }

    // HeaderTest comes from LiveProfile; the using line opens the stage's Make to the functions
    // here.
    struct Maker : StageTest {
        using StageTest::Make;
    };
    // Builds a label whose text is "before" with the behaviour inside it. If that word is still
    // there afterwards, the behaviour wrote nothing. The type goes into the markup by its enum
    // name.
    static Label *Show(LblHeaderSoulstone::LblType type, const char *more = "")
    {
        const char *name = QMetaEnum::fromType<LblHeaderSoulstone::LblType>().valueToKey(type);
        return qobject_cast<Label *>(Maker::Make(
            QString("GameLabel { text: 'before'; LblHeaderSoulstone { thisLblType: LblHeaderSoulstone.%1; %2 } }")
                .arg(name, more)
                .toUtf8()));
    }
    // Floor 12 and score 12345 are the numbers the run's labels show below.
    void StartRun()
    {
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Run::CurrentChara->CurrentFloor = 12;
        Run::CurrentChara->CurrentScore = 12345;
    }
};

TEST_F(HeaderTest, LabelsFollowTheProfile)
{
    using enum LblHeaderSoulstone::LblType;
    using D = UserData;
    // clang-format off
    const struct { LblHeaderSoulstone::LblType Type; const char *Before; std::function<void()> Change; const char *After; } cases[] = {
        {SOULSTONE, "0", [] { D::GainSoulstone(12345); D::SetTempPayingSoulstone(-45); }, "<color=#F00>12300</color>"},
        {FLAGOFDEATH, "0", [] { D::GainFoD(7.5); D::UseFoD(0.5); }, "7"},
        {HIGHSCORE, "0", [] { D::SetFreeValue("BestScore", 1234567); }, "1,234,567"},
        {GOLDSHARD, "0", [] { D::GainGoldShard(30); D::GoldenShard().SetTemp(-10); }, "<color=#F00>20</color>"},
        {REBIRTH, "0", [] { D::GainFreeRebirthPoss(2); }, "2"},
        {FREECHEST, "0", [] { D::GainFreeChestPoss(3); }, "3"},
        {FREEPASS, "0", [] { D::GainFreeCostPoss(4); }, "4"},
        {GIFT_SUM, "0", [] { D::AddGiftIntoBox(std::make_shared<GiftData>()); }, "1"},
        {WHISPER_NOTICE, "0", [] { ++D::UnreadWhisper; }, "1"},
        {FREECURRENCY, "0", [] { D::GainFreeCurrency("FC1", 1500); }, "1,500"},
        {DARK_STUDY, "0", [] { D::GainDarkStudy(2000); }, "2,000"},
        {UNSENT_PAYMENT, "0", [] { D::ThisData()->TempPurchasing.append(std::make_shared<StoredPurchasingData>()); }, "1"},
        {VERSION_AUDIO, "before", [] {}, "before"},
        {VERSION_MASTER, "before", [] { DeployManager::Values.LoadingAssetsList = {"lang.a.7/", "master.a.1.2/"}; DeployManager::HasValues = true; }, "2"},
        {VERSION_LANG, "7", [] { DeployManager::Values.LoadingAssetsList.removeFirst(); }, "7"},
        {SEASON, "", [] { Add("season", {"ID;Order", "SE1;1"}); D::GainSeasonPoint(Row("SE1"), 40); D::ReduceSeasonPoint(Row("SE1"), 15); }, "25"},
        {SEASON_TOTAL, "40", [] {}, "40"},
    };
    // clang-format on
    for (const auto &[type, before, change, after] : cases) {
        // The rows build on each other, so their order matters: the language version finds the
        // asset list set by the row before it, and the season's total finds the points gained
        // there. Spending 15 of 40 leaves 25 in SEASON, but the total stays 40. Amounts with a
        // pending change turn red: 12345 less 45 shows as 12300.
        const Label *label = Show(type, "freeCurrencyMasterID: 'FC1'");
        EXPECT_EQ(label->Text(), before) << type;
        change();
        LblHeaderSoulstone::SetValues();
        EXPECT_EQ(label->Text(), after) << type;
    }
}

TEST_F(HeaderTest, CountsShowOnlyForALoadedSave)
{
    using enum LblHeaderSoulstone::LblType;
    for (const auto type : {JAIL_NUM, TEMP_JAIL_NUM, NEW_CONTRACT_NUM, NEW_PARTS_NUM}) {
        UserData::PreparedForSave = false;
        // Made before the save is loaded, the label leaves its text alone; the same label gets a
        // count once the mark is set.
        const Label *label = Show(type);
        EXPECT_EQ(label->Text(), "before");
        UserData::PreparedForSave = true;
        LblHeaderSoulstone::SetValues();
        EXPECT_TRUE(label->Text().startsWith("0/")) << label->Text().toStdString();
    }
}

TEST_F(HeaderTest, TheProfileTellsItsChangesItself)
{
    const Label *keys = Show(LblHeaderSoulstone::FREEPASS);
    // No SetValues follows: the change itself has to reach the label.
    UserData::AddFreeValue("FreeCostPoss", 1, true);
    EXPECT_EQ(keys->Text(), "1") << "nobody had to ask";
}

TEST_F(HeaderTest, ALabelThatIsSwitchedOffRefreshesWhenItComesBack)
{
    Label *label = Show(LblHeaderSoulstone::FLAGOFDEATH);
    SceneObject::SetActive(label, false);
    UserData::GainFoD(5);
    // A label that is switched off is passed over by the refresh, so it keeps the old 0 until it
    // is switched on again.
    LblHeaderSoulstone::SetValues();
    EXPECT_EQ(label->Text(), "0");
    SceneObject::SetActive(label, true);
    EXPECT_EQ(label->Text(), "5");
}

TEST_F(HeaderTest, WithoutAProfileLabelsKeepTheirText)
{
    UserData::SetInstance(nullptr);
    // Walks the enum by number, from 0 to its last value used here; VERSION is left out of the
    // check.
    for (int type = 0; type <= LblHeaderSoulstone::NEW_PARTS_NUM; ++type) {
        if (type == LblHeaderSoulstone::VERSION) continue;
        const QString text = Show(LblHeaderSoulstone::LblType(type))->Text();
        EXPECT_TRUE(text == "before" || text.isEmpty()) << type << ": " << text.toStdString();
    }
}

TEST_F(HeaderTest, TheRunShowsInItsDungeonsColour)
{
    using enum LblHeaderSoulstone::LblType;
    const Label *score = Show(SCORE), *floor = Show(FLOOR), *place = Show(DUNGEON_FLOOR);
    // Joining the three texts checks in one go that each of them is empty.
    EXPECT_EQ(score->Text() + floor->Text() + place->Text(), "") << "no run";
    StartRun();
    LblHeaderSoulstone::SetValues();
    EXPECT_EQ(score->Text(), "<color=#FC6>12,345</color>");
    EXPECT_EQ(floor->Text(), "<color=#FC6>12F</color>");
    EXPECT_EQ(place->Text(), "<color=#FC6><size=12>The Well 12F</size>\n12345</color>");

    // Setting this key hides the score, whatever its name suggests. The place then loses its
    // second line and is written in size 18 in place of 12.
    PP::Set(UserData::KEY_PP_CONFIG_SCORE_VISIBLE);
    LblHeaderSoulstone::SetValues();
    EXPECT_EQ(score->Text(), "");
    EXPECT_EQ(place->Text(), "<color=#FC6><size=18>The Well 12F</size></color>");
}

TEST_F(HeaderTest, FreeCurrenciesFillTheSlotsFromTheFirst)
{
    Maker::Make("TopHeader { }");
    Stage::I().Step(2);
    const auto shown = NewHeaderScreen::Instance()->Frees;
    UserData::GainFreeCurrency("FC2", 3);
    // FC2 is second in the table, so its 3 goes to the second slot and the first stays at 0.
    EXPECT_EQ(shown[0]->LblBody->Body, "0");
    EXPECT_EQ(shown[1]->LblBody->Body, "3") << "at once";
    EXPECT_TRUE(shown[0]->HelpBody.startsWith("<color=#FB0>Salt</color>\n"));

    // With FC2 alone in the table it moves up to the first slot, and the second must lose both its
    // number and its help.
    Masters::Clear();
    Add("freecurrency", {"ID;Order;ParamKey;Image;CondBody", "FC2;2;Tally;tally;[]"});
    NewHeaderScreen::SetFreeVals();
    EXPECT_EQ(shown[0]->LblBody->Body, "3");
    EXPECT_EQ(shown[1]->LblBody->Body + shown[1]->HelpBody, "") << "the one that is left over is blank";
}

TEST_F(HeaderTest, TheStatusLineShowsTheDevicesClock)
{
    // The clock set below refers to a local variable, so the whole Machine is copied and put back
    // when the test ends, even if it ends early.
    const auto restore = qScopeGuard([before = Machine::I()] { Machine::I() = before; });
    // 12:05 UTC plus the offset of 3600 seconds shows as 13:05.
    double now = DateTime(2026, 1, 14, 12, 5, 6).ToUnix();
    Machine::I().UtcNow = [&] { return now; };
    Machine::I().UtcOffset = [] { return 3600; };
    Machine::I().Battery = [] { return 0.57; };
    DUVManager::S()->IsLogin = false;
    const auto *line = qobject_cast<Label *>(Maker::Make("GameLabel { id: line; LblClock { lblTarget: line } }"));
    EXPECT_EQ(line->ReadText(), "§ v1.4.0A 13:05 57%");
    EXPECT_TRUE(line->Text().startsWith("<color=#900>§")) << "not logged in";
    DUVManager::S()->SetForceLogin();
    // One second on, the colon is gone: it shows at second 6 and not at 7. The 61 steps give the
    // line time to refresh.
    ++now;
    Stage::I().Step(61);
    // Whatever blank stands in for the colon is brought down to one plain space before comparing.
    EXPECT_EQ(line->ReadText().simplified(), "§ v1.4.0A 13 05 57%");
    EXPECT_TRUE(line->Text().startsWith("<color=#FFF>§"));
    DUVManager::S()->IsLogin = false;
}
