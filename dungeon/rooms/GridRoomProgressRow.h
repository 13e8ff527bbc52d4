#pragma once
#include "GridRoomTypeRow.h"
#include "GridRowBase.h"
#include "Picture.h"
#include "Widgets.h"
#include "WiredList.h"

struct StoredBattlerData;
struct StoredRoomData;

// A room of the choice, and what the adventurer may know of it.
struct RoomRowData : RowDataBase {
    std::shared_ptr<StoredRoomData> ThisRoom;
    int index = 0;  // 0: where it stands, 1 and 2: the next rooms, 3 to 6: those behind them

    bool Opened() const;
    bool CanReach() const;
    bool CanSee() const;
    bool IsDoorClosed() const;
    static bool CanSeeColor();
};

class GridRoomProgressRow : public GridRowBase<RoomRowData> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *lblCurrent MEMBER LblCurrent)
    Q_PROPERTY(Picture *imgBack MEMBER ImgBack)
    Q_PROPERTY(Picture *iconMission MEMBER IconMission)
    Q_PROPERTY(Picture *lblColor MEMBER LblColor)
    Q_PROPERTY(QQmlListProperty<GridRoomTypeRow> typesIcons READ TypesWiring)

public:
    using GridRowBase<RoomRowData>::GridRowBase;
    QPointer<Label> LblCurrent;
    QPointer<Picture> ImgBack, IconMission;
    QPointer<Picture> LblColor;                   // the mark of the room's colour
    QList<QPointer<GridRoomTypeRow>> TypesIcons;  // at least four

    void SetVisual() override;
    void OnClickEvent() override;
    void OnLongClickEvent() override;
    Q_INVOKABLE void OnClickRoomColor();

private:
    void ShowMarks();
    void ShowMission();
    void ShowColors();
    void WatchScout();
    QQmlListProperty<GridRoomTypeRow> TypesWiring() { return WiredList(this, TypesIcons); }
    std::weak_ptr<StoredBattlerData> watched;
};
