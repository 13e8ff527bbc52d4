#pragma once
#include "OrderedMap.h"
#include <QString>

// Amounts of bought items, by kind, product and platform.
struct StoredPaidItem {
    OrderedMap<OrderedMap<OrderedMap<qint64>>> Amounts;
    void Set(const QString &itemtype, const QString &product, const QString &platform, qint64 value);
    QString ToJson() const;
};
