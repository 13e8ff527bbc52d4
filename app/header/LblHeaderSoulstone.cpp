/*
 * Puts one value of the profile, the run, the versions or the current bonus into a header label,
 * chosen by the label's type. SetValue asks TextOf, which sends the types of a run to OfRun,
 * answers notices and versions itself and leaves most others to OfProfile. SetValues refreshes the
 * labels listed in GOList when the header changes, and DoWholeSetValues those it finds among the
 * behaviours. Both go through ShowAnew, which guards each label on its own.
 */
#include "LblHeaderSoulstone.h"
#include "BMS.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "Frame.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PP.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include <optional>

namespace {
using Text = std::optional<QString>;  // none: the label keeps what it shows
using Profile = StoredUserData2;

QString Plain(double value) { return TextFormat::Number(value); }
QString Grouped(double value) { return TextFormat::Number(value, "N0"); }
QString Of(double count, double most) { return L::F("{0}/{1}", count, most); }

// A row that comes and goes with the clock: looked for once a second, however often the labels are refreshed.
template<ExMasterData *(*Find)()> ExMasterData *Current()
{
    // Static within the template, so each Find has a cache of its own. The key joins
    // Masters::Loading() to the second: if either changes, the row is looked up anew, and an
    // answer of null is kept like a found row.
    static std::pair<int, qint64> asked{-1, -1};
    static ExMasterData *found = nullptr;
    const std::pair now(Masters::Loading(), ServerTimeManager::Now().Ticks() / DateTime::TicksPerSecond);
    if (asked != now) {
        found = Find();
        asked = now;
    }
    return found;
}
constexpr auto ShopSeason = &Current<MasterQuery::RecentSeasonEventInShop>;
constexpr auto DropBonus = &Current<MasterQuery::GetCurrentDropSS>;

QString SeasonTotal(const Profile &save, const ExMasterData *season)
{
    // Looked up with find, so that asking for a season without points adds no entry to the save.
    const auto points = save.SeasonPoint.find(season->ID);
    return points == save.SeasonPoint.end() ? "0" : Plain(points->second.gain);
}

// A stored value that counts as true hides the score.
bool ScoreIsHidden() { return PP::Get(UserData::KEY_PP_CONFIG_SCORE_VISIBLE); }

QString Place(const StoredCharaData &run)
{
    const QString place = run.ThisDungeon()->DispName() + " " + Plain(run.CurrentFloor) + "F";
    // Alone, the place is given a width of 18; with the score on a second line it has to do with
    // 12.
    return ScoreIsHidden() ? L::Z(place, 18) : L::Z(place, 12) + "\n" + Plain(run.CurrentScore);
}

// The last asset of a kind ("lang.texts.1.4.2/") names the version.
Text VersionOf(const char *kind)
{
    Text version;
    // Before the values have arrived the answer is none, not an empty text, so the label isn't
    // cleared.
    if (!DeployManager::HasValues) return version;
    // Runs to the end, so the last match wins. The name is split at its dots: "lang.texts.1.4.2/"
    // is of the kind "lang", and its last part "2/" loses the slash and gives "2".
    for (const QString &asset : DeployManager::Values.LoadingAssetsList)
        if (asset.section('.', 0, 0) == QLatin1String(kind)) version = asset.section('.', -1).remove('/');
    return version;
}

// Values of the profile; not asked for without one. Those that count what has room need a save that is loaded.
Text OfProfile(LblHeaderSoulstone::LblType type, Profile &save, const QString &currency)
{
    using enum LblHeaderSoulstone::LblType;
    switch (type) {
    case FLAGOFDEATH: return UserData::FoD().CurrentForPlusMinus();
    case HIGHSCORE: return Grouped(UserData::FreeVal("BestScore"));
    // Without a season in the shop this and the next type give an empty text, which clears the
    // label; none would leave the old points standing.
    case SEASON: return ShopSeason() ? Plain(UserData::CurrentSeasonPoint(ShopSeason())) : "";
    case SEASON_TOTAL: return ShopSeason() ? SeasonTotal(save, ShopSeason()) : "";
    case GOLDSHARD: return save.GoldenShard.CurrentForPlusMinus();
    case DRIEDLEAF: return save.DriedLeaf.CurrentForPlusMinus();
    case REBIRTH: return Plain(UserData::FreeVal("RebirthPoss"));
    case FREECHEST: return Plain(UserData::FreeVal("FreeChestPoss"));
    case FREEPASS: return Plain(UserData::FreeVal("FreeCostPoss"));
    case CLEAR_RATE: return TextFormat::Number(UserData::GetClearRate(), "0.00%");
    case GIFT_SUM: return Plain(save.GiftBox.size());
    case WHISPER_NOTICE: return Plain(UserData::UnreadWhisper);
    case FREECURRENCY: return Grouped(UserData::GetFreeCurrency(currency));
    case DARK_STUDY: return Grouped(save.DarkStudy.Current());
    case UNSENT_PAYMENT: return Plain(save.TempPurchasing.size());
    default: break;
    }
    // Types not answered above stop here until the save is prepared, and their labels keep what
    // they show. A new type that relies on the loaded save belongs in the switch below.
    if (!UserData::PreparedForSave) return {};
    switch (type) {
    case JAIL_NUM: return Of(save.Jails.size(), UserData::JailMax());
    case TEMP_JAIL_NUM: return Of(save.TempJails.size(), UserData::TempJailMax());
    case NEW_CONTRACT_NUM: return Of(save.Contracts.size(), UserData::PossContractLimit());
    case NEW_PARTS_NUM: return Of(save.PossLabParts.size(), UserData::LAB_NUM_MAX());
    case CURRENT_UNION: return BMS::DispName(UserData::GetCurrentUnionMaster());
    default: return {};
    }
}

Text OfRun(LblHeaderSoulstone::LblType type)
{
    const auto run = Run::CurrentChara;
    // Empty and not none, so that values of a finished run disappear from the header.
    if (!run) return "";
    switch (type) {
    case LblHeaderSoulstone::SCORE: return ScoreIsHidden() ? "" : Grouped(run->CurrentScore);
    case LblHeaderSoulstone::FLOOR: return Plain(run->CurrentFloor) + "F";
    case LblHeaderSoulstone::DUNGEON: return run->ThisDungeon()->DispName();
    // ShowsRun lets four types through, so what is left here is DUNGEON_FLOOR.
    default: return Place(*run);
    }
}

QString DropNotice()
{
    if (!DropBonus()) return "";
    const ExMasterData *span = DropBonus()->EnableSpan();
    // A bonus without a span of its own lasts until the day changes, so the time left is counted
    // to that moment.
    const DateTime end = span ? span->ThisSpanTo() : ServerTimeManager::ThisDayChangingTime();  // that of a weekday
    return L::S("WORD_INCREASED_DROP_SS", MasterQuery::GetCurrentDropSSAddRate()) + "\n@"
         + DateHelper::TimeDiff(end, ServerTimeManager::Now());
}

bool ShowsRun(LblHeaderSoulstone::LblType type)
{
    using enum LblHeaderSoulstone::LblType;
    return type == SCORE || type == FLOOR || type == DUNGEON || type == DUNGEON_FLOOR;
}

QString Tinted(const QString &text)
{
    // Without a run or a colour the text comes back unchanged, and an empty text stays empty
    // instead of becoming a pair of tags.
    const QString colour = Run::CurrentChara ? Run::CurrentChara->ThisDungeon()->EffectTextColor() : "";
    return text.isEmpty() || colour.isEmpty() ? text : L::CL(text, colour);
}

Text TextOf(LblHeaderSoulstone::LblType type, const QString &currency)
{
    using enum LblHeaderSoulstone::LblType;
    // Asked before the profile, so the values of a run don't depend on one.
    if (ShowsRun(type)) return OfRun(type);
    switch (type) {
    case TOWN_NOTICE: return DropNotice();
    case VERSION: return DeployManager::CurrentGameDetailVersion();
    case VERSION_MASTER: return VersionOf("master");
    case VERSION_LANG: return VersionOf("lang");
    // These four are named so that they don't reach the profile below, where their place in the
    // enum would decide; none leaves the label's own text standing.
    case VERSION_TEXTURE:
    case VERSION_AUDIO:
    case VERSION_OBJ:
    case COPYRIGHT: return {};
    default: break;
    }
    const UserData::Profile save = UserData::ThisData();
    if (!save) return {};
    // Relies on the order of LblType: types up to SOULSTONE and those behind NEW_PARTS_NUM show
    // the soulstones. A new profile value has to stand between the two and needs a case in
    // OfProfile, or its label won't change.
    if (type <= SOULSTONE || type > NEW_PARTS_NUM) return UserData::VisualSoulstone();
    return OfProfile(type, *save, currency);
}
}

// A label that fails neither stops the others nor whoever changed the value.
static void ShowAnew(LblHeaderSoulstone *label)
{
    Frame::Guard("header value", [=] { label->SetValue(); });
}

void LblHeaderSoulstone::OnEnable()
{
    // The initialiser of a static runs once, so the first label enabled adds the one listener for
    // all of them. The check of GOList does the same for the label itself, as OnEnable can run
    // again.
    static const bool listens = (UserData::OnHeaderChange.AddListener(SetValues), true);
    Q_UNUSED(listens)
    if (!GOList.contains(this)) GOList.append(this);
    // An unwired label falls back on its own object; if that is no Label either, LblBody stays
    // null and SetValue does nothing.
    if (!LblBody) LblBody = qobject_cast<Label *>(Object());
    SetValue();
    // The time left in this notice runs down without a change of the header, so it needs a clock
    // of its own.
    if (ThisLblType == TOWN_NOTICE) StartRoutine(KeepTime());
}

Routine LblHeaderSoulstone::KeepTime()
{
    for (;;) {
        // Waits first, as OnEnable has just set the value.
        co_await DateHelper::GetWaitForSec(10);
        ShowAnew(this);
    }
}

void LblHeaderSoulstone::SetValue()
{
    if (!LblBody) return;
    // None skips the label, while an empty text is written and clears it. Only the values of a run
    // take the dungeon's colour.
    if (const Text text = TextOf(ThisLblType, FreeCurrencyMasterID))
        LblBody->SetText(ShowsRun(ThisLblType) ? Tinted(*text) : *text);
}

void LblHeaderSoulstone::SetColor()
{
    // Works on the text already shown and doesn't ask for the value again.
    if (LblBody) LblBody->SetText(Tinted(LblBody->Text()));
}

void LblHeaderSoulstone::SetValues()
{
    // Walks a copy, so that a label which joins GOList while texts are being set doesn't upset the
    // loop.
    const auto walk = GOList;
    for (const auto &label : walk)
        if (label) ShowAnew(label);
}

void LblHeaderSoulstone::DoWholeSetValues()
{
    // Takes the labels from Behaviour::All(), so it doesn't depend on OnEnable having put them
    // into GOList.
    const auto walk = Behaviour::All();
    for (Behaviour *each : walk)
        if (auto *label = qobject_cast<LblHeaderSoulstone *>(each)) ShowAnew(label);
}
