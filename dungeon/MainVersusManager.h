#pragma once
#include "Behaviour.h"
#include "TextField.h"
#include <QColor>

// The result of a match in versus. A run without an enemy counts as one whose enemy lives.
class MainVersusManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString bodyShareText MEMBER BodyShareText)

public:
    using Behaviour::Behaviour;

    QString BodyShareText;
    QString BodyComment;  // stays on this screen
    WIRED(QQuickItem, goComment, GOComment);
    WIRED(TextField, ipfComment, IPFComment);

    Q_INVOKABLE static bool VersusBattleWin();
    static bool VersusBattleIsFinish();
    Q_INVOKABLE static QColor VersusBattleResultColor();
    Q_INVOKABLE static QString Summary();  // who fought, and how often it won

    Q_INVOKABLE void OpenVersusPanel() {}  // its view fills itself
    Q_INVOKABLE void OnClickOpenLog();
    Q_INVOKABLE void OnClickOpenComment();
    Q_INVOKABLE void OnClickSetComment();
    Q_INVOKABLE void OnClickShareResult();
    Q_INVOKABLE void OnClickBack();  // to the end of the run
    Q_INVOKABLE void OnClickReturnToTown() { DoReturnToTown(); }
    static void DoReturnToTown();  // the run isn't finished by this: its adventurer stays in the roster
};
