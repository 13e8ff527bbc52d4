#pragma once
#include "GridPanelBase.h"
#include "GridUsableSkillRow.h"

// A list of held skills: the player's in a fight, the adventurer's in its menu.
class UsingSkillListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool uses MEMBER uses)

public:
    using GridPanelBase::GridPanelBase;
    using OnTap = std::function<void(bool, RowDataBase *)>;  // gets true and the UsableSkillRowData

    void SetListCommon(const Records<StoredUsingSkillData> &Skills, const OnTap &OnEnd);
    void UpdateList();  // draws the shown rows anew; skills no longer held go

protected:
    void AfterSetData() override;

private:
    void LetReadFrom(qsizetype first);
    bool uses = false;  // a tap uses the skill: those that this takes away are read first at their place
};
