#include "GridRoomProgressRow.h"
#include "ControllerMain.h"
#include "Frame.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "Picture.h"
#include "PlayedChara.h"
#include "PointerArea.h"
#include "RoomStateRows.h"
#include "ToastManager.h"
#include "UserData.h"

// ---- what may be known of a room: it depends on the adventurer and on the room it stands in

bool RoomRowData::Opened() const
{
    if (Player().HasParam("Through")) return true;
    if (ThisRoom->Closed) return false;
    // One-Way Ticket
    return index != 1 || (Player().GetParamValue("Grate") <= 0 && Chara().GetSpreadCurseValue("FSP00042") <= 0);
}

bool RoomRowData::CanReach() const { return index < 3 || Run::CanTeleport(); }

static bool IsTooDark()
{
    if (Player().HasP("Infravision")) return false;
    return Run::Theme() == ThemeKey("CantSee") || Chara().GetSpreadCurseValue("Dark") > 0 || Run::InRoom("RoomLeaf")
        || Run::InRoom("RoomWhite");
}

bool RoomRowData::CanSee() const
{
    if (IsTooDark()) return false;
    return index < 3 || Player().HasParam("Scout") || Run::InRoom("RoomTorch") || Run::InRoom("RoomChamber")
        || Run::InRoom("RoomNest");
}

bool RoomRowData::IsDoorClosed() const { return CanSee() && Opened() && ThisRoom->ContainRoomState("RoomClosed"); }

bool RoomRowData::ShowsWanderer() const
{
    return CanSee() && Opened() && !IsDoorClosed() && ThisRoom->ContainAnyRomaer();
}

bool RoomRowData::ShowsStates() const { return CanSee() && !ThisRoom->ThisRoomStateList().isEmpty(); }

bool RoomRowData::IsQuiet() const
{
    const bool holdsLoot = ThisRoom->ContainRoomState("RoomTorch") && Player().HasP("EFL00075");  // Light Fingers
    return CanSee() && Opened() && !IsDoorClosed() && !holdsLoot && ThisRoom->IsQuiet();
}

bool RoomRowData::CanSeeColor() { return Player().HasP("Scout") || Run::InRoom("RoomTorch"); }

// ---- the row

// Hidden rows are left alone: drawing cuts a room's queue, and one of them is the room being played.
static void RedrawShownRows()
{
    const ControllerMain *main = ControllerMain::Instance();
    if (!main) return;
    for (QQuickItem *card : main->RoomProgress->GridRooms)
        if (auto *row = SceneObject::Get<GridRoomProgressRow>(card); row && row->IsActiveAndEnabled()) row->SetVisual();
}

// One listener for each adventurer, however many rows and scenes it outlives.
static void WatchScout()
{
    static QList<std::weak_ptr<StoredBattlerData>> watched;
    const Fighter &player = Chara().CharaBattler;
    watched.removeIf([](const auto &known) { return known.expired(); });
    if (std::ranges::any_of(watched, [&](const auto &known) { return known.lock() == player; })) return;
    watched.append(player);
    player->OnChangeScout.AddListener(RedrawShownRows);
}

void GridRoomProgressRow::SetVisual()
{
    SceneObject::SetActive(Object(), ThisData != nullptr);
    if (!ThisData) return;
    WatchScout();
    const bool isSeen = ThisData->CanSee(), isOpen = ThisData->Opened();
    barred = !isOpen;
    quiet = ThisData->IsQuiet();
    reachable = isOpen && ThisData->CanReach();
    tells = ThisData->ShowsStates() || ThisData->ShowsWanderer();
    untold = reachable && tells && !UserData::HasStrKey("HeldDoor");
    emit drawn();
    LblCurrent->SetText(L::S("WORD_CURRENT_POINT"));
    SceneObject::SetActive(LblCurrent, ThisData->index == 0);
    SceneObject::SetActive(LblColor, isSeen || !isOpen);
    SceneObject::SetActive(IconMission, false);
    for (const auto &mark : TypesIcons) SceneObject::SetActive(mark->Object(), false);
    auto &events = ThisData->ThisRoom->NewRoomEvents;
    if (events.size() > 3) events.resize(3);

    if (!isOpen) {
        SceneObject::SetActive(LblCurrent, false);
        const QColor grey = QColor::fromRgbF(0.8f, 0.8f, 0.8f);
        LblColor->SetColor(grey);
        ImgBack->SetColor(grey);
        return;
    }
    if (isSeen) {
        if (ThisData->IsDoorClosed()) TypesIcons[0]->SetRoomData("RS000002");
        else ShowMarks();
        ShowMission();
    } else {
        LblCurrent->SetText(L::S("WORD_CANT_SEE"));
        SceneObject::SetActive(LblCurrent, true);
    }
    ShowColors();
}

static QStringList MarksOf(const StoredRoomData &room)
{
    QStringList keys;
    const auto add = [&](const QString &key) {
        if (!keys.contains(key)) keys.append(key);
    };
    for (const auto &event : room.NewRoomEvents) add(event->RoomType);
    if ((room.RoomState != 0) + room.RoomStates.size() >= 2) {
        add(Run::ROOM_TYPE_MULTIPLE_ROOM_STATE);
    } else {
        if (const ExMasterData *state = room.ThisRoomState()) add(state->ID);
        for (const int number : room.RoomStates)
            if (const ExMasterData *state = number > 0 ? RoomStateRows::Row(number) : nullptr) add(state->ID);
    }
    return keys;
}

void GridRoomProgressRow::ShowMarks()
{
    const QStringList keys = MarksOf(*ThisData->ThisRoom);
    for (int i = 0; i < std::min({keys.size(), TypesIcons.size(), qsizetype(4)}); ++i)
        TypesIcons[i]->SetRoomData(keys[i]);
}

void GridRoomProgressRow::ShowMission()
{
    const StoredRoomData &room = *ThisData->ThisRoom;
    const ExMasterData *state = room.ThisRoomState();
    SceneObject::SetActive(IconMission, UserData::HasMissionForMaster(":Room" + QString::number(room.RoomColor))
                                            || (state && UserData::HasMissionForMaster(state->ID)));
}

void GridRoomProgressRow::ShowColors()
{
    const int color = ThisData->ThisRoom->RoomColor;
    const bool isSeen = ThisData->CanSeeColor();
    ImgBack->SetColor(isSeen ? MasterQuery::GetRoomBackColor(color) : Qt::black);
    LblColor->SetColor(MasterQuery::GetRoomPointColor(color));
    if (!isSeen) SceneObject::SetActive(LblColor, false);
}

// ---- taps

// The release comes between two frames, so that its click still finds how long the press was. A frame that takes long
// makes no tap a hold.
void GridRoomProgressRow::OnUpdate()
{
    GridRowBase<RoomRowData>::OnUpdate();
    heldFor = PointerArea::Of(Object())->IsPressed() ? heldFor + std::min(Frame::I().RealStep(), 0.1) : 0;
}

constexpr double longestTap = 0.7;

// A slow tap goes through a door that has no more to tell than a flag.
double GridRoomProgressRow::LongClickTime() const
{
    return reachable && !tells ? longestTap : GridRowBase<RoomRowData>::LongClickTime();
}

void GridRoomProgressRow::OnClickEvent()
{
    const bool isHeld = heldFor > longestTap;
    if (!ThisData || (isHeld && Explain())) return;
    if (!ThisData->Opened()) ToastManager::AddBody(L::S("TEXT_ALERT_ISNT_OPENED"));
    else if (!ThisData->CanReach()) ToastManager::AddBody(L::S("TEXT_ALERT_CANT_REACH"));
    else if (isHeld && ThisData->index > 0) ToastManager::AddBody(L::S("LB-Room-NothingToRead"));
    else if (ControllerMain *main = ControllerMain::Instance())
        main->RoomProgress->OnClickSelectNextRoom(ThisData->index - 1);
}

void GridRoomProgressRow::OnLongClickEvent() { Explain(); }

bool GridRoomProgressRow::Explain()
{
    if (!ThisData) return false;
    QStringList notes;
    if (ThisData->ShowsWanderer()) notes.append(L::S("TEXT_HELP_WANDERER_ROOM"));
    if (ThisData->CanSee() && SceneObject::IsActive(IconMission)) notes.append(L::S("TEXT_HELP_MISSION_ROOM"));
    if (notes.isEmpty() && !ThisData->ShowsStates()) return false;
    ControllerMain::OpenRoomStateDialog(*ThisData->ThisRoom, notes.join("\n\n"));
    UserData::SetStrKey("HeldDoor");
    RedrawShownRows();
    return true;
}

void GridRoomProgressRow::OnClickRoomColor()
{
    const int color = ThisData ? ThisData->ThisRoom->RoomColor : 0;
    if (color > 0) ToastManager::AddBody(L::S("TEXT_BODY_ROOM_COLOR_DESC_" + QString::number(color)));
}
