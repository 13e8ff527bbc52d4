#include "UsingSkillListManager.h"
#include "DebugHelper.h"
#include "GOHelper.h"
#include "Run.h"
#include "SceneObject.h"
#include "StoredCharaData.h"

void UsingSkillListManager::SetListCommon(const Records<StoredUsingSkillData> &Skills, const OnTap &OnEnd)
{
    DebugHelper::L("Skills.Count = " + QString::number(Skills.size()));
    RowList<UsableSkillRowData> rows;
    for (const auto &skill : Skills) {
        DebugHelper::L("Skills = " + skill->SkillID);
        rows.append(std::make_shared<UsableSkillRowData>());
        rows.last()->Skill = skill;
        rows.last()->OnTapEvent = OnEnd;
    }
    SetData(rows);
}

void UsingSkillListManager::UpdateList()
{
    if (!Run::CurrentChara || !Run::CurrentChara->CharaBattler) return;
    const auto &held = Run::CurrentChara->CharaBattler->Skills;
    for (const auto &object : QList(GridRows)) {
        auto *row = SceneObject::Get<GridUsableSkillRow>(object);
        if (!row || !row->ThisData) continue;
        if (held.contains(row->ThisData->Skill)) row->SetVisual();
        else {
            GridRows.removeOne(object);
            GOHelper::Despawn(object);
        }
    }
}
