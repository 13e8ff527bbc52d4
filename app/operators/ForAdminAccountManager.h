#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include "TextField.h"
#include "Toggle.h"

// The operators' dialog in a run: edits floor and score, ends a fighter, decides what the next room holds.
class ForAdminAccountManager : public Behaviour, public Singleton<ForAdminAccountManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goDialog, GODialog);
    WIRED(TextField, ipfFloor, IPFFloor);
    WIRED(TextField, ipfScore, IPFScore);
    WIRED(TextField, ipfAchiveVal, IPFAchiveVal);
    WIRED(Toggle, tglPInvis, TglPInvis);
    WIRED(Toggle, tglEInvis, TglEInvis);

    static void OpenDialog();
    Q_INVOKABLE void CloseDialog();

    Q_INVOKABLE void OnChangeFloor();
    Q_INVOKABLE void OnChangeScore();
    Q_INVOKABLE void OnChangeAchiveVal();
    Q_INVOKABLE void OnChangeTglInvs();
    Q_INVOKABLE void OnClickPSlain();
    Q_INVOKABLE void OnClickESlain();
    Q_INVOKABLE void OnClickGoBoss();
    Q_INVOKABLE void OnClickGoRoamer();
    Q_INVOKABLE void OnClickGoSeason();
    Q_INVOKABLE void OnClickGoAlter();
    Q_INVOKABLE void OnClickAnswerCorpse(bool search);  // the plain yes or no, which the meeting has no button for
};
