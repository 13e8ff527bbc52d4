#include "StonePurchaseManager.h"
#include "Analytics.h"
#include "AudioManager.h"
#include "BanCheckService.h"
#include "BannerAdsManager.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "S.h"
#include "Scenes.h"
#include "ScreenNoticeService.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

static constexpr auto BoughtOnce = "PurchaseOnce";
static constexpr auto GrantFailed = "TWN-PCS-011 !!.ExceptionDuringPostPurchaseProcess";

static auto &Waiting() { return UserData::ThisData()->TempPurchasing; }
static bool IsPaidOnce()  // the pack that is sold once; it may still wait
{
    return UserData::HasStrKey(BoughtOnce) || std::ranges::any_of(Waiting(), [](const auto &purchase) {
        return purchase->Product() && purchase->Product()->OnceOnly();
    });
}
static void AskToStay() { LoadingManager::OpenLoading("Please do not exit app...", true); }

// ---- the panel

void StonePurchaseManager::OnEnable()
{
    LoadingManager::OpenLoading("Preparing...", true);
    SetDefaultList();
    ShowWaiting();
    SceneObject::SetActive(GOReceivePurchased, false);
    SceneObject::SetActive(IPFUserID, false);
    SceneObject::SetActive(LblBuyCanRemoveAds, true);
    UserData::GetAndSetCurrentCurrencyAmount([](bool loaded) {
        LblHeaderSoulstone::SetValues();
        if (loaded) return LoadingManager::CloseLoading();
        ControllerTown::Visit(&ControllerTown::OpenMenu);
        DeployManager::OpenErrorDialog("TWN-PCS-001", L::S("TEXT_ERROR_GET_PURCHASE_DATA"), {});
    });
    ScreenNoticeService::I().StartCheckNotice("Main.Payment");
}

void StonePurchaseManager::SetDefaultList()
{
    int position = 0;
    for (const auto &row : std::as_const(StoreButtons)) {
        const ExMasterData *product = MasterQuery::GetIAPRecordByIdx(++position);
        if (!product) return DebugHelper::W("[StonePurchaseManager.SetDefaultList] Can not find stone!");
        row->SetData(product);
        SceneObject::SetActive(row->Object(), !(product->OnceOnly() && IsPaidOnce()));
    }
}

void StonePurchaseManager::ShowWaiting() { SceneObject::SetActive(GORestoreTempPurchase, !Waiting().isEmpty()); }

bool StonePurchaseManager::PurchasePrepared() const
{
    return !DeployManager::IsMobile()
        || std::ranges::all_of(StoreButtons, [](const auto &row) { return HouseStore::Knows(row->StoreKey); });
}

void StonePurchaseManager::OnClickOpenHistory()
{
    const Currency &stones = UserData::ThisData()->Soulstone, &shards = UserData::GoldenShard();
    TellText(
        L::S("TEXT_PURCHASE_HISTORY", stones.paid, stones.gain, stones.used, shards.used, shards.gain, shards.moved));
}

void StonePurchaseManager::OpenTransferCV2() { Scenes::I().LoadOnTop("transfer-cv2"); }

// ---- what the service is told

void StonePurchaseManager::SendRegisterInfo(const QString &status)
{
    LastRegisterStates += "→" + status;
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(
        S::F("{0}.transaction.{1}", user, LastRegisterID), user, "transaction", LastRegisterStates, 0);
}

static void UploadFailedPurchaseNotice(const QString &body)
{
    static constexpr auto pause = "purchase-failed.report";
    if (!UserData::CheckRetakeTime(pause)) return;
    UserData::SetRetakeTime(pause, 60);
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(S::F("{0}.PayFail.{1}", user, S::R(8)), user, "PayFail", body, DUVService::SecondMonth(3));
}

static void RestoreBanner()
{
    if (!UserData::IsPurchaseUser()) BannerAdsManager::ShowBanner();
}

void StonePurchaseManager::Fail(const QString &code, const char *body, const QString &notice)
{
    DeployManager::OpenErrorDialog(code, L::S(body), {});  // closes the overlay
    if (!notice.isEmpty()) UploadFailedPurchaseNotice(notice);
    RestoreBanner();
    SetDefaultList();
    ShowWaiting();
}

// The service has it. Other purchases go on waiting.
static void NoteAccepted(const std::shared_ptr<StoredPurchasingData> &purchase, const OrderedMap<qint64> &totals)
{
    const ExMasterData *product = purchase->Product();
    if (product->OnceOnly()) UserData::SetStrKey(BoughtOnce);
    UserData::AddFreeValue("Purchase-" + product->ID, 1, true);
    if (product->HasTag("SendThx")) {
        const QString user = UserData::UserID();
        DUVManager::S()->SetStock(user + ".SpecialThx", user, UserData::UserPS(), "SpecialThx",
            purchase->ServiceID() + ',' + UserData::UserByName(), 0);
    }
    Waiting().removeOne(purchase);
    UserData::AcceptPurchase(*purchase, totals);  // in the same save that forgets the purchase
    BannerAdsManager::HideBanner();
}

// ---- a purchase

void StonePurchaseManager::OnClickStartPurchase(GridPurchaseStoneRow *row)
{
    AskToStay();
    LastRegisterID = S::R(8);
    LastRegisterStates.clear();
    SendRegisterInfo("Starting");
    BannerAdsManager::HideBanner();
    HouseStore::Buy(row->StoreKey,
        WhileAlive(this, [this](const HouseStore::Product &paid) { OnFinishPurchase(paid); }),
        WhileAlive(this, [this](HouseStore::Reason reason) { OnFailedPurchase(reason); }));
}

void StonePurchaseManager::OnFailedPurchase(HouseStore::Reason reason)
{
    if (reason == HouseStore::UserCancelled) {
        SendRegisterInfo("Canceled");
        RestoreBanner();
        return LoadingManager::CloseLoading();
    }
    SendRegisterInfo("ErrorPaying");
    const bool report = Error007.CheckMin(1) && reason != HouseStore::PurchasingUnavailable;
    Fail("TWN-PCS-007", "TEXT_ERROR_ON_NETWORK", report ? "TWN-PCS-007 ." + HouseStore::NameOf(reason) : QString());
}

void StonePurchaseManager::OnFinishPurchase(const HouseStore::Product &paid)
{
    SendRegisterInfo("Paid");
    DebugHelper::L("StonePurchaseManager.OnFinishPurchase() " + paid.TransactionID);
    DUVManager::S()->SendSimpleLog({}, {"Action", "TryPurchase", "ServerReceiptID", paid.TransactionID});
    const ExMasterData *product = MasterQuery::GetIAPRecordByStoreKey(paid.StoreSpecificId);
    if (!product) {
        DebugHelper::W(S::F("No Item for Purchase! @{0}", paid.StoreSpecificId));
        return Fail("TWN-PCS-011", "TEXT_ERROR_ON_MELT_DATA");
    }
    SendRegisterInfo("TryPurchase(" + paid.TransactionID + ')');

    const auto purchase = std::make_shared<StoredPurchasingData>();
    purchase->OpenKey = S::R(16);
    purchase->ItemID = product->ID;
    purchase->ServerReceiptID = paid.TransactionID;
    purchase->Price = product->CurrentPrice();
    purchase->Amount = product->Amount();
    purchase->ReceiptBody = paid.Receipt;
    purchase->json = purchase->signature = purchase->payload = "";
    DUVManager::S()->SendSimpleLog({}, {"Action", "TryPurchase", "storeSpecificId", paid.StoreSpecificId});
    Waiting().append(purchase);
    UserData::SaveDataImmediately();

    BanCheckService::I().DoCheck(WhileAlive(this, [=, this] { _OnFinishPurchase(purchase); }),
        WhileAlive(this, [this](const QString &code) { Fail(code, "TEXT_ERROR_BANNED"); }));
}

void StonePurchaseManager::_OnFinishPurchase(const Pending &purchase)
{
    DebugHelper::L(S::F("ServerReceiptID_ = {0}", purchase->ServerReceiptID));
    DebugHelper::L(S::F("ServerReceiptID- = {0}", purchase->ServiceID()));
    SendRegisterInfo(S::F("Dealing ({0})", purchase->ReceiptBody));
    if (ForceFail) {
        SendRegisterInfo("ForceFail");
        return Fail("TWN-PCS-011", "TEXT_ERROR_ON_MELT_DATA", GrantFailed);
    }
    const auto accepted = WhileAlive(this, [=, this](const Totals &totals) {
        try {
            Grant(purchase, totals);
        } catch (const std::exception &error) {
            SendRegisterInfo("ErrorPaid");
            DebugHelper::W(error.what());
            Fail("TWN-PCS-011", "TEXT_ERROR_ON_MELT_DATA", GrantFailed);
        }
    });
    UserData::SendPurchase(*purchase, accepted, [purchase, shop = QPointer(this)](const QString &error) {
        // Without the receipt: whoever reads it could have the pack credited to another account.
        DebugHelper::L("[Purchase] ServerReceiptID = " + purchase->ServerReceiptID);
        DebugHelper::L("[Purchase] ItemID = " + purchase->ItemID);
        DebugHelper::L(S::F("[Purchase] ItemPrice = {0}", purchase->Price));
        if (shop)
            shop->Fail(
                "TWN-PCS-005", "TEXT_ERROR_ON_NETWORK", "TWN-PCS-005 !!.FailedPostingPurchaseData2GSS\n" + error);
    });
}

void StonePurchaseManager::Grant(const Pending &purchase, const Totals &totals)
{
    NoteAccepted(purchase, totals);
    UserData::SaveDataImmediately();
    LblHeaderSoulstone::SetValues();
    SetDefaultList();
    SendRegisterInfo("Registered");
    UserData::SetCanServerSaveTime(-1);
    UserData::SaveServerAll([product = purchase->Product(), shop = QPointer(this)](bool) {
        LoadingManager::CloseLoading();
        AudioManager::PlaySE("audio.gold");
        TellByKey("TEXT_ALERT_BUY_SHOPITEM");
        Analytics::Transaction(product->StoreKey(), product->CurrentPrice(), "Yen");
        if (shop) shop->SendRegisterInfo("Finished");
    });
}

// ---- purchases that wait, oldest first

void StonePurchaseManager::Resend(int kept)
{
    const auto giveUp = [shop = QPointer(this)](const QString &why) {
        DebugHelper::W(why);
        UserData::SaveDataImmediately();  // those that went through before
        if (shop) shop->Fail("TWN-PCS-202", "TEXT_ERROR_SAVE_DATA");
    };
    AskToStay();
    ShowWaiting();
    if (Waiting().isEmpty()) return OnClickReceiveStones();
    if (!DUVManager::S()->IsReady()) return Fail("TWN-PCS-201", "TEXT_ERROR_GET_DATA");
    if (kept >= Waiting().size())
        return giveUp(S::F("No Product for Resend Purchase! @{0}", Waiting().first()->ItemID));

    const Pending purchase = Waiting()[kept];
    LastRegisterID = S::R(8);
    purchase->ServerReceiptID = purchase->ServiceID();
    if (!purchase->Product()) return Resend(kept + 1);
    const auto accepted = WhileAlive(this, [=, this](const Totals &totals) {
        SendRegisterInfo("purchase-restore");
        NoteAccepted(purchase, totals);
        LblHeaderSoulstone::SetValues();
        SetDefaultList();
        Resend(kept);
    });
    UserData::SendPurchase(*purchase, accepted, giveUp);
}

static void StoreReceived()
{
    LblHeaderSoulstone::SetValues();
    UserData::SaveDataImmediately([](bool) {
        LoadingManager::CloseLoading();
        TellByKey("TEXT_ALERT_STONE_RECEIVED");
    });
}

void StonePurchaseManager::OnClickReceiveStones()
{
    AskToStay();
    UserData::GetAndSetCurrentCurrencyAmount([](bool loaded) {
        if (!loaded) return DeployManager::OpenErrorDialog("TWN-PCS-008", L::S("TEXT_ERROR_ON_NETWORK"), {});
        try {
            StoreReceived();
        } catch (const std::exception &error) {
            DebugHelper::W(error.what());
            DeployManager::OpenErrorDialog("TWN-PCS-009", L::S("TEXT_ERROR_ON_MELT_DATA"), {});
        }
    });
}
