/*
 * Runs the number parsers over texts with commas, fractions, letters and too many digits, and logs
 * each result.
 */
#include "HelperTestScript.h"
#include "DebugHelper.h"
#include "Frame.h"
#include "NumberEx.h"
#include <QStringList>

template<class Parser> static void Check(const QString &kind, Parser parse, const QStringList &texts)
{
    for (const QString &text : texts) {
        // Logged before the parsing, so that a text which raises an error can still be told from
        // the log.
        DebugHelper::L("Check " + kind + " @" + text);
        Frame::Guard("number", [&] { DebugHelper::L(QString::number(double(parse(text)), 'g', 17)); });
    }
}

void HelperTestScript::Number_ParsingTest()
{
    const QStringList broken{"1.55", "1,555", "987654321", "99987654321"},
        whole{"1555", "1,555", "987654321", "99987654321"};
    Check("Float", NumberEx::SafeFloatParse, broken);
    Check("Int", NumberEx::SafeIntParse, whole);
    Check("Double", NumberEx::SafeDoubleParse, broken);
    Check("Long", NumberEx::SafeLongParse, whole);
    // The last text is 99 nines, far beyond the range of an int and of a float.
    for (const QString &text : {QString("500.500"), QString("500a"), QString(99, '9')}) {
        Check("Int", NumberEx::SafeIntParse, {text});
        Check("Float", NumberEx::SafeFloatParse, {text});
    }
}
