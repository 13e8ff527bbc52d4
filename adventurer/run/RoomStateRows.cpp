#include "RoomStateRows.h"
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
