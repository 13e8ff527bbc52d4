#include "AudioManager.h"
#include "BrackwellCommonException.h"
#include "ControllerMain.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "UserData.h"

// ---- the offer: a lasting handicap for a higher score; new ones first

static const ExMasterData *DrawBurden()
{
    const auto isOpen = [](const ExMasterData *row) { return row->IsInCond("CondBody") && row->IsActiveNow(); };
    const auto isNew = [](const ExMasterData *row) { return Chara().GetSpreadCurseValue(row->ParamKey()) <= 0; };
    if (const ExMasterData *burden = Masters::GetOneByCond(
            "spreadcurse", [&](const ExMasterData *row) { return isOpen(row) && isNew(row); }, true))
        return burden;
    if (const ExMasterData *burden = Masters::GetOneByCond("spreadcurse", isOpen, true)) return burden;
    throw BrackwellCommonException("scurse is null!");
}

void ControllerMain::OpenCurrentEvent_Spread_curse()
{
    PlayDungeonBGM();
    if (!NewestEvent().ThisSkill()) Chara().SetChangingSkillID(DrawBurden()->ID);
    const ExMasterData *burden = NewestEvent().ThisSkill();
    const QString body = L::S("TEXT_EVENT_BODY_SPREAD_CURSE", burden->DispName()) + L::F(" ({0})", burden->DispDesc());
    OpenConfirmable(L::S("WORD_IMAGE_SPREAD_CURSE"), body, "WORD_IGNORE", "WORD_ACCEPT");
}

void ControllerMain::OpenCurrentEvent_Spread_curse_result()
{
    PlayDungeonBGM();
    AudioManager::PlaySE("audio.debuff");
    const ExMasterData *burden = NewestEvent().ThisSkill();
    OpenConfirmable(L::S("WORD_IMAGE_SPREAD_CURSE"),
        L::S("TEXT_EVENT_AFTER_SPREAD_CURSE", burden ? burden->DispName() : ""), "WORD_CLOSE");
}

// ---- the answer

// Some burdens take something away at once.
static void TakeAway(const QString &burden)
{
    auto &equips = Player().Equips;
    if (burden == "FSP00017") Player().FoodParamList.clear();                           // Clean Sweep
    else if (burden == "FSP00022" && equips.size() > 0) equips[0]->States.clear();      // Dull Weapon
    else if (burden == "FSP00023" && equips.size() > 1) equips[1]->States.clear();      // Threadbare
    else if (burden == "FSP00027" && equips.size() > 0) equips.last()->States.clear();  // Tarnished
    else return;
    Player().SetEquipParamList();
    Player().SetCurrentParamList();
}

static void FindTruth()
{
    if (!Player().HasP("EFL00074")) return;  // Danger Money
    const GameVariables &values = Masters::Values;
    const int amount = Chara().GainedFod(
        N::Dice(values.GainFoDByStateInconvenientTruthMin, values.GainFoDByStateInconvenientTruthMax));
    if (amount <= 0) return;
    UserData::GainFoD(amount, "EnemyDrop");
    Player().AddPopupVisual(L::CL(L::S("WORD_POPUP_EARN_DOF", amount), "F0F"));
}

void ControllerMain::OnClickConfirmableEvent_Spread_curse(bool result)
{
    if (result) {
        const QString id = NewestEvent().PickingSkillID;
        const ExMasterData *burden = Masters::GetByID(id);
        if (!burden) throw BrackwellCommonException("mSpreadCurse == null! scid=" + id);
        Chara().AddSpreadCurseValue(burden->ParamKey(), 1);
        TakeAway(burden->ParamKey());
        FindTruth();
        ReplaceEvent(ROOM_TYPE_SPREAD_CURSE_RESULT);
        NewestEvent().PickingSkillID = id;
    } else {
        Chara().RemoveRecentEvent();
    }
    UserData::SaveData();
    EndEventBehindFade();
}
