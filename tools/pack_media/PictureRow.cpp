/*
 * Turns lists of pictures into checked rows with their blank colours filled in. Read takes a line
 * through key, kind, icons and colours in that order, and the first failure ends the reading with
 * an exception. The key is more than a name: Seed hashes it, and Read uses that number to choose
 * among several grounds.
 */
#include "PictureRow.h"
#include "PackError.h"
#include "Report.h"

namespace {

// What stands for empty cells; of several grounds the key picks one.
struct Kind {
    // Colours by their palette names. Ground may list several with a single space between them, as
    // Read splits it at each space.
    const char *Name, *Tint, *Ground;
    bool IsIcon;
};
// clang-format off
const Kind kinds[] = {
    {"skill", "ember", "iron", true},    {"item", "steel", "iron", true},     {"state", "frost", "iron", true},
    {"room", "bone", "iron", true},      {"currency", "gold", "iron", true},  {"ui", "bone", "night", true},
    {"job", "bone", "ember", false},     {"enemy", "ash", "blood", false},    {"place", "ember", "violet frost steel", false},
    {"scene", "bone", "violet frost steel rose wisp", false},  {"logo", "gold", "ember", false},
    {"skyline", "ember", "violet", false}, {"rim", "ember", "violet", false},
    {"square", "ember", "night", false}, {"house", "ember", "ash", false},
};
// clang-format on

const Kind *FindKind(const QString &name)
{
    for (const Kind &kind : kinds)
        if (name == kind.Name) return &kind;
    return nullptr;
}

}  // namespace

// Needs a kind from the table, as FindKind's null is not caught here; Read lets no other kind
// through.
bool PictureRow::IsIcon() const { return FindKind(Kind)->IsIcon; }

uint PictureRow::Seed() const
{
    // Unsigned, so long keys simply wrap around. The key "ab" gives (17 * 31 + 97) * 31 + 98 =
    // 19442.
    uint seed = 17;
    for (const QChar letter : Key) seed = seed * 31 + letter.unicode();
    return seed;
}

QByteArray PictureRow::Recipe() const
{
    // Holds the colours as resolved, so a changed default in the table changes the recipe of the
    // rows that use it.
    return QStringList{Key, Kind, Icons.join('+'), Tint.name(), Ground.name()}.join('|').toUtf8();
}

std::vector<PictureRow> PictureRow::Read(const QStringList &files, const Palette &palette, const IconSet &icons)
{
    std::vector<PictureRow> rows;
    QHash<QString, QString> places;
    for (const QString &name : files) {
        Report report;
        const Sheet sheet = Sheet::Read(name, name, report);
        if (report.Count()) throw PackError(report.ToText().trimmed());
        if (sheet.Columns != QStringList{"Key", "Kind", "Icon", "Tint", "Ground"})
            throw PackError(name + ":1: the first line must be Key,Kind,Icon,Tint,Ground");

        for (const Sheet::Row &line : sheet.Rows) {
            const QString place = QString("%1:%2").arg(name).arg(line.Line);
            const auto fail = [&](const QString &why) { throw PackError(place + ": " + why); };

            QStringList cells;
            for (const QString &cell : line.Cells) cells.append(cell.trimmed());
            // An empty icon cell still splits into one empty name, so Icons has at least one entry
            // and the painters can take Icons[0].
            PictureRow row{cells[0], cells[1], cells[2].split('+'), {}, {}};
            // The key becomes a file name: a slash would change the folder, a dot would blur the
            // ending.
            if (row.Key.isEmpty() || row.Key.contains('.') || row.Key.contains('/'))
                fail("no usable key: \"" + row.Key + '"');
            // The places outlive the loop over files, so a key repeated in another file is found
            // too.
            if (places.contains(row.Key)) fail("the key " + row.Key + " stands also at " + places[row.Key]);
            places[row.Key] = place;

            const auto *kind = FindKind(row.Kind);
            if (!kind) fail("unknown kind " + row.Kind);
            for (const QString &icon : row.Icons)
                if (!icons.Has(icon)) fail("unknown icon " + icon);
            const auto colour = [&](const QString &cell, const QString &usual) {
                const QColor found = palette.Find(cell.isEmpty() ? usual : cell);
                if (!found.isValid()) fail("unknown colour " + cell);
                return found;
            };
            row.Tint = colour(cells[3], kind->Tint);
            const QStringList grounds = QString(kind->Ground).split(' ');
            // With three grounds the seed 19442 leaves 2 and picks the third. Adding a ground to a
            // kind can change the choice for its existing keys.
            row.Ground = colour(cells[4], grounds[row.Seed() % grounds.size()]);
            rows.push_back(row);
        }
    }
    return rows;
}
