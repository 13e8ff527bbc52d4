/*
 * Grants things to the account or to the running adventurer, chosen from lists of master data.
 * OfferRows shows the rows and turns the picked ID back into its row; OfferGrants adds toast, save
 * and closing for account grants, while OfferStates asks for an amount before applying an effect.
 * The account grants call SaveData themselves. The changes to the adventurer don't, so they reach
 * storage only when something else saves.
 */
#include "AdminFuncService.h"
#include "ExDropdownManager.h"
#include "ExMasterData.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PlayedChara.h"
#include "StoredLabPartsData.h"
#include "StoredRoomData.h"
#include "StoredUsingSkillData.h"
#include "ToastManager.h"
#include "UserData.h"

// The ID is the key of each choice, and the pick is resolved through Masters::GetByID and
// dereferenced, so the rows given must be ones that can be found there by ID. The filter text
// equals the visible body, which lets a search match either the ID or the name.
void AdminFuncService::OfferRows(const QString &title, const Rows &rows, const RowAction &OnPick)
{
    RowList<RowDataExDropdown> choices;
    for (const ExMasterData *row : rows) {
        choices.append(Choice(row->ID, row->ID + ' ' + row->DispName()));
        choices.last()->FilterText = choices.last()->Body;
    }
    Offer(title, choices, [OnPick](const QString &id) { OnPick(*Masters::GetByID(id)); });
}

// ---- to the account

void AdminFuncService::DoAchieveAdd()
{
    RowList<RowDataExDropdown> choices;
    for (const char *name : {"CLEAR_RANK2", "CLEAR_RANK3", "CLEAR_RANK4", "CLEAR100F", "CORPSES", "EVENTS", "ITEMS",
             "KILL_OVERLOAD", "KILL_PROPHET", "ROAMER", "SCORE100", "SCORE1000", "SKILLS", "SLAIN"}) {
        // ITEMS, for example, becomes KEY_PLATFORM_ACHIVE_ITEMS. That is a text key: the text
        // found under it is shown in small type below, and it is also what is sent to the
        // platform, not the key itself.
        const QString key = QString("KEY_PLATFORM_ACHIVE_%1").arg(name);
        choices.append(Choice(key, L::F("{0}\n{1}", L::CL(key, "FB0"), L::CLZ(L::S(key), "999", 11))));
    }
    Offer("Add Achievement", choices, [](const QString &key) {
        UserData::SendPlatformAchivement(L::S(key), 1000, [](bool) { ToastManager::AddBody("実績を登録しました。"); });
    });
}

// One amount goes to all five currencies. Saving waits until the last is added, so a single save
// covers them, and the header is told to refresh because its figures have changed.
void AdminFuncService::DoListCurr()
{
    AskAmount("金額を入力", [](double amount, const QString &typed) {
        UserData::GainSoulstone(amount, "Tester");
        UserData::GainFoD(amount, "Tester");
        UserData::GainDriedLeaf(amount, "Tester");
        UserData::GainGoldShard(amount, "Tester");
        UserData::GainDarkStudy(amount, "Tester");
        UserData::SaveData();
        ToastManager::AddBody("通貨を入手しました！ +" + typed);
        LblHeaderSoulstone::SetValues();
        ExDropdownManager::CloseDialog();
    });
}

// Grant answers what the toast calls it.
void AdminFuncService::OfferGrants(
    const QString &title, const Rows &rows, const std::function<QString(const ExMasterData &)> &Grant)
{
    OfferRows(title, rows, [Grant](const ExMasterData &row) {
        // Grant does its work while this text is being put together, so the account has already
        // changed when SaveData runs. Moving the save above this line would leave the grant out of
        // it.
        ToastManager::AddBody("入手しました！ " + Grant(row));
        UserData::SaveData();
        ExDropdownManager::CloseDialog();
    });
}

void AdminFuncService::DoListUJob()
{
    OfferGrants("Debug Account Job", Masters::GetAllWithTag("job", "Ranking"), [](const ExMasterData &job) {
        UserData::AddNewJob(job.ID);
        return job.ID;
    });
}

void AdminFuncService::DoListUAmulet()
{
    OfferGrants("Debug Account Amulet", MasterQuery::GetSkillForAmuletList(), [](const ExMasterData &amulet) {
        UserData::AddNewAmulet(amulet.ID, true);
        return amulet.ID;
    });
}

void AdminFuncService::DoListUFood()
{
    OfferGrants("Debug Account Contract", Masters::GetAll("food"), [](const ExMasterData &food) {
        UserData::AddNewFood(food.ID, true);
        return food.ID;
    });
}

void AdminFuncService::DoListULab()
{
    // Makes the part from the picked row: its parameter key, its default value and the effect with
    // the same key. When no effect has that key, EffectID keeps its initial value. The name for
    // the toast is asked from the part once these fields are set.
    OfferGrants("Debug Account Lab Parts", Masters::GetAll("lab"), [](const ExMasterData &lab) {
        const auto part = std::make_shared<StoredLabPartsData>();
        part->ParamKey = lab.ParamKey();
        if (const ExMasterData *effect = MasterQuery::GetParamByKey(lab.ParamKey())) part->EffectID = effect->ID;
        part->value = lab.DefaultValue();
        UserData::AddNewLabParts(part);
        return part->VisualStateName();
    });
}

// ---- to the running adventurer

void AdminFuncService::OfferStates(
    const QString &title, const QString &lasting, const std::function<void(const QString &, double)> &Apply)
{
    // Runs after OfferStates has returned, and the amount arrives later still, so key, Apply and
    // lasting are captured by copy; references would dangle by then.
    OfferRows(title, Masters::GetAll("effect"), [=](const ExMasterData &effect) {
        const QString key = effect.ParamKey();
        AskAmount(key + " 付与数量を入力", [=](double amount, const QString &) {
            // The run may have ended while the list or the amount dialog was open.
            if (!Run::CurrentChara) return;
            Apply(key, amount);
            ToastManager::AddBody(L::F("付与しました！ +{0} {1}({2})", amount, key, lasting));
        });
    });
}

void AdminFuncService::DoListCState()
{
    // The "10T" shown in the toast describes the 10 passed to AddNewParam below; change both
    // together.
    OfferStates("Debug Character Temp state", "10T",
        [](const QString &key, double amount) { Player().AddNewParam(key, amount, 10); });
}

void AdminFuncService::DoListCFood()
{
    OfferStates("Debug Character Permanent state", "permanent",
        [](const QString &key, double amount) { Player().AddFoodParam(key, amount); });
}

void AdminFuncService::DoListCSkill()
{
    OfferRows("Debug Skill", Masters::GetAll("skill"), [](const ExMasterData &row) {
        // The new skill replaces the first one, so there must be a slot to overwrite; with an
        // empty list nothing happens.
        if (!Run::CurrentChara || Player().Skills.isEmpty()) return;
        const auto skill = std::make_shared<StoredUsingSkillData>();
        skill->Init(Player(), row.ID);
        Player().Skills.first() = skill;
        ToastManager::AddBody("付与しました！ " + row.ID);
    });
}

void AdminFuncService::DoListRoamer()
{
    // The menu finds this action only while there is a running adventurer, so Chara() can be used
    // without a further check. Each room loses the events it had before the corpse is added,
    // leaving the corpse as its only event.
    for (const auto &room : Chara().ProgressRooms) {
        room->ClearEvents();
        room->AddEvent(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE, 0);
    }
    ToastManager::AddBody("さまようむくろを全設置しました！");
}
