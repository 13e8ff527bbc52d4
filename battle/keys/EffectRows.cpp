#include "EffectRows.h"
#include "Masters.h"
#include <unordered_map>

namespace {

struct Index {
    std::vector<EffectRow> Rows;
    QHash<QString, const EffectRow *> ByID;
    std::unordered_map<quint64, const EffectRow *> ByKey;

    Index()
    {
        const MasterRows effects = Masters::GetAll("effect");
        Rows.reserve(effects.size());
        for (ExMasterData *effect : effects) {
            Rows.push_back(
                {effect, effect->ParamKey(), double(effect->MaxValue()), effect->Order(), effect->IsVisible()});
            ByID.insert(effect->ID, &Rows.back());
            ByKey.emplace(Rows.back().Key.Hash(), &Rows.back());
        }
    }
};

const Index &Current()
{
    static std::unique_ptr<Index> index;
    static int madeOf = -1;
    if (!index || madeOf != Masters::Loading()) {
        index = std::make_unique<Index>();
        madeOf = Masters::Loading();
    }
    return *index;
}

}

const EffectRow *EffectRows::ByID(const QString &effectID) { return Current().ByID.value(effectID); }

const EffectRow *EffectRows::ByKey(ParamKey key)
{
    const Index &index = Current();
    const auto found = index.ByKey.find(key.Hash());
    return found == index.ByKey.end() ? nullptr : found->second;
}

ExMasterData *EffectRows::Row(ParamKey key)
{
    const EffectRow *row = ByKey(key);
    return row ? row->Master : nullptr;
}

int EffectRows::LevelPower0(ParamKey key) { return Row(key) ? Row(key)->LevelPower0() : 0; }
int EffectRows::LevelPower1(ParamKey key) { return Row(key) ? Row(key)->LevelPower1() : 0; }
int EffectRows::LevelPower2(ParamKey key) { return Row(key) ? Row(key)->LevelPower2() : 0; }
QString EffectRows::Name(ParamKey key) { return Row(key) ? Row(key)->DispName() : QString(""); }
