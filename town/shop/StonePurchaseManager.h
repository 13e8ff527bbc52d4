#pragma once
#include "GridPurchaseStoneRow.h"
#include "HouseStore.h"
#include "OrderedMap.h"
#include "TextField.h"
#include "TimePassChecker.h"

struct StoredPurchasingData;
Q_MOC_INCLUDE(<QQuickItem>)

// The shop of soulstones for money. What the store has completed waits in the save until the service has accepted it,
// and can be sent any number of times: the service credits a transaction once, and its totals are all that counts here.
class StonePurchaseManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED_LIST(GridPurchaseStoneRow, storeButtons, StoreButtons);
    WIRED(QQuickItem, goRestoreTempPurchase, GORestoreTempPurchase);  // shows while purchases wait
    WIRED(Label, lblBuyCanRemoveAds, LblBuyCanRemoveAds);
    WIRED_OPTIONAL(QQuickItem, goReceivePurchased, GOReceivePurchased);  // both are hidden when the shop opens
    WIRED_OPTIONAL(TextField, ipfUserID, IPFUserID);
    static inline bool ForceFail = false;  // operators: paid purchases aren't sent, and stay waiting
    TimePassChecker Error007;
    QString LastRegisterID, LastRegisterStates;  // the service's log of this purchase, and the statuses in it

    void SetDefaultList();
    bool PurchasePrepared() const;  // the store knows every pack
    Q_INVOKABLE void OnClickStartPurchase(GridPurchaseStoneRow *row);
    Q_INVOKABLE void OnClickStartPurchaseForSteam(const QString &storeKey) {}  // both belong to other stores
    Q_INVOKABLE void OnClickConfirmPurhcase(int idx) {}
    void OnFinishPurchase(const HouseStore::Product &paid);
    void OnFailedPurchase(HouseStore::Reason reason);

    Q_INVOKABLE void OnClickResendTempPurchase() { Resend(0); }
    Q_INVOKABLE void OnClickReceiveStones();
    Q_INVOKABLE void OnClickOpenHistory();
    Q_INVOKABLE void OpenTransferCV2();

protected:
    void OnEnable() override;

private:
    using Pending = std::shared_ptr<StoredPurchasingData>;
    using Totals = OrderedMap<qint64>;

    void _OnFinishPurchase(const Pending &purchase);  // sends it to the service
    void Grant(const Pending &purchase, const Totals &totals);
    void Resend(int kept);  // so many at the front can't be sent
    void SendRegisterInfo(const QString &status);
    void Fail(const QString &code, const char *body, const QString &notice = "");
    void ShowWaiting();
};
