#include "MainVersusManager.h"
#include "ControllerMain.h"
#include "ControllerTown.h"
#include "FadeManager.h"
#include "L.h"
#include "PlayedChara.h"
#include "Scenes.h"
#include "WebHelper.h"

static bool EnemyIsDead() { return Chara().CurrentEnemyBattler && Chara().CurrentEnemyBattler->IsDead(); }

bool MainVersusManager::VersusBattleWin() { return !Chara().CharaBattler->IsDead() && EnemyIsDead(); }
bool MainVersusManager::VersusBattleIsFinish() { return Chara().CharaBattler->IsDead() || EnemyIsDead(); }
QColor MainVersusManager::VersusBattleResultColor() { return VersusBattleWin() ? Qt::white : Qt::red; }

// Every opponent is a floor of its own.
QString MainVersusManager::Summary() { return L::S("LB-Versus-Summary", Chara().ByName, Chara().CurrentFloor - 1); }

void MainVersusManager::OnClickOpenLog() { ControllerMain::Instance()->OpenBattleLog(); }

void MainVersusManager::OnClickOpenComment()
{
    IPFComment->SetText(BodyComment);
    SceneObject::SetActive(GOComment, true);
}

void MainVersusManager::OnClickSetComment()
{
    SceneObject::SetActive(GOComment, false);
    BodyComment = IPFComment->Text();
}

void MainVersusManager::OnClickShareResult() { WebHelper::ShareIntentScreenshot(BodyShareText); }
void MainVersusManager::OnClickBack() { ControllerMain::Instance()->OpenGameOverView(); }

void MainVersusManager::DoReturnToTown()
{
    FadeManager::OpenFade(1, Qt::black, [] {
        ControllerTown::AutoOpenVersusHome = true;
        Scenes::I().Load("town", [] { FadeManager::CloseFade(1, Qt::black); });
    });
}
