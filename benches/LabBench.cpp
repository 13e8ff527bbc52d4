#include "Bench.h"
#include "ControllerTown.h"
#include "ExDD2.h"
#include "LongestFrame.h"
#include "Masters.h"
#include "SampleProfile.h"
#include "Scenes.h"
#include "StoredUserData2.h"
#include "TownNewLabManager.h"
#include "UserData.h"

namespace {

double FullStorage()
{
    Stage::I().Open({.Headless = true});
    SampleProfile::Prepare();
    Scenes::I().Load("town");
    Stage::I().Step(120);
    const MasterRows kinds = Masters::GetAll("lab");
    auto &parts = UserData::ThisData()->PossLabParts;
    for (int i = 0; parts.size() < 1000; ++i)
        parts.append(StoredLabPartsData::Made(*kinds[i * 7 % kinds.size()]->StateFromThis()));
    UserData::SetFreeValue("Lab2Tutorial", 1);
    ControllerTown::Visit(&ControllerTown::OnClickLab);
    Stage::I().Step(60);
    auto *lab = SceneObject::FindActive<TownNewLabManager>();

    const double longest = LongestFrame(24, [&](int frame) {
        if (frame == 0) lab->OnClickOpenPossParts();
        else if (frame == 4 || frame == 8 || frame == 12) ExDD2::Instance()->OnClickSort();
        else if (frame == 16) ExDD2::Instance()->GMOQuickFilter->SetText("s");
        else if (frame == 20) ExDD2::Close();
    });
    Stage::I().Close();
    UserData::PreparedForSave = false;
    return longest;
}

}  // namespace

BENCH_ROW("lab: longest frame while a storage of 1,000 parts opens, sorts and filters, to a frame", 3, FullStorage)
