#pragma once
#include "Label.h"
#include "Picture.h"
#include "Singleton.h"

class ExMasterData;
struct DictRowData;

// The picture of a dictionary row, large, with what is known of it.
class DictVisualManager : public Behaviour, public Singleton<DictVisualManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Picture, imgTarget, ImgTarget);
    WIRED_OPTIONAL(Label, lblName, LblName);
    WIRED_OPTIONAL(Label, lblBody, LblBody);
    WIRED_OPTIONAL(Label, lblDesc, LblDesc);
    const ExMasterData *ThisMaster = nullptr;
    static inline QString body, desc;  // as last shown

    static void OpenDialog(const DictRowData &row);
    Q_INVOKABLE void CloseDialog();
    Q_INVOKABLE void OnClickEnemyDesc();  // both texts in full; of a job only its description
};
