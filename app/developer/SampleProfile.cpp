/*
 * Makes up for a skipped title: prepares language, tables and profile, and on request an
 * adventurer facing an enemy. UserData::PreparedForSave is the shared mark that this has been
 * done.
 */
#include "SampleProfile.h"
#include "AssetBundleManager.h"
#include "LangManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RequiredRow.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

void SampleProfile::Prepare()
{
    if (UserData::PreparedForSave) return;
    LangManager().InitLang();
    if (Masters *tables = Masters::Instance(); !tables->MasterPrepared) tables->Init({});
    AssetBundleManager::Instance()->BundlesPrepared = true;
    UserData::AfterLoadOrInit();
    UserData::PreparedForSave = true;
}

void SampleProfile::BeginRun()
{
    const auto chara = std::make_shared<StoredCharaData>();
    chara->Init(Run::GetRandomDefaultName(), RequiredRow(MasterQuery::GetRandomJob(), "job")->ID, "", "", "");
    UserData::AddNewChara(chara);
    // The adventurer becomes the current one before its enemy is chosen and the battle set up.
    Run::CurrentChara = chara;
    chara->SetCurrentEnemyBattlerNormal(RequiredRow(chara->CurrentEnemyNormal(), "enemy"));
    chara->AfterSetEnemyBattleInit();
    chara->InsertRecentEvent(Run::ROOM_TYPE_BATTLE);
}

void SampleProfile::OnWake()
{
    // Asked before Prepare, which sets the mark itself; afterwards a ready profile couldn't be
    // told from one made here, and would receive the gifts too.
    if (UserData::PreparedForSave) return;
    Prepare();
    if (UserData::FreeVal("PlaySec") > 0) return;  // somebody's own
    if (DeathFragments > 0) UserData::GainFoD(DeathFragments);
    if (Soulstones > 0) UserData::GainSoulstone(Soulstones);
}
