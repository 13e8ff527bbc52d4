/*
 * A list row for one job, filled by SetVisual from the master data and the player's statistics.
 */
#pragma once
#include "GridRowBase.h"
#include "Label.h"
#include "Picture.h"

class ExMasterData;

struct RowDataJob : RowDataBase {
    QString jobid;
};

// What the player has achieved with one job.
class GridCharaAnalyticsRow : public GRID_ROW(RowDataJob) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<RowDataJob>::GridRowBase;

    WIRED(Picture, imgJob, ImgJob);
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblScore, LblScore);
    WIRED(Label, lblFloor, LblFloor);
    WIRED(Label, lblPlayed, LblPlayed);
    WIRED(Label, lblRate, LblRate);
    WIRED(Label, lblVersus, LblVersus);

    // Null while the row has no data; SetVisual then leaves picture and labels as they are.
    const ExMasterData *ThisJob() const;
    void SetVisual() override;
};
