/*
 * Decides between letting the player pass and reporting a ban, asking DUVManager only when
 * NeedCheck has been reached. NeedCheck says whether to ask, and IsBannedChecked which answer
 * holds until then. Each path that asks sets the next moment before it calls back.
 */
#include "BanCheckService.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "PP.h"
#include "PlatformLoginManager.h"
#include "ServerTimeManager.h"
#include "UserData.h"

BanCheckService &BanCheckService::I()
{
    static BanCheckService service;
    return service;
}

void BanCheckService::UpdateNeedCheck()
{
    IsBannedChecked = true;
    // The latest moment there is never comes, so the service isn't asked again in this run.
    NeedCheck = DateTime::Max();
}

void BanCheckService::UpdateNeedCheckForBanned() { NeedCheck = ServerTimeManager::Now().AddHours(1); }

void BanCheckService::DoCheck(const std::function<void()> &OnEnd, const std::function<void(const QString &)> &OnBanned)
{
    const auto pass = [OnEnd] {
        if (OnEnd) OnEnd();
    };
    const auto ban = [OnBanned](const QString &code) {
        if (OnBanned) OnBanned(code);
    };
    // After a clear check at 10:00, calls before 11:00 pass without a question. After a ban each
    // call ends here with the code for a known one.
    if (NeedCheck > ServerTimeManager::Now()) return IsBannedChecked ? ban("TTL-BND-005") : pass();

    const auto clear = [this, pass] {
        UpdateNeedCheckForBanned();
        pass();
    };
    // Without a connection the player passes and the next question waits an hour, but the flag
    // "Banned" stays as it is. The same goes for a failed request, which ends in clear as well.
    if (!DeployManager::HasInternet() || !DUVManager::S()->IsReady()) return clear();
    DUVManager::S()->CheckBanned(
        UserData::UserID(), UserData::UserPS(), PlatformLoginManager::LoginID(),
        [clear] {
            PP::Del("Banned");  // operators may have lifted it
            clear();
        },
        [this, ban](const QString &) {
            PP::Set("Banned");
            UpdateNeedCheck();
            ban("TTL-BND-002");
        },
        clear);
}
