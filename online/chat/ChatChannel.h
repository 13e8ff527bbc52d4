#pragma once
#include "RelayChatStoredData.h"
#include <functional>

// One chat on the service: a category of scores in which every player has a single entry, their latest post, for a
// month. A failure is logged, and told on the next frame.
struct ChatChannel {
    using Action = std::function<void()>;
    using PostsAction = std::function<void(const ChatPosts &)>;

    QString Category, OwnPostID;

    static QString CategoryOf(const QString &name) { return "Chat." + name; }
    static QString OwnPostIn(const QString &category);
    void Post(const QString &text, const Action &OnEnd, const Action &OnError) const;
    void Read(const PostsAction &OnEnd, const Action &OnError) const;  // without the posts that can't be read
};

// What the service's client is given for a failure that its caller only has to know of.
std::function<void(const QString &)> WarnAndTell(const std::function<void()> &OnError);
