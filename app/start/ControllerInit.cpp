/*
 * Holds the frame in which the steps of the start run. SetCrash names and counts a step, DoEvent
 * hands its answer to the state machine, and Pass puts both around work that ends at once. The
 * label must be set before the work begins, because the timeout and LaunchFailed report whichever
 * came last.
 */
#include "ControllerInit.h"
#include "AssetBundleManager.h"
#include "BrackwellInitializer.h"
#include "DebugHelper.h"
#include "DialogManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "PointerInput.h"
#include "Preferences.h"
#include "Program.h"
#include "RemoteConfigManager.h"
#include "UserData.h"
#include "VideoAdsManager.h"

void ControllerInit::OnStart()
{
    step = 0;
    DebugHelper::L("identifier: cindervaults");
    LoadingManager::OpenLoading("", true);
    DebugHelper::CanUse = false;
    if (Preferences::Text(PREFS_LOG) == LOG_CODE) SetLogEnable();
    RemoteConfigManager::S()->Init();
    VideoAdsManager::S()->Init();
}

// The developers' switch: the End key, or four fingers on the screen.
void ControllerInit::OnUpdate()
{
    // Without the test of OutputTest this would run again in every frame while the key is held.
    if (!OutputTest && (PointerInput::IsKeyHeld(Qt::Key_End) || PointerInput::TouchCount() == 4)) SetLogEnable();
}

void ControllerInit::SetLogEnable()
{
    SetCrash("Set Log Setting");
    OutputTest = BrackwellInitializer::UseDebugLog = DebugHelper::CanUse = true;
    Preferences::Set(PREFS_LOG, LOG_CODE);
}

void ControllerInit::SetCrash(const QString &label)
{
    _crash = label;
    DebugHelper::L("[Init Step] " + label + " @" + TextFormat::Number(Frame::I().RealTime()));
    LoadingManager::OpenLoading(L::F("Initializing...\n{0}", label), true);
    ++step;
}

void ControllerInit::DoEvent(const QString &key)
{
    DebugHelper::L("Init.DoEvent " + key);
    if (ThisFSM) ThisFSM->Send(key);
}

void ControllerInit::Pass(const QString &label, const std::function<void()> &work)
{
    SetCrash(label);
    // An exception must not keep DONE from being sent, or the start would hang until the watchdog
    // ends it.
    try {
        if (work) work();
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
    }
    DoDONE();
}

// ---- a start that fails

void ControllerInit::StopWatchdog() { Frame::I().Cancel(std::exchange(OnErrorProc, 0)); }

void ControllerInit::OnNotEndInit()
{
    // The label grows, for instance to "Server Clock - Timeout", so the report names the step that
    // hung.
    SetCrash(_crash + " - Timeout");
    StopWatchdog();
    DoFailed();
}

QString ControllerInit::ContentFailures()
{
    QStringList lines;
    for (const auto &[key, error] : AssetBundleManager::HandledException) lines << key + ": " + error;
    return lines.join('\n');
}

void ControllerInit::LaunchFailed()
{
    StopWatchdog();
    DebugHelper::W("[Crash: " + _crash + "]");
    QString text =
        L::F("Application init failed. ({0}/{1})\n[{2}]\nUserID: {3}", step, MaxStep, _crash, UserData::UserID());
    // Only the exact label counts: a timeout during the clock's step gets the general help.
    text += "\n\n" + (_crash == WRONG_CLOCK ? L::S("Err-INI-CLK-001") : _ex.HelpMessage());
    if (OutputTest) text += "\n\n" + ContentFailures() + "\n\n";
    // Reset only now, since the text above tells how far the start came; the next attempt counts
    // from zero.
    step = 0;
    LoadingManager::CloseLoading();
    DialogManager::OpenDialog(text, "OK", ThisFSM->WhileHere([this] { DoDONE(); }));
    Program::EndUnwatched(text);
}
