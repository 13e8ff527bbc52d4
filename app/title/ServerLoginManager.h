#pragma once
#include "Behaviour.h"
#include "TextField.h"

// The title's login panel: shows the player's account, explains it once and checks what is typed. Another account's
// save is then taken over as with a backup code.
class ServerLoginManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static constexpr auto PREF_KEY_ALERT = "mX4HjWDE2YubUM5f";  // the explanation was shown

    WIRED(TextField, ipfUserID, IPFUserID);
    WIRED(TextField, ipfUserPS, IPFUserPS);
    WIRED_OPTIONAL(TextField, ipfUserIDOutside, IPFUserIDOutside);
    WIRED_OPTIONAL(QObject, openURL, OpenURL);  // the row with the link about logins

    Q_INVOKABLE void OnClickOpenDialog();
    Q_INVOKABLE void OnClickCloseDialog();
    Q_INVOKABLE void OnClickLogin();
    Q_INVOKABLE void OnClickAbout();
};
