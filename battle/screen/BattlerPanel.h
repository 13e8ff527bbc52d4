#pragma once
#include <QString>

// What the rules show on a fighter's panel. This one shows nothing: fights run the same without a screen.
class BattlerPanel {
public:
    virtual ~BattlerPanel() = default;
    // A signed number alone in its tag, "<color=#F00>-12</color>", is drawn as a blow or a heal.
    virtual void AddPopup(const QString &body, const QString &img = "") {}
    virtual void AddBattleLog(const QString &body) {}
    virtual void SetVisualInstantly() {}  // everything; drawn at most once a frame
    virtual void SetHPVisual() {}
    virtual void TellNow() {}  // the newest popup comes with what is felt and waits for no other
    virtual void ShakeFrame() {}
    // The deed with this icon, if it has one, was felt: how badly, up to 1. 0: it leaves no wound.
    virtual void Strike(const QString &icon, double weight) {}
    virtual void PushImage(double value = 1) {}
    virtual void PullImage() { PushImage(-1); }
    virtual void DisappearDieForEnemy() {}  // also for the adventurer
    virtual void DoActionPopup(const QString &body) {}
};

// The battle screen as the rules know it.
class BattleScreen {
public:
    static BattleScreen *Shown();            // none when no battle screen exists
    static void PlaySE(const QString &key);  // a sound of the fight; silent without a battle screen
    virtual ~BattleScreen();
    virtual BattlerPanel *PanelOf(bool enemy) = 0;
    virtual void SetPlayerSkillList() = 0;
    virtual void UpdateSkillList() = 0;
    virtual void AddRunaway() = 0;
    virtual void CloseRunSnap() = 0;

protected:
    BattleScreen();  // the newest one counts

private:
    static inline BattleScreen *shown = nullptr;
};
