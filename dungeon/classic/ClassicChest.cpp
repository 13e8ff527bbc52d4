#include "Analytics.h"
#include "AudioManager.h"
#include "ClassicEffects.h"
#include "EventEffects.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "UserData.h"

namespace Classic {

static Outcome ShowFind(const ExMasterData &find, const QString &title, const char *costKey, const QString &cost)
{
    StoredCharaData &chara = Chara();
    chara.RemoveRecentEvent();
    chara.InsertRecentEvent(Run::ROOM_TYPE_GAIN_ITEM);
    chara.RecentGainedItemTitle = title;
    chara.RecentGainedItemIcon = find.DispImage();
    chara.RecentGainedItemName = find.DispName();
    chara.RecentGainedItemCostHeader = L::S(costKey);
    chara.RecentGainedItemCostBody = cost;
    chara.RecentGainedItemBody = find.DispDesc();
    return {};
}

static Outcome Contract()
{
    const ExMasterData *contract = RequiredRow(Chara().PickupRandomNewRecipe(), "contract to find");
    EventEffects::GrantContract(*contract);
    return ShowFind(*contract, L::S("TEXT_GAINED_FOOD_BODY", contract->DispName()), "WORD_COST",
        L::S("WORD_NUMED_SOULSTONES", contract->Price()));
}

static Outcome Amulet()
{
    const ExMasterData &amulet = *RequiredRow(Chara().PickupRandomNewSkill(1, 4), "amulet to find");
    QString title = L::S("TEXT_GAINED_AMULET_BODY", amulet.DispName());
    if (!EventEffects::GrantAmulet(amulet)) title += L::S("TEXT_GAINED_SAME", amulet.SellPrice());
    return ShowFind(amulet, title, "WORD_COOLDOWN", L::S("WORD_NUMED_TURNS", amulet.Cooldown()));
}

static Outcome Soulstones(int base)
{
    if (base == 100) UserData::SetAppearRateStone100();
    if (base == 1000) UserData::SetAppearRateStone1000();  // by what was gained before this find
    const double amount = Chara().GainSoulstoneByThisChara(Chara().GainedStone(base));
    if (base == 1000 && amount > 0) UserData::AddAdventureLog({"SOULSTONES", TextFormat::Number(amount)});
    Analytics::CustomEvent("PickStone", {{"Amount", TextFormat::Number(amount)}});
    return Result{L::S("TEXT_EVENT_GAINED_SOULSTONES", amount), "WORD_IMAGE_GOLDS"};
}

static Outcome Treasure()
{
    const auto finds = [](int rate) { return N::Dice(0, 10'000) < rate; };
    if (finds(Masters::Values.DropFoodRate)) return Contract();
    if (finds(Masters::Values.DropStone10Rate)) return Soulstones(10);
    if (finds(UserData::StoneAppearRate100())) return Soulstones(100);
    if (finds(UserData::StoneAppearRate1000())) return Soulstones(1000);
    if (finds(Masters::Values.DropAmuletRate)) return Amulet();
    return Soulstones(1);
}

Outcome Chest()
{
    if (N::Dice() < Masters::Values.DungeonChestboxTreasureRate || Player().HasP("AvoidTrap")) return Treasure();
    if (N::Dice() < 80) {
        AudioManager::PlaySE("audio.bomb");
        Blast();
        return Result{L::S("TEXT_EVENT_CHEST_EXPLODE"), "WORD_IMAGE_EXPLODE"};
    }
    AudioManager::PlaySE("audio.killboss");
    Chara().AddLastEvent(Run::ROOM_TYPE_MIMIC_BATTLE);
    return Result{L::S("TEXT_EVENT_MIMIC"), "WORD_IMAGE_MIMIC"};
}

}
