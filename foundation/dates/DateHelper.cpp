#include "DateHelper.h"
#include "Machine.h"
#include "ServerTimeManager.h"
#include <cmath>

qint64 DateHelper::Tick() { return Tick(DateTime::FromUnix(Machine::I().UtcNow()).ToLocal()); }
qint64 DateHelper::Tick(const DateTime &time) { return time.Ticks() / DateTime::TicksPerSecond; }

QString DateHelper::TimeDiff(const DateTime &a, const DateTime &b)
{
    const double seconds = a.SecondsSince(b);
    const auto count = [&](double unit) { return QString::number(qint64(std::floor(float(seconds / unit)))); };
    if (seconds < 60) return "1min-";
    if (seconds < 3600) return count(60) + "min";
    if (seconds < 86400) return count(3600) + "hour";
    return count(86400) + "day";
}

QString DateHelper::GetDateString(const DateTime &dt, const QString &sepereter)
{
    const DateTime date = dt.ToUniversal();
    return date.ToText("yyyy") + sepereter + date.ToText("MM") + sepereter + date.ToText("dd");
}

QString DateHelper::GetTimeString(const DateTime &dt, const QString &sepereter)
{
    return GetTimeShortString(dt, sepereter) + sepereter + dt.ToUniversal().ToText("ss");
}

QString DateHelper::GetTimeShortString(const DateTime &dt, const QString &sepereter)
{
    const DateTime date = dt.ToUniversal();
    return date.ToText("HH") + sepereter + date.ToText("mm");
}

QString DateHelper::SecToTimeFormat(double sec)
{
    const qint64 seconds = qint64(sec);
    return QString("%1:%2:%3")
        .arg(seconds / 3600, 2, 10, QChar('0'))
        .arg(seconds / 60 % 60, 2, 10, QChar('0'))
        .arg(seconds % 60, 2, 10, QChar('0'));
}

bool DateHelper::IsInLifespanTime(const DateTime &Target, const DateTime &MinVal, const DateTime &MaxVal)
{
    return MinVal < Target && Target < MaxVal;
}

bool DateHelper::InSpan(const DateTime &Target, const DateTime &Min, const DateTime &Max)
{
    return Min <= Target && Target <= Max;
}
bool DateHelper::InSpan(const DateTime &Min, const DateTime &Max) { return InSpan(ServerTimeManager::Now(), Min, Max); }

bool DateHelper::IsSpanCovered(
    const DateTime &SpanAFrom, const DateTime &SpanATo, const DateTime &SpanBFrom, const DateTime &SpanBTo)
{
    return IsInLifespanTime(SpanAFrom, SpanBFrom, SpanBTo) || IsInLifespanTime(SpanATo, SpanBFrom, SpanBTo)
        || IsInLifespanTime(SpanBFrom, SpanAFrom, SpanATo) || IsInLifespanTime(SpanBTo, SpanAFrom, SpanATo);
}

DateTime DateHelper::CurrentDate(const DateTime &Target) { return Target.AddHours(-5).Date(); }

const DateHelper::WaitForSec &DateHelper::GetWaitForSec(float sec)
{
    return StockedWaitSec.try_emplace(sec, WaitForSec{sec}).first->second;
}
