/*
 * Collects panels by number and screen as each NumberedPanel wakes, and shows one by hiding them
 * all before it activates the one asked for.
 */
#include "PanelRotater.h"
#include "DebugHelper.h"
#include "FadeManager.h"
#include "SceneObject.h"
#include "WhileAlive.h"

void NumberedPanel::OnWake()
{
    if (Rotater->Panels.contains({Number, Screen})) qCritical("Two panels have the number %d.", Number);
    // The later of two equal panels replaces the earlier, which CloseAllPanels then no longer
    // hides.
    Rotater->Panels[{Number, Screen}] = Object();
}

QQuickItem *PanelRotater::Panel(int idx, int screen) const
{
    // Also null for a panel that was destroyed, as the map holds QPointers.
    QQuickItem *panel = Panels.value({idx, screen});
    if (!panel) qCritical("This scene has no panel %d.", idx);
    return panel;
}

void PanelRotater::OpenPanel(int idx, int screen)
{
    DebugHelper::L(QString("OpenPanel(%1)").arg(idx), "Panel Rotater in " + (Object() ? Object()->objectName() : ""));
    // Must come before CurrentIdx is set, because it resets it to -1.
    CloseAllPanels();
    SceneObject::SetActive(Panel(idx, screen), true);
    CurrentIdx = idx;
}

void PanelRotater::CloseAllPanels()
{
    for (const auto &panel : Panels) SceneObject::SetActive(panel, false);
    CurrentIdx = -1;
}

void PanelRotater::FadePanel(int idx)
{
    // Passes no screen, so it reaches only panels of screen 0.
    FadeManager::BlackFadeInOut(WhileAlive(this, [=, this] { OpenPanel(idx); }));
}
