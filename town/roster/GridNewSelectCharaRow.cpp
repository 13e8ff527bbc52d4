#include "GridNewSelectCharaRow.h"
#include "AsyncManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "L.h"
#include "LoadingManager.h"
#include "S.h"
#include "SceneObject.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"

QString GridNewSelectCharaRow::NameOf(const ExMasterData *row) { return row ? row->DispName() : "?"; }

int GridNewSelectCharaRow::LevelOf(const StoredCharaData &chara)
{
    return chara.CharaBattler ? chara.CharaBattler->Level() : 0;
}

bool GridNewSelectCharaRow::IsDead(const StoredCharaData &chara)
{
    return !chara.CharaBattler || chara.CharaBattler->IsDead();
}

static QString StateOf(const StoredCharaData &chara)
{
    if (GridNewSelectCharaRow::IsDead(chara)) return "Dead";
    if (chara.ThisScoreVersion == DeployManager::Values.VersusScoreKey) return L::CL("Versus", "F0F");
    return chara.ThisScoreVersion == DeployManager::Values.ScoreKey ? "" : L::CL("Old", "0BB");
}

void GridNewSelectCharaRow::SetVisual()
{
    const StoredCharaData *chara = ThisData ? ThisData->ThisChara.get() : nullptr;
    SceneObject::SetActive(GMOSelect, chara);
    SceneObject::SetActive(GMOAdd, !chara);
    if (!chara) return;
    ImgJob->SetBody(chara->DispImage);
    LblName->SetBody(chara->ByName);
    LblState->SetBody(StateOf(*chara));
    LblJobDungeon->SetBody(S::F("{0} Lv{1}\n{2} {3}F", NameOf(chara->ThisJob()), LevelOf(*chara),
        NameOf(chara->ThisDungeon()), chara->CurrentFloor));
    emit drawn();
}

static void Delete(const std::shared_ptr<SelectCharaRowData> &row)
{
    LoadingManager::OpenLoading("");
    UserData::DeleteChara(row->ThisChara);
    UserData::SaveDataImmediately([row](bool) {
        LoadingManager::CloseLoading();
        ToastManager::AddBody(L::S("TEXT_ALERT_CHARA_DELETE_FINISH"));
        AsyncManager::AddAction(row->OnDelete);
    });
}

void GridNewSelectCharaRow::OnClickDelete()
{
    if (!ThisData || !ThisData->ThisChara) return;
    AskFirst(L::S("TEXT_CONFIRM_CHARA_DELETE_DIRECT", ThisData->ThisChara->ByName),
        L::CL(L::S("WORD_DO_CONFIRM"), "F00"), [row = ThisData] { Delete(row); });
    ConfirmManager::AvoidFinger();
}
