#include "CommonItemDetailDialog.h"

void CommonItemDetailDialog::OpenDialog(const std::shared_ptr<StoredEquipData> &item)
{
    SelectedItem = item;
    CommonItemDetailDialog *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GMOPanel, true);
    dialog->Detail->SetData(*item);
}
