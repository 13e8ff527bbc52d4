#include "GridParamRow.h"
#include "DialogManager.h"
#include "L.h"
#include "Label.h"

void GridParamRow::SetVisual()
{
    if (ThisData && LblBody) LblBody->SetText(ThisData->Body);
}

void GridParamRow::OnClickEvent()
{
    const auto data = ThisData;
    GridRowBase<RowParamData>::OnClickEvent();
    if (data && !data->Name.isEmpty() && !data->Desc.isEmpty())
        DialogManager::OpenDialog(L::F("<color=#FB0>{0}</color>\n{1}", data->Name, data->Desc), L::S("WORD_CLOSE"));
}
