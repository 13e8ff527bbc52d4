#include "PanelRotater.h"
#include "DebugHelper.h"
#include "FadeManager.h"
#include "SceneObject.h"

void PanelRotater::OpenPanel(int idx)
{
    DebugHelper::L(QString("OpenPanel(%1)").arg(idx), "Panel Rotater in " + (Object() ? Object()->objectName() : ""));
    CloseAllPanels();
    SceneObject::SetActive(Panels.value(idx), true);
    CurrentIdx = idx;
}

void PanelRotater::CloseAllPanels()
{
    for (const auto &panel : Panels) SceneObject::SetActive(panel, false);
    CurrentIdx = -1;
}

void PanelRotater::FadePanel(int idx)
{
    FadeManager::BlackFadeInOut([=, rotater = QPointer(this)] {
        if (rotater) rotater->OpenPanel(idx);
    });
}
