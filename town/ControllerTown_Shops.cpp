#include "AsyncManager.h"
#include "AudioManager.h"
#include "BoxResultScreen.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "ExDropdownManager.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "PurchaseInGameItemManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownMissionManager.h"
#include "UserData.h"

// ---- missions

void ControllerTown::OnClickOpenMissionDaily() { TownMissionManager::SetListForDailyAll(); }
void ControllerTown::OnClickOpenMissionSeason() { TownMissionManager::SetListForSeason(); }
void ControllerTown::OnClickOpenMissionTag(const QString &tag) { TownMissionManager::SetListWithTag(tag); }

void ControllerTown::OnClickOpenTotalRewardsSeason()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season) return;
    TownMissionManager::SetListForTotalRewardList();
    if (!DeployManager::HasInternet()) return ToastManager::AddBody(L::S("TEXT_ALERT_SEASON_TOTAL_NEED_ONLINE"));
    if (const double total = UserData::TotalSeasonPoint(season); total > 0)
        UserData::SetMissionsValue("GainSP-" + season->ID, total);
}

// ---- shops

// Operators can close the shops for a while.
static void WhenShopsAreOpen(ControllerTown *town, const ControllerTown::Action &OnOpen)
{
    LoadingManager::OpenLoading("");
    DeployManager::CheckCurrentNetworkFunction("Shop", [OnOpen, town = QPointer(town)](bool allowed) {
        LoadingManager::CloseLoading();
        if (!allowed) TellByKey("DC-Alt-UnderRestrictForProblemsNow");
        else if (town) OnOpen();
    });
}

TownMissionManager *ControllerTown::MissionManager() const { return OnPanel<TownMissionManager>(SHOP); }

void ControllerTown::OpenShopChecker(const Action &fill)
{
    WhenShopsAreOpen(this, [this, fill] { FadeTo(SHOP, fill); });
}

void ControllerTown::OpenShop(const QString &category)
{
    OpenShopChecker([this, category] { MissionManager()->SetListForShopList(category); });
}

void ControllerTown::OnClickOpenShopAll()
{
    OpenShopChecker([this] { MissionManager()->SetListForAllShopList(); });
}

void ControllerTown::OnClickOpenShopSeason()
{
    if (!MasterQuery::GetShopItemsSeason().isEmpty()) OpenShop("Season");
}

void ControllerTown::OnClickOpenShopPartsBargain()
{
    FadeTo(SHOP, [this] { MissionManager()->SetListForPartsBargainList(); });
}

namespace {

struct ShopChoice {
    QString Key, Label, Icon;
    void (ControllerTown::*Open)();
};

const QList<ShopChoice> &ShopChoices()
{
    using T = ControllerTown;
    static const QList<ShopChoice> choices{
        {"All", "WORD_ALL", "WORD_IMAGE_CONSUMABLE_FREE_CHEST", &T::OnClickOpenShopAll},
        {"SN", "WORD_BTN_SEASON", "WORD_IMAGE_MISSION_TYPE_SEASON", &T::OnClickOpenShopSeason},
        {"SS", "WORD_SOULSTONE", "WORD_IMAGE_SOULSTONES", &T::OnClickOpenShopSoulstone},
        {"GS", "WORD_GOLD_SHARD", "WORD_IMAGE_GOLD_SHARD", &T::OnClickOpenShopGoldShard},
        {"FD", "WORD_FOD", "WORD_IMAGE_FOD", &T::OnClickOpenShopFoD},
        {"DL", "WORD_DRIEDLEAF", "WORD_IMAGE_DRIEDLEAF", &T::OnClickOpenShopDriedLeaf},
        {"DS", "NM-DarkStudy", "WORD_IMAGE_DARK_STUDY", &T::OnClickOpenShopDarkStudy},
        {"HL", "WORD_HLCRAFT", "WORD_IMAGE_HIGHLEVELCRAFT", &T::OnClickOpenShopHighLevel},
        {"History", "WD-PurchaseHistory", "", &T::OnClickOpenPurchaseHistory},
    };
    return choices;
}

void ChooseShop(const QPointer<ControllerTown> &town)
{
    RowList<RowDataExDropdown> rows;
    for (const ShopChoice &choice : ShopChoices()) {
        if (choice.Key == "SN" && MasterQuery::GetShopItemsSeason().isEmpty()) continue;
        const auto row = std::make_shared<RowDataExDropdown>();
        row->InnerKey = choice.Key;
        row->Body = row->FilterText = L::S(choice.Label).trimmed();
        if (!choice.Icon.isEmpty()) row->IconName = L::S(choice.Icon);
        rows.append(row);
    }
    ExDropdownManager::SetNum(L::S("LB-Town-Shop"));
    ExDropdownManager::OpenDialog(rows, [town](bool chosen, const QString &key) {
        if (!chosen) return;
        const auto open = [town, handler = std::ranges::find(ShopChoices(), key, &ShopChoice::Key)->Open] {
            if (town) (town->*handler)();
        };
        key == "History" ? AsyncManager::AddDelayedAction(0.1, open) : open();  // the history takes this very dialog
    });
}

}

void ControllerTown::OnClickOpenShopMain()
{
    WhenShopsAreOpen(this, [this] { ChooseShop(this); });
}

void ControllerTown::OnClickOpenPurchaseHistory()
{
    RowList<RowDataExDropdown> rows;
    for (const auto &receipt : std::as_const(UserData::ThisData()->PurchaseHistory.RecentPurchased)) {
        const ExMasterData *offer = receipt->mShopItem ? receipt->mShopItem->ThisMaster() : nullptr;
        if (!offer) continue;  // no longer in the tables
        const auto row = std::make_shared<RowDataExDropdown>();
        const QString count = receipt->Num >= 2 ? L::F("x{0}", receipt->Num) : QString();
        row->Body = row->FilterText =
            L::F("{0} {1}\n{2}", offer->NewRewardBody(1), count, L::CLZ(receipt->At, "999", 12));
        row->IconName = offer->NewRewardIconImage();
        rows.append(row);
    }
    if (rows.isEmpty()) return DialogManager::OpenDialog(L::S("DC-Err-No-PurchaseHistory"), L::S("WORD_OK"));
    ExDropdownManager::SetNum(L::S("WD-PurchaseHistory"));
    ExDropdownManager::OpenDialog(rows, [](bool, const QString &) {});
}

// ---- boxes

PurchaseInGameItemManager *ControllerTown::BuyInGameManager() const
{
    return OnPanel<PurchaseInGameItemManager>(HUNT, BOX);
}

void ControllerTown::OnClickOpenPurchaseAmulet()
{
    FadeTo(
        HUNT, [this] { BuyInGameManager()->SetForAmulet(); }, BOX);
}

void ControllerTown::OnClickOpenPurchaseFood()
{
    FadeTo(
        HUNT, [this] { BuyInGameManager()->SetForFood(); }, BOX);
}

void ControllerTown::OnClickBackToPurchaseInGameItem()
{
    const bool amulet = BuyInGameManager()->CurrentType == PurchaseInGameItemManager::AMULET;
    amulet ? OnClickOpenPurchaseAmulet() : OnClickOpenPurchaseFood();
}

static void Refuse(const char *why) { ToastManager::AddBody(L::S(why)); }

static void PayForBox(int price)
{
    AudioManager::PlaySE("audio.gold");
    UserData::SetTempPayingSoulstone(-price);  // whatever became of the preview
    UserData::ApplyTempPayingSoulstone();
    LblHeaderSoulstone::SetValues();
}

void ControllerTown::OpenBox(const ExMasterData *item, const QString &title, const QString &icon)
{
    UserData::SaveDataImmediately();
    boxIsOpening = true;
    const auto show = [=, this] {
        boxIsOpening = false;
        OnPanel<BoxResultScreen>(UNION, BOX)->SetVisual(item, title, icon);
        LblHeaderSoulstone::SetValues();
    };
    FadeTo(UNION, show, BOX);
}

void ControllerTown::OnConfirmPurchaseAmulet()
{
    if (boxIsOpening) return;
    if (!UserData::EnoughSoulstone(UserData::AMULET_PRICE())) return Refuse("TEXT_NOT_ENOUGH_STONES");
    const QStringList owned = UserData::GainedAmulet();
    const MasterRows box = MasterQuery::GetRandomBoxAmuletList(&owned);
    if (UserData::NoAmuletForEarn() || box.isEmpty()) return Refuse("TEXT_NO_EARN_AMULET");
    const ExMasterData *amulet = MasterQuery::GetRandomPick(box);
    PayForBox(UserData::AMULET_PRICE());
    QString title = L::S("TEXT_GAINED_AMULET_BODY", amulet->DispName());
    if (UserData::HasAmulet(amulet->ID)) {
        UserData::GainSoulstone(amulet->SellPrice(), "SellItem");
        title += L::S("TEXT_GAINED_SAME", amulet->SellPrice());
    } else {
        UserData::AddNewAmulet(amulet->ID);
    }
    OpenBox(amulet, title, amulet->DispImage());
}

void ControllerTown::OnConfirmPurchaseFood()
{
    if (boxIsOpening) return;
    if (!UserData::EnoughSoulstone(UserData::FOOD_PRICE())) return Refuse("TEXT_NOT_ENOUGH_STONES");
    if (UserData::HasTooManyContract()) return Refuse("DC-Alt-TooManyContract");
    const ExMasterData *contract = MasterQuery::GetRandomPick(MasterQuery::GetRandomBoxContractList());
    if (!contract) return Refuse("TEXT_NO_EARN_FOOD");
    PayForBox(UserData::FOOD_PRICE());
    UserData::AddNewFood(contract->ID);
    OpenBox(contract, L::S("TEXT_GAINED_FOOD_BODY", contract->DispName()), L::S("WORD_IMAGE_ICON_ALL_CONTRACT"));
}
