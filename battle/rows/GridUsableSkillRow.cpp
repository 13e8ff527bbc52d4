#include "GridUsableSkillRow.h"
#include "Button.h"
#include "ControllerMain.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "Run.h"
#include "Tell.h"
#include "TextureManager.h"

QString UsableSkillRowData::DispName() const { return Skill->ThisSkill() ? Skill->DispName() : Skill->SkillID; }

QString GridUsableSkillRow::Marks(const StoredUsingSkillData &skill)
{
    const ExMasterData *row = skill.ThisSkill();
    QString marks;
    const auto mark = [&marks](bool holds, const char *sign, const char *color) {
        if (holds) marks += L::CL(sign, color);
    };
    mark((row && !row->UseTurn()) || skill.ModKey() == "Handy", "T", "0FF");
    mark(skill.UseOnceOnly(), "C", "F00");
    mark(skill.UseBarrierAmount() > 0, "B", "0F0");
    mark(skill.CanUseInit(), "F", "FB0");
    mark(skill.HasGoodState(), "▲", "0F0");
    mark(skill.HasBadState(), "▼", "F00");
    return marks;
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
    if (LblEffect) LblEffect->SetText(row ? row->SkillNodeDetailBodys() : "");
    fullCooldown = row ? int(row->Cooldown()) : 0;
    emit drawn();
}

void GridUsableSkillRow::OnClickName()
{
    if (ThisData && ThisData->Skill && ThisData->Skill->ThisSkill())
        TellText(L::CL(ThisData->DispName(), "FB0") + "\n" + ThisData->Skill->SkillDetailText(true));
}

void GridUsableSkillRow::OnLongClickEvent()
{
    isHeld = true;
    if (ControllerMain::CanOperate()) OnClickName();
}
