#include "GridRoomTypeRow.h"
#include "L.h"
#include "Label.h"
#include "Masters.h"
#include "Run.h"
#include "SceneObject.h"
#include "StoredCharaData.h"
#include "TextureManager.h"

namespace {

struct Mark {
    const char *Type, *Word, *Picture;
};

const Mark *MarkOf(const QString &type)
{
    using R = RunConstants;
    // clang-format off
    static const Mark marks[] = {
        {R::ROOM_TYPE_BATTLE, "WORD_ENEMY", "WORD_IMAGE_ICON_ENEMY"},
        {R::ROOM_TYPE_RISKY, "WORD_ENEMY", "WORD_IMAGE_ICON_RISKY_ENEMY"},
        {R::ROOM_TYPE_SPECIAL_BATTLE, "WORD_SPECIAL_ENEMY", "WORD_IMAGE_ICON_RARE_ENEMY"},
        {R::ROOM_TYPE_BOSS, "WORD_BOSS", "WORD_IMAGE_ICON_BOSS"},
        {R::ROOM_TYPE_CONQUEST, "WORD_CONQUEST", "WORD_IMAGE_ICON_CONQUEST"},
        {R::ROOM_TYPE_DISASTER, "WORD_DISASTER", "WORD_IMAGE_ICON_DISASTER"},
        {R::ROOM_TYPE_SEASON_BOSS, "WORD_SEASON_BOSS", "WORD_IMAGE_ICON_SEASON_BOSS"},
        {R::ROOM_TYPE_PROPHET, "WORD_PROPHET", "WORD_IMAGE_ICON_PROPHET_ENEMY"},
        {R::ROOM_TYPE_BATTLE_PROPHET, "WORD_PROPHET", "WORD_IMAGE_ICON_PROPHET_ENEMY"},
        {R::ROOM_TYPE_DUNGEON_BOSS, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_DUNGEON_BOSS_BATTLE, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_DUNGEON_BOSS_AFTER, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_DUNGEON_BOSS_100, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_DUNGEON_BOSS_100_AFTER, "WORD_BOSS", "WORD_IMAGE_ICON_DUNGEON_BOSS"},
        {R::ROOM_TYPE_CORPSE, "WORD_COPRSE", "WORD_IMAGE_ICON_CORPSE"},
        {R::ROOM_TYPE_CORPSE_EQUIP, "WORD_COPRSE", "WORD_IMAGE_ICON_CORPSE"},
        {R::ROOM_TYPE_CORPSE_SKILL, "WORD_COPRSE", "WORD_IMAGE_ICON_CORPSE"},
        {R::ROOM_TYPE_CORPSE_LEGEND, "WORD_COPRSE", "WORD_IMAGE_ICON_CORPSE"},
        {R::ROOM_TYPE_OPENED_PLAYER_CORPSE, "WORD_COPRSE", "WORD_IMAGE_ICON_PLAYER_CORPSE"},
        {R::ROOM_TYPE_ROAMER, "WORD_COPRSE", "WORD_IMAGE_ICON_PLAYER_CORPSE"},
        {R::ROOM_TYPE_VERSUS_BATTLE, "WORD_COPRSE", "WORD_IMAGE_ICON_PLAYER_CORPSE"},
        {R::ROOM_TYPE_EVENT, "WORD_EVENT", "WORD_IMAGE_ICON_EVENT"},
        {R::ROOM_TYPE_EQUIP_SHOP, "WORD_EVENT", "WORD_IMAGE_ICON_EVENT"},
        {R::ROOM_TYPE_SPREAD_CURSE, "WORD_EVENT", "WORD_ICON_IMAGE_SPREAD_CURSE"},
        {R::ROOM_TYPE_ENTER_NIGHTMARE, "WORD_DUNGEON_HARD", "WORD_IMAGE_ICON_NIGHTMARE"},
        {R::ROOM_TYPE_ENTER_HELL, "WORD_DUNGEON_HELL", "WORD_IMAGE_ICON_HELL"},
        {R::ROOM_TYPE_ENTER_KARMA, "WORD_DUNGEON_KARMA", "WORD_IMAGE_ICON_KARMA"},
        {R::ROOM_TYPE_MULTIPLE_ROOM_STATE, "WORD_ROOM_STATE_MULTIPLE", "WORD_IMAGE_ROOM_STATE_MULTIPLE"},
    };
    // clang-format on
    for (const Mark &mark : marks)
        if (type == mark.Type) return &mark;
    return nullptr;
}

const ExMasterData *RoomState(const QString &id)
{
    for (const ExMasterData *row : Masters::GetAll("roomstate"))
        if (row->ID == id) return row;
    return nullptr;
}

}

void GridRoomTypeRow::SetRoomData(const QString &key)
{
    if (const Mark *mark = MarkOf(key)) {
        SceneObject::SetActive(Object(), true);
        if (LblName) LblName->SetText(L::S(mark->Word));
        if (ImgIcon) TextureManager::SetSpriteImage(ImgIcon, L::S(mark->Picture));
    } else if (const ExMasterData *state = RoomState(key)) SetRoomState(state);
}

void GridRoomTypeRow::SetRoomState(const ExMasterData *state)
{
    SceneObject::SetActive(Object(), true);
    if (!state) return;
    const bool royal =
        Run::CurrentChara && Run::CurrentChara->CharaBattler && Run::CurrentChara->CharaBattler->HasP("Royalroad");
    if (LblName) LblName->SetText(royal ? L::S("MasterName-EFL00009") : state->DispName());
    if (ImgIcon) TextureManager::SetSpriteImage(ImgIcon, state->DispImage());
}
