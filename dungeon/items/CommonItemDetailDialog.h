#pragma once
#include "EquipDetailManager.h"
#include "Singleton.h"

// One equipment item over whatever shows.
class CommonItemDetailDialog : public Behaviour, public Singleton<CommonItemDetailDialog> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(QQuickItem, gmoPanel, GMOPanel);
    WIRED_OPTIONAL(EquipDetailManager, detail, Detail);
    static inline std::shared_ptr<StoredEquipData> SelectedItem;  // the last one shown

    static void OpenDialog(const std::shared_ptr<StoredEquipData> &item);
    Q_INVOKABLE void OnClickClose() { SceneObject::SetActive(GMOPanel, false); }
};
