#include "SampleRun.h"
#include "MasterQuery.h"
#include "Run.h"
#include "SampleProfile.h"
#include "StoredCharaData.h"
#include "UserData.h"

void SampleRun::OnWake()
{
    if (Run::CurrentChara) return;
    SampleProfile::Prepare();
    Begin();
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
