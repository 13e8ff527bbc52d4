/*
 * Keeps the player's roster, adventure log, scores, achievement counters, hunts, union and
 * options. Log entries are stored as plain lines with IDs and put into words only when
 * GetAdventureLogs reads them, so they follow the current texts and tables. The achievement
 * counters are raised in the save first and then reported to the platform.
 */
#include "AsyncManager.h"
#include "BMQ.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "GamesPlatform.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlatformLoginManager.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

// ---- roster

void UserData::AddNewChara(const std::shared_ptr<StoredCharaData> &Chara)
{
    Live().Charas.prepend(Chara);
    AddAdventureLog({"START2", Chara->JobID, Chara->ByName, Chara->ThisDungeonID()});
}

void UserData::DeleteChara(const std::shared_ptr<StoredCharaData> &Chara)
{
    auto &roster = Live().Charas;
    // Matches by OpenKey, so another copy of the same character will do. It returns right after
    // the removal, because the list has then shifted; a key that isn't found changes nothing.
    for (qsizetype i = roster.size() - 1; i >= 0; --i)
        if (roster[i]->OpenKey == Chara->OpenKey) return roster.removeAt(i);
}

int UserData::AdventurePresetMax()
{
    const GameVariables &values = Masters::Values;
    const int bought = N::RoundToInt(values.AdventurePresetDefaultMax + FreeVal("AdvPresetMax"));
    // With a default of 3, 4 more bought and a limit of 5, the sum of 7 is cut to 5.
    return N::Range(values.AdventurePresetDefaultMax, bought, values.AdventurePresetMaxLimit);
}

// ---- adventure log: the time, the kind of entry and its arguments, separated by commas

void UserData::AddAdventureLog(const QStringList &ValueList)
{
    QStringList fields{ServerTimeManager::Now().ToText()};
    // A comma within a value is swapped for the full-width form, or reading would split it into
    // two arguments and shift those after it. The loop works on copies, so the caller's list stays
    // as it was.
    for (QString value : ValueList) fields.append(value.replace(',', u'，'));
    Live().AdvLog.append(fields.join(','));
    Live().AdvLog.Limit(ADV_LOG_NUM_MAX);
}

static QString NameOfArgument(const QString &argument)
{
    // Tried in order: a row's name, a text under that key, and the argument itself, which is how
    // plain numbers and given names come through.
    if (const ExMasterData *row = Masters::GetByID(argument)) return row->DispName();
    const QString text = L::S(argument);
    return text.isEmpty() ? argument : text;
}

QStringList UserData::GetAdventureLogs()
{
    QStringList rows;
    for (const QString &line : Look().AdvLog) {
        QStringList fields = line.split(',');
        const auto time = DateTime::Parse(fields.takeFirst());
        // The time has been taken off by now, so an empty rest means that the kind of entry is
        // lacking.
        if (!time || fields.isEmpty()) continue;
        const QString text = L::S("TEXT_BODY_ADV_LOG_" + fields.takeFirst());
        for (QString &argument : fields) argument = NameOfArgument(argument);
        try {
            // Lines are stored oldest first, so prepending puts the newest on top.
            rows.prepend(
                "[" + DateHelper::TimeDiff(ServerTimeManager::Now(), *time) + "]" + TextFormat::Fill(text, fields));
        } catch (const FormatError &) {  // written by another version
        }
    }
    return rows;
}

// ---- records

void UserData::SetBestScore(const QString &version, const QString &jobid, double score)
{
    // For version 2 and job J1 the score is offered to BestScore2J1, BestScore2 and BestScore, so
    // each level has its own maximum.
    for (const QString &key : {"BestScore" + version + jobid, "BestScore" + version, QString("BestScore")})
        SetMaxFreeValue(key, score);
}

void UserData::SetClearedFloorMax(int value) { SetMaxFreeValue("ClearedFloorMax", value); }
void UserData::AddDungeonCleared(const QString &did) { SetStrKey("Clear-" + did); }
bool UserData::IsDungeonCleared(const QString &did) { return HasStrKey("Clear-" + did); }
void UserData::FinishedTutorial(int no) { SetStrKey("Tutorial-" + QString::number(no)); }
bool UserData::CheckTutorialFinished(int no) { return HasStrKey("Tutorial-" + QString::number(no)); }

// ---- counters behind platform achievements, reported from their threshold on

static void Count(const QString &counter, double threshold, const QString &achievement)
{
    UserData::AddFreeValue(counter, Run::GainAchiveCount, true);
    // Read after the addition, so the gain that reaches the threshold already reports. Each later
    // gain reports again with the new count.
    if (const double count = UserData::FreeVal(counter); count >= threshold)
        UserData::SendPlatformAchivement(L::S(achievement), count);
}

void UserData::GainChallengeCount() { AddFreeValue("ChallengedCount", Run::GainAchiveCount, true); }
void UserData::GainPickUpEquip() { Count("PickupEquipCount", 1000, "KEY_PLATFORM_ACHIVE_ITEMS"); }
void UserData::GainPickUpSkill() { Count("PickupSkillCount", 1000, "KEY_PLATFORM_ACHIVE_SKILLS"); }
void UserData::GainKillRoamer() { Count("KillRoamerCount", 100, "KEY_PLATFORM_ACHIVE_ROAMER"); }

void UserData::SendPlatformAchivement(const QString &key, double score, const BoolAction &OnEnd)
{
    PlatformLoginManager::SendPlatformAchivement(key, score, OnEnd);
}

void UserData::SendPlatformLeaderboard(const QString &key, double score, const BoolAction &OnEnd)
{
    PlatformLoginManager::SendPlatformLeaderboard(key, score, OnEnd);
}

void UserData::SendPlatformProgressScore(const QString &key, double score, const BoolAction &OnEnd)
{
    PlatformLoginManager::SendPlatformProgress(key, score, OnEnd);
}

void UserData::OpenPlatformAchivement()
{
    if (IsEnablePlatformLogin()) GamesPlatform::ShowAchievements();
}

void UserData::OpenPlatformLeaderboard()
{
    if (IsEnablePlatformLogin()) GamesPlatform::ShowLeaderboard();
}

// ---- how others see the player

QString UserData::UserByName()
{
    const QString name = PossKey(KEY_USER_BY_NAME);
    return name.isEmpty() ? "No Name" : name;
}

QString UserData::AvatarImagePath()
{
    const ExMasterData *job = Masters::GetByID(PossKey(KEY_AVATAR_JOB));
    // An unset or vanished avatar job falls back to the first one in the table.
    if (!job) job = Masters::GetFirst("job");
    return job ? job->DispImage() : "";
}

void UserData::UpdateCorpseMessage(const QString &body) { SetPossKey("LastMsg", body); }
QString UserData::GetCorpseLastMessage() { return PossKey("LastMsg"); }

// ---- hunts; each week has its own

static DateTime WeekStart() { return ServerTimeManager::GetWeekStartTime(ServerTimeManager::CurrentSystemDay()); }

int UserData::GetSeedForMyHunt() { return ExMasterData::GetSeedForHuntByGSSID(UserID()); }
QString UserData::StrUntilUpdateHunt()
{
    return DateHelper::TimeDiff(WeekStart().AddDays(7), ServerTimeManager::Now());
}
void UserData::RemoveFriendSeedForHunt() { SetFriendSeedForHunt("", 0); }

void UserData::SetFriendSeedForHunt(const QString &nm, int val)
{
    Live().NameFriendHunt = nm;
    Live().SeedForFriendHunt = val;
}

// ---- union

int UserData::GetUnionNo() { return N::Int(FreeVal("Order.Union")); }
const m_union *UserData::GetCurrentUnionMaster() { return BMQ::GetUnionByOrder(GetUnionNo()); }

static constexpr double UnionLock = 7 * 86'400;
bool UserData::CanChangeUnion()
{
    // The stored number is when the lock ends, not when the change was made. A change at 1,000,000
    // stores 1,604,800, so at 1,300,000 there are 304,800 seconds left.
    return ServerTimeManager::IsWaitOver(FreeVal("Time.LastChange.Union") - ServerTimeManager::Now2().Value, UnionLock);
}

void UserData::SetChangeUnion(const m_union *mUnion, const BoolAction &OnEnd)
{
    // CanChangeUnion isn't asked here, so the caller has to do that. In debug mode the stored end
    // lies just 30 seconds ahead.
    const double locked = DeployManager::IsDebugMode() ? 30 : UnionLock;
    SetFreeValue("Order.Union", mUnion->Order);
    SetFreeValue("Time.LastChange.Union", ServerTimeManager::Now2().Value + locked);
    AsyncManager::RunBoolReturn(OnEnd, true);
}

// ---- options

bool UserData::UseBattleShake() { return !HasStrKey(KEY_NO_BATTLE_SHAKE); }
// The key is stored in the negative: a save without it has the shake on, and true turns it off.
void UserData::SetNoBattleShake(bool val) { SetStrKey(KEY_NO_BATTLE_SHAKE, val); }

// Operators read Japanese.
QString UserData::strBattleMode(BATTLE_MODE mode)
{
    // A mode other than these two gets the last text, and colorBattleMode follows the same cases,
    // so a new mode needs a branch in both.
    return mode == INVINCIBLE ? "無敵" : mode == EASYDEATH ? "即死" : "なし";
}
QString UserData::colorBattleMode(BATTLE_MODE mode)
{
    return mode == INVINCIBLE ? "0FF" : mode == EASYDEATH ? "F00" : "999";
}
