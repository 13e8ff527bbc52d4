#include "GridSelectJobRow.h"
#include "ExMasterData.h"
#include "JobInformationDialog.h"
#include "Label.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

void GridSelectJobRow::SetVisual()
{
    const ExMasterData *job = ThisData->ThisMaster;
    const bool owned = UserData::HasJob(job->ID);
    QString name = job->DispName();
    if (!owned) name.prepend(L::CLZ(L::S("TEXT_EVENT_ADD_PAYING", job->CurrentPrice()), "F00", 12) + '\n');
    if (const int parts = UserData::GetRemodelNum(job); parts > 0) name += L::CL(L::C("+", parts), "0F0");
    LblName->SetText(name);
    LblSelect->SetText(owned ? L::S("WORD_SELECT") : L::CL(L::S("WORD_SELECT"), "F00"));
    TextureManager::SetImage(ImgJob, job->DispImage());
}

void GridSelectJobRow::OnClickHelp() { TellText(JobInformationDialog::Preview(*ThisData->ThisMaster)); }
