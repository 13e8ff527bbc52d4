#include "BattlerPanel.h"
#include "L.h"
#include "MasterQuery.h"
#include "N.h"
#include "NodeStep.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// What reaches beyond the two fighters: the player's currencies, the run, the pictures.

namespace {

void Miss(StoredBattlerData *fighter)
{
    BattleScreen::PlaySE("audio.avoid");
    if (fighter) fighter->PopWord("WORD_BATTLE_POP_MISS");
}

// ---- paying; who can't pay gets nothing further out of the skill

void Pay(NodeStep &step, bool (*enough)(double), void (*use)(double, const QString &), const char *wordKey)
{
    if (step.User.IsEnemy) return;
    const double price = step.Amount(step.User);
    if (!UserData::ThisData() || !enough(price)) return step.Later.clear();
    BattleScreen::PlaySE("audio.gold");
    use(price, "Payment");
    if (step.User.HasVisual())
        step.User.AddPopupVisual(L::CL(L::Amount("-" + TextFormat::Number(price), L::S(wordKey)), "F00"));
}

void PaySS(NodeStep &step) { Pay(step, &UserData::EnoughSoulstone, &UserData::UseSoulstone, "WORD_SOULSTONE"); }
void PayFoD(NodeStep &step)
{
    Pay(
        step, [](double price) { return UserData::FoD().Enough(price); }, &UserData::UseFoD, "WORD_FOD");
}

// ---- earning

// Vow of Poverty
bool HasEarned(const StoredBattlerData &fighter) { return fighter.HasP("Earned") || fighter.HasP("EFJ00054"); }

void GainStones(int amount)
{
    if (!Run::CurrentChara || !UserData::ThisData()) return;
    Run::CurrentChara->GainSoulstoneByThisChara(Run::CurrentChara->GainedStone(amount));
}

void GainSoulstone(NodeStep &step)
{
    if (step.User.IsEnemy) return;
    if (HasEarned(step.User)) return Miss(&step.User);
    BattleScreen::PlaySE("audio.gold");
    GainStones(N::Dice(10, 26));
}

void GainSeason(NodeStep &step)
{
    if (HasEarned(step.User)) return Miss(&step.User);
    BattleScreen::PlaySE("audio.gold");
    const int amount = N::Dice(10, 26);
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season) return GainStones(amount);
    if (!Run::CurrentChara || !UserData::ThisData()) return;
    const int points = Run::CurrentChara->GainedStone(amount);
    if (step.User.HasVisual()) step.User.AddPopupVisual(L::F("<color=#09F>+{0}EP</color>", points));
    UserData::GainSeasonPoint(season, points, "BySkill");
    UserData::OnHeaderChange.Invoke();
}

// One enemy in four pays, each only once.
void Merchant(NodeStep &step)
{
    if (step.User.IsEnemy || !step.Opponent || !Run::CurrentChara) return;
    StoredBattlerData &target = *step.Opponent;
    if (HasEarned(step.User) || target.HasP("Merchant") || N::Dice() > 24) return Miss(&target);
    target.Panel().PushImage();
    BattleScreen::PlaySE("audio.gold");
    GainStones(N::Range(1, N::Dice(1, Run::CurrentChara->CurrentFloor + 1), 25));
    target.AddFoodParam("Merchant", 1);  // for the rest of the fight
}

// ---- the rooms ahead

void CallDisaster(NodeStep &step)
{
    if (step.User.IsEnemy || !Run::CurrentChara) return;
    const auto &rooms = Run::CurrentChara->ProgressRooms;
    if (const int ahead = N::Dice(2, 7); ahead < rooms.size()) {
        rooms[ahead]->RoomTypes.clear();
        rooms[ahead]->ClearEvents();
        rooms[ahead]->AddEvent(Run::ROOM_TYPE_DISASTER, 0);
    }
    BattleScreen::PlaySE("audio.buff");
    step.User.PopWord("WORD_BATTLE_SUMMONED");
}

void HiddenWay(NodeStep &step)
{
    if (!Run::CurrentChara) return;
    for (const auto &room : std::as_const(Run::CurrentChara->ProgressRooms)) {
        room->RoomTypes.clear();
        room->NewRoomEvents.removeIf([](const auto &event) {
            return event->RoomType == Run::ROOM_TYPE_BATTLE || event->RoomType == Run::ROOM_TYPE_RISKY;
        });
    }
    BattleScreen::PlaySE("audio.avoid");
    step.User.PopWord("WORD_BATTLE_NO_SOUND");
}

void Reforge(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    const int slot = N::Dice(0, 3);
    if (slot >= user.Equips.size() || !Run::CurrentChara) return;
    user.Equips[slot] = Run::CurrentChara->CreateRefinedEquip(slot);
    user.SetEquipParamList();
}

// ---- the user's picture

void Morph(NodeStep &step, const QString &image, const char *wordKey)
{
    step.User.DispImage = image;
    if (step.User.HasVisual()) step.User.Panel().AddPopup(L::S(wordKey), "Image-MorphOppo");
    step.User.SetVisualInstantly();
}

}

// clang-format off
const NodeCases RunNodes{
    {"PaySS", PaySS},
    {"PayFoD", PayFoD},
    {"GainSoulstone", GainSoulstone},
    {"GainSeason", GainSeason},
    {"Merchant", Merchant},
    {"CallDisaster", CallDisaster},
    {"HiddenWay", HiddenWay},
    {"Reforge", Reforge},
    {"MorphOppo", [](NodeStep &step) { if (step.Opponent) Morph(step, step.Opponent->DispImage, "Name-MorphOppo"); }},
    {"MorphRand", [](NodeStep &step) { if (step.Opponent) Morph(step, MasterQuery::GetRandomJobImage(), "NM-MorphRandom"); }},
};
// clang-format on
