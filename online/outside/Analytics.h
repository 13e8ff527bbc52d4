#pragma once
#include "OrderedMap.h"

// Counts what players do. Nothing leaves this machine: the events stand one a line in "analytics.jsonl" below the data
// folder, which begins anew when it has grown large.
class Analytics {
public:
    static void CustomEvent(const QString &key, const OrderedMap<QString> &parameters = {});
    static void Transaction(const QString &productId, double amount, const QString &currency);

private:
    static constexpr qint64 MostBytes = 1 << 20;
};
