#pragma once
#include <QString>

// Numbers out of texts: blanks, a sign, "." and "," as group mark, no exponents. What is no number gives 0.
class NumberEx {
public:
    static double SafeDoubleParse(const QString &body);  // warns about what is no number
    static int SafeIntParse(const QString &body);        // truncates, stays inside its type
    static float SafeFloatParse(const QString &body);
    static qint64 SafeLongParse(const QString &body);  // raises FormatError

    static bool TrySafeIntParse(const QString &body, int &value);  // whole numbers only
    static bool TrySafeFloatParse(const QString &body, float &value);
    static bool TrySafeDoubleParse(const QString &body, double &value);
    static bool TrySafeLongParse(const QString &body, qint64 &value);
};
