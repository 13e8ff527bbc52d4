#pragma once
#include "Behaviour.h"
#include "DUVService.h"
#include "Singleton.h"

// Stands in every scene that talks to the service. A new scene begins logged out, with the player's account; the first
// action logs in again. Scenes log in at once, and go on trying while no service answers:
//
//   DUVManager { onSetCreditAction: checkLogin() }
class DUVManager : public Behaviour, public Singleton<DUVManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static DUVService *S();  // one for the whole run

    static constexpr double SecondsToNextTry = 30;
    Q_INVOKABLE void checkLogin();

signals:
    void setCreditAction();  // the account is known
    void loggedIn();         // by whatever login: what needs the service can show

protected:
    void OnStart() override;
};
