/*
 * Holds one row of a master table and reads its cells as text, number or date. A layout, shared by
 * the rows of a table, turns a column into a place, and the row keeps its own cells at these
 * places. Text is unpacked from the table and numbers are parsed when first asked for, then kept
 * in the cell, so even const reads write to it. A column that the row lacks gives an empty text, 0
 * or a default date instead of an error.
 */
#include "MasterData.h"
#include "JsonReader.h"
#include "TextFormat.h"
#include <QDebug>
#include <cmath>

MasterData::Cell::Cell(QString text) : Text(std::move(text))
{
    // Data writes a line break as two underscores: "a__b" becomes two lines. This happens for each
    // cell made from text, so SetCell and SetData follow it too.
    if (Text.size() > 1 && Text.contains(u"__")) Text.replace("__", "\n");
}

const QString &MasterData::Unpack(int place) const
{
    // Packed points into the layout's table, so the layout must outlive this read. The reader gets
    // everything up to the table's end but takes one text only.
    const char *text = cells[place].Packed;
    JsonReader reader(std::string_view(text, size_t(layout->Packed.cend() - text)));
    cells[place] = Cell(reader.TakeText());
    return cells[place].Text;
}

void MasterData::SetData(const CellList &Loaded)
{
    QStringList names;
    for (const auto &[name, text] : Loaded) names.append(name);
    // A layout of its own, so loading this row leaves the rows that shared the former one
    // untouched.
    layout = std::make_shared<MasterLayout>(names);
    cells.clear();
    for (const auto &[name, text] : Loaded) cells.emplace_back(text);
    // Comes last, since GetString needs both the layout and the cells.
    ID = GetString("ID");
}

void MasterData::SetCell(const QString &key, const QString &value)
{
    if (!layout) layout = std::make_shared<MasterLayout>(QStringList());
    int place = layout->Place(key);
    if (place < 0) place = layout->Add(key);  // the other rows of the table just have no such cell
    // The row may be shorter than the layout if other rows added columns since; the places between
    // are filled with default cells.
    if (place >= int(cells.size())) cells.resize(place + 1);
    cells[place] = Cell(value);
}

MasterData::CellList MasterData::GetCells() const
{
    CellList list;
    // Stops at this row's own cells, leaving out columns that were added for other rows. Line
    // breaks come out as such, not as underscores.
    for (int place = 0; place < int(cells.size()); ++place) list.append({layout->Names()[place], TextAt(place)});
    return list;
}

int MasterData::Place(const MasterColumn &key) const
{
    const int place = layout ? layout->Place(key) : -1;
    // The layout can know a column that this row has no cell for yet; that counts as missing.
    return place < int(cells.size()) ? place : -1;
}

const QString &MasterData::GetString(const MasterColumn &key) const
{
    // Static because a reference is returned, which must outlive the call.
    static const QString none("");
    const int place = Place(key);
    return place < 0 ? none : TextAt(place);
}

double MasterData::GetNumber(const MasterColumn &key) const
{
    const int place = Place(key);
    if (place < 0) return 0;
    const double number = cells[place].Number;
    // NaN marks a number not parsed yet. 0 can't do that, as it is a common value.
    return std::isnan(number) ? ParseNumber(place) : number;
}

// Once for a cell, and kept out of the way of all later reads.
[[gnu::cold, gnu::noinline]] double MasterData::ParseNumber(int place) const
{
    double number = 0;
    // Only a success is stored. Text that is no number gives a warning and 0.
    if (TextFormat::ParseNumber(TextAt(place), number, true)) return cells[place].Number = number;
    qWarning().noquote()
        << QString("Parse failed! @%1.%2 key=%3 val=%4").arg(MasterType, ID, layout->Names()[place], TextAt(place));
    return 0;
}

int MasterData::GetInt(const MasterColumn &key) const
{
    constexpr double lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    // Casting a double beyond the int range is undefined, so 3,000,000,000 is first held at
    // 2,147,483,647. Fractions are cut toward zero: 2.9 gives 2.
    return int(std::clamp(GetNumber(key), lowest, highest));
}

DateTime MasterData::GetDate(const MasterColumn &key) const
{
    // A missing column is fine and gives the default date; a cell that is there but doesn't parse
    // throws.
    if (Place(key) < 0) return DateTime();
    if (const auto date = DateTime::Parse(GetString(key))) return *date;
    throw FormatError((MasterType + '.' + ID + ' ' + key.Name() + " is no date: " + GetString(key)).toStdString());
}

bool MasterData::HasTag(const QString &key) const
{
    const QString &tag = Tag();
    // Looks for a part of the text, not a whole tag: "Boss" is also found in "BossRare". An empty
    // key matches any tag that isn't empty.
    return !tag.isEmpty() && tag.contains(key);
}

const QString &MasterData::Tag() const
{
    // Static, so the name is looked up in the registry once and not at each call.
    static const MasterColumn column("Tag");
    return GetString(column);
}
const QString &MasterData::DispImage() const
{
    static const MasterColumn column("Image");
    return GetString(column);
}
double MasterData::Order() const
{
    // Rows without this column count as 0.
    static const MasterColumn column("Order");
    return GetNumber(column);
}
