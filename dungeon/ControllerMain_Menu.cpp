#include "ControllerMain.h"
#include "DialogManager.h"
#include "L.h"

void ControllerMain::OpenGlobalMenu()
{
    OpeningMenu = !CanOperate();
    if (!OpeningMenu) SceneObject::SetActive(GOMenu, true);
}

void ControllerMain::SwitchGlobalMenu() { SceneObject::IsActiveSelf(GOMenu) ? CloseGlobalMenu() : OpenGlobalMenu(); }
void ControllerMain::CloseGlobalMenu() { SceneObject::SetActive(GOMenu, false); }

static void Tell(const char *textKey) { DialogManager::OpenDialog(L::S(textKey), L::S("WORD_CLOSE")); }
void ControllerMain::OnClickAboutMissionEquip() { Tell("TEXT_HELP_MISSION_EQUIP"); }
void ControllerMain::OnClickAboutMissionSkill() { Tell("TEXT_HELP_MISSION_SKILL"); }
