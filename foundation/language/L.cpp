#include "L.h"
#include <QDebug>

QString L::F(const QString &format, const QStringList &args)
{
    try {
        return TextFormat::Fill(format, args);
    } catch (const FormatError &error) {
        qCritical().noquote().nospace() << "Failed Format! @" << format << '\n' << error.what();
        return "";
    }
}
