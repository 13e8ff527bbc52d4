#include "GameLanguage.h"

// By itself, because the packing step asks for it, too.
const QList<GameLanguage::Known> &GameLanguage::All()
{
    // Brazilian Portuguese has no name of its own on phones.
    static const QList<Known> languages{{"Japanese", "日本語"}, {"English", "English"}, {"French", "français"},
        {"German", "Deutsch"}, {"Korean", "한국"}, {"Chinese", "繁體中文"}, {"ChineseSimplified", "簡体中文"},
        {"Spanish", "Espanol"}, {"Italian", "italiano"}, {"Portuguese", "Português"},
        {"Basque", "Português brasileiro"}, {"Russian", "русский"}};
    return languages;
}
