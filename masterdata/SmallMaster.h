#pragma once
#include "Json.h"
#include "OrderedMap.h"

// What the rows of the small tables share: leagues, news banners and unions, which live apart from the master data.
struct SmallMaster {
    using ConditionMap = OrderedMap<double>;

    QString ID;
    int Order = 0;
    int Version = 0;
    QString Enable;  // ID of the span row of its running time
    ConditionMap CondBody;
    RECORD

    virtual ~SmallMaster() = default;
};
