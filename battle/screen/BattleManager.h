#pragma once
#include "BattleSettlement.h"
#include "BattlerVisualCore.h"
#include "ScrollSnapSelector.h"
#include "Singleton.h"
#include "UsingSkillListManager.h"

// The battle screen: the fighters' panels, the player's skills, and the escape beside them. Taps on skills become the
// player's act, or wait for it while others act. How a battle ends stands in BattleSettlement.
class BattleManager : public Behaviour, public Singleton<BattleManager>, public BattleScreen, public BattleSettlement {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool waiting READ IsWaiting NOTIFY waitingChanged)
    Q_PROPERTY(bool holdDoubles MEMBER holdDoubles NOTIFY holdDoublesChanged)  // holding doubles the speed
    Q_PROPERTY(QString newLevel MEMBER newLevel NOTIFY newLevelChanged)        // that a victory gave; empty: none

public:
    using Behaviour::Behaviour;
    using HeldSkill = std::shared_ptr<StoredUsingSkillData>;

    WIRED(BattlerVisualCore, playerBattlerVisual, PlayerBattlerVisual);
    WIRED(BattlerVisualCore, enemyBattlerVisual, EnemyBattlerVisual);
    WIRED(UsingSkillListManager, skillList, SkillList);
    WIRED(UsingSkillListManager, runawaySkillList, RunawaySkillList);
    WIRED(ScrollSnapSelector, snapRun, SnapRun);  // page 0: the escape, page 1: the skills
    int SelectingSkillIdx = -1;
    bool SelectingSkill = false;
    bool IsRunning = false;

    void SetDataInit();             // a battle opens
    void ClearVisuals();            // and has ended
    void TellNewLevel(int before);  // until they are cleared
    bool TellsNewLevel() const { return !newLevel.isEmpty(); }
    void SetPlayerSkillList() override;
    void UpdateSkillList() override;
    void AddRunaway() override;
    void ClearRunaway();
    void CloseRunSnap() override;
    void OnClickSelectedSkill(const HeldSkill &skill);
    static void AskToEscape(const std::function<void()> &OnYes);  // names the price
    void CheckNoSkills();
    BattlerPanel *PanelOf(bool enemy) override;
    bool IsWaiting() const { return waiting; }  // for the player's pick

signals:
    void waitingChanged();
    void holdDoublesChanged();
    void newLevelChanged();

protected:
    void OnUpdate() override;

private:
    UsingSkillListManager::OnTap OnTap();
    void Choose(const HeldSkill &skill);
    bool IsSecondTap(const HeldSkill &skill) const;
    void SetNewLevel(const QString &text);
    QString newLevel;
    bool waiting = false;
    bool holdDoubles = false;
    double waitingSince = 0;  // real time
};
