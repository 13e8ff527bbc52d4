/*
 * Decides whether the player may send scores, sends entries through DUVManager and unpacks the
 * bodies of entries.
 */
#include "RankingService.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "Base64.h"
#include "UserData.h"
#include "Zip.h"

QByteArray RankingService::Unpacked(const QString &body, qsizetype mostBytes)
{
    // The limit holds for each of the two steps, so the inner packed text has to fit into
    // mostBytes too.
    const QByteArray inner = Zip::Unpack(Base64::Decode(body.toLatin1()), mostBytes);
    return Zip::Unpack(Base64::Decode(inner), mostBytes);
}

bool RankingService::CanSendScore()
{
    return UserData::HasStrKey(UserData::KEY_USE_NETWORK) && UserData::IsEnablePlatformLogin()
        && DeployManager::HasInternet() && !DeployManager::IsAdmin();
}

void RankingService::SendRanking(
    const QString &category, const QString &body, qint64 score, const Action &OnEnd, const TextAction &OnError)
{
    if (!CanSendScore()) {
        // Skipping ends in OnEnd, so the caller can't tell it from a sent entry.
        if (OnEnd) OnEnd();
        return;
    }
    const QString user = UserData::UserID();
    // User "u1" and category "best" give the entry "u1.best", which keeps one entry per user and
    // category.
    DUVManager::S()->SetScore(
        user + "." + category, user, UserData::UserPS(), category, body, score, 0,
        [=](const QString &) {
            if (OnEnd) OnEnd();
        },
        OnError);
}
