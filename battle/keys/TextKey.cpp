#include "TextKey.h"
#include <QHash>

const char *TextKeys::Keep(const QString &text)
{
    static QHash<QString, QByteArray> kept;
    auto found = kept.constFind(text);
    if (found == kept.constEnd()) found = kept.insert(text, text.toUtf8());
    return found->constData();  // the bytes stay where they are when the table grows
}
