#include "GameLanguage.h"
#include "Machine.h"
#include "Preferences.h"

bool GameLanguage::IsChosen() { return Preferences::Has(Key); }
void GameLanguage::Choose(const QString &name) { Preferences::Set(Key, name); }

QString GameLanguage::Name()
{
    if (!IsChosen()) Choose(OfDevice());
    return Preferences::Text(Key);
}

QString GameLanguage::OfDevice()
{
    const QString device = Machine::I().Language();
    return device == "Japanese" || Supported.contains(device) ? device : "English";
}

QString GameLanguage::Caption(const QString &name)
{
    for (const Known &language : All())
        if (language.Name == name) return language.Caption;
    return name;
}
