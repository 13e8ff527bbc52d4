// The picture tour outside the dungeon. A new screen is a row in a table here.
#include "ControllerTitle.h"
#include "Links.h"
#include "ContentStore.h"
#include "L.h"
#include "PictureTour.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"
#include "TermStore.h"
#include "ToastManager.h"

namespace {

// clang-format off
const Screen title[] = {
    {"title", ""},
    {"title-menu", "menu"},
    {"title-prologue", "menu #0"},
    {"title-support", "menu #1", true},
    {"title-news", "menu #3"},
    {"title-article", "menu #3 #0", true},
    {"title-credits", "menu #5"},
    {"title-login", "login"},
    {"title-offline", "offline", true},
    {"title-save-data", "saveData"},
    {"options", "options"},
};
const Screen town[] = {
    {"town", ""},
    {"town-menu", "menu"},
    {"town-currencies", "currencies"},
    {"town-save-data", "menu savedataMenu"},
    {"options-battle", "menu optionsMenu options/tab1"},
    {"options-player", "menu optionsMenu options/tab2"},
    {"town-gift-code", "menu giftCode"},
    {"town-report", "menu report", true},
    {"town-log", "menu adventureLog"},
    {"gifts", "gifts"},
    {"chest", "chest"},
    {"whispers", "whisper"},
    {"missions", "missions"},
    {"shop-choice", "shop"},
    {"shop", "shop #0"},
    {"shop-purchase", "shop #0 shopPanel/price"},
    {"bargains", "menu bargains"},
    {"amulet-box", "menu amuletBox"},
    {"contract-box", "menu contractBox"},
    {"soulstones", "menu soulstones"},
    {"creation", "newAdventurer"},
    {"creation-jobs", "newAdventurer creationPanel/job"},
    {"creation-job-sheet", "newAdventurer aboutJob"},
    {"creation-values", "newAdventurer params"},
    {"creation-contracts", "newAdventurer creationPanel/contract"},
    {"creation-dungeons", "newAdventurer creationPanel/dungeon"},
    {"creation-presets", "newAdventurer presets"},
    {"lab", "lab"},
    {"lab-develop", "lab develop"},
    {"lab-storage", "lab storage"},
    {"lab-jobs", "lab changeJob"},
    {"jail", "jail"},
    {"jail-corpses", "jail corpses"},
    {"jail-corpse", "jail corpses #0"},
    {"jail-market", "jail market"},
    {"contracts", "contracts"},
    {"contracts-owned", "contracts owned"},
    {"contracts-order", "contracts order"},
    {"union", "union"},
    {"hunt", "hunt"},
    {"versus", "versus"},
    {"season", "season"},
    {"league", "league"},
    {"rankings", "menu rankings"},
    {"rankings-choice", "menu rankings rankingPanel/category"},
    {"rankings-adventurer", "menu rankings rank1"},
    {"encyclopedia", "menu encyclopedia"},
    {"encyclopedia-skills", "menu encyclopedia skills"},
    {"encyclopedia-jobs", "menu encyclopedia jobs"},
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
        UserData::GainSoulstone(12'345);
        UserData::GainFoD(6'789);
        UserData::SetClearedFloorMax(30);
        for (const ExMasterData *part : Masters::GetAll("lab").first(4))
            UserData::AddNewLabParts(StoredLabPartsData::Made(*part->StateFromThis()));
        const auto longest = StoredContractData::MakeByFoodMaster(Masters::GetByID("FD000001"));
        Save().Contracts.append(longest);
        for (const ExMasterData *food : Masters::GetAll("food").mid(1, 6)) {
            Save().Contracts.append(StoredContractData::MakeByFoodMaster(food));
            for (const auto &state : Save().Contracts.last()->States)
                if (longest->States.size() < 5) longest->States.append(state->CopyThis());
        }
        Save().Jails.append(StoredJailData::CreateNew(Masters::GetAllWithTag("job", "jail").first(), 0));
    }
};

TEST_P(Screens, OfTheTitle)
{
    Arrive();  // logs in, as the start would
    Scenes::I().Load("title");
    Stage::I().Step(120);
    Tour(title);
    ControllerTitle::Instance()->SetDefaultLang();
    Settle();
    Look("title-language");
    DeployManager::OpenErrorDialog("TTL-TMO-001", "", {});
    Settle();
    Look("error");
}

TEST_P(Screens, OfTheTown)
{
    FillTheSave();
    InviteTownsfolk();
    Arrive();
    Tour(town);
    Stage::I().Resize({1200, 700});
    Settle();
    Photograph(QString("screen-town-wide-") + GetParam());
}

// Every address in the texts is another's, or opens a page in the game.
TEST_P(Screens, OfTheSite)
{
    Arrive();
    QSet<QString> seen;
    QStringList addresses{Json::Read<DeployVariables>(ContentStore::Bytes("deploy")).URLDirectShortStory};
    for (const QString &key : TermStore::I().Keys())
        if (TermStore::I().Text(key).startsWith("http")) addresses.append(L::S(key));
    for (const ExMasterData *season : Masters::GetAll("season")) addresses.append(season->DescURL());
    for (const QString &address : addresses) {
        if (!address.contains(".invalid")) continue;
        SCOPED_TRACE(qPrintable(address));
        const QString document = Links::DocumentOf(address);
        if (seen.contains(document)) continue;
        seen.insert(document);
        Links::Open(address);
        Settle();
        ASSERT_TRUE(Shows("document"));
        Look("page-" + document);
        Back();
    }
    EXPECT_GT(seen.size(), 10);
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());

    Machine::I().OpenLink = [](const QString &) { return false; };
    EXPECT_FALSE(Links::Open(L::S("URL_ARTIST")));
    Settle();
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(L::S("URL_ARTIST")));
    Look("no-browser");
}

INSTANTIATE_TEST_SUITE_P(, Screens, testing::Values("English", "Japanese"),
    [](const auto &language) { return std::string(language.param); });

}  // namespace
