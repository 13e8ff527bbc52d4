#include "StateMark.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "SceneObject.h"
#include "StoredStateData.h"
#include "TextureManager.h"

void StateMark::SetState(const StoredStateData &state, bool ending)
{
    SceneObject::SetActive(Object(), true);
    const ExMasterData *effect = state.ThisEffect();
    if (ImgIcon && effect) TextureManager::SetSpriteImage(ImgIcon, effect->DispImage());
    if (LblTurns) LblTurns->SetText(L::CL(QString::number(state.CurrentLastTurn()), state.IsGood() ? "0FF" : "F00"));
    if (std::exchange(isEnding, ending) != ending) emit changed();
}
