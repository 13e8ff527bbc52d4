#include "SkillVisualManager.h"
#include "L.h"
#include "Label.h"
#include "LabelTones.h"
#include "SkillWords.h"
#include "UserData.h"

void SkillVisualManager::SetData(const std::shared_ptr<StoredUsingSkillData> &Skill)
{
    ThisSkill = Skill;
    if (!Skill || !Skill->ThisSkill()) return;
    if (LblName) LblName->SetText(Skill->DispName());
    if (LblCooldown) LblCooldown->SetText(L::S("WORD_NUMED_TURNS", Skill->Figures().Cooldown));
    if (LblDesc) LblDesc->SetText(Skill->SkillDetailText(false));
    DrawStar();
}

void SkillVisualManager::OnClickStar()
{
    if (!ThisSkill) return;
    ThisSkill->Locked = !ThisSkill->Locked;
    UserData::SaveData();
    DrawStar();
}

void SkillVisualManager::DrawStar()
{
    if (LblStar) LblStar->SetColor(ThisSkill->Locked ? LabelTones::Of(Qt::yellow) : LabelTones::Of(QColor("#666")));
}

void SkillVisualManager::OnDisable()
{
    ThisSkill.reset();
    for (const auto &label : {LblName, LblCooldown, LblDesc})
        if (label) label->SetText("");
    if (LblStar) LblStar->SetColor(Qt::transparent);
}
