#include "TownJailDetailScreen.h"
#include "Button.h"
#include "ControllerMain.h"
#include "Label.h"
#include "LblHeaderSoulstone.h"
#include "StoredCharaData.h"
#include "StoredJailData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

void TownJailDetailScreen::Open(const Corpse &corpse, bool isTemp, bool isPurchase)
{
    CurrentData = corpse;
    ThisIsTemp = isTemp;
    ThisIsPurchase = isPurchase;
    SetVisual();
    SceneObject::SetActive(Object(), true);
}

void TownJailDetailScreen::PreviewPrice(int fragments)
{
    UserData::FoD().SetTemp(-fragments);
    LblHeaderSoulstone::SetValues();
}

void TownJailDetailScreen::RefreshRoom()
{
    if (Parent) Parent->SetVisual();
}

// ---- drawing

void TownJailDetailScreen::SetVisual()
{
    LblName->SetText(CurrentData->ByName);
    TextureManager::SetImage(ImgChara, CurrentData->DispImage);
    ListParams();
    ListSkills();
    ThisIsPurchase ? SetVisualPurchase() : SetVisualJail();
}

static std::shared_ptr<RowParamData> Measure(const QString &name, const QString &description, const QString &value)
{
    const auto row = std::make_shared<RowParamData>();
    row->Name = name;
    row->Desc = description;
    row->Body = name + ": " + value;
    return row;
}

void TownJailDetailScreen::ListParams()
{
    const StoredJailData &corpse = *CurrentData;
    GridParams->SetRawList(corpse.Params, "",
        {Measure(L::S("NM-Jail-Power"), L::S("DC-Jail-Power"), L::C(corpse.Power)),
            Measure(L::S("NM-Jail-Tough"), L::S("DC-Jail-Tough"), L::C(corpse.Tough)),
            Measure(L::S("NM-Jail-Injury"), L::S("DC-Jail-Injury"), L::C(corpse.Injury, "%"))});
}

void TownJailDetailScreen::ListSkills()
{
    adventurer = CurrentData->MakeCharaData();
    Records<StoredUsingSkillData> skills = adventurer->CharaBattler->Skills;
    for (const auto &known : CurrentData->Skills) {
        if (known->ThisMaster()) continue;
        skills.append(std::make_shared<StoredUsingSkillData>());  // it has no row any more, and shows as its ID
        skills.last()->SkillID = known->ID;
        skills.last()->SetParent(adventurer->CharaBattler);
    }
    Skills->SetListCommon(skills, [](bool, RowDataBase *row) {
        const auto &skill = static_cast<UsableSkillRowData *>(row)->Skill;
        if (skill->ThisSkill()) TellText(skill->SkillDetailText(false));
    });
}

void TownJailDetailScreen::SetVisualJail()
{
    SceneObject::SetActive(BtnLock, !ThisIsTemp && !CurrentData->IsStar);
    SceneObject::SetActive(BtnUnlock, !ThisIsTemp && CurrentData->IsStar);
    SceneObject::SetActive(BtnCombine, !ThisIsTemp);
    SceneObject::SetActive(BtnIntoJail, ThisIsTemp);
    SceneObject::SetActive(BtnCopyJail, !ThisIsTemp);
    SceneObject::SetActive(BtnPurchase, false);
    SceneObject::SetActive(BtnSalvage, true);
}

void TownJailDetailScreen::SetVisualPurchase()
{
    for (QQuickItem *button : QList<QQuickItem *>{BtnLock, BtnUnlock, BtnCombine, BtnIntoJail, BtnCopyJail, BtnSalvage})
        SceneObject::SetActive(button, false);
    BtnPurchase->SetText(L::S("WORD_PURCHASE") + ": " + L::Amount(CurrentData->JailMarketPrice(), L::S("WORD_FOD")));
    SceneObject::SetActive(BtnPurchase, true);
}

void TownJailDetailScreen::CleanList()
{
    LblName->SetText("");
    GridParams->ClearList();
}

// ---- leaving

void TownJailDetailScreen::OnClickClose()
{
    CleanList();
    CurrentData.reset();
    SceneObject::SetActive(Object(), false);
    PreviewPrice(0);
    const QString list = std::exchange(LastOpened, "");
    if (list == "DetentionM") ControllerMain::Instance()->OnClickOpenDetention();
    if (!Parent) return;
    if (list == "Jail") Parent->OnClickJailList();
    if (list == "Detention") Parent->OnClickTempJail();
    if (list == "Salvage") Parent->OnClickOpenMarket();
}

// The profile outlives the scene.
void TownJailDetailScreen::OnDestroy()
{
    if (CurrentData && UserData::ThisData()) UserData::FoD().ResetTemp();
}
