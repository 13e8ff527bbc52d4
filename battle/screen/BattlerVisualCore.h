#pragma once
#include "Behaviour.h"
#include "BattlerPanel.h"
#include "GridRoomTypeRow.h"
#include "StateMark.h"
#include "StoredBattlerData.h"
#include "Widgets.h"
#include "WiredList.h"

// One fighter as the player sees it: portrait, bars, markers, its next move when it can be observed, the room it stands
// in. Popups wait in a queue and appear one at a time. However often the rules ask for a redraw, the panel draws once a
// frame; every part may be absent.
class BattlerVisualCore : public Behaviour, public BattlerPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *goShaker MEMBER GOShaker)
    Q_PROPERTY(QQuickItem *popupTarget MEMBER PopupTarget)
    Q_PROPERTY(QQmlComponent *popupPrefab MEMBER PopupPrefab)
    Q_PROPERTY(Picture *imgBattler MEMBER ImgBattler)
    Q_PROPERTY(QQuickItem *imgEffectPetrify MEMBER ImgEffectPetrify)
    Q_PROPERTY(Slider *sliderHP MEMBER SliderHP)
    Q_PROPERTY(Slider *sliderPetrify MEMBER SliderPetrify)
    Q_PROPERTY(Slider *sliderExp MEMBER SliderExp)
    Q_PROPERTY(QQuickItem *goReflect MEMBER GOReflect)
    Q_PROPERTY(QQuickItem *goEvileye MEMBER GOEvileye)
    Q_PROPERTY(QQuickItem *goPursuit MEMBER GOPursuit)
    Q_PROPERTY(QQuickItem *goPNeedle MEMBER GOPNeedle)
    Q_PROPERTY(QQuickItem *goShield MEMBER GOShield)
    Q_PROPERTY(QQuickItem *goBarrier MEMBER GOBarrier)
    Q_PROPERTY(QQuickItem *goSkill MEMBER GOSkill)
    Q_PROPERTY(QQuickItem *goEnemySkill MEMBER GOEnemySkill)
    Q_PROPERTY(Label *lblName MEMBER LblName)
    Q_PROPERTY(Label *lblHP MEMBER LblHP)
    Q_PROPERTY(Label *lblExp MEMBER LblExp)
    Q_PROPERTY(Label *lblSkill MEMBER LblSkill)
    Q_PROPERTY(Label *lblEnemySkill MEMBER LblEnemySkill)
    Q_PROPERTY(QQuickItem *goFallen MEMBER GOFallen)
    Q_PROPERTY(Label *lblFallen MEMBER LblFallen)
    Q_PROPERTY(QQmlListProperty<GridRoomTypeRow> thisRoomState READ RoomStateWiring)
    Q_PROPERTY(QQmlListProperty<StateMark> states READ StatesWiring)
    Q_PROPERTY(Label *lblMoreStates MEMBER LblMoreStates)
    Q_PROPERTY(Picture *roomColorIcon MEMBER RoomColorIcon)
    Q_PROPERTY(Picture *roomThemeIcon MEMBER RoomThemeIcon)

public:
    using Behaviour::Behaviour;
    struct Popup {
        QString Body, Icon;
    };

    Fighter Parent;
    QPointer<QQuickItem> GOShaker;  // shakes in place of the portrait when the player wants it so
    QPointer<QQuickItem> PopupTarget;
    QPointer<QQmlComponent> PopupPrefab;  // a GridPopupRow
    QPointer<Picture> ImgBattler;
    QPointer<QQuickItem> ImgEffectPetrify;  // the portrait's stone look
    QPointer<Slider> SliderHP, SliderPetrify, SliderExp;
    QPointer<QQuickItem> GOReflect, GOEvileye, GOPursuit, GOPNeedle, GOShield, GOBarrier;
    QPointer<QQuickItem> GOSkill, GOEnemySkill;  // the enemy's next move; the banner of an action
    QPointer<Label> LblName, LblHP, LblExp, LblSkill, LblEnemySkill;
    QPointer<QQuickItem> GOFallen;  // what killed the fighter
    QPointer<Label> LblFallen;
    QList<QPointer<GridRoomTypeRow>> ThisRoomState;
    QPointer<Picture> RoomColorIcon, RoomThemeIcon;
    QList<QPointer<StateMark>> States;  // the newest timed ones
    QPointer<Label> LblMoreStates;      // how many more there are
    QList<Popup> StockedPopList;        // still to be shown
    float PopupWait = 0;                // game time until the next one may show
    int EnemyActionPopKey = 0;          // of the newest banner

    void SetBattler(const Fighter &target);
    void SetVisualInstantly() override;
    void SetNames();
    void SetHPVisual() override;
    QString GetCurrentBattlerImage(bool mirage) const;

    void AddPopup(const QString &body, const QString &img = "") override;
    void AddBattleLog(const QString &body) override;
    void ClearAllPops();                               // those that show
    void DoActionPopup(const QString &body) override;  // for 1.5 s

    void ShakeFrame() override;
    void PushImage(double value = 1) override;
    void DisappearDieForEnemy() override;

    Q_INVOKABLE void OnClickRoomState(int num);  // 0: the first state, else the last
    Q_INVOKABLE void OnClickRoomColor();

signals:
    // For the look
    void struck();  // a hit was felt
    void acted();   // a banner tells what it does

protected:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Watch(const Fighter &fighter);
    void Draw();
    bool IsMirage() const;
    void DrawNames();
    void DrawNextMove(bool mirage);
    void DrawHP();
    void DrawStates();
    void DrawExp();
    void DrawRoom();
    QQmlListProperty<GridRoomTypeRow> RoomStateWiring() { return WiredList(this, ThisRoomState); }
    QQmlListProperty<StateMark> StatesWiring() { return WiredList(this, States); }
    QList<std::weak_ptr<StoredBattlerData>> watched;
    bool drawsNames = false, drawsHP = false, drawsAll = false;  // on the next frame
    bool isGone = false;                                         // the slain enemy's portrait has faded
};
