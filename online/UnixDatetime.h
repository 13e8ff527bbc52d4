#pragma once
#include "DateTime.h"

// An instant as seconds since 1970-01-01 00:00 UTC; 0 is none.
class UnixDatetime {
public:
    double Value = 0;

    UnixDatetime() = default;
    explicit UnixDatetime(double seconds) : Value(seconds) {}
    explicit UnixDatetime(const DateTime &date) { Set(date); }

    void Set(const DateTime &date);  // whole seconds of the reading, whatever its mark
    void Set(double seconds) { Value = seconds; }
    DateTime Get() const;  // marked UTC, to the nearest millisecond
    QString Current() const { return Get().ToText("u"); }
    QString JSTCurrent() const;

    void SavePP(const QString &key) const;  // in the preferences
    void LoadPP(const QString &key);
    static UnixDatetime RestorePP(const QString &key);

    bool IsEmpty() const { return Value == 0; }
    bool IsInSpan(const UnixDatetime &min, const UnixDatetime &max) const
    {
        return min.Value < Value && Value < max.Value;
    }
    bool IsNotPast(const UnixDatetime &target) const { return Value < target.Value; }
    bool IsPast(const UnixDatetime &target) const { return Value > target.Value; }  // later than the target
    void Gain(int sec) { Value += sec; }
    void Reduce(int sec) { Value -= sec; }
};
