/*
 * Gives typed access to a row's cells beyond single values: rows named by ID, lists, rewards and
 * strengths by tier. IDs are resolved through Masters at each call. Lists from JsonStringList and
 * JsonStringArrayList are parsed once and kept in the row's cache, and JsonStrIntDictionary builds
 * on the first of them.
 */
#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "Json.h"
#include "Masters.h"
#include "NumberEx.h"

ExMasterData::ExMasterData() = default;
// Defined here because the unique_ptr member needs the complete type Parsed to delete it, and the
// header only declares that type.
ExMasterData::~ExMasterData() = default;

// ---- rows that this one names

ExMasterData *ExMasterData::EnableSpan() const
{
    // Built on the first call and shared by all rows.
    static const MasterColumn column("Enable");
    return Masters::GetByID(GetString(column));
}
ExMasterData *ExMasterData::VisibleSpan() const
{
    static const MasterColumn column("Visible");
    return Masters::GetByID(GetString(column));
}
ExMasterData *ExMasterData::ThisBossEnemy() const { return Masters::GetByID(BossID()); }
ExMasterData *ExMasterData::ThisParent() const { return Masters::GetByID(ParentID()); }
ExMasterData *ExMasterData::SteelSkill() const { return Masters::GetByID(SteelSkillID()); }
ExMasterData *ExMasterData::CaptureLegendArmItem() const { return Masters::GetByID(CaptureLegendArm()); }

MasterRows ExMasterData::SeparatedMasterIDs(const MasterColumn &key) const
{
    MasterRows rows;
    for (const QString &id : GetString(key).split(','))
        if (ExMasterData *row = Masters::GetByID(id)) rows.append(row);
    return rows;
}

MasterRows ExMasterData::SpecialEnemyInThisDungeon() const { return SeparatedMasterIDs("EnemyIDs"); }

MasterRows ExMasterData::PossSkillData() const
{
    MasterRows skills;
    // Missing rows stay in the list as null so that positions match the pieces of the cell, unlike
    // in SeparatedMasterIDs. Callers must expect null, even for an empty cell, which splits into
    // one empty piece.
    for (const QString &id : PossSkills().split(',')) skills.append(Masters::GetByID(id));
    return skills;
}

// ---- list cells

const QStringList &ExMasterData::JsonStringList(const MasterColumn &key) const
{
    auto &lists = Cache().Lists;
    const auto found = lists.find(key.Index);
    if (found != lists.end()) return found->second;
    const QString &cell = GetString(key);
    // The index operator stores an empty list, so the next call finds it in the cache.
    if (cell.isEmpty() || cell == "null") return lists[key.Index];
    if (!cell.trimmed().startsWith('[')) throw JsonError("no list: " + cell.toStdString());
    // The right side is evaluated first, so a failed read leaves no cache entry and the next call
    // raises again. The leading :: is needed because the method Json hides the outer name.
    return lists[key.Index] = ::Json::Read<QStringList>(cell.toUtf8());
}

const QList<QStringList> &ExMasterData::JsonStringArrayList(const MasterColumn &key) const
{
    auto &lists = Cache().SplitLists;
    const auto found = lists.find(key.Index);
    if (found != lists.end()) return found->second;
    QList<QStringList> elements;
    // Empty elements are dropped, so positions can differ from those in JsonStringList.
    for (const QString &element : JsonStringList(key))
        if (!element.isEmpty()) elements.append(element.split(','));
    return lists[key.Index] = elements;
}

QHash<QString, int> ExMasterData::JsonStrIntDictionary(const MasterColumn &key) const
{
    QHash<QString, int> dictionary;
    for (const QString &element : JsonStringList(key)) {
        const QStringList pieces = element.split(',');
        // The first piece is the key and the last the number: "A,3" gives A the value 3. A later
        // element with the same key replaces the earlier one.
        dictionary[pieces.first()] = NumberEx::SafeIntParse(pieces.last());
    }
    return dictionary;
}

QList<int> ExMasterData::JsonIntSplitList(const MasterColumn &key) const
{
    QList<int> numbers;
    for (const QString &piece : GetString(key).split(',')) {
        bool whole = false;
        const int number = piece.trimmed().toInt(&whole);
        // Pieces that aren't whole numbers are skipped: "1, x, 3" gives 1 and 3, and an empty cell
        // gives an empty list.
        if (whole) numbers.append(number);
    }
    return numbers;
}

// Makes new rows at each call, one for each element of the Rewards cell, with the element's
// members as cells. They belong to the caller.
QList<std::shared_ptr<ExMasterData>> ExMasterData::ThisRewards() const
{
    QList<std::shared_ptr<ExMasterData>> children;
    if (Rewards().isEmpty()) return children;
    const JsonDocument document(Rewards().toUtf8());
    for (int i = 0; i < document.Root().Size(); ++i) {
        const JsonValue member = document.Root().At(i);
        CellList cells;
        for (int j = 0; j < member.Size(); ++j) cells.append({member.KeyAt(j), member.At(j).Text()});
        auto child = std::make_shared<ExMasterData>();
        child->SetData(cells);
        // Lets the child's ThisParent look up this row by its ID.
        child->SetCell("ParentID", ID);
        children.append(child);
    }
    return children;
}

QString ExMasterData::Json() const
{
    JsonWriter out;
    out.BeginObject();
    for (const auto &[column, text] : GetCells()) {
        out.Key(column);
        out.Value(text);
    }
    out.EndObject();
    return QString::fromUtf8(out.Text);
}

QString ExMasterData::EquipIcon(int slot) const
{
    // Any slot other than 1 and 2 gives the weapon's icon.
    return slot == 2 ? MiscIcon() : slot == 1 ? ArmorIcon() : WeaponIcon();
}

// ---- states by tier

int ExMasterData::LeveledCurrentValue(double level) const
{
    if (!UseLevel()) return LevelPower0();
    // The higher tier is tested first, since a level that reaches it normally reaches the lower
    // one too. With needs 3 and 5 and powers 10, 20 and 30, level 4 gives 20 and level 5 gives 30.
    return level >= NeedLevel2() ? LevelPower2() : level >= NeedLevel1() ? LevelPower1() : LevelPower0();
}

int ExMasterData::LeveledCurrentValueTotal(double level) const
{
    if (!UseLevel() || level < NeedLevel1()) return LevelPower0();
    // Adds the tiers up instead of choosing one: with the same numbers, level 4 gives 10 + 20 = 30
    // and level 5 gives 60.
    return LevelPower0() + LevelPower1() + (level >= NeedLevel2() ? LevelPower2() : 0);
}
