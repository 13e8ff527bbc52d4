#include "AudioManager.h"
#include "BattlerPanel.h"
#include "ExMasterData.h"
#include "StoredBattlerData.h"
#include "UserData.h"

void BattleScreen::PlaySE(const QString &key)
{
    if (shown) AudioManager::PlaySE(key);
}

QString StoredBattlerData::BGM() const
{
    const ExMasterData *enemy = ThisEnemy();
    return enemy ? enemy->BGM() : QString("audio.battle");
}

void StoredBattlerData::PlayBattleBGM() const
{
    const QString music = BGM();
    if (!UserData::HasStrKey(music == "audio.battle" ? "NoUseBattleBGM" : "NoUseBossBGM")) AudioManager::PlayBGM(music);
}
