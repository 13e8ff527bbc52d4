/*
 * Picks states, skills, camp items, consumables, amulets and contracts. Most questions hand a test
 * to Masters, which runs it over the table, and the random ones also pass true as the last
 * argument. The actions and calculations of effects and skill changes are asked for by key instead
 * and come from indexes shared by the functions here. A random pick that finds nothing gives null,
 * except GetRandomSkillPickup, which throws.
 */
#include "BrackwellCommonException.h"
#include "MasterIndex.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"

using Row = ExMasterData;

static ExMasterData *FirstOf(const MasterRows &rows) { return rows.isEmpty() ? nullptr : rows.first(); }

// ---- states

ExMasterData *MasterQuery::GetParamByKey(const QString &key)
{
    static MasterIndex effects("effect", "ParamKey");
    return effects.First(key);
}

// Three kinds of slots may carry the state: the item's own and two drawn ones.
static QList<int> SlotCategories(int slot)
{
    // Each draw is 0 to 2 and may repeat the item's own slot or the other draw. Slot 0 with draws
    // 2 and 2 leaves just the kinds 0 and 2.
    const int second = N::Dice(0, 3), third = N::Dice(0, 3);
    return {slot, second, third};
}

ExMasterData *MasterQuery::RandomItemEffect(int rarity, const QList<int> &categories, int slot)
{
    // Drawn once before the search, so that all rows are held against the same slots. Drawing
    // inside the test would give each row other chances.
    const QList<int> positions = SlotCategories(slot);
    const auto ofRarity = [&](const Row *row) {
        return row->UseInEquip() && row->Rarity() == rarity && row->AllowPop();
    };
    const auto fits = [&](const Row *row) {
        return ofRarity(row) && categories.contains(row->JobCategory()) && positions.contains(row->PosCategory());
    };
    ExMasterData *found = Masters::GetOneByCond("effect", fits, true);
    // The second search lets go of category and slot but keeps the rarity, so null means that no
    // state of this rarity can be drawn.
    return found ? found : Masters::GetOneByCond("effect", ofRarity, true);
}

ExMasterData *MasterQuery::RandomItemEffect(int rarity, int slot)
{
    const QList<int> positions = SlotCategories(slot);
    const auto drawn = [](const Row *row) { return row->UseInEquip() && row->AllowPop(); };
    const auto fits = [&](const Row *row) {
        return drawn(row) && row->Rarity() == rarity && positions.contains(row->PosCategory());
    };
    ExMasterData *found = Masters::GetOneByCond("effect", fits, true);
    // Here the second search lets go of the rarity as well as the slot: a request for rarity 4 may
    // return a state of rarity 1. Callers that need the exact rarity must check the row.
    return found ? found : Masters::GetOneByCond("effect", drawn, true);
}

// HasTag finds the text anywhere in the cell, so a new tag that contains one of these names would
// join the draw too.
static ExMasterData *RandomTagged(const QString &table, const QString &tag)
{
    return Masters::GetOneByCond(
        table, [&](const Row *row) { return row->HasTag(tag); }, true);
}

ExMasterData *MasterQuery::GetRandomJobPassive() { return RandomTagged("effect", "JobPassive"); }
ExMasterData *MasterQuery::GetRandomLegendaryPassive() { return RandomTagged("effect", "RandLegend"); }

// What rows do at a moment: by the effect or skill change they belong to, and by the moment.
static MasterIndex actionsOf("efact", "ParentID"), calcersOf("efcalcer", "ParentID");
// The same tables are indexed a second time by another column, because an index answers for one
// column only.
static MasterIndex actions("efact", "Type"), calcers("efcalcer", "Type"), modActions("skmodact", "Type"),
    modCalcers("skmcalc", "Type");

// The effect is read without a check and must not be null. The list is returned by value, so it
// stays valid when the index is made again.
MasterRows MasterQuery::GetEffectAction(const ExMasterData *effect) { return actionsOf.Rows(effect->ID); }
MasterRows MasterQuery::GetEffectCalcer(const ExMasterData *effect) { return calcersOf.Rows(effect->ID); }
// The reference points into the index, or to its empty list for an unknown moment. Making the
// index again clears the stored lists, so callers shouldn't keep the reference across a reload of
// the tables.
const MasterRows &MasterQuery::GetEffectActionByActionTiming(const QString &timing) { return actions.Rows(timing); }
const MasterRows &MasterQuery::GetEffectCalcerByCalcPlace(const QString &place) { return calcers.Rows(place); }
const MasterRows &MasterQuery::GetSkillModActionByActionTiming(const QString &timing)
{
    return modActions.Rows(timing);
}
const MasterRows &MasterQuery::GetSkillModCalcerByCalcPlace(const QString &place) { return modCalcers.Rows(place); }

// ---- skills, camp items, consumables

MasterRows MasterQuery::GetRandomSkillsPickup(int rarity, const QList<int> &categories)
{
    return Masters::GetByCond(
        "skill",
        [&](const Row *row) {
            // Rarity is compared as it stands; -1 means any only in the two consumable lists
            // below.
            return row->Rarity() == rarity && row->HasTag("learn") && categories.contains(row->JobCategory());
        },
        true);
}

ExMasterData *MasterQuery::GetRandomSkillPickup(int rarity, const QList<int> &categories)
{
    // The list is already in random order, so taking its first row is the draw.
    if (ExMasterData *skill = FirstOf(GetRandomSkillsPickup(rarity, categories))) return skill;
    throw BrackwellCommonException("MQ.GetRandomSkillPickup could not find record! rarity=" + QString::number(rarity)
                                   + " category=" + QString::fromUtf8(Json::Write(categories)));
}

ExMasterData *MasterQuery::GetRandomCampItemPickup(int rarity)
{
    return Masters::GetOneByCond(
        "skill", [&](const Row *row) { return row->Rarity() == rarity && row->CampItem(); }, true);
}

ExMasterData *MasterQuery::GetRandomAmuletSkillPickup(int rarity)
{
    return Masters::GetOneByCond(
        "skill", [&](const Row *row) { return row->HasTag("adrop") && row->Rarity() == rarity; }, true);
}

MasterRows MasterQuery::GetDictSkillList() { return Masters::GetByCond("skill", &Row::OnDict); }
MasterRows MasterQuery::GetDictEnemyList() { return Masters::GetByCond("enemy", &Row::OnDict); }

MasterRows MasterQuery::GetAvailableConsumableList(int rarity)
{
    return Masters::GetByCond("skill", [&](const Row *row) {
        return (rarity == -1 || row->Rarity() == rarity) && row->HasTag("bcons") && row->IsActiveNow();
    });
}

MasterRows MasterQuery::GetRandomConsumableList(int rarity)
{
    return Masters::GetByCond("skill", [&](const Row *row) {
        return (rarity == -1 || row->Rarity() == rarity) && row->OnceOnly() && row->UseForUser() && row->IsActiveNow();
    });
}

// ---- amulets and contracts

template<class Fits> static MasterRows Amulets(const QStringList *owned, const Fits &fits)
{
    // The owned list is looked at only for rows that fit. With a null pointer nothing is left out.
    return Masters::GetByCond(
        "skill", [&](const Row *row) { return fits(row) && !(owned && owned->contains(row->ID)); });
}

MasterRows MasterQuery::GetSkillForAmuletList() { return Masters::GetByCond("skill", &Row::ForAmulet); }

MasterRows MasterQuery::GetPopableAmuletList(const QStringList *owned)
{
    return Amulets(owned, [](const Row *row) { return row->ForAmulet() && row->ForLearn(); });
}

MasterRows MasterQuery::GetRandomBoxAmuletList(const QStringList *owned)
{
    return Amulets(owned, [](const Row *row) { return row->HasTag("abox"); });
}

MasterRows MasterQuery::GetRandomDropAmuletList(const QStringList *owned)
{
    return Amulets(owned, [](const Row *row) { return row->HasTag("adrop"); });
}

MasterRows MasterQuery::GetRandomDropContractList() { return GetTags("food", "fdrop"); }
MasterRows MasterQuery::GetRandomBoxContractList() { return GetTags("food", "fbox"); }
