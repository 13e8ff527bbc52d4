/*
 * Keeps a chat as score records: Post packs the player's name, picture and words into the body of
 * one record, and Read turns the records back into posts. Failures of both go through WarnAndTell,
 * which logs the error and passes on only that there was one.
 */
#include "ChatChannel.h"
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "ServerTimeManager.h"
#include "Stranger.h"
#include "TextFormat.h"
#include "UserData.h"

std::function<void(const QString &)> WarnAndTell(const std::function<void()> &OnError)
{
    return [OnError](const QString &error) {
        DebugHelper::W(error);
        AsyncManager::RunReturn(OnError);
    };
}

// Player 7 in category Chat.A gets the key 7.Chat.A, one per player and chat, so a new post takes
// the place of the last.
QString ChatChannel::OwnPostIn(const QString &category) { return UserData::UserID() + '.' + category; }

void ChatChannel::Post(const QString &text, const Action &OnEnd, const Action &OnError) const
{
    const RelayChatStoredData post(UserData::UserID(),
        TextFormat::Shortened(UserData::UserByName(), Stranger::LongestName), UserData::AvatarImagePath(),
        TextFormat::Shortened(text, Stranger::LongestWords));
    // The score is the time in whole seconds, so the order of scores is the order of posting.
    DUVManager::S()->SetScore(
        OwnPostID, post.poster, UserData::UserPS(), Category, post.ToJson(),
        ServerTimeManager::GetTick(ServerTimeManager::Now()), DUVService::SecondMonth(1),
        [OnEnd](const QString &) { AsyncManager::RunReturn(OnEnd); }, WarnAndTell(OnError));
}

// Each record is tried by itself, so one that can't be read is logged and the others still arrive.
// Posts without a body are dropped silently.
static ChatPosts Unpack(const QList<DUVService::DUVStockedData> &records)
{
    ChatPosts posts;
    for (const auto &record : records) {
        try {
            RelayChatStoredData post = RelayChatStoredData::FromZip(record.body);
            // A body may claim another's name or key, to be reported in their place; the service has checked these.
            post.poster = record.poster;
            post.OpenKey = record.id;
            if (!post.Body.isEmpty()) posts.append(post);
        } catch (const std::runtime_error &failure) {
            DebugHelper::W(QString("A post was left out: ") + failure.what());
        }
    }
    return posts;
}

void ChatChannel::Read(const PostsAction &OnEnd, const Action &OnError) const
{
    DUVManager::S()->GetScoreRealtime(
        Category,
        [OnEnd](const QList<DUVService::DUVStockedData> &records) {
            // The posts are handed over inside the service's answer, while a failure goes through
            // RunReturn.
            if (OnEnd) OnEnd(Unpack(records));
        },
        WarnAndTell(OnError));
}
