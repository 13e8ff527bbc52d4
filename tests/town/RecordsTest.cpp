#include "ArrivedTown.h"
#include "CommonItemDetailDialog.h"
#include "DictPages.h"
#include "ExDD2.h"
#include "GamesPlatform.h"
#include "GridAnyDictRow.h"
#include "L.h"
#include "MasterQuery.h"
#include "PointerInput.h"
#include "RowExDD2.h"
#include <QRegularExpression>

// The encyclopedia, the statistics and the town's log.
class RecordsTest : public ArrivedTown {
protected:
    using Key = UserData::ANALYTICS_KEY;
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Arrive();
    }
    static QString Read(const char *path)
    {
        const auto *label = qobject_cast<Label *>(Find(path));
        return label ? label->ReadText() : "(hidden)";
    }
    static const ExMasterData *First(const MasterRows &rows)
    {
        return Masters::SortedBy(rows, &ExMasterData::Order)[0];
    }
    static const ExDD2::Records &Entries() { return ExDD2::Instance()->CurrentList; }
    static void TapEntry(int index) { Tap(Entries()[index]->ThisRow->Object()); }
};

TEST_F(RecordsTest, OnlyWhatWasMetCanBeReadOrFound)
{
    const MasterRows skills = Masters::SortedBy(MasterQuery::GetDictSkillList(), &ExMasterData::Order);
    UserData::AddNewSkillToDict(skills[1]->ID);
    Visit("encyclopedia");
    Photograph("encyclopedia");
    EXPECT_EQ(Read("skills/met"), QString("1/%1").arg(skills.size()));
    Tap("skills");
    Photograph("encyclopedia-skills");
    EXPECT_EQ(Entries()[0]->DispBody, QString(skills[0]->DispName().size(), '?'));
    EXPECT_TRUE(ExDD2::Instance()->GetFooter().startsWith(QString("1/%1 (").arg(skills.size())));
    TapEntry(0);
    EXPECT_EQ(Message(), "");
    TapEntry(1);
    EXPECT_NE(Message(), "");
    Answer(true);

    Tap("list/filter");
    Stage::I().Type(skills[0]->DispName());
    Settle();
    EXPECT_TRUE(Entries().isEmpty());
}

TEST_F(RecordsTest, EveryCatalogueShowsItsEntries)
{
    UserData::AddNewFood(First(Masters::GetByCond("food", &ExMasterData::OnDict))->ID);
    UserData::AddNewEnemyToDict(First(MasterQuery::GetDictEnemyList())->ID);
    UserData::GainNewSkin(First(MasterQuery::ActivatableJobSkins()));
    Visit("encyclopedia");
    for (const char *catalogue : {"contractList", "enemies", "jobs", "skins"}) {
        Tap(catalogue);
        TapEntry(0);
        EXPECT_TRUE(Shows("document") || !Message().isEmpty()) << catalogue;
        Photograph(QString("encyclopedia-") + catalogue);
        Back();
        EXPECT_TRUE(Shows("list")) << catalogue;
        Back();
    }
    EXPECT_TRUE(Shows("encyclopediaPanel"));
}

TEST_F(RecordsTest, ALegendaryItemShowsOverItsCatalogue)
{
    const ExMasterData *arm = First(Masters::GetAll("legendarm"));
    UserData::AddNewLegendary(arm->ID);
    Visit("encyclopedia");
    Tap("legendary");
    TapEntry(0);
    Photograph("encyclopedia-legendary");
    const QQuickItem *popup = CommonItemDetailDialog::Instance()->GMOPanel;
    EXPECT_TRUE(popup->isVisible() && Shows("itemPopup/effect"));
    EXPECT_TRUE(popup->isAncestorOf(PointerInput::ItemAt({225, 400})));
    EXPECT_EQ(CommonItemDetailDialog::SelectedItem->ParentID, arm->ID);
}

TEST_F(RecordsTest, NoPageHasABlankButtonOrATextThatIsCutShort)
{
    for (const ExMasterData *enemy : MasterQuery::GetDictEnemyList())
        for (const QString &row : DictPages::Enemy(*enemy).split('\n').mid(5)) {
            const QStringList cells = row.split(';');
            ASSERT_EQ(cells.size(), 6) << row.toStdString();
            EXPECT_NE(L::S(cells[1]), "") << row.toStdString();
        }
    for (const ExMasterData *job : MasterQuery::GetSelectableJobs())
        EXPECT_EQ(DictPages::Job(*job).section('\n', 2).section(';', 2), "-1;192") << job->ID.toStdString();
}

class DictRowTest : public RecordsTest {
protected:
    void SetUp() override
    {
        RecordsTest::SetUp();
        view =
            Make("GameRow { y: 100; width: 450; GameLabel { id: a } Item { id: b } Picture { id: c } Picture { id: d }"
                 " GridAnyDictRow { lblTitle: a; lblClosed: b; imgIcon: c; imgVisual: d } }");
        row = SceneObject::Get<GridAnyDictRow>(view);
        entry->OnTapEvent = [this](bool, RowDataBase *) { ++taps; };
    }
    QQuickItem *view = nullptr;
    GridAnyDictRow *row = nullptr;
    const std::shared_ptr<DictRowData> entry = std::make_shared<DictRowData>();
    int taps = 0;
};

TEST_F(DictRowTest, ASkillIsReadByATapOnceItWasMet)
{
    entry->UsingMasterLoad = "Skill";
    entry->ThisMaster = First(MasterQuery::GetDictSkillList());
    row->SetData(entry);
    Tap(view);
    EXPECT_EQ(row->LblTitle->Text(), "????");
    EXPECT_EQ(Message(), "");

    UserData::AddNewSkillToDict(entry->ThisMaster->ID);
    entry->TouchToOpen = false;
    row->SetData(entry);
    Tap(view);
    EXPECT_FALSE(row->ImgIcon->IsBlank());
    EXPECT_EQ(Message(), "");

    entry->TouchToOpen = true;
    Tap(view);
    EXPECT_EQ(Message(), DictPages::Skill(*entry->ThisMaster));
    EXPECT_EQ(taps, 3);
}

TEST_F(DictRowTest, APictureIsDroppedWhenTheRowIsReused)
{
    entry->ThisMaster = First(MasterQuery::GetDictEnemyList());
    entry->TitleName = entry->ThisMaster->DispName();
    entry->TexturePath = entry->ThisMaster->DispImage();
    entry->Opened = true;
    row->SetData(entry);
    row->SetData(std::make_shared<DictRowData>());
    Settle();
    EXPECT_TRUE(row->ImgVisual->IsBlank());
}

TEST_F(RecordsTest, FiguresShowFromTheirFirstCountOn)
{
    Visit("statistics");
    EXPECT_EQ(Read("KILLTOTAL/value"), "0");
    EXPECT_FALSE(Shows("KILLBOSS"));
    Photograph("statistics-empty");
    Back();
    Settle();

    UserData::AnalyticsAddValue(Key::KILLBOSS, 1234);
    UserData::SetFreeValue("PlaySec", 100 * 3600 + 5);
    Visit("statistics");
    EXPECT_EQ(Read("KILLBOSS/value"), "1,234");
    EXPECT_TRUE(Read("PLAY_TIME_SUM/value").startsWith("100:00:0"));
}

TEST_F(RecordsTest, BossesCountForTheirCollectionsOnly)
{
    const MasterRows conquerors =
        Masters::GetByCond("enemy", [](const ExMasterData *row) { return row->BossFlg() == 3; });
    for (const ExMasterData *enemy : conquerors) UserData::AddNewEnemyToDict(enemy->ID);
    UserData::AddNewAmulet("SK000001");  // from a chest; an ordinary skill
    Visit("statistics");
    Tap("tab1");
    Photograph("statistics-collections");
    EXPECT_TRUE(Read("COMPLETE_AMULET/value").startsWith("0/"));
    EXPECT_EQ(Read("COMPLETE_CONQUEST/value"), QString("%1/%1 (100.0%)").arg(conquerors.size()));
    EXPECT_TRUE(Read("COMPLETE_BOSS/value").startsWith("0/"));
    EXPECT_TRUE(Read("COMPLETE_ALL/value").contains(QRegularExpression("^\\d+/\\d+ ")))
        << qPrintable(Read("COMPLETE_ALL/value"));
    EXPECT_TRUE(Read("COMPLETE_ENEMY_ALL/value").startsWith(QString("%1/").arg(conquerors.size())));
}

TEST_F(RecordsTest, EachOwnedJobHasItsRecords)
{
    UserData::AnalyticsSetJobValue("JB000001", Key::SCORE, 4200);
    for (const ExMasterData *dungeon : Masters::GetAll("dungeon"))
        for (const char *mark : {"", "-Last", "-100F"})
            UserData::AnalyticsSetJobCleared("JB000001", dungeon->ID + mark);
    Visit("statistics");
    Tap("tab2");
    Photograph("statistics-jobs");
    EXPECT_EQ(Read("jobRecord/SCORE/value"), "4200");
    EXPECT_EQ(Read("jobRecord/JobRate/value"), "100.00%");
    const auto rows = [] { return SceneObject::Children(Find("jobRecord")->parentItem()).size(); };
    const auto before = rows();
    Back();
    Settle();
    UserData::AddNewJob("JB000002");
    Visit("statistics");
    EXPECT_EQ(rows(), before + 1);
}

TEST_F(RecordsTest, AchievementsAreForThoseSignedIn)
{
    GamesPlatform::SetAuthenticated(false);
    Visit("statistics");
    EXPECT_FALSE(Shows("achievements"));
    Back();
    GamesPlatform::SetAuthenticated(true);
    Settle();
    Visit("statistics");
    UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_ROAMER"), 100);
    UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_CLEAR_RANK4"), 1);  // there is no such dungeon
    Tap("achievements");
    EXPECT_TRUE(Message().contains("1/13") && Message().contains("★ Slay 100 wanderers")) << qPrintable(Message());
    Photograph("achievements");
}

TEST_F(RecordsTest, TheLogTellsOfTheNewestFirst)
{
    for (const char *name : {"Agnes", "Bram"}) {
        const auto chara = std::make_shared<StoredCharaData>();
        chara->Init(name, "JB000001", "", "", "");
        UserData::AddNewChara(chara);
    }
    Visit("adventureLog");
    Photograph("town-log");
    EXPECT_TRUE(Read("entries").contains(QRegularExpression("(?s)Bram.*Agnes"))) << Read("entries").toStdString();
    Tap("logPanel/close");
    EXPECT_TRUE(Shows("roster"));
}
