/*
 * Stands between the game and GamesPlatform: it signs in at most once a run and lets reports
 * through only while IsEnablePlatformLogin holds. ConnectTried is shared by all callers and
 * remembers that the one try was made.
 */
#include "PlatformLoginManager.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "GamesPlatform.h"
#include "Json.h"
#include "LoadUserManager2.h"
#include "LoadingManager.h"

QString PlatformLoginManager::LoginID() { return GamesPlatform::UserID(); }
bool PlatformLoginManager::IsEnablePlatformLogin()
{
    // Being signed in to the platform isn't enough: LoadUserManager2 must know a login id as well.
    return GamesPlatform::IsAuthenticated() && !LoadUserManager2::LoginID().isEmpty();
}

void PlatformLoginManager::LoginPlatform(const BoolAction &OnEnd, bool last)
{
    if (IsEnablePlatformLogin()) return AsyncManager::RunBoolReturn(OnEnd, true);
    if (ConnectTried) {
        // Later callers get the present state, directly and not through AsyncManager, even while
        // the first try is still waiting for its answer.
        if (OnEnd) OnEnd(GamesPlatform::IsAuthenticated());
        return;
    }
    // Set before the check for internet, so a try without a network also counts as the one try.
    ConnectTried = true;
    if (!DeployManager::HasInternet()) return AsyncManager::RunBoolReturn(OnEnd, false);
    GamesPlatform::Authenticate([OnEnd](bool ok) { AsyncManager::RunBoolReturn(OnEnd, ok); });
}

void PlatformLoginManager::SendPlatformAchivement(const QString &key, double score, const BoolAction &OnEnd)
{
    DebugHelper::L("SendPlatformAchivement: " + key + " @" + QString::number(score));
    if (!IsEnablePlatformLogin()) return AsyncManager::RunBoolReturn(OnEnd, true);
    GamesPlatform::ReportProgress(key, score, [OnEnd](bool ok) { AsyncManager::RunBoolReturn(OnEnd, ok); });
}

void PlatformLoginManager::SendPlatformLeaderboard(const QString &key, double score, const BoolAction &OnEnd)
{
    if (!IsEnablePlatformLogin()) return AsyncManager::RunBoolReturn(OnEnd, true);
    // Boards take whole numbers, so the score is converted first.
    GamesPlatform::ReportScore(
        key, Json::WholeNumber(score), [OnEnd](bool ok) { AsyncManager::RunBoolReturn(OnEnd, ok); });
}

void PlatformLoginManager::SetVisual() { LoadingManager::CloseLoading(); }
