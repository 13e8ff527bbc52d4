/*
 * Tests the rows of the content tables against rules that depend on the table and often on other
 * tables, and reports what would mislead the game. CheckRows picks a function by the sheet's name
 * and hands it each row wrapped in an At, through which the function reads cells and records
 * findings. A finding doesn't stop a rule, so one run can list several faults of a row; a rule
 * returns early only where the remaining checks would have no meaning. Once the single rows are
 * done, CheckUniques compares the rows of a table with one another.
 */
#include "Cells.h"
#include "Json.h"
#include "Rules.h"
#include <QRegularExpression>
#include <functional>

namespace {

// One row under test, with short reads.
struct At {
    // These are references, so an At must not outlive the content, the sheet or the report.
    // CheckRows builds a temporary one for each call, and no rule keeps it.
    const Content &All;
    Report &Findings;
    const Sheet &In;
    const Sheet::Row &Row;

    QString Text(const QString &column) const { return In.Text(Row, column); }
    double Number(const QString &column) const { return In.Number(Row, column); }
    // Every number but 0 counts as set, so 2 and -1 are true as well.
    bool Flag(const QString &column) const { return Number(column) != 0; }
    bool HasTag(const QString &tag) const { return In.HasTag(Row, tag); }
    QString Id() const { return In.Id(Row); }
    // Only records the finding and goes on. A rule that can't continue after it has to return by
    // itself.
    void Refuse(const QString &column, const QString &why) const { Findings.Add(In, Row, column, why); }
    void NeedsText(const QString &column) const
    {
        if (Text(column).isEmpty()) Refuse(column, "is empty");
    }
    // The limit itself is refused: with a limit of 0, both 0 and -1 are reported while 0.5 passes.
    void NeedsAbove(const QString &column, double limit, const QString &why) const
    {
        if (Number(column) <= limit) Refuse(column, why);
    }
};

// Reads a cell that holds a JSON list of strings. An empty cell and one that can't be parsed both
// give an empty list, so callers can't tell the two apart.
QStringList Elements(const QString &cell)
{
    try {
        return cell.isEmpty() ? QStringList() : Json::Read<QStringList>(cell.toUtf8());
    } catch (const JsonError &) {
        return {};  // the cell's own check has reported it
    }
}

// Reads one number from a list of "key,value" strings: in ["STR,5","Jail,1"] the key Jail gives 1.
// The first match wins. A key that is absent, or whose value is no number, gives 0, so callers
// treat 0 as "not there".
double ValueOf(const QString &cell, const QString &key)
{
    for (const QString &element : Elements(cell))
        if (element.section(',', 0, 0) == key) return element.section(',', 1).toDouble();
    return 0;
}

// ---- rewards and prices, shared by gifts, missions and the shop

bool IsCurrencyRow(const At &row, const QString &id)
{
    // The ID of a row in one of these two tables may stand where a reward or price kind is
    // expected, beside the fixed words.
    const QString table = row.All.TableOf(id);
    return table == "season" || table == "freecurrency";
}

// Sorts RewardType into kinds paid by amount, kinds that name a row of another table, and the
// rest; the other cells are then judged by that group. Mission and ShopItem call this first and
// add their own limits on top.
void Reward(const At &row)
{
    // Maps a reward kind to the table in which RewardMasterID must be found. The names differ in
    // places: an Amulet is looked up in "skill".
    static const QHash<QString, QString> named{{"Job", "job"}, {"JobSkin", "jobskin"}, {"Amulet", "skill"},
        {"Food", "food"}, {"LabParts", "lab"}, {"AdsGift", "adsgift"}};
    const QString kind = row.Text("RewardType"), id = row.Text("RewardMasterID");
    const bool amount = Content::Words("reward amount").contains(kind) || IsCurrencyRow(row, kind);
    // An unknown kind ends the check, because what RewardMasterID and RewardAmount have to hold
    // depends on the kind.
    if (!amount && !named.contains(kind) && !Content::Words("reward other").contains(kind)) {
        row.Refuse("RewardType", '"' + kind + "\" is no reward");
        return;
    }
    if (named.contains(kind) && !row.All.Find(named[kind], id))
        row.Refuse("RewardMasterID", '"' + id + "\" is no row of \"" + named[kind] + '"');
    if (kind == "AnyKey" || kind == "NextBonus") row.NeedsText("RewardMasterID");
    if (kind == "NextBonus" && !row.All.EffectKeys.contains(id))
        row.Refuse("RewardMasterID", '"' + id + "\" has no effect row");
    if (amount && !id.isEmpty())
        row.Refuse(
            "RewardMasterID", "must be empty for " + kind + ": the gift box would read it in place of the amount");
    if (amount || kind == "NextBonus" || kind == "RandParts")
        row.NeedsAbove("RewardAmount", 0, "must be above 0 for " + kind);
    // For RandParts the amount is a level and not a count. The check above has caught 0 and less,
    // so this one only adds the upper end: 5 is refused.
    if (kind == "RandParts" && row.Number("RewardAmount") > 4)
        row.Refuse("RewardAmount", "is the level of the part, 1 to 4");
}

// Either Price or PriceAmount is enough: a Price of 0 with a PriceAmount of 3 passes. The amounts
// are only looked at once the kind is known, so a row gets at most one finding from here.
void Price(const At &row)
{
    const QString kind = row.Text("PriceType");
    if (!Content::Words("price").contains(kind) && !IsCurrencyRow(row, kind))
        row.Refuse("PriceType", '"' + kind + "\" is no price; the row would cost nothing");
    else if (row.Number("Price") <= 0 && row.Number("PriceAmount") <= 0) row.Refuse("Price", "costs nothing");
}

// ---- one function a table

void AdsGift(const At &row) { Reward(row); }

void DungeonEnemy(const At &row)
{
    row.NeedsText("ParentID");
    row.NeedsText("BossID");
    // Rank 1 is accepted for the parent "Hunt" alone. Dungeon asks for the same ranks from the
    // other side, that each has a boss row, so the two sets have to change together.
    const QSet<int> ranks = row.Text("ParentID") == "Hunt" ? QSet<int>{1, 9, 10, 25, 100} : QSet<int>{9, 10, 25, 100};
    if (!ranks.contains(int(row.Number("Rank"))))
        row.Refuse("Rank", "never comes up; the floors ask for 9, 10, 25 and 100 (hunts also for 1)");
}

void Discount(const At &row)
{
    const QString kind = row.Text("RewardType");
    // The kind decides what RewardMasterID means. For these three it is a percentage; otherwise
    // the kind must be the ID of a row in some table, and RewardMasterID is the new price.
    const bool percent = kind == "Lab" || kind == "OpeRoom" || kind == "DropSS";
    if (!percent && row.All.TableOf(kind).isEmpty())
        row.Refuse("RewardType", '"' + kind + "\" is neither Lab, OpeRoom, DropSS nor a row");
    row.NeedsAbove("RewardMasterID", 0, percent ? "is the percentage" : "is the new price");
    // The cells of the notice matter only when one is sent, so they may stay empty while DoNotice
    // is 0.
    if (row.Flag("DoNotice")) {
        row.NeedsText("NoticeKey");
        row.NeedsText("Enable");
        if (!row.All.HasText("TEXT_NOTIFICATION_" + row.Text("NoticeKey")))
            row.Refuse("NoticeKey", "has no text TEXT_NOTIFICATION_" + row.Text("NoticeKey"));
    }
    // Stands outside the DoNotice block on purpose of effect: the key JobDiscount ties the row to
    // a shopitem row whether or not a notice is sent.
    if (row.Text("NoticeKey") == "JobDiscount" && row.All.TableOf(kind) != "shopitem")
        row.Refuse("RewardType", "must be the shop row that sells the job");
}

void DungeonRoomState(const At &row)
{
    row.NeedsText("ParentID");
    const Sheet::Row *state = row.All.Find("roomstate", row.Text("BossID"));
    // Without the roomstate row there is no Order to compare with, so the check ends here.
    if (!state) {
        row.NeedsText("BossID");
        return;
    }
    const double order = row.All.Table("roomstate").Number(*state, "Order");
    // Only FillLater rows are bound to the state's number. If the roomstate row has Order 7, a
    // FillLater row with Order 3 is refused, while the same row without the flag passes.
    if (row.Flag("FillLater") && row.Number("Order") != order)
        row.Refuse("Order", QString("must be %1, the number of %2, because a FillLater row gives its own")
                                .arg(order)
                                .arg(row.Text("BossID")));
}

// Tests the row's own cells first, then what other tables must hold for it: enemies tagged for the
// season, a boss for each rank that is asked for, and room states that DataJson wants placed.
// Problems of the last two kinds are reported at the dungeon, since there may be no other row to
// point at.
void Dungeon(const At &row)
{
    row.NeedsAbove("ScoreRate", 0, "keeps every score at 0");
    row.NeedsAbove("ScoreMax", 0, "keeps every score at 0");
    row.NeedsAbove("DefaultLuck", 0, "leaves the adventurer without luck (30 is usual)");
    if (row.Number("Rank") < 1 || row.Number("Rank") > 5) row.Refuse("Rank", "is the difficulty, 1 to 5");
    row.NeedsText("BGM");
    row.NeedsText("ArmorIcon");
    if (ValueOf(row.Text("DataJson"), "CrySound") > 0) {
        // The dark form is the part after the last dot with "ex" added: "Icons.Forest" becomes
        // "Forestex". A name without a dot is used whole.
        const auto dark = [&row](const QString &column) { return row.Text(column).section('.', -1) + "ex"; };
        // While the list of pictures isn't known the test is left out, as otherwise each name
        // would seem to be missing. The sounds below are handled in the same way.
        if (row.All.KnowsPictures && !row.All.Pictures.contains(dark("ArmorIcon")))
            row.Refuse("ArmorIcon", "has no dark form \"" + dark("ArmorIcon") + "\", which CrySound shows");
        if (row.All.KnowsSounds && !row.All.Sounds.contains(dark("BGM")))
            row.Refuse("BGM", "has no dark form \"" + dark("BGM") + "\", which CrySound plays");
    }
    const Sheet &enemies = row.All.Table("enemy");
    // An ID without a row in "enemy" is passed over; only a row that exists and lacks the tag is
    // refused.
    for (const QString &id : row.Text("EnemyIDs").split(',', Qt::SkipEmptyParts))
        if (const Sheet::Row *enemy = row.All.Find("enemy", id); enemy && !enemies.HasTag(*enemy, "SeasonOnly"))
            row.Refuse("EnemyIDs", id + " isn't tagged SeasonOnly, so it comes up everywhere");
    // A value other than 0 for UseSeed makes this a hunt, which needs a boss of Rank 1 besides the
    // usual four.
    const QSet<int> ranks =
        ValueOf(row.Text("DataJson"), "UseSeed") ? QSet<int>{1, 9, 10, 25, 100} : QSet<int>{9, 10, 25, 100};
    // Hunts share the bosses listed under "Hunt", so one set of denemy rows serves all dungeons
    // with UseSeed. Any other dungeon needs bosses under its own ID.
    const QString parent = ValueOf(row.Text("DataJson"), "UseSeed") ? "Hunt" : row.Id();
    const Sheet &bosses = row.All.Table("denemy");
    // The ranks are collected in one pass and compared afterwards. With bosses of Rank 9, 10 and
    // 25 only 100 is reported; bosses of further ranks do no harm here.
    QSet<int> found;
    for (const Sheet::Row &boss : bosses.Rows)
        if (bosses.Text(boss, "ParentID") == parent) found.insert(bosses.Whole(boss, "Rank"));
    for (int rank : ranks)
        if (!found.contains(rank))
            row.Refuse("ID", QString("denemy has no boss of Rank %1 for %2; the application would close on that floor")
                                 .arg(rank)
                                 .arg(parent));
    for (const QString &value : Elements(row.Text("DataJson"))) {
        // An element such as "PutRS12,1" asks for the room state with Order 12. Elements of
        // another form don't concern this check and are skipped.
        static const QRegularExpression put("^PutRS([0-9]+),");
        const auto match = put.match(value);
        if (!match.hasMatch()) continue;
        const Sheet &states = row.All.Table("roomstate");
        const Sheet &placed = row.All.Table("droomstate");
        // Both links must hold for one and the same state: a roomstate row with that Order and
        // Rank 0, and a droomstate row that names its ID under this dungeon's parent. Several
        // states may share the number, so one complete pair is enough.
        bool placeable = false;
        for (const Sheet::Row &state : states.Rows) {
            if (states.Number(state, "Order") != match.captured(1).toInt() || states.Number(state, "Rank") != 0)
                continue;
            for (const Sheet::Row &entry : placed.Rows)
                placeable |=
                    placed.Text(entry, "BossID") == states.Id(state) && placed.Text(entry, "ParentID") == parent;
        }
        if (!placeable)
            row.Refuse("DataJson",
                value + " needs a roomstate row with that Order and Rank 0, and a droomstate row that names it");
    }
}

// Serves four tables, which are entered in TableRules with this same function. That is why the
// sheet's name is asked below: two of them need a SkillID as well.
void EffectMoment(const At &row)
{
    row.NeedsText("Type");
    row.NeedsText("ParentID");
    if (row.In.Name == "efact" || row.In.Name == "skmodact") row.NeedsText("SkillID");
}

// Rules that take their strength from the row do nothing while its cells are empty, whatever the texts promise.
void Strengths(const At &row)
{
    // There is one word list for each column, holding the parameters whose rule reads it. A key
    // may be in several lists and then needs each of those columns; a key in none may leave them
    // empty.
    for (const QString column : {"LevelPower0", "LevelPower1", "LevelPower2"})
        if (Content::Words("reads " + column).contains(row.Text("ParamKey")))
            row.NeedsAbove(column, 0, "is read by the rule of " + row.Text("ParamKey") + ", which does nothing with 0");
    // ScoreRate is a percentage here, so exactly 100 changes nothing and is refused, too. This is
    // stricter than the limit of 0 that Effect sets for every row.
    if (Content::Words("quality").contains(row.Text("ParamKey")))
        row.NeedsAbove("ScoreRate", 100, "must be above 100, or the grade makes no item better");
}

void Effect(const At &row)
{
    const QString key = row.Text("ParamKey");
    if (!Content::Words("parameter").contains(key))
        row.Refuse("ParamKey", '"' + key + "\" is tested by no rule, so the state would do nothing");
    row.NeedsAbove("MaxValue", 0, "makes the key read 0");
    if (!row.Flag("IsVisible")) row.Refuse("IsVisible", "0 makes the key read 0");
    // Even 1 is refused, since everybody would reach it. The 9999 that stands for "no tier" passes
    // this test without a special case.
    if (row.Number("NeedLevel1") < 2) row.Refuse("NeedLevel1", "below 2 gives tier 1 to everybody (9999 for no tier)");
    // The second tier must lie above the first: 10 and 10 is refused, 10 and 20 passes. A
    // NeedLevel2 of 9999 is let through, so that a state with no tiers at all can hold 9999 in
    // both cells.
    if (row.Number("NeedLevel2") <= row.Number("NeedLevel1") && row.Number("NeedLevel2") < 9999)
        row.Refuse("NeedLevel2", "must be above NeedLevel1 (9999 for no tier)");
    row.NeedsAbove("ScoreRate", 0, "takes the state out of the item level (100 is usual)");
    // A state can be drawn through equipment or through one of three tags. Any of these makes a
    // DefaultValue above 0 necessary; a state that is never drawn may leave it at 0.
    const bool drawn =
        row.Flag("UseInEquip") || row.HasTag("JobPassive") || row.HasTag("RandLegend") || row.HasTag("Illusion");
    if (drawn) row.NeedsAbove("DefaultValue", 0, "must be above 0 for a state that is drawn");
    // Rarity only matters when the state is meant for equipment and may also turn up, so both
    // flags are asked.
    if (row.Flag("UseInEquip") && row.Flag("AllowPop") && row.Number("Rarity") < 1)
        row.Refuse("Rarity", "must be 1 or more for equipment");
    const QString format = row.Text("SuffixFormat");
    if (row.Flag("UseValue") && format.isEmpty()) row.Refuse("SuffixFormat", "is empty, so the value wouldn't show");
    // A format is tested whenever there is one, even if UseValue is 0. "+{0}%" passes, "+5%" and
    // "{0}/{1}" don't.
    if (!format.isEmpty() && (!format.contains("{0}") || format.contains("{1}")))
        row.Refuse("SuffixFormat", "must hold {0} and no other placeholder");
    if (key == "EF000187") row.NeedsText("Image");
    Strengths(row);
}

void Enemy(const At &row)
{
    const double rank = row.Number("Rank"), kind = row.Number("BossFlg");
    // The numbers have gaps: 6 and 7 are no kinds, though they lie within the range.
    if (!QSet<int>{0, 1, 2, 3, 4, 5, 8, 9, 10}.contains(int(kind))) row.Refuse("BossFlg", "is no kind of boss");
    // Ranks 1 to 10 belong to normal enemies. A boss, which is any row with a BossFlg other than
    // 0, has to stay outside them, for instance at 0 or 11.
    if (kind && rank >= 1 && rank <= 10) row.Refuse("Rank", "1 to 10 lets the boss turn up as a normal enemy");
    if ((kind == 9 || kind == 10) && !row.Flag("AllowPop")) row.Refuse("AllowPop", "must be 1 for a season boss");
    row.NeedsAbove("HP", 0, "must be above 0");
    row.NeedsAbove("DefaultLevel", 0, "must be 1 or more");
    row.NeedsText("PossSkills");
    row.NeedsText("Image");
    row.NeedsText("BGM");
}

void EnemyMod(const At &row)
{
    // Both cells are percentages with 100 as the neutral value, so an untouched effect is written
    // as 100 and not as 0.
    row.NeedsAbove("HP", 0, "leaves 1 HP (100 = unchanged)");
    row.NeedsAbove("ScoreRate", 0, "gives no score (100 = unchanged)");
}

// The player's balance isn't tested when an action takes the price, so the row itself must be closed to the poor.
void EventScene(const At &row)
{
    row.NeedsText("YesText");
    row.NeedsText("Image");
    // Maps each paying action to the condition that has to guard its price in CondBody.
    static const QHash<QString, QString> gates{{"PaySS", "SumSS"}, {"PayGS", "SumGS"}, {"PayFoD", "SumFoD"}};
    for (const char *column : {"YesData", "NoData"}) {
        // The try stands inside the loop, so JSON that can't be read ends only its own column and
        // the other answer is still tested.
        try {
            // An empty cell is read as an empty list, which has no actions and so passes.
            const JsonDocument document(row.Text(column).isEmpty() ? QByteArray("[]") : row.Text(column).toUtf8());
            for (int i = 0; i < document.Root().Size() && document.Root().IsArray(); ++i) {
                const QString type = document.Root().At(i).Member("Type").Text();
                const double price = document.Root().At(i).Member("Value").Text().toDouble();
                // An action PaySS with the Value 50 needs "SumSS,50" or more in CondBody;
                // "SumSS,30" is refused. A condition that isn't there reads as 0 and fails for
                // every price above 0. Rows with a Rarity of 0 or less are exempt.
                if (gates.contains(type) && row.Number("Rarity") > 0
                    && ValueOf(row.Text("CondBody"), gates[type]) < price)
                    row.Refuse("CondBody", QString("needs \"%1,%2\", else a player without that much pays all the same")
                                               .arg(gates[type])
                                               .arg(price));
            }
        } catch (const JsonError &) {
        }
    }
}

void Food(const At &row)
{
    if (row.Number("Rarity") < 1 || row.Number("Rarity") > 4) row.Refuse("Rarity", "must be 1 to 4");
    // Contracts are compared as text, so two spellings of one number would not match. "STR,5" and
    // "STR,-5" pass; "STR,5.0" is refused although it has the same value.
    static const QRegularExpression whole("^[^,]+,-?[0-9]+$");
    for (const QString &state : Elements(row.Text("FoodState")))
        if (!whole.match(state).hasMatch())
            row.Refuse("FoodState", '"' + state + "\" needs a whole number: contracts are recognised by this text");
    // Asks the parsed list and not the cell, so "[]" counts as empty just like a blank cell.
    if (Elements(row.Text("FoodState")).isEmpty()) row.Refuse("FoodState", "is empty");
}

void Job(const At &row)
{
    row.NeedsText("PossSkills");
    row.NeedsText("Image");
    row.NeedsText("WeaponIcon");
    for (const char *bar : {"ParamAtk", "ParamDef", "ParamExp", "ParamDif"})
        if (row.Number(bar) < 0 || row.Number(bar) > 5) row.Refuse(bar, "must be 0 to 5");
    if (row.Number("Rarity") < 0 || row.Number("Rarity") > 5) row.Refuse("Rarity", "must be 0 to 5");
    // The tag "jail" makes the job one for corpses, which draw on states that other jobs may leave
    // out. A state given with the value 0 is refused like one that isn't there.
    if (row.HasTag("jail")) {
        if (!ValueOf(row.Text("WeaponState"), "STR"))
            row.Refuse("WeaponState", "needs STR: a corpse takes its power from it");
        if (!ValueOf(row.Text("WeaponState"), "MaxHP"))
            row.Refuse("WeaponState", "needs MaxHP: a corpse takes its toughness from it");
        if (!ValueOf(row.Text("SecretState"), "Jail")) row.Refuse("SecretState", "needs Jail, which marks corpses");
    }
    const Sheet &skills = row.All.Table("skill");
    // Only jobs tagged "Ranking" need the skills tested below. A check that is meant for all jobs
    // has to stand above this line.
    if (!row.HasTag("Ranking")) return;
    // Each rarity from 1 to 4 needs at least one skill tagged "learn" whose JobCategory equals the
    // job's main or sub category. The two may complete each other: rarities 1 and 2 can come from
    // one category, 3 and 4 from the other.
    for (int rarity = 1; rarity <= 4; ++rarity) {
        bool found = false;
        for (const Sheet::Row &skill : skills.Rows)
            found |= skills.HasTag(skill, "learn") && skills.Whole(skill, "Rarity") == rarity
                  && (skills.Number(skill, "JobCategory") == row.Number("JobCategory")
                      || skills.Number(skill, "JobCategory") == row.Number("SubJobCategory"));
        if (!found)
            row.Refuse("JobCategory",
                QString("no skill of Rarity %1 tagged \"learn\" for this job; a corpse would fail").arg(rarity));
    }
}

void JobSkin(const At &row)
{
    row.NeedsText("ParentID");
    row.NeedsText("Image");
}

void Lab(const At &row)
{
    row.NeedsText("ParamKey");
    row.NeedsAbove("DefaultValue", 0, "must be above 0");
    if (row.Number("Rarity") < 1 || row.Number("Rarity") > 5) row.Refuse("Rarity", "must be 1 to 5");
    // Price accepts every known currency, and the next line narrows it to FoD. A kind that is no
    // price at all therefore gets two findings, and a valid one other than FoD gets one.
    Price(row);
    if (row.Text("PriceType") != "FoD") row.Refuse("PriceType", "the bargain list takes FoD");
}

void LegendArm(const At &row)
{
    if (row.Number("ThisPos") < 0 || row.Number("ThisPos") > 2)
        row.Refuse("ThisPos", "must be 0 (weapon), 1 (armour) or 2 (accessory)");
    row.NeedsText("Image");
    // An empty list is refused like an empty cell, because both give no elements.
    if (Elements(row.Text("MiscState")).isEmpty()) row.Refuse("MiscState", "is empty");
}

// Triggers are listed without what they name: "Kill-Enemy-EN000041" as "Kill-Enemy-enemy".
bool IsTrigger(const At &row, const QString &trigger)
{
    const QString counted = trigger.section("-Score", 0, 0);  // the score version whose runs alone count may follow
    // Everything from the third part on is the key, so a key that holds a hyphen itself stays
    // whole. These triggers are settled by the effect keys and not by the word list.
    if (counted.startsWith("Equip-Param-")) return row.All.EffectKeys.contains(counted.section('-', 2));
    // Brings a trigger to its listed form part by part. A part that is a row's ID becomes the name
    // of its table, and a plain number becomes 0, so "Floor-25" would be looked up as "Floor-0".
    // "025" stays as it is, because it doesn't read back as the same text.
    QStringList parts = counted.split('-');
    for (QString &part : parts) {
        const QString table = row.All.TableOf(part);
        if (!table.isEmpty()) part = table;
        else if (part == QString::number(part.toInt())) part = "0";
    }
    return Content::Words("trigger").contains(parts.join('-'));
}

void Mission(const At &row)
{
    // Reward accepts these kinds, since other tables may use them, but the gift box that pays
    // missions can't hand them out.
    static const QSet<QString> unpaid{"RandAmulet", "RandFood", "RandParts", "NextBonus"};
    Reward(row);
    if (unpaid.contains(row.Text("RewardType")))
        row.Refuse("RewardType", "the gift box can't pay " + row.Text("RewardType"));
    static const QSet<QString> ownedOnce{"Job", "JobSkin", "Amulet"};
    const Sheet &offers = row.All.Table("shopitem");
    // An offer is matched by RewardMasterID alone. For kinds that a player can own just once, a
    // mission must not promise what the shop sells; kinds such as Food may stand in both places.
    for (const Sheet::Row &offer : offers.Rows)
        if (ownedOnce.contains(row.Text("RewardType"))
            && offers.Text(offer, "RewardMasterID") == row.Text("RewardMasterID"))
            row.Refuse("RewardMasterID", "is sold, too: whoever has bought it gets nothing here");
    row.NeedsAbove("NeedTriggerValue", 0, "must be 1 or more");
    row.NeedsText("Enable");
    if (!IsTrigger(row, row.Text("TriggerKey")))
        row.Refuse("TriggerKey", '"' + row.Text("TriggerKey") + "\" is never counted");
}

void RoomState(const At &row)
{
    row.NeedsText("ParamKey");
    row.NeedsAbove("ScoreRate", 0, "gives no score in such a room (100 = neutral)");
    row.NeedsText("Image");
}

void Season(const At &row)
{
    row.NeedsText("Enable");
    row.NeedsText("Visible");
    // The key follows from the ID: a row "S7" must have the ParamKey "Season.S7". Changing the ID
    // alone would part the season from its stored scores.
    if (row.Text("ParamKey") != "Season." + row.Id())
        row.Refuse("ParamKey", "must be Season." + row.Id() + ", under which scores are stored");
}

void ShopItem(const At &row)
{
    Reward(row);
    Price(row);
    const QString kind = row.Text("RewardType");
    // Season points can be named in two ways, by the fixed word or by the ID of a season row.
    // Reward lets both pass, so both are refused here.
    if (kind == "SeasonPoint" || row.All.TableOf(kind) == "season")
        row.Refuse("RewardType", "season points are given once, however many are paid for");
    // Stays null unless the offer sells a job that exists; an unknown job has been reported by
    // Reward already.
    const Sheet::Row *job = kind == "Job" ? row.All.Find("job", row.Text("RewardMasterID")) : nullptr;
    // The two prices are compared as text, so "500" and "500.0" count as different. Offers in
    // another currency aren't compared, because the price in the job table is taken to be in
    // Soulstone.
    if (job && row.Text("PriceType") == "Soulstone" && row.All.Table("job").Text(*job, "Price") != row.Text("Price"))
        row.Refuse("Price", "is not what the job costs in its own table");
    row.NeedsText("ParentID");
}

void Skill(const At &row)
{
    const Sheet &nodes = row.All.Table("sknode");
    QSet<QString> programs;
    bool attacks = false;
    // One pass over the nodes of this skill gathers what the tests below need: the programs that
    // occur, and whether any node attacks.
    for (const Sheet::Row &node : nodes.Rows)
        if (nodes.Text(node, "ParentID") == row.Id()) {
            programs.insert(nodes.Text(node, "ParamKey"));
            attacks |= nodes.Text(node, "Type") == "Attack";
        }
    if (!programs.contains("Default")) row.Refuse("ID", "has no sknode row \"Default\", so the skill would do nothing");
    // The two directions differ: an attacking skill must carry "foratk" only if it can be learned,
    // while a skill that doesn't attack may never carry it.
    if (attacks && row.HasTag("learn") && !row.HasTag("foratk"))
        row.Refuse("Tag", "lacks \"foratk\" though the skill attacks");
    if (!attacks && row.HasTag("foratk")) row.Refuse("Tag", "says \"foratk\" but the skill doesn't attack");
    // The nodes and the level cells have to agree for both tiers: where an Lv1 program exists,
    // NeedLevel1 must be above 0, or nobody would reach it.
    for (const char *level : {"1", "2"}) {
        const bool has = programs.contains(QString("Lv") + level);
        if (has && row.Number(QString("NeedLevel") + level) <= 0)
            row.Refuse(QString("NeedLevel") + level, QString("0 means that the Lv%1 nodes never come").arg(level));
        // The cooldown of a tier replaces the basic one. With Cooldown 3 and NeedLevel1 10, a
        // CooldownLv1 of 0 would remove it, so 3 must be written again if nothing should change.
        // Without a tier or a basic cooldown there is nothing to lose.
        if (row.Number(QString("NeedLevel") + level) > 0 && row.Number("Cooldown") > 0
            && row.Number(QString("CooldownLv") + level) <= 0)
            row.Refuse(QString("CooldownLv") + level, "takes the cooldown away at this level; repeat it");
    }
    if (row.HasTag("bcons")) row.NeedsAbove("Price", 0, "must be above 0 for a consumable of the character creation");
    if ((row.HasTag("adrop") || row.HasTag("abox")) && !row.Flag("ForAmulet"))
        row.Refuse("ForAmulet", "must be 1 for an amulet");
    if (row.HasTag("adrop") || row.HasTag("abox"))
        row.NeedsAbove("SellPrice", 0, "is what an amulet found twice brings");
    if (row.Id() == "SK000155" && (!row.Flag("UseTurn") || row.Number("Cooldown") != 0))
        row.Refuse("UseTurn", "the escape takes a turn and has no cooldown");
}

void SkillMod(const At &row)
{
    if (row.Number("Rank") < 1 || row.Number("Rank") > 3) row.Refuse("Rank", "must be 1 to 3");
    row.NeedsText("ParamKey");
}

void SkillNode(const At &row)
{
    row.NeedsText("ParentID");
    row.NeedsText("ParamKey");
    const QString type = row.Text("Type"), program = row.Text("ParamKey");
    // In a program other than Default these types change what the skill does already and need only
    // their amount or option. In Default there is nothing to amend, so there they go through the
    // checks for ordinary nodes.
    const bool amends =
        program != "Default" && QSet<QString>{"IncPower", "IncTurn", "RedTurn", "AddOption"}.contains(type);
    if (amends) {
        if (type == "AddOption") row.NeedsText("Option");
        else row.NeedsAbove("Power", 0, "is the amount");
        return;
    }
    // An unknown type ends the check, as the cells that follow are judged by type.
    if (!Content::Words("node").contains(type)) {
        row.Refuse("Type", '"' + type + "\" does nothing");
        return;
    }
    if (Content::Words("node with state").contains(type)) row.NeedsText("Effect");
    if (type == "Attack") row.NeedsAbove("Accuracy", 0, "0 hits five times in a hundred (95 is usual)");
    // Matches whole families by how the type begins. "Gain" and "Add" themselves don't belong to
    // them and are treated as amounts further down.
    const bool onSkill = type.startsWith("Lost") || type.startsWith("GainSt") || type.startsWith("AddSt");
    if (onSkill) row.NeedsAbove("Accuracy", 0, "0 never works");
    const bool amount =
        QSet<QString>{"Attack", "Heal", "Shield", "Barrier", "OppoBarrier", "SelfDmg", "RedMaxHP", "Gain", "Add"}
            .contains(type);
    if (amount) row.NeedsText("Relate");
    if (amount) row.NeedsAbove("Power", 0, "leaves an amount of 1");
    // The Option cell is a list split at commas, so "Passive" has to be an entry of its own; a
    // longer word that contains it doesn't count.
    const bool runLong = row.Text("Option").split(',').contains("Passive");
    // A Turn of 0 is allowed only together with "Passive", so that an effect for the whole run is
    // always a stated choice and not a forgotten cell.
    if ((type == "Gain" || type == "Add") && !row.Number("Turn") && !runLong)
        row.Refuse("Turn", "0 lasts the whole run; say so with the Option \"Passive\"");
    if (type == "Runaway") row.NeedsAbove("Turn", 0, "must be above 0");
}

void Soulstone(const At &row)
{
    if (row.Text("Platform") != "Android") row.Refuse("Platform", "must be Android on every build");
    row.NeedsText("StoreKey");
    row.NeedsAbove("Amount", 0, "must be above 0");
}

void Span(const At &row)
{
    row.NeedsText("SpanFrom");
    row.NeedsText("SpanTo");
    // Equal dates are refused as well, since nothing would lie between them. If SpanTo gives no
    // valid date the comparison is left out.
    const QDateTime from = DateOf(row.Text("SpanFrom")), to = DateOf(row.Text("SpanTo"));
    if (to.isValid() && from >= to) row.Refuse("SpanTo", "must be later than SpanFrom");
}

void SpreadCurse(const At &row) { row.NeedsAbove("ScoreRate", 0, "gives nothing for the burden"); }

void Theme(const At &row)
{
    if (row.Number("Rarity") < 1 || row.Number("Rarity") > 3) row.Refuse("Rarity", "must be 1 to 3");
}

// Maps a table's name to its rule. A new rule function does nothing until it is entered here, and
// a table without an entry gets no checks of single rows. The map is built on the first call and
// then reused.
const QHash<QString, std::function<void(const At &)>> &TableRules()
{
    // clang-format off
    static const QHash<QString, std::function<void(const At &)>> rules{
        {"adsgift", AdsGift},
        {"denemy", DungeonEnemy},
        {"discount", Discount},
        {"droomstate", DungeonRoomState},
        {"dungeon", Dungeon},
        {"efact", EffectMoment},
        {"efcalcer", EffectMoment},
        {"skmodact", EffectMoment},
        {"skmcalc", EffectMoment},
        {"effect", Effect},
        {"enemy", Enemy},
        {"enemymod", EnemyMod},
        {"eventscene", EventScene},
        {"food", Food},
        {"job", Job},
        {"jobskin", JobSkin},
        {"lab", Lab},
        {"legendarm", LegendArm},
        {"mission", Mission},
        {"roomstate", RoomState},
        {"season", Season},
        {"shopitem", ShopItem},
        {"skill", Skill},
        {"skillmod", SkillMod},
        {"sknode", SkillNode},
        {"soulstone", Soulstone},
        {"span", Span},
        {"spreadcurse", SpreadCurse},
        {"theme", Theme},
    };
    // clang-format on
    return rules;
}

// Columns, or pairs of them, in which a table may not repeat itself.
struct Unique {
    // Columns may name several columns, split by commas, which then count only together: two "lab"
    // rows may share ParamKey if DefaultValue differs. Why becomes the end of the message.
    QString Table, Columns, Why;
};
// clang-format off
const QList<Unique> uniques{
    {"dungeon", "Order", "a run remembers its dungeon by this number"},
    {"roomstate", "Order", "a room remembers its state by this number"},
    {"job", "Order", "the jobs are counted by it"},
    {"soulstone", "Order", "the products are counted by it"},
    {"soulstone", "StoreKey", "who pays for either gets the first"},
    {"effect", "ParamKey", "only the row with the lowest Order would count"},
    {"food", "FoodState", "contracts are recognised by it"},
    {"lab", "ParamKey,DefaultValue", "parts are recognised by them"},
    {"freecurrency", "ParamKey", "both rows would share one balance"},
    {"league", "ParamKey", "both would share one ranking"},
    {"league", "ParamKey2", "both would show one ranking once they are over"},
    {"spreadcurse", "ParamKey", "an adventurer remembers the burden by it"},
    {"union", "Order", "a player remembers the union by this number"},
};
// clang-format on

void CheckUniques(const Content &content, Report &report)
{
    for (const Unique &unique : uniques) {
        const Sheet &sheet = content.Table(unique.Table);
        // Keeps the line of the first row with each value. Later repeats don't replace it, so a
        // third row with the same Order points to the first one, too.
        QHash<QString, int> seen;
        for (const Sheet::Row &row : sheet.Rows) {
            QStringList cells;
            // Cells are compared as text, and empty ones count like any other: two products
            // without a StoreKey are reported as a repeat.
            for (const QString &column : unique.Columns.split(',')) cells.append(sheet.Text(row, column));
            const QString cell = cells.join(", ");
            if (seen.contains(cell))
                report.Add(sheet, row, unique.Columns,
                    QString("%1 stands in line %2 already; %3").arg(cell).arg(seen[cell]).arg(unique.Why));
            else seen.insert(cell, row.Line);
        }
    }
    // These are the two tables whose Order is stored to recognise a row again, so a number such as
    // 2.5 is refused.
    for (const char *table : {"dungeon", "roomstate"}) {
        const Sheet &sheet = content.Table(table);
        for (const Sheet::Row &row : sheet.Rows)
            if (sheet.Number(row, "Order") != sheet.Whole(row, "Order"))
                report.Add(sheet, row, "Order", "must be a whole number");
    }
    for (const char *table : {"job", "soulstone"}) {
        const Sheet &sheet = content.Table(table);
        QSet<int> orders;
        for (const Sheet::Row &row : sheet.Rows) orders.insert(sheet.Whole(row, "Order"));
        // With n rows the numbers 1 to n must all occur. Three rows with the Orders 1, 2 and 4
        // give one finding, that 3 is missing. It is reported for the sheet as a whole, because no
        // single row is at fault.
        for (int order = 1; order <= sheet.Rows.size(); ++order)
            if (!orders.contains(order))
                report.Add(sheet, QString("Order %1 is missing; the list ends at a gap").arg(order));
    }
}

}

void Rules::CheckRows(const Content &content, Report &report)
{
    // For a table without a rule, value() gives an empty function, which tests as false and skips
    // the sheet. The braces fill At by position, so their order must follow its members.
    for (const Sheet &sheet : content.Tables)
        if (const auto rule = TableRules().value(sheet.Name))
            for (const Sheet::Row &row : sheet.Rows) rule({content, report, sheet, row});
    CheckUniques(content, report);
}
