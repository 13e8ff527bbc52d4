#include "AskForName.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ConfirmManager.h"
#include "DUVManager.h"
#include "ExDropdownManager.h"
#include "JailLists.h"
#include "LblHeaderSoulstone.h"
#include "Masters.h"
#include "S.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownJailDetailScreen.h"
#include "WhileAlive.h"

static void Log(const QStringList &pairs) { DUVManager::S()->SendSimpleLog({}, pairs); }
static JailLists::Corpses Owned() { return UserData::ThisData()->TempJails + UserData::ThisData()->Jails; }

void TownJailDetailScreen::Ask(
    const QString &question, const QString &yes, const Action &OnYes, const Action &OnAnswered)
{
    ConfirmManager::OpenDialog(
        question.trimmed(), yes, L::S("WORD_CANCEL"), [=, dialog = QPointer(this), corpse = CurrentData](bool agreed) {
            if (OnAnswered) OnAnswered();
            if (agreed && dialog && dialog->CurrentData == corpse) OnYes();
        });
}

// ---- star and name

void TownJailDetailScreen::OnClickLockUnlock()
{
    CurrentData->IsStar = !CurrentData->IsStar;
    UserData::SaveData();
    SetVisual();
}

void TownJailDetailScreen::OnClickLblName()
{
    AskForName(L::S("TEXT_PLACEHOLDER_CHARA_NAME"), CurrentData->ByName,
        WhileAlive(this, [this, corpse = CurrentData](const QString &name) {
            if (CurrentData != corpse) return;
            corpse->ByName = S::FilterWords(name);
            SetVisual();
            UserData::SaveDataImmediately();
            Log({"Action", "RenameJail", "Target", corpse->OpenKey, "Name", corpse->ByName});
        }));
}

// ---- combining

void TownJailDetailScreen::OnClickCombine()
{
    JailLists::Corpses materials = Owned();
    materials.removeIf([this](const Corpse &corpse) { return corpse->IsStar || corpse == CurrentData; });
    JailLists::OpenMaterials(materials, [this](const Corpse &material) {
        if (material && CurrentData) ConfirmCombine(material);
    });
}

void TownJailDetailScreen::ConfirmCombine(const Corpse &material)
{
    const int injury = material->Injury + CurrentData->Injury;
    if (injury > Masters::Values.JailInjuryMax) return ToastManager::AddBody(L::S("DC-Jail-Injury"));
    const int cost = Masters::Values.JailCombineCostBase * injury;
    PreviewPrice(cost);
    const auto sum = Json::DeepCopy(*CurrentData);
    sum->Combine(*material);
    const QString sums =
        L::S("TEXT_CONFIRM_COMBINE_JAIL", sum->Power, sum->Tough, injury, material->ByName) + '\n' + sum->Burdens();
    const auto combine = [=, this] {
        if (!Owned().contains(material)) return;
        if (!UserData::FoD().Enough(cost)) return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_FOD"));
        ClosingStep("TWN-JIL-012", [&] { DoCombine(material, cost); });
    };
    Ask(L::C(sums, "\n", L::S("WORD_COST"), ": ", L::Amount(cost, L::S("WORD_FOD"))), L::S("WORD_OK"), combine,
        [] { PreviewPrice(0); });
}

void TownJailDetailScreen::DoCombine(const Corpse &material, int cost)
{
    UserData::UseFoD(cost, "Payment");
    AudioManager::PlaySE("audio.damaged");
    CurrentData->Combine(*material);
    UserData::RemoveFromJail(material);
    Log({"Action", "JailCombine", "Target", material->OpenKey, "To", CurrentData->OpenKey});
    RefreshRoom();
    LblHeaderSoulstone::SetValues();
    ExDropdownManager::CloseDialog();
    ToastManager::AddBody(L::S("TEXT_ALERT_COMBINE_JAIL_RESULT"));
    SetVisual();
    UserData::SaveDataImmediately();
}

// ---- from the holding cell into the jail

void TownJailDetailScreen::OnClickIntoJail()
{
    if (!ThisIsTemp) return;
    Ask(L::S("TEXT_CONFIRM_MOVE_INTO_JAIL"), L::S("WORD_OK"), [this] {
        if (!ThisIsTemp) return;
        if (!_repo->CanAddJail()) return ToastManager::AddBody(L::S("TEXT_ALERT_JAIL_IS_FULL"));
        ClosingStep("TWN-JIL-011", [this] { DoIntoJail(); });
    });
}

void TownJailDetailScreen::DoIntoJail()
{
    // A fight goes on behind the dialog, and its capture may have pushed this corpse out, paid for.
    if (!Owned().contains(CurrentData)) return OnClickClose();
    AudioManager::PlaySE("audio.parry");
    UserData::MoveTempToJail(CurrentData);
    RefreshRoom();
    Log({"Action", "IntoJail", "Target", CurrentData->OpenKey});
    ThisIsTemp = false;
    SetVisual();
    ExDropdownManager::CloseDialog();
    ToastManager::AddBody(L::S("TEXT_ALERT_MOVE_INTO_JAIL_RESULT"));
    UserData::SaveDataImmediately();
}

// ---- salvage

void TownJailDetailScreen::OnClickAbandon()
{
    if (CurrentData->IsStar) return ToastManager::AddBody(L::S("TEXT_ALERT_CANT_ABANDON_JAIL"));
    const ExMasterData *lab = CurrentData->AbandonLabParts();
    const QString question = L::S("TEXT_CONFIRM_ABANDON_JAIL", L::CL(L::S("WORD_SOULSTONE") + ":", "9FF"),
        L::CL(L::C("+", CurrentData->AbandonSS()), "0F0"), L::CL(L::S("WORD_FOD") + ":", "F9F"),
        L::CL(L::C("+", CurrentData->AbandonFoD()), "0F0"),
        lab ? L::CL(lab->StateFromThis()->VisualStateName(), "FB0") : QString());
    Ask(question, L::S("WORD_OK"), [this] { ClosingStep("TWN-JIL-013", [this] { DoAbandon(); }); });
}

void TownJailDetailScreen::DoAbandon()
{
    if (!Owned().contains(CurrentData)) return OnClickClose();
    AudioManager::PlaySE("audio.slain");
    UserData::RemoveFromJail(CurrentData);
    UserData::GainSoulstone(CurrentData->AbandonSS(), "SellItem");
    UserData::GainFoD(CurrentData->AbandonFoD(), "SellItem");
    if (const ExMasterData *lab = CurrentData->AbandonLabParts()) UserData::AddNewLabParts(lab);
    RefreshRoom();
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(L::F("{0}.AbandonJail.{1}", user, S::R(8)), user, "AbandonJail",
        "ID=" + CurrentData->OpenKey, DUVService::SecondYear(1));
    ToastManager::AddBody(L::S("TEXT_ALERT_ABANDON_JAIL_RESULT"));
    OnClickClose();
    UserData::SaveDataImmediately();
}

// ---- buying

void TownJailDetailScreen::OnClickPurchase()
{
    const int price = CurrentData->JailMarketPrice();
    const double held = UserData::FoD().Current();
    const QString payment = L::C(L::Amount(L::C("-", price), L::S("WORD_FOD")), "\n", held, " → ", held - price);
    Ask(L::S("TEXT_CONFIRM_BUY_MARKET_CORPSE", L::CL(payment, "F0F")), L::S("WORD_PURCHASE"),
        [this] { ClosingStep("TWN-JIL-014", [this] { DoPurchase(); }); });
}

void TownJailDetailScreen::DoPurchase()
{
    if (!UserData::ThisData()->CorpseMarket.contains(CurrentData)) return OnClickClose();  // a new day's lineup
    if (!UserData::FoD().Enough(CurrentData->JailMarketPrice()))
        return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_FOD"));
    if (!_repo->CanAddJail()) return ToastManager::AddBody(L::S("TEXT_ALERT_JAIL_IS_FULL"));
    UserData::UseFoD(CurrentData->JailMarketPrice(), "Payment");
    UserData::MoveJailDataFromMarket(CurrentData->OpenKey);
    ToastManager::AddBody(L::S("TEXT_ALERT_BUY_SHOPITEM"));
    RefreshRoom();
    OnClickClose();
    UserData::SaveData();
}

// ---- copying

void TownJailDetailScreen::OnClickCopy()
{
    if (const QString reason = _repo->CanCopyJail(); !reason.isEmpty())
        return TellByKey("DC-Alt-CanNotCopyJail-" + reason);
    const int held = _repo->NumPossCosumeItemForCopy(), needed = Masters::Values.JailConsumeMaterialForCopy;
    Ask(L::S("DC-Cfm-CopyJail", _repo->GetConsumeItemForCopy()->DispName(), held, held - needed, L::C("-", needed)),
        L::S("ShortName-CopyJail"), [this] { DoCopy(); });
}

void TownJailDetailScreen::DoCopy()
{
    if (!_repo->CanCopyJail().isEmpty()) return;
    _repo->CopyJail(*CurrentData);
    Log({"Action", "CopyJail", "Target", CurrentData->OpenKey});
    AudioManager::PlaySE("audio.gus");
    RefreshRoom();
    ToastManager::AddBody(L::S("DC-Alt-FinishedCopyJail"));
}
