#pragma once
#include <QStringList>

// The language of the game, by its name ("English"). The device's own until the player has chosen.
class GameLanguage {
public:
    static constexpr auto Key = "MY_LANG";                       // in the preferences
    static inline QStringList Supported{"English", "Japanese"};  // what the options offer

    static bool IsChosen();
    static QString Name();  // the first question settles and stores it
    static void Choose(const QString &name);
    static QString OfDevice();  // a supported one; English when the device's isn't

    struct Known {
        QString Name, Caption;  // as the tables and phones call it; as its speakers do
    };
    static const QList<Known> &All();  // also those that nobody has begun
    static QString Caption(const QString &name);
};
