#include "CharaCreationManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "ToastManager.h"
#include "UserData.h"

CharaCreationManager *ControllerTown::Creation() const { return OnPanel<CharaCreationManager>(CREATION); }

void ControllerTown::OnClickOpenCharaCreation()
{
    if (!DeployManager::IsAutoTest()) {  // the game that plays by itself never sells anything to make room
        if (UserData::HasFullLabParts()) return ToastManager::AddBody(L::S("TEXT_ALERT_MAKE_CHARA_LAB_PARTS_MAX"));
        if (UserData::HasTooManyContract()) return ToastManager::AddBody(L::S("DC-Alt-TooManyContract"));
    }
    LoadingManager::OpenLoading("", true);
    FadeTo(CREATION, [this] { Creation()->SetInit(); });
}
