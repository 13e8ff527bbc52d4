#pragma once
#include "ChatChannel.h"
#include "ExDD2.h"

// What the whispers and a syndicate's chat look like to the player: the list of posts, and writing one.
class ChatDialogs {
public:
    using Action = std::function<void()>;
    static constexpr auto FullBody = "FullBody";  // a row's free value

    struct Posting {
        QString Limit;                    // the cool-down between two posts
        QString FailedCode, RefusedCode;  // errors of the game, and of the service
        std::function<void(const QString &text, const Action &OnEnd, const Action &OnError)> Send;
        Action Forget, Reopen;  // the list that is held is out of date; it is to be shown anew
    };

    static inline QHash<QString, QString> Unsent;  // what the player wrote last and hasn't posted, by the limit

    static ExDD2 *List(const ChatPosts &posts, const ExDD2::RowAction &OnRow, const Action &OnPost);  // not yet open
    static void AskForPost(const Posting &posting);
    static void Guard(const QString &code, const Action &call);  // what it raises becomes that error's dialog
};
