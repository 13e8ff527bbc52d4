#pragma once
#include <QHash>
#include <QString>
#include <tsl/ordered_map.h>
#include <vector>

// A map by text that keeps the order in which keys came, as saved records need it. References to its values hold until
// the next insertion.
template<class Value> using OrderedMap = tsl::ordered_map<QString, Value, std::hash<QString>, std::equal_to<QString>,
    std::allocator<std::pair<QString, Value>>, std::vector<std::pair<QString, Value>>>;
