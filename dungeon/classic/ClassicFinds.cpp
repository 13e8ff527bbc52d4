#include "ClassicFinds.h"
#include "ExMasterData.h"
#include "L.h"
#include "N.h"
#include "RequiredRow.h"
#include "RunConstants.h"
#include "StoredLabPartsData.h"
#include "StoredRoomData.h"
#include "UserData.h"

namespace Classic {

using R = RunConstants;

static Find Offer(const char *image, const QString &name, const char *acceptance)
{
    return {image, L::S("TEXT_FIND_" + name), "EV-Btn-WalkOn", acceptance};
}

static Find Meeting(const char *image, const QString &story)
{
    const int page = std::clamp(N::Int(UserData::GetFreeValue(story)), 0, 10);
    return {image, L::S("TEXT_" + story + "_" + QString::number(page)), "WORD_PROGRESS"};
}

static Find LabPart(const StoredRoomEventData &event)
{
    const ExMasterData *row = RequiredRow(event.ThisLab(), "lab part " + event.PickingLabID);
    const QString name = StoredLabPartsData::Made(*row->StateFromThis())->VisualStateName();
    return {"scene_parts", L::S("TEXT_FIND_LAB_PART", name, row->SellPrice()), "EV-Btn-Sell", "EV-Btn-Keep"};
}

Find FindOf(const StoredRoomEventData &event)
{
    switch (event.RoomEventType) {
    case R::ROOM_EVENT_TYPE_ONLYTEXT_RESULT: return {event.Image, event.Body, "WORD_PROGRESS"};
    case R::ROOM_EVENT_TYPE_JOB_SAINT: return Meeting("scene_walledsaint", "EVENT_JOB_SAINT");
    case R::ROOM_EVENT_TYPE_JOB_DRAGOON: return Meeting("scene_dragoon", "EVENT_JOB_DRAGOON");
    case R::ROOM_EVENT_TYPE_JOB_DARDELF: return Meeting("scene_darkelf", "EVENT_JOB_DARKELF");
    case R::ROOM_EVENT_TYPE_LAB_PARTS:
    case R::ROOM_EVENT_TYPE_LAB_PARTS_RARE: return LabPart(event);
    case R::ROOM_EVENT_TYPE_CHEST: return Offer("scene_treasure", "CHEST", "EV-Btn-Open");
    case R::ROOM_EVENT_TYPE_HEAL: return Offer("scene_saint", "STATUE", "EV-Btn-Pray");
    case R::ROOM_EVENT_TYPE_LIGHT: return Offer("scene_bottledlight", "LIGHT", "EV-Btn-Look");
    case R::ROOM_EVENT_TYPE_GLYPH: return Offer("scene_glyph", "GLYPH", "EV-Btn-Trace");
    case R::ROOM_EVENT_TYPE_LITHOGRAPH: return Offer("scene_tablet", "TABLET", "EV-Btn-Look");
    case R::ROOM_EVENT_TYPE_COFFIN: return Offer("scene_coffin", "COFFIN", "EV-Btn-Open");
    case R::ROOM_EVENT_TYPE_REST: return Offer("scene_cot", "NICHE", "EV-Btn-Rest");
    case R::ROOM_EVENT_TYPE_SHORTCUT:
    case R::ROOM_EVENT_TYPE_TELEPORT:
    case R::ROOM_EVENT_TYPE_MAZE:
    case R::ROOM_EVENT_TYPE_IRON:
    case R::ROOM_EVENT_TYPE_ALARM:
    case R::ROOM_EVENT_TYPE_BLEED:
    case R::ROOM_EVENT_TYPE_PARALYZE: return Offer("scene_twodoors", "PASSAGE", "EV-Btn-Follow");
    case R::ROOM_EVENT_TYPE_HIDE:
    case R::ROOM_EVENT_TYPE_MAP:
    case R::ROOM_EVENT_TYPE_LUCK:
    case R::ROOM_EVENT_TYPE_SHIELD:
    case R::ROOM_EVENT_TYPE_RUMMAGE:
    case R::ROOM_EVENT_TYPE_EXPLODE:
    case R::ROOM_EVENT_TYPE_TRAP:
    case R::ROOM_EVENT_TYPE_ACID: return Offer("scene_grave", "TOMB", "EV-Btn-Open");
    default: return Offer("scene_gas", "HAZE", "EV-Btn-Wade");
    }
}

}
