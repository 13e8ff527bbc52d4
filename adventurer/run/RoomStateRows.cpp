#include "RoomStateRows.h"
#include "L.h"
#include "RowsByOrder.h"

namespace {

struct State {
    State() = default;
    explicit State(ExMasterData *row) : Row(row), Key(row->ParamKey()) {}
    ExMasterData *Row = nullptr;
    RoomKey Key;
};

State Find(int number)
{
    static RowsByOrder<State> states("roomstate");
    return number > 0 ? states.Find(number) : State();
}

}

ExMasterData *RoomStateRows::Row(int number) { return Find(number).Row; }
RoomKey RoomStateRows::Key(int number) { return Find(number).Key; }

QString RoomStateRows::Desc(const ExMasterData &state)
{
    const int ofEnemy = state.ParamKey() == "RoomTrial" ? 2 : 1;  // who is worth twice as much there
    const double more = state.ScoreRate() * ofEnemy - 100;
    if (more == 0) return state.DispDesc();
    return state.DispDesc() + '\n' + L::S("DC-Room-Score", (more > 0 ? "+" : "") + TextFormat::Number(more));
}
