#pragma once
#include "EquipDetailManager.h"
#include "Singleton.h"

// One equipment item over whatever shows.
class CommonItemDetailDialog : public Behaviour, public Singleton<CommonItemDetailDialog> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *gmoPanel MEMBER GMOPanel)
    Q_PROPERTY(EquipDetailManager *detail MEMBER Detail)

public:
    using Behaviour::Behaviour;
    QPointer<QQuickItem> GMOPanel;
    QPointer<EquipDetailManager> Detail;
    static inline std::shared_ptr<StoredEquipData> SelectedItem;  // the last one shown

    static void OpenDialog(const std::shared_ptr<StoredEquipData> &item);
    Q_INVOKABLE void OnClickClose() { SceneObject::SetActive(GMOPanel, false); }
};
