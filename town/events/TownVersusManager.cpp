#include "TownVersusManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"

QString TownVersusManager::ScoreKeyForVersus() { return DeployManager::Values.VersusScoreKey; }

void TownVersusManager::OnClickSwitchPermanentParameter()
{
    SceneObject::SetActive(Permanents, !SceneObject::IsActiveSelf(Permanents));
}

void TownVersusManager::OnClickCloseWindow() { ControllerTown::Instance()->OpenMenu(); }
