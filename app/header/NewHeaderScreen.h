#pragma once
#include "HeaderCurrencySlot.h"
#include "Singleton.h"
#include "Widgets.h"
#include "WiredList.h"
#include <optional>

// The header of town and dungeon: the menu, the free currencies, and notices that arrive while the game runs. Its look,
// with the values it shows, is TopHeader.qml.
class NewHeaderScreen : public Behaviour, public Singleton<NewHeaderScreen> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *screenMain MEMBER ScreenMain)
    Q_PROPERTY(QQuickItem *gmoShard MEMBER GMOShard)
    Q_PROPERTY(QQuickItem *gmoFloor MEMBER GMOFloor)
    Q_PROPERTY(QQuickItem *gmoCurrencyList MEMBER GMOCurrencyList)
    Q_PROPERTY(Picture *imgBtnDungeon MEMBER ImgBtnDungeon)
    Q_PROPERTY(QQuickItem *imgBtnMenu MEMBER ImgBtnMenu)
    Q_PROPERTY(QQmlListProperty<HeaderCurrencySlot> frees READ FreesWiring)

public:
    using Behaviour::Behaviour;

    static inline bool NoticeVer = false;  // pending until the player has answered: a new version,
    static inline bool NoticeHot = false;  // a repair,
    static inline bool NoticeWeb = false;  // something on the web page
    static inline bool IsSocial = false;   // the chat is the union's

    QPointer<QQuickItem> ScreenMain;
    QPointer<QQuickItem> GMOShard, GMOFloor;  // shown in the town; in the dungeon
    QPointer<QQuickItem> GMOCurrencyList;
    QPointer<Picture> ImgBtnDungeon;
    QPointer<QQuickItem> ImgBtnMenu;  // anything with a colour
    QList<QPointer<HeaderCurrencySlot>> Frees;

    Q_INVOKABLE void SetVisual();  // everything but the value labels, which refresh by themselves
    static void ResetVisual();
    static void SetFreeVals();

    Q_INVOKABLE void OnClickMenu();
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
    QQmlListProperty<HeaderCurrencySlot> FreesWiring() { return WiredList(this, Frees); }
    void FillFrees();
    void TellNotice(bool &pending, const char *text);
};
