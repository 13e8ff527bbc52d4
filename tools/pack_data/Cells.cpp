#include "Cells.h"
#include "Json.h"
#include <QRegularExpression>
#include <QTimeZone>
#include <cmath>
#include <optional>

static std::optional<double> NumberOf(const QString &text)
{
    static const QRegularExpression form("^-?[0-9]+(\\.[0-9]+)?$");
    if (!form.match(text).hasMatch()) return {};
    return text.toDouble();
}

// Also without leading zeros and seconds, as Japanese spreadsheets write them. In UTC, which skips no hour in spring.
QDateTime DateOf(const QString &text)
{
    const QDate day = QDate::fromString(text.section(' ', 0, 0), "yyyy/M/d");
    const QString clock = text.section(' ', 1);
    const QTime time = QTime::fromString(clock, clock.count(':') == 1 ? "H:mm" : "H:mm:ss");
    return time.isValid() ? QDateTime(day, time, QTimeZone::utc()) : QDateTime();
}

static QString Shown(const QString &text) { return '"' + text + '"'; }

static QString Compact(const QStringList &elements) { return QString::fromUtf8(Json::Write(elements)); }

// The elements of a JSON array of texts; nothing when the cell is no such array.
static std::optional<QStringList> Elements(const Cell &cell)
{
    if (cell.Text.isEmpty()) return QStringList();
    try {
        const JsonDocument document(cell.Text.toUtf8());
        const JsonValue root = document.Root();
        QStringList elements;
        bool texts = root.IsArray();
        for (int i = 0; texts && i < root.Size(); ++i) {
            texts = root.At(i).IsText();
            elements.append(root.At(i).Text());
        }
        if (texts) return elements;
        cell.Refuse("is no list of texts such as [\"STR,10\"]");
    } catch (const JsonError &error) {
        cell.Refuse(QString::fromStdString(error.what()));
    }
    return {};
}

static bool Names(const Cell &cell, const QString &id, const QString &targets)
{
    for (const QString &target : targets.split('|')) {
        if (target.startsWith('=') ? id == target.mid(1) : cell.All.Find(target, id) != nullptr) return true;
    }
    const QString other = cell.All.TableOf(id);
    cell.Refuse(other.isEmpty() ? Shown(id) + " names no row"
                                : Shown(id) + " is a row of \"" + other + "\", not of \"" + targets + '"');
    return false;
}

static void NeedsEffect(const Cell &cell, const QString &key)
{
    if (!cell.All.EffectKeys.contains(key)) cell.Refuse(Shown(key) + " has no effect row");
}

static void NeedsAsset(const Cell &cell, const QSet<QString> &delivered, bool known, const char *what)
{
    if (cell.Text.isEmpty() || !known) return;
    if (!delivered.contains(cell.Text.section('.', -1)))
        cell.Refuse(QString("nobody delivers the %1 %2").arg(what, Shown(cell.Text)));
}

namespace Kind {

QString Text(const Cell &cell) { return cell.Text; }

QString TextKey(const Cell &cell)
{
    if (!cell.Text.isEmpty() && !cell.All.HasText(cell.Text)) cell.Refuse(Shown(cell.Text) + " is no key of a text");
    return cell.Text;
}

QString Number(const Cell &cell)
{
    if (cell.Text.isEmpty()) return "0";
    if (const auto number = NumberOf(cell.Text)) return QString::number(*number, 'g', 15);
    cell.Refuse(Shown(cell.Text) + " is no number (write 1234.5)");
    return cell.Text;
}

QString Whole(const Cell &cell)
{
    const auto number = cell.Text.isEmpty() ? 0 : NumberOf(cell.Text);
    if (number && *number != std::trunc(*number)) cell.Refuse(Shown(cell.Text) + " is cut to a whole number");
    return Number(cell);
}

QString Flag(const Cell &cell)
{
    if (!cell.Text.isEmpty() && cell.Text != "0" && cell.Text != "1") cell.Refuse(Shown(cell.Text) + " must be 0 or 1");
    return cell.Text.isEmpty() ? "0" : cell.Text;
}

QString Key(const Cell &cell)
{
    if (!cell.Text.isEmpty()) NeedsEffect(cell, cell.Text);
    return cell.Text;
}

QString Id(const Cell &cell)
{
    if (!cell.Text.isEmpty()) Names(cell, cell.Text, cell.Of);
    return cell.Text;
}

QString Ids(const Cell &cell)
{
    if (cell.Text.isEmpty()) return {};
    for (const QString &id : cell.Text.split(',')) Names(cell, id, cell.Of);
    return cell.Text;
}

// One word, or several joined by "," where the game reads a list.
QString Word(const Cell &cell)
{
    if (cell.Text.isEmpty()) return {};
    for (const QString &word : cell.Text.split(',')) {
        bool known = false;
        for (const QString &list : cell.Of.split('|')) known |= Content::Words(list).contains(word);
        if (!known) cell.Refuse(Shown(word) + " is no word that the game knows here");
    }
    return cell.Text;
}

QString Tags(const Cell &cell)
{
    static const QRegularExpression blanks("[ ,]+");
    const QSet<QString> &known = Content::Words("tag " + cell.In.Name);
    for (const QString &tag : cell.Text.split(blanks, Qt::SkipEmptyParts)) {
        const QString id = tag.startsWith("Sum:") ? tag.mid(4) : tag;  // sums up the missions of a season
        if (!known.contains(tag) && cell.All.TableOf(id).isEmpty())
            cell.Refuse(Shown(tag) + " is no tag that the game knows here");
    }
    return cell.Text;
}

QString States(const Cell &cell)
{
    const auto elements = Elements(cell);
    if (!elements) return cell.Text;
    for (const QString &element : *elements) {
        const QStringList parts = element.split(',');
        if (parts.size() != 2 || !NumberOf(parts[1])) cell.Refuse(Shown(element) + " is no state; write \"STR,10\"");
        else NeedsEffect(cell, parts[0]);
    }
    return Compact(*elements);
}

QString Values(const Cell &cell)
{
    const auto elements = Elements(cell);
    if (!elements) return cell.Text;
    static const QRegularExpression roomState("^PutRS[0-9]+$");
    for (const QString &element : *elements) {
        const QStringList parts = element.split(',');
        if (parts.size() != 2 || !NumberOf(parts[1])) {
            cell.Refuse(Shown(element) + " is no value; write \"Karma,1\"");
            continue;
        }
        if (parts[0].startsWith("DefStat:")) NeedsEffect(cell, parts[0].mid(8));
        else if (!Content::Words(cell.Of).contains(parts[0]) && !roomState.match(parts[0]).hasMatch())
            cell.Refuse(Shown(parts[0]) + " is no value that the game knows here");
    }
    return Compact(*elements);
}

// ---- conditions

namespace {
struct Condition {
    enum Value { None, Text, Number, Row };
    Value V = None;
    QString Target = {};  // tables of V, for Row
    QString Sub = {};     // what stands behind the ":": tables, "effect key", "value" or "name"; "" for none
};
}

static const QHash<QString, Condition> &ConditionKeys()
{
    using C = Condition;
    static const QHash<QString, Condition> keys = [] {
        // clang-format off
        QHash<QString, Condition> all{
            {"FreeValL", {C::Number, {}, "name"}},
            {"FreeValG", {C::Number, {}, "name"}},
            {"StrKeyH", {C::Text}},
            {"StrKeyN", {C::Text}},
            {"CStrKeyH", {C::Text}},
            {"CStrKeyN", {C::Text}},
            {"Mission", {C::Row, "mission"}},
            {"Killed", {C::Row, "enemy"}},
            {"PossSkillDict", {C::Row, "skill"}},
            {"PossLegendary", {C::Row, "legendarm"}},
            {"ClearDungeon", {C::Row, "dungeon"}},
            {"C-Dungeon", {C::Row, "dungeon"}},
            {"UserID", {C::Text}},
            {"Platform", {C::Text}},
            {"SE-Dungeon", {C::None}},
            {"FloorTheme", {C::None, {}, "theme"}},
            {"CFreeVal", {C::Number, {}, "name"}},
            {"CFreeValL", {C::Number, {}, "name"}},
            {"CFreeValG", {C::Number, {}, "name"}},
            {"CharaParamL", {C::Number, {}, "effect key"}},
            {"CharaParamG", {C::Number, {}, "effect key"}},
            {"DungeonValueL", {C::Number, {}, "value"}},
            {"DungeonValueG", {C::Number, {}, "value"}},
        };
        // clang-format on
        for (const char *key : {"SeasonPointL", "SeasonPointG", "TSeasonPointL", "TSeasonPointG"})
            all[key] = {C::Number, {}, "season"};
        for (const char *key : {"BestScore", "MaxFloor", "SumSS", "SumGS", "SumFoD", "GainedSoulstone", "CharaCapMax",
                 "PartsCapMax", "BargainNum", "PossContractLimit", "DetentionMax", "JailMax", "CMarketMax",
                 "TradeinMax", "AdvPresetMax", "FreeLab", "LabSet", "HasFHunt", "CurrentFloorL", "CurrentFloorG",
                 "Weekday", "WD0", "Online", "Dice", "!Dice"})
            all[key] = {C::Number};
        for (const char *key :
            {"IsAndroid", "IsMobile", "OpenedVersus", "UsedJob", "IsWeb", "IsIOS", "IsPCWin", "False"})
            all[key] = {C::None};
        const QHash<QString, QString> owned{{"Job", "job"}, {"Amulet", "skill"}, {"Food", "food"}, {"Skin", "jobskin"}};
        for (auto kind = owned.begin(); kind != owned.end(); ++kind) {
            all["Poss" + kind.key()] = {C::Row, kind.value()};
            all["NoPoss" + kind.key()] = {C::Row, kind.value()};
        }
        return all;
    }();
    return keys;
}

static void CheckCondition(const Cell &cell, const QString &element)
{
    const QStringList parts = element.split(',');
    const QString key = parts[0].section(':', 0, 0), sub = parts[0].section(':', -1), value = parts.value(1);
    if (parts.size() > 2) cell.Refuse("what follows the second comma of " + Shown(element) + " is ignored");
    const bool freeFlag = parts[0].startsWith("FreeFlg") && parts[0].size() > 7;
    if (!freeFlag && !ConditionKeys().contains(key)) {
        cell.Refuse(Shown(key) + " is no condition; the game would take it as met");
        return;
    }

    const Condition rule = freeFlag ? Condition{Condition::Number} : ConditionKeys()[key];
    if (rule.V == Condition::Number && !NumberOf(value))
        cell.Refuse(Shown(element) + " needs a number behind the comma");
    if (rule.V == Condition::Text && value.isEmpty()) cell.Refuse(Shown(element) + " needs a value behind the comma");
    if (rule.V == Condition::Row) Names(cell, value, rule.Target);
    if (freeFlag) return;
    if (rule.Sub.isEmpty() != !parts[0].contains(':')) {
        cell.Refuse(
            Shown(element) + (rule.Sub.isEmpty() ? " takes nothing behind a \":\"" : " lacks the part behind \":\""));
        return;
    }
    if (rule.Sub == "effect key") NeedsEffect(cell, sub);
    else if (rule.Sub == "season" || rule.Sub == "theme") Names(cell, sub, rule.Sub);
    else if (rule.Sub == "value" && !Content::Words("dungeon value").contains(sub))
        cell.Refuse(Shown(sub) + " is no value of a dungeon");
}

QString Conditions(const Cell &cell)
{
    const auto elements = Elements(cell);
    if (!elements) return cell.Text;
    for (const QString &element : *elements) CheckCondition(cell, element);
    return Compact(*elements);
}

QString StateConditions(const Cell &cell)
{
    const auto elements = Elements(cell);
    if (!elements) return cell.Text;
    static const QSet<QString> plain{
        "Dice", "!Dice", "AnySkillHasState", "UsingSkillHasState", "ParentHP=", "HasGoodP", "HasBadP", "HasAnyP"};
    for (const QString &element : *elements) {
        const QString key = element.section(',', 0, 0);
        if (element.count(',') != 1 || !NumberOf(element.section(',', 1)))
            cell.Refuse(Shown(element) + " needs one number behind one comma");
        if (key.startsWith("HasP:")) NeedsEffect(cell, key.mid(5));
        else if (!plain.contains(key)) cell.Refuse(Shown(key) + " is no condition; the game would take it as met");
    }
    return Compact(*elements);
}

QString ConditionMap(const Cell &cell)
{
    if (cell.Text.isEmpty()) return "{}";
    try {
        const JsonDocument document(cell.Text.toUtf8());
        const JsonValue root = document.Root();
        if (!root.IsObject()) cell.Refuse("must be an object of numbers such as {\"MaxFloor\":30}");
        for (int i = 0; root.IsObject() && i < root.Size(); ++i) {
            const QString name = root.KeyAt(i).section(':', 0, 0);
            if (name != "Online" && name != "MaxFloor") cell.Refuse(Shown(name) + " is no condition here");
            if (root.At(i).IsText() || root.At(i).IsNull()) cell.Refuse(Shown(name) + " needs a number");
        }
    } catch (const JsonError &error) {
        cell.Refuse(QString::fromStdString(error.what()));
    }
    return cell.Text;
}

// ---- what event scenes do

namespace {
struct Action {
    bool Value = false;  // does nothing without a Value other than 0
    QString Named = {};  // what MID names: tables, "effect key", "sound" or "name"; "" when there is no MID
};
}

static const QHash<QString, Action> &ActionTypes()
{
    static const QHash<QString, Action> types = [] {
        // clang-format off
        QHash<QString, Action> all{
            {"Trap", {true, "effect key"}},
            {"GainParam", {true, "effect key"}},
            {"RemoveParam", {false, "effect key"}},
            {"AddEvent", {false, "eventscene"}},
            {"AddBattle", {true, "enemy"}},
            {"OneAmulet", {false, "skill"}},
            {"OneFood", {false, "food"}},
            {"JobSkin", {false, "jobskin"}},
            {"AddJob", {false, "job"}},
            {"AddSubQuest", {false, "mission"}},
            {"PlaySE", {false, "sound"}},
        };
        // clang-format on
        for (const char *type : {"FreeVal", "SetFreeVal", "AddFreeVal", "CFreeVal", "SetCFreeVal", "StrKey", "CStrKey"})
            all[type] = {false, "name"};
        for (const char *type :
            {"Damage", "HealHP", "GainShield", "Poison", "SlowCD", "AllSlowCD", "GainJobPassive", "GainLegendPassive",
                "AddCorpse", "FoD", "GoldShard", "DarkStudy", "PayFoD", "PayGS", "PaySS", "Soulstone"})
            all[type] = {true};
        for (const char *type : {"Acid", "CureAll", "RemoveEquip", "AddEnemy", "RemoveEnemy", "Forge", "Refine",
                 "LearnSkill", "SkillMod", "ClassicEvent", "RandomLegendary", "RandomAmulet", "RandomFood",
                 "RandLabParts", "Salvage", "AddRandSubQuest"})
            all[type] = {};
        return all;
    }();
    return types;
}

static void CheckAction(const Cell &cell, const JsonValue &action)
{
    const QString type = action.Member("Type").Text(), named = action.Member("MID").Text();
    if (!ActionTypes().contains(type)) {
        cell.Refuse(Shown(type) + " is no action; the game would skip it");
        return;
    }
    for (int i = 0; i < action.Size(); ++i)
        if (!QStringList{"Type", "Value", "Turn", "MID"}.contains(action.KeyAt(i)))
            cell.Refuse(Shown(action.KeyAt(i)) + " is no member of an action");
    for (const char *member : {"Value", "Turn"}) {
        const QString number = action.Member(member).Text();
        if (!number.isEmpty() && !NumberOf(number)) cell.Refuse(QString("%1 of %2 is no number").arg(member, type));
    }
    const Action rule = ActionTypes()[type];
    if (rule.Value && action.Member("Value").Text().toDouble() == 0)
        cell.Refuse(type + " does nothing without a Value");
    if (rule.Named.isEmpty() != named.isEmpty()) {
        cell.Refuse(type + (named.isEmpty() ? " lacks its MID" : " takes no MID"));
        return;
    }
    if (rule.Named == "effect key") NeedsEffect(cell, named);
    else if (rule.Named == "sound")
        NeedsAsset(Cell{cell.All, cell.Findings, cell.In, cell.Row, cell.Column, {}, named}, cell.All.Sounds,
            cell.All.KnowsSounds, "sound");
    else if (!rule.Named.isEmpty() && rule.Named != "name") Names(cell, named, rule.Named);
}

QString Actions(const Cell &cell)
{
    if (cell.Text.isEmpty()) return "[]";
    try {
        const JsonDocument document(cell.Text.toUtf8());
        const JsonValue root = document.Root();
        if (!root.IsArray()) cell.Refuse("must be a list of actions");
        for (int i = 0; root.IsArray() && i < root.Size(); ++i) CheckAction(cell, root.At(i));
    } catch (const JsonError &error) {
        cell.Refuse(QString::fromStdString(error.what()));
    }
    return cell.Text;
}

// ---- dates, looks and sounds

QString Date(const Cell &cell)
{
    const QDateTime date = DateOf(cell.Text);
    if (!cell.Text.isEmpty() && !date.isValid())
        cell.Refuse(Shown(cell.Text) + " is no date; write 2020/04/01 05:00:00 (Japan time, no zone)");
    return date.isValid() ? date.toString("yyyy/MM/dd HH:mm:ss") : cell.Text;
}

QString Colour(const Cell &cell)
{
    static const QRegularExpression form("^([0-9A-Fa-f]{3}|[0-9A-Fa-f]{6})$");
    if (!cell.Text.isEmpty() && !form.match(cell.Text).hasMatch())
        cell.Refuse(Shown(cell.Text) + " is no colour; write FB0 or FFBB00");
    return cell.Text;
}

QString Icon(const Cell &cell)
{
    NeedsAsset(cell, cell.All.Icons, cell.All.KnowsPictures, "icon");
    return cell.Text;
}
QString Picture(const Cell &cell)
{
    NeedsAsset(cell, cell.All.Pictures, cell.All.KnowsPictures, "picture");
    return cell.Text;
}
QString Sound(const Cell &cell)
{
    NeedsAsset(cell, cell.All.Sounds, cell.All.KnowsSounds, "sound");
    return cell.Text;
}
QString Document(const Cell &cell)
{
    NeedsAsset(cell, cell.All.Documents, true, "document");
    return cell.Text;
}

}
