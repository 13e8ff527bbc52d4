#include "GridParamRowManager.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PossItems.h"

namespace {

std::shared_ptr<RowParamData> Row(const QString &body, const QString &name = "", const QString &desc = "")
{
    auto row = std::make_shared<RowParamData>();
    row->Body = body;
    row->Name = name;
    row->Desc = desc;
    return row;
}

QString Sign(RowParamData::Change mark)
{
    switch (mark) {
    case RowParamData::Same: return "/ ";
    case RowParamData::Better: return L::CL("+ ", "0F0");
    case RowParamData::Worse: return L::CL("- ", "F00");
    case RowParamData::Gained: return L::CL("+ ", "0FF");
    case RowParamData::Lost: return L::CL("- ", "F0F");
    default: return "";
    }
}

std::shared_ptr<RowParamData> Row(const StoredStateData &state, RowParamData::Change mark = RowParamData::Uncompared)
{
    const ExMasterData *effect = state.ThisEffect();
    const QString words = effect ? state.VisualStateName() : state.EffectID;
    const auto row =
        effect ? Row(Sign(mark) + words, effect->DispName(), state.StateDetail()) : Row(Sign(mark) + words);
    row->Mark = mark;
    row->Words = words;
    row->Key = state.ParamKey;
    if (effect) row->Icon = effect->DispImage();
    return row;
}

// An item may hold a state more than once: this one has their sum. None when it holds none.
StateRecord HeldBy(const StoredEquipData &item, const QString &key)
{
    StateRecord held;
    for (const StateRecord &state : item.States) {
        if (state->ParamKey != key) continue;
        if (held) held->value += state->value;
        else held = state->CopyThis();
    }
    return held;
}

// What a state is worth after the exchange, against before.
RowParamData::Change Mark(const StoredStateData &after, const StoredStateData &before)
{
    const int now = N::Int(after.value), then = N::Int(before.value);
    return now > then ? RowParamData::Better : now < then ? RowParamData::Worse : RowParamData::Same;
}

}

void GridParamRowManager::SetListForItem(
    const StoredEquipData &item, const StoredEquipData *previous, const StoredEquipData *next)
{
    const StoredEquipData *other = previous ? previous : next;
    const auto markOf = [&](const StoredStateData &mine) {
        if (!other) return RowParamData::Uncompared;
        const StateRecord theirs = HeldBy(*other, mine.ParamKey);
        if (previous) return theirs ? Mark(mine, *theirs) : RowParamData::Gained;
        return theirs ? Mark(*theirs, mine) : RowParamData::Lost;
    };
    RowList<RowParamData> rows;
    for (const StateRecord &state : item.States) {
        const StateRecord sum = HeldBy(item, state->ParamKey);
        const auto row = Row(*state, markOf(*sum));
        if (other) {
            const auto total = Row(*sum);
            const bool isFirst = std::ranges::find(rows, state->ParamKey, &RowParamData::Key) == rows.end();
            row->Words = isFirst ? total->Words : "";
            row->Desc = total->Desc;
        }
        rows.append(row);
    }

    const ExMasterData *legend = item.IsLegend ? Masters::GetByID(item.ParentID) : nullptr;
    if (legend) rows.append(Row(L::CL(legend->DispName(), "FB0"), legend->DispName(), legend->DispDesc()));
    else if (!item.ByName.isEmpty()) rows.append(Row(L::CL(item.ByName, "FB0")));
    SetData(rows);
}

void GridParamRowManager::SetListForCurse(const PossItems &curses)
{
    RowList<RowParamData> rows;
    for (const auto &[key, amount] : curses) {
        if (amount.Current() <= 0) continue;
        const ExMasterData *curse = Masters::GetOneByKey("spreadcurse", "ParamKey", key);
        if (!curse) continue;
        const QString count = amount.Current() > 1 ? " x" + TextFormat::Number(amount.Current()) : "";
        rows.append(Row(curse->DispName() + count, curse->DispName(), curse->DispDesc()));
    }
    SetData(rows);
}

void GridParamRowManager::SetRawList(
    const Records<StoredStateData> &states, const QString &extra, RowList<RowParamData> rows)
{
    for (const StateRecord &state : states) rows.append(Row(*state));
    if (!extra.isEmpty()) rows.append(Row(extra, extra));
    SetData(rows);
}
