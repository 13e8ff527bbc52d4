#include "Syndicate2Service.h"
#include "AsyncManager.h"
#include "DUVManager.h"
#include "SaveFiles.h"
#include "StringHelper.h"
#include "UserData.h"

Syndicate2Service &Syndicate2Service::I()
{
    static Syndicate2Service service;
    return service;
}

static void KeepCopy(const DUVService::DUVGroupData &group)
{
    try {
        if (SaveFiles::Write(SaveFiles::DefaultFile, Syndicate2Service::SAVE_KEY, StringHelper::ToJson(group).toUtf8()))
            return;
    } catch (const StoreError &) {
    }
    DebugHelper::W("The copy of the syndicate could not be written.");
}

void Syndicate2Service::GetCurrentSyndicate(const std::function<void()> &OnEnd)
{
    IsReady = false;
    CurrentSyndicate = {};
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

bool Syndicate2Service::IsOwner() const { return IsSyndicateActive() && CurrentSyndicate.poster == UserData::UserID(); }
QString Syndicate2Service::GetCurrentSyndicateID() const { return QString(CurrentSyndicate.id).remove("group."); }
