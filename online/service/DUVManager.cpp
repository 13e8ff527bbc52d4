/*
 * Logs the scene's player in to the one DUVService, tries again while that fails, and passes each
 * login on to the scene as a signal.
 */
#include "DUVManager.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "UserData.h"
#include "WhileAlive.h"

DUVService *DUVManager::S()
{
    static DUVService service;
    return &service;
}

void DUVManager::checkLogin()
{
    const auto later = [again = WhileAlive(this, [this] { checkLogin(); })] {
        AsyncManager::AddDelayedAction(SecondsToNextTry, again);
    };
    DeployManager::HasInternet() ? S()->CheckLogin({}, later) : later();
}

void DUVManager::OnStart()
{
    const auto tell = [] {
        if (DUVManager *manager = Instance()) emit manager->loggedIn();
    };
    // Registered once, as the service outlives the scenes; tell looks up the current manager at
    // each login.
    static const bool listens = (S()->LoggedIn.AddListener(tell), true);
    Q_UNUSED(listens)
    S()->SetCredit(UserData::UserID(), UserData::UserPS());
    emit setCreditAction();
    if (!S()->IsCreditReady()) DebugHelper::E("DUVService is not ready for ID/PS!");
}
