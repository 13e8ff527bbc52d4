#include "AudioManager.h"
#include "ConditionEnableer.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "Currency.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "DirectGiftService.h"
#include "ErrorManager.h"
#include "ExDD2.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RowExDD2.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "VideoAdsManager.h"
#include "WebHelper.h"

// ---- the chest: a prize for a ticket, for shards or for watching a video

bool ControllerTown::IsVisibleAds()
{
    const double left = UserData::PossDate("OpenAds").SecondsSince(DeployManager::ServerTime());
    return VideoAdsManager::S()->IsReady() && ServerTimeManager::IsWaitOver(left, 60.0 * UserData::ADS_RELOAD_SEC());
}

void ControllerTown::SetVisibleAds() { SceneObject::SetActive(BtnAds, IsVisibleAds()); }

static const ExMasterData *DrawPrize()
{
    const ExMasterData *prize = MasterQuery::GetRandomAdsGift();
    if (!prize) ToastManager::AddBody(L::S("LB-Town-ChestEmpty"));
    return prize;
}

static void GivePrize(const ExMasterData *prize)
{
    UserData::TakeMissionGiftContents(prize, 1);
    ControllerTown::OnOpenReceiveItem(prize, true, {}, 1);
    UserData::ResetTempPayingSoulstone();
    LblHeaderSoulstone::SetValues();
}

// The next video comes after a while; the prize is saved at once.
void ControllerTown::FinishPrize()
{
    UserData::SetPossDate("OpenAds", DeployManager::ServerTime().AddMinutes(UserData::ADS_RELOAD_SEC()));
    UserData::SaveDataImmediately();
    SetVisibleAds();
}

void ControllerTown::DoOpenBonusChest(const Action &Pay)
{
    const ExMasterData *prize = DrawPrize();
    if (!prize) return;  // then it costs nothing
    Pay();
    LblHeaderSoulstone::SetValues();
    AudioManager::PlaySE("audio.gold");
    GivePrize(prize);
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(S::F("{0}.BonusChest.{1}", user, S::R(8)), user, "BonusChest", S::F("Gift={0}", prize->ID),
        DUVService::SecondYear(1));
    FinishPrize();
}

void ControllerTown::OnClickBonusChest()
{
    SetVisibleAds();  // it may have become ready since the player came here
    const QString lost = IsVisibleAds() ? "\n" + L::CL(L::S("LB-Town-FreeChestLost"), "F00") : "";
    const QString question =
        L::S("TEXT_CONFIRM_OPEN_BONUS_CHEST") + lost + "\n" + L::S("TEXT_ALERT_BONUS_CHEST") + "\n";
    if (UserData::EnoughFreeChestPoss(1)) {
        const int tickets = UserData::NumFreeChestPoss();
        const QString change =
            S::F("{0}: {1}→{2}{3}", L::S("WORD_CONSUMABLE_FREE_CHEST"), tickets, tickets - 1, L::CL("(-1)", "F00"));
        return ConfirmManager::OpenDialog(
            question + change, L::S("WORD_OK"), L::S("WORD_CANCEL"), [town = QPointer(this)](bool open) {
                if (open && town && UserData::EnoughFreeChestPoss(1))
                    town->DoOpenBonusChest([] { UserData::LoseFreeChestPoss(1); });
                LblHeaderSoulstone::SetValues();
            });
    }
    const int cost = Masters::Values.BonusChestCost;
    Currency &shards = UserData::GoldenShard();
    if (!shards.Enough(cost))
        return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_SHARDS") + "\n" + L::S("TEXT_ALERT_BONUS_CHEST")
                                     + S::F("\n{0}: {1}", L::S("WORD_COST"), L::Amount(cost, L::S("WORD_GOLD_SHARD"))));

    const QString change = S::F("\n{0}: {1}→{2}{3}", L::S("WORD_GOLD_SHARD"), shards.Current(), shards.Current() - cost,
        L::CL(S::F("(-{0})", cost), "F00"));
    shards.SetTemp(-cost);
    LblHeaderSoulstone::SetValues();
    ConfirmManager::OpenDialog(
        question + change, L::S("WORD_PURCHASE"), L::S("WORD_CANCEL"), [cost, town = QPointer(this)](bool open) {
            UserData::GoldenShard().ResetTemp();
            if (open && town && UserData::GoldenShard().Enough(cost))
                town->DoOpenBonusChest([cost] { UserData::UseGoldenShard(cost, "BonusChest"); });
            LblHeaderSoulstone::SetValues();
        });
}

void ControllerTown::OnClickAds()
{
    const QString question = L::S("TEXT_CONFIRM_ADS_BONUS_CHEST") + "\n" + L::S("TEXT_ALERT_BONUS_CHEST");
    AskFirst(question, [town = QPointer(this)] {
        if (!VideoAdsManager::S()->IsReady()) return;
        LoadingManager::OpenLoading("Showing Ads...");
        VideoAdsManager::S()->ShowRewardedVideo(
            [town] {
                LoadingManager::CloseLoading();
                const ExMasterData *prize = DrawPrize();
                if (!prize || !town) return;
                GivePrize(prize);
                town->FinishPrize();
                WebHelper::SendAnalytics("RewardedVideo");
                DUVManager::S()->SendSimpleLog({}, {"Action", "RewardedVideo"});
            },
            [] { LoadingManager::CloseLoading(); },
            [] {
                LoadingManager::CloseLoading();
                ToastManager::AddBody(L::S("TEXT_ALERT_VIDEO_FAILED"));
            });
    });
}

// ---- the gift box

static void PutDueRewardsIntoBox()
{
    auto &missions = UserData::ThisData()->Missions;
    for (const QString &id : QStringList(missions.Dealing)) {
        const ExMasterData *mission = Masters::GetByID(id);
        if (!mission) continue;
        const auto gift = std::make_shared<GiftData>();
        gift->openkey = id;
        gift->category = mission->RewardType();
        gift->content = mission->RewardMasterID().isEmpty() ? TextFormat::Number(mission->RewardAmount())
                                                            : mission->RewardMasterID();
        gift->memo = mission->GetMissionDesc();
        UserData::AddGiftIntoBox(gift);
        missions.AfterDeal(mission, false);
    }
}

static void RefreshAfterGifts()
{
    ConditionEnableer::SetVisualAll();
    LblHeaderSoulstone::SetValues();
}

static constexpr auto MissionRow = ";Mission;";

static ExDD2::Records GiftRows()
{
    ExDD2::Records rows;
    const auto add = [&](const QString &key, const QString &name, const QString &icon) {
        rows.append(std::make_shared<RowDataExDD2>());
        rows.last()->OpenKey = key;
        rows.last()->DispName = rows.last()->FilterText = name;
        rows.last()->DispIconImage1 = icon;
    };
    for (const auto &gift : UserData::ThisData()->GiftBox) {
        add(gift->openkey, gift->GiftName(), gift->GiftIcon());
        rows.last()->DispBody = gift->memo;  // what it is for
    }
    if (!rows.isEmpty()) return rows;
    add(MissionRow, L::S("WORD_MISSION_LIST"), "2011-12-23_1-232");
    rows.last()->UseBtn = false;
    return rows;
}

// What can't be given stays in the box.
static bool Take(const UserData::Gift &gift)
{
    try {
        UserData::TakeGiftContents(gift);
    } catch (const std::exception &failure) {
        DebugHelper::W("[GiftBox] " + QString::fromUtf8(failure.what()));
        ErrorManager::S()->SetSectionErrorHistory("GiftBox." + gift->openkey, failure.what());
        return false;
    }
    UserData::ThisData()->GiftBox.removeOne(gift);
    UserData::SaveData();
    return true;
}

static void TellOfUnreadable() { DeployManager::OpenErrorDialog("TWN-GFT-003", "", {}); }

static void TakeOne(const QString &key)
{
    const auto &box = UserData::ThisData()->GiftBox;
    const auto place = std::find_if(box.begin(), box.end(), [&](const auto &gift) { return gift->openkey == key; });
    if (place == box.end()) return;
    const auto gift = *place;
    if (!Take(gift)) return TellOfUnreadable();
    RefreshAfterGifts();
    DUVManager::S()->SendSimpleLog({}, {"Action", "GiftRec", "Gift", gift->GiftName()});
    ExDD2::Close();
    ControllerTown::OnOpenReceiveItem(
        gift->GiftName(), gift->GiftIcon(), false, [] { ControllerTown::Visit(&ControllerTown::OpenGiftBox); }, 1);
}

static bool IsAmount(const GiftData &gift)
{
    bool isWhole = false;
    gift.content.toLongLong(&isWhole);
    return isWhole;
}

// Amounts of one kind are added up: "60 Soulstones" instead of six times ten.
static std::vector<GiftData> Sums(const Records<GiftData> &gifts)
{
    std::vector<GiftData> sums;
    for (const auto &gift : gifts) {
        const auto same = std::ranges::find(sums, gift->category, &GiftData::category);
        if (!IsAmount(*gift) || same == sums.end()) sums.push_back(*gift);
        else same->content = QString::number(same->content.toLongLong() + gift->content.toLongLong());
    }
    return sums;
}

static void TakeAll()
{
    const auto gifts = UserData::ThisData()->GiftBox;
    if (gifts.isEmpty()) return;
    ControllerTown::Visit(&ControllerTown::HoldToasts);
    Records<GiftData> taken = gifts;
    taken.removeIf([](const auto &gift) { return !Take(gift); });
    RefreshAfterGifts();
    ExDD2::Close();
    if (taken.isEmpty()) return TellOfUnreadable();
    AudioManager::PlaySE("audio.gold");
    QStringList names;
    DialogManager::Goods goods;
    for (const GiftData &sum : Sums(taken)) {
        names.append(sum.GiftName());
        goods.append(
            QVariantMap{{"icon", sum.GiftIcon()}, {"amount", IsAmount(sum) ? L::F("{0:N0}", sum.content) : ""}});
    }
    TellText(L::S("TEXT_ALERT_RECEIVE_GIFT", names.join(L::S("LB-Comma"))), {}, goods);
}

static constexpr int GiftsTutorial = 4;

void ControllerTown::SetGiftsHint()
{
    constexpr double firstRuns = 3;
    const double ended = UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::PLAYNUM);
    const bool isNext = UserData::CheckTutorialFinished(1) && !UserData::CheckTutorialFinished(GiftsTutorial);
    const bool hasEarned = ended > 0 && !UserData::ThisData()->GiftBox.isEmpty();
    SceneObject::SetActive(GOGiftsHint, isNext && hasEarned && ended <= firstRuns);
}

void ControllerTown::OpenGiftBox()
{
    if (SceneObject::IsActiveSelf(GOGiftsHint)) UserData::FinishedTutorial(GiftsTutorial);
    SceneObject::SetActive(GOGiftsHint, false);
    PutDueRewardsIntoBox();
    RefreshAfterGifts();
    ExDD2 *dialog = ExDD2::Start();
    if (!dialog) return;
    dialog->SetList(GiftRows())
        ->SetTitle(L::S("LB-Town-Gifts"))
        ->SetBtnName(L::S("LB-Offer-Take"))
        ->SetOnClickRecord([](RowExDD2 *row) {
            if (row->ThisData->OpenKey != MissionRow) return;
            ExDD2::Close();
            Visit(&ControllerTown::OnClickOpenMissionDaily);
        })
        ->SetOnClickBtn(false, [](RowExDD2 *row) { TakeOne(row->ThisData->OpenKey); })
        ->SetBalk(L::Z(L::S("WORD_MASS_RECEIVE"), 14), TakeAll)
        ->SetFooterFunc(
            [] { return L::S("LB-Town-GiftCount", QString::number(UserData::ThisData()->GiftBox.size()) + "/*"); })
        ->Open();
}

// ---- gift codes

static void AskToTake(const DirectGiftService::Gift &gift)
{
    if (!UserData::CanTakeGift(*gift->Convert())) return TellOfUnreadable();
    const QString name = gift->Convert()->GiftName();
    AskFirst(L::S("DC-Cfm-ReceiveGiftCode", name), [=] {
        if (!DirectGiftService::ReceiveGift(*gift)) return DeployManager::OpenErrorDialog("TWN-GFT-002", "", {});
        UserData::SaveData();
        RefreshAfterGifts();
        ToastManager::AddBody(L::S("TEXT_ALERT_RECEIVE_GIFT", name));
    });
}

void ControllerTown::OnClickGiftCode()
{
    InputTextConfirmManager::OpenCodeDialog(
        L::S("TEXT_PLACEHOLDER_CODE"), L::S("WORD_CONFIRM"), L::S("WORD_CANCEL"),
        [](bool ok, const QString &code) {
            if (!ok || code.isEmpty()) return;
            LoadingManager::OpenLoading("");
            DirectGiftService::GetGiftData(
                code,
                [](const DirectGiftService::Gift &gift) {
                    LoadingManager::CloseLoading();
                    AskToTake(gift);
                },
                [](const QString &) { DeployManager::OpenErrorDialog("TWN-GFT-001", "", {}); });
        },
        "");
}
