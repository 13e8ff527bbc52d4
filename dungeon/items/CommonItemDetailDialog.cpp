#include "CommonItemDetailDialog.h"
#include "Label.h"

void CommonItemDetailDialog::OpenDialog(const std::shared_ptr<StoredEquipData> &item, const QString &title)
{
    SelectedItem = item;
    CommonItemDetailDialog *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GMOPanel, true);
    dialog->LblName->SetText(title.isEmpty() ? item->ByName : title);
    dialog->Detail->SetData(*item);
}
