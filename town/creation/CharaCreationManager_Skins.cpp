#include "CharaCreationManager.h"
#include "ConfirmManager.h"
#include "CreationChoice.h"
#include "DUVManager.h"
#include "ExDropdownManager.h"
#include "L.h"
#include "Label.h"
#include "LblHeaderSoulstone.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "S.h"
#include "StoredJailData.h"
#include "StoredUserData2.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WhileAlive.h"

// A corpse keeps its looks and takes nothing along.
void CharaCreationManager::SetJobSkinList()
{
    CurrentJobSkin = CurrentJob ? UserData::EquipedUseSkin(CurrentJob) : nullptr;
    FoodRow->SetOffered(CurrentJob && !UserData::ThisData()->Contracts.isEmpty());
    AmulRow->SetOffered(CurrentJob && !UserData::GainedAmulet().isEmpty());
    ConsRow->SetOffered(CurrentJob);
    SetJobVisual();
}

void CharaCreationManager::SetJobVisual()
{
    TextureManager::SetImage(ImgJob, GetCurrentJobVisual());
    LblSkin->SetText(GetCurrentJobName());
}

void CharaCreationManager::SetDefaultJobSkin()
{
    CurrentJobSkin = nullptr;
    SetJobVisual();
}

QString CharaCreationManager::GetCurrentJobVisual() const
{
    Row look = CurrentJobSkin ? CurrentJobSkin : CurrentJob;
    return look ? look->DispImage() : CurrentJail ? CurrentJail->DispImage : "";
}

QString CharaCreationManager::GetCurrentJobName() const
{
    Row look = CurrentJobSkin ? CurrentJobSkin : CurrentJob;
    return look ? look->DispName() : CurrentJail ? CurrentJail->ByName : "";
}

static std::shared_ptr<RowDataExDropdown> LookRow(const ExMasterData &look, const QString &key)
{
    auto row = std::make_shared<RowDataExDropdown>();
    row->InnerKey = key;
    row->Body = look.DispName();
    row->ImageName = look.DispImage();
    if (!key.isEmpty() && !UserData::HasSkin(key)) row->Body += L::CL(S::F(" -{0}GS", look.PriceAmount()), "F00");
    return row;
}

void CharaCreationManager::OnSelectJobSkin()
{
    if (!CurrentJob) return ToastManager::AddBody(L::S("TEXT_ALERT_NO_JOBSKIN"));
    const MasterRows skins = MasterQuery::GetSkinList(CurrentJob);
    RowList<RowDataExDropdown> rows{LookRow(*CurrentJob, "")};
    for (Row skin : skins) rows.append(LookRow(*skin, skin->ID));
    ExDropdownManager::OpenDialog(rows, [this](bool chosen, const QString &key) {
        if (!chosen) return;
        CurrentJobSkin = Masters::GetByID(key);
        SetJobVisual();
        if (CurrentJobSkin && !UserData::HasSkin(CurrentJobSkin)) OfferSkin(CurrentJobSkin);
    });
    ExDropdownManager::SetNum(
        L::S("LB-Create-SelectSkin", int(skins.size())) + '\n' + L::CLZ(L::S("LB-Skin-Legend"), "A98", 14));
}

void CharaCreationManager::OfferSkin(Row skin)
{
    const auto answer = WhileAlive(this, [this, skin](bool buy) {
        if (buy && BuySkin(skin)) SetJobSkinList();
        else SetDefaultJobSkin();
    });
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_BUY_JOB_SKIN", skin->NewPriceBody(1)), L::S("WORD_OK"),
        L::S("WORD_CANCEL"), answer, skin->DispImage());
}

bool CharaCreationManager::BuySkin(Row skin)
{
    if (UserData::HasSkin(skin)) return true;
    const char *refusal = !UserData::GoldenShard().Enough(skin->PriceAmount()) ? "TEXT_NOT_ENOUGH_SHARDS"
                        : !UserData::HasJob(skin->ParentID())                  ? "TEXT_ALERT_BUY_JOB_BEFORE_SKIN"
                                                                               : nullptr;
    ToastManager::AddBody(L::S(refusal ? refusal : "TEXT_ALERT_BUY_SHOPITEM"));
    if (refusal) return false;
    UserData::UseGoldenShard(skin->PriceAmount(), "BuySkin");
    UserData::GainNewSkin(skin);
    UserData::SetUseSkin(skin);
    UserData::SaveData();
    LblHeaderSoulstone::SetValues();
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(
        S::F("{0}.BuySkin.{1}", user, S::R(8)), user, "BuySkin", S::F("ID={0}", skin->ID), DUVService::SecondYear(1));
    return true;
}
