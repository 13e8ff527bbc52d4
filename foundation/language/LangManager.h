#pragma once
#include "Behaviour.h"
#include "Singleton.h"

// Prepares the texts of the game in the scenes that start it, and answers them. Callers say L::S("WORD_OK").
class LangManager : public Behaviour, public Singleton<LangManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static constexpr auto ASSET_NAME = "lang";
    static inline QString LoadedHash;  // of the newest table, for problem reports

    bool Prepared = false;  // from the first publication on, before any table has come
    static bool IsReady();

    void InitLang();    // the player's language, then the tables, each over the one before
    void InitParams();  // screens read their texts again

    // The key's text in the player's language; "" when there is none. In the tables "$en" and "$ja" hand over to that
    // language, ":@F.A.B" is text F filled with texts A and B, "{[KEY]}" another text, "''" a double quote and "__" a
    // line break.
    static QString GetString(const QString &key);
    static bool ExistKey(const QString &Key);
    static void SetParamValue(const QString &key, const QString &value);

protected:
    void OnStart() override;
};
