/*
 * Paces the look at the clock by real time and lets the first bad reading end the checks for good.
 */
#include "ServerTimeMonitor.h"
#include "DialogManager.h"
#include "FadeManager.h"
#include "Frame.h"
#include "L.h"
#include "Machine.h"
#include "ServerTimeManager.h"

void ServerTimeMonitor::OnUpdate()
{
    if (Frame::I().RealTime() < nextCheck) return;
    nextCheck = Frame::I().RealTime() + 1;
    CheckServerTime();
}

void ServerTimeMonitor::CheckServerTime()
{
    if (FoundInvalid || !ServerTimeManager::IsInvalidTime()) return;
    // Set before the dialog opens, so that later checks don't open another.
    FoundInvalid = true;
    DialogManager::OpenDialog(L::S("DC-Err-InvalidServerTime"), L::S("WORD_OK"),
        [] { FadeManager::OpenFade(1, Qt::black, [] { Machine::I().Quit(0); }); });
}
