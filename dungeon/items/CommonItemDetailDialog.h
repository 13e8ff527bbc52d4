#pragma once
#include "EquipDetailManager.h"
#include "Singleton.h"

// One equipment item over whatever shows.
class CommonItemDetailDialog : public Behaviour, public Singleton<CommonItemDetailDialog> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, gmoPanel, GMOPanel);
    WIRED(EquipDetailManager, detail, Detail);
    WIRED(Label, lblName, LblName);
    static inline std::shared_ptr<StoredEquipData> SelectedItem;  // the last one shown

    static void OpenDialog(const std::shared_ptr<StoredEquipData> &item, const QString &title = "");  // else its name
    Q_INVOKABLE void OnClickClose() { SceneObject::SetActive(GMOPanel, false); }
};
