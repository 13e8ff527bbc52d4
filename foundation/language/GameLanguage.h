#pragma once
#include <QStringList>

// The language of the game, by its name ("English"). The device's own until the player has chosen.
class GameLanguage {
public:
    static constexpr auto Key = "MY_LANG";  // in the preferences
    static inline QStringList Supported{"English", "Japanese"};

    static bool IsChosen();
    static QString Name();  // the first question settles and stores it
    static void Choose(const QString &name);
    static QString OfDevice();  // a supported one; English when the device's isn't
};
