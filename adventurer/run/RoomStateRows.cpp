#include "RoomStateRows.h"
#include "Masters.h"
#include <unordered_map>

namespace {

struct State { ExMasterData *Row = nullptr; RoomKey Key; };

State StateOf(int number)
{
    static std::unordered_map<int, State> states;
    static int madeOf = -1;
    if (madeOf != Masters::Loading()) {
        states.clear();
        for (ExMasterData *row : Masters::GetAll("roomstate")) states.try_emplace(int(row->Order()), State{row, row->ParamKey()});
        madeOf = Masters::Loading();
    }
    const auto found = number > 0 ? states.find(number) : states.end();
    return found == states.end() ? State{} : found->second;
}

}

ExMasterData *RoomStateRows::Row(int number) { return StateOf(number).Row; }
RoomKey RoomStateRows::Key(int number) { return StateOf(number).Key; }
