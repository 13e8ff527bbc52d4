/*
 * Runs the title scene from its start to the press of the start button, and holds what the loading
 * steps share. OnStart prepares the scene and may first have the language chosen, which loads the
 * scene anew. A press goes through OnClickGameStart to Proceed, which starts the timeout and sends
 * CONFIRMED to ThisFsm; the steps then answer with DONE or, through LoadError, FAILED.
 * OnTimeoutProc holds the pending timeout, and OnUpdate ends the Error state once no dialog is
 * open.
 */
#include "ControllerTitle.h"
#include "AppSettingManager.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "BrackwellInitializer.h"
#include "ConfirmManager.h"
#include "ControllerInit.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ErrorManager.h"
#include "ExDropdownManager.h"
#include "FadeManager.h"
#include "GameLanguage.h"
#include "L.h"
#include "LoadingManager.h"
#include "PointerInput.h"
#include "Preferences.h"
#include "Program.h"
#include "QualityHelper.h"
#include "S.h"
#include "SaveHelper.h"
#include "Scenes.h"
#include "Tell.h"
#include "Template.h"
#include "UDL.h"
#include "UntouchableManager.h"
#include "UserData.h"
#include "WhileAlive.h"

static void NoteError(const QString &step, const QString &text)
{
    ErrorManager::S()->SetSectionErrorHistory("Title." + step, text);
}

void ControllerTitle::OnStart()
{
    try {
        Prepare();
    } catch (const std::exception &failure) {  // the title stays usable
        NoteError("Start", failure.what());
        LoadingManager::CloseLoading();
        const QString user = UserData::UserID();
        DUVManager::S()->SendLog(L::F("{0}.TitleError.{1}", user, S::R(8)), user, "TitleError",
            L::F("Phase={0} Error={1}", StartPhase, failure.what()), DUVService::SecondYear(1));
    }
}

void ControllerTitle::Prepare()
{
    // The phase is set before its work, so the log in OnStart names what was under way: a throw
    // from PlayBGM is sent with Phase=Volume. Whatever follows the last begin still counts as Set
    // Reporter.
    const auto begin = [this](const char *phase, const char *line) {
        StartPhase = phase;
        DebugHelper::L(line);
    };
    // A throw before the first begin, say from ExistSave, is logged with an empty phase.
    StartPhase.clear();
    if (LblBtnStartGame)
        LblBtnStartGame->SetBody(
            SaveHelper::ExistSave(UserData::SAVE_KEY2) ? "WD-Btn-StartLoadGame" : "WD-Btn-StartNewGame");
    begin("vSync", "[Title] sync count.");
    QualityHelper::ApplyChangingQuality();  // sets the pace of the frames
    begin("Volume", "[Title] volume set.");
    AudioManager::PlayBGM("dungeon");
    begin("Set Version", "[Title] set version.");
    if (LblBeta) SceneObject::SetActive(LblBeta, BrackwellInitializer::IsBeta());
    begin("Set Reporter", "[Title] set report.");
    if (DeployManager::IsDebugMode() || DeployManager::IsAdmin()) ShowReporter();
    else SceneObject::SetActive(DeployManager::GOReporter, false);
    // Read once, while the scene starts: it takes at least four touches or the Space key at that
    // moment.
    SceneObject::SetActive(
        GOHiddenReporter, PointerInput::TouchCount() > 3 || PointerInput::KeyWentDown(Qt::Key_Space));
    LoadingManager::CloseLoading();
    if (auto *loader = UDL::Instance()) loader->PopupIfSpecialLoad();
    if (ControllerInit::UseLangSelector) SetDefaultLang();
}

// Made when it is first wanted; it outlives the title.
void ControllerTitle::ShowReporter()
{
    QPointer<QQuickItem> &log = DeployManager::GOReporter;
    // A QPointer turns null when its item is destroyed, so a lost overlay is made again here.
    if (!log) log = Template::Create(Template::ByName("LogOverlay"), Scenes::I().RootLayer());
    SceneObject::SetActive(log, true);
}

void ControllerTitle::DoEnableTitleDebug()
{
    ShowReporter();
    DebugHelper::L("DoEnableTitleDebug()");
}

void ControllerTitle::Rest()
{
    StopTimeout();
    LoadingManager::CloseLoading();
    // Under the auto test each entry into this step presses the button 0.3 seconds later, so a
    // failed attempt is followed by another.
    if (DeployManager::IsAutoTest())
        AsyncManager::AddDelayedAction(0.3, ThisFsm->WhileHere([this] { OnClickGameStart(); }));
}

static bool AsksSomething()
{
    // Generic because the two managers are different types that both have a GOPanel. A manager
    // without an instance counts as showing nothing.
    const auto shows = [](const auto *dialog) { return dialog && SceneObject::IsActiveSelf(dialog->GOPanel); };
    return shows(ConfirmManager::Instance()) || shows(DialogManager::Instance());
}

// An error lasts until its dialog is closed. One without a dialog is over at once.
void ControllerTitle::OnUpdate()
{
    // OnUpdate only raises the flag, so one press is enough for the errors that come later.
    if (PointerInput::IsKeyHeld(Qt::Key_End) || PointerInput::TouchCount() == 4) OutputTest = true;
    if (ThisFsm->Current() == "Error" && !AsksSomething()) SendEventConfirmredFSM();
}

// ---- events

void ControllerTitle::SendEventDoneFSM()
{
    LoadingManager::SetPercent(1);
    // Logged before the event is sent, so the line names the step that has just ended.
    DebugHelper::L("DoneFSM... " + ThisFsm->Current());
    ThisFsm->Send("DONE");
}

void ControllerTitle::SendEventFailedFSM() { ThisFsm->Send("FAILED"); }
void ControllerTitle::SendEventConfirmredFSM() { ThisFsm->Send("CONFIRMED"); }

void ControllerTitle::LoadError(const QString &code, const QString &body)
{
    UntouchableManager::EnableTouch();
    // The dialog must open within this same call: OnUpdate confirms the error on the first frame
    // that finds the Error state without a dialog.
    SendEventFailedFSM();
    StopTimeout();
    if (OutputTest) {
        LoadingManager::CloseLoading();
        DialogManager::OpenDialog("Error=" + code + "\n\n" + ControllerInit::ContentFailures() + "\n\n", "OK");
    } else {
        DeployManager::OpenErrorDialog(code, body, {});
    }
    Program::EndUnwatched(code + ' ' + body);
}

// The handle becomes 0 as it is handed over, so a second call doesn't cancel the old one again.
void ControllerTitle::StopTimeout() { Frame::I().Cancel(std::exchange(OnTimeoutProc, 0)); }

void ControllerTitle::OnNotEndTitle()
{
    NoteError("Timeout", "");
    LoadError("TTL-TMO-001", "");
}

// ---- the language

static RowList<RowDataExDropdown> Languages()
{
    RowList<RowDataExDropdown> rows;
    for (const auto &[name, caption] : GameLanguage::All()) {
        auto row = std::make_shared<RowDataExDropdown>();
        row->Body = caption;
        if (!GameLanguage::Supported.contains(name)) row->Body += L::CLZ("  (still in English)", "A98", 13);
        row->InnerKey = name;
        rows.append(row);
    }
    return rows;
}

static void OpenTitleAnew()
{
    LoadingManager::OpenLoading("");
    // Loading waits for the fade and the fade-in waits for the loading. The callbacks capture
    // nothing, since the title that started them is replaced on the way.
    FadeManager::OpenFade(0.3, Qt::black, [] {
        Scenes::I().Load("title", [] {
            FadeManager::CloseFade(0.3);
            if (!DeployManager::IsAutoTest()) ControllerInit::InviteTranslatorsOnce();
        });
    });
}

void ControllerTitle::SetDefaultLang()
{
    LoadingManager::CloseLoading();
    const auto choose = [self = QPointer(this)](bool chosen, const QString &name) {
        // Lowered before the title is loaded again; otherwise Prepare would ask for the language
        // once more. Leaving without a choice only repeats the question.
        ControllerInit::UseLangSelector = false;
        if (!chosen) return self ? self->SetDefaultLang() : void();
        DeployManager::SetLn(name);
        ExDropdownManager::CloseDialog();
        OpenTitleAnew();
    };
    if (DeployManager::IsAutoTest()) return choose(true, "English");
    ExDropdownManager::OpenDialog(Languages(), choose);
    ExDropdownManager::SetNum("言語選択\nChoose Language");
    ExDropdownManager::HideCancel();
}

// ---- the start button

void ControllerTitle::OnClickGameStart()
{
    DebugHelper::L("OnClickGameStart()");
    LoadingManager::OpenLoading("Starting");
    if (DeployManager::HasInternet()) return Proceed();
    LoadingManager::CloseLoading();
    // LoadCheckPlayable stores this number once the online checks are passed. Offline play needs
    // exactly 10400 here: a device that last stored 10300 has to go online first.
    if (Preferences::Int(PLAYER_PREFS_LAST_ONLINE_VERSION) != PLAYER_PREFS_LAST_ONLINE_VERSION_RECENT_VALUE)
        return TellByKey("TEXT_ERROR_ONCE_LAUNCH_ONLINE");

    AskFirst(L::S("TEXT_CONFIRM_OFFLINE_MODE"), ThisFsm->WhileHere([this] {
        DeployManager::CompleteOfflineMode = true;
        DeployManager::FinishVersionDate = DateTime::Max();
        Proceed();
    }));
}

void ControllerTitle::Proceed()
{
    LoadingManager::OpenLoading("Starting");
    // The timer comes before the event: if the first step runs at once and fails, its LoadError
    // must find a timer to stop.
    StartTimeout();
    SendEventConfirmredFSM();
}

void ControllerTitle::StartTimeout()
{
    // Without this a second start would overwrite the handle, and the older timer could no longer
    // be cancelled.
    StopTimeout();
    OnTimeoutProc = Frame::I().Delay(
        AppSettingManager::Service()->SecWaitForTitleProcess(), WhileAlive(this, [this] { OnNotEndTitle(); }));
}
