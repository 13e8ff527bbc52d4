#pragma once
#include "GridRowBase.h"
#include "Widgets.h"

// One effect of an item, a corpse or a burden; a tap explains it.
struct RowParamData : RowDataBase {
    QString Body;        // the row's text, with colours
    QString Name, Desc;  // of the explanation; without both there is none

    // The same in parts, for a look that draws them apart
    enum Change { Uncompared, Same, Better, Worse, Gained, Lost };
    Change Mark = Uncompared;
    QString Words, Key, Icon;  // the effect without its mark; in a comparison with its sum, which its first row tells
};

class GridParamRow : public GRID_ROW(RowParamData) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString words READ Words NOTIFY drawn)
    Q_PROPERTY(QString key READ Key NOTIFY drawn)
    Q_PROPERTY(QString icon READ Icon NOTIFY drawn)
    Q_PROPERTY(QString change READ Change NOTIFY drawn)

public:
    using GridRowBase<RowParamData>::GridRowBase;
    WIRED_OPTIONAL(Label, lblBody, LblBody);

    QString Words() const { return !ThisData ? "" : ThisData->Mark ? ThisData->Words : ThisData->Body; }
    QString Key() const { return ThisData ? ThisData->Key : ""; }
    QString Icon() const { return ThisData ? ThisData->Icon : ""; }
    QString Change() const;  // "same", "better", "worse", "gained", "lost"; empty outside a comparison

    void SetVisual() override;
    void OnClickEvent() override;

signals:
    void drawn();
};
