#pragma once
#include "DebugHelper.h"
#include "S.h"
#include <QStringList>

// Shows in the log how a JSON list of texts reads, and how it is written again.
struct MyTester {
    QString Body;

    void Test221115() const
    {
        const auto list = S::FromJson<QStringList>(Body);
        DebugHelper::L(list.join(", "));
        DebugHelper::L(S::ToJson(list));
    }
};
