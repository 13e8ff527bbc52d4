/*
 * Rebuilds a player's account in three requests to the DUV service: the account, its save and a
 * backup code. Each step checks its fields, asks the operator if told to, and then queues the
 * request with Later(); Told() turns the reply into a log line. SetData() must come first, since
 * the requests read the fields when they are sent and not when they are queued.
 */
#include "GSS2DUV_ManualMoveAccount.h"
#include "DUVManager.h"
#include "LogService.h"
#include "S.h"
#include "WebHelper.h"
#include <QFileInfo>
#include <QProcess>

using Mover = GSS2DUV_ManualMoveAccount;

void Mover::SetData(const QString &id, const QString &ps, const QString &save, int sec)
{
    UserID = id;
    UserPS = ps;
    SaveData = save;
    PlaySec = sec;
}

void Mover::_DoReset()
{
    SetData("", "", "", 0);
    BKCode.clear();
}

bool Mover::Require(bool holds, const QString &otherwise)
{
    // Reports the message when the condition fails and passes the condition on, so checks can be
    // chained with && and stop at the first failure.
    if (!holds) Fail(otherwise);
    return holds;
}

bool Mover::HasAccount()
{
    return Require(!UserID.isEmpty(), "x - UserIDが空です。") && Require(!UserPS.isEmpty(), "x - UserPSが空です。");
}

void Mover::Step(bool useConfirm, const QString &question, const std::function<void()> &send)
{
    // A refusal counts as a failure and nothing is queued. Confirm must be set whenever useConfirm
    // is true, because calling an empty std::function throws.
    if (!useConfirm || Require(Confirm(question), "x - 中止しました。")) Later(0, send);
}

ToolWork::Replies Mover::Told(const QString &success, const QString &failure)
{
    return Await([=](bool ok) { ok ? LogService::ToLog(success) : LogService::ToError(failure); });
}

void Mover::_DoMakeAccount(bool useConfirm)
{
    if (!HasAccount()) return;
    Step(useConfirm, "1. DUVアカウントの作成を行う\n実行しますか？", [this] {
        const Replies replies = Told("o - アカウントを作成しました！", "x - アカウント作成に失敗しました。");
        // Success comes without an answer here, so the callback hands OnEnd an empty one.
        DUVManager::S()->Auth(
            UserID, UserPS, "iOS", [replies] { replies.OnEnd(""); }, replies.OnError);
    });
}

void Mover::_DoMakeBlankSave(bool useConfirm)
{
    if (!HasAccount() || !Require(!SaveData.isEmpty(), "x - SaveDataが空です。")) return;
    Step(useConfirm, "2. Save作成\n実行しますか？", [this] {
        const Replies replies = Told("o - Saveデータを作成しました！", "x - Saveデータ作成に失敗しました。");
        DUVManager::S()->SetStock(
            UserID + ".Save", UserID, UserPS, "Save", SaveData, 0, replies.OnEnd, replies.OnError, PlaySec);
    });
}

void Mover::_DoPublishBKCode(bool useConfirm)
{
    // An existing code blocks the step: a second code can't replace it until _DoReset() has
    // emptied the field.
    if (!HasAccount() || !Require(BKCode.isEmpty(), "x - BKCodeが入力されています。まず空にしてください。")) return;
    BKCode = S::RandomString(32);
    Step(useConfirm, "3. bkcode発行を行う(S.R(32)で自動発行)", [this] {
        const Replies replies = Told("o - bkcodeを作成しました！", "x - bkcode作成に失敗しました。");
        DUVManager::S()->SetStock(
            BKCode, UserID, UserPS, "bkcode", UserID + ';' + UserPS, 0, replies.OnEnd, replies.OnError);
    });
}

void Mover::_DoAll()
{
    _DoMakeAccount(false);
    // The account request gets a head start of one second; the other two steps follow by time, not
    // by its reply.
    Later(1, [this] {
        _DoMakeBlankSave(false);
        _DoPublishBKCode(false);
    });
}

void Mover::_DoOpenUnzip()
{
    const QString place = qEnvironmentVariable("CINDERVAULTS_UNZIP_TOOL");
    if (!Require(!place.isEmpty(), "CINDERVAULTS_UNZIP_TOOL is not set.")) return;
    LogService::ToLog(place);
    const QFileInfo folder(place);
    // Anything that isn't an existing folder is treated as a web address.
    if (!folder.isDir()) return WebHelper::OpenURL(place);
    // The game's link opener takes web addresses only, since its links may come from outside.
    Require(QProcess::execute("xdg-open", {folder.absoluteFilePath()}) == 0, "The folder can't be opened.");
}
