#pragma once
#include "Event.h"
#include "OrderedMap.h"
#include <QVariantMap>
#include <QString>
#include <QStringList>
#include <limits>

class ExMasterData;
using StringDoubleEvent = Event<QString, double>;
using KeyValueEvent = Event<QVariantMap>;

// Amounts by key, in the order in which the keys came. Asking for the amount of an absent key adds it with 0, so it
// appears in the next save. Every change is told with the new amount.
template<class Entry> class KeyedAmounts : public OrderedMap<Entry> {
public:
    double Amount(const QString &key);
    bool Has(const QString &key) { return Enough(key, 1); }
    bool Enough(const QString &key, double val) { return !(val > Amount(key)); }
    bool NotYet(const QString &key);  // true once, then the amount is 1
    void Gain(const QString &key, double val, double max = std::numeric_limits<double>::max());
    void Lose(const QString &key, double val, double min = 0);
    void Set(const QString &key, double val);  // by a gain or a loss; nothing goes below 0
    void Reset(const QString &key);            // tells nobody

    QList<ExMasterData *> MasterList(const QString &TargetTable);  // rows whose ID is a key, with their amounts
    QStringList PossIDList() const;                                // each key as often as it is owned

    void ValueChanged(const QString &key, double value) { changed.Invoke(key, value); }
    StringDoubleEvent &OnChanged() { return changed; }

private:
    Entry &ItemsReset(const QString &key);
    StringDoubleEvent changed;
};
