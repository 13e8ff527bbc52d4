/*
 * Lets an operator look at and change the current run from one dialog. Opening it copies the run's
 * values into the fields, and each edit handler parses its field and writes straight back to the
 * character, the Run totals or the UserData battle modes. The other buttons end a fighter, replace
 * the events of the next room or answer the corpse meeting. Handlers that touch the character
 * check Run::CurrentChara first, because the dialog can also be open without a run.
 */
#include "ForAdminAccountManager.h"
#include "ControllerMain.h"
#include "ControllerMainMeetingChara.h"
#include "DebugHelper.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "NumberEx.h"
#include "PlayedChara.h"
#include "SceneObject.h"
#include "StoredRoomData.h"
#include "UserData.h"
#include <cmath>

void ForAdminAccountManager::OpenDialog()
{
    const ForAdminAccountManager *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GODialog, true);
    // Without a character the dialog still opens, but its fields and toggles are left as they
    // were.
    if (!Run::CurrentChara) return;
    dialog->IPFFloor->SetTextSilently(QString::number(Chara().CurrentFloor));
    // The shortest form that reads back as the same double, without an exponent: 1234.5 shows as
    // "1234.5", so an unedited score loses nothing.
    dialog->IPFScore->SetTextSilently(QString::number(Chara().CurrentScore, 'f', QLocale::FloatingPointShortest));
    dialog->IPFAchiveVal->SetTextSilently(QString::number(Run::GainAchiveCount));
    dialog->TglPInvis->SetOnSilently(UserData::DebugNextPlayerBattleMode == UserData::INVINCIBLE);
    dialog->TglEInvis->SetOnSilently(UserData::DebugNextEnemyBattleMode == UserData::INVINCIBLE);
}

void ForAdminAccountManager::CloseDialog() { SceneObject::SetActive(GODialog, false); }

// ---- values

static void AfterEdit(const char *what, double value)
{
    DebugHelper::L(L::C(what, value));
    LblHeaderSoulstone::SetValues();
}

void ForAdminAccountManager::OnChangeFloor()
{
    int floor = 0;
    // Floors start at 1, so "0", "-3" or text that isn't a number leaves the current floor alone.
    if (NumberEx::TrySafeIntParse(IPFFloor->Text(), floor) && floor >= 1 && Run::CurrentChara)
        Chara().CurrentFloor = floor;
    AfterEdit("Set Current Floor ", floor);
}

void ForAdminAccountManager::OnChangeScore()
{
    double score = 0;
    // A number that parses can still be infinite or NaN; neither may reach the score.
    if (NumberEx::TrySafeDoubleParse(IPFScore->Text(), score) && std::isfinite(score) && Run::CurrentChara)
        Chara().CurrentScore = score;
    AfterEdit("Set Current Score ", score);
}

void ForAdminAccountManager::OnChangeAchiveVal()
{
    int count = 0;
    // The count belongs to Run and not to the character, so this edit needs no current character.
    if (NumberEx::TrySafeIntParse(IPFAchiveVal->Text(), count)) Run::GainAchiveCount = count;
    AfterEdit("Set Achivement Rate ", count);
}

void ForAdminAccountManager::OnChangeTglInvs()
{
    UserData::DebugNextPlayerBattleMode = TglPInvis->IsOn() ? UserData::INVINCIBLE : UserData::DEFAULT;
    UserData::DebugNextEnemyBattleMode = TglEInvis->IsOn() ? UserData::INVINCIBLE : UserData::DEFAULT;
    DebugHelper::L("Set Invinsible state");
}

// ---- ending a fighter

static void Doom(StoredBattlerData &fighter, double hp, const char *logged)
{
    // The enemy arrives here with 0 HP and the player with 1; both get the same Poison entry, and
    // the visual refresh comes last so that it follows both changes.
    fighter.SetHP(hp);
    fighter.AddNewParam("Poison", std::numeric_limits<int>::max(), 10);
    DebugHelper::L(logged);
    fighter.SetHPVisual();
}

void ForAdminAccountManager::OnClickPSlain()
{
    if (!Run::CurrentChara || !Chara().CharaBattler) return;
    // Barrier and shield are emptied before the HP drops, so nothing but the 1 HP is left to the
    // player.
    Player().SetBarrier(0);
    Player().SetShield(0);
    Doom(Player(), 1, "Slain player");
}

void ForAdminAccountManager::OnClickESlain()
{
    if (Run::CurrentChara && Chara().CurrentEnemyBattler) Doom(*Chara().CurrentEnemyBattler, 0, "Slain enemy");
}

// ---- the next room

static StoredRoomData *ForceRoom(const char *type)
{
    // Index 1 is the next room, so a list of fewer than two has nothing to force. The returned
    // pointer is borrowed: ProgressRooms keeps the ownership.
    if (!Run::CurrentChara || Chara().ProgressRooms.size() < 2) return nullptr;
    StoredRoomData *room = Chara().ProgressRooms[1].get();
    // The old events go first, which leaves the forced type as the room's only event.
    room->ClearEvents();
    room->AddEvent(type, 0);
    return room;
}

void ForAdminAccountManager::OnClickGoBoss() { ForceRoom(Run::ROOM_TYPE_BOSS); }
void ForAdminAccountManager::OnClickGoRoamer() { ForceRoom(Run::ROOM_TYPE_ROAMER); }
void ForAdminAccountManager::OnClickGoSeason() { ForceRoom(Run::ROOM_TYPE_SEASON_BOSS); }

void ForAdminAccountManager::OnClickGoAlter()
{
    constexpr int AlteredRoomState = 24;
    // The state is set after ForceRoom() has put the battle in, and is skipped when there is no
    // next room.
    if (StoredRoomData *room = ForceRoom(Run::ROOM_TYPE_BATTLE)) room->SetRoomState(AlteredRoomState);
}

// ---- this room

void ForAdminAccountManager::OnClickAnswerCorpse(bool search)
{
    // Outside the corpse meeting the click does nothing, and the dialog stays open.
    if (!SceneObject::FindActive<ControllerMainMeetingChara>()) return;
    CloseDialog();
    SceneObject::FindActive<ControllerMain>()->OnClickConfirmableEvent(search);
}
