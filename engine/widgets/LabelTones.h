#pragma once
#include <QColor>
#include <QVariantMap>

// Which colours labels show for those that tags name: rules say <color=#F00>, the look says which red that is.
class LabelTones {
public:
    static void Use(const QVariantMap &tones);  // "#f00": the colour shown
    static QColor Of(QColor named);
};
