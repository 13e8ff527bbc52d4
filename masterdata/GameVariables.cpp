/*
 * Lists the fields of GameVariables for its record description and holds the two helpers that deal
 * with price lists of unexpected length. The lists have no values of their own in the struct, so
 * they stay empty until data fills them. PriceAt makes a lookup in such a list work for whatever
 * index comes, and ShortLists tells beforehand which lists would make it fall back. Neither helper
 * changes the values, so both can be called at any time after loading.
 */
#include "GameVariables.h"
#include <algorithm>

// Names the members by their exact spelling in the struct, odd ones such as RerollCostEnpowered
// and DungeonEventAppearRate_Rumamge included, so a member renamed there must be renamed here as
// well. The groups follow the sections of the struct, which makes it easy to compare the two when
// a field is added. The types are mixed: most are int, with texts and lists between them.
// ScoreMaxForHell is a double because its 9,999,999,999 is beyond the largest int, 2,147,483,647,
// while the 999,999,999 of ScoreMaxForHard still fits.
DESCRIBE(GameVariables,
    FIELDS(SaveSpanForWeb, SaveSpanForMobile, SaveSpanForWebStock, SaveSpanForWebStockWifi, NotifyForTownStep1,
        NotifyForTownStep2, NotifyForTownStep3, NotifyForTownStep4, NotifyForTownStep5, NotifyForBattleStep1,
        NotifyForBattleStep2, NotifyForBattleStep3, NotifyForBattleStep4, NotifyForBattleStep5, NotifyForBattleStep6),
    FIELDS(DefaultLuck, HardDefaultLuck, HellDefaultLuck, LooterParamNumMinLimit, DungeonDropItemFromCorpse,
        DungeonDropSkillFromCorpse, DungeonDropSkillFromCorpseWithFewSkill, DungeonDropOtherJobFromCorpse,
        DungeonDropCampItemFromCorpse, DungeonDropCampItemFromCorpseWithNoCampItem, DungeonRoamerRate,
        DungeonRoamerIncreasedRate, RoomStateConstAppearRate, RoomStateRandomAppearRate, RoomStateHardRandomAppearRate,
        RoomStateInDeepFloorFrom, RoomStateRandomAppearRateInDeep, RoomStateDoorAppearRate, RoomStateTorchAppearRate,
        RoomStateStoneEffectValue, RoomStateGlyphAddBarrierValue, RoomStateLabEnemyModAmount, RoomStateLabDropFoDAmount,
        RoomStateMultipleRate, SpecificFloorAppearSpreadCurse, SpecificFloorAppearSpreadCurseAgain,
        RoomScoreRateMaxLimit),
    FIELDS(ScoreMaxForNormal, ScoreMaxForHard, ScoreMaxForHell, DefaultEnemyAppearRate, ForceToBossRoomNum,
        ForceToBossRoomFillBossRate, ForceToBossRoomFillDoorRate, DungeonChestboxTreasureRate, TotalRoomNumInProgress,
        NeedRunAwayCountSum, NeedRunAwayCountSumEscFoot, NeedRunAwayTurnBase, ClosedRoomAppearRate,
        DungeonEnemySpecialRate, DungeonEnemySpecialRateWithFragrance, RiskyEnemyAppearRate, RiskyEnemyAppearRateDif2,
        RiskyEnemyAppearRateDif3, RiskyEnemyAppearRateDeep, AllRoomSameStateRate, SkillWholeRarityMax),
    FIELDS(SkillModRandomPopRate, SkillModRandomPopRateAdditional, NaturalCorpseFloorNum, NaturalCorpseFloorNumSmell,
        NaturalEventFloorNum, NaturalEventFloorNumListener, RestRoomRateAddByCamp, CooldownAddOnNightmare,
        CooldownAddOnNightmareNum, CooldownAddOnHell, CooldownAddOnHellNum, DropFoodRate, DropAmuletRate,
        DropStone10Rate, DropStone1000MultipleRate, CharaAdventureLogNumMax, ReviveGSCost, AbsolutepowerEnableRate,
        OriginalCaptureRate, GrowthEnableRate, ItletsyouflyGainRate, InfinitechanceEnableRate, MoltingEnableRate,
        DazzlingEnableRate, AnimalizationEnableAmount, SoulDevourerEnableAmount, DungeonEventSceneLabPartsMasterID,
        DungeonEventSceneRarePartsMasterID, JsonForDungeonTrapAvoider, DropSoulstonesMin, DropSoulstonesMax,
        RoamerDropSoulstonesMin, RoamerDropSoulstonesMax),
    FIELDS(PurchaseCostInDungeon, PurchaseCostInDungeonDiscount, ForgeCost, ForgeCostDiscount, RerollCost,
        RerollCostEnpowered, RerollCostDiscount),
    FIELDS(DungeonEventAppearRate_Heal, DungeonEventAppearRate_Light, DungeonEventAppearRate_Shortcut,
        DungeonEventAppearRate_Vit, DungeonEventAppearRate_Hide, DungeonEventAppearRate_Glyph,
        DungeonEventAppearRate_Map, DungeonEventAppearRate_Voice, DungeonEventAppearRate_Luck,
        DungeonEventAppearRate_Forge, DungeonEventAppearRate_Shield, DungeonEventAppearRate_Armor,
        DungeonEventAppearRate_Powerup, DungeonEventAppearRate_LearnSkill, DungeonEventAppearRate_JobSaint,
        DungeonEventAppearRate_JobSaint_Re, DungeonEventAppearRate_JobDragoon, DungeonEventAppearRate_JobDragoon_Re,
        DungeonEventAppearRate_Speedup, DungeonEventAppearRate_Teleport, DungeonEventAppearRate_Glint,
        DungeonEventAppearRate_Rumamge, DungeonEventAppearRate_Coffin, DungeonEventAppearRate_Lithograph,
        DungeonEventAppearRate_Rest, DungeonEventAppearRate_Explode, DungeonEventAppearRate_Trap,
        DungeonEventAppearRate_Acid, DungeonEventAppearRate_Paralyze, DungeonEventAppearRate_Maze,
        DungeonEventAppearRate_Grate, DungeonEventAppearRate_Alarm, DungeonEventAppearRate_Seal,
        DungeonEventAppearRate_NoArmor, DungeonEventAppearRate_Slow, DungeonEventAppearRate_Bleed,
        DungeonEventAppearRate_Refine, DungeonEventAppearRate_SkillMod, DungeonEventAppearRate_LabParts,
        DungeonEventAppearRate_LabPartsRare, DungeonEventAppearRate_JobDarkelf, DungeonEventAppearRate_JobDarkelf_Re,
        DungeonEventAppearRate_Chest),
    FIELDS(GreedCanWorkRate, SmellWorkValue, StealthWorkValue, SpreadCurseSuddenDeathRate, SpreadCurseOppoAutoHealRate,
        SpreadCurseDeathSlowRate, SpreadCurseKillMeltRate, SpreadCurseOnFloorSlowRate, SpreadAddNormalBattleWorkValue),
    FIELDS(ProphetBossAppearFloorStartMin, ProphetBossAppearFloorStartMax, ProphetBossAppearRoomMin,
        ProphetBossAppearRoomMax, LegendaryProofFloorMin, LegendaryProofFloorMax, LegendaryProofRoomMin,
        LegendaryProofRoomMax, LegendaryDropRateRestrict10F, LegendaryDropRateRestrict25F,
        LegendaryDropRateRestrict100F, SeasonBossAppearFloorStartMin, SeasonBossAppearFloorStartMax,
        SeasonBossAppearFloorAddMin, SeasonBossAppearFloorAddMax, SeasonBossAppearFloorAddMinOnFragrance,
        SeasonBossAppearFloorAddMaxOnFragrance, SeasonBossAppearRoomMin, SeasonBossAppearRoomMax,
        SeasonBossAppearRoomMinOnFragrance, SeasonBossAppearRoomMaxOnFragrance, SeasonGainScoreByBossMin,
        SeasonGainScoreByBossMax, SeasonGainScoreByNightmareBossMin, SeasonGainScoreByNightmareBossMax,
        SeasonGainScoreByChestMin, SeasonGainScoreByChestMax, SeasonGainScoreByNightmareChestMin,
        SeasonGainScoreByNightmareChestMax, SeasonGainScoreByBoss, SeasonGainScoreBy10FBoss, SeasonGainScoreBy25FBoss),
    FIELDS(RemodelCostForNum, LabPartsDevelopCostForNum, RemodelResetCost, UserLabPartsPossMax),
    FIELDS(GainFoDByNormalBoss, GainFoDByConquest, GainFoDByDisaster, GainFoDBySeason, GainFoDByProphet,
        GainFoDByVersus, GainFoDByNormalBossNightmare, GainFoDByConquestNightmare, GainFoDByDisasterNightmare,
        GainFoDBySeasonNightmare, GainFoDByProphetNightmare, GainFoDByVersusNightmare, GainFoDByNormalBossHell,
        GainFoDByConquestHell, GainFoDByDisasterHell, GainFoDBySeasonHell, GainFoDByProphetHell, GainFoDByVersusHell,
        GainFoDByNormalBossDiff4, GainFoDByConquestDiff4, GainFoDByDisasterDiff4, GainFoDBySeasonDiff4,
        GainFoDByProphetDiff4, GainFoDByVersusDiff4, GainFoDByStateInconvenientTruthMin,
        GainFoDByStateInconvenientTruthMax, GainFoDByDropFoD),
    FIELDS(PurchaseAmuletCost, PurchaseContractCost, RerollFreeNum, RerollFreeNumGuest1, RerollFreeNumGuest2,
        RerollFreeNumGuest3, RerollSumNum, RerollSumNumGuest1, RerollSumNumGuest2, RerollSumNumGuest3, BattleLogMaxNum,
        ReactiveShieldOccurRate, FirststrikeCooldDownRate, EnemyFirststrikeDefaultRate, BlankSkillID,
        BasicEscapeSkillID, SkillModRunAwayRate, IgnoreConfuseRate, FairywingsLoseBarrierRate, EternalDarkTriggerRate,
        ToastMsgPopTurnForPause, ToastMsgPopTurnForEscape, ParamKeyForHighQuality1, ParamKeyForHighQuality2,
        ParamKeyForHighQuality3),
    FIELDS(AdsReloadSec, AdsRewardStones, BonusChestCost, PlayerCharaCapDefault, PlayerCharaCapMax,
        PlayerLabPartsCapDefault, PlayerLabPartsCapMax, PlayerBargainDefaultMin, PlayerBargainCap,
        PlayerBargainCapPerPurchase, PlayerLabSetMax, PlayerPurchaseHistoryMax),
    FIELDS(NumRewardsSSHallOfFameMin, NumRewardsSSHallOfFameMax, NumRewardsFODHallOfFameMin, NumRewardsFODHallOfFameMax,
        PriceShopItem, RateDungeonShopAppear, NeedSSDungeonShopAppear, UseOlderDataRankingKeys, TipsLangKeys),
    FIELDS(JailMinPowerBase, JailMinToughBase, JailMaxPowerBase, JailMaxToughBase, JailTempSlotMax,
        JailTempSlotMaxLimit, JailSlotMin, JailSlotMax, JailInjuryMax, JailCombineCostBase, JailLogMax,
        JailAddParamRate, JailAddParamMaxNum, JailCanBecomeLabPartsInjuryLimit, JailConsumeMaterialForCopy,
        JailMarketBuyPrices, AdventurePresetDefaultMax, AdventurePresetMaxLimit, CorpseMarketLineupDefaultMax,
        CorpseMarketLineupMaxLimit, TradeinCorpseLineupDefaultMax, TradeinCorpseLineupMaxLimit),
    FIELDS(NewContractParamNumLimit, NewContractPossNumLimitDefault, NewContractPossNumLimitMax,
        NewContractSellPriceForRare, FloorThemeRankUpRate, FloorThemeRank_Max, NumMaxSyndicateMembers,
        FloorNeededForCreateSyndicate, FloorNeededForJoinSyndicate, LastUpdated))

int GameVariables::PriceAt(const QList<int> &prices, int index)
{
    // The empty list must be tested first: without entries the upper bound would be -1, below the
    // lower one, which std::clamp doesn't allow, and there would be nothing to read. With prices
    // 10, 20, 30 an index of 1 gives 20, an index of 7 is held at 2 and gives 30, and -1 is held
    // at 0 and gives 10. The result for an empty list is the largest int, so compare it with what
    // the player owns before any sum: adding even 1 to it overflows.
    return prices.isEmpty() ? std::numeric_limits<int>::max()
                            : prices[std::clamp<int>(index, 0, int(prices.size()) - 1)];
}

// Goes by the number of entries alone and doesn't look at the prices themselves. It neither throws
// nor fills anything up; what to do about a short list is left to the caller. An empty result
// means that all five tests passed, and a GameVariables with nothing loaded returns all five
// names. UseOlderDataRankingKeys is a list too but is not tested, so it may be empty without being
// named here.
QStringList GameVariables::ShortLists() const
{
    QStringList names;
    // Twelve entries cover the indexes 0 to 11. With only 11 of them PriceAt would answer index 11
    // with the price at index 10, so the dearest items would quietly cost too little. Longer lists
    // pass.
    if (PriceShopItem.size() < 12) names.append("PriceShopItem");
    // Indexes 0 to 5, one for each rarity of a job; a rarity past the end would get the last
    // price.
    if (JailMarketBuyPrices.size() < 6) names.append("JailMarketBuyPrices");
    // The index is the number of parts already on the job, so six entries serve the counts 0 to 5.
    // A job without parts uses the first entry.
    if (RemodelCostForNum.size() < 6) names.append("RemodelCostForNum");
    // Indexes 0 to 4. If the game gains a level, this number has to grow with it, or a list that
    // is too short goes unreported.
    if (LabPartsDevelopCostForNum.size() < 5) names.append("LabPartsDevelopCostForNum");
    // These are texts, which PriceAt can't serve, so there is no fallback for an empty list. A
    // single key is enough to pass.
    if (TipsLangKeys.isEmpty()) names.append("TipsLangKeys");
    return names;
}
