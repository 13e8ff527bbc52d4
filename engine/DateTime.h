#pragma once
#include <QString>
#include <compare>
#include <optional>

// A date is a reading (ticks of 100 ns since 0001-01-01 00:00) and a mark that says whose reading it is. Comparing and
// subtracting use the reading and ignore the mark. One invariant culture for every text.
class DateTime {
public:
    enum class Kind { None, Utc, Local };
    static constexpr qint64 TicksPerSecond = 10'000'000;

    constexpr DateTime() = default;  // the smallest date
    constexpr explicit DateTime(qint64 ticks, Kind kind = Kind::None) : ticks(ticks), kind(kind) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::None);
    static DateTime FromUnix(double secondsSince1970, Kind kind = Kind::Utc);
    static DateTime Max();

    qint64 Ticks() const { return ticks; }
    Kind Mark() const { return kind; }
    DateTime Marked(Kind mark) const { return DateTime(ticks, mark); }
    DateTime ToUniversal() const;  // unmarked and local readings are the device's; a UTC one stays
    DateTime ToLocal() const;
    double ToUnix() const;  // of the reading as it stands

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int DayOfWeek() const;  // Sunday 0
    DateTime Date() const;  // midnight of the day

    DateTime AddSeconds(double seconds) const;  // saturates at both ends
    DateTime AddMinutes(double minutes) const { return AddSeconds(minutes * 60); }
    DateTime AddHours(double hours) const { return AddSeconds(hours * 3600); }
    DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
    double SecondsSince(const DateTime &earlier) const { return double(ticks - earlier.ticks) / TicksPerSecond; }

    // "u" yyyy-MM-dd HH:mm:ssZ without conversion, "O" round trip with 7 decimals, "r" RFC 1123,
    // "G" the general form MM/dd/yyyy HH:mm:ss, else a pattern such as "yyyy/MM/dd HH:mm".
    QString ToText(const QString &format = "G") const;

    // Blanks allowed. With a zone or offset: the UTC reading, marked UTC; without: as written, unmarked.
    // Forms: yyyy/MM/dd and yyyy-MM-dd with or without a time, also "T", fractions, "Z", "+09:00"; general; RFC 1123.
    static std::optional<DateTime> Parse(const QString &text);

    friend constexpr std::strong_ordering operator<=>(const DateTime &a, const DateTime &b)
    {
        return a.ticks <=> b.ticks;
    }
    friend constexpr bool operator==(const DateTime &a, const DateTime &b) { return a.ticks == b.ticks; }

private:
    qint64 ticks = 0;
    Kind kind = Kind::None;
};
