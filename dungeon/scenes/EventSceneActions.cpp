#include "AudioManager.h"
#include "DebugHelper.h"
#include "EventEffects.h"
#include "EventSceneActionData.h"
#include "Json.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "StoredCharaData.h"
#include "StoredLabPartsData.h"
#include "TownNewLabManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

namespace {

using Action = EventSceneActionData;
constexpr auto Source = "DungeonEvent";
constexpr int SceneTurns = 25;

QString Text(double number) { return TextFormat::Number(number); }

// ---- what the player reads of it

void Say(const QString &text, const char *color) { Chara().LastMessage = L::CL(text, color); }
void SayAvoided(const QString &text, const char *by)
{
    Chara().LastMessage = text + " " + L::CL(L::S(by) + "!!", "FB0");
}

struct Perk {
    ParamKey Key;
    const char *Name;
};
const Perk Foresight{"AvoidTrap", "MasterName-EF000042"};

// Whether a perk spares the adventurer; then it has been told.
bool IsAvoided(const QString &text, std::initializer_list<Perk> perks)
{
    for (const auto &[key, name] : perks) {
        if (!Player().HasP(key)) continue;
        SayAvoided(text, name);
        return true;
    }
    return false;
}

// ---- the fighter

double ShareOfMaxHP(const Action &action) { return N::Round(Player().MaxHP() * action.Value() / 100); }
double ByLevel(const Action &action)
{
    return N::Round(StoredBattlerData::LevelRatedValue(action.Value(), Player().Level()));
}

// What a deed did to health, shield and barrier, as far as it did: "HP -12, Shield -3". Nothing wakes the dead, who may
// still be here after a boss that took them along.
void SayHealth(char sign, const std::function<void()> &deed)
{
    const StoredBattlerData &hero = Player();
    const double hp = hero.HP(), shield = hero.Shield(), barrier = hero.Barrier();
    if (!hero.IsDead()) deed();
    QStringList changes;
    const auto tell = [&](const QString &name, double change) {
        if (change != 0) changes.append(name + (change > 0 ? " +" : " -") + Text(std::abs(change)));
    };
    tell("HP", hero.HP() - hp);
    tell(L::S("WORD_EVENT_CONTENT_27"), hero.Shield() - shield);
    tell(L::S("MasterName-EF000085"), hero.Barrier() - barrier);
    if (changes.isEmpty()) changes.append(QString("HP ") + sign + '0');
    Say(changes.join(L::S("LB-Comma")), changes.first().contains('-') ? "F00" : "0F0");
}

void Damage(const Action &action)
{
    const double amount = ShareOfMaxHP(action);
    if (IsAvoided("HP -" + Text(amount), {Foresight})) return;
    SayHealth('-', [amount] {
        Player().TakeDamage(amount, false, L::S("MasterName-ES000140"), "TrapDamage");
        if (Player().HP() <= 0) Player().SetHP(1);
    });
}

void HealHP(const Action &action)
{
    SayHealth('+', [&] { Player().HealHP(ShareOfMaxHP(action)); });
}

// ---- states: for some turns, or for the whole run. Something may keep one off, or change its amount.

double Amount(ParamKey key)
{
    double sum = 0;
    for (const auto *states : {&Player().TempParamList, &Player().FoodParamList})
        for (const StateRecord &state : *states)
            if (state->Key() == key) sum += state->value;
    return sum;
}

double Attach(ParamKey key, double value, int turns)
{
    const double before = Amount(key);
    if (turns > 0) Player().AddNewParam(key, value, turns);
    else Player().AddFoodParam(key, value);
    Player().SetCurrentParamList();
    return Amount(key) - before;
}

void SayAttached(double change, const QString &text, const char *color)
{
    change > 0 ? Say(text, color) : SayAvoided(text, "WORD_BATTLE_POP_RESIST");
}

void GainShield(const Action &action)
{
    Say(L::S("WORD_EVENT_CONTENT_27") + " +" + Text(Attach("Shield", ByLevel(action), SceneTurns)), "FF0");
}

void Poison(const Action &action)
{
    const ExMasterData *poison = MasterQuery::GetParamByKey("Poison");
    const QString name = poison ? poison->DispName() : "";
    if (IsAvoided(name, {Foresight})) return;
    SayAttached(Attach("Poison", ByLevel(action), SceneTurns), "+" + name, "F00");
}

void Acid(const Action &)
{
    const QString text = L::S("WORD_DEGRADE");
    if (IsAvoided(text, {Foresight, {"Plating", "MasterName-EF000072"}})) return;
    Player().DoAcidEffect();
    Say("+" + text, "F00");
}

void SlowCD(const Action &action)
{
    const QString text = L::S("MasterShortName-SK000067");
    if (IsAvoided(text, {Foresight, {"Idaten", "MasterName-FD200003"}})) return;
    Player().AddCooldownToRandomSkill(action.Value());
    Say("+" + text, "F00");
}

const ExMasterData &StateOf(const Action &action) { return *RequiredRow(action.ThisParam(), "state " + action.MID()); }

double Attach(const Action &action) { return Attach(action.MID(), action.Value(), int(action.Turn())); }

const char *ColorOf(const ExMasterData &effect, bool isGained = true)
{
    return effect.IsGood() == isGained ? "0F0" : "F00";
}

void GainParam(const Action &action)
{
    const ExMasterData &effect = StateOf(action);
    const char *lasts = action.Is("Turn") ? "WORD_TEMP_PARAMETER" : "WORD_PERMANENT_PARAMETER";
    SayAttached(Attach(action), L::S(lasts) + " " + effect.StateShortName(), ColorOf(effect));
}

void RemoveParam(const Action &action)
{
    const ExMasterData &effect = StateOf(action);
    action.Is("Turn") ? Player().RemoveTempParam(action.MID()) : Player().RemoveFoodParam(action.MID());
    Say("-" + effect.DispName(), ColorOf(effect, false));
}

// The tuning record names a perk against some traps.
QString AvoiderOf(const QString &trap)
{
    return JsonDocument(Masters::Values.JsonForDungeonTrapAvoider.toUtf8()).Root().Member(qPrintable(trap)).Text();
}

void Trap(const Action &action)
{
    const ExMasterData &effect = StateOf(action);
    const QString name = effect.StateShortName(), avoider = AvoiderOf(action.MID());
    if (!avoider.isEmpty() && Player().HasP(avoider)) {
        const ExMasterData *perk = MasterQuery::GetParamByKey(avoider);
        Chara().LastMessage = name + " " + L::CL((perk ? perk->DispName() : avoider) + "!!", "FB0");
        return;
    }
    if (IsAvoided(name, {Foresight})) return;
    if (action.MID() == "Stun" && IsAvoided(name, {{"Idaten", "MasterName-EF000153"}})) return;
    SayAttached(Attach(action), name, ColorOf(effect));
}

void CureAll(const Action &)
{
    Player().TempParamList.clear();
    Player().SetCurrentParamList();
    Say(L::S("WORD_SKILL_LEVEL_ADD_ACTION_CureAll"), "0FF");
}

void GainPassive(const Action &action, const ExMasterData *effect)
{
    Player().AddFoodParam(RequiredRow(effect, "passive state to gain")->ParamKey(), action.Value());
    Player().SetCurrentParamList();
    Say(L::S("WORD_PERMANENT_PARAMETER") + " " + effect->StateShortName(), "0F0");
}
void GainJobPassive(const Action &action) { GainPassive(action, MasterQuery::GetRandomJobPassive()); }
void GainLegendPassive(const Action &action) { GainPassive(action, MasterQuery::GetRandomLegendaryPassive()); }

void RemoveEquip(const Action &)
{
    if (EventEffects::StripRandomEquip()) Say(L::S("TEXT_EVENT_LOSE_EQUIP"), "F00");
}

// ---- rooms and their events

void AddEnemy(const Action &)
{
    const QString text = L::S("TEXT_EVENT_ADD_ENEMIES");
    if (IsAvoided(text, {Foresight})) return;
    for (const auto &room : Chara().ProgressRooms)
        if (!room->ExistBattle()) room->InsertEvent(Run::ROOM_TYPE_BATTLE, 0);
    Say(text, "F00");
}

void RemoveEnemy(const Action &)
{
    EventEffects::RemoveBattlesAhead();
    Say(L::S("TEXT_EVENT_CAN_AVOID_ENEMIES"), "0FF");
}

void AddCorpse(const Action &action)
{
    for (int i = 0; i < action.Value(); ++i) Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE, 0);
    Say(L::S("TEXT_EVENT_ADD_CORPSES"), "0FF");
}

void AddEvent(const Action &action)
{
    const auto event = StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    event->Body = action.MID();
    Chara().CurrentRoom->InsertEvent(event);
}

const ExMasterData *RowOf(const Action &action) { return RequiredRow(action.ThisMaster(), "row " + action.MID()); }

void AddBattle(const Action &action)
{
    const ExMasterData *enemy = RowOf(action);
    Chara().CurrentRoom->InsertEvent(Run::ROOM_TYPE_BATTLE_BY_MASTER, 0);
    Chara().SetCurrentEnemyBattlerNormal(enemy, action.Value());
    Chara().AfterSetEnemyBattleInit();
    UserData::SaveData();
}

void InsertEventOfType(const Action &action) { Chara().CurrentRoom->InsertEvent(action.Type(), 0); }
void RandomLegendary(const Action &) { Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE_LEGEND, 0); }
void ClassicEvent(const Action &) { Chara().CurrentRoom->InsertEvent(Run::ROOM_TYPE_CLASSIC, 0); }

// ---- currencies

void SayAmount(const char *sign, double amount, const char *currency, const char *color)
{
    Say(L::Amount(sign + Text(amount), L::S(currency)), color);
}

void GainFoD(const Action &a)
{
    UserData::GainFoD(a.Value(), Source);
    SayAmount("+", a.Value(), "WORD_FOD", "0FF");
}
void PayFoD(const Action &a)
{
    UserData::UseFoD(a.Value(), Source);
    SayAmount("-", a.Value(), "WORD_FOD", "F00");
}
void GoldShard(const Action &a)
{
    UserData::GainGoldShard(a.Value(), Source);
    SayAmount("+", a.Value(), "WORD_GOLD_SHARD", "FB0");
}
void PayGS(const Action &a)
{
    UserData::UseGoldenShard(a.Value(), Source);
    SayAmount("-", a.Value(), "WORD_GOLD_SHARD", "F00");
}
void DarkStudy(const Action &a)
{
    UserData::GainDarkStudy(a.Value(), Source);
    SayAmount("+", a.Value(), "NM-DarkStudy", "FB0");
}

void PaySS(const Action &action)
{
    UserData::UseSoulstone(action.Value(), Source);
    UserData::OnHeaderChange.Invoke();
    SayAmount("-", action.Value(), "WORD_SOULSTONE", "F00");
}

// Players who have found little so far may find ten times as much, again and again.
void Soulstone(const Action &action)
{
    double value = action.Value();
    const double found = UserData::ThisData()->Soulstone.gain;
    if (found < 10'000)
        while (value < 1000 && (10'000 - found) * 0.25 > N::Dice(0, 10'000)) value *= 10;
    const double gained = Chara().GainSoulstoneByThisChara(Chara().GainedStone(N::Round(value)));
    SayAmount("+", gained, "WORD_SOULSTONE", "0FF");
}

// ---- things to own

void TakeAmulet(const ExMasterData *amulet)
{
    Chara().RemoveRecentEvent();
    Chara().LastMessage = L::S("TEXT_GAINED_AMULET_BODY", amulet->DispName());
    if (!EventEffects::GrantAmulet(*amulet)) Chara().LastMessage += " " + L::S("TEXT_GAINED_SAME", amulet->SellPrice());
}
void RandomAmulet(const Action &) { TakeAmulet(RequiredRow(Chara().PickupRandomNewAmulet(), "amulet to find")); }
void OneAmulet(const Action &action) { TakeAmulet(RowOf(action)); }

void TakeContract(const ExMasterData *contract)
{
    Chara().LastMessage = L::S("TEXT_GAINED_FOOD_BODY", contract->DispName());
    EventEffects::GrantContract(*contract);
}
void RandomFood(const Action &) { TakeContract(RequiredRow(Chara().PickupRandomNewRecipe(), "contract to find")); }
void OneFood(const Action &action) { TakeContract(RowOf(action)); }

void JobSkin(const Action &action)
{
    const ExMasterData *skin = RowOf(action);
    UserData::GainNewSkin(skin);
    Say(L::S("WORD_SKIN") + " +" + L::S("WORD_SKIN") + " \"" + skin->DispName() + "\"", "0FF");
}

void AddJob(const Action &action)
{
    const ExMasterData *job = RowOf(action);
    UserData::AddNewJob(job->ID);
    Say(L::S("WORD_JOB") + " +" + job->DispName(), "FB0");
}

void RandLabParts(const Action &action)
{
    const ExMasterData *row = EventEffects::DrawLabPart(action.Value() != 0);
    const auto part = StoredLabPartsData::Made(*row->StateFromThis());
    UserData::AddNewLabParts(part);
    TownNewLabManager::NeedSort = true;
    UserData::AddAdventureLog({"LAB_PARTS", part->VisualStateName()});
    UserData::SaveData();
    Chara().LastLabParts = std::make_shared<MasterID>(row->ID);
    Say(L::S("WORD_LAB_PARTS") + " + " + part->VisualStateName(), "0F0");
}

// Sells the part found last in this room.
void Salvage(const Action &)
{
    const auto last = std::exchange(Chara().LastLabParts, nullptr);
    const ExMasterData *row = last ? last->ThisMaster() : nullptr;
    if (!row) return;
    const auto &parts = UserData::ThisData()->PossLabParts;
    const auto same = std::find_if(parts.begin(), parts.end(), [row](const auto &part) {
        return part->ParamKey == row->ParamKey() && part->value == row->DefaultValue() && !part->Star;
    });
    if (same == parts.end()) return;
    UserData::LostLabParts(std::shared_ptr(*same));
    TownNewLabManager::NeedSort = true;
    UserData::GainFoD(row->SellPrice(), Source);
    UserData::AddMissionsValue("SalvageParts", 1);
    UserData::OnHeaderChange.Invoke();
}

// ---- counters, keys, quests

void FreeVal(const Action &a)
{
    a.Is("Value") ? UserData::AddFreeValue(a.MID(), a.Value(), false)
                  : UserData::ReduceFreeValue(a.MID(), -a.Value(), false);
}
void SetFreeVal(const Action &a) { UserData::SetFreeValue(a.MID(), a.Value()); }
void CFreeVal(const Action &a)
{
    a.Is("Value") ? Chara().FreeVals.Gain(a.MID(), a.Value()) : Chara().FreeVals.Lose(a.MID(), -a.Value());
}
void SetCFreeVal(const Action &a) { Chara().FreeVals.Set(a.MID(), a.Value()); }
void StrKey(const Action &a) { UserData::SetStrKey(a.MID(), a.Is("Value")); }
void CStrKey(const Action &a) { Chara().FreeKeys.Set(a.MID(), a.Is("Value")); }
void PlaySE(const Action &a) { AudioManager::PlaySE(a.MID()); }

void AddFreeVal(const Action &action)
{
    UserData::AddFreeValue(action.MID(), action.Value(), false);
    const ExMasterData *currency = MasterQuery::GetFreeCurrencyByKey(action.MID());
    if (!currency) return;
    UserData::AddMissionsValue("GainedFreeVal-" + currency->ID, action.Value());
    Say("+" + Text(action.Value()) + ' ' + currency->DispName(), "0FF");
}

void TakeQuest(const ExMasterData *quest)
{
    if (!quest || Chara().SubMissions.Values.contains(quest->ID)) return;
    Chara().AddSubMissions(quest);
    Say(L::S("WD-SubQuest") + " " + quest->GetMissionDesc(), "0F0");
}
void AddSubQuest(const Action &action) { TakeQuest(action.ThisMaster()); }
void AddRandSubQuest(const Action &) { TakeQuest(MasterQuery::GetRandomSubQuest(&Chara().SubMissions)); }

const QHash<QString, void (*)(const Action &)> &Actions()
{
    // clang-format off
    static const QHash<QString, void (*)(const Action &)> actions = {
        {"Damage", Damage}, {"HealHP", HealHP}, {"GainShield", GainShield}, {"Poison", Poison}, {"Acid", Acid},
        {"SlowCD", SlowCD}, {"AllSlowCD", SlowCD}, {"Trap", Trap}, {"GainParam", GainParam}, {"RemoveParam", RemoveParam},
        {"CureAll", CureAll}, {"GainJobPassive", GainJobPassive}, {"GainLegendPassive", GainLegendPassive}, {"RemoveEquip", RemoveEquip},
        {"AddEnemy", AddEnemy}, {"RemoveEnemy", RemoveEnemy}, {"AddCorpse", AddCorpse}, {"AddEvent", AddEvent}, {"AddBattle", AddBattle},
        {"Forge", InsertEventOfType}, {"Refine", InsertEventOfType}, {"LearnSkill", InsertEventOfType}, {"SkillMod", InsertEventOfType},
        {"RandomLegendary", RandomLegendary}, {"ClassicEvent", ClassicEvent},
        {"FoD", GainFoD}, {"PayFoD", PayFoD}, {"GoldShard", GoldShard}, {"PayGS", PayGS}, {"DarkStudy", DarkStudy}, {"PaySS", PaySS},
        {"Soulstone", Soulstone},
        {"RandomAmulet", RandomAmulet}, {"OneAmulet", OneAmulet}, {"RandomFood", RandomFood}, {"OneFood", OneFood}, {"JobSkin", JobSkin},
        {"AddJob", AddJob}, {"RandLabParts", RandLabParts}, {"Salvage", Salvage},
        {"FreeVal", FreeVal}, {"SetFreeVal", SetFreeVal}, {"AddFreeVal", AddFreeVal}, {"CFreeVal", CFreeVal}, {"SetCFreeVal", SetCFreeVal},
        {"StrKey", StrKey}, {"CStrKey", CStrKey}, {"AddSubQuest", AddSubQuest}, {"AddRandSubQuest", AddRandSubQuest}, {"PlaySE", PlaySE},
    };
    // clang-format on
    return actions;
}

}

void RunEventSceneAction(const EventSceneActionData &action)
{
    QStringList members;
    for (const auto &[key, text] : action) members.append(key + "=" + text);
    DebugHelper::L("this action = " + members.join(", "));
    Player().SetStackedActionCleared();  // neither the way here nor an earlier action holds this one back
    if (const auto act = Actions().value(action.Type())) act(action);
}
