#include "ControllerTownUnion.h"
#include "BMQ.h"
#include "BMS.h"
#include "ControllerTown.h"
#include "ExDropdownManager.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "SceneObject.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"
#include "WhileAlive.h"

static constexpr auto AboutKey = "About";

void ControllerTownUnion::OnEnable()
{
    SetVisual();
    LookAgain();
}

void ControllerTownUnion::SetVisual()
{
    ImgIconUnion->SetColor(Qt::transparent);
    if (const m_union *mine = UserData::PreparedForSave ? UserData::GetCurrentUnionMaster() : nullptr) {
        LblNameUnion->SetText(BMS::DispName(mine));
        LblDescUnion->SetText(BMS::DispDesc(mine));
        TextureManager::SetSpriteImage(ImgIconUnion, mine->Image);
    }
    SetVisualSyndicate();
}

void ControllerTownUnion::SetVisualSyndicate()
{
    SceneObject::SetActive(GMOSyndicateIn, Syndicate.IsSyndicateActive());
    SceneObject::SetActive(GMOSyndicateOut, !Syndicate.IsSyndicateActive());
    SyndicateInfo->SetVisual();
}

void ControllerTownUnion::OnClickClose() { ControllerTown::Instance()->CloseAnyMenu(); }

void ControllerTownUnion::OnClickUnion()
{
    RowList<RowDataExDropdown> rows;
    for (const m_union *each : BMQ::GetAllUnions()) {
        const auto row = std::make_shared<RowDataExDropdown>();
        row->Body = BMS::DispName(each);
        row->IconName = each->Image;
        row->HelpBody = BMS::DispDesc(each);
        row->InnerKey = each->ID;
        rows.append(row);
    }
    const auto about = std::make_shared<RowDataExDropdown>();
    about->BtnBody = L::S("WD-Btn-AboutUnion");
    about->InnerKey = AboutKey;
    rows.append(about);
    ExDropdownManager::OpenDialog(
        rows, [this](bool ok, const QString &key) { OnSelectAction(ok, key); }, false);
    ExDropdownManager::SetNum(L::S("LB-Town-Union"));
}

void ControllerTownUnion::OnSelectAction(bool ok, const QString &key)
{
    if (!ok) return ExDropdownManager::CloseDialog();
    if (key.isEmpty()) return;
    if (key == AboutKey) return TellText(L::S("DC-AboutUnion") + '\n' + L::CL(L::S("DC-AboutUnion2"), "F0F"));
    const m_union *chosen = BMS::Get<m_union>(key);
    if (!chosen) return;
    if (chosen->Order == UserData::GetUnionNo()) return TellByKey("DC-Err-SameUnion");
    if (!UserData::CanChangeUnion()) return TellByKey("DC-Err-CantChangeUnionTime");
    AskFirst(L::S("DC-Cfm-ChangeUnion", BMS::DispName(chosen)) + '\n' + L::CL(L::S("DC-Cfm-ChangeUnion2"), "F33"),
        WhileAlive(this, [this, chosen] { ChangeUnion(chosen); }));
}

void ControllerTownUnion::ChangeUnion(const m_union *chosen)
{
    ExDropdownManager::CloseDialog();
    LoadingManager::OpenLoading("", true);
    UserData::SetChangeUnion(chosen, WhileAlive(this, [this](bool) {
        LoadingManager::CloseLoading();
        ControllerTown::Instance()->SetUnion();
        SetVisual();
        LblHeaderSoulstone::SetValues();
        UserData::SaveServerAll();
        TellByKey("DC-Alt-Changed");
    }));
}
