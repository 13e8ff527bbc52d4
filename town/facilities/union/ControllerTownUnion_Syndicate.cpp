#include "CacheManager.h"
#include "ChatDialogs.h"
#include "ControllerTownUnion.h"
#include "DeployManager.h"
#include "InputTextConfirmManager.h"
#include "LoadingManager.h"
#include "MemberList.h"
#include "RowExDD2.h"
#include "ServerTimeManager.h"
#include "S.h"
#include "Stranger.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

static constexpr auto JoinLimit = "syndicate-join";
static constexpr auto NoAnswer = "TEXT_ERROR_GET_ASSET_DATA", NoSuchCode = "HELP-TWN-SDC-301";

static void Wait() { LoadingManager::OpenLoading("Loading..."); }
static void TellWithOK(const QString &text) { DialogManager::OpenDialog(text, L::S("WORD_OK")); }

static void Fail(const char *code, const char *body)
{
    DeployManager::OpenErrorDialog(code, body ? L::S(body) : "", {});
}
static std::function<void()> Failing(const char *code, const char *body = nullptr)
{
    return std::bind_front(Fail, code, body);
}

ControllerTownUnion::Action ControllerTownUnion::Finish(const char *message)
{
    return WhileAlive(this, [this, message] {
        LoadingManager::CloseLoading();
        SetVisualSyndicate();
        TellWithOK(L::S(message));
    });
}

// Others join, leave and remove whenever they like. And a step that seems to have failed may have been done, or have
// been impossible for what this game hasn't heard of.
void ControllerTownUnion::LookAgain()
{
    Syndicate.Refresh(WhileAlive(this, [this] { SetVisualSyndicate(); }));
}

ControllerTownUnion::Action ControllerTownUnion::Refused(const char *code, const char *body)
{
    return [tell = Failing(code, body), look = WhileAlive(this, [this] { LookAgain(); })] {
        tell();
        look();
    };
}

// ---- founding and joining

void ControllerTownUnion::OnClickCreate()
{
    if (!MayEnter(Syndicate.CanCreateSyndicate(), "DC-Err-Need-Floor-For-Create-Syndicate")) return;
    InputTextConfirmManager::OpenIPFDialog(L::S("DC-Cfm-CreateSyndicate"), L::CL(L::S("WORD_OK"), "0FF"),
        L::S("WORD_CANCEL"), Entering(&ControllerTownUnion::Create), "");
}

void ControllerTownUnion::OnClickJoin()
{
    if (!MayEnter(Syndicate.CanJoinSyndicate(), "DC-Err-Need-Floor-For-Join-Syndicate")) return;
    InputTextConfirmManager::OpenCodeDialog(L::S("DC-Cfm-InputSyndicateCode"), L::CL(L::S("WORD_OK"), "0FF"),
        L::S("WORD_CANCEL"), Entering(&ControllerTownUnion::Join));
}

bool ControllerTownUnion::MayEnter(bool isAllowed, const char *refusal)
{
    if (Syndicate.IsSyndicateActive()) return false;
    const bool hasWaited = UserData::CheckRetakeTime(JoinLimit);
    if (!isAllowed) TellWithOK(L::S(refusal));
    else if (!hasWaited) TellByKey("DC-Alt-Cfm-Need-Wait3Days");
    return isAllowed && hasWaited;
}

std::function<void(bool, const QString &)> ControllerTownUnion::Entering(TextStep enter)
{
    return WhileAlive(this, [this, enter](bool ok, const QString &text) {
        if (!ok || text.isEmpty()) return;
        Wait();
        (this->*enter)(text);
    });
}

// The player may be in one that this screen hasn't heard of: from another device, or when the last answer was lost.
void ControllerTownUnion::UnlessInOne(const char *code, const Action &go)
{
    Syndicate.GetCurrentSyndicate(WhileAlive(this, [this, code, go] {
        if (!Syndicate.IsSyndicateActive()) return go();
        SetVisualSyndicate();
        Fail(code, "DC-Error-Already-Join-Syndicate");
    }));
}

void ControllerTownUnion::Create(const QString &name)
{
    // Cut as it will be shown: the service refuses a long name.
    UnlessInOne("TWN-SYN-002", [this, name = Stranger::Name(name)] {
        const Action finish = Finish("DC-Alt-Create-Syndicate");
        Syndicate.CreateSyndicate(
            name, [finish](const QString &) { finish(); }, Refused("TWN-SYN-001"));
    });
}

void ControllerTownUnion::Join(const QString &code)
{
    const auto found = [this, code](const DUVService::DUVGroupData &group) {
        if (!group.IsExists()) return Fail("TWN-SYN-012", NoSuchCode);
        if (group.IsFull()) return Fail("TWN-SYN-013", "DC-Err-SyndicateMaxMembers");
        UnlessInOne("TWN-SYN-014", [this, code] {
            Syndicate.JoinSyndicate(code, Finish("DC-Alt-Join-Syndicate"), Refused("TWN-SYN-014", NoAnswer));
        });
    };
    Syndicate.FindSyndicate(code, WhileAlive(this, found), Failing("TWN-SYN-011", NoSuchCode));
}

// ---- leaving and removing

void ControllerTownUnion::OnClickLeave()
{
    if (!Syndicate.IsSyndicateActive()) return;
    AskFirst(L::S(Syndicate.IsOwner() ? "DC-Cfm-RemoveSyndicate" : "DC-Cfm-LeaveSyndicate"),
        WhileAlive(this, [this] { Leave(); }));
}

void ControllerTownUnion::Leave()
{
    Wait();
    const auto left = [&syndicate = Syndicate, finish = Finish("DC-Alt-Leave-Syndicate")] {
        UserData::SetRetakeTime(JoinLimit, int(DUVService::SecondDay(3)));
        syndicate.GetCurrentSyndicate(finish);
    };
    if (Syndicate.IsOwner()) Syndicate.DeleteSyndicate(left, Refused("TWN-SYN-021", NoAnswer));
    else Syndicate.LeaveSyndicate(left, Refused("TWN-SYN-022", NoAnswer));
}

void ControllerTownUnion::OnClickMemberList()
{
    if (Syndicate.IsSyndicateActive()) OpenMemberList([this](RowExDD2 *row) { OnClickMemberRow(row); });
}

void ControllerTownUnion::OnClickMemberRow(RowExDD2 *row)
{
    const QString member = row->ThisData->OpenKey;
    if (!Syndicate.IsOwner() || member == UserData::UserID()) return;
    AskFirst(L::S("DC-Confirm-Kick-Syndicate-Member", row->ThisData->DispBody),
        WhileAlive(this, [this, member] { Kick(member); }));
}

void ControllerTownUnion::Kick(const QString &member)
{
    Wait();
    const auto removed = [&syndicate = Syndicate, finish = Finish("DC-Alt-Kick-Syndicate")] {
        syndicate.GetCurrentSyndicate(finish);
    };
    Syndicate.KickMember(member, removed, Refused("TWN-SYN-051", NoAnswer));
}

// ---- the chat

void ControllerTownUnion::OnClickWhisper()
{
    if (!Syndicate.IsSyndicateActive()) return;
    Wait();
    const auto show = WhileAlive(this, [this](const ChatPosts &posts) { _OnClickWhisper(posts); });
    CacheManager::S()->UseCache(
        KeyStoreChatCache, [show](const QByteArray &kept) { show(S::FromJson<ChatPosts>(S::DoUnzip(kept))); },
        [&syndicate = Syndicate, show] { syndicate.GetChatList(show, Failing("TWN-SYN-031", NoAnswer)); });
}

void ControllerTownUnion::_OnClickWhisper(const ChatPosts &posts)
{
    CacheManager::S()->StoreCache(
        KeyStoreChatCache, S::DoZipBytes(S::ToJson(posts)), ServerTimeManager::Now().AddSeconds(ReloadChatSpan));
    LoadingManager::CloseLoading();
    ChatDialogs::List(
        posts, [this](RowExDD2 *row) { OnClickOneWhisper(row); }, [this] { OnClickPostWhisper(); })
        ->SetTitle(L::S("LB-Syndicate-Title"))
        ->SetFooterFunc([] { return L::S("WD-Title-Whisper") + '\n' + L::S("LB-Whisper-Hint"); })
        ->Open();
}

void ControllerTownUnion::OnClickOneWhisper(RowExDD2 *row)
{
    if (Syndicate.IsSyndicateActive()) TellWithOK(row->ThisData->GetFreeVal(ChatDialogs::FullBody));
}

void ControllerTownUnion::OnClickPostWhisper()
{
    if (!Syndicate.IsSyndicateActive()) return;
    ChatDialogs::AskForPost({.Limit = "chat-send",
        .FailedCode = "TWN-SYN-041",
        .RefusedCode = "TWN-SYN-042",
        .Send = std::bind_front(&Syndicate2Service::PostChat, &Syndicate),
        .Forget = [] { CacheManager::S()->RemoveCache(KeyStoreChatCache); },
        .Reopen = WhileAlive(this, [this] { OnClickWhisper(); })});
}
