#include "ContractMergeOnePanel.h"
#include "Button.h"
#include "L.h"
#include "Label.h"
#include "Picture.h"

void ContractMergeOnePanel::SetVisual(Side side, const Contract &data, const Contract &oppo)
{
    LblHeader->SetText(side == Base ? L::S("WD-Base") : L::S("WD-Material"));
    LblBtnMerge->SetText(side == Base ? L::S("WD-Contract-Merge") : L::S("WORD_SELECT"));
    LblName->SetText(data ? data->ByName : L::S("DC-Cfm-ChooseMaterial"));
    data ? ImgIcon->SetIcon(data->DispImage) : ImgIcon->SetBlank();

    Records<StoredStateData> states = data ? data->States : Records<StoredStateData>();
    if (side == Material) states.removeIf([](const auto &state) { return !state->CanMergeByOperation(); });
    Params->SetRawList(states, side == Base && oppo ? L::CL(L::S("LB-Contract-OneRandom"), "0F0") : "");
}
