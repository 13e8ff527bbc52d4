#include "TownAdvLogManager.h"
#include "ControllerTown.h"
#include "UserData.h"

void TownAdvLogManager::OnEnable() { LblBody->SetText(UserData::GetAdventureLogs().join("\n\n")); }
void TownAdvLogManager::CloseWindow() { ControllerTown::Visit("OpenMenu"); }
