#include "ControllerTown.h"
#include "LoadingManager.h"

void ControllerTown::OnClickLab() { FadeTo(LAB); }
void ControllerTown::OnClickJail() { FadeTo(JAIL); }
void ControllerTown::OnClickContractRoom() { FadeTo(CONTRACTS); }
void ControllerTown::OnClickHuntScreen() { FadeTo(HUNT); }
void ControllerTown::OpenAdventureLog() { FadeTo(ADVENTURE_LOG); }

void ControllerTown::OnClickOpenUnion()
{
    LoadingManager::CloseLoading();
    FadeTo(UNION);
}
