#pragma once
#include "Behaviour.h"
#include "ChatChannel.h"
#include "UnixDatetime.h"

class RowExDD2;
Q_MOC_INCLUDE(<QQuickItem>)

// The whispers: one chat for all players of a language, opened from the header. A loaded list serves for ten minutes,
// unless the player has posted.
class PChat : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    static constexpr int SEC_ADD_NEXT_LOAD = 600;
    static constexpr auto PP_KEY_RESEND_CHAT = "Limit.Resend.Chat";
    static constexpr auto PP_KEY_RESEND_CHAT_REPORT = "Limit.Resend.Chat.Report";

    WIRED(QQuickItem, gmoAlert, GMOAlert);  // the badge for new posts
    ChatPosts LoadedPosts;
    DateTime NextLoadAt;
    UnixDatetime ResendReport;  // no report before

    void OpenList();
    void _OpenList();  // what is held
    void _OpenList1st();
    void DoSelectRow(RowExDD2 *row);
    void DoStartPosting();

    bool IsNeededLoad() const;
    void SetNeedLoad();
    void ClearNeedLoad();
    static QString KeyForChat();
    static QString PublishNewChatPostKey() { return ChatChannel::OwnPostIn(KeyForChat()); }
    const RelayChatStoredData *GetChatByKey(const QString &openKey) const;
    void SetGMOAlert();
    void SetReceivedAlert();

private:
    static ChatChannel Channel() { return {KeyForChat(), PublishNewChatPostKey()}; }
    void Load();
    void OfferReport(const RelayChatStoredData &post);
    void AskForComment(const RelayChatStoredData &post);
    void Report(const RelayChatStoredData &post, const QString &comment);
    void AfterReport(bool sent);
};
