#pragma once
#include "Behaviour.h"
#include "BrackwellCommonException.h"
#include "Frame.h"
#include "LangManager.h"
#include "Singleton.h"
#include "StateMachine.h"

// Prepares what the title needs, then opens it. The graph "start" calls the steps; each shows its label on the loading
// overlay and answers DONE. A watchdog ends a start that hangs; a failed start says where it stopped and begins again.
class ControllerInit : public Behaviour, public Singleton<ControllerInit> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString defaultValues MEMBER DefaultValues)
    Q_PROPERTY(QString badWordsTxt MEMBER BadWordsTxt)

public:
    using Behaviour::Behaviour;

    static void InviteTranslatorsOnce();
    static constexpr auto PLAYER_PREFS_LANG_TRANS_VOLUNTEER = "for-volunteer";  // the invitation was shown
    static constexpr auto PREFS_DEVICE = "OPy9wF08";  // a name drawn for this device, kept for good
    static constexpr auto PREFS_LOG = "UseLogDebug";  // holding the code: the log begins with the first step
    static constexpr auto LOG_CODE = "DeepWell";
    static constexpr auto WRONG_CLOCK = "LoadClock.Now";  // the label of a start that the date has ended
    static constexpr int MaxStep = 14;

    WIRED(StateMachine, thisFSM, ThisFSM);
    WIRED(LangManager, language, Language);  // off until the language is settled
    QString DefaultValues;                   // asset with the settings of this build
    QString BadWordsTxt;                     // asset with words joined by ","
    int step = 0;                            // counts the labels
    Frame::Handle OnErrorProc = 0;           // the watchdog
    bool OutputTest = false;                 // the log was switched on by hand
    bool CacheCleared = false;
    static inline bool UseLangSelector = false;  // the title lets the player pick a language

    const QString &Crash() const { return _crash; }  // the current label
    void SetCrash(const QString &label);
    const BrackwellCommonException &GetInitFailException() const { return _ex; }

    virtual void DoDONE() { DoEvent("DONE"); }
    virtual void DoFailed() { DoEvent("FAILED"); }
    virtual void DoEvent(const QString &key);

    // ---- the steps
    Q_INVOKABLE void StartRemoteConfig();
    Q_INVOKABLE void DoClearCache();
    Q_INVOKABLE void DoSetDeviceUniqueID();
    Q_INVOKABLE void StartPrepareContents();
    Q_INVOKABLE void DoSetLogMode();
    Q_INVOKABLE void DoCheckURL() { Pass("Check URL"); }
    Q_INVOKABLE void DoSetResolution();
    Q_INVOKABLE void DoInitTween() { Pass("Animations"); }
    Q_INVOKABLE void DoSetDefaultVar();
    Q_INVOKABLE void StartPreparingLang() { Pass("Language file1"); }
    Q_INVOKABLE void DoPrepareLang() { Pass("Language file2"); }
    Q_INVOKABLE void SetDefaultLang();
    Q_INVOKABLE void LoginPlatform();
    Q_INVOKABLE void InitGSS();
    Q_INVOKABLE void LoadClock();
    Q_INVOKABLE void CheckEmerge();
    Q_INVOKABLE void SetGSSMessenger() { Pass("GSSMsg"); }
    Q_INVOKABLE void SetBadWords();
    Q_INVOKABLE void StartPreparingMasters();
    Q_INVOKABLE void DoCheckProcessDuplicated() { Pass("Check Process"); }
    Q_INVOKABLE void DoCheckUpdate() { Pass("CheckUpd"); }
    Q_INVOKABLE void DoCheckPlatformLogin() { Pass("Checkplatform"); }
    Q_INVOKABLE void DoLoadTitle();
    Q_INVOKABLE void LaunchFailed();
    void _ProcessAuthentication(bool) { DoDONE(); }  // signed in or not

    static QString ContentFailures();  // a line for each asset that could not be loaded

protected:
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override { StopWatchdog(); }

private:
    void Pass(const QString &label, const std::function<void()> &work = {});  // what fails is logged, the start goes on
    void SetLogEnable();
    void OnNotEndInit();
    void StopWatchdog();

    QString _crash;
    CV1_Init_FailedInit_Exception _ex;
};
