#pragma once
#include "AttachVisualInputField.h"
#include "AttachVisualSlider.h"
#include "Widgets.h"

class ExMasterData;
class TownMissionManager;
Q_MOC_INCLUDE("TownMissionManager.h")

// The sheet on which one offer of a shop is bought: chooses how many, checks, asks, pays and grants. What is bought is
// what the question named, whatever the sheet shows by the time of the answer.
class ShopPurchaseConfirmScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED(TownMissionManager, shop, Parent);
    WIRED(Label, lblName, LblName);
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Picture, imgAbout, ImgAbout);  // shows that a tap explains the goods
    WIRED(QQuickItem, gmoNum, GMONum);   // holds field and slider
    WIRED(Label, lblCurrentNum, LblCurrentNum);
    WIRED(Label, lblPrice, LblPrice);
    WIRED(Label, lblDesc, LblDesc);
    WIRED(AttachVisualInputField, ipfNum, IPFNum);
    WIRED(AttachVisualSlider, sliderNum, SliderNum);
    const ExMasterData *Purchasing = nullptr;
    int PurchaseNum = 1;
    double CalcedCurrentPoss = 0;  // held when the sheet opened

    void Init(const ExMasterData *offer);  // stays closed when no more can be bought
    Q_INVOKABLE void OnSetNumIPF();
    Q_INVOKABLE void OnSetNumSlider();
    Q_INVOKABLE void OnClickPurchase();
    Q_INVOKABLE void OnClickClose();
    Q_INVOKABLE void OnClickConfirmHeaderText();  // explains the goods

protected:
    void OnDisable() override { OnClickClose(); }  // with the shop, when the header leads away

private:
    void SetCount(int wanted);
    void SetAmountInfo();
    void _ConfirmPurchase(const ExMasterData *offer, int count, double price);   // a failure closes the game
    void __ConfirmPurchase(const ExMasterData *offer, int count, double price);  // pays, grants, shows, saves
};
