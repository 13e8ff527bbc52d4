#pragma once
#include <QList>

// Numbers in the order in which they came.
class NumberList : public QList<double> {
public:
    virtual ~NumberList() = default;
    virtual void Gain(double value) { append(value); }
    virtual void Gain(int value) { append(value); }
    void Lose(double value) { removeOne(value); }
    bool Has(double value) const { return contains(value); }
};
