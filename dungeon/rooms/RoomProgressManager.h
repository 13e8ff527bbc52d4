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
    Q_PROPERTY(Picture *imgBG MEMBER ImgBG)
    Q_PROPERTY(QQmlListProperty<QQuickItem> gridRooms READ RoomsWiring)
    Q_PROPERTY(BattlerVisualCore *playerVisual MEMBER PlayerVisual)
    Q_PROPERTY(Picture *roomColorIcon MEMBER RoomColorIcon)
    Q_PROPERTY(Picture *floorThemeIcon MEMBER FloorThemeIcon)
    Q_PROPERTY(QQuickItem *goNewFloor MEMBER GONewFloor)
    Q_PROPERTY(Label *lblNewFloor MEMBER LblNewFloor)
    Q_PROPERTY(QQmlComponent *skillPrefab MEMBER SkillPrefab)
    Q_PROPERTY(QQuickItem *tfCampItem MEMBER TFCampItem)
    Q_PROPERTY(GridSmallSkillCDManager *gridSkillCDs MEMBER GridSkillCDs)
    Q_PROPERTY(QQmlListProperty<GridRoomTypeRow> thisRoomState READ StatesWiring)

public:
    using GridPanelBase::GridPanelBase;
    QPointer<Picture> ImgBG;
    QList<QPointer<QQuickItem>> GridRooms;  // cards of the current room, the next two, the four behind them
    QPointer<BattlerVisualCore> PlayerVisual;
    QPointer<Picture> RoomColorIcon, FloorThemeIcon;
    QPointer<QQuickItem> GONewFloor;
    QPointer<Label> LblNewFloor;
    QPointer<QQmlComponent> SkillPrefab;  // the camp item's row
    QPointer<QQuickItem> TFCampItem;
    QPointer<GridSmallSkillCDManager> GridSkillCDs;
    QList<QPointer<GridRoomTypeRow>> ThisRoomState;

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
    void ShowMarks();
    void TellNewFloor();
    void ShowCampItem();
    void UseCampItem(const QPointer<GridUsableSkillRow> &row);
    GridRoomProgressRow *Card(int index) const { return SceneObject::Get<GridRoomProgressRow>(GridRooms.value(index)); }
    QQmlListProperty<QQuickItem> RoomsWiring() { return WiredList(this, GridRooms); }
    QQmlListProperty<GridRoomTypeRow> StatesWiring() { return WiredList(this, ThisRoomState); }
};
