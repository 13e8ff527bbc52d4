#pragma once
#include "DateTime.h"
#include "Event.h"
#include "OrderedMap.h"
#include <functional>

// Settings that operators change while the game runs. Reading never waits: until the first answer of this run the last
// run's values hold, and for absent keys the caller's default.
class BWRemoteConfigService {
public:
    BWRemoteConfigService();
    void Init(const std::function<void()> &OnEnd = {});  // asks the service; ends also without an answer
    bool IsReady() const { return isReady; }             // an answer has come in this run
    Event<> Fetched;

    int GetInt(const QString &key, int absent) const;
    bool GetBool(const QString &key, bool absent) const;
    QString GetString(const QString &key, const QString &absent) const;
    double GetDouble(const QString &key, double absent) const;
    DateTime GetDate(const QString &key, const DateTime &absent) const;  // Japan time, without a zone or with "Z"

    void Set(const OrderedMap<QString> &values);  // also kept for the next run

private:
    void AfterFetch(const QString &text);
    const QString *Find(const QString &key) const;

    OrderedMap<QString> values;
    bool isReady = false;
};
