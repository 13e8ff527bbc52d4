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

const QList<GameLanguage::Known> &GameLanguage::All()
{
    // Brazilian Portuguese has no name of its own on phones.
    static const QList<Known> languages{{"Japanese", "日本語"}, {"English", "English"}, {"French", "français"},
        {"German", "Deutsch"}, {"Korean", "한국"}, {"Chinese", "繁體中文"}, {"ChineseSimplified", "簡体中文"},
        {"Spanish", "Espanol"}, {"Italian", "italiano"}, {"Portuguese", "Português"},
        {"Basque", "Português brasileiro"}, {"Russian", "русский"}};
    return languages;
}

QString GameLanguage::Caption(const QString &name)
{
    for (const Known &language : All())
        if (language.Name == name) return language.Caption;
    return name;
}
