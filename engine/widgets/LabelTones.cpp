/*
 * Keeps one table for the running look; the lookup ignores alpha, and an unlisted colour comes
 * back unchanged.
 */
#include "LabelTones.h"
#include <QHash>

static QHash<QRgb, QColor> shown;

void LabelTones::Use(const QVariantMap &tones)
{
    shown.clear();
    for (auto tone = tones.begin(); tone != tones.end(); ++tone)
        shown[QColor(tone.key()).rgb()] = tone.value().value<QColor>();
}

QColor LabelTones::Of(QColor named) { return shown.value(named.rgb(), named); }
