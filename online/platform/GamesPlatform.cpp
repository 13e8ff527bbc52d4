/*
 * Plays the part of a games service with one local store, where the player's id, the achievements
 * and the scores each have a key. Reports go through KeepBest, which reads the whole list, raises
 * one value and writes the list back. That work is done at once; only the answer waits in
 * AsyncManager. The two Show methods turn the stored lists into text for the player.
 */
#include "GamesPlatform.h"
#include "AsyncManager.h"
#include "Json.h"
#include "Masters.h"
#include "S.h"
#include "SaveFiles.h"
#include "Tell.h"

static constexpr auto File = "platform";

static void Answer(const GamesPlatform::BoolAction &OnEnd, bool result)
{
    // The result is fixed here, so a change of Fails or of the sign-in during the delay doesn't
    // alter the answer.
    if (OnEnd) AsyncManager::AddDelayedAction(GamesPlatform::Delay, [OnEnd, result] { OnEnd(result); });
}

// A damaged file is an empty one; one that can't be opened is a service that doesn't answer.
static QByteArray Remembered(const QString &key)
{
    try {
        return SaveFiles::Read(File, key);
    } catch (const StoreError &) {
        return "";
    }
}

static bool Store(const QString &key, const QByteArray &value) { return SaveFiles::Write(File, key, value); }

static OrderedMap<double> Read(const QString &key)
{
    const QByteArray stored = Remembered(key);
    return stored.isEmpty() ? OrderedMap<double>() : Json::Read<OrderedMap<double>>(stored);
}

static bool KeepBest(const QString &list, const QString &key, double value)
{
    // Checked before reading, so a request that is made to fail leaves the stored list as it was.
    if (GamesPlatform::Fails) return false;
    OrderedMap<double> values = Read(list);
    // With 40 stored, a report of 25 leaves 40 and one of 60 makes it 60. The list is written in
    // both cases, so false means a failed write, not a lower value.
    values[key] = std::max(values[key], value);
    return Store(list, Json::Write(values));
}

QString GamesPlatform::UserID()
{
    if (!isAuthenticated) return "";
    QByteArray id = Remembered("id");
    // The first use makes the id and stores it. If it can't be written, "" is returned instead of
    // an id that would be another one at the next call.
    if (id.isEmpty() && !Store("id", id = "p-" + S::R(16).toUtf8())) return "";
    return QString::fromUtf8(id);
}

void GamesPlatform::Authenticate(const BoolAction &OnEnd)
{
    isAuthenticated = !Fails;
    Answer(OnEnd, isAuthenticated);
}

void GamesPlatform::ReportProgress(const QString &key, double progress, const BoolAction &OnEnd)
{
    Answer(OnEnd, KeepBest("achievements", key, progress));
}

void GamesPlatform::ReportScore(const QString &key, qint64 score, const BoolAction &OnEnd)
{
    // A double holds whole numbers exactly up to 2^53; larger scores may be rounded.
    Answer(OnEnd, KeepBest("scores", key, double(score)));
}

OrderedMap<double> GamesPlatform::Achievements() { return Read("achievements"); }
OrderedMap<double> GamesPlatform::Scores() { return Read("scores"); }

void GamesPlatform::ShowAchievements()
{
    // Endings of two text keys each: "SLAIN" needs both KEY_PLATFORM_ACHIVE_SLAIN, which gives the
    // key it is reported under, and LB-Achievement-SLAIN, its title. The order here is the order
    // on the screen.
    static const QStringList names{"KILL_OVERLOAD", "KILL_PROPHET", "CLEAR_RANK2", "CLEAR_RANK3", "CLEAR100F",
        "SCORE100", "SCORE1000", "SLAIN", "ROAMER", "ITEMS", "SKILLS", "EVENTS", "CORPSES"};
    Shown.append("achievements");
    const OrderedMap<double> reported = Achievements();
    QStringList lines;
    int won = 0;
    for (const QString &name : names) {
        // Being in the list is enough, whatever progress was reported.
        const bool isWon = reported.contains(L::S("KEY_PLATFORM_ACHIVE_" + name));
        const QString deed = L::S("LB-Achievement-" + name);
        lines.append(isWon ? L::CL("★ " + deed, "FD6") : L::CL(deed, "999"));
        won += isWon;
    }
    TellText(S::F("<b>{0} {1}/{2}</b>\n{3}", L::S("LB-Stat-Achievements"), won, int(names.size()), lines.join('\n')));
}

// Finds the title by comparing the key with the configured key of each board: the two general ones
// first, then one per dungeon. A key that fits none is shown itself.
static QString BoardName(const QString &key)
{
    if (key == L::S("KEY_PLATFORM_LEADER_BOARD_BEST")) return L::S("WORD_TOTAL_RANKING");
    if (key == L::S("KEY_PLATFORM_LEADER_BOARD_VERSUS")) return L::S("WORD_VERSUS");
    for (const ExMasterData *dungeon : Masters::GetAll("dungeon"))
        if (key == L::S("KEY_PLATFORM_LEADER_BOARD_" + dungeon->ID)) return dungeon->DispName();
    return key;
}

void GamesPlatform::ShowLeaderboard()
{
    Shown.append("leaderboards");
    QStringList lines;
    for (const auto &[key, score] : Scores())
        lines.append(S::F("{0}  <color=#FD6>{1:N0}</color>", BoardName(key), score));
    TellText(lines.isEmpty() ? L::S("LB-Ranking-NoBest") : L::S("LB-Ranking-Best", lines.join('\n')));
}

// Resets only the switches and the list of shown screens; the stored id, achievements and scores
// stay.
void GamesPlatform::Reset()
{
    isAuthenticated = true;
    Fails = false;
    Delay = 0;
    Shown.clear();
}
