#include "ShopPurchaseConfirmScreen.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ControllerTown.h"
#include "DictPages.h"
#include "ExDropdownManager.h"
#include "GiftData.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "Masters.h"
#include "N.h"
#include "PrefabDialogManager.h"
#include "SavingManager.h"
#include "StoredContractData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "TownMissionManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

// Why not one more can be had. A full store can be emptied, the rest is final.
static QString WhyNoMore(const ExMasterData *offer)
{
    const QString &kind = offer->RewardType();
    if (kind == "LabParts" || kind == "RandParts") return L::S("TEXT_ALERT_LAB_PARTS_MAX");
    if (kind == "Food" || kind == "RandFood") return L::S("DC-Alt-TooManyContract");
    return L::S("TEXT_ALERT_BUY_ANY_MORE", offer->NewRewardBody(1));
}

// ---- what the goods are

// A job, or another look of one; it has a page of its own.
static const ExMasterData *JobOf(const ExMasterData &offer)
{
    const QString &kind = offer.RewardType();
    return kind == "Job" || kind == "JobSkin" ? Masters::GetByID(offer.RewardMasterID()) : nullptr;
}

static void ShowJob(const ExMasterData &job)
{
    // In a document ";" parts the cells of a line.
    const QString description = job.DispDesc().replace('\n', "__").replace(';', ',');
    QStringList lines{"H;MasterName-" + job.ID, "R;" + job.DispImage() + ";;368", "X;;-1;24",
        "X;" + L::CL(description, "999") + ";-1;120"};
    // Another look of a job has no ratings.
    if (job.MasterType == "job") lines.append("X;" + job.ListJobGuideParam().replace('\n', "__") + ";-1;110");
    PrefabDialogManager::OpenRawBodyPrefabs((lines + DictPages::Skills(job)).join('\n'));
}

// Of all others what a tap tells; nothing is known of what is drawn.
static QString AboutGoods(const ExMasterData &offer)
{
    static const QHash<QString, QString> currencies{{"GoldShard", "TEXT_ALERT_ABOUT_GOLDSHARD"},
        {"FoD", "TEXT_ALERT_ABOUT_FOD"}, {"Soulstone", "TEXT_ALERT_ABOUT_SOULSTONES"},
        {"DarkStudy", "TEXT_ALERT_ABOUT_DARK_STUDY"}, {"DriedLeaf", "TEXT_ALERT_ABOUT_DRIEDLEAF"}};
    const QString &kind = offer.RewardType();
    if (kind.startsWith("Rand")) return "";
    if (currencies.contains(kind)) return L::S(currencies[kind]);
    const ExMasterData *goods = Masters::GetByID(offer.RewardMasterID());
    if (goods && kind == "Amulet") return goods->SkillDetailTextWithCooldown();
    if (goods && kind == "Food") return StoredContractData::MakeByFoodMaster(goods)->Terms();
    const ExMasterData *currency = Masters::GetByID(kind);
    return currency ? currency->DispDesc() : offer.ShopItemHelpDesc();
}

void ShopPurchaseConfirmScreen::Init(const ExMasterData *offer)
{
    Purchasing = offer;
    PurchaseNum = 1;
    CalcedCurrentPoss = offer->RewardCurrentPossessedNum();
    if (offer->RewardPurchaseMinNum() <= 0) return TellText(WhyNoMore(offer));
    LblName->SetText(offer->NewRewardBody(1));
    TextureManager::SetSpriteImage(ImgIcon, offer->NewRewardIconImage());
    const QString about = AboutGoods(*offer);
    SceneObject::SetActive(ImgAbout, JobOf(*offer) || !QStringList{"", offer->ShopItemHelpDesc()}.contains(about));
    SceneObject::SetActive(GMONum, offer->RewardPurchaseMaxNum() > 1);
    LblDesc->SetText(offer->ShopItemHelpDesc());
    SliderNum->SetBody(1, std::max(1., offer->RewardPurchaseMaxNum()), offer->RewardPurchaseMinNum());
    SetCount(1);
    SceneObject::SetActive(Object(), true);
}

void ShopPurchaseConfirmScreen::OnClickClose() { SceneObject::SetActive(Object(), false); }

// ---- how many

void ShopPurchaseConfirmScreen::OnSetNumIPF() { SetCount(IPFNum->GetValue().toInt()); }
void ShopPurchaseConfirmScreen::OnSetNumSlider() { SetCount(N::Int(SliderNum->GetValue())); }

void ShopPurchaseConfirmScreen::SetCount(int wanted)
{
    if (!Purchasing) return;
    PurchaseNum = N::Range(1, wanted, N::Int(Purchasing->RewardPurchaseMaxNum()));
    SetAmountInfo();
}

void ShopPurchaseConfirmScreen::SetAmountInfo()
{
    if (const QString count = QString::number(PurchaseNum); IPFNum->GetValue() != count) IPFNum->SetBody(count);
    SliderNum->SetBody(PurchaseNum);
    LblPrice->SetText(Purchasing->NewPriceBody(PurchaseNum));
    if (Purchasing->RewardPurchaseTotalMaxNum() > 1)
        LblCurrentNum->SetText(
            L::Amount(CalcedCurrentPoss, ' ' + L::S("WD-Poss")) + Purchasing->GetGainNumStr(PurchaseNum));
    else LblCurrentNum->SetText(CalcedCurrentPoss > 0 ? L::S("WD-Poss") : "-");
}

// ---- buying

// Why it can't be bought; empty when it can.
static QString Refusal(const ExMasterData *offer, int count, double price)
{
    if (UserData::HasFullLabParts() && offer->RewardType() == "LabParts") return L::S("TEXT_ALERT_LAB_PARTS_MAX");
    if (UserData::HasTooManyContract() && offer->RewardType() == "Food") return L::S("DC-Alt-TooManyContract");
    if (!UserData::CanPayableShopitem(offer, count, price))
        return L::S("TEXT_ALERT_NOT_ENOUGH_PAY_SHOPITEM", offer->NewPriceBody(count));
    if (UserData::AlreadyHaveMissionGiftContents(offer))
        return L::S("TEXT_ALERT_ALREADY_HAS_SHOPITEM", offer->NewRewardBody(1));
    return offer->IsInCond("CondBody") ? QString() : L::S("TEXT_ALERT_BUY_ANY_MORE");
}

void ShopPurchaseConfirmScreen::OnClickPurchase()
{
    const ExMasterData *offer = Purchasing;
    const int count = PurchaseNum;
    const double price = offer->CurrentPrice();
    if (const QString refusal = Refusal(offer, count, price); !refusal.isEmpty()) return TellText(refusal);
    const QString goods = offer->NewRewardBody(1) + (count >= 2 ? " x" + QString::number(count) : QString());
    AskFirst(L::S("TEXT_CONFIRM_BUY_SHOPITEM", offer->NewPriceBody(count), goods), L::S("WORD_PURCHASE"),
        WhileAlive(this, [=, this] { _ConfirmPurchase(offer, count, price); }));
}

void ShopPurchaseConfirmScreen::_ConfirmPurchase(const ExMasterData *offer, int count, double price)
{
    if (const QString refusal = Refusal(offer, count, price); !refusal.isEmpty()) return TellText(refusal);
    DebugHelper::L("Paying in " + offer->PriceType());
    ClosingStep("TWN-SHP-001", [&] { __ConfirmPurchase(offer, count, price); });
}

static void ShowDrawn(const QList<UserData::Gift> &gifts)
{
    if (gifts.isEmpty()) return;
    RowList<RowDataExDropdown> rows;
    for (const auto &gift : gifts) {
        const auto row = std::make_shared<RowDataExDropdown>();
        row->Body = row->FilterText = gift->GiftName();
        row->IconName = gift->GiftIcon();
        row->HelpBody = gift->memo;
        rows.append(row);
    }
    ExDropdownManager::SetNum(L::S("LB-Shop-Drawn"));
    ExDropdownManager::OpenDialog(rows, [](bool, const QString &) {});
}

// What cost golden shards, which money buys, also goes to the cloud.
static void SavePurchase(const ExMasterData *offer)
{
    const auto saved = [](bool) { SavingManager::CloseLoading(); };
    SavingManager::OpenLoading();
    if (offer->PriceType() != "GoldShard") return UserData::SaveDataImmediately(saved);
    UserData::AddMainMissions();
    UserData::SaveServerAll(saved);
}

void ShopPurchaseConfirmScreen::__ConfirmPurchase(const ExMasterData *offer, int count, double price)
{
    LoadingManager::CloseLoading();
    AudioManager::PlaySE("audio.parry");
    UserData::AddMissionsValue("BuyItemShop", count);
    UserData::PayForShopitem(offer, count, price);
    UserData::SetPayHistory(offer, count, price);
    const QList<UserData::Gift> drawn = UserData::TakeMissionGiftContents(offer, count);
    TownMissionManager::SetEventPoint();
    LblHeaderSoulstone::SetValues();
    if (offer->RewardType() == "RandAmulet") UserData::AddMissionsValue("BuyRandAmulet", count);
    if (offer->RewardType() == "RandFood") UserData::AddMissionsValue("BuyRandContract", count);
    ControllerTown::OnOpenReceiveItem(
        offer, false, [drawn] { ShowDrawn(drawn); }, count);
    SavePurchase(offer);
    Parent->ResetListValues();
    Parent->ResetCurrencyVisual();
    OnClickClose();
}

void ShopPurchaseConfirmScreen::OnClickConfirmHeaderText()
{
    DebugHelper::L("Do OnClickConfirmHeaderText()");
    if (const ExMasterData *job = JobOf(*Purchasing)) return ShowJob(*job);
    if (const QString about = AboutGoods(*Purchasing); !about.isEmpty()) TellText(about);
    if (Purchasing->RewardType() == "AnyKey")
        WebHelper::SendAnalytics("SeasonPass", "Season", Purchasing->RewardMasterID());
}
