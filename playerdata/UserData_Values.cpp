#include "N.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

// ---- unlock keys, named texts and dates

bool UserData::HasStrKey(const QString &key) { return ThisData() && ThisData()->StrSet.Has(key); }
void UserData::SetStrKey(const QString &key) { Live().StrSet.Gain(key); }
void UserData::SetStrKey(const QString &key, bool val) { Live().StrSet.Set(key, val); }
void UserData::RemoveStrKey(const QString &key) { Live().StrSet.Lose(key); }
bool UserData::CheckStrKeyYet(const QString &key) { return !Look().StrSet.Has(key) && Live().StrSet.NotYet(key); }

QString UserData::PossKey(const QString &key) { return Look().PossKeys.Get(key); }
void UserData::SetPossKey(const QString &key, const QString &val) { Live().PossKeys.Set(key, val); }
void UserData::RemovePossKey(const QString &key) { Live().PossKeys.erase(key); }
DateTime UserData::PossDate(const QString &key) { return ThisData() ? ThisData()->PossKeys.GetDate(key) : DateTime(); }
void UserData::SetPossDate(const QString &key, const DateTime &val) { Live().PossKeys.Set(key, val); }
void UserData::ViewNews(const DateTime &tm) { SetPossDate(KEY_RECENT_NEWS, tm.AddSeconds(1)); }

// ---- free values

double UserData::GetFreeValue(const QString &key) { return Look().FreeVals.Amount(key); }

void UserData::AddFreeValue(const QString &key, double value, bool Visible)
{
    Live().FreeVals.Gain(key, value);
    if (Visible) OnHeaderChange.Invoke();
}

void UserData::ReduceFreeValue(const QString &key, double value, bool Visible)
{
    Live().FreeVals.Lose(key, value);
    if (Visible) OnHeaderChange.Invoke();
}

void UserData::SetFreeValue(const QString &key, double value)
{
    Live().FreeVals.Set(key, value);
    OnHeaderChange.Invoke();
}

void UserData::SetMaxFreeValue(const QString &key, double value)
{
    if (value > GetFreeValue(key)) Live().FreeVals.Set(key, value);
}

bool UserData::UpdateFreeValue(const QString &key, double value)
{
    if (value <= GetFreeValue(key)) return false;
    SetFreeValue(key, value);
    return true;
}

double UserData::GetPlaySecSum() { return GetFreeValue("PlaySec"); }

// 0 stands for no seed.
double UserData::GetDiceFreeValue(const QString &key)
{
    const double seed = GetFreeValue(key);
    return seed == 0 ? ResetDiceFreeValue(key) : seed;
}

double UserData::ResetDiceFreeValue(const QString &key)
{
    constexpr double most = std::numeric_limits<int>::max();
    const double old = GetFreeValue(key);
    const double seed = old == 0 ? N::Dice(0, int(most)) : old + 1 > most ? 0 : old + 1;
    SetFreeValue(key, seed);
    return seed;
}

// ---- cool-downs

bool UserData::CheckRetakeTime(const QString &key, double longestWait)
{
    const double left = GetFreeValue("Retake." + key) - ServerTimeManager::Now2().Value;
    return ServerTimeManager::IsWaitOver(left, longestWait);
}
void UserData::SetRetakeTime(const QString &key, int AddSecond)
{
    SetRetakeTimeConst(key, ServerTimeManager::Now2().Value + AddSecond);
}
void UserData::SetRetakeTimeConst(const QString &key, double UnixTimeSec)
{
    SetFreeValue("Retake." + key, UnixTimeSec);
}

// ---- tickets

static constexpr auto Chest = "FreeChestPoss", Cost = "FreeCostPoss", Rebirth = "RebirthPoss";

int UserData::NumFreeChestPoss() { return int(FreeVal(Chest)); }
void UserData::GainFreeChestPoss(int num) { AddFreeValue(Chest, num, false); }
void UserData::LoseFreeChestPoss(int num) { ReduceFreeValue(Chest, num, false); }
bool UserData::EnoughFreeChestPoss(int num) { return FreeVal(Chest) >= num; }

int UserData::NumFreeCostPoss() { return int(FreeVal(Cost)); }
void UserData::GainFreeCostPoss(int num) { AddFreeValue(Cost, num, false); }
void UserData::LoseFreeCostPoss(int num) { ReduceFreeValue(Cost, num, false); }
bool UserData::EnoughFreeCostPoss(int num) { return FreeVal(Cost) >= num; }

int UserData::NumFreeRebirthPoss() { return int(FreeVal(Rebirth)); }
void UserData::GainFreeRebirthPoss(int num) { AddFreeValue(Rebirth, num, false); }
void UserData::LoseFreeRebirthPoss(int num) { ReduceFreeValue(Rebirth, num, false); }
bool UserData::EnoughFreeRebirthPoss(int num) { return FreeVal(Rebirth) >= num; }
