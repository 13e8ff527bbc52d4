#include "ContentStore.h"
#include "Frame.h"
#include "GiftData.h"
#include "SmallProfile.h"
#include "StoredStateData.h"
#include "StoredUsingSkillData.h"
#include <QRegularExpression>

// Every text of the first release's rows can be made, in both languages.
class RealTexts : public SmallProfile {
protected:
    void SetUp() override
    {
        SmallProfile::SetUp();
        masters.Init({});
        Frame::I().Run(1. / 60);
        ASSERT_TRUE(masters.MasterPrepared);
        for (const char *table : {"import-prepared", "import-lang"})
            ASSERT_EQ(TermStore::I().Import(ContentStore::Text(table)), "");
    }
    // Each row's text exists, holds no placeholder that nobody filled, and begins with no thin blank: that is for words
    // behind a number.
    static void Check(const char *table, const std::function<QStringList(const ExMasterData *)> &texts)
    {
        for (const char *language : {"English", "Japanese"}) {
            TermStore::I().SetLanguage(language);
            for (const ExMasterData *row : Masters::GetAll(table)) try {
                    for (const QString &text : texts(row))
                        EXPECT_FALSE(text.isEmpty() || text.startsWith(QChar(0x2009)) || text.contains("{0}")
                                     || text.contains("{="))
                            << language << ' ' << Id(row) << ": " << text.toStdString();
                } catch (const std::exception &error) {
                    ADD_FAILURE() << language << ' ' << Id(row) << ": " << error.what();
                }
        }
    }
    struct Loader : Masters {
        Loader() { OnWake(); }
    } masters;
};

TEST_F(RealTexts, CanAllBeMade)
{
    Check("skill", [](const ExMasterData *row) {
        return QStringList{row->DispName(), row->SkillDetailText(), row->SkillDetailTextWithCooldown()};
    });
    Check("mission", [](const ExMasterData *row) {
        return QStringList{row->GetMissionDesc(), row->GetMissionListBody(), row->GetMissionHelpDetail(),
            row->NewRewardBody(1), row->NewRewardIconImage()};
    });
    Check("shopitem", [](const ExMasterData *row) {
        return QStringList{
            row->NewRewardBody(1), row->NewPriceBody(2), row->NewRewardIconImage(), row->NewPriceIconImage()};
    });
    Check("adsgift", [](const ExMasterData *row) {
        return QStringList{row->NewRewardBody(1), row->NewRewardIconImage()};
    });
    Check("food", [](const ExMasterData *row) { return QStringList{row->GetFoodDesc()}; });
    Check("job", [](const ExMasterData *row) { return QStringList{row->ListJobName(), row->ListJobDesc()}; });
    Check("effect", [](const ExMasterData *row) {
        return QStringList{row->DispName(), row->StateShortName(), row->DispDesc()};
    });
    Check("dungeon", [](const ExMasterData *row) { return QStringList{row->DispName(), row->DispDesc()}; });
}

TEST_F(RealTexts, NameTheFiguresOfTheirRows)
{
    const ExMasterData *promotion = Masters::GetOneByKey("effect", "ParamKey", "Advancement");
    EXPECT_TRUE(promotion->DispDesc().contains(QString::number(promotion->LevelPower0()) + '%'));
}

TEST_F(RealTexts, ABurdenSaysWhatItEarns)
{
    for (const char *language : {"English", "Japanese"}) {
        TermStore::I().SetLanguage(language);
        for (const ExMasterData *row : Masters::GetAll("spreadcurse"))
            EXPECT_TRUE(row->DispDesc().contains('+' + QString::number(row->ScoreRate()) + '%')) << Id(row);
    }
}

TEST_F(RealTexts, OneTurnIsOneTurnAlsoInWhatHigherLevelsAdd)
{
    TermStore::I().SetLanguage("English");
    static const QRegularExpression slip("\\b1 (turns|rooms)");
    for (const ExMasterData *row : Masters::GetAll("skill")) {
        StoredUsingSkillData held;
        held.SkillID = row->ID;
        EXPECT_FALSE(held.SkillDetailText(true).contains(slip)) << Id(row);
    }
}

TEST_F(RealTexts, StatesAndConditionsOfEveryRowCanBeRead)
{
    for (const QString &table : masters.MasterNames)
        for (const ExMasterData *row : Masters::GetAll(table)) {
            EXPECT_NO_THROW(row->IsInCond("CondBody"); row->IsViewCond()) << Id(row);
            EXPECT_NO_THROW(for (int slot = 0; slot <= 3; ++slot) row->EquipStateIn(slot); row->FoodStateIn();
                            row->EnemyStateIn())
                << Id(row);
            if (table == "dungeon") EXPECT_NO_THROW(row->AllDungeonValue()) << Id(row);
        }
}

// "1 Mourning rosette"; the words of some currencies bring the blank along, the names of others don't.
TEST_F(RealTexts, AGiftsAmountKeepsItsDistance)
{
    TermStore::I().SetLanguage("English");
    QStringList kinds{"Soulstone", "GoldShard", "FoD", "DarkStudy", "DriedLeaf", "SeasonPoint", "FreeCostPoss",
        "FreeChestPoss", "RebirthPoss"};
    for (const char *table : {"season", "freecurrency"})
        for (const ExMasterData *row : Masters::GetAll(table)) kinds.append(row->ID);
    for (const QString &kind : kinds) {
        const QString name = GiftData({"", kind, "1", ""}).GiftName();
        EXPECT_TRUE(name.startsWith('1') && name[1].isSpace()) << name.toStdString();
    }
}

TEST_F(RealTexts, EachLanguageCountsInItsOwnWay)
{
    const struct {
        const char *Kind, *Amount, *English, *Japanese;
    } gifts[]{
        {"FreeCostPoss", "1", "1 Brass key", "真鍮の鍵×1"},
        {"FreeCostPoss", "2", "2 Brass keys", "真鍮の鍵×2"},
        {"FC000001", "3", "3 Hunting tokens", "狩りの証×3"},
        {"GoldShard", "80", "80 Golden shards", "黄金片80"},
        {"Soulstone", "1", "1 Soulstone", "魂石1"},
        {"Soulstone", "11", "11 Soulstones", "魂石11"},
        {"DarkStudy", "1", "1 Dark study", "闇の手記1"},
        {"DriedLeaf", "1", "1 Dried leaf", "枯れ葉1"},
    };
    for (const auto &gift : gifts) {
        const GiftData given({"", gift.Kind, gift.Amount, ""});
        TermStore::I().SetLanguage("English");
        EXPECT_EQ(given.GiftName().simplified(), gift.English);
        TermStore::I().SetLanguage("Japanese");
        EXPECT_EQ(given.GiftName(), gift.Japanese);
    }
}

// The header says 12F, so nothing else says 12階.
TEST_F(RealTexts, AFloorHasOneNameInJapanese)
{
    static const QRegularExpression otherName("[^\n]*[0-9}]階(?!ごと)[^\n]*");
    EXPECT_EQ(otherName.match(ContentStore::Text("import-lang")).captured().toStdString(), "");
}

// "敵を倒す: 10+", not "敵の討伐数: 10+".
TEST_F(RealTexts, MissionsSayInJapaneseWhatToDo)
{
    TermStore::I().SetLanguage("Japanese");
    static const QRegularExpression verb("^[^:。（]+[うくぐすつぬぶむる]([:。（].*)?$");
    for (const ExMasterData *mission : Masters::GetAll("mission"))
        EXPECT_TRUE(mission->GetMissionDesc().contains(verb)) << mission->GetMissionDesc().toStdString();
}

TEST_F(RealTexts, AContractSaysWhatItGivesAndHowMuch)
{
    for (const ExMasterData *row : Masters::GetAll("food"))
        for (const auto &state : row->FoodStateIn())
            EXPECT_TRUE(row->GetFoodDesc().contains(state->NameOrWarning())) << Id(row);
}
