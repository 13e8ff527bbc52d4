#pragma once
#include "DeployManager.h"
#include <QDebug>
#include <exception>

// Runs a step that changes the profile, which can't be trusted after a failure: it is logged, shown with the step's
// code, reported, and the game closes.
inline void ClosingStep(const char *code, const std::function<void()> &step)
{
    try {
        step();
    } catch (const std::exception &failure) {
        qWarning().noquote() << failure.what();
        DeployManager::OpenErrorDialogClosingApp(code, QString::fromUtf8(failure.what()), true);
    }
}
