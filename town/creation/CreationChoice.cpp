#include "CreationChoice.h"
#include "Label.h"
#include "Picture.h"
#include "TextureManager.h"

void CreationChoice::Show(const QString &text, const QString &icon)
{
    LblBody->SetText(text);
    SceneObject::SetActive(ImgIcon, !icon.isEmpty());
    if (!icon.isEmpty()) TextureManager::SetSpriteImage(ImgIcon, icon);
}

void CreationChoice::SetOffered(bool offered) { SceneObject::SetActive(Object(), offered); }
