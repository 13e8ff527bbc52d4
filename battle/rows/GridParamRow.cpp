#include "GridParamRow.h"
#include "L.h"
#include "Label.h"
#include "Tell.h"

void GridParamRow::SetVisual()
{
    if (ThisData && LblBody) LblBody->SetText(ThisData->Body);
    emit drawn();
}

QString GridParamRow::Change() const
{
    static const char *const names[] = {"", "same", "better", "worse", "gained", "lost"};
    return ThisData ? names[ThisData->Mark] : "";
}

void GridParamRow::OnClickEvent()
{
    const auto data = ThisData;
    GridRowBase<RowParamData>::OnClickEvent();
    if (data && !data->Name.isEmpty() && !data->Desc.isEmpty())
        TellText(L::F("<color=#FB0>{0}</color>\n{1}", data->Name, data->Desc));
}
