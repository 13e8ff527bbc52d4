#include "GridLabPartsRow.h"
#include "Label.h"
#include "QuickFilterTarget.h"
#include "SceneObject.h"
#include "Tell.h"
#include "Toggle.h"
#include "UserData.h"

void GridLabPartsRow::SetVisual()
{
    if (!ThisData) return;
    const bool toggles = ThisData->ButtonType == LabPartsRowData::PartButtons;
    LblTitle->SetText(ThisData->TitleName);
    LblBtn->SetText(ThisData->BtnBody);
    SceneObject::SetActive(GOIcon, ThisData->ShowIcon);
    SceneObject::SetActive(TglSelect, toggles);
    SceneObject::SetActive(TglStar, toggles);
    SceneObject::SetActive(GOStar, !toggles && ThisData->IsStared());
    if (ThisData->ThisParts) SetTgls();
    SetFilterText();
}

void GridLabPartsRow::SetTgls()
{
    if (ThisData->IsStared()) ThisData->IsSelected = false;
    TglStar->SetOnSilently(ThisData->IsStared());
    TglSelect->SetOnSilently(ThisData->IsSelected);
}

// Players may type "rare:3" or "star:1" as well as a name.
void GridLabPartsRow::SetFilterText()
{
    auto *target = SceneObject::Get<QuickFilterTarget>(Object());
    if (!target) return;
    const QString &title = ThisData->TitleName;
    const auto &part = ThisData->ThisParts;
    target->FilterText = part ? L::F("{0},{1}{2},rare:{3},star:{4},lock:{4}", title, title.toLower(), title.toUpper(),
                             part->ThisRarity(), int(part->Star))
                              : "";
}

void GridLabPartsRow::OnClickGoButton()
{
    if (const auto row = ThisData; row && row->OnTapEvent) row->OnTapEvent(true, row.get());
}

void GridLabPartsRow::OnOpenReadDesc()
{
    if (ThisData && !ThisData->DescBody.isEmpty()) TellText(ThisData->DescBody);
}

void GridLabPartsRow::SetValsByTgls()
{
    if (!ThisData || !ThisData->ThisParts) return;
    if (std::exchange(ThisData->ThisParts->Star, TglStar->IsOn()) != TglStar->IsOn()) UserData::SaveData();
    ThisData->IsSelected = TglSelect->IsOn();
    SetVisual();
}
