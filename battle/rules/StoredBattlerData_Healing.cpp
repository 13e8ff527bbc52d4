#include "BattlerPanel.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

double StoredBattlerData::HealHP(double value)
{
    double heal = N::Round(value);
    if (HasP("Undead")) {
        TakeDamageBecause("MasterName-EFS00020", heal);
        return heal;
    }
    if (OpponentHas("EndlessFlame")) {
        TakeDamageBecause("MasterName-EFL00013", heal * 10);
        return heal;
    }
    if (HasP("Fallenfaith")) {
        GainShield(heal, true, "Fallenfaith");
        return heal;
    }
    if (Run::RoomColor() == 5) heal = N::Round(heal * 1.15);
    if (HasP("Heal")) heal = N::GainedPer(heal, PVal("Heal"));
    if (Run::InRoom("RoomPetal")) heal *= 2;
    if (HasP("Tradition")) heal *= 2;
    if (HasP("Nofaith")) heal *= 5;
    if (HasP("NextApostle")) {
        heal = N::Round(heal * 0.5);
        AddNewParam("Pursuit", N::Round(heal / 10), 10);
    }
    if (OpponentHas("Winter2021")
        && std::min(Opponent()->PVal("Winter2021"), double(EffectRows::LevelPower0("Winter2021"))) > N::Dice())
        heal = maxHP;
    if (HasP("Bleed")) heal = std::max(N::Round(heal * (100 - PVal("Bleed")) / 100), 0.f);
    if (HasP("Inferno") || Run::InRoom("RoomHeat") || OpponentHas("Inferno") || HasP("InfiniteGrowth")) heal = 0;
    if (heal > 0 && hp < maxHP && HasP("Superrecovery"))
        AddNewParam("Heal", 50, ReachesLevel2("Superrecovery") ? 10 : ReachesLevel1("Superrecovery") ? 7 : 5);

    const bool over = HasP("Overheal") && hp + heal > maxHP;
    if (hp > 0 && hp <= maxHP) hp += heal;  // the dead stay dead, the overhealed as they are
    if (hp > maxHP && !HasP("Overheal")) hp = maxHP;

    for (const HeldSkill &skill : std::as_const(Skills))
        if (skill->ModKey() == "Water") skill->ReduceCooldown(1, 1);
    if (over && HasP("EFL00083")) AddNewParam("SkillBoost", 1, 2);  // Cup Runs Over
    if (Run::InRoom("RoomSleepy"))
        if (const HeldSkill skill = PickCompletelyRandomSkill()) AddCooldownToASkill(*skill, skill->LastCooldown);
    if (heal > 0 && Run::InRoom("RoomConfess"))
        DealStateOnRandomSkill(EffectRows::Row("SkillDelayDmg"), N::Int(heal), 3);
    if (HasVisual()) AddPopupVisual(L::CL("+" + TextFormat::Number(heal), "0F0"));
    Panel().TellNow();
    SetVisualInstantly();
    return heal;
}

// One state of an equipment item gets weaker, or goes. Enemies wear nothing that could.
void StoredBattlerData::DoAcidEffect(const QString &ReasonBy)
{
    if (!AppliesNow(ReasonBy)) return;
    if (HasP("Plating")) return PopWord("WORD_BATTLE_POP_RESIST");
    if (IsEnemy || Equips.isEmpty()) return;
    StoredEquipData &item = *Equips[N::Dice(0, int(Equips.size()))];
    if (item.States.isEmpty()) return;
    const StateRecord state = item.States[N::Dice(0, int(item.States.size()))];
    const ExMasterData *effect = state->ThisEffect();
    if (effect && effect->LevelRelated()) state->value = N::Round(state->value * 0.5);
    else item.States.removeOne(state);
    SetEquipParamList();
    SetCurrentParamList();
    PopWord("WORD_BATTLE_POP_LOSE_GOOD", effect ? effect->DispName() : "");
}
