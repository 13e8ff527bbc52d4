/*
 * Gives every column name a number and lets each table layout find a cell by that number instead
 * of by text. All MasterColumn objects and layouts share one registry, so the same name has the
 * same number in every table. Numbers are handed out in the order in which names are first asked
 * for, so they hold for this run only and must not be stored.
 */
#include "MasterColumn.h"
#include <string>
#include <unordered_map>

namespace {

// is_transparent lets find() take a string_view directly, without building a std::string for each
// lookup.
struct NameHash {
    using is_transparent = void;
    size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};

// Every column name that was ever asked for.
struct Registry {
    std::unordered_map<std::string, int, NameHash, std::equal_to<>> Numbers;
    // A name's number is its position here, so entries must never be removed or reordered.
    QStringList Names;

    int NumberOf(std::string_view name)
    {
        const auto found = Numbers.find(name);
        if (found != Numbers.end()) return found->second;
        Names.append(QString::fromUtf8(name.data(), qsizetype(name.size())));
        return Numbers.emplace(name, int(Names.size()) - 1).first->second;
    }
};

Registry &Known()
{
    // Made at the first call, so static columns in other files can register during startup,
    // whatever the order of initialization.
    static Registry registry;
    return registry;
}

}

MasterColumn::MasterColumn(const char *name) : Index(Known().NumberOf(name)) {}
MasterColumn::MasterColumn(const QString &name) : Index(Known().NumberOf(name.toStdString())) {}
QString MasterColumn::Name() const { return Known().Names[Index]; }

MasterLayout::MasterLayout(const QStringList &names)
{
    for (const QString &name : names) Add(name);
}

int MasterLayout::Add(const QString &name)
{
    const int number = MasterColumn(name).Index;
    // Numbers count the columns of all tables, so a layout has gaps; -1 marks those that this
    // table lacks.
    if (number >= int(places.size())) places.resize(number + 1, -1);
    names.append(name);
    // For the names ID, Type, ID the place of ID ends as 2, while names keeps all three entries
    // and so stays in step with the cells.
    return places[number] = int(names.size()) - 1;
}
