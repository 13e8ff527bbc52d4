#pragma once
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "GridRowBase.h"
#include "SelectCharaRowData.h"

class ExMasterData;

// A row of the roster: one of the player's adventurers, or the empty slot that leads to a new one.
class GridNewSelectCharaRow : public GRID_ROW(SelectCharaRowData) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isOver READ IsOver NOTIFY drawn)

public:
    using GridRowBase<SelectCharaRowData>::GridRowBase;

    WIRED(AttachVisualRawImage, imgJob, ImgJob);
    WIRED(AttachVisualText, lblName, LblName);
    WIRED(AttachVisualText, lblJobDungeon, LblJobDungeon);
    WIRED(AttachVisualText, lblState, LblState);
    WIRED(QQuickItem, gmoSelect, GMOSelect);
    WIRED(QQuickItem, gmoAdd, GMOAdd);

    // A damaged record, or one whose job or dungeon the tables no longer have, can still be seen and deleted.
    static QString NameOf(const ExMasterData *row);
    static int LevelOf(const StoredCharaData &chara);
    // Who has died stays here until the ledger of the run is closed.
    static bool IsDead(const StoredCharaData &chara);
    bool IsOver() const { return ThisData && ThisData->ThisChara && IsDead(*ThisData->ThisChara); }

    void SetVisual() override;
    Q_INVOKABLE void OnClickAddNew() { OnClickEvent(); }
    Q_INVOKABLE void OnClickDelete();

signals:
    void drawn();
};
