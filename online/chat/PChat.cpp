/*
 * Shows the whispers of the player's language, and lets the player post one or report another
 * player's. OpenList either loads the posts or reuses LoadedPosts while NextLoadAt lies ahead, and
 * both ways end in _OpenList1st. Choosing a row leads through DoSelectRow, OfferReport,
 * AskForComment and Report to AfterReport, with an answer awaited between most of these steps.
 * Posting runs through ChatDialogs, which calls back to discard the held list and open a new one.
 */
#include "PChat.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "ChatDialogs.h"
#include "ConfirmManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "InputTextConfirmManager.h"
#include "LoadingManager.h"
#include "Preferences.h"
#include "RowExDD2.h"
#include "SceneObject.h"
#include "ServerTimeManager.h"
#include "Stranger.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"
#include <algorithm>

QString PChat::KeyForChat() { return ChatChannel::CategoryOf(DeployManager::Ln()); }

bool PChat::IsNeededLoad() const { return ServerTimeManager::Now() > NextLoadAt; }
// A list loaded at 12:00:00 serves up to and including 12:10:00; an opening after that loads
// again.
void PChat::SetNeedLoad() { NextLoadAt = ServerTimeManager::Now().AddSeconds(SEC_ADD_NEXT_LOAD); }
// Lies one second back because IsNeededLoad asks for strictly later than NextLoadAt; the present
// moment itself would not yet count.
void PChat::ClearNeedLoad() { NextLoadAt = ServerTimeManager::Now().AddSeconds(-1); }

const RelayChatStoredData *PChat::GetChatByKey(const QString &openKey) const
{
    // The result points into LoadedPosts and dies when Load replaces that list, so whoever waits
    // for an answer has to copy the post.
    const auto found = std::ranges::find(LoadedPosts, openKey, &RelayChatStoredData::OpenKey);
    return found == LoadedPosts.end() ? nullptr : &*found;
}

void PChat::SetGMOAlert() { SceneObject::SetActive(GMOAlert, false); }

void PChat::SetReceivedAlert()
{
    AudioManager::PlaySE("c-alert");
    SetGMOAlert();
}

// ---- the list

static void OrTellCode(const char *code, const std::function<void()> &call)
{
    try {
        call();
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        DeployManager::OpenErrorDialog(code);
    }
}

void PChat::OpenList()
{
    // Covers only what runs at once. The delayed or loaded continuation reports its own errors in
    // _OpenList1st.
    OrTellCode("HDR-WHS-001", [this] {
        LoadingManager::OpenLoading("Loading...", true);
        if (IsNeededLoad()) Load();
        else AsyncManager::AddDelayedAction(0.3, WhileAlive(this, [this] { _OpenList1st(); }));
    });
}

void PChat::Load()
{
    const auto show = [this](const ChatPosts &posts) {
        // The posts are stored before the list is shown, since _OpenList reads them from the
        // member. A failed read never gets here, so NextLoadAt stays in the past and the next
        // opening tries again.
        LoadedPosts = posts;
        SetNeedLoad();
        _OpenList1st();
    };
    // The failure callback uses no member and so needs no WhileAlive.
    Channel().Read(WhileAlive(this, show), [] { DeployManager::OpenErrorDialog("HDR-WHS-005"); });
}

void PChat::_OpenList1st()
{
    OrTellCode("HDR-WHS-005", [this] { _OpenList(); });
}

void PChat::_OpenList()
{
    LoadingManager::CloseLoading();
    ChatDialogs::List(
        LoadedPosts, [this](RowExDD2 *row) { DoSelectRow(row); }, [this] { DoStartPosting(); })
        ->SetFooterFunc([] { return L::S("LB-Whisper-Hint"); })
        ->Open();
    UserData::AddMissionsValue("OpenWhisper", 1);
    SetGMOAlert();
}

void PChat::DoStartPosting()
{
    // The channel is bound now, so the text goes to the language that was set when the input
    // opened. Forget makes IsNeededLoad true, and the OpenList in Reopen therefore loads from the
    // service.
    ChatDialogs::AskForPost({.Limit = PP_KEY_RESEND_CHAT,
        .FailedCode = "HDR-WHS-021",
        .RefusedCode = "HDR-WHS-022",
        .Send = std::bind_front(&ChatChannel::Post, Channel()),
        .Forget = WhileAlive(this, [this] { ClearNeedLoad(); }),
        .Reopen = WhileAlive(this, [this] { OpenList(); })});
}

// ---- one post, and reporting it

static QString ReportLabel() { return L::CL(L::S("WD-Btn-ReportThis"), "F00"); }

void PChat::DoSelectRow(RowExDD2 *row)
{
    ChatDialogs::Guard("HDR-WHS-011", [&] {
        const RelayChatStoredData *post = GetChatByKey(row->ThisData->OpenKey);
        // The list may have been replaced since the row was made, and then the key finds nothing.
        if (!post) return;
        if (post->poster == UserData::UserID()) TellText(Stranger::Words(post->Body));
        else OfferReport(*post);
    });
}

void PChat::OfferReport(const RelayChatStoredData &post)
{
    // The post is captured by value because the answer may come after LoadedPosts has changed.
    ConfirmManager::OpenDialog(
        Stranger::Words(post.Body), ReportLabel(), L::S("WORD_CLOSE"), WhileAlive(this, [this, post](bool ok) {
            if (ok) ChatDialogs::Guard("HDR-WHS-012", [&] { AskForComment(post); });
        }));
}

void PChat::AskForComment(const RelayChatStoredData &post)
{
    ResendReport.LoadPP(PP_KEY_RESEND_CHAT_REPORT);
    // Positive while the wait lasts: with a delay of 60 seconds, a report at 1000 stores 1060, and
    // at 1020 there are 40 left.
    const double left = ResendReport.Value - ServerTimeManager::Now2().Value;
    if (!ServerTimeManager::IsWaitOver(left, DeployManager::Values.ChatReportDelayTimeSec))
        return TellByKey("TEXT_ALERT_DATA_MOVE_DELAY");
    const auto answered = [this, post](bool ok, const QString &comment) {
        if (ok) ChatDialogs::Guard("HDR-WHS-013", [&] { Report(post, comment); });
    };
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_PLACEHOLDER_COMMENT"), ReportLabel(), L::S("WORD_CANCEL"), WhileAlive(this, answered), "");
}

void PChat::Report(const RelayChatStoredData &post, const QString &comment)
{
    LoadingManager::OpenLoading("Sending report...", true);
    // The values are set once publishing calls back and before the report is sent. Name and body
    // go as stored, without the changes that Stranger makes for display.
    WebHelper::PublishReport(WhileAlive(this, [this, post, comment] {
        WebHelper::SetReportValue("Poster", post.poster);
        WebHelper::SetReportValue("PosterName", post.DispName);
        WebHelper::SetReportValue("Msg", post.Body);
        WebHelper::SendReportOnPlayer(comment, WhileAlive(this, [this](bool sent) { AfterReport(sent); }));
    }));
}

void PChat::AfterReport(bool sent)
{
    LoadingManager::CloseLoading();
    ToastManager::AddBody(L::S(sent ? "TEXT_ALERT_RANKING_REPORT_OK" : "TEXT_ALERT_RANKING_REPORT_NG"));
    // The outcome chooses the toast alone; the wait starts either way and is saved for
    // AskForComment to load.
    ResendReport = ServerTimeManager::Now2();
    ResendReport.Gain(DeployManager::Values.ChatReportDelayTimeSec);
    ResendReport.SavePP(PP_KEY_RESEND_CHAT_REPORT);
    Preferences::Flush();
}
