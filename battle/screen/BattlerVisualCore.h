#pragma once
#include "Behaviour.h"
#include "BattlerPanel.h"
#include "GridRoomTypeRow.h"
#include "StateMark.h"
#include "StoredBattlerData.h"
#include "Widgets.h"

// One fighter as the player sees it: portrait, bars, markers, its next move when it can be observed, the room it stands
// in. Popups wait in a queue and appear one at a time. However often the rules ask for a redraw, the panel draws once a
// frame; every part may be absent.
class BattlerVisualCore : public Behaviour, public BattlerPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool boss MEMBER showsBoss NOTIFY drawn)
    Q_PROPERTY(QString miasma MEMBER miasmaName NOTIFY drawn)  // empty in clear air
    Q_PROPERTY(bool lively READ IsLively NOTIFY drawn)         // blows are seen: not with fast graphics

public:
    using Behaviour::Behaviour;
    struct Popup {
        QString Body, Icon;
        bool IsFelt = false;  // comes with the blow and waits for no other
    };

    Fighter Parent;
    WIRED(QQuickItem, goShaker, GOShaker);  // shakes in place of the portrait when the player wants it so
    WIRED(QQuickItem, popupTarget, PopupTarget);
    WIRED(QQmlComponent, popupPrefab, PopupPrefab);  // a GridPopupRow
    WIRED(Picture, imgBattler, ImgBattler);
    WIRED(QQuickItem, imgEffectPetrify, ImgEffectPetrify);  // the portrait's stone look
    WIRED(Picture, imgStrike, ImgStrike);                   // what strikes it
    WIRED(Slider, sliderHP, SliderHP);
    WIRED(Slider, sliderPetrify, SliderPetrify);
    WIRED_OPTIONAL(Slider, sliderExp, SliderExp);
    WIRED(QQuickItem, goReflect, GOReflect);
    WIRED(QQuickItem, goEvileye, GOEvileye);
    WIRED(QQuickItem, goPursuit, GOPursuit);
    WIRED(QQuickItem, goPNeedle, GOPNeedle);
    WIRED(QQuickItem, goShield, GOShield);
    WIRED(QQuickItem, goBarrier, GOBarrier);
    WIRED_OPTIONAL(QQuickItem, goSkill, GOSkill);   // the enemy's next move
    WIRED(QQuickItem, goEnemySkill, GOEnemySkill);  // the banner of an action
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblHP, LblHP);
    WIRED_OPTIONAL(Label, lblExp, LblExp);
    WIRED_OPTIONAL(Label, lblSkill, LblSkill);
    WIRED(Label, lblEnemySkill, LblEnemySkill);
    WIRED_OPTIONAL(QQuickItem, goFallen, GOFallen);  // what killed the fighter
    WIRED_OPTIONAL(Label, lblFallen, LblFallen);
    WIRED_LIST(GridRoomTypeRow, thisRoomState, ThisRoomState);
    WIRED_OPTIONAL(Picture, roomColorIcon, RoomColorIcon);
    WIRED_OPTIONAL(Picture, roomThemeIcon, RoomThemeIcon);
    WIRED_LIST(StateMark, states, States);       // the newest timed ones
    WIRED(Label, lblMoreStates, LblMoreStates);  // how many more there are
    QList<Popup> StockedPopList;                 // still to be shown
    QStringList StockedPops;                     // emptied with those that show
    float PopupWait = 0;                         // game time until the next one may show
    int EnemyActionPopKey = 0;                   // of the newest banner

    void SetBattler(const Fighter &target);
    void SetVisualInstantly() override;
    void SetNames();
    void SetHPVisual() override;
    QString GetCurrentBattlerImage(bool mirage) const;

    void AddPopup(const QString &body, const QString &img = "") override;
    void AddBattleLog(const QString &body) override;
    void TellNow() override;
    void ClearAllPops();                               // those that show
    void DoActionPopup(const QString &body) override;  // for 1.5 s

    void ShakeFrame() override;
    void Strike(const QString &icon, double weight) override;
    void PushImage(double value = 1) override;
    void DisappearDieForEnemy() override;

    Q_INVOKABLE void OnClickRoomState(int num);  // 0: the first state, else the last
    Q_INVOKABLE void OnClickRoomColor();
    Q_INVOKABLE void OnClickMarks();  // explains the markers that show

signals:
    // For the look
    void struck(double weight, bool hasSign);
    void drawn();  // all of it, anew
    void acted();  // a banner tells what it does

protected:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Watch(const Fighter &fighter);
    void Show(const Popup &popup);
    void Draw();
    static bool IsLively();
    bool IsMirage() const;
    void DrawNames();
    void DrawNextMove();
    void DrawHP();
    void DrawStates();
    void DrawExp();
    void DrawRoom();
    QList<std::weak_ptr<StoredBattlerData>> watched;
    bool showsBoss = false;
    QString miasmaName;
    bool drawsNames = false, drawsHP = false, drawsAll = false;  // on the next frame
    bool isGone = false;                                         // the slain one's portrait has faded
};
