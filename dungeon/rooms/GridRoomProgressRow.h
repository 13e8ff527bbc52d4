#pragma once
#include "GridRoomTypeRow.h"
#include "GridRowBase.h"
#include "Picture.h"
#include "Widgets.h"

struct StoredRoomData;

// A room of the choice, and what the adventurer may know of it.
struct RoomRowData : RowDataBase {
    std::shared_ptr<StoredRoomData> ThisRoom;
    int index = 0;  // 0: where it stands, 1 and 2: the next rooms, 3 to 6: those behind them

    bool Opened() const;
    bool CanReach() const;
    bool CanSee() const;
    bool IsDoorClosed() const;
    bool ShowsStates() const;
    bool ShowsWanderer() const;
    bool IsQuiet() const;  // it can be seen that nothing will happen there
    static bool CanSeeColor();
};

class GridRoomProgressRow : public GRID_ROW(RoomRowData) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool barred MEMBER barred NOTIFY drawn)
    Q_PROPERTY(bool quiet MEMBER quiet NOTIFY drawn)
    Q_PROPERTY(bool untold MEMBER untold NOTIFY drawn)
    Q_PROPERTY(bool reachable MEMBER reachable NOTIFY drawn)

public:
    using GridRowBase<RoomRowData>::GridRowBase;
    WIRED(Label, lblCurrent, LblCurrent);
    WIRED(Picture, imgBack, ImgBack);
    WIRED(Picture, iconMission, IconMission);
    WIRED(Picture, lblColor, LblColor);                   // the mark of the room's colour
    WIRED_LIST(GridRoomTypeRow, typesIcons, TypesIcons);  // at least four

    void SetVisual() override;
    void OnClickEvent() override;
    void OnLongClickEvent() override;
    Q_INVOKABLE void OnClickRoomColor();

signals:
    void drawn();

private:
    void OnUpdate() override;
    void ShowMarks();
    void ShowMission();
    void ShowColors();
    double LongClickTime() const override;
    bool Explain();  // false: there is nothing to read
    bool barred = false, quiet = false, reachable = false;
    bool tells = false;   // of states or a wanderer, to who holds it
    bool untold = false;  // so it does, but the player has never held a door
    double heldFor = 0;   // seconds that the door is pressed
};
