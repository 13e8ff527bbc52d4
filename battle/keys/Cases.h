#pragma once
#include <QtGlobal>
#include <initializer_list>
#include <unordered_map>

// A table of cases: one small function a row, found by its key.
//
//   static const Cases<SkillModKey, int (*)(int)> byMod{
//       {"Triple", [](int cooldown) { return cooldown + 25; }},
//       {"Double", [](int cooldown) { return cooldown * 2; }},
//   };
//   if (const auto change = byMod.Find(mod)) cooldown = change(cooldown);
//
// Where the order of the cases is part of the rule, an array of rows is walked from the first to the last instead.
template<class Key, class Function> class Cases {
public:
    struct Row {
        Key Name;
        Function Do;
    };
    Cases(std::initializer_list<Row> list)
    {
        for (const Row &row : list) rows.emplace(row.Name.Hash(), row.Do);
    }

    Function Find(Key key) const  // none for a key without a row
    {
        const auto found = rows.find(key.Hash());
        return found == rows.end() ? Function{} : found->second;
    }

private:
    std::unordered_map<quint64, Function> rows;
};
