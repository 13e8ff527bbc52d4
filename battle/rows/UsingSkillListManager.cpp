#include "UsingSkillListManager.h"
#include "DebugHelper.h"
#include "GOHelper.h"
#include "PointerArea.h"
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
    qsizetype moved = GridRows.size();  // from this row on
    for (const auto &object : QList(GridRows)) {
        auto *row = SceneObject::Get<GridUsableSkillRow>(object);
        if (!row || !row->ThisData) continue;
        if (held.contains(row->ThisData->Skill)) row->SetVisual();
        else {
            moved = std::min(moved, GridRows.indexOf(object));
            GridRows.removeOne(object);
            GOHelper::Despawn(object);
        }
    }
    LetReadFrom(moved);
}

void UsingSkillListManager::AfterSetData()
{
    GridPanelBase::AfterSetData();
    LetReadFrom(0);
}

void UsingSkillListManager::LetReadFrom(qsizetype first)
{
    if (!uses || !Run::CurrentChara || !Run::CurrentChara->CharaBattler) return;
    for (const auto &object : GridRows.mid(first)) {
        const auto *row = SceneObject::Get<GridUsableSkillRow>(object);
        if (row && row->ThisData && Run::CurrentChara->CharaBattler->IsRemovingSkill(*row->ThisData->Skill))
            PointerArea::LetRead(object);
    }
}
