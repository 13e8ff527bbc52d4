#include "AudioManager.h"
#include "Button.h"
#include "ClosingStep.h"
#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "PlayedChara.h"
#include "Tell.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"

using Item = std::shared_ptr<StoredEquipData>;

// ---- the screen: the worn item and the offered one

// Once for each find: not when the same offer opens again, nor for the better copy of what is worn.
static void HailLegend(const Item &offer, const StoredEquipData &worn)
{
    static std::weak_ptr<StoredEquipData> hailed;
    if (!offer->IsLegend || offer->ParentID == worn.ParentID || offer == hailed.lock()) return;
    hailed = offer;
    AudioManager::PlaySE("audio.legend");
}

void ControllerMain::OpenEquipExchange(const QString &image, const QString &body, bool canReroll)
{
    const Item offer = ChangingEquip(), worn = Player().Equips.at(offer->ThisPos);
    Rotater->OpenPanel(PANEL_EQUIP);
    TextureManager::SetImage(ImgVisualChangeEquip, image);
    LblChangeEquipBody->SetText(body);
    EquipDetailBefore->SetData(*worn, nullptr, offer.get());
    EquipDetailAfter->SetData(*offer, worn.get(), nullptr);
    SceneObject::SetActive(BtnRerollEquip, canReroll);
    SetRerollBtnText(BtnRerollEquip);
    SetMissionIconForEquip(*offer);
    HailLegend(offer, *worn);
}

void ControllerMain::SetMissionIconForEquip(const StoredEquipData &item)
{
    const auto helps = [](const QString &target) { return UserData::HasMissionForMaster(target); };
    SceneObject::SetActive(
        IconMissionEquip, (item.IsLegend && helps(":Legendary")) || helps(":Equip" + QString::number(item.ThisPos))
                              || std::any_of(item.States.begin(), item.States.end(),
                                  [&](const StateRecord &state) { return helps(":Param:" + state->ParamKey); }));
}

// ---- rerolls: free ones first, then for soulstones; equipment and skills share them

void ControllerMain::SetRerollBtnText(Button *button)
{
    const QString price = Chara().FreeReroll > 0 ? L::S("WORD_BTN_REROLL_FREE")
                                                 : L::S("WORD_BTN_REROLL_COST", Chara().CurrentRerollCost());
    button->SetText(L::S("WORD_BTN_REROLL", Chara().LastRerollNum(), Chara().RerollSumNum(), price));
}

void ControllerMain::DoBeforeReroll()
{
    if (!Player().HasP("Gambling")) return;
    Player().AddNewParam("Luck", Player().PPowByLv("Gambling", 0), 1, 0, false);
    Player().SetCurrentParamList();
}

void ControllerMain::AfterDoingRerollAny()
{
    if (Chara().GetSpreadCurseValue("FSP00031") > 0) Player().DoAcidEffect();  // Fussy Customer
}

void ControllerMain::Reroll(const char *code, const Action &NewOffer)
{
    if (Chara().FreeReroll > 0) {
        --Chara().FreeReroll;
        DoBeforeReroll();
        return NewOffer();
    }
    if (Chara().CostedReroll <= 0) return TellByKey("TEXT_NOT_ENOUGH_REROLL");
    const int cost = Chara().CurrentRerollCost();
    if (!UserData::EnoughSoulstone(cost)) return TellByKey("TEXT_NOT_ENOUGH_STONES");
    const bool asks = Player().HasP("EnpoweredReroll") && !UserData::HasStrKey("ConfEmpReroll");
    const Action pay = ControllerMainv3::Instance()->WhileHere([=] {
        if (asks) UserData::SetStrKey("ConfEmpReroll");
        if (Chara().CostedReroll <= 0 || !UserData::EnoughSoulstone(cost)) return;
        --Chara().CostedReroll;
        UserData::UseSoulstone(cost, "Reroll");
        DoBeforeReroll();
        NewOffer();
    });
    ConfirmManager::OpenDialog(
        asks, L::S("TEXT_CONFIRM_REROLL_WITH_EMPOWER"), L::S("WORD_DO_CONFIRM"), L::S("WORD_CANCEL"), [=](bool yes) {
            if (yes) ClosingStep(code, pay);
        });
}

// The same event opens again, with another offer.
void ControllerMain::ShowNewOffer()
{
    AfterDoingRerollAny();
    UserData::SaveData();
    ControllerMainv3::Instance()->BehindFade([] {
        SetHeaderValue();
        ControllerMainv3::Instance()->OnDoneRoomEvent();
    });
}

void ControllerMain::OnClickRerollChangeEquip()
{
    if (!CanOperate() || !ChangingEquip()) return;
    ClosingStep("DGN-RRL-002", [this] {
        if (Chara().NewRecentRoomEventType() == ROOM_EVENT_TYPE_CAPTURE) return TellByKey("TEXT_ALERT_CAPTURE_REROLL");
        if (Chara().NewRecentRoomType() == ROOM_TYPE_CORPSE_LEGEND) return TellByKey("TEXT_ALERT_COFFIN_REROLL");
        if (Chara().GetSpreadCurseValue("FSP00051") > 0) return TellByKey("TEXT_NOT_ENOUGH_REROLL");  // No Returns
        Reroll("DGN-RRL-002", [this] { DoRerollChangeEquip(); });
    });
}

void ControllerMain::DoRerollChangeEquip()
{
    const int slot = ChangingEquip()->ThisPos;
    const QString type = Chara().NewRecentRoomType();
    if (type == ROOM_TYPE_EVENT_FORGE) {
        SetChangingEquip(Chara().CreateForgedEquip(slot));
    } else if (type == ROOM_TYPE_EVENT_REFINE) {
        SetChangingEquip(Chara().CreateRefinedEquip(slot));
    } else if (Chara().NewRecentRoomEventType() == ROOM_EVENT_TYPE_PICK_OTHER_EQUIP) {
        if (!ChangingEquipJob()) SetChangingEquipJob(MasterQuery::GetRandomJob());
        SetChangingEquip(Chara().CreateRandomNewEquipByOtherJob(ChangingEquipJob(), slot, 3, 1));
    } else {
        SetChangingEquip(Chara().CreateRandomNewEquip(slot, 3, 1));
    }
    ShowNewOffer();
}

// ---- taking it

// "EternalDark" draws the rarest effect out of the item, for the whole run.
static void DrawOutRarest(StoredEquipData &item)
{
    const auto rarest = std::find_if(item.States.begin(), item.States.end(), [](const StateRecord &state) {
        const ExMasterData *effect = MasterQuery::GetParamByKey(state->ParamKey);
        return effect && effect->Rarity() == 99;
    });
    if (rarest == item.States.end()) return;
    Player().AddFoodParam((*rarest)->ParamKey, (*rarest)->value);
    item.States.erase(rarest);
}

void ControllerMain::CountPicked(const char *statistic)
{
    UserData::AnalyticsAddValue(QString(statistic), GainAchiveCount);
    Count(statistic);
}

void ControllerMain::CountMissions(const StoredEquipData &item)
{
    for (const StateRecord &state : item.States) UserData::AddMissionsValue("Equip-Param-" + state->ParamKey, 1);
    if (item.IsLegend) {
        UserData::AddMissionsValue("Equip-Legendary", 1);
        CountPicked("PICKLEGEND");
    }
    static const char *const kinds[] = {"Equip-Weapon", "Equip-Armor", "Equip-Accessory"};
    UserData::AddMissionsValue(kinds[item.ThisPos], 1);
}

// An item without a name is known by its slot and its effects.
static QString NameInStory(const StoredEquipData &item)
{
    if (!item.ByName.isEmpty()) return item.ByName;
    QStringList effects;
    for (const StateRecord &state : item.States) effects.append(state->NoTagStateName());
    return L::F("({0}: {1})", L::S("LB-Slot-" + QString::number(item.ThisPos)), effects.join(L::S("LB-Comma")));
}

void ControllerMain::TakeEquip(const Item &item)
{
    if (Player().HasP("EternalDark")) DrawOutRarest(*item);
    Player().Equips[item->ThisPos] = item;
    Player().SetEquipParamList();
    Player().SetCurrentParamList();
    CountPicked("PICKITEM");
    CountPicked("PICKTOTAL");
    UserData::GainPickUpEquip();
    UserData::ApplyTempPayingSoulstone();
    Chara().AddAdventureLog(L::S("WORD_EARNED") + ": " + L::S("WORD_EQUIP_PARAMETER") + " " + NameInStory(*item));
    CountMissions(*item);
}

void ControllerMain::EndOffer()
{
    Chara().RemoveRecentEvent();
    UserData::ResetTempPayingSoulstone();
    SetHeaderValue();
    UserData::SaveData();
    EndEventBehindFade();
}

void ControllerMain::OnClickConfirmChangeEquip(bool accept)
{
    if (accept) {
        if (!Chara().CharaBattler) return DeployManager::OpenErrorDialog("DGN-CHR-001");
        if (!ChangingEquip()) return DeployManager::OpenErrorDialog("DGN-CHR-002");
        TakeEquip(ChangingEquip());
    }
    EndOffer();
}

void ControllerMain::OnClickConfirmBuyEquip(bool accept, const Item &item)
{
    if (accept) {
        if (!UserData::EnoughSoulstone(item->ShopPrice())) return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_STONES"));
        UserData::SetTempPayingSoulstone(-item->ShopPrice());  // whatever the header showed last
        TakeEquip(item);
    }
    Chara().CurrentShopItemList.clear();
    EndOffer();
}
