#include "CharaCreationManager.h"
#include "AskForName.h"
#include "ExDropdownManager.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "Masters.h"
#include "StoredContractData.h"
#include "StoredStateData.h"
#include "StoredUserData2.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WhileAlive.h"

// A preset is one text of these fields, joined by ";". The skin may be absent.
enum Field { Name, Food, Amulet, Consumable, StockedBonus, Skin };
constexpr int LongestName = 32;
constexpr auto AddNew = "AddNew";

static QStringList FieldsOf(const QString &preset)  // none for what is no preset
{
    const QStringList fields = preset.split(';');
    return fields.size() == Skin || fields.size() == Skin + 1 ? fields : QStringList();
}

static StringSet &Presets() { return UserData::ThisData()->AdvPreset; }

void CharaCreationManager::OnClickOpenAdvPreset()
{
    RowList<RowDataExDropdown> rows;
    for (const QString &preset : Presets()) {
        const QStringList fields = FieldsOf(preset);
        if (fields.isEmpty()) continue;
        auto &row = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
        row.Body = fields[Name] + '\n' + L::CLZ(L::S("TEXT_HELP_LONG_TOUCH_TO_DELETE"), "999", 12);
        row.FilterText = fields[Name];
        row.InnerKey = preset;
        row.OnLongTag = [this](const QString &key) { OnRemoveAdvPreset(key); };
    }
    auto &last = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
    last.BtnBody = L::S("WORD_BTN_CREATE_NEW_ADV_PRESET");
    last.InnerKey = AddNew;
    ExDropdownManager::OpenDialog(
        rows, [this](bool ok, const QString &key) { OnSelectAdvPresetRow(ok, key); }, false);
    ExDropdownManager::SetNum(
        L::F("{0} {1}/{2}", L::S("LB-Create-Presets"), Presets().size(), UserData::AdventurePresetMax()));
}

void CharaCreationManager::OnSelectAdvPresetRow(bool ok, const QString &key)
{
    if (!ok) ExDropdownManager::CloseDialog();
    else if (key == AddNew) OnClickAddNewAdvPreset();
    else OnSelectSpecificAdvPreset(key);
}

QString CharaCreationManager::AdvPresetText(const QString &name) const
{
    QStringList fields{name, CurrentFood ? CurrentFood->OpenKey : "", CurrentAmulet ? CurrentAmulet->ID : "",
        CurrentConsumable ? CurrentConsumable->ID : "",
        CurrentBonus ? L::C(CurrentBonus->ParamKey, ".", CurrentBonus->value) : ""};
    if (CurrentJobSkin) fields.append(CurrentJobSkin->ID);
    return fields.join(';');
}

void CharaCreationManager::OnClickAddNewAdvPreset()
{
    if (Presets().size() >= UserData::AdventurePresetMax())
        return ToastManager::AddBody(L::S("TEXT_ALERT_MAX_LIMIT_ADV_PRESET"));
    const auto save = WhileAlive(this, [this](bool ok, QString name) {
        if (!ok) return;
        name = TidiedName(name.remove(';'), LongestName);
        if (name.isEmpty()) return ToastManager::AddBody(L::S("LB-Create-PresetNeedsName"));
        ToastManager::AddBody(L::S("TEXT_ALERT_NEWLY_CREATED"));
        Presets().Gain(AdvPresetText(name));
        UserData::SaveData();
        ExDropdownManager::CloseDialog();
    });
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_PLACEHOLDER_CHARA_NAME"), L::S("WORD_OK"), L::S("WORD_CANCEL"), save, "");
}

template<class T> static T IfAmong(const QList<T> &selectable, const std::type_identity_t<T> &choice)
{
    return selectable.contains(choice) ? choice : nullptr;
}

static CharaCreationManager::Bonus StockOf(const QString &field)
{
    for (const auto &bonus : UserData::ThisData()->StockedBonus)
        if (bonus->ParamKey == field.section('.', 0, 0) && L::C(bonus->value) == field.section('.', -1)) return bonus;
    return nullptr;
}

void CharaCreationManager::OnSelectSpecificAdvPreset(const QString &preset)
{
    const QStringList fields = FieldsOf(preset);
    if (fields.isEmpty()) return;
    if (CurrentJob) {  // a corpse would pay for a consumable and never carry it
        CurrentFood = IfAmong(SelectableFoodList, UserData::FindContract(fields[Food]));
        CurrentAmulet = IfAmong(SelectableAmuletList, Masters::GetByID(fields[Amulet]));
        CurrentConsumable = IfAmong(SelectableConsumableList, Masters::GetByID(fields[Consumable]));
        Row skin = Masters::GetByID(fields.value(Skin));
        if (skin && skin->ParentID() == CurrentJob->ID) CurrentJobSkin = skin;
        SetJobVisual();
    }
    if (!fields[StockedBonus].isEmpty()) CurrentBonus = StockOf(fields[StockedBonus]);
    ShowChoices();
    ExDropdownManager::CloseDialog();
}

void CharaCreationManager::OnRemoveAdvPreset(const QString &preset)
{
    Ask(L::S("TEXT_CONFIRM_DELETE_ITEM", FieldsOf(preset).value(Name)), [this, preset] {
        ToastManager::AddBody(L::S("TEXT_ALERT_CHARA_DELETE_FINISH"));
        Presets().Lose(preset);
        UserData::SaveData();
        OnClickOpenAdvPreset();
    });
}
