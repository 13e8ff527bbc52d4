#include "PSyndicateInfo.h"
#include "DialogManager.h"
#include "L.h"
#include "Masters.h"
#include "Stranger.h"
#include "S.h"

void PSyndicateInfo::SetVisual()
{
    LblName->SetText(L::CL(Stranger::Name(Syndicate.GetCurrentSyndicateName()), "0FF"));
    LblStatus->SetText(L::F("{0}: {1}/{2}\n{3}: {4}\n{5}", L::S("NM-Member-Syndicate"),
        Syndicate.GetNumSyndicateMembers(), Masters::Values.NumMaxSyndicateMembers, L::S("NM-Code-Syndicate-Invite"),
        Stranger::Name(Syndicate.GetCurrentSyndicateID()), L::CLZ(L::S("DC-Alt-TouchSyndicateCode"), "BBB", 14)));
}

void PSyndicateInfo::OnClickCopyCode()
{
    S::CopyToClipboard(Syndicate.GetCurrentSyndicateID());
    DialogManager::OpenDialog(L::S("DC-Alt-Copied"), L::S("WORD_OK"));
}
