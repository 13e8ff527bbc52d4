#include "AsyncManager.h"
#include "BattlerPanel.h"
#include "DebugHelper.h"
#include "EffectRows.h"
#include "L.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "UserData.h"
#include <cmath>

// What the phases of one wound hand on to each other. Their order is the rule.
struct StoredBattlerData::Wound {
    double Damage;
    double Absorbed = 0;  // by the shield
    bool Penetrates = false;
    bool ShieldBroke = false;
    bool Kills = false;  // the blow was enough for all hit points
};

// ---- before it reaches the hit points

// An eye for an eye: one blow in four strikes whoever dealt it.
bool StoredBattlerData::ThrowBack(double damage)
{
    if (!HasP("Eyeforeye") || N::Dice() > 24) return false;
    StoredBattlerData *opponent = Opponent();
    if (!opponent || opponent->HasP("Mirror") || opponent->HasP("Mirror2")) return false;
    opponent->TakeDamageBecause("MasterName-EF000116", damage);
    return true;
}

void StoredBattlerData::WeighWound(Wound &wound)
{
    double &damage = wound.Damage;
    const double all = maxHP + shield;
    if (Run::RoomColor() == 1) damage = N::Round(damage * 1.15);
    if (HasP("Pupa")) damage = N::Round(damage * 0.35);
    if (HasP("Cristic03")) damage = N::GainedPer(damage, double(EffectRows::LevelPower0("Cristic03")));
    if (damage > all && HasP("Endure")) {
        damage = std::max({all - 1, damage - 2 * all, 1.0});
        PopWord("MasterName-EF001016");
    }
    if (IsInvincibleNow()) damage = 0;
    if (HasP("Ghostbody") && !HasP("Materialization")) damage = 0;
    if (HasP("Exoskeleton") && HasP("DamageReduce") && PVal("DamageReduce") > N::Dice()) damage = 0;
}

void StoredBattlerData::MeetBarrier(Wound &wound)
{
    double &damage = wound.Damage;
    if (BarrierActivate() && damage > 0) {
        damage = 0;
        if (OpponentHas("UnpleasantSound")) barrier = 0;
        if (Run::InRoom("RoomFierce")) UseBarrier(2);
    } else if (barrier > 0 && damage > 0 && HasP("Spreadbarrier")) {
        damage = N::Range(1.0, double(N::Round(damage * 0.25)), damage);
        barrier -= 1;
        AdjustBarrierRange();
    }
    if (!HasOpponent() || Run::LastAttacker.get() != this) return;
    if (Run::InRoom("RoomRefrain")) damage *= 3;
    if (ActivateJuggernaut()) damage = 0;
}

void StoredBattlerData::MeetShield(Wound &wound)
{
    double &damage = wound.Damage;
    if (shield > damage) {
        wound.Absorbed = damage;
        shield -= damage;
        damage = 0;
        return;
    }
    wound.Absorbed = HasP("DetachShield") ? shield : damage;
    damage = HasP("DetachShield") ? 0 : damage - shield;
    shield = 0;
    wound.ShieldBroke = true;
    if (HasP("EFJ00056")) AddNewParam("SkillBoost", 1, 2);  // Good Riddance
}

// What others claim of their adventurers can't be checked in full. So whoever comes out of such a record takes no more
// in the first round than the hardest bosses do, which is half of one's health, and petrifies nobody in it.
StoredBattlerData *StoredBattlerData::NewStranger() const
{
    StoredBattlerData *opponent = IsEnemy ? nullptr : Opponent();
    return opponent && opponent->FreeKeys.Has(Run::BATTLER_NEW_STRANGER) ? opponent : nullptr;
}

void StoredBattlerData::HoldBackStranger(Wound &wound)
{
    StoredBattlerData *stranger = NewStranger();
    if (!stranger) return;
    wound.Damage = std::min(wound.Damage, std::max(std::ceil(maxHP / 2) - stranger->DealtAsStranger, 0.0));
    stranger->DealtAsStranger += wound.Damage;
}

// ---- the hit points

void StoredBattlerData::LoseHP(Wound &wound)
{
    using Mode = UserData::BATTLE_MODE;
    const bool spared = HasP("Antimatter");
    const Mode mode = IsEnemy && !spared ? UserData::DebugNextEnemyBattleMode : UserData::DebugNextPlayerBattleMode;
    if (mode == UserData::EASYDEATH) {
        hp = 0;
        wound.Kills = true;
    } else if (mode == UserData::DEFAULT && !spared) {
        hp -= wound.Damage;
    }
    if (spared && shield <= 0) hp = 0;
}

static void CountDamage(double damage)
{
    if (UserData::ThisData()) {
        UserData::AnalyticsAddValue(UserData::ANALYTICS_KEY::DAMAGETOTAL, damage);
        UserData::AnalyticsSetValue(UserData::ANALYTICS_KEY::DAMAGEMAX, damage);
    }
    if (!Run::CurrentChara) return;
    Run::CurrentChara->AddStatisticValue("DAMAGETOTAL", damage);
    Run::CurrentChara->SetMaxStatisticValue("DAMAGEMAX", damage);
}

// Guts may leave one hit point.
void StoredBattlerData::HoldOn(double damage)
{
    const bool hasCharge = HasP("Bloodclot") && barrier > 0;
    if (!HasP("Guts") && !hasCharge) return;
    double chance = ReachesLevel2("Guts") ? 50 : 15 * int(std::min(PVal("Guts"), 3.0));
    if (hasCharge) {
        barrier = 0;
        SetHPVisual();
        AddNewParam("IgnoreBarrier", 1, 1);
        chance = 100;
    }
    if (N::Dice() >= chance) return;
    hp = 1;
    if (HasP("Livewhiledeath")) HealHP(maxHP);
    if (!HasVisual()) return;
    AsyncManager::AddScaledAction(0.5, [self = shared_from_this(), damage] {
        self->AddPopupVisual(L::CL(L::S("MasterName-EF000045", damage), "0F0"));
    });
}

void StoredBattlerData::ShowWound(const Wound &wound, const QString &cause)
{
    if (!HasVisual()) return;
    if (!cause.isEmpty()) Run::LastCause = cause;
    if (wound.Penetrates) AddBattleLog(L::Z("(" + L::S("MasterName-EF002004") + ")", 12));
    const bool isShielded = wound.Damage <= 0 && wound.Absorbed > 0;
    if (isShielded) Panel().Strike("state_checked_shield_ember", 0);
    if (isShielded) AddPopupVisual(L::CL("-" + TextFormat::Number(wound.Absorbed), "FF0"));
    else AddPopupVisual(L::CL("-" + TextFormat::Number(wound.Damage), "F00"));
    Panel().TellNow();
}

void StoredBattlerData::ComeBack()
{
    hp = maxHP;
    SlayerName = "";
    PopWord("WORD_BATTLE_POP_REVIVE");
    RemoveTempParam("Revive");
    if (HasP("PerfectRestoration")) AddNewParam("Revive", 1, EffectRows::LevelPower0("PerfectRestoration"));
    DoActionByActionTiming("AfterRevive");
}

// ---- what follows

void StoredBattlerData::ChangeBody()
{
    if (HasP("Ghostbody") && !HasP("Materialization")) AddNewParamAbsolute("Petrify", 18, 25);
    if (!HasP("Molting") || !HasP("Pupa")) return;
    AddNewParam("Pupa-Trans", 1, 25);
    SetCurrentParamList();
    if (PVal("Pupa-Trans") >= 10) {
        RemoveTempParam("Pupa");
        RemoveTempParam("Pupa-Trans");
        AddNewParam("Transformation", 1, 25);
        SetCurrentParamList();
    }
}

void StoredBattlerData::ReactToWound(const Wound &wound, bool canRestoreShield)
{
    if (HasP("Shadowclone")) GainBarrier(1, true, "Shadowclone");
    if (HasP("Shinto")) AddNewParam("DamageReduce", 35, 3);
    if (HasP("Robustness")) AddNewParam("DamageReduce", 95, 1);
    if (HasP("EFJ00053")) AddNewParam("Charged", 1, 2, 0, true, "EFJ00053");  // Spite
    if (HasP("Cristic03")) AddNewParam("Invincible", 1, 1);

    StoredBattlerData *opponent = Opponent();
    if (opponent && wound.ShieldBroke && HasP("DoubtfulCharm")) {
        opponent->PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
        BattleScreen::PlaySE("audio.debuff");
        opponent->AddCooldownToRandomSkill(EffectRows::LevelPower0("DoubtfulCharm"), "DoubtfulCharm");
    }
    if (hp > 0 && HasP("EF000185")) AddCooldownToRandomSkill(PVal("EF000185"), "EF000185");  // Bad Memories
    if (hp > 0 && canRestoreShield)
        GainShield(N::Round(MyShield() * PVal("RestoreShield") / 100), true, "RestoreShield");

    if (opponent && opponent->HasP("Stampede")) {
        SetMaxHP(N::Round(N::Range(1.0, maxHP * 0.95, maxHP)));
        SetCurrentParamList();
        SetHPVisual();
    }
    const auto turnMood = [&](ParamKey from, ParamKey to) {
        if (!opponent || !opponent->HasP(from) || opponent->HasP(to)) return;
        opponent->AddNewParam(to, 1, 1);
        opponent->SetCurrentParamList();
        opponent->SetHPVisual();
    };
    turnMood("Rage", "Fierce");
    turnMood("Peaceful", "Unrest");
    if (opponent && HasCurse("FSP00029")) AddFoodParam("MaxHPDiv", 5);  // Lasting Scars

    if (HasP("Unexpectedhope")) ReduceCooldownToAllSkill(99, false, true);
    DoActionByActionTiming("TakeDamage");
}

// ---- all of it

double StoredBattlerData::TakeDamage(
    double value, bool IgnoreArmor, const QString &Cause, const QString &ReasonBy, bool Penetrating)
{
    if (!AppliesNow(ReasonBy)) return 0;
    const bool canRestoreShield = shield <= 0 && HasP("RestoreShield") && MyShield() > 0;
    Wound wound{N::Round(value)};
    if (ThrowBack(wound.Damage)) return 0;
    WeighWound(wound);

    const bool spirit = HasP("Spiritbody");
    wound.Penetrates = Penetrating && !spirit;
    if (!wound.Penetrates && (spirit || !IgnoreArmor)) MeetBarrier(wound);
    if (HasP("MeatArmor")) {
        const double least = N::RatedPer(maxHP, PVal("MeatArmor"));
        if (DebugHelper::CanUse) DebugHelper::L("MeatArmor = " + TextFormat::Number(least));
        if (wound.Damage < least) wound.Damage = 0;
    }
    if (!wound.Penetrates && shield > 0) MeetShield(wound);
    wound.Damage = N::Range(0.0, wound.Damage, 9'999'999.0);
    if (HasP("Spiritoflove") && HasOpponent() && Opponent()->EnemyID == "ENB00010") wound.Damage = 0;

    HoldBackStranger(wound);
    wound.Kills = hp > 0 && wound.Damage >= hp;
    LoseHP(wound);
    if (IsEnemy) CountDamage(wound.Damage);
    if (wound.Kills) HoldOn(wound.Damage);
    if (hp <= 0 && HasOpponent()) Die(wound.Kills);
    ShowWound(wound, Cause);
    if (CanReviveNow()) ComeBack();
    ChangeBody();
    if (wound.Damage > 0) ReactToWound(wound, canRestoreShield);
    if (hp > 0) LoseFreeKeys(Run::BATTLER_SLAIN_DEAD);
    SetHPVisual();
    return wound.Damage;
}

void StoredBattlerData::TakeDamageBecause(const char *causeKey, double value, const QString &ReasonBy)
{
    SlayerCauseName = L::S(causeKey);
    Panel().Strike("", TakeDamage(value, false, SlayerCauseName, ReasonBy) / maxHP);
}

// ---- small tests

bool StoredBattlerData::IsInvincibleNow() const
{
    return (HasP("Invincible") || (HasP("Cristic08") && HasP("Runaway"))) && !OpponentHas("Twilight");
}

bool StoredBattlerData::ActivateJuggernaut() const { return PVal("juggernaut2") > N::Dice(); }
bool StoredBattlerData::CanReviveNow() const { return hp <= 0 && CalcByActionTiming("CanRevive", 0) > 0; }
