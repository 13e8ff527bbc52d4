/*
 * Checks that the tables hold the rows that the game counts on, which a look at single cells can't
 * show. Needs() lists table, least number, wording and test; Rules::CheckNeeded counts the fitting
 * rows for each entry and reports a shortfall. The tests are small functions joined by All, and
 * they read cells through the Sheet, where an absent column reads as an empty text or as 0. Three
 * further checks cover what a count can't express: effects the game gives, effects that rooms and
 * changed skills give, and rules that no skill uses.
 */
#include "Rules.h"
#include <functional>

namespace {

// One demand on a table: at least Count rows for which Fits is true; more are no slip. What
// becomes part of the finding, as in "needs 24 floor bosses (BossFlg 1), has 20".
struct Need {
    QString Table;
    int Count;
    QString What;
    // Takes the sheet too, because a row holds its cells by position only and the sheet knows
    // which column stands where.
    std::function<bool(const Sheet &, const Sheet::Row &)> Fits;
};

// The returned test holds copies of column and value, so it can outlive this call inside
// Need::Fits. Number gives 0 for what is no number: Is("Order", 0) fits an Order of 0, but also an
// empty cell or a table without that column.
auto Is(const QString &column, double value)
{
    return [=](const Sheet &sheet, const Sheet::Row &row) { return sheet.Number(row, column) == value; };
}

// Compares the whole cell, capitals included. With an empty value it asks for an empty cell, as
// for EffectText below, and an absent column fits as well.
auto IsText(const QString &column, const QString &value)
{
    return [=](const Sheet &sheet, const Sheet::Row &row) { return sheet.Text(row, column) == value; };
}

auto Tagged(const QString &tags)
{
    // The tags are parted by one space and must all be there, in whatever order: "jail random"
    // needs both jail and random. HasTag looks for a piece of text, so a longer tag that contains
    // the word fits too.
    return [=](const Sheet &sheet, const Sheet::Row &row) {
        for (const QString &tag : tags.split(' '))
            if (!sheet.HasTag(row, tag)) return false;
        return true;
    };
}

// Joins the tests with &&, from left to right, and stops at the first that fails. They may be of
// different types, as a plain function and a lambda are.
template<class... Tests> auto All(Tests... tests)
{
    return [=](const Sheet &sheet, const Sheet::Row &row) { return (tests(sheet, row) && ...); };
}

// True for a row with nothing that could hold it back: an empty Enable cell and no condition,
// where "[]" and "{}" count as none. Any text in Enable, even a 1, makes it false.
bool Always(const Sheet &sheet, const Sheet::Row &row)
{
    const QString condition = sheet.Text(row, "CondBody");
    return sheet.Text(row, "Enable").isEmpty() && (condition.isEmpty() || condition == "[]" || condition == "{}");
}

// What the start-up, the town and a whole run ask for. A missing row is an error message, an empty list or a closed
// application in the middle of the game.
QList<Need> Needs()
{
    // clang-format off
    QList<Need> needs{
        {"adsgift", 1, "gift with Rank 100000 (there must always be one)", All(Always, Is("Rank", 100000))},
        {"dungeon", 1, "dungeon DG000000 with Order 0 (every new adventurer lays out its first rooms there)",
         All(IsText("ID", "DG000000"), Is("Order", 0))},
        {"dungeon", 1, "dungeon with ForVersus (takes the adventurers who register on floor 11)", Is("ForVersus", 1)},
        {"dungeon", 1, "row DG900001, the player's own hunt", IsText("ID", "DG900001")},
        {"dungeon", 1, "row DG900002, a friend's hunt", IsText("ID", "DG900002")},
        {"effect", 1, "state tagged Illusion (pool of random states)", Tagged("Illusion")},
        {"enemy", 24, "floor bosses (BossFlg 1)", Is("BossFlg", 1)},
        {"enemy", 1, "conqueror (BossFlg 3)", Is("BossFlg", 3)},
        {"enemy", 1, "disaster (BossFlg 4)", Is("BossFlg", 4)},
        {"enemy", 1, "prophet (BossFlg 5)", Is("BossFlg", 5)},
        {"enemy", 1, "special enemy (BossFlg 8)", Is("BossFlg", 8)},
        {"enemy", 1, "season boss (BossFlg 9, AllowPop 1); one stands in every run",
         All(Is("BossFlg", 9), Is("AllowPop", 1))},
        {"enemy", 1, "row EN000010, the stranger who wants to be fought", IsText("ID", "EN000010")},
        {"enemy", 1, "row EN000210, the mimic among the chests", IsText("ID", "EN000210")},
        {"error", 1, "row TTL-TMO-001", IsText("ID", "TTL-TMO-001")},
        {"error", 1, "row HDR-BGR-001", IsText("ID", "HDR-BGR-001")},
        {"eventscene", 1, "scene ES000181 (follows conquerors and disasters)", IsText("ID", "ES000181")},
        {"eventscene", 2, "scenes that are drawn (Rarity above 0) without a condition",
         All(Always, [](const Sheet &s, const Sheet::Row &r) { return s.Number(r, "Rarity") > 0; })},
        {"freecurrency", 1, "currency tagged Hunt", Tagged("Hunt")},
        {"job", 1, "job owned from the start (IsDefault, UseOther, tagged Ranking)",
         All(Always, Is("IsDefault", 1), Is("UseOther", 1), Tagged("Ranking"))},
        {"job", 1, "row JB000013 (a stranger in the vaults teaches it)", IsText("ID", "JB000013")},
        {"job", 1, "row JB000016 (a stranger in the vaults teaches it)", IsText("ID", "JB000016")},
        {"job", 1, "row JB000018 (a stranger in the vaults teaches it)", IsText("ID", "JB000018")},
        {"mission", 2, "missions with the ParentID Main", IsText("ParentID", "Main")},
        {"mission", 1, "daily mission of slot 1 (Rarity 1)", All(IsText("ParentID", "Daily"), Is("Rarity", 1))},
        {"mission", 1, "daily mission of slot 2 (Rarity 2)", All(IsText("ParentID", "Daily"), Is("Rarity", 2))},
        {"mission", 1, "weekly mission of slot 1 (Rarity 1)", All(IsText("ParentID", "Weekly"), Is("Rarity", 1))},
        {"roomstate", 1, "RS000002 (mark of closed rooms)", IsText("ID", "RS000002")},
        {"roomstate", 1, "RS000068 (the game looks it up)", IsText("ID", "RS000068")},
        {"shopitem", 3, "goods", Always},
        {"skill", 1, "SK000155, the escape", IsText("ID", "SK000155")},
        {"skill", 1, "consumable of the character creation (tagged bcons)", All(Always, Tagged("bcons"))},
        {"soulstone", 2, "products", Always},
        {"spreadcurse", 1, "burden that is always allowed", Always},
        {"union", 1, "union with Order 0, the default one", All(Always, Is("Order", 0))},
    };
    // clang-format on
    const QList<QPair<int, QString>> rooms{{2, "RoomClosed"}, {3, "RoomBless"}, {4, "RoomBurn"}, {14, "RoomTorch"}};
    // Key and Order must meet in the same row: RoomTorch with Order 3 doesn't fill the need for
    // RoomTorch with Order 14.
    for (const auto &[order, key] : rooms)
        needs.append({"roomstate", 1, QString("%1 with Order %2").arg(key).arg(order),
            All(IsText("ParamKey", key), Is("Order", order))});
    // One need for each rank, so that a finding names the rank that lacks an enemy. A single need
    // with Count 10 would be content with ten enemies of Rank 1.
    for (int rank = 1; rank <= 10; ++rank)
        needs.append({"enemy", 1, QString("normal enemy of Rank %1").arg(rank),
            All(Is("Rank", rank), Is("BossFlg", 0),
                [](const Sheet &s, const Sheet::Row &r) { return !s.HasTag(r, "SeasonOnly"); })});
    for (int slot = 0; slot <= 2; ++slot)
        needs.append({"legendarm", 1, QString("legendary item for slot %1 with AllowPop").arg(slot),
            All(Is("ThisPos", slot), Is("AllowPop", 1))});
    for (int rank = 1; rank <= 3; ++rank) {
        needs.append({"skillmod", 1, QString("change of Rank %1 without EffectText").arg(rank),
            All(Always, Is("Rank", rank), IsText("EffectText", ""))});
        needs.append({"effect", 1, QString("state of Rarity %1 with UseInEquip and AllowPop").arg(rank),
            All(Is("Rarity", rank), Is("UseInEquip", 1), Is("AllowPop", 1))});
    }
    for (int rarity = 1; rarity <= 5; ++rarity) {
        const QString of = QString(" of Rarity %1").arg(rarity);
        needs.append(
            {"job", 1, "corpse job" + of + " (tagged jail random)", All(Is("Rarity", rarity), Tagged("jail random"))});
        needs.append({"lab", 1, "lab part" + of + " with AllowPop", All(Is("Rarity", rarity), Is("AllowPop", 1))});
        // Jobs and lab parts are asked for in Rarity 1 to 5, the four kinds below only in 1 to 4,
        // so the loop adds 2 * 5 + 4 * 4 = 26 needs. What is wanted in Rarity 5 too must stand
        // above this line.
        if (rarity == 5) break;
        needs.append(
            {"food", 1, "contract" + of + " tagged fdrop fbox", All(Is("Rarity", rarity), Tagged("fdrop fbox"))});
        needs.append({"skill", 1, "camp item" + of, All(Is("Rarity", rarity), Is("CampItem", 1))});
        needs.append(
            {"skill", 1, "amulet" + of + " tagged adrop abox", All(Is("Rarity", rarity), Tagged("adrop abox"))});
        needs.append({"skill", 1, "consumable" + of + " (OnceOnly, UseForUser)",
            All(Is("Rarity", rarity), Is("UseForUser", 1),
                [](const Sheet &s, const Sheet::Row &r) { return s.Number(r, "OnceOnly") != 0; })});
    }
    return needs;
}

void CheckEffects(const Content &content, Report &report)
{
    const Sheet &effects = content.Table("effect");
    for (const QString &key : Content::Words("needed parameter"))
        if (!content.EffectKeys.contains(key))
            report.Add("tables/effect.csv", 0, key + " has no row, but the game gives it");

    const Sheet &calculations = content.Table("efcalcer");
    for (const Sheet::Row &row : calculations.Rows) {
        // Follows the calculation to its effect: ParentID is looked up as the ID of an effect row,
        // and that row must have the ParamKey Revive. One hit ends the function, so a check put
        // below the loop would run only when there is none.
        const Sheet::Row *effect = content.Find("effect", calculations.Text(row, "ParentID"));
        if (effect && effects.Text(*effect, "ParamKey") == "Revive" && calculations.Text(row, "Type") == "CanRevive")
            return;
    }
    report.Add("tables/efcalcer.csv", 0, "lacks a row CanRevive under the effect Revive; nobody would revive");
}

// A rule that no skill uses is one that no player meets. A blow that always kills would be no fight.
void CheckSkillRules(const Content &content, Report &report)
{
    const Sheet &nodes = content.Table("sknode");
    for (const auto &[column, list] : {std::pair{"Type", "node"}, {"Relate", "relate"}, {"Option", "option"}}) {
        // A copy that shrinks: each word met in a cell is struck out, and what remains has no
        // user. A cell may hold several words; "A,B" strikes out both.
        QSet<QString> unused = Content::Words(list);
        unused.remove("Deadly");
        for (const Sheet::Row &node : nodes.Rows)
            for (const QString &word : nodes.Text(node, column).split(',')) unused.remove(word);
        for (const QString &word : std::as_const(unused))
            report.Add("tables/sknode.csv", 0, QString("no skill has the %1 %2").arg(column, word));
    }
}

// A state that a room gives or a changed skill sets needs a row as soon as that room or change is delivered.
void CheckGiven(const Content &content, Report &report)
{
    // clang-format off
    static const QList<QPair<QString, QStringList>> given{
        {"RoomMoonlit", {"Boilingblood", "BeastSign", "Animalization"}},
        {"RoomDirect", {"BlessOfThe4Gods"}},
        {"RoomGate", {"EF000191", "EF000190"}},
        {"RoomGrave", {"EF000188"}},
        {"RoomCondemn", {"SkillPow+", "SkillPow-"}},
        {"RoomConfess", {"SkillDelayDmg"}},
        {"Stagnant", {"Immobility"}},
        {"Laboring", {"Earned"}},
        {"Capturing", {"Capture"}},
        {"Poisonous", {"Poison"}},
        {"Nicking", {"Bleed"}},
        {"Dazzling", {"Blind"}},
        {"Infect", {"Pollution"}},
        {"Bound", {"Bind"}},
        {"Petrify", {"Petrify"}},
        {"Slowing", {"Slow"}},
        {"Stunning", {"Stun"}},
    };
    // clang-format on
    for (const char *table : {"roomstate", "skillmod"}) {
        const Sheet &sheet = content.Table(table);
        // A row whose ParamKey is a source is asked for all the keys of that source. A RoomGate
        // row with neither of its two keys known gets two findings; without a RoomGate row nothing
        // is asked.
        for (const Sheet::Row &row : sheet.Rows)
            for (const auto &[source, keys] : given)
                for (const QString &key : keys)
                    if (sheet.Text(row, "ParamKey") == source && !content.EffectKeys.contains(key))
                        report.Add(sheet, row, "ParamKey", source + " gives " + key + ", which has no effect row");
    }
}

}

void Rules::CheckNeeded(const Content &content, Report &report)
{
    for (const Need &need : Needs()) {
        const Sheet &sheet = content.Table(need.Table);
        int found = 0;
        // A fitting row adds 1, since true counts as 1. For a table without rows the count stays
        // 0, and each of its needs is reported.
        for (const Sheet::Row &row : sheet.Rows) found += need.Fits(sheet, row);
        if (found < need.Count)
            report.Add("tables/" + need.Table + ".csv", 0,
                QString("needs %1 %2, has %3").arg(need.Count).arg(need.What).arg(found));
    }
    CheckEffects(content, report);
    CheckGiven(content, report);
    CheckSkillRules(content, report);
}
