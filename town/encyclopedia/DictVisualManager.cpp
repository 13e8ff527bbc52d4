#include "DictVisualManager.h"
#include "ExMasterData.h"
#include "GridAnyDictRow.h"
#include "Tell.h"
#include "TextureManager.h"

void DictVisualManager::OpenDialog(const DictRowData &row)
{
    DictVisualManager *dialog = Instance();
    if (!dialog) return;
    dialog->ThisMaster = row.ThisMaster;
    body = row.DescBody;
    desc = row.ThisMaster ? row.ThisMaster->DispDesc() : "";
    SceneObject::SetActive(dialog->GOPanel, true);
    TextureManager::SetImage(dialog->ImgTarget, row.TexturePath);
    if (dialog->LblName) dialog->LblName->SetText(row.TitleName);
    if (dialog->LblBody) dialog->LblBody->SetText(body);
    if (dialog->LblDesc) dialog->LblDesc->SetText(desc);
}

void DictVisualManager::CloseDialog()
{
    SceneObject::SetActive(GOPanel, false);
    ImgTarget->SetBlank();
}

void DictVisualManager::OnClickEnemyDesc()
{
    const bool isJob = ThisMaster && ThisMaster->MasterType == "job";
    TellText((isJob ? "" : L::CL(L::S("WORD_SKILL"), "0FF") + "\n" + body + "\n\n") + L::CL(desc, "BBB"));
}
