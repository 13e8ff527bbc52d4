/*
 * Writes the header's line of signs once a second and leads from a tap on it to a problem report.
 * OnUpdate smooths the frame time that Status turns into a rate. After the player's consent
 * StartSendReport runs CreateReport, which has the report prepared and then asks for a memo;
 * DoSendReport sends it. The static Unsent keeps the memo until it has arrived and fills the
 * question again after a failure.
 */
#include "LblClock.h"
#include "AdminFuncService.h"
#include "AsyncManager.h"
#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "ControllerTitle.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DateHelper.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "Frame.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "PointerInput.h"
#include "Tell.h"
#include "UserData.h"
#include "UserReport.h"
#include "WebHelper.h"
#ifdef __GLIBC__
#include <malloc.h>
#endif

// Taken from the system for the program's data, in bytes.
static quint64 ReservedMemory()
{
#ifdef __GLIBC__
    const struct mallinfo2 heap = mallinfo2();
    // The first figure counts memory in the heap's own areas, the second the large blocks mapped
    // one by one, so the total needs both.
    return heap.arena + heap.hblkhd;
#else
    return 0;
#endif
}

void LblClock::OnUpdate()
{
    const double step = Frame::I().RealStep();
    // Moves a twentieth of the way to each new step: from 0.020 s, a step of 0.040 s gives 0.021
    // s. The first step is taken whole, as the average would otherwise have to climb from 0.
    frameTime = frameTime > 0 ? frameTime + (step - frameTime) / 20 : step;
}

Routine LblClock::KeepTime()
{
    // The wait stands in the loop's step, so the first text needs no wait, and a round that failed
    // also waits a second before the next.
    for (;; co_await DateHelper::GetWaitForSec(1)) {
        try {
            if (LblTarget) LblTarget->SetText(Status());
        } catch (const std::exception &failure) {
            // Caught inside the loop, so a status that fails costs one round and the clock goes
            // on.
            DebugHelper::L(QString("[LblClock] ") + failure.what());
        }
    }
}

QString LblClock::Status() const
{
    const auto lit = [](const QString &sign, bool on) { return L::CL(sign, on ? "FFF" : "900"); };
    const DateTime now = DateTime::FromUnix(Machine::I().UtcNow()).ToLocal();
    // The blank is as wide as the colon, so that the line stands still.
    const QString clock = now.ToText("HH") + (now.Second() % 2 ? QChar(0x2008) : QChar(':')) + now.ToText("mm");
    QString performance;
    if (DeployManager::IsShowPerf())
        performance = L::F("{2}F={0} M={1} ", TextFormat::Number(frameTime > 0 ? 1 / frameTime : 0, "0.0"),
            TextFormat::Number(double(ReservedMemory() >> 10) / 1024, "0MB"),
            DeployManager::IsAutoTest() ? L::CL("AUTO ", "0FF") : "");
    // The numbers follow the arguments, not the screen, where performance {5} and the sign {4}
    // come first, then version, platform, clock and battery. Whoever adds an argument in between
    // has to renumber the pattern.
    return L::F("{5}{4} v{2}{1} {0} {3}", clock,
        lit(DeployManager::PlatformShortName(), UserData::IsEnablePlatformLogin()),
        L::CL(DeployManager::CurrentGameVersion(), "FFF"), TextFormat::Number(Machine::I().Battery() * 100) + "%",
        lit("§", DUVManager::S()->IsReady()), performance);
}

// ---- the problem report

static bool HasController()
{
    return SceneObject::FindActive<ControllerTitle>() || SceneObject::FindActive<ControllerTown>()
        || SceneObject::FindActive<ControllerMain>();
}

void LblClock::OnClickClock()
{
    // Comes before the check, so a tap ends the automatic test even where no dialog opens.
    DeployManager::SetIsAutoTest(false);
    if (!HasController()) return;
    ConfirmManager::OpenDialog(
        UserData::strBodyForDeviceInfo(), L::S("WORD_BTN_BUG_REPORT"), L::S("WORD_CANCEL"), [](bool report) {
            // The other button doesn't just close the dialog: it leads to the menu list. A yes is
            // followed by a second question before the report starts.
            if (!report) return AdminFuncService::OpenMenuList();
            AskFirst(L::S("TEXT_CONFIRM_USER_BUG_REPORT"), StartSendReport);
        });
}

void LblClock::StartSendReport() { AsyncManager::AddCoroutine(CreateReport()); }

// The picture is to show what the player saw, not the question about it.
Routine LblClock::CreateReport()
{
    // A local of the coroutine, so it lives through the wait below and goes when the routine ends.
    const PointerInput::Pause untouched;
    co_await Until{[] { return !ConfirmManager::IsLeaving(); }};
    WebHelper::PublishReport([] {
        LoadingManager::CloseLoading();
        InputTextConfirmManager::OpenIPFDialog(
            L::S("TEXT_CONFIRM_USER_BUG_REPORT"), L::S("WORD_DO_CONFIRM"), L::S("WORD_CANCEL"),
            [](bool send, const QString &memo) {
                // A cancel or an empty memo sends nothing and leaves Unsent as it was.
                if (send && !memo.isEmpty()) DoSendReport(memo);
            },
            Unsent);
    });
    // The callback above closes this cover, so it has to run later than this line, not within the
    // call of PublishReport.
    LoadingManager::OpenLoading("Creating report...");
}

void LblClock::DoSendReport(const QString &memo)
{
    LoadingManager::OpenLoading("Sending report...");
    // Kept before the sending starts, so that after a failure the next question opens with the
    // same memo; only success clears it.
    Unsent = memo;
    WebHelper::AttachCommonFilesForReport();  // also on the title, where a start that fails is reported
    WebHelper::SendReport(memo, [](bool sent) {
        LoadingManager::CloseLoading();
        if (!sent) return DeployManager::OpenErrorDialog("HDR-BGR-001", "", {});
        Unsent.clear();
        // Without a service the report stays in a folder, and the player is told its path instead
        // of a thank-you.
        if (ReportService::HasService()) TellByKey("TEXT_ALERT_BUG_REPORT_OK");
        else TellText(L::S("TEXT_ALERT_BUG_REPORT_KEPT", QDir::toNativeSeparators(ReportService::Folder())));
    });
}
