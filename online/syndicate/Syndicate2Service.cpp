/*
 * Keeps the player's group as the service reports it and sends the player's changes there through
 * DUVManager. GetCurrentSyndicate forgets the known group and asks anew; founding and joining
 * finish through it, so their callers are told after that question has ended. Refresh asks without
 * forgetting, and the counter questions decides whether its answer still counts. Kicking, leaving
 * and deleting don't touch CurrentSyndicate, so whoever needs the new state must ask for it.
 */
#include "Syndicate2Service.h"
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "SaveFiles.h"
#include "S.h"
#include "UserData.h"

Syndicate2Service &Syndicate2Service::I()
{
    static Syndicate2Service service;
    return service;
}

static void KeepCopy(const DUVService::DUVGroupData &group)
{
    // A failed write is only logged, as the group in memory holds regardless.
    if (!SaveFiles::Write(SaveFiles::DefaultFile, Syndicate2Service::SAVE_KEY, S::ToJson(group).toUtf8()))
        DebugHelper::W("The copy of the syndicate could not be written.");
}

void Syndicate2Service::GetCurrentSyndicate(const Action &OnEnd)
{
    // Raised before the request goes out, so that the answer to a Refresh already under way is
    // recognised as outdated.
    ++questions;
    IsReady = false;
    CurrentSyndicate = {};
    // Shared by both outcomes. After a failure the group stays empty while IsReady is true, which
    // means that the question is settled and the player has no known group.
    const auto end = [this, OnEnd] {
        IsReady = true;
        if (OnEnd) AsyncManager::AddAction(OnEnd);
    };
    DUVManager::S()->GetCurrentGroup(
        UserData::UserID(), UserData::UserPS(),
        [this, end](const DUVService::DUVGroupData &group) {
            CurrentSyndicate = group;
            KeepCopy(group);
            end();
        },
        [end](const QString &) { end(); });
}

void Syndicate2Service::Refresh(const Action &OnChange)
{
    // Remembers the count at the time of asking: if it was 3 and GetCurrentSyndicate has since
    // made it 4, the answer is dropped.
    const auto take = [this, OnChange, asked = questions](const DUVService::DUVGroupData &group) {
        // The count alone isn't enough: a Refresh begun while GetCurrentSyndicate is waiting has
        // the same number, and IsReady holds its answer back until that question has ended.
        if (asked != questions || !IsReady) return;
        CurrentSyndicate = group;
        KeepCopy(group);
        AsyncManager::RunReturn(OnChange);
    };
    // No error callback is passed: after a failure the known group stays and OnChange isn't
    // called.
    DUVManager::S()->GetCurrentGroup(UserData::UserID(), UserData::UserPS(), take);
}

static Syndicate2Service::Action NextFrame(const Syndicate2Service::Action &call)
{
    return [call] { AsyncManager::RunReturn(call); };
}

void Syndicate2Service::FindSyndicate(
    const QString &code, const DUVService::ResultAction<DUVService::DUVGroupData> &OnEnd, const Action &OnError)
{
    DUVManager::S()->GetGroup(code, UserData::UserID(), UserData::UserPS(), OnEnd,
        [OnError](const QString &) { AsyncManager::RunReturn(OnError); });
}

void Syndicate2Service::CreateSyndicate(const QString &name, const DUVService::TextAction &OnEnd, const Action &OnError)
{
    // The code is chosen here and not by the service, so it can be told to the caller once the
    // group has been founded and asked for again.
    const QString code = S::RandomString(16);
    const auto tellCode = [OnEnd, code] {
        if (OnEnd) OnEnd(code);
    };
    DUVManager::S()->CreateGroup(
        code, UserData::UserID(), UserData::UserPS(), name, UserData::UserByName(), UserData::AvatarImagePath(),
        [this, tellCode] { GetCurrentSyndicate(tellCode); }, WarnAndTell(OnError));
}

void Syndicate2Service::JoinSyndicate(const QString &code, const Action &OnEnd, const Action &OnError)
{
    DUVManager::S()->JoinGroup(
        code, UserData::UserID(), UserData::UserPS(), UserData::UserByName(), UserData::AvatarImagePath(),
        [this, OnEnd] { GetCurrentSyndicate(OnEnd); }, WarnAndTell(OnError));
}

void Syndicate2Service::KickMember(const QString &memberUserId, const Action &OnEnd, const Action &OnError)
{
    DUVManager::S()->KickGroup(CurrentSyndicate.id, UserData::UserID(), UserData::UserPS(), memberUserId,
        NextFrame(OnEnd), WarnAndTell(OnError));
}

void Syndicate2Service::LeaveSyndicate(const Action &OnEnd, const Action &OnError)
{
    DUVManager::S()->LeaveGroup(
        GetCurrentSyndicateID(), UserData::UserID(), UserData::UserPS(), NextFrame(OnEnd), WarnAndTell(OnError));
}

void Syndicate2Service::DeleteSyndicate(const Action &OnEnd, const Action &OnError)
{
    DUVManager::S()->DeleteGroup(
        GetCurrentSyndicateID(), UserData::UserID(), UserData::UserPS(), NextFrame(OnEnd), WarnAndTell(OnError));
}

static bool HasComeSoFar(int floors, int runs)
{
    // Operators and debug mode skip the thresholds.
    if (DeployManager::IsAdmin() || DeployManager::IsDebugMode()) return true;
    // Both are needed: for founding, 30 floors with 99 runs are too little, 25 floors with 100
    // runs are enough.
    return UserData::GetFreeValue("ClearedFloorMax") >= floors && UserData::GetFreeValue("ChallengedCount") >= runs;
}

bool Syndicate2Service::CanCreateSyndicate() const { return HasComeSoFar(25, 100); }
bool Syndicate2Service::CanJoinSyndicate() const { return HasComeSoFar(10, 25); }
// The check for an active group comes first, so an emptied record is never compared with the
// player's id.
bool Syndicate2Service::IsOwner() const { return IsSyndicateActive() && CurrentSyndicate.poster == UserData::UserID(); }
// Works on a copy, because remove changes the string in place: the stored id "group.Ab12" stays
// and "Ab12" is returned.
QString Syndicate2Service::GetCurrentSyndicateID() const { return QString(CurrentSyndicate.id).remove("group."); }
