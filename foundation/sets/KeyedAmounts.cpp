/*
 * Changes amounts by key for two kinds of entry, plain doubles and NumberSet counters. The small
 * overloads of AmountOf, Add and Take hide the difference, so the template code is the same for
 * both. Every access by key goes through ItemsReset, and Set works through Gain and Lose, which
 * tell the listeners.
 */
#include "KeyedAmounts.h"
#include "NumberSet.h"

static double AmountOf(double entry) { return entry; }
static double AmountOf(const NumberSet &entry) { return entry.Current(); }
static void Add(double &entry, double val) { entry += val; }
static void Add(NumberSet &entry, double val) { entry.Gain(val); }
static void Take(double &entry, double val) { entry -= val; }
static void Take(NumberSet &entry, double val) { entry.Use(val); }

template<class Entry> Entry &KeyedAmounts<Entry>::ItemsReset(const QString &key)
{
    return key.isEmpty() ? this->at(key) : (*this)[key];  // an empty key is never added and raises
}

template<class Entry> double KeyedAmounts<Entry>::Amount(const QString &key) { return AmountOf(ItemsReset(key)); }

template<class Entry> bool KeyedAmounts<Entry>::NotYet(const QString &key)
{
    if (Enough(key, 1)) return false;
    Set(key, 1);
    return true;
}

template<class Entry> void KeyedAmounts<Entry>::Gain(const QString &key, double val, double max)
{
    Entry &entry = ItemsReset(key);
    // Only the part up to max is added: 8 plus 5 with a max of 10 adds 2.
    Add(entry, AmountOf(entry) + val > max ? max - AmountOf(entry) : val);
    ValueChanged(key, AmountOf(entry));
}

template<class Entry> void KeyedAmounts<Entry>::Lose(const QString &key, double val, double min)
{
    Entry &entry = ItemsReset(key);
    // Likewise 5 less 8 with a min of 0 takes only 5, so a counter records 5 as used.
    Take(entry, AmountOf(entry) - val < min ? AmountOf(entry) - min : val);
    ValueChanged(key, AmountOf(entry));
}

template<class Entry> void KeyedAmounts<Entry>::Set(const QString &key, double val)
{
    const double amount = Amount(key);
    if (val > amount) Gain(key, val - amount);
    if (val < amount) Lose(key, amount - val);
    // This also tells listeners when the value was already right and neither branch ran.
    ValueChanged(key, Amount(key));
}

template<class Entry> void KeyedAmounts<Entry>::Reset(const QString &key) { ItemsReset(key) = Entry(); }

template<class Entry> QStringList KeyedAmounts<Entry>::PossIDList() const
{
    QStringList list;
    // A fraction counts as one more: 2.5 lists its key three times, and 0 or less not at all.
    for (const auto &[key, entry] : *this)
        for (int count = 0; count < AmountOf(entry); ++count) list << key;
    return list;
}

// The template bodies stand in this file, so each entry type in use must be instantiated here.
template class KeyedAmounts<double>;
template class KeyedAmounts<NumberSet>;
