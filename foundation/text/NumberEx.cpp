/*
 * Reads numbers from texts on top of TextFormat::ParseNumber. The Safe calls for int and float
 * limit the result to their type, while the TrySafe calls refuse what doesn't fit and report it.
 * Whole numbers of the TrySafe kind and SafeLongParse all pass through TrySafeLongParse, which
 * rereads the digits for full precision.
 */
#include "NumberEx.h"
#include "DebugHelper.h"
#include "TextFormat.h"
#include <algorithm>
#include <cmath>
#include <limits>

using IntLimits = std::numeric_limits<int>;
using FloatLimits = std::numeric_limits<float>;

double NumberEx::SafeDoubleParse(const QString &body)
{
    // There is no start value, so ParseNumber has to write one even when it fails.
    double value;
    if (!TextFormat::ParseNumber(body, value)) DebugHelper::W("SafeDoubleParse failed invalid body! @" + body);
    return value;
}

int NumberEx::SafeIntParse(const QString &body)
{
    // Limits first, then truncates: "2.9" gives 2 and "3000000000" gives 2147483647. A cast of a
    // value outside the range would be undefined.
    return int(std::clamp<double>(SafeDoubleParse(body), IntLimits::min(), IntLimits::max()));
}

float NumberEx::SafeFloatParse(const QString &body)
{
    return float(std::clamp<double>(SafeDoubleParse(body), FloatLimits::lowest(), FloatLimits::max()));
}

qint64 NumberEx::SafeLongParse(const QString &body)
{
    qint64 value;
    if (!TrySafeLongParse(body, value)) throw FormatError(("this is no whole number: " + body).toStdString());
    return value;
}

bool NumberEx::TrySafeIntParse(const QString &body, int &value)
{
    qint64 whole;
    // The order matters: whole is compared only after the parse succeeded.
    const bool fits = TrySafeLongParse(body, whole) && whole >= IntLimits::min() && whole <= IntLimits::max();
    value = fits ? int(whole) : 0;
    return fits;
}

bool NumberEx::TrySafeFloatParse(const QString &body, float &value)
{
    double number;
    const bool fits = TextFormat::ParseNumber(body, number) && std::abs(number) <= FloatLimits::max();
    value = fits ? float(number) : 0;
    return fits;
}

bool NumberEx::TrySafeDoubleParse(const QString &body, double &value) { return TextFormat::ParseNumber(body, value); }

bool NumberEx::TrySafeLongParse(const QString &body, qint64 &value)
{
    value = 0;
    double number;
    // "5.00" passes as whole, "5.5" doesn't.
    if (!TextFormat::ParseNumber(body, number) || number != std::trunc(number)) return false;
    QString digits;  // a double has too few digits for the largest numbers
    for (const QChar sign : body) {
        if (sign == '.') break;
        // Group marks are skipped, so "1,234.00" leaves "1234".
        if (sign.isDigit()) digits += sign;
    }
    bool fits = digits.isEmpty();
    // The sign goes in before the conversion, so that the smallest qint64 fits too; an overflow
    // clears fits and gives 0.
    value = fits ? 0 : ((body.contains('-') ? "-" : "") + digits).toLongLong(&fits);
    return fits;
}
