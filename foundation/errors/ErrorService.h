#pragma once
#include "PossStrSet.h"

// Remembers the last failure of every section of the program, for problem reports.
class ErrorService {
public:
    void SetSectionErrorHistory(const QString &key, const QString &error) { errorHistory.Set(key, error); }
    QString GetJsonHistory() const;

private:
    PossStrSet errorHistory;
};
