#pragma once
#include "DateTime.h"
#include <functional>

// Asks the service whether the player's account is banned, at most once an hour; a ban holds for the rest of the run.
// The device remembers it by the flag "Banned", which keeps other accounts from logging in, until the service says no.
// Whatever goes wrong counts as not banned. There is one for the whole run.
class BanCheckService {
public:
    static BanCheckService &I();

    // Exactly one of them: OnBanned with "TTL-BND-002" for a ban just found, "TTL-BND-005" for one known before.
    void DoCheck(const std::function<void()> &OnEnd, const std::function<void(const QString &)> &OnBanned);

    DateTime NeedCheck;  // no question before this moment, in Japan time
    bool IsBannedChecked = false;
    void UpdateNeedCheck();           // banned
    void UpdateNeedCheckForBanned();  // not banned, ask again in an hour
};
