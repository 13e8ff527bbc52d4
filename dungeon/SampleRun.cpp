#include "SampleRun.h"
#include "AssetBundleManager.h"
#include "LangManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "UserData.h"

void SampleRun::OnWake()
{
    if (Run::CurrentChara) return;
    PrepareContent();
    Begin();
}

void SampleRun::PrepareContent()
{
    if (LangManager *texts = LangManager::Instance()) texts->InitLang();
    Masters *tables = Masters::Instance();
    if (!tables->MasterPrepared) tables->Init({});
    AssetBundleManager::Instance()->BundlesPrepared = true;
    if (!UserData::ThisData()) UserData::SetThisData(std::make_shared<StoredUserData2>());
    UserData::AfterLoadOrInit();
}

void SampleRun::Begin()
{
    const auto chara = std::make_shared<StoredCharaData>();
    chara->Init(Run::GetRandomDefaultName(), MasterQuery::GetRandomJob()->ID, "", "", "");
    UserData::AddNewChara(chara);
    Run::CurrentChara = chara;
    chara->SetCurrentEnemyBattlerNormal(chara->CurrentEnemyNormal());
    chara->AfterSetEnemyBattleInit();
    chara->InsertRecentEvent(Run::ROOM_TYPE_BATTLE);
}
