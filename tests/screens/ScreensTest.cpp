// The picture tour outside the dungeon. A new screen is a row in a table here.
#include "CharaCreationManager.h"
#include "ControllerTitle.h"
#include "ConfirmManager.h"
#include "DataRowCommmonPrefab.h"
#include "DictVisualManager.h"
#include "EmergeData.h"
#include "GiftData.h"
#include "GridAnyDictRow.h"
#include "Links.h"
#include "L.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "PictureTour.h"
#include "PrefabDialogManager.h"
#include "RemoteConfigManager.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"
#include "ToastManager.h"
#include "TownMissionManager.h"
#include "VideoAdsManager.h"
#include "WebViewManager.h"
#include <QDirIterator>
#include <QRegularExpression>

namespace {

// clang-format off
const Screen title[] = {
    {"title", ""},
    {"title-menu", "menu"},
    {"title-prologue", "menu #0"},
    {"title-prologue-whole", "menu #0 uncover"},
    {"title-support", "menu #1", true},
    {"title-news", "menu #3"},
    {"title-article", "menu #3 #0", true},
    {"title-credits", "menu #5"},
    {"title-login", "login"},
    {"title-offline", "offline", true},
    {"title-save-data", "saveData"},
    {"title-restore", "saveData savedata/restore"},
    {"title-use-code", "saveData savedata/useCode", true},
    {"title-reset", "saveData savedata/reset", true},
    {"options", "options"},
    {"options-language", "options options/language"},
    {"options-graphics", "options options/quality"},
    {"options-graphics-light", "options options/quality option2"},
};
// Two rows may share a way up to the last step: "town-publish" shows the question, and
// "town-backup-code" agrees to it with "yes" and shows what follows.
const Screen town[] = {
    {"town", ""},
    {"town-menu", "menu"},
    {"town-currencies", "currencies"},
    {"town-status", "status", true},
    {"town-save-data", "menu savedataMenu"},
    {"town-save-data-copied", "menu savedataMenu savedata/server/copy yes"},
    {"town-publish", "menu savedataMenu savedata/publish", true},
    {"town-backup-code", "menu savedataMenu savedata/publish yes", true},
    {"options-battle", "menu optionsMenu options/tab1"},
    {"options-player", "menu optionsMenu options/tab2"},
    {"options-avatar", "menu optionsMenu options/tab2 avatar"},
    {"town-gift-code", "menu giftCode", true},
    {"town-report", "menu report", true},
    {"town-story", "menu story", true},
    {"town-log", "menu adventureLog"},
    {"town-descend", "adventurer/resume", true},
    {"town-strike-out", "adventurer/delete", true},
    {"gifts", "gifts"},
    {"gift-taken", "gifts select"},
    {"chest", "chest", true},
    {"whispers", "whisper"},
    {"whisper", "whisper #0", true},
    {"whisper-post", "whisper list/balk", true},
    {"missions", "missions"},
};
// Tour doesn't reset the save between rows, so what one way buys is still bought for the rows
// below. The closed boxes are therefore photographed before the rows that open them.
const Screen shops[] = {
    {"shop-choice", "shop"},
    {"shop", "shop #0"},
    {"shop-purchase", "shop #0 shopPanel/price"},
    {"shop-question", "shop #0 shopPanel/price purchase/buy", true},
    {"shop-capacities", "shop #0 capacities"},
    {"shop-other-currency", "shop #1"},
    {"bargains", "menu bargains"},
    {"amulet-box", "menu amuletBox"},
    {"amulet-box-opened", "menu amuletBox boxPanel/buy"},
    {"contract-box", "menu contractBox"},
    {"contract-box-opened", "menu contractBox boxPanel/buy"},
    {"soulstones", "menu soulstones"},
    {"soulstones-sequel", "menu soulstones sequel", true},
    {"soulstones-store", "menu soulstones SS000003"},
};
// Each way begins with "newAdventurer" again, because Tour presses the back key after a picture
// until the town is reached.
const Screen creation[] = {
    {"creation", "newAdventurer"},
    {"creation-jobs", "newAdventurer creationPanel/job"},
    {"creation-job-grid", "newAdventurer portrait"},
    {"creation-job-sheet", "newAdventurer aboutJob"},
    {"creation-traits", "newAdventurer aboutJob traits"},
    {"creation-skins", "newAdventurer skin"},
    {"creation-values", "newAdventurer params"},
    {"creation-consumables", "newAdventurer consumable"},
    {"creation-gear-grid", "newAdventurer consumable/icon"},
    {"creation-contracts", "newAdventurer creationPanel/contract"},
    {"creation-dungeons", "newAdventurer creationPanel/dungeon"},
    {"creation-dungeon", "newAdventurer creationPanel/dungeon dungeonCell/about"},
    {"creation-presets", "newAdventurer presets"},
};
// "lab-welcome" and "lab" tap the same thing. The first is marked as a dialog, so the explanation
// of a first visit stays open for its picture; it has to come before any other row that enters the
// lab, as those close it.
const Screen facilities[] = {
    {"lab-welcome", "lab", true},
    {"lab", "lab"},
    {"lab-develop", "lab develop"},
    {"lab-develop-question", "lab develop grade/go", true},
    {"lab-storage", "lab storage"},
    {"lab-jobs", "lab changeJob"},
    {"lab-fitting", "lab labPanel/fit"},
    {"lab-fit-question", "lab labPanel/fit #0/select", true},
    {"jail", "jail"},
    {"jail-corpses", "jail corpses"},
    {"jail-corpse", "jail corpses #0"},
    {"jail-rename", "jail corpses #0 corpse/rename", true},
    {"jail-salvage", "jail corpses #0 corpse/salvage", true},
    {"jail-combine", "jail corpses #0 combine #0", true},
    {"jail-holding-cell", "jail holdingCell"},
    {"jail-market", "jail market"},
    {"jail-market-help", "jail market #0/help", true},
    {"jail-purchase", "jail market #0"},
    {"jail-trade-in", "jail tradein"},
    {"contracts", "contracts"},
    {"contracts-owned", "contracts owned"},
    {"contracts-merge", "contracts owned #1/select material/button #2/select"},
    {"contracts-salvage-question", "contracts contractsPanel/salvage balk", true},
    {"contracts-salvage", "contracts contractsPanel/salvage"},
    {"contracts-order", "contracts order"},
};
// "union-join" stops at the request for a name and gives none, so the player is still in no union
// when this table ends.
const Screen company[] = {
    {"union", "union"},
    {"union-choice", "union unionPanel/change"},
    {"union-join", "union unionPanel/join", true},
    {"hunt", "hunt"},
    {"hunt-own", "hunt huntPanel/own", true},
    {"hunt-help", "hunt huntPanel/help", true},
    {"versus", "versus"},
    {"versus-rewards", "versus rewards yes"},
    {"versus-prepare", "versus prepare"},
    {"versus-steps", "versus prepare switch"},
    {"season", "season"},
    {"season-missions", "season seasonPanel/missions"},
    {"season-shop", "season seasonPanel/shop"},
    {"league", "league"},
    {"league-shop", "league rewards"},
    {"league-missions", "league missions"},
    {"rankings", "menu rankings"},
    {"rankings-choice", "menu rankings rankingPanel/category"},
    {"rankings-adventurer", "menu rankings rank1"},
};
// These ways need a player who has joined a union, which OfOtherPlayers does just before this
// tour. The tap on "union" is the same as in the table above.
const Screen syndicate[] = {
    {"syndicate", "union"},
    {"syndicate-chat", "union unionPanel/chat"},
    {"syndicate-members", "union unionPanel/members"},
    {"syndicate-leave", "union unionPanel/leave", true},
    {"syndicate-hunts", "hunt huntPanel/friend"},
};
// Some rows need entries to tap: FillTheSave adds an enemy to the dictionary, so that the list of
// enemies isn't left without a known one.
const Screen records[] = {
    {"encyclopedia", "menu encyclopedia"},
    {"encyclopedia-skills", "menu encyclopedia skills"},
    {"encyclopedia-jobs", "menu encyclopedia jobs"},
    {"encyclopedia-job", "menu encyclopedia jobs #0"},
    {"encyclopedia-enemy", "menu encyclopedia enemies #0"},
    {"encyclopedia-skill", "menu encyclopedia skills #0", true},
    {"statistics", "menu statistics"},
    {"statistics-collections", "menu statistics tab1"},
    {"statistics-jobs", "menu statistics tab2"},
};
// clang-format on

class Screens : public PictureTour {
protected:
    // Something of everything, and a contract as long as they get.
    static void FillTheSave()
    {
        // The currencies are there for the purchases on the tours. OfANewcomer doesn't call this
        // function and so gets the picture of a poor player's shop.
        UserData::GainSoulstone(12'345);
        UserData::GainFoD(6'789);
        UserData::GainGoldShard(320);
        UserData::GainDarkStudy(12);
        UserData::SetClearedFloorMax(30);
        UserData::AddNewJob("JB000007");  // has a mission of its own in the league
        for (const ExMasterData *part : Masters::GetAll("lab").first(4))
            UserData::AddNewLabParts(StoredLabPartsData::Made(*part->StateFromThis()));
        // The contract goes into the save first and is lengthened afterwards through the same
        // pointer. OfCreation takes it up again as the first of the contracts, so nothing may be
        // put before it.
        const auto longest = StoredContractData::MakeByFoodMaster(Masters::GetByID("FD000001"));
        Save().Contracts.append(longest);
        for (const ExMasterData *food : Masters::GetAll("food").mid(1, 6)) {
            Save().Contracts.append(StoredContractData::MakeByFoodMaster(food));
            // The limit is tested for each state, so a food can give just a part of its own. If
            // the contract has 3 states and the next food has 4, it takes 2 of them and ends with
            // 5.
            for (const auto &state : Save().Contracts.last()->States)
                if (longest->States.size() < 5) longest->States.append(state->CopyThis());
        }
        for (const ExMasterData *job : Masters::GetAllWithTag("job", "jail").first(2))
            Save().Jails.append(StoredJailData::CreateNew(job, 0));
        UserData::AddNewEnemyToDict(
            Masters::SortedBy(MasterQuery::GetDictEnemyList(), &ExMasterData::Order).first()->ID);
        const auto gift = std::make_shared<GiftData>();
        // The memo is looked up here and now, so the language must have been chosen before, as
        // SetUp does.
        gift->openkey = "gift", gift->category = "FoD", gift->content = "30", gift->memo = L::S("WORD_SUPPORT");
        UserData::AddGiftIntoBox(gift);
    }
    // The save and the other players are prepared before Arrive, so that the town finds them when
    // it opens. Whatever else a test wants to change for the arrival has to be set before this
    // call.
    void TourTheTown(std::span<const Screen> screens)
    {
        FillTheSave();
        InviteTownsfolk();
        Arrive();
        Tour(screens);
    }
    // Look sees only the part of a list that is scrolled into view; this goes through the rest a
    // window at a time. The list must have a height above 0, or the loop wouldn't advance.
    static void ExpectNoFlawsToTheEndOf(QQuickItem *list)
    {
        // A content of 1000 in a window of 400 is inspected at 0, 400 and 800. The content height
        // is read anew each time, as it may change while rows are built.
        for (double y = 0; y < list->property("contentHeight").toReal(); y += list->height()) {
            list->setProperty("contentY", y);
            Stage::I().Step(2);
            EXPECT_EQ(FlawsOnScreen().join('\n').toStdString(), "");
        }
    }
    // These are pictures for their own sake: unlike Look, it photographs both shapes whether or
    // not they have flaws, and doesn't inspect them.
    static void PhotographOtherShapes(const QString &screen)
    {
        // The first element spells out its pair, which settles the type for the second one in bare
        // braces.
        for (const auto &[name, shape] : {std::pair("-wide-", QSize(1200, 700)), {"-tall-", {450, 975}}}) {
            Stage::I().Resize(shape);
            Settle();
            Photograph("screen-" + screen + name + GetParam());
        }
        // The same shape in which Look ends, so later steps find the usual window.
        Stage::I().Resize({450, 800});
    }
    static void Load(const char *scene)
    {
        Scenes::I().Load(scene);
        Stage::I().Step(120);
    }
    // Unlike Tour this leaves the screen open, so that the next call can go on from there; going
    // back is up to the caller. An empty way photographs what the test has opened itself.
    static void LookAfter(const QString &way, const char *screen)
    {
        Walk(way);
        Settle();
        Look(screen);
    }
};

TEST_P(Screens, OfTheTitle)
{
    Arrive();  // logs in, as the start would
    Load("title");
    PhotographOtherShapes("title");
    Tour(title);
    // From here on the dialogs are opened by code instead of by taps. Each is left with the back
    // key before the next one, so that they don't pile up in the pictures.
    DeployManager::OpenErrorDialog("TTL-TMO-001", "", {});
    LookAfter("", "error");
    LookAfter("yes", "error-support");
    Back();
    ConfirmManager::OpenDialog(L::S("DC-Cfm-EULA"), L::S("WD-Agree"), L::S("WORD_OPEN_URL"), {});
    LookAfter("", "terms");
    Back();
    EmergeData notice;
    // Both languages are filled in, since the test runs once for each. Inspect reports a label
    // that writes out an address like the one below, so the dialog must not show it as text.
    notice.BodyEn = "The rope is being mended until noon.", notice.BodyJp = "正午まで綱を修理しています。";
    notice.URLEn = notice.URLJp = "https://cindervaults.invalid/rope";
    notice.OpenDialog();
    LookAfter("", "emergency");
    Back();
    ControllerTitle::Instance()->SetDefaultLang();
    LookAfter("", "title-language");
    // A fresh title takes away the choice of language before the loading display is put over it.
    Load("title");
    LoadingManager::OpenLoading("Loading...");
    LoadingManager::SetPercent(0.4);
    LookAfter("", "loading");
    // This doesn't use the helper Load, whose 120 steps could run past the moment that is wanted:
    // the start scene while it is still covered.
    Scenes::I().Load("start");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "start" && IsCovered(); }));
    Look("start");
}

TEST_P(Screens, OfTheTown)
{
    TourTheTown(town);
    Walk("menu statistics");
    ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_FOD"));
    LookAfter("", "toast");
    // Leaves the statistics, because the pictures in other shapes are to show the town itself.
    Back();
    PhotographOtherShapes("town");
}

TEST_P(Screens, OfANewcomer)
{
    // Without adventurers and without FillTheSave the town is seen as on a first visit. This has
    // to happen before Arrive.
    Save().Charas.clear();
    VideoAdsManager::S()->Init();
    Arrive();
    Look("town-first");
    LookAfter("shop #0", "shop-poor");
    Back();
    LookAfter("video", "video-question");
    LookAfter("yes", "video");
}

TEST_P(Screens, OfTheFirstReturn)
{
    // Everything down to the gift prepares the state of a player who comes back for the first
    // time, and must be in place before Open starts the arrival.
    ReadSeasonPage(false);
    UserData::SetStrKey("NW000001", false);
    Save().Charas.clear();
    UserData::FinishedTutorial(1);
    UserData::SetFreeValue("ChallengedCount", 1);
    UserData::AnalyticsAddValue(UserData::ANALYTICS_KEY::PLAYNUM, 1);
    UserData::AddGiftIntoBox(std::make_shared<GiftData>(GiftData{"a", "FoD", "3", ""}));
    Open();
    // The pages open by themselves, one after the other. Each is closed at the end of its round,
    // so that the arrival can go on to the next step.
    for (const auto &[step, page] : {std::pair("SeasonPanel", "page-welcome"), {"ShowNews", "page-first-return"}}) {
        ASSERT_TRUE(Reach(step));
        LookAfter("", page);
        const QQuickItem *list = PrefabDialogManager::Instance()->List;
        // Content no higher than its list needs no scrolling. It is measured after Look, which has
        // put the window back to 450 by 800.
        EXPECT_LE(list->property("contentHeight").toReal(), list->height()) << page << " is read at one glance";
        Tap("document/close");
    }
    ASSERT_TRUE(Reach("Idle"));
    LookAfter("", "town-first-return");
}

TEST_P(Screens, OfTheShops)
{
    TourTheTown(shops);
    // Opens the shop once more after the tour and keeps it open; the steps below build on each
    // other.
    Walk("shop #0");
    ExpectNoFlawsToTheEndOf(SceneObject::FindActive<TownMissionManager>()->ListView);
    // The filter brings the wanted item to the front, so that the price tapped next belongs to it.
    // Its text comes from the master and so fits either language.
    qobject_cast<TextField *>(Find("shopPanel/filter"))->SetText(Masters::GetByID("SI000211")->NewRewardBody(1));
    LookAfter("shopPanel/price purchase/buy yes", "shop-received");
    LookAfter("take", "shop-drawn");
    // Closes the open list first, then opens the choice of shops and taps the ninth row, as rows
    // count from 0.
    LookAfter("dropdown/cancel shopPanel/shops #8", "shop-history");
}

TEST_P(Screens, OfCreation)
{
    TourTheTown(creation);
    Walk("newAdventurer");
    // Set by hand while the panel is open and before its help is tapped, so that the terms are
    // checked with the most text FillTheSave provides.
    CharaCreationManager::Instance()->CurrentFood = Save().Contracts.first();  // the longest
    LookAfter("creationPanel/contract/help", "creation-contract-terms");
}

TEST_P(Screens, OfTheRecords)
{
    TourTheTown(records);
    // The row is filled by hand because the large picture is opened by code, not from a list in
    // the encyclopedia.
    DictRowData enemy;
    enemy.ThisMaster = MasterQuery::GetDictEnemyList().first();
    enemy.TitleName = enemy.ThisMaster->DispName(), enemy.TexturePath = enemy.ThisMaster->DispImage();
    DictVisualManager::OpenDialog(enemy);
    LookAfter("", "large-picture");
}

TEST_P(Screens, OfTheFacilities)
{
    TourTheTown(facilities);
    // A reference, so that the change reaches the request in the save; a copy would leave the one
    // on the screen as demanding as before.
    StoredJailData &request = *Save().TradeinCorpse.first();
    // The request is reduced to no power, no toughness and no parameters, so that the first corpse
    // can be offered and the question comes up.
    request.Power = request.Tough = 0, request.Injury = 100, request.Params.clear();
    LookAfter("jail tradein #0 #0", "jail-trade-question");
}

TEST_P(Screens, OfOtherPlayers)
{
    // Set before TourTheTown, which arrives in the town.
    UserData::SetFreeValue("ChallengedCount", 25);
    TourTheTown(company);
    // Joins by answering the request for a name and agreeing to the question. The panel is closed
    // at the end because Tour takes the depth it finds at its start for home, and the ways of the
    // next table start in the town.
    Walk("union unionPanel/join =Lanterns yes unionPanel/close");  // the townsfolk's own
    Tour(syndicate);
}

TEST_P(Screens, OfTheScenesOnTheirOwn)
{
    // No arrival in the town here: both scenes are loaded directly and use only the filled save.
    FillTheSave();
    Load("contract-grid");
    LookAfter("openGrid yes", "contract-grid");
    Load("dice-lab");
    // Photographed before the way below opens it, since nothing closes it again.
    Look("dice-lab-closed");
    LookAfter("open roll", "dice-lab");
}

TEST_P(Screens, OfTheOperators)
{
    DeployManager::SetValues({});
    // Makes the player's own ID that of the operator. It comes before the encounter and the
    // arrival, both of which are to show the operator's entries.
    RemoteConfigManager::S()->Set({{"AdminID", UserData::UserID()}});
    MeetEnemy();
    Enter("SelectPAct");
    LookAfter("menu menuDebug", "operator-debug");
    Back();
    Arrive();
    Tap("status");
    // The status opens a dialog, as in the table of the town. Declining it brings up the
    // operator's menu.
    Answer(false);
    LookAfter("", "operator-menu");
}

// Of a text that needs more than the height in its document the letters shrink.
TEST_P(Screens, OfDocumentsHaveRoomForTheirTexts)
{
    Arrive();
    auto *page = qobject_cast<Label *>(Make("GameLabel { }"));
    // The label gets the width of a document's row but no height, so that contentHeight tells what
    // the text would need at full size.
    page->setWidth(DataRowCommmonPrefab::Width);
    for (const QFileInfo &document : QDir(SOURCE_DIR "/content/documents").entryInfoList({"*.txt"})) {
        QFile file(document.filePath());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        for (const QString &line : QString::fromUtf8(file.readAll()).split('\n', Qt::SkipEmptyParts)) {
            const DataRowCommmonPrefab row(line);
            // Only rows of type "T" are measured; the others are passed over.
            if (row.Type != "T") continue;
            page->SetText(row.MakeFullText(row.Body));
            EXPECT_LE(page->contentHeight(), row.PrefabSize()) << qPrintable(document.fileName() + ": " + line);
        }
    }
}

// Wherever the game's content or code names a page of its own site.
QSet<QString> AddressesOfTheSite()
{
    // The match ends at the first character that is no letter, digit, underscore, slash or hyphen,
    // so "/rope?x=1" is found as "/rope". Quotes and brackets around an address are left out in
    // the same way.
    static const QRegularExpression address(R"(https://cindervaults\.invalid[\w/-]*)");
    QSet<QString> found;
    // The folder of the tests isn't listed, so the address made up for the emergency notice above
    // isn't gathered.
    for (const char *folder : {"app", "content", "dungeon", "foundation", "online", "playerdata", "town"}) {
        QDirIterator files(QString(SOURCE_DIR "/") + folder,
            {"*.cpp", "*.h", "*.qml", "*.csv", "*.json", "*.txt", "*.xml"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            QFile file(files.next());
            // An unreadable file is skipped without a word; the count at the end of OfTheSite
            // notices if too little was found.
            if (!file.open(QIODevice::ReadOnly)) continue;
            for (const auto &match : address.globalMatch(QString::fromUtf8(file.readAll()))) found << match.captured();
        }
    }
    return found;
}

TEST_P(Screens, OfTheSite)
{
    Arrive();
    QSet<QString> seen;
    for (const QString &address : AddressesOfTheSite()) {
        SCOPED_TRACE(qPrintable(address));
        const QString document = Links::DocumentOf(address);
        // Several addresses can lead to one document, which is photographed once. A QSet has no
        // fixed order, so the address that stands for it may differ from run to run.
        if (seen.contains(document)) continue;
        seen.insert(document);
        Links::Open(address);
        Settle();
        ASSERT_TRUE(Shows("document"));
        Look("page-" + document);
        Back();
        // The same address again, now as a web page inside the game, which has a layout of its own
        // to check.
        WebViewManager::OpenURL(address, L::S("WORD_SUPPORT"));
        Settle();
        ASSERT_TRUE(Shows("webPage"));
        Look("web-" + document);
        Back();
    }
    // Without this the test would pass with no address found at all, as the loop would have
    // nothing to do. At least 11 documents are expected.
    EXPECT_GT(seen.size(), 10);
    // Checked before the hook below is replaced: pages of the game's own site must open inside it
    // and not in a browser.
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());

    // Plays a machine on which no browser opens. Links::Open must then return false and the toast
    // must name the address, so that the player can still read it.
    Machine::I().OpenLink = [](const QString &) { return false; };
    EXPECT_FALSE(Links::Open(L::S("URL_ARTIST")));
    Settle();
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(L::S("URL_ARTIST")));
    Look("no-browser");
}

// The parameter serves three times: SetUp chooses the language by it, pictures carry it in their
// names, and here it ends the name of the test. GoogleTest allows only letters, digits and
// underscores there.
INSTANTIATE_TEST_SUITE_P(, Screens, testing::Values("English", "Japanese"),
    [](const auto &language) { return std::string(language.param); });

}  // namespace
