#include "AudioManager.h"
#include "BrackwellCommonException.h"
#include "ClassicEffects.h"
#include "ClassicFinds.h"
#include "ControllerMain.h"
#include "EventEffects.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "UserData.h"
#include <cmath>

using namespace Classic;

const QHash<int, ControllerMain::Answer> &ControllerMain::ClassicAnswers()
{
    using C = ControllerMain;
    // clang-format off
    static const QHash<int, Answer> answers = {
        {ROOM_EVENT_TYPE_HEAL, &C::OnClickConfirmableEvent_Old_HEAL},
        {ROOM_EVENT_TYPE_LIGHT, &C::OnClickConfirmableEvent_Old_LIGHT},
        {ROOM_EVENT_TYPE_VIT, &C::OnClickConfirmableEvent_Old_VIT},
        {ROOM_EVENT_TYPE_VOICE, &C::OnClickConfirmableEvent_Old_VOICE},
        {ROOM_EVENT_TYPE_REST, &C::OnClickConfirmableEvent_Old_REST},
        {ROOM_EVENT_TYPE_TELEPORT, &C::OnClickConfirmableEvent_Old_TELEPORT},
        {ROOM_EVENT_TYPE_SHIELD, &C::OnClickConfirmableEvent_Old_SHIELD},
        {ROOM_EVENT_TYPE_MAP, &C::OnClickConfirmableEvent_Old_MAP},
        {ROOM_EVENT_TYPE_LUCK, &C::OnClickConfirmableEvent_Old_LUCK},
        {ROOM_EVENT_TYPE_POWERUP, &C::OnClickConfirmableEvent_Old_POWERUP},
        {ROOM_EVENT_TYPE_ARMOR, &C::OnClickConfirmableEvent_Old_ARMOR},
        {ROOM_EVENT_TYPE_SPEEDUP, &C::OnClickConfirmableEvent_Old_SPEEDUP},
        {ROOM_EVENT_TYPE_GLINT, &C::OnClickConfirmableEvent_Old_GLINT},
        {ROOM_EVENT_TYPE_RUMMAGE, &C::OnClickConfirmableEvent_Old_RUMMAGE},
        {ROOM_EVENT_TYPE_EXPLODE, &C::OnClickConfirmableEvent_Old_EXPLODE},
        {ROOM_EVENT_TYPE_TRAP, &C::OnClickConfirmableEvent_Old_TRAP},
        {ROOM_EVENT_TYPE_ACID, &C::OnClickConfirmableEvent_Old_ACID},
        {ROOM_EVENT_TYPE_PARALYZE, &C::OnClickConfirmableEvent_Old_PARALYZE},
        {ROOM_EVENT_TYPE_MAZE, &C::OnClickConfirmableEvent_Old_MAZE},
        {ROOM_EVENT_TYPE_IRON, &C::OnClickConfirmableEvent_Old_IRON},
        {ROOM_EVENT_TYPE_ALARM, &C::OnClickConfirmableEvent_Old_ALARM},
        {ROOM_EVENT_TYPE_SEAL, &C::OnClickConfirmableEvent_Old_SEAL},
        {ROOM_EVENT_TYPE_NOARMOR, &C::OnClickConfirmableEvent_Old_NOARMOR},
        {ROOM_EVENT_TYPE_SLOW, &C::OnClickConfirmableEvent_Old_SLOW},
        {ROOM_EVENT_TYPE_BLEED, &C::OnClickConfirmableEvent_Old_BLEED},
        {ROOM_EVENT_TYPE_CHEST, &C::OnClickConfirmableEvent_Old_CHEST},
        {ROOM_EVENT_TYPE_GLYPH, &C::OnClickConfirmableEvent_Old_GLYPH},
        {ROOM_EVENT_TYPE_LITHOGRAPH, &C::OnClickConfirmableEvent_Old_LITHOGRAPH},
        {ROOM_EVENT_TYPE_SHORTCUT, &C::OnClickConfirmableEvent_Old_SHORTCUT},
        {ROOM_EVENT_TYPE_HIDE, &C::OnClickConfirmableEvent_Old_HIDE},
        {ROOM_EVENT_TYPE_COFFIN, &C::OnClickConfirmableEvent_Old_COFFIN},
        {ROOM_EVENT_TYPE_LAB_PARTS, &C::OnClickConfirmableEvent_Old_LAB_PARTS},
        {ROOM_EVENT_TYPE_LAB_PARTS_RARE, &C::OnClickConfirmableEvent_Old_LAB_PARTS},
        {ROOM_EVENT_TYPE_JOB_SAINT, &C::OnClickConfirmableEvent_Old_JOB_SAINT},
        {ROOM_EVENT_TYPE_JOB_DRAGOON, &C::OnClickConfirmableEvent_Old_JOB_DRAGOON},
        {ROOM_EVENT_TYPE_JOB_DARDELF, &C::OnClickConfirmableEvent_Old_JOB_DARDELF},
        {ROOM_EVENT_TYPE_ONLYTEXT_RESULT, &C::OnClickConfirmableEvent_Old_ONLYTEXT_RESULT},
    };
    // clang-format on
    return answers;
}

// Once, and saved: a restart brings no other find.
static void DrawClassicEvent()
{
    StoredRoomEventData &event = NewestEvent();
    event.RoomEventType = Chara().PickupThisRoomEvent();
    const bool isRare = event.RoomEventType == Run::ROOM_EVENT_TYPE_LAB_PARTS_RARE;
    if (isRare || event.RoomEventType == Run::ROOM_EVENT_TYPE_LAB_PARTS)
        event.PickingLabID = EventEffects::DrawLabPart(isRare)->ID;
    UserData::SaveData();
}

void ControllerMain::OpenCurrentEvent_Classic()
{
    static const QHash<int, QString> workshops = {{ROOM_EVENT_TYPE_FORGE, ROOM_TYPE_EVENT_FORGE},
        {ROOM_EVENT_TYPE_REFINE, ROOM_TYPE_EVENT_REFINE}, {ROOM_EVENT_TYPE_LEARN_SKILL, ROOM_TYPE_EVENT_LEARN_SKILL},
        {ROOM_EVENT_TYPE_SKILL_MOD, ROOM_TYPE_EVENT_SKILL_MOD}};
    if (!ClassicAnswers().contains(NewestEvent().RoomEventType)) DrawClassicEvent();
    if (const QString workshop = workshops.value(NewestEvent().RoomEventType); !workshop.isEmpty()) {
        ReplaceEvent(workshop);
        return OpenCurrentEvent();
    }
    const Find find = FindOf(NewestEvent());
    OpenConfirmable(find.Image, find.Body, find.Refusal, find.Acceptance);
}

void ControllerMain::OpenAmbush(const QString &enemyID)
{
    ReplaceEvent(ROOM_TYPE_BATTLE_BY_MASTER);
    OpenBattleWith([&] { Chara().SetCurrentEnemyBattlerNormal(RequiredRow(Masters::GetByID(enemyID), enemyID)); });
}

void ControllerMain::OpenCurrentEvent_Mimic() { OpenAmbush("EN000210"); }
void ControllerMain::OpenCurrentEvent_Job_battle_dragoon() { OpenAmbush("EN000010"); }

bool ControllerMain::CoffinResult() { return (Chara().ProgressSum + Chara().ProgressInFloor) % 3 == 0; }

// Refused, the event is gone; accepted, it stays in front to tell what came of it.
static void Accept(bool accepted, const std::function<Outcome()> &effect)
{
    if (!accepted) Chara().RemoveRecentEvent();
    else if (const Outcome result = effect())
        NewestEvent().SetEvent(
            Run::ROOM_EVENT_TYPE_ONLYTEXT_RESULT, result->Body, *result->ImageKey ? L::S(result->ImageKey) : "", "");
    ControllerMain::EndEventBehindFade();
}

static void Bless(bool accepted, const char *textKey, ParamKey state, double value, int turns = 25)
{
    Accept(accepted, [&] {
        AddState(state, value, turns);
        return Result{L::S(textKey)};
    });
}

static Result Trap(const char *avoidedKey, const char *sprungKey, const char *imageKey, void (*harm)())
{
    if (Player().HasP("AvoidTrap")) return {L::S(avoidedKey), imageKey};
    harm();
    return {L::S(sprungKey), imageKey};
}

static void SealSkill() { Player().AddCooldownToRandomSkill(25); }

// The enemies come after whatever else a room holds.
static void RaiseAlarm()
{
    for (const auto &room : Chara().ProgressRooms) {
        room->RoomTypes.clear();
        if (!room->ExistBattle()) room->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
    }
}

// ---- blessings

void ControllerMain::OnClickConfirmableEvent_Old_HEAL(bool result) { Accept(result, Heal); }

void ControllerMain::OnClickConfirmableEvent_Old_LIGHT(bool result) { Accept(result, Light); }

void ControllerMain::OnClickConfirmableEvent_Old_VIT(bool result)
{
    Accept(result, [] {
        AddState("MaxHPRate", 100);
        return Result{PowerUp("TEXT_EVENT_MAXHP_GROW_TEMP"), "WORD_IMAGE_DEST_FIELD"};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_VOICE(bool result)
{
    Accept(result, [] {
        Player().AddNewParam("Guest", 1, 25);  // counts from the next recomputing
        return Result{L::S("TEXT_EVENT_SOUL_VOICE")};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_REST(bool result)
{
    Accept(result, [] {
        FillHP();
        Player().TempParamList.clear();
        Player().SetCurrentParamList();
        return Result{L::S("TEXT_EVENT_FINISH_REST"), ""};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_TELEPORT(bool result)
{
    Accept(result, [] {
        AddLastingState("Teleport", 1);
        return Result{L::S("TEXT_EVENT_TELEPORT")};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_SHIELD(bool result)
{
    Bless(result, "TEXT_EVENT_SHIELD", "Shield", StoredBattlerData::LevelRatedValue(50, Player().Level()));
}

void ControllerMain::OnClickConfirmableEvent_Old_MAP(bool result) { Bless(result, "TEXT_EVENT_MAP", "Scout", 1); }

void ControllerMain::OnClickConfirmableEvent_Old_LUCK(bool result) { Bless(result, "TEXT_EVENT_LUCKY", "Luck", 50); }

void ControllerMain::OnClickConfirmableEvent_Old_POWERUP(bool result)
{
    Bless(result, "TEXT_EVENT_DAMAGEUP", "Enpowered", 100);
}

void ControllerMain::OnClickConfirmableEvent_Old_ARMOR(bool result)
{
    Bless(result, "TEXT_EVENT_ARMOR", "DamageReduce", 50);
}

void ControllerMain::OnClickConfirmableEvent_Old_SPEEDUP(bool result)
{
    Bless(result, "TEXT_EVENT_SPEEDUP", "Speedup", 1);
}

void ControllerMain::OnClickConfirmableEvent_Old_GLINT(bool result)
{
    Bless(result, "TEXT_EVENT_GLINT", "Glint", 1, 15);
}

void ControllerMain::OnClickConfirmableEvent_Old_RUMMAGE(bool result)
{
    Bless(result, "TEXT_EVENT_RUMMAGE", "Rummage", 1, 15);
}

// ---- traps

void ControllerMain::OnClickConfirmableEvent_Old_EXPLODE(bool result)
{
    Accept(result, [] {
        AudioManager::PlaySE("audio.bomb");
        return Trap("TEXT_EVENT_AVOID_TOMB_BOMB", "TEXT_EVENT_TOMB_BOMB", "WORD_IMAGE_EXPLODE", Blast);
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_TRAP(bool result)
{
    Accept(result, [] {
        return Trap("TEXT_EVENT_AVOID_POISON_GUS", "TEXT_EVENT_POISON_GUS", "WORD_IMAGE_GUS",
            [] { AddState("Poison", std::ceil(float(Player().HP()) * 0.08f), 10); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_ACID(bool result)
{
    Accept(result, [] {
        if (Player().HasP("Plating")) return Result{L::S("TEXT_EVENT_ACID_AVOID"), "WORD_IMAGE_GUS"};
        return Trap("TEXT_EVENT_AVOID_ACID", "TEXT_EVENT_ACID", "WORD_IMAGE_GUS", [] { Player().DoAcidEffect(); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_PARALYZE(bool result)
{
    Accept(result, [] {
        if (!Player().HasP("AvoidTrap") && Player().HasP("Idaten"))
            return Result{L::S("TEXT_EVENT_AVOID_PARALYZE_IDATEN"), "WORD_IMAGE_SPARK"};
        return Trap("TEXT_EVENT_AVOID_PARALYZE", "TEXT_EVENT_PARALYZE", "WORD_IMAGE_SPARK",
            [] { Player().AddCooldownToRandomSkill(N::Dice(1, 6)); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_MAZE(bool result)
{
    Accept(result, [] {
        return Trap(
            "TEXT_EVENT_AVOID_MAZE", "TEXT_EVENT_MAZE", "WORD_IMAGE_GRAVE", [] { Chara().CurrentBossRate -= 25; });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_IRON(bool result)
{
    Accept(result, [] {
        return Trap("TEXT_EVENT_GRATE", "TEXT_EVENT_GRATE", "WORD_IMAGE_GRAVE", [] { AddState("Grate", 1, 5); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_ALARM(bool result)
{
    Accept(result, [] { return Trap("TEXT_EVENT_AVOID_ALARM", "TEXT_EVENT_ALARM", "WORD_IMAGE_GRAVE", RaiseAlarm); });
}

void ControllerMain::OnClickConfirmableEvent_Old_SEAL(bool result)
{
    Accept(result, [] { return Trap("TEXT_EVENT_AVOID_SEAL", "TEXT_EVENT_SEAL", "WORD_IMAGE_DEST_FIELD", SealSkill); });
}

void ControllerMain::OnClickConfirmableEvent_Old_NOARMOR(bool result)
{
    Accept(result, [] {
        return Trap("TEXT_EVENT_AVOID_COMMON_CURSE", "TEXT_EVENT_VURNABLE", "WORD_IMAGE_DEST_FIELD",
            [] { AddState("DamageGain", 50); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_SLOW(bool result)
{
    Accept(result, [] {
        return Trap(
            "TEXT_EVENT_AVOID_COMMON_CURSE", "TEXT_EVENT_SLOW", "WORD_IMAGE_DEST_FIELD", [] { AddState("Slow", 2); });
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_BLEED(bool result)
{
    Accept(result, [] {
        return Trap(
            "TEXT_EVENT_AVOID_BLEED", "TEXT_EVENT_BLEED", "WORD_IMAGE_GRAVE", [] { AddState("Bleed", 100, 15); });
    });
}

// ---- finds

void ControllerMain::OnClickConfirmableEvent_Old_CHEST(bool result) { Accept(result, Chest); }

void ControllerMain::OnClickConfirmableEvent_Old_GLYPH(bool result) { Accept(result, Glyph); }

void ControllerMain::OnClickConfirmableEvent_Old_LITHOGRAPH(bool result) { Accept(result, Lithograph); }

void ControllerMain::OnClickConfirmableEvent_Old_SHORTCUT(bool result)
{
    Accept(result, [] {
        for (const auto &room : Chara().ProgressRooms) room->RoomTypes.clear();
        EventEffects::RemoveBattlesAhead();
        return Result{L::S("TEXT_EVENT_SHORTCUT")};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_HIDE(bool result)
{
    Accept(result, [] {
        for (int i = 0; i < 3; ++i) Chara().AddLastEvent(ROOM_TYPE_CORPSE);
        return Result{L::S("TEXT_EVENT_HIDDEN_CORPSE")};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_COFFIN(bool result)
{
    Accept(result, [] {
        if (!CoffinResult())
            return Trap(
                "TEXT_EVENT_COFFIN_RESULT_AVOID", "TEXT_EVENT_COFFIN_RESULT_NG", "WORD_IMAGE_COFFIN", SealSkill);
        Chara().AddLastEvent(ROOM_TYPE_CORPSE_LEGEND);
        return Result{L::S("TEXT_EVENT_COFFIN_RESULT_OK"), "WORD_IMAGE_GOLDS"};
    });
}

void ControllerMain::OnClickConfirmableEvent_Old_LAB_PARTS(bool result)
{
    const ExMasterData *part = NewestEvent().ThisLab();
    if (!part) throw BrackwellCommonException("There is no lab part " + NewestEvent().PickingLabID);
    if (result) UserData::AddNewLabParts(part);
    else UserData::GainFoD(part->SellPrice(), "SellItem");
    OnClickConfirmableEvent_Old_ONLYTEXT_RESULT(result);
}

// ---- whatever the answer

void ControllerMain::OnClickConfirmableEvent_Old_JOB_SAINT(bool)
{
    MeetSaint();
    EndEventBehindFade();
}

void ControllerMain::OnClickConfirmableEvent_Old_JOB_DRAGOON(bool)
{
    MeetDragoon();
    EndEventBehindFade();
}

void ControllerMain::OnClickConfirmableEvent_Old_JOB_DARDELF(bool)
{
    MeetDarkElf();
    EndEventBehindFade();
}

void ControllerMain::OnClickConfirmableEvent_Old_ONLYTEXT_RESULT(bool result)
{
    UserData::ResetTempPayingSoulstone();
    CloseNotice(result);
}
