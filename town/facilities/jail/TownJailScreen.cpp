#include "TownJailScreen.h"
#include "ControllerTown.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "JailLists.h"
#include "L.h"
#include "Label.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownJailDetailScreen.h"
#include "WebHelper.h"
#include "WhileAlive.h"

static const StoredUserData2 &Save() { return *UserData::ThisData(); }

static QString Caption(const QString &name, qsizetype count, int most)
{
    return name + '\n' + L::Z(L::F("{0}/{1}", int(count), most), 14);
}

void TownJailScreen::SetVisual()
{
    LblBtnTemp->SetText(Caption(L::S("WORD_TEMP_JAIL"), Save().TempJails.size(), UserData::TempJailMax()));
    LblBtnJail->SetText(Caption(L::S("WORD_JAIL"), Save().Jails.size(), UserData::JailMax()));
}

TownJailDetailScreen &TownJailScreen::Detail()
{
    TownJailDetailScreen *detail = TownJailDetailScreen::Instance();
    detail->Parent = this;
    return *detail;
}

// ---- what the player has

void TownJailScreen::OpenJailDetail(const Corpse &corpse, bool isTemp) { Detail().OpenDialog(corpse, isTemp); }

void TownJailScreen::OnClickJailList()
{
    JailLists::OpenJail([this](const Corpse &corpse) {
        TownJailDetailScreen::LastOpened = "Jail";
        if (corpse) OpenJailDetail(corpse, false);
    });
}

void TownJailScreen::OnClickTempJail()
{
    JailLists::OpenDetention([this](const Corpse &corpse) {
        TownJailDetailScreen::LastOpened = "Detention";
        if (corpse) OpenJailDetail(corpse, true);
    });
}

// ---- the market

void TownJailScreen::OnClickOpenMarket()
{
    JailLists::OpenMarket([this](const Corpse &ware) { Offer(ware); });
}

void TownJailScreen::Offer(const Corpse &ware)
{
    if (!Save().CorpseMarket.contains(ware)) return;
    if (!UserData::FoD().Enough(ware->JailMarketPrice())) return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_FOD"));
    if (Save().Jails.size() >= UserData::JailMax()) return ToastManager::AddBody(L::S("TEXT_ALERT_JAIL_IS_FULL"));
    TownJailDetailScreen::PreviewPrice(ware->JailMarketPrice());
    TownJailDetailScreen::LastOpened = "Salvage";
    ExDropdownManager::CloseDialog();
    Detail().OpenDialogForPurchase(ware);
}

// ---- the trade-in

void TownJailScreen::OnClickOpenTradein()
{
    JailLists::OpenRequests([this](const Corpse &request) { ChooseForRequest(request); });
    if (UserData::CheckStrKeyYet("TradeinTutorial"))  // after the list, so that the back key closes the note first
        DialogManager::OpenDialog(L::S("TEXT_ALERT_HELP_TRADEIN"), L::S("WORD_OK"));
}

void TownJailScreen::ChooseForRequest(const Corpse &request)
{
    JailLists::Corpses candidates = Save().Jails;
    candidates.removeIf([&](const Corpse &corpse) { return !corpse->IsFilledWithTradeinCondition(*request); });
    if (candidates.isEmpty()) return ToastManager::AddBody(L::S("TEXT_ALERT_NOT_FOUND_TRADEIN_COND"));
    JailLists::OpenOffers(candidates, [this, request](const Corpse &candidate) {
        if (candidate) ConfirmTradein(request, candidate);
    });
}

void TownJailScreen::ConfirmTradein(const Corpse &request, const Corpse &candidate)
{
    const QStringList exchange{L::CL("-" + candidate->ByName, "F00"), candidate->Particulars(),
        L::CL("+" + request->ByName, "0F0"), request->TradeinRewardBody()};
    AskFirst(L::S("TEXT_CONFIRM_TRADEIN") + '\n' + exchange.join('\n'), L::S("WORD_PURCHASE"),
        WhileAlive(this, [this, request, candidate] {
            if (!Save().Jails.contains(candidate)) return;
            const Corpse reward = request->CreateTradeinReward();
            if (!reward) return;
            UserData::RemoveFromJail(candidate);
            UserData::AddToJail(reward);
            UserData::SaveData();
            ToastManager::AddBody(L::S("TEXT_ALERT_BUY_SHOPITEM"));
            OnClickOpenTradein();
        }));
}

// ---- ways out

void TownJailScreen::OnClickHelp()
{
    AskFirst(
        L::S("TEXT_CONFIRM_OPEN_JAIL_HELP"), L::S("WORD_OPEN_URL"), [] { WebHelper::OpenURL(L::S("URL_JAIL_HELP")); });
}

void TownJailScreen::OnClickClose() { ControllerTown::Instance()->OnClickOpenMenu(); }
