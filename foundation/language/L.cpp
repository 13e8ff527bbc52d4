#include "L.h"
#include <QDebug>
#include <QRegularExpression>

QString L::Singulars(const QString &text)
{
    struct Ending {
        QRegularExpression Plural;
        QString Singular;
    };
    // clang-format off
    static const QString one = R"((\b1(?:</color>)?[ \x{2009}]+(?:)";
    static const Ending endings[] = {
        {QRegularExpression(one + "turn|room|win|[Ss]oulstone|Golden shard|Death fragment|[Ss]eason point))s\\b"), "\\1"},
        {QRegularExpression(one + "Dark stud))ies\\b"), "\\1y"},
        {QRegularExpression(one + "Dried lea))ves\\b"), "\\1f"},
    };
    // clang-format on
    QString result = text;
    if (text.contains('1'))
        for (const Ending &ending : endings) result.replace(ending.Plural, ending.Singular);
    return result;
}

QString L::F(const QString &format, const QStringList &args)
{
    try {
        return TextFormat::Fill(format, args);
    } catch (const FormatError &error) {
        qCritical().noquote().nospace() << "Failed Format! @" << format << '\n' << error.what();
        return "";
    }
}
