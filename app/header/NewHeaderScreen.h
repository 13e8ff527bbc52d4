#pragma once
#include "HeaderCurrencySlot.h"
#include "PChat.h"
#include "Singleton.h"
#include "Widgets.h"
#include <optional>

// The header of town and dungeon: the menu, the whispers, the free currencies, and notices that arrive while the game
// runs. Its look, with the values it shows, is TopHeader.qml.
class NewHeaderScreen : public Behaviour, public Singleton<NewHeaderScreen> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    static constexpr auto PLAYER_PREFS_KEY_AGREE_USAGE = "Agree.Whisperer";  // reserved for the whispers' terms
    static inline bool NoticeVer = false;  // pending until the player has answered: a new version,
    static inline bool NoticeHot = false;  // a repair,
    static inline bool NoticeWeb = false;  // something on the web page
    static inline bool IsSocial = false;   // the chat is the union's

    WIRED(QQuickItem, screenMain, ScreenMain);
    WIRED(QQuickItem, gmoShard, GMOShard);  // shown in the town
    WIRED(QQuickItem, gmoFloor, GMOFloor);  // in the dungeon
    WIRED(QQuickItem, gmoCurrencyList, GMOCurrencyList);
    WIRED(QQuickItem, gmoButtonWhisper, GMOButtonWhisper);  // shown while the service answers
    WIRED(QQuickItem, gmoWhisperNotice, GMOWhisperNotice);
    WIRED(PChat, chat, Chat);
    WIRED(Picture, imgBtnDungeon, ImgBtnDungeon);
    WIRED(QQuickItem, imgBtnMenu, ImgBtnMenu);  // anything with a colour
    WIRED_LIST(HeaderCurrencySlot, frees, Frees);

    Q_INVOKABLE void SetVisual();  // everything but the value labels, which refresh by themselves
    static void ResetVisual();
    static void SetFreeVals();

    Q_INVOKABLE void OnClickMenu();
    Q_INVOKABLE void OnClickWhisper();
    Q_INVOKABLE void OnClickWarning(const QString &key);  // of the text that explains it
    Q_INVOKABLE void OnClickCurrency();
    Q_INVOKABLE void OnClickConnect();

    void DoNoticeVersion();
    void DoNoticeHotfix();
    void DoNoticeWebpage();
    void DoNoticeWhisper();
    void DoNoticeRanking(const QString &name, std::optional<qint64> score);
    void PrepareReceiveNotice();
    static QString ChatChannelName();

protected:
    void OnStart() override;

private:
    void FillFrees();
    void TellNotice(bool &pending, const char *text);
};
