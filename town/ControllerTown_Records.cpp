#include "CharaAnalyticsListManager.h"
#include "ControllerTown.h"
#include "DictListManager.h"

CharaAnalyticsListManager *ControllerTown::Statics() const { return OnPanel<CharaAnalyticsListManager>(STATISTICS); }

void ControllerTown::OnClickOpenAnalytics()
{
    FadeTo(STATISTICS, [this] { Statics()->SetList(); });
}

DictListManager *ControllerTown::ListDicts() const { return OnPanel<DictListManager>(ENCYCLOPEDIA); }

void ControllerTown::OpenAchive()
{
    FadeTo(ENCYCLOPEDIA, [this] { ListDicts()->OpenAchivements(); });
}
void ControllerTown::OnClickOpenSkillDict() { ListDicts()->OpenSkillDict(); }
void ControllerTown::OnClickOpenFoodDict() { ListDicts()->OpenFoodDict(); }
void ControllerTown::OnClickOpenEnemyDict() { ListDicts()->OpenEnemyDict(); }
void ControllerTown::OpenDictJobList() { ListDicts()->OpenJobDict(); }
void ControllerTown::OpenDictJobSkinList() { ListDicts()->OpenJobSkinDict(); }
void ControllerTown::OpenDictLegend() { ListDicts()->OpenLegendary(); }
