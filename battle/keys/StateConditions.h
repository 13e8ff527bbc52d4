#pragma once
#include "BattleKeys.h"
#include "Cases.h"
#include "ExMasterData.h"
#include "NumberEx.h"
#include "N.h"

using StateTest = TextKey<struct StateTestKind>;

// The conditions in a row's "StateCond" cell, on whoever they are asked of: elements "Test:argument,number". All must
// hold; they are tested in order up to the first that fails. A test that the table doesn't know holds.
template<class Owner> class StateConditions {
public:
    using Test = bool (*)(const Owner &, ParamKey argument, double number);
    StateConditions(std::initializer_list<typename Cases<StateTest, Test>::Row> rows) : tests(rows) {}

    bool Hold(const ExMasterData *row, const Owner &owner) const
    {
        static const MasterColumn column("StateCond");
        for (const QStringList &element : row->JsonStringArrayList(column)) {
            const QString &head = element.first();
            double number = 0;
            NumberEx::TrySafeDoubleParse(element.value(1), number);
            const Test test = tests.Find(head.section(':', 0, 0));
            if (test && !test(owner, head.section(':', -1), number)) return false;
        }
        return true;
    }

    static bool Dice(const Owner &, ParamKey, double number) { return N::Dice() >= number; }
    static bool NotDice(const Owner &, ParamKey, double number) { return N::Dice() < number; }

private:
    Cases<StateTest, Test> tests;
};
