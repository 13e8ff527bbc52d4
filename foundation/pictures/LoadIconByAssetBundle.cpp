#include "LoadIconByAssetBundle.h"
#include "TextureManager.h"

void LoadIconByAssetBundle::SetImage()
{
    TextureManager::SetSpriteImage(qobject_cast<Picture *>(Object()), "icon.IconAtlas." + key, TargetColor);
}
