#pragma once
#include "BattlerVisualCore.h"
#include "GridRoomProgressRow.h"
#include "GridSmallSkillCDManager.h"
#include "GridUsableSkillRow.h"
#include "ScrollView.h"

// Between rooms: where the adventurer stands, the two rooms that it can enter next, and what lies behind them. Choosing
// a room enters it; one with another player's adventurer asks the game's service for it first.
class RoomProgressManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    WIRED_OPTIONAL(Picture, imgBG, ImgBG);
    WIRED_LIST(QQuickItem, gridRooms, GridRooms);  // cards of the current room, the next two, the four behind them
    WIRED(BattlerVisualCore, playerVisual, PlayerVisual);
    WIRED_OPTIONAL(Picture, roomColorIcon, RoomColorIcon);
    WIRED_OPTIONAL(Picture, floorThemeIcon, FloorThemeIcon);
    WIRED(QQuickItem, goNewFloor, GONewFloor);
    WIRED(Label, lblNewFloor, LblNewFloor);
    WIRED(QQmlComponent, skillPrefab, SkillPrefab);  // the camp item's row
    WIRED(QQuickItem, tfCampItem, TFCampItem);
    WIRED(GridSmallSkillCDManager, gridSkillCDs, GridSkillCDs);
    WIRED_LIST(GridRoomTypeRow, thisRoomState, ThisRoomState);

    void SetRooms();
    void SetBGImage();
    Q_INVOKABLE void OnClickRoomColor();
    Q_INVOKABLE void OnClickFloorTheme();

    // ---- the choice; an index counts the rooms ahead (_Choice)

    void OnClickSelectNextRoom(int index);  // below 0: the room it stands in, nothing happens
    void OnClickSelectNextRoomKarma(int index);
    void OnClickSelectNextRoomRoamer(int index);
    void SetRandomCreatedCorpse(int index);
    void SetLoadedCorpse(const std::shared_ptr<StoredBattlerData> &fighter, const QString &message, int index);
    void _OnClickSelectNextRoom(int index);

private:
    void ShowRooms();
    void ShowMarks();
    void TellNewFloor();
    void ShowCooldowns();
    void ShowCampItem();
    void UseCampItem(const QPointer<GridUsableSkillRow> &row);
    GridRoomProgressRow *Card(int index) const { return SceneObject::Get<GridRoomProgressRow>(GridRooms.value(index)); }
};
