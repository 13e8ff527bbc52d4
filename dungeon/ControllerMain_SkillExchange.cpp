#include "BrackwellCommonException.h"
#include "Button.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "L.h"
#include "Label.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "SkillWords.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

using HeldSkill = StoredBattlerData::HeldSkill;
static StoredRoomEventData &Offer() { return *Chara().CurrentRoom->Recent(); }

// ---- records that are only shown

static HeldSkill NewSkill(const QString &skillID, const QString &modID = "", int level = 0, bool copy = false)
{
    const auto skill = std::make_shared<StoredUsingSkillData>();
    skill->Init(Player(), skillID, 0, modID, level, copy);
    skill->SetParent(Chara().CharaBattler);
    return skill;
}
static HeldSkill CopyOf(const StoredUsingSkillData &held)
{
    return NewSkill(held.SkillID, held.SkillModID, held.CurrentSkillLevel(), true);
}

// What one has after taking the offer. The same skill again makes the held one stronger.
static HeldSkill SkillToHave()
{
    const HeldSkill taken = NewSkill(Offer().PickingSkillID, Offer().PickingSkillModID);
    if (Player().HasP("Void")) taken->SkillLevelPlus += 3;
    const HeldSkill held = Player().Skills.value(Offer().PickingPos);  // none at SKILL_ADDED
    return held ? held->Mixed(taken, taken->SkillModID) : taken;
}

static void Show(GridUsableSkillRow *row, const HeldSkill &skill)
{
    const auto data = std::make_shared<UsableSkillRowData>();
    data->Skill = skill;
    data->OnTapEvent = ControllerMain::OnClickSkillIcon;
    row->SetData(data);
}

// ---- the screen, for three kinds of offers

void ControllerMain::OpenSkillPanel(const QString &image, const char *header, const QString &body, bool canReroll)
{
    Rotater->OpenPanel(PANEL_SKILL);
    TextureManager::SetImage(ImgVisualChangeSkill, image);
    LblSkillDesc->SetText(L::S(header));
    LblChangeSkillBody->SetText(body);
    SceneObject::SetActive(BtnRerollSkill, canReroll);
    const int kind = Chara().NewRecentRoomEventType();
    SceneObject::SetActive(BtnNextSkill, kind != ROOM_EVENT_TYPE_SKILL_MOD && kind != ROOM_EVENT_TYPE_CHANGE_CAMPITEM);
    SceneObject::SetActive(BtnProtectSkill, kind != ROOM_EVENT_TYPE_CHANGE_CAMPITEM);
    SetRerollBtnText(BtnRerollSkill);
}

void ControllerMain::ShowAddition(const HeldSkill &offer)
{
    SceneObject::SetActive(GONewSkill, true);
    SceneObject::SetActive(GOChangeSkill, false);
    Show(SkillRowNew, offer);
}

void ControllerMain::ShowReplacement(const HeldSkill &before, const HeldSkill &after, bool isLevelUp)
{
    SceneObject::SetActive(GONewSkill, false);
    SceneObject::SetActive(GOChangeSkill, true);
    Show(SkillRowBefore, before);
    Show(SkillRowAfter, after);
    SceneObject::SetActive(LblSkillLevelUp, isLevelUp);
}

static bool Attacks(const ExMasterData *skill) { return skill && skill->HasTag("foratk"); }

// First what would gain a level, then what rests after a use, the least raised. A skill that is always ready or the
// last attack goes only where the player says so, and a protected one not at all.
int ControllerMain::PlaceToReplace()
{
    const auto &skills = Player().Skills;
    const bool needsAttack =
        !Attacks(Offer().ThisSkill()) && std::ranges::count_if(skills, Attacks, &StoredUsingSkillData::ThisSkill) == 1;
    const bool learns = Chara().GetSpreadCurseValue("FSP00050") <= 0;  // Slow Learner
    const auto kind = [=](const HeldSkill &held) {
        if (!held->ThisSkill() || (learns && held->SkillID == Offer().PickingSkillID)) return 0;
        if (held->Locked) return 4;
        return needsAttack && Attacks(held->ThisSkill()) ? 3 : held->Figures().Cooldown > 0 ? 1 : 2;
    };
    const auto worth = [=](const HeldSkill &held) { return std::pair{kind(held), held->SkillLevelPlus}; };
    return int(std::ranges::min_element(skills, {}, worth) - skills.begin());
}

void ControllerMain::OpenSkillExchange(const QString &body, bool canReroll)
{
    OpenSkillPanel(Chara().DispImage, "TEXT_BODY_CHANGE_SKILL", body, canReroll);
    const auto &skills = Player().Skills;
    if (Offer().PickingPos == SKILL_ADDED) {
        ShowAddition(SkillToHave());
    } else if (!skills.isEmpty()) {
        if (Offer().PickingPos >= skills.size()) Offer().PickingPos = 0;
        const StoredUsingSkillData &held = *skills[Offer().PickingPos];
        ShowReplacement(CopyOf(held), SkillToHave(), held.SkillID == Offer().PickingSkillID);
        SetChagingSkillIsStar();
    }
    SetMissionIconForSkill(Offer().ThisSkill());
}

void ControllerMain::OpenCampItemExchange()
{
    if (!Offer().ThisSkill()) throw BrackwellCommonException("No master @" + Offer().PickingSkillID);
    OpenSkillPanel(Chara().DispImage, "TEXT_BODY_CHANGE_CAMPITEM", L::S("TEXT_EVENT_CHANGE_CAMPITEM"), false);
    const HeldSkill offer = NewSkill(Offer().PickingSkillID);
    if (Chara().CampItem) ShowReplacement(NewSkill(Chara().CampItem->SkillID), offer, false);
    else ShowAddition(offer);
    SetMissionIconForSkill(Offer().ThisSkill());
}

void ControllerMain::OpenSkillModExchange()
{
    OpenSkillPanel(L::S("WORD_IMAGE_SHOP"), "TEXT_BODY_CHANGE_SKILL", L::S("TEXT_EVENT_SKILL_MOD"), true);
    if (const HeldSkill held = Player().Skills.value(Offer().PickingPos)) {
        ShowReplacement(CopyOf(*held), SkillToHave(), held->SkillID == Offer().PickingSkillID);
        SetChagingSkillIsStar();
    }
    SetMissionIconForSkill(Offer().ThisSkill());
}

// ---- its marks

void ControllerMain::SetMissionIconForSkill(const ExMasterData *skill)
{
    const auto helps = [](const QString &target) { return UserData::HasMissionForMaster(target); };
    const bool isWanted = skill
                       && (helps(":Cooldown" + QString::number(skill->Cooldown()))
                           || helps(skill->UseTurn() ? ":UseTurn" : ":NoUseTurn"));
    SceneObject::SetActive(IconMissionSkill, isWanted);
    if (isWanted) SceneObject::SetActive(IconAlertSkill, false);
    else SetNoAtkAlertForSkill(skill);
}

// Warns when the adventurer would be left without an attack.
void ControllerMain::SetNoAtkAlertForSkill(const ExMasterData *skill)
{
    SceneObject::SetActive(IconAlertSkill, false);
    if (!skill || Attacks(skill) || Offer().PickingPos < 0) return;
    auto left = Player().Skills;
    if (Offer().PickingPos < left.size()) left.removeAt(Offer().PickingPos);
    const bool hasAttack = std::ranges::any_of(left, Attacks, &StoredUsingSkillData::ThisSkill);
    SceneObject::SetActive(IconAlertSkill, !hasAttack);
}

void ControllerMain::SetChagingSkillIsStar()
{
    const HeldSkill held = Player().Skills.value(Offer().PickingPos);
    LblSkillIsStar->SetColor(held && held->Locked ? Qt::yellow : Qt::gray);
}

void ControllerMain::OnClickChangingSkillIsStar()
{
    const auto &skills = Player().Skills;
    if (skills.isEmpty() || !Offer().HasSkill()) return;
    if (Offer().PickingPos >= skills.size()) Offer().PickingPos = int(skills.size()) - 1;
    if (Offer().PickingPos < 0) return;
    const HeldSkill held = skills[Offer().PickingPos];
    held->Locked = !held->Locked;
    UserData::SaveData();
    SetChagingSkillIsStar();
}

void ControllerMain::OnClickSwitchChangeSkillSlot()
{
    const int kind = Chara().NewRecentRoomEventType();
    const auto &skills = Player().Skills;
    if (kind == ROOM_EVENT_TYPE_CHANGE_CAMPITEM) return SceneObject::SetActive(LblSkillLevelUp, false);
    if (kind == ROOM_EVENT_TYPE_SKILL_MOD) return TellByKey("TEXT_ALERT_SKILL_MOD_TARGET_CHANGE");
    if (skills.isEmpty()) return;
    Offer().PickingPos = Offer().PickingPos + 1 < skills.size() ? Offer().PickingPos + 1 : 0;
    Offer().ChosePlace = true;
    const StoredUsingSkillData &held = *skills[Offer().PickingPos];
    Show(SkillRowBefore, CopyOf(held));
    Show(SkillRowAfter, SkillToHave());
    SceneObject::SetActive(LblSkillLevelUp, held.SkillID == Offer().PickingSkillID);
    SetChagingSkillIsStar();
    SetNoAtkAlertForSkill(Offer().ThisSkill());
}

// ---- rerolls

void ControllerMain::OnClickRerollChangeSkill()
{
    if (!CanOperate()) return;
    ClosingStep("DGN-RRL-001", [this] {
        const int kind = Chara().NewRecentRoomEventType();
        if (kind == ROOM_EVENT_TYPE_STEELEYES) return TellByKey("TEXT_ALERT_STEELEYES_REROLL");
        if (kind == ROOM_EVENT_TYPE_LEARN_SKILL) return TellByKey("TEXT_ALERT_LEARN_REROLL");
        if (kind == ROOM_EVENT_TYPE_CHANGE_CAMPITEM) return TellByKey("TEXT_ALERT_SKILL_MOD_TARGET_CHANGE");
        // Take It or Leave It
        if (Chara().GetSpreadCurseValue("FSP00038") > 0) return TellByKey("TEXT_NOT_ENOUGH_REROLL");
        Reroll("DGN-RRL-001", [this] { DoRerollChangeSkill(); });
    });
}

void ControllerMain::DrawSkillMod()
{
    const ExMasterData *mod = Chara().RandomSkillMod(*RequiredRow(Offer().ThisSkill(), Offer().PickingSkillID));
    if (!mod) throw BrackwellCommonException("mMod is null!");
    Offer().PickingSkillModID = mod->ID;
}

void ControllerMain::DoRerollChangeSkill()
{
    if (Chara().NewRecentRoomEventType() == ROOM_EVENT_TYPE_SKILL_MOD) return DoRerollSkillMod();
    ClosingStep("DGN-RRL-003", [] {
        if (!Offer().ChosePlace) Offer().PickingPos = 0;  // proposed anew
        const ExMasterData *skill = Chara().PickupRandomNewSkill(1, 4);
        if (!skill) throw BrackwellCommonException("Skill is null!");
        Chara().SetChangingSkillID(skill->ID);
        if (!Offer().PickingSkillModID.isEmpty()) DrawSkillMod();
        ShowNewOffer();
    });
}

void ControllerMain::DoRerollSkillMod()
{
    ClosingStep("DGN-RRL-004", [] {
        DrawSkillMod();
        ShowNewOffer();
    });
}

// ---- taking it

static void Learn(const QString &skillID, const char *mission, int cooldown, const QString &name)
{
    UserData::AddNewSkillToDict(skillID);
    UserData::GainPickUpSkill();
    UserData::AddMissionsValue(mission + QString::number(cooldown), 1);
    Chara().AddAdventureLog(L::S("WORD_EARNED") + ": " + name);
}

void ControllerMain::OnClickConfirmChangeSkill_Camp()
{
    const ExMasterData *skill = Offer().ThisSkill();
    Chara().CampItem = NewSkill(skill->ID);
    Learn(skill->ID, "Pick-Camp-Cooldown-", skill->Cooldown(), skill->DispName());
}

void ControllerMain::OnClickConfirmChangeSkill_Default()
{
    const HeldSkill taken = SkillToHave();
    OnClickConfirmChangeSkill_Default_Preset(taken);
    OnClickConfirmChangeSkill_Default_Picked(*taken);
}

void ControllerMain::OnClickConfirmChangeSkill_Default_Preset(const HeldSkill &taken)
{
    auto &skills = Player().Skills;
    if (Offer().PickingPos == SKILL_ADDED) return skills.append(taken);
    taken->LevelUp(0);
    skills[Offer().PickingPos] = taken;
}

void ControllerMain::OnClickConfirmChangeSkill_Default_Picked(const StoredUsingSkillData &taken)
{
    const auto &skills = Player().Skills;
    Learn(taken.SkillID, "Pick-Cooldown-", taken.ThisSkill()->Cooldown(), taken.DispName());
    Player().SortSKills();
    if (Player().HasP("JoyDance")) skills[N::Dice(0, int(skills.size()))]->LevelUp(1);
}

void ControllerMain::OnClickConfirmChangeSkill_AfterAdd()
{
    CountPicked("PICKSKILL");
    CountPicked("PICKTOTAL");
}

void ControllerMain::OnClickConfirmChangeSkill(bool accept)
{
    ClosingStep("DGN-CSK-001", [=] {
        if (!CurrentChara) return DeployManager::OpenErrorDialog("DGN-CHR-005");
        if (!Chara().CharaBattler) return DeployManager::OpenErrorDialog("DGN-CHR-006");
        if (accept) {
            const HeldSkill held = Player().Skills.value(Offer().PickingPos);
            const bool isCampItem = Chara().NewRecentRoomEventType() == ROOM_EVENT_TYPE_CHANGE_CAMPITEM;
            if (!isCampItem && held && held->Locked) return TellByKey("DC-Err-IsProtectedSkill");
            isCampItem ? OnClickConfirmChangeSkill_Camp() : OnClickConfirmChangeSkill_Default();
            OnClickConfirmChangeSkill_AfterAdd();
        }
        Chara().RemoveRecentEvent();
        UserData::SaveData();
        EndEventBehindFade();
    });
}
