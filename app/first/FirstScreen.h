#pragma once
#include "Behaviour.h"
#include "Widgets.h"

// The rim of the well: who goes down, how deep, with or without light. The list of rooms fills over frames.
class FirstScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *lblWelcome MEMBER LblWelcome)
    Q_PROPERTY(Label *lblFloor MEMBER LblFloor)
    Q_PROPERTY(TextField *ipfName MEMBER IPFName)
    Q_PROPERTY(Slider *sldFloor MEMBER SldFloor)
    Q_PROPERTY(Toggle *tglLantern MEMBER TglLantern)
    Q_PROPERTY(Button *btnDescend MEMBER BtnDescend)
    Q_PROPERTY(Button *btnReturn MEMBER BtnReturn)
    Q_PROPERTY(QQuickItem *gmoDark MEMBER GMODark)
    Q_PROPERTY(QQuickItem *gridList MEMBER GridList)
    Q_PROPERTY(QQmlComponent *rowPrefab MEMBER RowPrefab)

public:
    using Behaviour::Behaviour;

    QPointer<Label> LblWelcome, LblFloor;
    QPointer<TextField> IPFName;
    QPointer<Slider> SldFloor;
    QPointer<Toggle> TglLantern;
    QPointer<Button> BtnDescend, BtnReturn;
    QPointer<QQuickItem> GMODark, GridList;
    QPointer<QQmlComponent> RowPrefab;

    void SetVisual();

protected:
    void OnWake() override;
    void OnStart() override;

private:
    Routine FillRooms(int fill);
    int filling = 0;                             // number of the newest fill; it overtakes the older ones
};
