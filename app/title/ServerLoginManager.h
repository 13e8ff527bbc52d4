#pragma once
#include "Behaviour.h"
#include "TextField.h"

// The title's login panel: shows the player's account, explains it once and checks what is typed. Another account's
// save is then taken over as with a backup code.
class ServerLoginManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(TextField *ipfUserID MEMBER IPFUserID)
    Q_PROPERTY(TextField *ipfUserPS MEMBER IPFUserPS)
    Q_PROPERTY(TextField *ipfUserIDOutside MEMBER IPFUserIDOutside)
    Q_PROPERTY(QObject *openURL MEMBER OpenURL)

public:
    using Behaviour::Behaviour;
    static constexpr auto PREF_KEY_ALERT = "mX4HjWDE2YubUM5f";  // the explanation was shown

    QPointer<TextField> IPFUserID, IPFUserPS, IPFUserIDOutside;
    QPointer<QObject> OpenURL;  // the row with the link about logins

    Q_INVOKABLE void OnClickOpenDialog();
    Q_INVOKABLE void OnClickCloseDialog();
    Q_INVOKABLE void OnClickLogin();
    Q_INVOKABLE void OnClickAbout();
};
