#include "ClassicEffects.h"
#include "EventEffects.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "Random.h"
#include "UserData.h"
#include <cmath>

namespace Classic {

void AddState(ParamKey key, double value, int turns)
{
    Player().AddNewParam(key, value, turns);
    Player().SetCurrentParamList();
}

void AddLastingState(ParamKey key, double value)
{
    Player().AddFoodParam(key, value);
    Player().SetCurrentParamList();
}

void Blast() { Player().SetHP(std::ceil(float(Player().HP()) * float(Random::Range(0.1, 0.5)))); }

QString PowerUp(const char *textKey) { return L::S("TEXT_EVENT_POWERUP") + "\n" + L::S(textKey); }

void FillHP()
{
    if (!Player().IsDead()) Player().SetHP(Player().MaxHP());
}

static QString HealFully()
{
    FillHP();
    return PowerUp("TEXT_EVENT_HEAL_FULL");
}

Outcome Heal()
{
    if (Chara().LuckedRangingValue(1, 3, -1) < 3) return Result{HealFully(), "WORD_IMAGE_SAINT"};
    Player().AddNewParam("Invincible", 1, 20);  // counts from the next recomputing
    return Result{L::S("TEXT_EVENT_SAINT_STATUE_GOD"), "WORD_IMAGE_SAINT"};
}

// ---- the light

static QString Boon()
{
    const auto grow = [](ParamKey key, double value, const char *textKey) {
        AddLastingState(key, value);
        return PowerUp(textKey);
    };
    switch (N::Dice(0, 9)) {
    case 0: return grow("IncPower", 25, "TEXT_EVENT_PARAM_GROW_ALL");
    case 1: AddState("Revive", 1, 10); return PowerUp("TEXT_EVENT_GAIN_REVIVE");
    case 2: return HealFully();
    case 3: return grow("Overheal", 1, "TEXT_EVENT_GAIN_OVERHEAL");
    case 4: AddLastingState("Observation", 1); return L::S("TEXT_EVENT_GAIN_OBSERVATION");
    case 5: return grow("LimitBreak", 1, "TEXT_EVENT_GAIN_LIMITBREAK");
    case 6: return grow("Burstheal", 1, "TEXT_EVENT_GAIN_BURSTHEAL");
    case 7: return grow("Escapefoot", 1, "TEXT_EVENT_GAIN_ESCAPEFOOT");
    default: return grow("MaxHP", 100, "TEXT_EVENT_GROW_MAXHP");
    }
}

static QString Bane()
{
    const auto weaken = [](ParamKey key, const char *statKey) -> QString {
        AddState(key, 20);
        return L::S("TEXT_EVENT_POWERDW") + "\n" + L::S("TEXT_EVENT_PARAM_LOST", L::S(statKey));
    };
    switch (N::Dice(0, 8)) {
    case 0: return weaken("STRRed", "WORD_BASE_PARAM_1");
    case 1: return weaken("DEXRed", "WORD_BASE_PARAM_2");
    case 2: return weaken("INTRed", "WORD_BASE_PARAM_3");
    case 3: return weaken("PIERed", "WORD_BASE_PARAM_4");
    case 4: return weaken("MaxHPDiv", "WORD_BASE_PARAM_0");
    case 5: AddState("Bind", 50); return L::S("TEXT_EVENT_POWERDW_BIND");
    case 6: AddState("Confuse", 1, 12); return L::S("TEXT_EVENT_POWERDW_CONFUSE");
    default: AddState("Pollution", 100); return L::S("TEXT_EVENT_POWERDW_POLLUTION");
    }
}

Outcome Light() { return Result{N::Dice() < 65 ? Boon() : Bane(), "WORD_IMAGE_DEST_FIELD"}; }

// ---- finds that count across runs

constexpr int FullSet = 5;

Outcome Glyph()
{
    UserData::AddFreeValue("Glyph", 1, false);
    if (UserData::FreeVal("Glyph") < FullSet || UserData::HasStrKey("OpenDisaster")
        || !UserData::HasStrKey("KillSatan"))
        return Result{L::S("TEXT_EVENT_LAB")};
    UserData::SetStrKey("OpenDisaster");
    Chara().RemoveRecentEvent();
    Chara().InsertRecentEvent(Run::ROOM_TYPE_OPENED_DISASTER);
    return {};
}

// Every tablet after the last one reads like it, and calls the prophet like it.
Outcome Lithograph()
{
    const int read = int(UserData::FreeVal("LITHOGRAPH"));
    UserData::AddFreeValue("LITHOGRAPH", 1, true);
    if (read + 1 >= FullSet) {
        Chara().ProphetBossFloor = Chara().CurrentFloor + N::Dice(3, 9);
        Chara().ProphetBossRoomNum =
            N::Dice(Masters::Values.ProphetBossAppearRoomMin, Masters::Values.ProphetBossAppearRoomMax);
    }
    return Result{L::S("TEXT_EVENT_LITHOGRAPH_" + QString::number(std::min(read, FullSet - 1)))};
}

// ---- jobs. An event that stays is opened again, with the counter one higher.

constexpr int JobIsTaught = 9, LastMeeting = 10;

static int CountMeeting(const char *counter)
{
    const int before = int(UserData::FreeVal(counter));
    UserData::AddFreeValue(counter, 1, true);
    return before;
}

static void PartFrom(const char *nameKey)
{
    UserData::AddAdventureLog({"MEET", L::S(nameKey)});
    Chara().RemoveRecentEvent();
}

void MeetSaint()
{
    const int n = CountMeeting("EVENT_JOB_SAINT");
    if (n == 1 || n == 3 || n == 5) PartFrom("WORD_SAINT_LADY");
    else if (n == JobIsTaught) UserData::AddNewJob("JB000013");
    else if (n >= LastMeeting) Chara().RemoveRecentEvent();
}

void MeetDragoon()
{
    const int n = CountMeeting("EVENT_JOB_DRAGOON");
    if (n == 2 || n == 5 || n == LastMeeting) PartFrom("WORD_DRAGOON");
    else if (n == JobIsTaught) UserData::AddNewJob("JB000016");
    else if (n == 7 || n > LastMeeting) Chara().RemoveRecentEvent();
    if (n == 7) Chara().InsertRecentEvent(Run::ROOM_TYPE_JOB_BATTLE_DRAGOON);
}

void MeetDarkElf()
{
    const int n = CountMeeting("EVENT_JOB_DARKELF");
    if (n == 2 || n == 5) EventEffects::StripRandomEquip();
    if (n == 2 || n == 5 || n == 7) PartFrom("WORD_DARKELF");
    else if (n == JobIsTaught) UserData::AddNewJob("JB000018");
    else if (n >= LastMeeting) Chara().RemoveRecentEvent();
}

}
