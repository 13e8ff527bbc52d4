#include "GridUsableSkillRow.h"
#include "Button.h"
#include "ControllerMain.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "Run.h"
#include "SkillWords.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "TextureManager.h"

QString UsableSkillRowData::DispName() const { return Skill->ThisSkill() ? Skill->DispName() : Skill->SkillID; }

void UsableSkillRowData::Explain() const
{
    if (Skill && Skill->ThisSkill()) TellText(L::CL(DispName(), "FB0") + "\n" + Skill->SkillDetailText(true));
}

namespace {

struct Mark {
    const char *Sign, *Color;
};

QList<Mark> MarksOf(const StoredUsingSkillData &skill)
{
    const ExMasterData *row = skill.ThisSkill();
    QList<Mark> marks;
    if ((row && !row->UseTurn()) || skill.ModKey() == "Handy") marks.append(Mark{"T", "0FF"});
    if (skill.UseOnceOnly()) marks.append(Mark{"C", "F00"});
    if (skill.UseBarrierAmount() > 0) marks.append(Mark{"B", "0F0"});
    if (skill.CanUseInit()) marks.append(Mark{"F", "FB0"});
    const StoredUsingSkillData used = skill.WhenUsed();
    if (used.HasGoodState()) marks.append(Mark{"▲", "0F0"});
    if (used.HasBadState()) marks.append(Mark{"▼", "F00"});
    return marks;
}

}

QString GridUsableSkillRow::Marks(const StoredUsingSkillData &skill)
{
    QString marks;
    for (const Mark &mark : MarksOf(skill)) marks += L::CL(mark.Sign, mark.Color);
    return marks;
}

int GridUsableSkillRow::FullCooldown() const
{
    return ThisData && ThisData->Skill && ThisData->Skill->ThisSkill() ? ThisData->Skill->Figures().Cooldown : 0;
}

QString GridUsableSkillRow::ModWords() const
{
    const ExMasterData *mod = ThisData && ThisData->Skill ? ThisData->Skill->ThisSkillMod() : nullptr;
    return mod ? mod->DispDesc() : "";
}

void GridUsableSkillRow::SetVisual()
{
    if (!ThisData || !ThisData->Skill) return;
    const StoredUsingSkillData &skill = *ThisData->Skill;
    const ExMasterData *row = skill.ThisSkill();
    const bool ready = ThisData->CanUse();
    if (LblName) LblName->SetText(ThisData->DispName());
    if (LblCooldown) LblCooldown->SetText(ready ? "" : QString::number(skill.LastCooldown));
    if (BtnUseThis) BtnUseThis->SetInteractable(true);
    if (ImgIcon) TextureManager::SetSpriteImage(ImgIcon, row ? row->DispImage() : "", ready ? Qt::white : Qt::gray);
    if (LblOption) LblOption->SetText(Marks(skill));
    if (std::exchange(chosen, ThisData->Skill == Run::TempSelectedSkill) != chosen) emit chosenChanged();
    if (LblEffect) LblEffect->SetText(row ? SkillWords::InBrief(skill.Figures()) : "");
    signs.clear();
    const auto hero = Run::CurrentChara ? Run::CurrentChara->CharaBattler : nullptr;
    const bool fails =
        hero && hero->HasOpponent() && hero->Skills.contains(ThisData->Skill) && !hero->CanUseSkill(skill);
    for (const Mark &mark : MarksOf(skill)) signs.append(fails && mark.Sign == QString("B") ? "X" : mark.Sign);
    emit drawn();
}

void GridUsableSkillRow::OnClickName()
{
    if (ThisData) ThisData->Explain();
}

void GridUsableSkillRow::OnLongClickEvent()
{
    isHeld = true;
    if (ControllerMain::CanOperate()) OnClickName();
}
