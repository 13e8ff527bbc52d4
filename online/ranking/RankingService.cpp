#include "RankingService.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "UserData.h"

bool RankingService::CanSendScore()
{
    return UserData::IsEnablePlatformLogin() && DeployManager::HasInternet() && !DeployManager::IsAdmin();
}

void RankingService::SendRanking(
    const QString &category, const QString &body, qint64 score, const Action &OnEnd, const TextAction &OnError)
{
    if (!CanSendScore()) {
        if (OnEnd) OnEnd();
        return;
    }
    const QString user = UserData::UserID();
    DUVManager::S()->SetScore(
        user + "." + category, user, UserData::UserPS(), category, body, score, 0,
        [=](const QString &) {
            if (OnEnd) OnEnd();
        },
        OnError);
}
