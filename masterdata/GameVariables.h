#pragma once
#include "Json.h"
#include <QStringList>

// The numbers by which designers tune the game, as the asset "NewestGameVariables" gives them; what it leaves out keeps
// the value below. Published as Masters::Values, never written while the game runs.
//
// "%" is a chance that holds when a draw 0..99 is below it. Min and Max are both included unless a line says otherwise.
struct GameVariables {
    // Saving and reminders
    int SaveSpanForWeb = 15;
    int SaveSpanForMobile = 1;
    int SaveSpanForWebStock = 300;
    int SaveSpanForWebStockWifi = 60;
    int NotifyForTownStep1 = 57600;  // reminders after so many seconds away
    int NotifyForTownStep2 = 259200;
    int NotifyForTownStep3 = 604800;
    int NotifyForTownStep4 = 1209600;
    int NotifyForTownStep5 = 2419200;
    int NotifyForBattleStep1 = 3600;
    int NotifyForBattleStep2 = 57600;
    int NotifyForBattleStep3 = 259200;
    int NotifyForBattleStep4 = 604800;
    int NotifyForBattleStep5 = 1209600;
    int NotifyForBattleStep6 = 2419200;

    // What corpses, rooms and chests hold
    int DefaultLuck = 30;
    int HardDefaultLuck = 25;
    int HellDefaultLuck = 20;
    int LooterParamNumMinLimit = 4;      // states on found items with "Looter" or in a mine
    int DungeonDropItemFromCorpse = 50;  // %
    int DungeonDropSkillFromCorpse = 30;
    int DungeonDropSkillFromCorpseWithFewSkill = 60;  // %, when there was no equipment
    int DungeonDropOtherJobFromCorpse = 15;
    int DungeonDropCampItemFromCorpse = 5;                 // %
    int DungeonDropCampItemFromCorpseWithNoCampItem = 15;  // %, with "Logistics"
    int DungeonRoamerRate = 5;                             // %, for another player's corpse, else for a wanderer
    int DungeonRoamerIncreasedRate = 15;                   // %, under the burden FSP00036
    int RoomStateConstAppearRate = 75;                     // % that a room takes the floor's own state
    int RoomStateRandomAppearRate = 10;                    // %
    int RoomStateHardRandomAppearRate = 75;                // %, at difficulties above 1
    int RoomStateInDeepFloorFrom = 11;                     // floor
    int RoomStateRandomAppearRateInDeep = 25;              // %
    int RoomStateDoorAppearRate = 10;
    int RoomStateTorchAppearRate = 10;
    int RoomStateStoneEffectValue = 5;
    int RoomStateGlyphAddBarrierValue = 20;
    int RoomStateLabEnemyModAmount = 2;
    int RoomStateLabDropFoDAmount = 100;
    int RoomStateMultipleRate = 15;               // % for one more state
    int SpecificFloorAppearSpreadCurse = 15;      // room of the floor with the burden
    int SpecificFloorAppearSpreadCurseAgain = 7;  // a second one, with "Challenger"
    int RoomScoreRateMaxLimit = 1000;             // %

    // Battles and bosses on the way
    int ScoreMaxForNormal = 9999999;
    int ScoreMaxForHard = 999999999;
    double ScoreMaxForHell = 9999999999;
    int DefaultEnemyAppearRate = 7500;     // of 10,000
    int ForceToBossRoomNum = 50;           // rooms of a floor after which the boss comes close
    int ForceToBossRoomFillBossRate = 75;  // %
    int ForceToBossRoomFillDoorRate = 75;  // %
    int DungeonChestboxTreasureRate = 80;  // %
    int TotalRoomNumInProgress = 6;        // rooms ahead; with fewer the floor is laid out again
    int NeedRunAwayCountSum = 15;          // in a vast room
    int NeedRunAwayCountSumEscFoot = 3;
    int NeedRunAwayTurnBase = 5;      // most turns before the escape
    int ClosedRoomAppearRate = 15;    // %
    int DungeonEnemySpecialRate = 1;  // %
    int DungeonEnemySpecialRateWithFragrance = 3;
    int RiskyEnemyAppearRate = 5;
    int RiskyEnemyAppearRateDif2 = 10;
    int RiskyEnemyAppearRateDif3 = 15;
    int RiskyEnemyAppearRateDeep = 8;
    int AllRoomSameStateRate = 2;  // %, drawn once for each step of rooms
    int SkillWholeRarityMax = 4;

    // Finds and perks
    int SkillModRandomPopRate = 8;             // %
    int SkillModRandomPopRateAdditional = 15;  // %, with "Trialanderror"
    int NaturalCorpseFloorNum = 8;             // corpses on a floor
    int NaturalCorpseFloorNumSmell = 12;       // with "Smelltracking"
    int NaturalEventFloorNum = 25;
    int NaturalEventFloorNumListener = 35;
    int RestRoomRateAddByCamp = 4;
    int CooldownAddOnNightmare = 15;  // turns, for each point of the dungeon value "Stun"
    int CooldownAddOnNightmareNum = 1;
    int CooldownAddOnHell = 15;
    int CooldownAddOnHellNum = 3;
    int DropFoodRate = 250;               // of 10,000 chests
    int DropAmuletRate = 250;             // of 10,000
    int DropStone10Rate = 2000;           // of 10,000
    int DropStone1000MultipleRate = 125;  // seconds without a large find, for each soulstone gained
    int CharaAdventureLogNumMax = 20;
    int ReviveGSCost = 100;  // golden shards
    int AbsolutepowerEnableRate = 15;
    int OriginalCaptureRate = 1;  // %
    int GrowthEnableRate = 20;
    int ItletsyouflyGainRate = 75;
    int InfinitechanceEnableRate = 15;
    int MoltingEnableRate = 15;
    int DazzlingEnableRate = 8;
    int AnimalizationEnableAmount = 10;
    int SoulDevourerEnableAmount = 16;
    QString DungeonEventSceneLabPartsMasterID = "ES000161";
    QString DungeonEventSceneRarePartsMasterID = "ES000181";  // follows conquerors and disasters
    QString JsonForDungeonTrapAvoider = "{}";                 // trap's ParamKey -> ParamKey that avoids it
    int DropSoulstonesMin = 1;                                // both ends included
    int DropSoulstonesMax = 25;
    int RoamerDropSoulstonesMin = 10;
    int RoamerDropSoulstonesMax = 50;

    // Prices during a run
    int PurchaseCostInDungeon = 25;  // soulstones
    int PurchaseCostInDungeonDiscount = 15;
    int ForgeCost = 5;
    int ForgeCostDiscount = 3;
    int RerollCost = 5;
    int RerollCostEnpowered = 100;
    int RerollCostDiscount = 3;

    // Weights of the classic room events
    int DungeonEventAppearRate_Heal = 1100;
    int DungeonEventAppearRate_Light = 1100;
    int DungeonEventAppearRate_Shortcut = 1100;
    int DungeonEventAppearRate_Vit = 1200;
    int DungeonEventAppearRate_Hide = 600;
    int DungeonEventAppearRate_Glyph = 600;
    int DungeonEventAppearRate_Map = 1200;
    int DungeonEventAppearRate_Voice = 1200;
    int DungeonEventAppearRate_Luck = 1200;
    int DungeonEventAppearRate_Forge = 1100;
    int DungeonEventAppearRate_Shield = 1100;
    int DungeonEventAppearRate_Armor = 1100;
    int DungeonEventAppearRate_Powerup = 1100;
    int DungeonEventAppearRate_LearnSkill = 800;
    int DungeonEventAppearRate_JobSaint = 400;
    int DungeonEventAppearRate_JobSaint_Re = 2500;
    int DungeonEventAppearRate_JobDragoon = 400;
    int DungeonEventAppearRate_JobDragoon_Re = 2500;
    int DungeonEventAppearRate_Speedup = 800;
    int DungeonEventAppearRate_Teleport = 600;
    int DungeonEventAppearRate_Glint = 800;
    int DungeonEventAppearRate_Rumamge = 800;
    int DungeonEventAppearRate_Coffin = 400;
    int DungeonEventAppearRate_Lithograph = 1600;
    int DungeonEventAppearRate_Rest = 1100;
    int DungeonEventAppearRate_Explode = 900;
    int DungeonEventAppearRate_Trap = 900;
    int DungeonEventAppearRate_Acid = 900;
    int DungeonEventAppearRate_Paralyze = 900;
    int DungeonEventAppearRate_Maze = 900;
    int DungeonEventAppearRate_Grate = 900;
    int DungeonEventAppearRate_Alarm = 900;
    int DungeonEventAppearRate_Seal = 900;
    int DungeonEventAppearRate_NoArmor = 900;
    int DungeonEventAppearRate_Slow = 900;
    int DungeonEventAppearRate_Bleed = 900;
    int DungeonEventAppearRate_Refine = 1100;
    int DungeonEventAppearRate_SkillMod = 1100;
    int DungeonEventAppearRate_LabParts = 100;
    int DungeonEventAppearRate_LabPartsRare = 0;
    int DungeonEventAppearRate_JobDarkelf = 400;
    int DungeonEventAppearRate_JobDarkelf_Re = 2500;
    int DungeonEventAppearRate_Chest = 2000;

    // Perks and burdens
    int GreedCanWorkRate = 2500;  // of 10,000
    int SmellWorkValue = 1500;
    int StealthWorkValue = -1500;
    int SpreadCurseSuddenDeathRate = 5;   // % for each level, FSP00040
    int SpreadCurseOppoAutoHealRate = 5;  // % a turn, FSP00056
    int SpreadCurseDeathSlowRate = 5;     // turns, FSP00058
    int SpreadCurseKillMeltRate = 8;      // %, FSP00028
    int SpreadCurseOnFloorSlowRate = 25;  // turns, FSP00035
    int SpreadAddNormalBattleWorkValue = 2500;

    // Floors and rooms of special encounters
    int ProphetBossAppearFloorStartMin = 25;
    int ProphetBossAppearFloorStartMax = 25;
    int ProphetBossAppearRoomMin = 1;
    int ProphetBossAppearRoomMax = 1;  // excluded; equal bounds give the lower one
    int LegendaryProofFloorMin = 1;
    int LegendaryProofFloorMax = 5;
    int LegendaryProofRoomMin = 1;
    int LegendaryProofRoomMax = 5;
    int LegendaryDropRateRestrict10F = 10;  // %
    int LegendaryDropRateRestrict25F = 25;  // %
    int LegendaryDropRateRestrict100F = 50;
    int SeasonBossAppearFloorStartMin = 6;
    int SeasonBossAppearFloorStartMax = 10;
    int SeasonBossAppearFloorAddMin = 4;
    int SeasonBossAppearFloorAddMax = 6;
    int SeasonBossAppearFloorAddMinOnFragrance = 1;
    int SeasonBossAppearFloorAddMaxOnFragrance = 3;
    int SeasonBossAppearRoomMin = 5;
    int SeasonBossAppearRoomMax = 15;
    int SeasonBossAppearRoomMinOnFragrance = 5;
    int SeasonBossAppearRoomMaxOnFragrance = 10;
    int SeasonGainScoreByBossMin = 50;
    int SeasonGainScoreByBossMax = 75;
    int SeasonGainScoreByNightmareBossMin = 100;
    int SeasonGainScoreByNightmareBossMax = 150;
    int SeasonGainScoreByChestMin = 5;
    int SeasonGainScoreByChestMax = 10;
    int SeasonGainScoreByNightmareChestMin = 10;
    int SeasonGainScoreByNightmareChestMax = 20;
    int SeasonGainScoreByBoss = 1;
    int SeasonGainScoreBy10FBoss = 10;
    int SeasonGainScoreBy25FBoss = 30;

    // Lab
    QList<int> RemodelCostForNum;          // by the lab parts already on the job
    QList<int> LabPartsDevelopCostForNum;  // by level
    int RemodelResetCost = 100;            // soulstones
    int UserLabPartsPossMax = 50;

    // Death fragments
    int GainFoDByNormalBoss = 1;  // death fragments by kind of battle, difficulty 1
    int GainFoDByConquest = 4;
    int GainFoDByDisaster = 10;
    int GainFoDBySeason = 10;
    int GainFoDByProphet = 5;
    int GainFoDByVersus = 5;
    int GainFoDByNormalBossNightmare = 3;  // difficulty 2
    int GainFoDByConquestNightmare = 10;
    int GainFoDByDisasterNightmare = 30;
    int GainFoDBySeasonNightmare = 30;
    int GainFoDByProphetNightmare = 15;
    int GainFoDByVersusNightmare = 10;
    int GainFoDByNormalBossHell = 3;  // difficulty 3
    int GainFoDByConquestHell = 10;
    int GainFoDByDisasterHell = 30;
    int GainFoDBySeasonHell = 30;
    int GainFoDByProphetHell = 15;
    int GainFoDByVersusHell = 15;
    int GainFoDByNormalBossDiff4 = 3;  // difficulties 4 and 5
    int GainFoDByConquestDiff4 = 10;
    int GainFoDByDisasterDiff4 = 30;
    int GainFoDBySeasonDiff4 = 30;
    int GainFoDByProphetDiff4 = 15;
    int GainFoDByVersusDiff4 = 15;
    int GainFoDByStateInconvenientTruthMin = 80;
    int GainFoDByStateInconvenientTruthMax = 120;  // excluded
    int GainFoDByDropFoD = 10;                     // for each step of difficulty

    // Boxes, rerolls, fights
    int PurchaseAmuletCost = 500;  // soulstones
    int PurchaseContractCost = 500;
    int RerollFreeNum = 1;  // without "Guest", with it, at its first and second level
    int RerollFreeNumGuest1 = 2;
    int RerollFreeNumGuest2 = 2;
    int RerollFreeNumGuest3 = 3;
    int RerollSumNum = 5;
    int RerollSumNumGuest1 = 7;
    int RerollSumNumGuest2 = 10;
    int RerollSumNumGuest3 = 12;
    int BattleLogMaxNum = 20;
    int ReactiveShieldOccurRate = 35;  // %
    int FirststrikeCooldDownRate = 25;
    int EnemyFirststrikeDefaultRate = 5;  // %
    QString BlankSkillID = "SK000100";
    QString BasicEscapeSkillID = "SK000155";  // offered after turn 50
    int SkillModRunAwayRate = 15;             // %
    int IgnoreConfuseRate = 5;
    int FairywingsLoseBarrierRate = 25;
    int EternalDarkTriggerRate = 25;
    int ToastMsgPopTurnForPause = 10;  // turns in a row
    int ToastMsgPopTurnForEscape = 25;
    QString ParamKeyForHighQuality1 = "HighQuality";
    QString ParamKeyForHighQuality2 = "Masterpiece";
    QString ParamKeyForHighQuality3 = "DemonForged";

    // The player's capacities
    int AdsReloadSec = 900;         // MINUTES until the next rewarded video
    int AdsRewardStones = 10;       // soulstones
    int BonusChestCost = 10;        // golden shards
    int PlayerCharaCapDefault = 3;  // Default: before purchases; Max, Cap, Limit: the most
    int PlayerCharaCapMax = 10;
    int PlayerLabPartsCapDefault = 50;
    int PlayerLabPartsCapMax = 1000;
    int PlayerBargainDefaultMin = 10;
    int PlayerBargainCap = 40;
    int PlayerBargainCapPerPurchase = 3;
    int PlayerLabSetMax = 10;
    int PlayerPurchaseHistoryMax = 20;

    // Rewards, shop, lists
    int NumRewardsSSHallOfFameMin = 1000;
    int NumRewardsSSHallOfFameMax = 5000;
    int NumRewardsFODHallOfFameMin = 1000;
    int NumRewardsFODHallOfFameMax = 3000;
    QList<int> PriceShopItem;             // by the number of states, one further for legendary items
    int RateDungeonShopAppear = 1;        // %
    int NeedSSDungeonShopAppear = 5000;   // soulstones that the player must own
    QStringList UseOlderDataRankingKeys;  // rankings whose entries are in the older form
    QStringList TipsLangKeys;

    // Jail, market, trade-in
    int JailMinPowerBase = 0;
    int JailMinToughBase = 0;
    int JailMaxPowerBase = 5;
    int JailMaxToughBase = 5;
    int JailTempSlotMax = 10;
    int JailTempSlotMaxLimit = 30;
    int JailSlotMin = 1;
    int JailSlotMax = 10;
    int JailInjuryMax = 100;       // sum of two corpses to be combined
    int JailCombineCostBase = 10;  // death fragments for each point of injury
    int JailLogMax = 50;
    int JailAddParamRate = 30;   // %
    int JailAddParamMaxNum = 2;  // states added before that chance
    int JailCanBecomeLabPartsInjuryLimit = 80;
    int JailConsumeMaterialForCopy = 1;
    QList<int> JailMarketBuyPrices;  // by the rarity of the job
    int AdventurePresetDefaultMax = 5;
    int AdventurePresetMaxLimit = 50;
    int CorpseMarketLineupDefaultMax = 5;
    int CorpseMarketLineupMaxLimit = 50;
    int TradeinCorpseLineupDefaultMax = 1;
    int TradeinCorpseLineupMaxLimit = 10;

    // Contracts, floor themes, unions
    int NewContractParamNumLimit = 5;  // states that merging stops at
    int NewContractPossNumLimitDefault = 200;
    int NewContractPossNumLimitMax = 500;
    int NewContractSellPriceForRare = 5;  // for a state without rarity
    int FloorThemeRankUpRate = 40;        // %, rolled again after each success
    int FloorThemeRank_Max = 3;
    int NumMaxSyndicateMembers = 50;
    int FloorNeededForCreateSyndicate = 25;
    int FloorNeededForJoinSyndicate = 10;
    QString LastUpdated;  // when the designers last changed it

    RECORD

    // The entry of a list of prices by a count that game data gives; beyond the end the last one. Without prices it is
    // more than anybody has.
    static int PriceAt(const QList<int> &prices, int index);

    QStringList ShortLists() const;  // lists with fewer entries than the game can ask for
    void _SetLastUpdated();          // for the designers' tools
};
