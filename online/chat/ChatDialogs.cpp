/*
 * Builds the list of posts and leads the player through writing a new one, for whichever chat
 * hands in a Posting. AskForPost checks the cool-down and opens the input, Send checks the text
 * and passes it to the service, and AfterPost starts the cool-down and shows the list anew. These
 * steps share the draft in Unsent, stored under the limit, which outlives a refused or failed
 * post.
 */
#include "ChatDialogs.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "InputTextConfirmManager.h"
#include "LoadingManager.h"
#include "Preferences.h"
#include "Stranger.h"
#include "S.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"

ExDD2 *ChatDialogs::List(const ChatPosts &posts, const ExDD2::RowAction &OnRow, const Action &OnPost)
{
    ExDD2::Records rows;
    for (const RelayChatStoredData &post : posts) {
        const auto row = std::make_shared<RowDataExDD2>();
        const QString body = Stranger::Words(post.Body);
        row->DispBody = post.DispBodyInList();
        row->DispImage = Stranger::Avatar(post.ImgPath);
        row->OpenKey = post.OpenKey;
        // Takes the longer body, so it also holds words that DispBody cuts off.
        row->FilterText = Stranger::Name(post.DispName) + ';' + body;
        row->SetFreeVal(FullBody, body);
        rows.append(row);
    }
    return ExDD2::Start()
        ->SetTitle(L::S("WD-Title-Whisper"))
        ->SetList(rows)
        ->SetOnClickRecord(OnRow)
        ->SetBalk(L::CL(L::S("WORD_WHISPER"), "0FF"), OnPost);
}

// Catches only what is raised while the call runs. A callback that runs later needs a Guard of its
// own.
void ChatDialogs::Guard(const QString &code, const Action &call)
{
    try {
        call();
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        DeployManager::OpenErrorDialog(code, "", {});
    }
}

static void AfterPost(const ChatDialogs::Posting &posting)
{
    ChatDialogs::Unsent.remove(posting.Limit);
    ToastManager::AddBody("Thank you!");
    UserData::SetRetakeTime(posting.Limit, DeployManager::Values.ChatDelayTimeSec);
    Preferences::Flush();
    // Must come before Reopen, which would otherwise find the held list still valid and show it
    // without the new post.
    posting.Forget();
    ExDD2::Close();
    AsyncManager::AddDelayedAction(0.1, posting.Reopen);
}

static void Send(const ChatDialogs::Posting &posting, const QString &text)
{
    // Both refusals return before the loading screen opens, so none is left standing.
    if (text.isEmpty()) return;
    if (S::ContainURL(text)) return ToastManager::AddBody(L::S("TEXT_ALERT_CAN_NOT_USE_URL"));
    LoadingManager::OpenLoading("");  // until the list is back: no second post, and no leaving the scene
    posting.Send(
        S::FilterWords(text), [posting] { AfterPost(posting); },
        [code = posting.RefusedCode] { DeployManager::OpenErrorDialog(code, "", {}); });
}

void ChatDialogs::AskForPost(const Posting &posting)
{
    if (!UserData::CheckRetakeTime(posting.Limit, DeployManager::Values.ChatDelayTimeSec))
        return TellByKey("TEXT_ALERT_DATA_MOVE_DELAY");
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_PLACEHOLDER_COMMENT"), L::S("WORD_WHISPER"), L::S("WORD_CANCEL"),
        [posting](bool ok, const QString &text) {
            if (!ok) return;
            // Stored before sending, so a text refused for a URL is offered again next time.
            // Cancelling leaves the older draft as it was.
            Unsent[posting.Limit] = text;
            Guard(posting.FailedCode, [&] { Send(posting, text); });
        },
        Unsent.value(posting.Limit), "", Stranger::LongestWords);
}
