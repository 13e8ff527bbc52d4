#pragma once
#include "Event.h"
#include <QList>
#include <memory>

// Records in the order in which they came, each the very object that was given.
template<class T> class MasterIDSet : public QList<std::shared_ptr<T>> {
public:
    void Gain(const std::shared_ptr<T> &val)
    {
        this->append(val);
        changed.Invoke();
        added.Invoke();
    }
    void Delete(const std::shared_ptr<T> &val)
    {
        if (!this->removeOne(val)) return;
        changed.Invoke();
        removed.Invoke();
    }
    Event<> &OnAdd() { return added; }
    Event<> &OnRemove() { return removed; }
    Event<> &OnChanged() { return changed; }

private:
    Event<> added, removed, changed;
};
