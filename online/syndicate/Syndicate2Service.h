#pragma once
#include "ChatChannel.h"
#include "DUVService.h"

// The group of players that the player belongs to, as the service last told it. There is one for the whole run. While
// it is being asked for, and after an answer that failed, the player has none.
class Syndicate2Service {
public:
    using Action = std::function<void()>;
    static Syndicate2Service &I();

    static constexpr auto SAVE_KEY = "CurrentSyndicate";  // a copy in the save files, which the game only writes
    bool IsReady = false;                                 // the last question is answered
    DUVService::DUVGroupData CurrentSyndicate;

    // Each ends in one of its callbacks. Founding and joining ask for the current syndicate again, the others don't.
    void GetCurrentSyndicate(const Action &OnEnd);  // asks again; ends whatever the outcome
    void Refresh(const Action &OnChange);           // asks while what is known holds; without an answer it goes on to
    void FindSyndicate(
        const QString &code, const DUVService::ResultAction<DUVService::DUVGroupData> &OnEnd, const Action &OnError);
    void CreateSyndicate(const QString &name, const DUVService::TextAction &OnEnd, const Action &OnError);  // its code
    void JoinSyndicate(const QString &code, const Action &OnEnd, const Action &OnError);
    void KickMember(const QString &memberUserId, const Action &OnEnd, const Action &OnError);
    void LeaveSyndicate(const Action &OnEnd, const Action &OnError);
    void DeleteSyndicate(const Action &OnEnd, const Action &OnError);
    void PostChat(const QString &text, const Action &OnEnd, const Action &OnError)
    {
        Chat().Post(text, OnEnd, OnError);
    }
    void GetChatList(const ChatChannel::PostsAction &OnEnd, const Action &OnError) { Chat().Read(OnEnd, OnError); }

    bool IsSyndicateActive() const { return IsReady && CurrentSyndicate.IsExists(); }
    bool IsOwner() const;
    QString GetCurrentSyndicateID() const;  // the code that players pass on; "" without one
    QString GetCurrentSyndicateName() const { return CurrentSyndicate.dispname; }
    const QList<DUVService::DUVGroupMemberData> &CurrentSyndicateMembers() const { return CurrentSyndicate.members; }
    int GetNumSyndicateMembers() const { return int(CurrentSyndicate.members.size()); }
    bool CanCreateSyndicate() const;
    bool CanJoinSyndicate() const;
    QString KeyForChat() const { return ChatChannel::CategoryOf(GetCurrentSyndicateID()); }
    QString PublishNewChatPostKey() const { return ChatChannel::OwnPostIn(KeyForChat()); }

private:
    int questions = 0;  // of GetCurrentSyndicate; an answer to Refresh that comes after a later one is out of date
    ChatChannel Chat() const { return {KeyForChat(), PublishNewChatPostKey()}; }
};
