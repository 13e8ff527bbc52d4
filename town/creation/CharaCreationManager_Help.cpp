#include "CharaCreationManager.h"
#include "ExMasterData.h"
#include "JobInformationDialog.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "Tell.h"

void CharaCreationManager::OnClickJobHelp()
{
    if (CurrentJob) return JobInformationDialog::OpenDialog(CurrentJob, GetCurrentJobVisual());
    if (Row job = CurrentJail ? CurrentJail->JobID.ThisMaster() : nullptr)
        TellText(L::CLZ(job->DispName(), "FB0", 24) + '\n' + job->DispDesc());
}

void CharaCreationManager::OnClickAboutJobHelp() { TellByKey("TEXT_HELP_SELECT_JOB"); }
void CharaCreationManager::OnClickAboutJobMission() { TellByKey("TEXT_HELP_MISSION_JOB"); }
void CharaCreationManager::OnClickFreeHelp() { TellByKey("WORD_FREE_COST"); }

void CharaCreationManager::OnClickFoodHelp()
{
    if (!CurrentFood) return TellByKey("TEXT_HELP_SELECT_FOOD");
    TellText(L::CLZ(CurrentFood->SimpleListBody(), "FB0", 24) + "\n\n" + CurrentFood->Terms());
}

void CharaCreationManager::OnClickAmuletHelp()
{
    TellText(CurrentAmulet ? CurrentAmulet->SkillDetailTextWithCooldown() : L::S("TEXT_HELP_SELECT_AMULET"));
}

void CharaCreationManager::OnClickConsumableHelp()
{
    if (!CurrentConsumable) return TellByKey("TEXT_HELP_SELECT_CONSUME");
    TellText(L::F("{0}\n{1} {2}\n{3}", CurrentConsumable->DispName(), L::S("WORD_COST"),
        L::S("WORD_NUMED_SOULSTONES", CurrentConsumable->Price()), CurrentConsumable->DispDesc()));
}
