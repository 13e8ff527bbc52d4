#include "TransferCV2.h"
#include "ConfirmManager.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "LogService.h"
#include "PlatformLoginManager.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "TransferCV2LogData.h"
#include "UserData.h"
#include "WhileAlive.h"

DESCRIBE(TransferCV2LogData, FIELDS(Gain, PaidBef, Used, MoveRemain, PlatformID, MovedAt))

static constexpr auto ThisGame = "cv1", Sequel = UserData::Sequel, Category = "gs-transfer";

using Record = DUVService::DUVStockedData;
using Result = std::function<void(const QString &reason)>;

void TransferCV2::Answer(const QString &event)
{
    if (ThisFSM) ThisFSM->Send(event);
}

// ---- whether there is something to move

static TransferCV2LogData Amounts()
{
    TransferCV2LogData log;
    UserData::GetGoldShardRemainings(log.Gain, log.PaidBef, log.Used, log.MoveRemain);
    log.PlatformID = PlatformLoginManager::LoginID();
    log.MovedAt = ServerTimeManager::Now2().Get().ToText("u");
    return log;
}

static QString Whole(double amount) { return TextFormat::Number(amount, "0"); }

static QString NothingRemains(const TransferCV2LogData &log)
{
    return L::S("DC-Err-TransferGS-ToCV2-NoRemain", Whole(log.Gain), Whole(log.PaidBef), Whole(log.Used),
        Whole(log.MoveRemain));
}

static QString Question(const TransferCV2LogData &log)
{
    const QString cloud = L::S("WD-Current-CloudSave-Platform-" + DeployManager::PlatformName());
    const QString alert = L::CL(L::S("DC-Cfm-TransferGS-ToCV2-Alert", cloud), "F33");
    return L::S(
        "DC-Cfm-TransferGS-ToCV2", Whole(log.Gain), Whole(log.PaidBef), Whole(log.Used), Whole(log.MoveRemain), alert);
}

static QString ReasonAgainst(const TransferCV2LogData &log)
{
    if (!UserData::ThisData()->TransferCV2Log.isEmpty()) return L::S("DC-Err-TransferGS-ToCV2-Already");
    if (!DUVManager::S()->IsReady()) return L::S("DC-Err-TransferGS-ToCV2-DUV");
    if (!PlatformLoginManager::IsEnablePlatformLogin()) return L::S("DC-Err-TransferGS-ToCV2-Platform");
    return log.MoveRemain > 0 ? "" : NothingRemains(log);
}

void TransferCV2::TransferCV2_GetInfo()
{
    const TransferCV2LogData log = Amounts();
    ReasonBody = ReasonAgainst(log);
    CanDo = ReasonBody.isEmpty();
    ConfirmBody = CanDo ? Question(log) : "";
    RemainValue = CanDo ? int(log.MoveRemain) : 0;
    Answer(CanDo ? "CAN_DO" : "CAN_NOT");
}

void TransferCV2::DoStepConfirm()
{
    ConfirmManager::OpenDialog(ConfirmBody, L::S("WORD_OK"), L::S("WORD_CANCEL"),
        WhileAlive(this, [this](bool yes) { Answer(yes ? "RESULT_YES" : "RESULT_NO"); }));
}

// ---- the move. It goes on to its end when the scene is gone.

static void Note(const QString &log, const Result &OnEnd, const QString &reason)
{
    UserData::ThisData()->TransferCV2Log = log;
    UserData::SaveDataImmediately();
    OnEnd(reason);
}

static std::function<void(const QString &)> Fail(const Result &OnEnd)
{
    return [OnEnd](const QString &error) {
        LogService::ToWarn(error);
        OnEnd(L::S("TEXT_ERROR_GET_SERVER_DATA"));
    };
}

static void Store(
    const char *game, const TransferCV2LogData &log, const std::function<void()> &OnEnd, const Result &OnFailed)
{
    DUVManager::S()->SetCurrentGame(game);
    DUVManager::S()->SetStock(
        UserData::GSTransferKey(), UserData::UserID(), UserData::UserPS(), Category, Json::Write(log), 0,
        [OnEnd](const QString &) { OnEnd(); }, Fail(OnFailed), int(log.MoveRemain), game);
}

static void Move(const Result &OnEnd)
{
    const TransferCV2LogData log = Amounts();
    if (log.MoveRemain <= 0) return OnEnd(NothingRemains(log));  // an empty move would forbid the real one
    Store(
        ThisGame, log,
        [=] {
            Store(
                Sequel, log,
                [=] {
                    UserData::SettleMove(log.MoveRemain);
                    Note(Json::Write(log), OnEnd, "");
                },
                OnEnd);
        },
        OnEnd);
}

static void MoveUnlessMoved(const Result &OnEnd)
{
    if (!PlatformLoginManager::IsEnablePlatformLogin()) return OnEnd(L::S("DC-Err-TransferGS-ToCV2-Platform"));
    DUVManager::S()->SetCurrentGame(Sequel);
    DUVManager::S()->GetStock(
        UserData::GSTransferKey(), UserData::UserPS(),
        [OnEnd](const Record &record) {
            if (!record.IsExists() || record.category != Category) return Move(OnEnd);
            Note(record.body, OnEnd, L::S("DC-Err-TransferGS-ToCV2-Already"));
        },
        Fail(OnEnd), Sequel);
}

void TransferCV2::TransferCV2_DoUpload()
{
    StoreResult = false;
    LoadingManager::OpenLoading("", true);
    MoveUnlessMoved([self = QPointer(this)](const QString &reason) {
        DUVManager::S()->SetCurrentGame(ThisGame);
        DUVManager::S()->CheckLogin({});
        LoadingManager::CloseLoading();
        UserData::OnHeaderChange.Invoke();
        if (!self) return;
        self->StoreResult = reason.isEmpty();
        self->ReasonBody = reason;
        self->Answer(self->StoreResult ? "DONE" : "FAILED");
    });
}

void TransferCV2::DoStepResult()
{
    DialogManager::OpenDialog(StoreResult ? L::S("DC-Alt-TransferGS-ToCV2-Done") : ReasonBody, L::S("WORD_OK"),
        WhileAlive(this, [this] { Answer("DONE"); }));
}

void TransferCV2::DoStepClose() { Scenes::I().Remove("transfer-cv2"); }
