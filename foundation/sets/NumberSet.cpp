/*
 * Books a pending change into a counter and writes the counter as coloured text.
 */
#include "NumberSet.h"
#include "N.h"
#include "TextFormat.h"

DESCRIBE(NumberSet, FIELDS(gain, used))

void NumberSet::ApplyTemp()
{
    // A pending -3 is booked as 3 used, so gain and used both keep growing.
    if (temp > 0) Gain(temp);
    if (temp < 0) Use(-temp);
    temp = 0;
}

QString NumberSet::CurrentForPlusMinus(const QString &format) const
{
    const QString text = TextFormat::Number(Current() + temp, format);
    if (temp == 0) return text;
    // With 10 and a pending -3 this shows 7 in red.
    return (temp > 0 ? "<color=#0FF>" : "<color=#F00>") + text + "</color>";
}

QString NumberSet::View(const QString &format) const
{
    return temp == 0 ? TextFormat::Number(Current(), format) : N::PMBody(Current(), Current() + temp, format);
}
