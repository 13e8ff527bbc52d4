#pragma once
#include <QString>

// Names a mistake in the designers' tables in the log, once for each text. The fight goes on without what is broken.
class BadContent {
public:
    static void Report(const QString &mistake);
    static void Forget();  // what it has named
};
