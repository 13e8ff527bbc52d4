#pragma once
#include "Behaviour.h"
#include "DUVService.h"
#include "Singleton.h"

// Stands in every scene that talks to the service. A new scene begins logged out, with the player's account; the first
// action logs in again. Scenes log in at once:
//
//   DUVManager { onSetCreditAction: checkLogin() }
class DUVManager : public Behaviour, public Singleton<DUVManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static DUVService *S();  // one for the whole run

    Q_INVOKABLE void checkLogin();  // when there is a network

signals:
    void setCreditAction();  // the account is known
    void loggedIn();         // the service has answered: what needs it can show

protected:
    void OnStart() override;
};
