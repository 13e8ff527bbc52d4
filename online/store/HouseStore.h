#pragma once
#include "Behaviour.h"
#include "Label.h"
#include <optional>

// Stands in for a phone's store: a sheet above everything, on which the player pays, without money, or cancels. Its
// catalogue is the table "soulstone". Every purchase gets exactly one answer, in a later frame.
class HouseStore : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    enum Reason { PurchasingUnavailable, ProductUnavailable, PaymentDeclined, UserCancelled, Unknown };
    Q_ENUM(Reason)
    struct Product {
        QString TransactionID, Receipt, StoreSpecificId;
    };
    using OnPaid = std::function<void(const Product &)>;
    using OnFailed = std::function<void(Reason)>;

    static bool Knows(const QString &storeKey);
    static void Buy(const QString &storeKey, const OnPaid &paid, const OnFailed &failed);
    static QString NameOf(Reason reason);
    static inline std::optional<Reason> NextFailure;  // tests: what the next payment ends in

    WIRED(Label, lblProduct, LblProduct);
    WIRED(Label, lblPrice, LblPrice);
    Q_INVOKABLE void Pay();
    Q_INVOKABLE void Cancel() { Fail(UserCancelled); }

private:
    void Fail(Reason reason);
    void Close(const std::function<void()> &answer);
    QString storeKey;
    OnPaid paid;
    OnFailed failed;
    bool answered = false;
};
