/*
 * Turns calendar dates, Unix seconds and text into a count of ticks and back. Calendar parts
 * aren't stored but divided out of the ticks at each call. Text comes in through Parse, which lets
 * a DateReader eat the string part by part, and goes out through ToText, whose named formats are
 * put together from patterns. The device's offset from UTC is asked of Machine when a date changes
 * between local and universal, and for the "O" text of a local one.
 */
#include "DateTime.h"
#include "Machine.h"
#include <chrono>
#include <cmath>

using namespace std::chrono;

namespace {

constexpr qint64 TicksPerDay = 86400 * DateTime::TicksPerSecond;
constexpr sys_days FirstDay = year(1) / 1 / 1;
constexpr qint64 LastTick = (sys_days(year(9999) / 12 / 31) - FirstDay).count() * TicksPerDay + TicksPerDay - 1;
// FirstDay lies 719162 days before 1970, a negative count; the minus makes it the ticks from year
// 1 to 1970.
constexpr qint64 UnixStart = -FirstDay.time_since_epoch().count() * TicksPerDay;
constexpr const char *Weekdays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
constexpr const char *Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

// Whole division drops the time of day. Ticks must not be negative, or it would round towards the
// later day.
year_month_day Calendar(qint64 ticks) { return FirstDay + days(ticks / TicksPerDay); }

QString Padded(qint64 number, int digits) { return QString::number(number).rightJustified(digits, u'0'); }

// Reads a date from left to right; each part says whether it was there.
struct DateReader {
    // What is still unread. A failed part may have eaten some of it, so callers give up instead of
    // trying another form.
    QStringView Rest;

    bool Sign(QChar sign)
    {
        if (!Rest.startsWith(sign)) return false;
        Rest = Rest.mid(1);
        return true;
    }
    bool Blanks()
    {
        const qsizetype before = Rest.size();
        while (Sign(u' ')) {}
        return Rest.size() < before;
    }
    // Stops after the given number of digits and leaves the others: "0900" with 2 gives 9 and
    // leaves "00". With no digit the number is 0 and nothing is eaten.
    int Digits(int &number, int most)  // how many were read
    {
        int count = 0;
        for (number = 0; count < most && count < Rest.size() && Rest[count] >= u'0' && Rest[count] <= u'9'; ++count)
            number = number * 10 + (Rest[count].unicode() - u'0');
        Rest = Rest.mid(count);
        return count;
    }
    int Name(const char *const *names, int count)  // from 1; 0 is none
    {
        for (int i = 0; i < count; ++i)
            if (Rest.startsWith(QLatin1String(names[i]), Qt::CaseInsensitive)) {
                // The names in both tables have three letters. "January" leaves "uary", and Date
                // then misses its blank.
                Rest = Rest.mid(3);
                return i + 1;
            }
        return 0;
    }

    bool Date(int &year, int &month, int &day)
    {
        if (Name(Weekdays, 7) && !(Sign(u',') && Blanks())) return false;
        int first;
        // The length of the first number tells the numeric forms apart: four digits are a year,
        // fewer a month. A blank behind it means a day with the month's name.
        const int length = Digits(first, 4);
        if (!length) return false;
        if (Blanks()) {  // 15 Jan 2023
            day = first;
            month = Name(Months, 12);
            return month && Blanks() && Digits(year, 4) == 4;
        }
        const QChar between = Rest.isEmpty() ? QChar() : Rest.front();
        if (between != u'/' && between != u'-') return false;
        int second, third;
        // Both separators must be the same: "2023/01-15" is refused.
        if (!Sign(between) || !Digits(second, 2) || !Sign(between)) return false;
        const bool yearFirst = length == 4;  // else 01/15/2023
        // A year at the end needs all four digits, while a day at the end may have one: "2023/1/5"
        // passes, "1/5/23" doesn't.
        if (Digits(third, yearFirst ? 2 : 4) < (yearFirst ? 1 : 4)) return false;
        year = yearFirst ? first : third;
        month = yearFirst ? second : first;
        day = yearFirst ? third : second;
        return true;
    }

    bool Time(qint64 &ticks)
    {
        int hour, minute, second = 0;
        if (!Digits(hour, 2) || !Sign(u':') || Digits(minute, 2) != 2) return false;
        if (Sign(u':') && Digits(second, 2) != 2) return false;
        if (hour > 23 || minute > 59 || second > 59) return false;
        ticks = (hour * 3600 + minute * 60 + second) * DateTime::TicksPerSecond;
        if (!Sign(u'.')) return true;
        int digit;
        // The first decimal is worth 1,000,000 ticks and each further one a tenth of that: ".25"
        // adds 2,000,000 and 500,000. From the eighth decimal on the unit is 0, so more digits are
        // read but add nothing.
        qint64 unit = DateTime::TicksPerSecond / 10;
        if (!Digits(digit, 1)) return false;
        do {
            ticks += digit * unit;
            unit /= 10;
        } while (Digits(digit, 1));
        return true;
    }

    bool Zone(qint64 &ticks)  // "Z", "GMT", "+09:00", "+0900"
    {
        ticks = 0;
        // Compared with the whole rest, so nothing may follow the name.
        for (const char *name : {"Z", "GMT", "UTC", "UT"})
            if (Rest.compare(QLatin1String(name), Qt::CaseInsensitive) == 0) {
                Rest = {};
                return true;
            }
        // Must be looked up before Sign eats the minus.
        const bool west = Rest.startsWith(u'-');
        int hours, minutes = 0;
        if (!Sign(u'+') && !Sign(u'-')) return false;
        if (!Digits(hours, 2)) return false;
        // The colon may be missing, and so may the minutes: "+09:00", "+0900" and "+09" all give
        // 32400 seconds.
        Sign(u':');
        if (!Rest.isEmpty() && Digits(minutes, 2) != 2) return false;
        if (hours > 14 || minutes > 59) return false;
        ticks = (hours * 3600 + minutes * 60) * (west ? -DateTime::TicksPerSecond : DateTime::TicksPerSecond);
        return true;
    }
};

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) : kind(kind)
{
    // Unlike Parse this doesn't check the date. The month must be 1 to 12; a day past its end runs
    // on, so 30 February 2023 becomes 2 March.
    const sys_days date = std::chrono::year(year) / month / day;
    ticks = (date - FirstDay).count() * TicksPerDay + (hour * 3600LL + minute * 60 + second) * TicksPerSecond;
}

DateTime DateTime::FromUnix(double seconds, Kind kind) { return DateTime(UnixStart, kind).AddSeconds(seconds); }
DateTime DateTime::Max() { return DateTime(LastTick); }
double DateTime::ToUnix() const { return double(ticks - UnixStart) / TicksPerSecond; }

DateTime DateTime::ToUniversal() const
{
    // The offset is in seconds, positive when local clocks are ahead: with 32400, 09:00 local
    // becomes 00:00 UTC. AddSeconds keeps the old mark, so the new one is set afterwards.
    return kind == Kind::Utc ? *this : AddSeconds(-Machine::I().UtcOffset()).Marked(Kind::Utc);
}

DateTime DateTime::ToLocal() const
{
    // An unmarked reading already counts as local and only gets the mark.
    return kind == Kind::Utc ? AddSeconds(Machine::I().UtcOffset()).Marked(Kind::Local) : Marked(Kind::Local);
}

int DateTime::Year() const { return int(Calendar(ticks).year()); }
int DateTime::Month() const { return int(unsigned(Calendar(ticks).month())); }
int DateTime::Day() const { return int(unsigned(Calendar(ticks).day())); }
int DateTime::Hour() const { return int(ticks / (3600 * TicksPerSecond) % 24); }
int DateTime::Minute() const { return int(ticks / (60 * TicksPerSecond) % 60); }
int DateTime::Second() const { return int(ticks / TicksPerSecond % 60); }
int DateTime::DayOfWeek() const { return int((ticks / TicksPerDay + 1) % 7); }  // 0001-01-01 was a Monday
DateTime DateTime::Date() const { return DateTime(ticks - ticks % TicksPerDay, kind); }

DateTime DateTime::AddSeconds(double seconds) const
{
    const double moved = seconds * TicksPerSecond;
    // Tested before rounding, since llround has no defined result for a number beyond 64 bits.
    // Below this bound the sum of two values up to LastTick, about 3.2e18 each, still fits and can
    // be clamped.
    if (std::fabs(moved) < double(LastTick))
        return DateTime(std::clamp(ticks + std::llround(moved), 0LL, LastTick), kind);
    return moved > 0 ? DateTime(LastTick, kind) : DateTime(0, kind);
}

QString DateTime::ToText(const QString &format) const
{
    if (format == u"G") return ToText("MM/dd/yyyy HH:mm:ss");
    if (format == u"u") return ToText("yyyy-MM-dd HH:mm:ss") + u'Z';
    if (format == u"r") {
        // The names and "GMT" stay outside the patterns, where the M would be replaced by the
        // month. The reading isn't converted, so call ToUniversal first if it isn't UTC.
        return Weekdays[DayOfWeek()] + ToText(", dd ") + Months[Month() - 1] + ToText(" yyyy HH:mm:ss") + " GMT";
    }
    if (format == u"O") {
        const QString reading = ToText("yyyy-MM-ddTHH:mm:ss.fffffff");
        if (kind != Kind::Local) return kind == Kind::Utc ? reading + u'Z' : reading;
        const int offset = Machine::I().UtcOffset() / 60;
        // The sign is written apart and the parts are taken from the absolute value: -210 minutes
        // become "-03:30".
        return reading + (offset < 0 ? u'-' : u'+') + Padded(std::abs(offset) / 60, 2) + u':'
             + Padded(std::abs(offset) % 60, 2);
    }

    const year_month_day date = Calendar(ticks);
    QString text;
    for (qsizetype i = 0, length; i < format.size(); i += length) {
        const QChar sign = format[i];
        // Takes a run of equal characters as one piece, whose length is the least number of
        // digits: in January "M" gives "1" and "MM" gives "01".
        for (length = 1; i + length < format.size() && format[i + length] == sign;) ++length;
        switch (sign.unicode()) {
        case u'y':
            text += length == 2 ? Padded(int(date.year()) % 100, 2) : Padded(int(date.year()), int(length));
            break;
        case u'M': text += Padded(unsigned(date.month()), int(length)); break;
        case u'd': text += Padded(unsigned(date.day()), int(length)); break;
        case u'H': text += Padded(Hour(), int(length)); break;
        case u'm': text += Padded(Minute(), int(length)); break;
        case u's': text += Padded(Second(), int(length)); break;
        // Padded to all seven decimals first, then cut, not rounded: 500,000 ticks are "0500000",
        // and "fff" shows "050".
        case u'f': text += Padded(ticks % TicksPerSecond, 7).left(length); break;
        default: text += format.mid(i, length);
        }
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(const QString &text)
{
    DateReader reader{QStringView(text).trimmed()};
    int year, month, day;
    qint64 time = 0, offset = 0;
    if (!reader.Date(year, month, day)) return {};
    const year_month_day date = std::chrono::year(year) / month / day;
    // Refuses days such as 30 February. Year 0 is valid for chrono but lies before the first tick.
    if (!date.ok() || year < 1) return {};

    const bool hasTime = !reader.Rest.isEmpty();
    // Whatever follows the date must be a time; a zone is accepted only behind one.
    if (hasTime && !(reader.Sign(u'T') || reader.Blanks())) return {};
    if (hasTime && !reader.Time(time)) return {};
    reader.Blanks();
    const bool hasZone = !reader.Rest.isEmpty();
    if (hasZone && (!reader.Zone(offset) || !reader.Rest.isEmpty())) return {};

    // Taking the offset away gives UTC: 03:00 with "+09:00" is 18:00 of the day before. Near the
    // first or last day this can leave the range, hence the clamp.
    const qint64 ticks = (sys_days(date) - FirstDay).count() * TicksPerDay + time - offset;
    return DateTime(std::clamp(ticks, 0LL, LastTick), hasZone ? Kind::Utc : Kind::None);
}
