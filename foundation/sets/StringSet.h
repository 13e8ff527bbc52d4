#pragma once
#include "Event.h"
#include <QSet>
#include <QStringList>

class ExMasterData;
using StringEvent = Event<QString>;

// Keys in the order in which they came. Gain keeps each key once; append doesn't ask, for plain lists of texts.
class StringSet {
public:
    using value_type = QString;
    StringSet() = default;
    StringSet(std::initializer_list<QString> keys) : keys(keys) {}
    StringSet(const QStringList &keys) : keys(keys) {}

    bool Has(const QString &key) const;
    void Gain(const QString &key);
    void Lose(const QString &key);
    void Set(const QString &key, bool val) { val ? Gain(key) : Lose(key); }
    bool NotYet(const QString &key);  // true once, then the key is there
    bool KeyGetting(const QString &key) { return NotYet(key); }
    void Limit(int num);  // the oldest keys go
    QList<ExMasterData *> MasterList(const QString &TargetTable) const;

    void AddListener(StringEvent::Listener action) { changed.AddListener(std::move(action)); }
    void RemoveAllListener() { changed.RemoveAllListeners(); }

    const QStringList &List() const { return keys; }
    qsizetype size() const { return keys.size(); }
    bool isEmpty() const { return keys.isEmpty(); }
    const QString &operator[](qsizetype index) const { return keys[index]; }
    auto begin() const { return keys.cbegin(); }
    auto end() const { return keys.cend(); }
    void append(const QString &text);
    void push_back(const QString &text) { append(text); }
    void insert(qsizetype index, const QString &text);
    void removeAt(qsizetype index);
    QString takeFirst();
    void reserve(qsizetype size) { keys.reserve(size); }
    void clear();
    friend bool operator==(const StringSet &a, const StringSet &b) { return a.keys == b.keys; }

private:
    QStringList keys;
    mutable QSet<QString> index;  // made by the first search of a long list
    StringEvent changed;
};
