/*
 * Turns the packed record of another player into an adventurer this game can show and fight. The
 * record is read as a claim, and a new object is filled from it field by field. Grants holds the
 * most each state may be worth by the loaded tables; Known sorts out the states, Item and Temper
 * hold the worn items to those limits, and Anew puts the fighter together. Lists that are too long
 * or hold unknown entries are shortened, while claims that can't be true throw, and
 * OfAnotherPlayer turns that into a warning and nullptr.
 */
#include "BMS.h"
#include "EffectRows.h"
#include "Masters.h"
#include "RankingService.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "Stranger.h"
#include "m_union.h"
#include <QDebug>

// Adventurers of other players. Their records may come from another version of the game, or be made by hand. So whoever
// is met is made anew, of what the game's own rules can give an adventurer of that level, with room to spare.

namespace {

constexpr qsizetype MostBytes = 64 << 10;  // some three times an adventurer with a long run behind it
// Longer lists are cut to these sizes; they are no reason to refuse the adventurer.
constexpr int MostStatesOfItem = 8, MostPassives = 100, MostSkills = 10;

// What the rows of the tables grant, by the state's key: the most that one of them does.
class Grants {
public:
    // Collecting the limits walks through whole tables, so the result is kept until
    // Masters::Loading() gives another number. A rebuild destroys the old object, so don't hold
    // the reference across a reload of the tables.
    static const Grants &Now()  // of the tables that are loaded
    {
        static std::unique_ptr<Grants> grants;
        static int loading = -1;
        if (loading != Masters::Loading()) grants = std::make_unique<Grants>();
        loading = Masters::Loading();
        return *grants;
    }

    // The item limits must be complete before the jail's values are worked out, because those
    // start from inItems. Reading with [] also adds a missing key with 0, after which Know accepts
    // that key.
    Grants()
    {
        for (const ExMasterData *job : Masters::GetAll("job")) {
            for (int slot = 0; slot < 3; ++slot) Note(inItems, job->EquipStateIn(slot));
            Note(lasting, job->SecretStateIn());
        }
        for (const ExMasterData *arm : Masters::GetAll("legendarm")) Note(inItems, arm->MiscStateIn());
        for (const ExMasterData *enemy : Masters::GetAll("enemy")) Note(inItems, enemy->SecretStateIn());
        for (const ExMasterData *contract : Masters::GetAll("food")) Note(lasting, contract->FoodStateIn());
        for (const ExMasterData *part : Masters::GetAll("lab")) Note(lasting, {part->StateFromThis()});
        const GameVariables &values = Masters::Values;
        // These keys are set to 1, whatever a row may have noted for them before.
        for (const QString &quality :
            {values.ParamKeyForHighQuality1, values.ParamKeyForHighQuality2, values.ParamKeyForHighQuality3})
            inItems.insert(quality, 1);
        // The prisoners' power and toughness, as they leave the jail.
        const double toughness = 6 * (inItems["MaxHP"] + values.JailMaxToughBase);
        lasting["IncPowerPLv"] = std::max(lasting["IncPowerPLv"], inItems["STR"] + values.JailMaxPowerBase);
        for (const char *key : {"MaxHPPLv", "ShieldPLv"}) lasting[key] = std::max(lasting[key], toughness);
    }

    // Of one item: the luckiest find is a legendary one, or forged.
    double InItem(const ExMasterData &effect, int level, const Records<StoredStateData> &item) const
    {
        double value = effect.DefaultValue();
        if (effect.LevelRelated()) {
            // A find may be above the adventurer's own level: at level 10 the larger of 14 and 15
            // counts, so 15, while at level 100 it is 140. The item's states then shift that
            // level, and a fifth is added on top.
            const int found =
                StoredCharaData::StateCalcedItemLevel(int(std::max(level * 1.4f, level + 5.f)), item, false);
            value = StoredBattlerData::LevelRatedValue(value, int(found * 1.2f), 1);
        }
        if (effect.RarityRelated()) value *= 5;
        return std::max({value, inItems.value(effect.ParamKey()), 1.0});
    }

    // For a whole run: from the job, a contract, parts and events, or from corpses that were combined.
    double Lasting(const ExMasterData &effect) const
    {
        // The largest of the four sources counts, times three. A rarity-related effect with
        // default 4 gives 20; if no row grants more, the limit is 60. The 1.0 keeps the limit of
        // an effect with tiny values at 3 or above.
        const double found = effect.DefaultValue() * (effect.RarityRelated() ? 5 : 1);
        return 3 * std::max({found, inItems.value(effect.ParamKey()), lasting.value(effect.ParamKey()), 1.0});
    }

    // What is in no item and granted by no row only comes for some turns.
    bool Know(const ExMasterData &effect) const
    {
        return effect.Rarity() > 0 || inItems.contains(effect.ParamKey()) || lasting.contains(effect.ParamKey());
    }

private:
    // Keeps the largest value per ParamKey, not the sum. Empty entries are skipped.
    static void Note(QHash<QString, double> &most, const Records<StoredStateData> &states)
    {
        for (const StateRecord &state : states)
            if (state) most[state->ParamKey] = std::max(most[state->ParamKey], state->value);
    }
    // Both go by ParamKey. That a key is there at all has a meaning too, since Know asks for it,
    // so don't add keys just by looking them up.
    QHash<QString, double> inItems, lasting;
};

// Copies the states that exist in the tables, have a positive value and are known to Grants, up to
// the given number. The key comes from the table and not from the record, and turns or other
// fields of the claimed state are left behind.
Records<StoredStateData> Known(const Records<StoredStateData> &states, const Grants &grants, int most)
{
    Records<StoredStateData> known;
    for (const StateRecord &state : states) {
        // The reader gives the largest number there is for an infinite one.
        if (state && !(std::abs(state->value) < std::numeric_limits<double>::max()))
            throw std::runtime_error("A number is not finite.");
        const EffectRow *effect = state ? EffectRows::ByID(state->EffectID) : nullptr;
        if (!effect || state->value <= 0 || !grants.Know(*effect->Master) || known.size() == most) continue;
        const auto copy = std::make_shared<StoredStateData>();
        copy->EffectID = state->EffectID;
        copy->ParamKey = effect->Master->ParamKey();
        copy->value = state->value;
        known.append(copy);
    }
    return known;
}

// Needs a worn item that is not null, which Anew has checked. The slot is given by the position in
// the list, not by what the record says.
std::shared_ptr<StoredEquipData> Item(const StoredEquipData &worn, int slot, int level, const Grants &grants)
{
    const auto item = std::make_shared<StoredEquipData>();
    item->ThisPos = slot;
    item->DispImage = worn.DispImage.left(64);
    item->ByName = Stranger::Words(worn.ByName, 64);
    item->States = Known(worn.States, grants, MostStatesOfItem);
    // Twice the limit is still accepted: with a limit of 50, a value of 100 passes and 101 throws.
    // The item's own states go into InItem because they decide the level it is rated at.
    for (const StateRecord &state : std::as_const(item->States))
        if (state->value > 2 * grants.InItem(*state->ThisEffect(), level, item->States))
            throw std::runtime_error("An item is better than any of its level.");
    // An item counts as legendary when its parent is found and is a row of "legendarm"; otherwise
    // it stays an ordinary item without a parent.
    const ExMasterData *legend = worn.IsLegend ? Masters::GetByID(worn.ParentID) : nullptr;
    item->IsLegend = legend && legend->MasterType == "legendarm";
    if (item->IsLegend) item->ParentID = legend->ID;
    return item;
}

// Three items with the same states, all of them the luckiest finds, don't come together.
void Temper(const Records<StoredEquipData> &items, int level, const Grants &grants)
{
    // All sums are taken before any value changes, so each item is scaled by the same total,
    // whichever comes first.
    QHash<QString, double> sums;
    for (const auto &item : items)
        for (const StateRecord &state : std::as_const(item->States)) sums[state->EffectID] += state->value;
    for (const auto &item : items)
        for (const StateRecord &state : std::as_const(item->States)) {
            const double most = 1.75 * grants.InItem(*state->ThisEffect(), level, item->States);
            // Every item gives up the same share. With a limit of 100 for one item the most is
            // 175, so three values of 150, together 450, become 58 each.
            if (sums[state->EffectID] > most) state->value = std::floor(state->value * most / sums[state->EffectID]);
        }
}

// Builds the fighter in a fixed order: the level comes before the items, since it sets their
// limits, and the totals come after everything that adds to them. Throws unless there are exactly
// three items and none is null.
std::shared_ptr<StoredBattlerData> Anew(const StoredBattlerData &claimed)
{
    if (claimed.Equips.size() != 3 || claimed.Equips.contains(nullptr))
        throw std::runtime_error("The adventurer does not wear three items.");
    const Grants &grants = Grants::Now();
    const auto fighter = std::make_shared<StoredBattlerData>();
    fighter->Init(Stranger::Name(claimed.ByName), Stranger::Avatar(claimed.DispImage));
    fighter->SetLevel(std::clamp(claimed.Level(), 1, 10'000));
    const ExMasterData *job = claimed.ThisJob();
    // An unknown job, or an ID that belongs to another table, becomes the first job.
    if (!job || job->MasterType != "job") job = Masters::GetFirst("job");
    fighter->JobID = job->ID;
    fighter->KilledSound = job->SlainSound();
    fighter->GainFreeKeys(Run::BATTLER_NEW_STRANGER);
    if (BMS::Get<m_union>(claimed.ParentUnionID)) fighter->ParentUnionID = claimed.ParentUnionID;

    for (int slot = 0; slot < 3; ++slot)
        fighter->Equips.append(Item(*claimed.Equips[slot], slot, fighter->Level(), grants));
    Temper(fighter->Equips, fighter->Level(), grants);
    // A state from a contract that is too strong is lowered to its limit instead of throwing. Of
    // several with the same key the first one counts.
    for (const StateRecord &state : Known(claimed.FoodParamList, grants, MostPassives))
        if (fighter->FoodVal(state->Key()) == 0)
            fighter->AddFoodParam(state->Key(), std::min(state->value, grants.Lasting(*state->ThisEffect())));
    for (const auto &held : claimed.Skills) {
        const ExMasterData *row = held ? held->ThisSkill() : nullptr;
        if (!row || !row->OnDict() || fighter->Skills.size() == MostSkills) continue;  // or an enemy's
        const auto skill = std::make_shared<StoredUsingSkillData>();
        // A modifier that isn't in the tables is left off, but the skill stays.
        skill->Init(*fighter, row->ID, 0, held->ThisSkillMod() ? held->SkillModID : "",
            std::clamp(held->SkillLevelPlus, 0, 99));
        fighter->Skills.append(skill);
    }
    // HP is filled up from the maximum that results here; the HP the record claims is not used.
    fighter->SetEquipParamList();
    fighter->SetCurrentParamList();
    fighter->SetHP(fighter->MaxHP());
    return fighter;
}

// Anything outside the open range becomes 0 instead of the nearest bound, so a score of 1e15 or
// more counts as none. NaN fails both comparisons and gives 0 too.
double Finite(double number, double most) { return number > 0 && number < most ? number : 0; }

}

// Gives nullptr for a record that can't be used, so callers must test the result. A field that
// isn't copied here keeps its default; a new field must be added by hand, with a limit of its own.
std::shared_ptr<StoredCharaData> StoredCharaData::OfAnotherPlayer(const QString &packed)
{
    try {
        const auto claimed = Json::Read<std::shared_ptr<StoredCharaData>>(RankingService::Unpacked(packed, MostBytes));
        if (!claimed || !claimed->CharaBattler) throw std::runtime_error("It holds no adventurer.");
        const auto chara = std::make_shared<StoredCharaData>();
        chara->CharaBattler = Anew(*claimed->CharaBattler);
        const StoredBattlerData &fighter = *chara->CharaBattler;
        chara->OpenKey = claimed->OpenKey.left(64);
        chara->ParentUserID = claimed->ParentUserID.left(64);
        chara->ByName = fighter.ByName;
        chara->DispImage = fighter.DispImage;
        chara->JobID = fighter.JobID;
        chara->ParentUnionID = fighter.ParentUnionID;
        chara->LastMessage = Stranger::Words(claimed->LastMessage);
        chara->ThisDungeonTypes = claimed->ThisDungeonTypes;
        chara->CurrentFloor = std::clamp(claimed->CurrentFloor, 1, 100'000);
        chara->CurrentScore = Finite(claimed->CurrentScore, 1e15);
        // Of the enemy just the name is taken over; the ranking shows it as the slayer.
        if (claimed->CurrentEnemyBattler) {
            chara->CurrentEnemyBattler = std::make_shared<StoredBattlerData>();
            chara->CurrentEnemyBattler->ByName = Stranger::Name(claimed->CurrentEnemyBattler->ByName);
        }
        return chara;
    } catch (const std::runtime_error &failure) {
        qWarning("Can not open ranking data.\n%s", failure.what());
        return nullptr;
    }
}
