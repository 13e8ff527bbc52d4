#include "GridExDropdownManager.h"
#include "RowsAtAGlance.h"
#include "SceneObject.h"
#include <algorithm>

void GridExDropdownManager::SetList(
    const RowList<RowDataExDropdown> &Data, const OnSelect &OnSelectAction, bool ForceShowIcons)
{
    for (const auto &row : Data) {
        row->OnTapEvent = [OnSelectAction](bool tapped, RowDataBase *row) {
            OnSelectAction(tapped, static_cast<RowDataExDropdown *>(row)->InnerKey);
        };
        if (Data.size() <= 50 || ForceShowIcons) continue;
        row->IconName.clear();
        row->ImageName.clear();
    }

    for (const auto &earlier : std::exchange(cancels, {})) disconnect(earlier);
    const auto cancel = [OnSelectAction] {
        const OnSelect told = OnSelectAction;  // which may open the dialog anew
        told(false, "");
    };
    if (BtnCancel) cancels.append(connect(BtnCancel, &PointerArea::clicked, this, cancel));
    if (CoverCancel) cancels.append(connect(CoverCancel, &PointerArea::clicked, this, cancel));
    SceneObject::SetActive(BtnCancel, true);
    SceneObject::SetActive(GOFilter, Data.size() > RowsAtAGlance && std::ranges::any_of(Data, [](const auto &row) {
        return !row->FilterText.isEmpty();
    }));
    SetData(Data);
}
