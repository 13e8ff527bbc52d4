/*
 * Tells the server's time by adding the running time of the program to a start moment, and derives
 * the game's days, weeks and months from it. SetServerStartTime sets two forms of that moment: one
 * shifted by HOUR_SERVER_JST_ADD for CurrentTime, one universal for Now2. Until then CurrentTime
 * reads the device clock.
 */
#include "ServerTimeManager.h"
#include "DebugHelper.h"
#include "Frame.h"
#include "Machine.h"
#include <cmath>

void ServerTimeManager::SetServerStartTime(const DateTime &date)
{
    DebugHelper::L("ST.SetServerStartTime = " + date.ToText("u"));
    // Time already run is taken off: 12:00:00 received at second 40 gives a start of 11:59:20, and
    // second 100 then reads 12:01:00.
    const DateTime start = date.ToUniversal().AddSeconds(-Frame::I().RealTime());
    ServerStartTime = start.AddHours(HOUR_SERVER_JST_ADD);
    ServerStartTime2 = UnixDatetime(start);
    Prepared = true;
}

void ServerTimeManager::UseDeviceClock()
{
    // Prepared stays as it is, so this serves Now2 alone.
    ServerStartTime2 = UnixDatetime(std::floor(Machine::I().UtcNow()) - Frame::I().RealTime());
}

void ServerTimeManager::Reset()
{
    ServerStartTime = DateTime();
    ServerStartTime2.reset();
    Prepared = false;
}

DateTime ServerTimeManager::CurrentTime()
{
    if (Prepared) return ServerStartTime.AddSeconds(Frame::I().RealTime());
    return DateTime::FromUnix(Machine::I().UtcNow()).AddHours(HOUR_SERVER_JST_ADD);
}

UnixDatetime ServerTimeManager::Now2()
{
    return UnixDatetime(ServerStartTime2.value_or(UnixDatetime()).Value + Frame::I().RealTime());
}

DateTime ServerTimeManager::ToUniversal(const DateTime &reading)
{
    return reading.AddHours(-HOUR_SERVER_JST_ADD).Marked(DateTime::Kind::Utc);
}

bool ServerTimeManager::IsInvalidTime() { return Now() < DateTime(2020, 1, 1) || Now() > DateTime(2050, 1, 1); }

DateTime ServerTimeManager::CurrentSystemDay() { return Now().AddHours(-SERVER_DAY_CHANGE_HOUR).Date(); }

DateTime ServerTimeManager::CurrentSystemMonthStartDay()
{
    const DateTime day = CurrentSystemDay();
    return day.AddDays(1 - day.Day());
}

DateTime ServerTimeManager::GetWeekStartDay(const DateTime &day)
{
    // Adding 7 keeps the remainder from going negative: with a change on day 1, day 0 goes back (0
    // - 1 + 7) % 7 = 6 days.
    return day.AddDays(-((day.DayOfWeek() - SERVER_WEEK_CHANGE + 7) % 7));
}

DateTime ServerTimeManager::GetWeekStartTime(const DateTime &day)
{
    return GetWeekStartDay(day).Date().AddHours(SERVER_DAY_CHANGE_HOUR);
}
DateTime ServerTimeManager::ThisDayChangedTime() { return CurrentSystemDay().AddHours(SERVER_DAY_CHANGE_HOUR); }
DateTime ServerTimeManager::ThisDayChangingTime() { return ThisDayChangedTime().AddDays(1); }
qint64 ServerTimeManager::GetTick(const DateTime &target)
{
    return (target.Ticks() - DateTime(1900, 1, 1).Ticks()) / DateTime::TicksPerSecond;
}
