#pragma once
#include "GridMissionRow.h"
#include "RecycledList.h"
#include "TextField.h"

class ShopPurchaseConfirmScreen;
Q_MOC_INCLUDE("ShopPurchaseConfirmScreen.h")

// The panel of the shops and the bargains, below the currencies that they take; only the rows in sight exist.
// The lists of missions open in the list dialog of whichever scene runs, and need no panel.
class TownMissionManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Rows = RowList<GridMissionRow::RowMissionData>;

    // ---- missions (_Missions)

    static void SetListForDailyAll();  // all that can be done now
    static void SetListForSeason();
    static void SetListWithTag(const QString &tag);
    static void SetListForTotalRewardList();
    static void SetListForCharaSubMissions();  // of the running adventurer
    Q_INVOKABLE void SetListForDaily();        // the main ones; the panel explains missions meanwhile
    static void OpenExMissionList(const QList<ExMasterData *> &missions, int total, bool sublist);

    // ---- shops; tags and names of shops are found anywhere in a row's "Tag"

    static QString ShopName(const QString &parent);
    void SetListForShopList(const QString &parent);
    Q_INVOKABLE void SetListForTags(const QString &tag);
    void SetListForAllShopList();
    void SetListForPartsBargainList();
    void SetData(const Rows &rows);
    Q_INVOKABLE void UpdateFilter();
    void ResetListValues();  // after a purchase

    // Asks, pays and stores the part; a bargain tagged "Repeat" then asks again.
    void OfferBargain(const ExMasterData *part);

    // ---- what the player can pay with

    void SetCurrencyVisual(const QString &tag);
    void ResetCurrencyVisual() { SetCurrencyVisual(LastCurrencyTag); }
    static void SetEventPoint();
    void OpenEventPoint(bool on);
    Q_INVOKABLE void OnClickCurrencyHelp(int slot);
    Q_INVOKABLE void OnClickShopHelp();

    WIRED(Label, lblTitle, LblTitle);
    WIRED(RecycledList, listView, ListView);
    WIRED(TextField, ipfFilter, IPFFilter);
    WIRED(QQuickItem, goNothing, GONothing);  // in place of an empty list
    WIRED(QQuickItem, aboutRow1, AboutRow1);
    WIRED(QQuickItem, aboutRow2, AboutRow2);
    WIRED(QQuickItem, goEventPoint, GOEventPoint);
    WIRED(QQuickItem, goBtnHelpGSItems, GOBtnHelpGSItems);
    WIRED(Picture, imgIconCurrency0, ImgIconCurrency0);
    WIRED(Picture, imgIconCurrency1, ImgIconCurrency1);
    WIRED(Label, lblCurrency0, LblCurrency0);
    WIRED(Label, lblCurrency1, LblCurrency1);
    WIRED(ShopPurchaseConfirmScreen, confirm, Confirm);
    bool UseAbout = false;
    QString HelpCurrency0, HelpCurrency1, LastCurrencyTag;
    Rows AllRows, ShownRows;  // those that pass the filter

private:
    void Begin(const QString &title, bool isShop, bool useAbout);
    void ShowShop(const QString &title, const QString &tag, const std::function<bool(const ExMasterData *)> &belongs);
    void Offer(std::function<Rows()> offers);
    QQuickItem *MakeRow(int index);
    void BuyBargain(const ExMasterData *part, double price);
    std::function<Rows()> OnOffer;  // what the open shop sells now
};
