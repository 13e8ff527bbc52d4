#include "RowNewContract.h"
#include "ContractLists.h"
#include "GridNewContract.h"
#include "L.h"
#include "Label.h"
#include "Picture.h"
#include "Toggle.h"
#include "WhileAlive.h"

void RowNewContract::SetVisual()
{
    SetTglsByData();
    const QString text = ThisData->Contract->ListBody();
    Filter->FilterText = text + text.toLower();
    LblName->SetText(text);
    LblAmount->SetText(ThisData->Contract->Amount());
    ThisData->UseIcon ? ImgIcon->SetIcon(ThisData->Contract->DispImage) : ImgIcon->SetBlank();
}

void RowNewContract::SetTglsByData()
{
    TglLocked->SetOnSilently(ThisData->Contract->IsStar);
    TglSelected->SetOnSilently(ThisData->Selected);
}

void RowNewContract::SetDataByToggles()
{
    const bool locked = TglLocked->IsOn();
    if (std::exchange(ThisData->Contract->IsStar, locked) != locked) UserData::SaveData();
    ThisData->Selected = !locked && TglSelected->IsOn();
    SetTglsByData();
}

void RowNewContract::OnClickName()
{
    ContractLists::Rename(ThisData->Contract, L::S("TEXT_ALERT_INPUT_NAME"), WhileAlive(this, [this] { SetVisual(); }));
}

void RowNewContract::OnClickMerge() { qobject_cast<GridNewContract *>(Parent)->OnClickMerge(ThisData->Contract); }
