/*
 * Closes a battle that was not won, by escape or by defeat. Both work on Run::CurrentChara and
 * leave their result in the current room: escape clears its events, defeat takes the recent one
 * away and puts the defeat event in. An exception during defeat goes to Run::GetErrorOnBattleFunc
 * with the phase reached.
 */
#include "BattlerPanel.h"
#include "ExMasterData.h"
#include "L.h"
#include "N.h"
#include "PP.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "BattleSettlement.h"
#include "UserData.h"

// ---- escape: costs a tenth of the score, and whatever the room still held

float BattleSettlement::RunawayBattleScreen()
{
    StoredCharaData &chara = *Run::CurrentChara;
    StoredBattlerData &hero = *chara.CharaBattler;
    PP::Del(Run::PLAYER_PREFS_KEY_IN_BATTLE + chara.OpenKey);
    UserData::FinishedTutorial(3);
    if (hero.HasP("DelayDamage")) hero.RemoveTempParam("DelayDamage");
    hero.RemoveTempParam("Runaway");
    chara.CurrentRoom->ClearEvents();
    // Withdrawal heals and keeps the score whole. Otherwise 200 becomes 180, and a negative score
    // is lifted to 0.
    if (hero.HasP("Withdrawal")) hero.HealHP(hero.MaxHP());
    else chara.CurrentScore = std::max(N::Round(chara.CurrentScore * 0.9f), 0.f);
    UserData::OnHeaderChange.Invoke();
    return 1;
}

// ---- defeat

static void LogDefeat(StoredCharaData &chara, const StoredBattlerData &hero, const StoredBattlerData &foe)
{
    // Slain wins over petrified when both keys are set. The kind also completes the text key
    // below, so a new one needs its own TEXT_BODY_ADV_LOG_ entry.
    const char *kind = hero.FreeKeys.Has(Run::BATTLER_SLAIN_DEAD)   ? "SLAIN"
                     : hero.FreeKeys.Has(Run::BATTLER_PETRIFY_DEAD) ? "PETRIFY"
                                                                    : "DEATH2";
    const ExMasterData *job = chara.ThisJob(), *dungeon = chara.ThisDungeon();
    chara.AddCharaLog(1, foe.EnemyID, 0);
    UserData::AddAdventureLog({kind, job ? job->ID : "", chara.ByName,
        foe.EnemyID.isEmpty() ? foe.ByName : foe.EnemyID,  // another adventurer has no row
        QString::number(chara.CurrentFloor), dungeon ? dungeon->ID : ""});
    chara.AddAdventureLog(L::S(QString("TEXT_BODY_ADV_LOG_") + kind, job ? job->DispName() : "", chara.ByName,
        foe.ByName, chara.CurrentFloor, dungeon ? dungeon->DispName() : ""));
}

void BattleSettlement::DefeatAtBattle()
{
    if (!Run::CurrentChara) return;
    StoredCharaData &chara = *Run::CurrentChara;
    // May be null: sound and log are then skipped, but the defeat event is still inserted.
    const Fighter hero = chara.CharaBattler;
    QString phase;
    try {
        if (hero && !hero->KilledSound.isEmpty() && !UserData::HasStrKey(UserData::KEY_SAVE_FLG_P_KILLED_SE_OFF))
            BattleScreen::PlaySE(hero->KilledSound);
        phase = "Logging";
        if (hero && chara.CurrentEnemyBattler) LogDefeat(chara, *hero, *chara.CurrentEnemyBattler);
        phase = "Set Events";
        chara.RemoveRecentEvent();
        chara.InsertRecentEvent(Run::ROOM_TYPE_DEFEAT);
    } catch (const std::exception &failure) {
        Run::GetErrorOnBattleFunc(failure, phase);
    }
}
