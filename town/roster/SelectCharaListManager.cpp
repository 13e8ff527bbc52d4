#include "SelectCharaListManager.h"
#include "ControllerTown.h"
#include "GridNewSelectCharaRow.h"
#include "L.h"
#include "LoadingManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

static void AskToSendDown(const std::shared_ptr<StoredCharaData> &chara)
{
    const QString place =
        GridNewSelectCharaRow::NameOf(chara->ThisDungeon()) + " " + QString::number(chara->CurrentFloor);
    const char *key = GridNewSelectCharaRow::IsDead(*chara) ? "DC-Cfm-EndAdventure" : "DC-Cfm-StartAdventure";
    const QString question = L::S(key, chara->ByName, GridNewSelectCharaRow::NameOf(chara->ThisJob()),
        QString::number(GridNewSelectCharaRow::LevelOf(*chara)), place);
    AskFirst(question, [chara] {
        if (ControllerTown *town = ControllerTown::Instance()) town->OnClickSelectChara(chara);
    });
}

void SelectCharaListManager::SetListForSelect()
{
    RowList<SelectCharaRowData> rows;
    const auto add = [&](const std::shared_ptr<StoredCharaData> &chara, const std::function<void()> &OnTap) {
        const auto row = std::make_shared<SelectCharaRowData>();
        row->ThisChara = chara;
        row->OnTapEvent = [OnTap](bool, RowDataBase *) { OnTap(); };
        row->OnDelete = WhileAlive(this, [this] { SetListForSelect(); });
        rows.append(row);
    };
    for (const auto &chara : UserData::ThisData()->Charas) add(chara, [chara] { AskToSendDown(chara); });
    if (rows.size() < UserData::CHARA_NUM_MAX())
        add(nullptr, [] { ControllerTown::Visit(&ControllerTown::OnClickOpenCharaCreation); });
    SetData(rows);
}

void SelectCharaListManager::AfterSetData()
{
    GridPanelBase::AfterSetData();
    LoadingManager::CloseLoading();
}
