#pragma once
#include "Json.h"

// One counter: what came in, what went out, and a change to come that screens show before it is paid.
class NumberSet {
public:
    double gain = 0;
    double used = 0;
    virtual ~NumberSet() = default;

    virtual double Current() const { return gain - used; }
    virtual void Gain(double value) { gain += value; }
    virtual void Use(double value) { used += value; }
    bool Enough(double value) const { return value <= Current(); }

    void SetTemp(double val) { temp = val; }  // negative: a price
    void ResetTemp() { temp = 0; }
    bool EnoughTemp() const { return Current() + temp >= 0; }
    void ApplyTemp();
    QString CurrentForPlusMinus(const QString &format = "") const;  // what it will be, coloured by the change
    QString View(const QString &format = "") const;                 // what it is, coloured against what it will be
    RECORD

private:
    double temp = 0;
};
