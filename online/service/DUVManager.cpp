#include "DUVManager.h"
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
    if (DeployManager::HasInternet()) S()->CheckLogin(WhileAlive(this, [this] { emit loggedIn(); }));
}

void DUVManager::OnStart()
{
    S()->SetCredit(UserData::UserID(), UserData::UserPS());
    emit setCreditAction();
    if (!S()->IsCreditReady()) DebugHelper::E("DUVService is not ready for ID/PS!");
}
