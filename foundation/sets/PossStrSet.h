#pragma once
#include "DateTime.h"
#include "Event.h"
#include "OrderedMap.h"

using String2Event = Event<QString, QString>;

// Texts and dates by key, in the order in which the keys came. Reading never adds a key.
class PossStrSet : public OrderedMap<QString> {
public:
    QString Get(const QString &key) const;  // "" when absent
    bool Has(const QString &key) const { return contains(key); }
    void Set(const QString &key, const QString &val);
    void Set(const QString &key, const DateTime &date) { Set(key, date.ToText()); }
    DateTime GetDate(const QString &key) const;  // the smallest date when absent or unreadable

    bool Past(const QString &key, const DateTime &date) const { return date >= GetDate(key); }
    bool Past(const QString &key) const;                  // by the server clock
    bool Past(const QString &key, double seconds) const;  // by the server clock, so many seconds from now

    String2Event &OnChanged() { return changed; }

private:
    String2Event changed;
};
