#pragma once
#include "DUVService.h"

// The group of players that the player belongs to, as the service last told it. There is one for the whole run. While
// it is being asked for, and after an answer that failed, the player has none.
class Syndicate2Service {
public:
    static Syndicate2Service &I();

    static constexpr auto SAVE_KEY = "CurrentSyndicate";  // a copy in the save files, which the game only writes
    bool IsReady = false;                                 // the last question is answered
    DUVService::DUVGroupData CurrentSyndicate;

    void GetCurrentSyndicate(const std::function<void()> &OnEnd);  // asks again; ends whatever the outcome

    bool IsSyndicateActive() const { return IsReady && CurrentSyndicate.IsExists(); }
    bool IsOwner() const;
    QString GetCurrentSyndicateID() const;  // the code that players pass on; "" without one
    QString GetCurrentSyndicateName() const { return CurrentSyndicate.dispname; }
    const QList<DUVService::DUVGroupMemberData> &CurrentSyndicateMembers() const { return CurrentSyndicate.members; }
    int GetNumSyndicateMembers() const { return int(CurrentSyndicate.members.size()); }
};
