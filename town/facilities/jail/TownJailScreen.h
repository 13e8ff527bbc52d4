#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class TownJailDetailScreen;
struct StoredJailData;

// The jail's panel: how full jail and holding cell are, and the ways to their lists, the market and the trade-in.
class TownJailScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Corpse = std::shared_ptr<StoredJailData>;

    WIRED(Label, lblBtnTemp, LblBtnTemp);
    WIRED(Label, lblBtnJail, LblBtnJail);

    void SetVisual();
    void OpenJailDetail(const Corpse &corpse, bool isTemp);

    Q_INVOKABLE void OnClickJailList();
    Q_INVOKABLE void OnClickTempJail();
    Q_INVOKABLE void OnClickOpenMarket();
    Q_INVOKABLE void OnClickOpenTradein();
    Q_INVOKABLE void OnClickHelp();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnEnable() override { SetVisual(); }

private:
    TownJailDetailScreen &Detail();  // stands above the header, and is made when it is first needed
    void Offer(const Corpse &ware);
    void ChooseForRequest(const Corpse &request);
    void ConfirmTradein(const Corpse &request, const Corpse &candidate);
};
