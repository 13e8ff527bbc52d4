#include "SaveDataScene.h"
#include "UDL.h"

void SaveDataScene::OnStart()
{
    if (auto *loader = UDL::Instance(); loader && !UDL::IsLoadFinished()) loader->StartLoadFirst();
    if (!OnlyReads) emit started();
}
