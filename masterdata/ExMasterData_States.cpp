/*
 * Builds StoredStateData objects from the effect lists in a row's cells. The public list methods
 * choose a column and a name for the error, and StatesIn splits the cell, looks up each effect by
 * its key and has StateOf fill in the state. One unknown key or bad number throws, so a caller
 * gets the whole list or none of it. StateFromThis goes its own way, with the row's own key and
 * default value.
 */
#include "ExMasterData.h"
#include "MasterIsNullException.h"
#include "MasterQuery.h"
#include "StoredStateData.h"
#include "TextFormat.h"

// Takes a reference, so the caller must have ruled out a missing effect first. Each call makes a
// new object, and changing one state leaves the others alone.
static std::shared_ptr<StoredStateData> StateOf(const ExMasterData &effect, double value)
{
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect.ID;
    state->ParamKey = effect.ParamKey();
    state->value = value;
    return state;
}

// The states of a list cell, ["STR,10","MaxHP,30"]; who asks is named in the error.
static StateList StatesIn(const ExMasterData &row, const MasterColumn &column, const char *asker)
{
    StateList states;
    // "STR,10" comes as the pieces STR and 10: the first is the key, the last the value. An entry
    // of a single piece would serve as both, and then fails unless its key reads as a number.
    for (const QStringList &pieces : row.JsonStringArrayList(column)) {
        const ExMasterData *effect = MasterQuery::GetParamByKey(pieces.first());
        if (!effect)
            throw MasterIsNullException(QString("%1 failed to find effect! key=%2").arg(asker, pieces.first()));
        double value = 0;
        if (!TextFormat::ParseNumber(pieces.last(), value, true))
            throw FormatError((row.ID + ": the state " + pieces.join(',') + " needs a number").toStdString());
        states.append(StateOf(*effect, value));
    }
    return states;
}

StateList ExMasterData::EquipStateIn(int slot) const
{
    // The order is the meaning of slot: 0 weapon, 1 armor, 2 misc, 3 secret. MiscStateIn relies on
    // it by passing 2.
    static const MasterColumn columns[] = {"WeaponState", "ArmorState", "MiscState", "SecretState"};
    // A slot outside 0..3 gives an empty list, not an error.
    return slot >= 0 && slot <= 3 ? StatesIn(*this, columns[slot], "EquipStateIn") : StateList();
}

StateList ExMasterData::MiscStateIn() const { return EquipStateIn(2); }
// Reads the same column as MiscStateIn; only the name in the error differs.
StateList ExMasterData::EnemyStateIn() const { return StatesIn(*this, "MiscState", "EnemyStateIn"); }
StateList ExMasterData::FoodStateIn() const { return StatesIn(*this, "FoodState", "FoodStateIn"); }
StateList ExMasterData::SecretStateIn() const { return StatesIn(*this, "SecretState", "SecretStateIn"); }

std::shared_ptr<StoredStateData> ExMasterData::StateFromThis() const
{
    auto state = std::make_shared<StoredStateData>();
    // A missing effect is allowed here: the state then keeps its ParamKey but has an empty
    // EffectID, where StatesIn would throw.
    const ExMasterData *effect = MasterQuery::GetParamByKey(ParamKey());
    state->ParamKey = ParamKey();
    state->EffectID = effect ? effect->ID : "";
    state->value = DefaultValue();
    return state;
}
