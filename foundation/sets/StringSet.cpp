/*
 * Keeps an ordered list of keys, with a hash index beside it that speeds up searches in long
 * lists. An empty index means that none is in use, so the changing methods update it only when it
 * has content, and Has builds it when needed.
 */
#include "StringSet.h"

bool StringSet::Has(const QString &key) const
{
    constexpr qsizetype LongList = 16;
    if (keys.size() < LongList) return keys.contains(key);
    if (index.isEmpty()) index = QSet<QString>(keys.cbegin(), keys.cend());
    return index.contains(key);
}

void StringSet::Gain(const QString &key)
{
    if (!Has(key)) append(key);
    // Listeners are told even when the key was there already; Lose does the same for an absent
    // key.
    changed.Invoke(key);
}

void StringSet::Lose(const QString &key)
{
    if (Has(key)) removeAt(keys.indexOf(key));
    changed.Invoke(key);
}

bool StringSet::NotYet(const QString &key)
{
    if (Has(key)) return false;
    Gain(key);
    return true;
}

void StringSet::Limit(int num)
{
    if (keys.size() <= num) return;
    // With 5 keys and a num of 2 the first 3 go; a negative num empties the list.
    keys.remove(0, keys.size() - std::max(num, 0));
    index.clear();
}

void StringSet::append(const QString &text)
{
    keys.append(text);
    if (!index.isEmpty()) index.insert(text);
}

void StringSet::insert(qsizetype at, const QString &text)
{
    keys.insert(at, text);
    if (!index.isEmpty()) index.insert(text);
}

void StringSet::removeAt(qsizetype at)
{
    const QString gone = keys.takeAt(at);
    // append and insert allow duplicates, so the index drops a text only when its last copy is
    // gone.
    if (!index.isEmpty() && !keys.contains(gone)) index.remove(gone);
}

QString StringSet::takeFirst()
{
    // The list must not be empty here.
    const QString first = keys.first();
    removeAt(0);
    return first;
}

void StringSet::clear()
{
    keys.clear();
    index.clear();
}
