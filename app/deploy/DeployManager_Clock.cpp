/*
 * Tells the time and the game day, and whether a timed function is open. Clock and day come from
 * ServerTimeManager, and the starts of week, month and year are derived from the game day. The
 * ranking and versus windows are texts in Values, while the network, web and restore windows are
 * dates of the remote config. Both kinds are decided by DateHelper::InSpan.
 */
#include "AsyncManager.h"
#include "DateHelper.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "RemoteConfigManager.h"
#include "ServerTimeManager.h"
#include "TextFormat.h"

DateTime DeployManager::ServerTime() { return ServerTimeManager::CurrentTime(); }
DateTime DeployManager::ThisDay() { return ServerTimeManager::CurrentSystemDay(); }
DateTime DeployManager::WeekStartDay() { return GetWeekStartDay(ThisDay()); }
DateTime DeployManager::GetWeekStartDay(const DateTime &day) { return ServerTimeManager::GetWeekStartDay(day); }
// Counts days, not weeks: the seconds from the default DateTime to the week's first day, divided
// by 86400. Week starts seven days apart give ids that differ by 7.
int DeployManager::ThisWeekId() { return int(WeekStartDay().SecondsSince(DateTime()) / 86400); }
DateTime DeployManager::MonthStartDay() { return DateTime(ThisDay().Year(), ThisDay().Month(), 1); }
DateTime DeployManager::YearStartDay() { return DateTime(ThisDay().Year(), 1, 1); }

DateTime DeployManager::StandardParse(const QString &text)
{
    const auto date = DateTime::Parse(text);
    if (!date) throw FormatError(("this is no date: " + text).toStdString());
    // Only a time marked as UTC is shifted. On a device in Japan time, 2000-01-01T00:00:00Z
    // becomes 09:00 of that day.
    return date->Mark() == DateTime::Kind::Utc ? date->ToLocal() : *date;
}

// ---- windows; both ends belong to them

bool DeployManager::DataPlayable::IsInSpan() const { return DateHelper::InSpan(ServerTime(), FromDate(), ToDate()); }

static QString OpenTime(const QString &start, const QString &end)
{
    const DateTime now = DeployManager::ServerTime();
    // The end is tested first, so the start is parsed only while the window isn't over.
    if (now > DeployManager::StandardParse(end)) return L::S("WORD_NOT_PLANNED");
    return "@" + DateHelper::TimeDiff(DeployManager::StandardParse(start), now);
}

bool DeployManager::CanOpenRanking()
{
    const auto start = ServerTimeManager::TryParse(Values.RankingStart),
               end = ServerTimeManager::TryParse(Values.RankingEnd);
    // An unreadable date closes the ranking with a warning, whereas CanPlayVersus and
    // RankingOpenTime let the FormatError of StandardParse through.
    if (!start || !end) {
        DebugHelper::W("Can not parse ranking start or end");
        return false;
    }
    DebugHelper::L("CanOpenRanking() " + start->ToText() + " - " + end->ToText());
    return DateHelper::InSpan(ServerTime(), *start, *end);
}

QString DeployManager::RankingOpenTime() { return OpenTime(Values.RankingStart, Values.RankingEnd); }
QString DeployManager::VersusOpenTime() { return OpenTime(Values.VersusStart, Values.VersusEnd); }

bool DeployManager::CanPlayVersus()
{
    return DateHelper::InSpan(ServerTime(), StandardParse(Values.VersusStart), StandardParse(Values.VersusEnd));
}

static bool IsOpenByRemote(const QString &from, const QString &to)
{
    const BWRemoteConfigService *remote = RemoteConfigManager::S();
    // The fallbacks are the default DateTime and the greatest one, so that a missing date leaves
    // its side of the window open.
    return DateHelper::InSpan(
        ServerTimeManager::Now(), remote->GetDate(from, DateTime()), remote->GetDate(to, DateTime::Max()));
}

void DeployManager::CheckCurrentNetworkFunction(const QString &key, const BoolAction &OnEnd)
{
    // Without internet the answer is true and the remote dates aren't read.
    AsyncManager::RunBoolReturn(
        OnEnd, !HasInternet() || IsOpenByRemote("Func." + key + ".From", "Func." + key + ".To"));
}

bool DeployManager::IsWebClosed() { return !IsOpenByRemote("WebEnableFrom", "WebEnableTo"); }
bool DeployManager::CanUseRestoreGameUserFromOlderServer()
{
    return IsOpenByRemote("Func.Restore.Old.From", "Func.Restore.Old.To");
}

QString DeployManager::WillEndAtRestoreGameUserFromOlderServer()
{
    return RemoteConfigManager::S()->GetDate("Func.Restore.Old.To", DateTime::Max()).ToText("r");
}
