#include "JobInformationDialog.h"
#include "DictPages.h"
#include "ExDropdownManager.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "StoredCharaData.h"
#include "TextureManager.h"

void JobInformationDialog::OpenDialog(const ExMasterData *job, const QString &visual)
{
    SelectedJob = job;
    SelectedVisual = visual;
    JobInformationDialog *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->TargetGMO, true);
    dialog->SetVisual();
}

void JobInformationDialog::OnClickCloseWindow() { SceneObject::SetActive(TargetGMO, false); }

QString JobInformationDialog::GetParamBar(int rating)
{
    const auto bars = [](int count) { return QString(std::max(count, 0), '|'); };
    return "<b>" + L::CL(bars(rating), "FF0") + "</b>" + L::CL(bars(5 - rating), "666");
}

static MasterRows FirstSkills(const ExMasterData &job)
{
    MasterRows skills = job.PossSkillData();
    skills.removeAll(nullptr);
    return skills;
}

QString JobInformationDialog::Description(const ExMasterData &job)
{
    QStringList skills;
    for (const ExMasterData *skill : FirstSkills(job)) skills.append(skill->DispName());
    return job.DispDesc() + "\n\n" + L::CL(L::S("WORD_SKILL_LIST"), "FB0") + '\n' + skills.join(" / ");
}

QString JobInformationDialog::Preview(const ExMasterData &job)
{
    return Description(job) + "\n\n" + job.ListJobGuideParam();
}

void JobInformationDialog::SetVisual()
{
    const ExMasterData &job = *SelectedJob;
    TextureManager::SetImage(ImgStand, SelectedVisual);
    LblName->SetText(job.DispName());
    LblBody->SetText(Description(job));
    const auto line = [](const char *name, int rating) { return L::S(name) + ' ' + GetParamBar(rating); };
    const QStringList ratings{line("WORD_JOB_PARAM_ATK", job.ParamAtk()), line("WORD_JOB_PARAM_DEF", job.ParamDef()),
        line("WORD_JOB_PARAM_EXP", job.ParamExp()), line("WORD_JOB_PARAM_DIF", job.ParamDif())};
    LblParam->SetText(ratings.join('\n'));
}

// A row for the picture of what grants the states, then one for each of them.
static void AddGroup(
    RowList<RowDataExDropdown> &rows, const QString &image, const QString &icon, const StateList &states)
{
    auto &head = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
    head.Body = " ";
    head.ImageName = image;
    head.IconName = icon;
    for (const auto &state : states) {
        auto &row = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
        row.Body = state->VisualStateName();
        row.InnerKey = state->EffectID;
        row.HelpBody = state->StateDetail();
    }
}

void JobInformationDialog::OnClickOpenParam()
{
    const auto chara = std::make_shared<StoredCharaData>();
    chara->IsPreview = true;
    chara->Init(SelectedJob->DispName(), SelectedJob->ID, "", "", "");
    RowList<RowDataExDropdown> rows;
    AddGroup(rows, SelectedJob->DispImage(), "", SelectedJob->SecretStateIn());
    for (const auto &item : chara->CharaBattler->Equips) AddGroup(rows, "", item->DispImage, item->States);
    rows.append(std::make_shared<RowDataExDropdown>());  // a line between
    for (const ExMasterData *skill : FirstSkills(*SelectedJob)) {
        auto &row = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
        row.Body = skill->DispName();
        row.IconName = skill->DispImage();
        row.HelpBody = DictPages::Skill(*skill);
    }
    const auto closeOnCancel = [](bool chosen, const QString &) {
        if (!chosen) ExDropdownManager::CloseDialog();
    };
    ExDropdownManager::OpenDialog(rows, closeOnCancel, false);
    ExDropdownManager::SetNum(L::S("LB-Create-Traits"));
}
