#pragma once
#include "GridRowBase.h"
#include "MasterRowData.h"
#include "Widgets.h"

// A dungeon on the map of the creation screen. One that isn't open to the player keeps its name to itself.
class GridDungeonRow : public GRID_ROW(MasterRowData) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPoint place MEMBER Place NOTIFY placed)

public:
    using GridRowBase<MasterRowData>::GridRowBase;
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblCleared, LblCleared);
    WIRED(Picture, imgIcon, ImgIcon);
    QPoint Place;  // on the map; y counts upwards

    static bool IsOpen(const ExMasterData &dungeon);
    void SetVisual() override;
    Q_INVOKABLE void OnOpenReadDesc();

signals:
    void placed();
};
