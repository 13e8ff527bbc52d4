#pragma once
#include "GridRowBase.h"
#include "StoredUsingSkillData.h"
#include "Widgets.h"

// A held skill as a row: in the fight, in the adventurer's menu, at exchanges.
struct UsableSkillRowData : RowDataBase {
    std::shared_ptr<StoredUsingSkillData> Skill;

    QString DispName() const;  // the ID for a skill that no row has
    void Explain() const;      // in a dialog
    bool CanUse() const { return Skill->CanUse(); }
};

class GridUsableSkillRow : public GRID_ROW(UsableSkillRowData) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool chosen READ IsChosen NOTIFY chosenChanged)
    Q_PROPERTY(int fullCooldown READ FullCooldown NOTIFY drawn)
    Q_PROPERTY(QString modWords READ ModWords NOTIFY drawn)
    Q_PROPERTY(QStringList signs MEMBER signs NOTIFY drawn)  // of Marks, to be drawn one by one

public:
    using GridRowBase<UsableSkillRowData>::GridRowBase;
    WIRED_OPTIONAL(Label, lblName, LblName);
    WIRED_OPTIONAL(Button, btnUseThis, BtnUseThis);
    WIRED(Picture, imgIcon, ImgIcon);
    // Turns to wait; empty when ready
    WIRED(Label, lblCooldown, LblCooldown);
    WIRED_OPTIONAL(Label, lblOption, LblOption);  // marks, see Marks
    WIRED_OPTIONAL(Label, lblEffect, LblEffect);  // what it does, in a few words

    bool IsChosen() const { return chosen; }  // tapped ahead of the player's turn
    int FullCooldown() const;                 // after a use, with the skill's level and mod
    QString ModWords() const;                 // what its mod does

    void SetVisual() override;
    Q_INVOKABLE void OnClickName();  // explains the skill
    // Held down it explains, too; not while a fight runs, since holding makes that faster. No hold counts as a tap.
    void OnMouseDownEvent() override { isHeld = false; }
    void OnLongClickEvent() override;
    void OnClickEvent() override
    {
        if (!isHeld) GridRowBase<UsableSkillRowData>::OnClickEvent();
    }

    // T takes no turn, C once only, B costs barrier, F may open a battle, arrows for the states on it.
    static QString Marks(const StoredUsingSkillData &skill);

signals:
    void chosenChanged();
    void drawn();

private:
    QStringList signs;
    bool chosen = false, isHeld = false;
};
