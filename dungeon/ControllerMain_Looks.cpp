#include "ControllerMain.h"
#include "ExDropdownManager.h"
#include "JailLists.h"
#include "L.h"
#include "TownMissionManager.h"
#include "Masters.h"
#include "N.h"
#include "StoredCharaData.h"
#include "TownJailDetailScreen.h"

using Row = std::shared_ptr<RowDataExDropdown>;

static Row NewRow(const QString &body, const QString &key = "")
{
    const auto row = std::make_shared<RowDataExDropdown>();
    row->Body = row->FilterText = body;
    row->InnerKey = key;
    return row;
}

void ControllerMain::OpenMissionList()
{
    CloseGlobalMenu();
    TownMissionManager::SetListForDailyAll();
}

void ControllerMain::OpenCharaSubMissionList()
{
    CloseGlobalMenu();
    TownMissionManager::SetListForCharaSubMissions();
}

// A hit that did nothing reads as on its popup.
static QString Told(const QString &body)
{
    return QString(body).replace(L::CL("-0", "F00"), L::CL(L::S("LB-Battle-Blocked"), "9AC"));
}

void ControllerMain::OpenBattleLog()
{
    CloseGlobalMenu();
    if (!CurrentChara) return;
    RowList<RowDataExDropdown> rows;
    for (const auto &entry : std::as_const(CurrentChara->BattleLogList))
        rows.append(NewRow(entry->IsBlank ? "" : L::F("{0} {1}\n", entry->Title, Told(entry->Body))));
    ExDropdownManager::SetNum(L::S("LB-Battle-Log"));
    ExDropdownManager::OpenDialog(
        rows,
        [](bool chosen, const QString &) {
            if (!chosen) ExDropdownManager::CloseDialog();
        },
        false);
}

void ControllerMain::OnClickSkillIcon(bool tapped, RowDataBase *row)
{
    if (tapped) static_cast<UsableSkillRowData *>(row)->Explain();
}

// ---- the holding cell

void ControllerMain::OnClickOpenDetention()
{
    CloseGlobalMenu();
    JailLists::OpenDetention([](const UserData::Corpse &corpse) {
        TownJailDetailScreen::LastOpened = "DetentionM";
        if (auto *detail = corpse ? TownJailDetailScreen::Instance() : nullptr) detail->OpenDialog(corpse, true);
    });
}

// ---- a fighter's current states

static Row RowOfMod(const ExMasterData &mod, const StoredBattlerData &enemy)
{
    QString name = L::F(mod.DispName(), QString(""));
    if (name.startsWith(", ")) name.remove(0, 2);  // it follows the enemy's
    const Row row = NewRow(name, mod.ID);
    row->Body = L::CL(name, "F0F");
    if (mod.HP() > 0 && mod.HP() != 100) row->HelpBody += L::C("HP", N::PlusMinus(mod.HP() - 100), "% ");
    const double power = enemy.FoodVal("Enpowered");
    if (mod.ParamBase() > 0 && power > 0) row->HelpBody += L::C(L::S("WORD_POWER"), "+", power, "% ");
    for (const auto &state : mod.MiscStateIn()) row->HelpBody += state->VisualStateName() + " ";
    return row;
}

static Row RowOfState(const StoredBattlerData &fighter, const StoredStateData &state)
{
    const Row row = NewRow(state.VisualStateNameWithTurn(), state.EffectID);
    if (const ExMasterData *effect = state.ThisEffect()) row->IconName = effect->DispImage();
    row->HelpBody = state.StateDetail();
    if (fighter.IsOverAtNextAct(state))
        row->HelpBody +=
            "\n"
            + L::CL(L::S(fighter.IsEnemy ? "TEXT_ENEMY_STATE_OVER_AT_NEXT_ACT" : "TEXT_STATE_OVER_AT_NEXT_ACT"), "999");
    return row;
}

void ControllerMain::DoParamEasyView(const StoredBattlerData *fighter)
{
    if (!fighter) return;
    RowList<RowDataExDropdown> rows;
    if (const ExMasterData *mod = fighter->IsEnemy && fighter->EnemyMod ? fighter->EnemyMod->ThisMaster() : nullptr)
        rows.append(RowOfMod(*mod, *fighter));
    for (const StateRecord &state : fighter->TempParamList) rows.append(RowOfState(*fighter, *state));
    ExDropdownManager::SetNum(L::F("{0}: {1}", L::S("LB-Run-States"), fighter->TempParamList.size()));
    ExDropdownManager::OpenDialog(rows, {});
}

void ControllerMain::OnClickParamEasyViewForP()
{
    if (CanOperate() && CurrentChara) DoParamEasyView(CurrentChara->CharaBattler.get());
}

void ControllerMain::OnClickParamEasyViewForE()
{
    if (CanOperate() && CurrentChara) DoParamEasyView(CurrentChara->CurrentEnemyBattler.get());
}
