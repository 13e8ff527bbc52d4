/*
 * Makes the choices of a run in place of a person: which door, which skill, what to wear, what to
 * answer and where to put a new skill. RunPlayer rolls dice for each of them, and SensiblePlayer
 * overrides them all by scoring the options and taking the best. Its scores are rough numbers that
 * mean something just in comparison with others from the same function. Skills are scored through
 * Of, which sums up their effects, and doors through Way and Pull. Neither player keeps any state,
 * so one object can serve many runs.
 */
#pragma once
#include "EventSceneActionData.h"
#include "ExMasterData.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"
#include <cmath>

// Who plays a run: the rooms it goes to, the skills it uses, what it takes. This one leaves all of it to chance.
class RunPlayer {
public:
    using HeldSkill = StoredBattlerData::HeldSkill;
    using Equip = std::shared_ptr<StoredEquipData>;
    using Answer = QList<EventSceneActionData>;  // of an event scene

    virtual ~RunPlayer() = default;
    // The upper end of the dice is not included, so the result is always a valid index. The list
    // must not be empty, here as in Skill.
    virtual int Room(const StoredCharaData &, const QList<int> &open) { return open[N::Dice(0, int(open.size()))]; }
    virtual HeldSkill Skill(const StoredBattlerData &, const Records<StoredUsingSkillData> &ready)
    {
        return ready[N::Dice(0, int(ready.size()))];
    }
    virtual bool Takes(const StoredEquipData &, const StoredEquipData &) { return N::Dice() < 50; }
    virtual bool SaysYes(const StoredBattlerData &, const Answer &, const Answer &) { return N::Dice() < 50; }
    // The place for a skill that was found: of one that it replaces, the next free one, or -1 to leave it.
    virtual int Place(const StoredBattlerData &hero, const StoredUsingSkillData &)
    {
        // With two skills this gives -1 to 2, where 2 is the next free place. With five it gives
        // -1 to 4, so a full hand can only replace or decline.
        return N::Dice(-1, std::min(int(hero.Skills.size()) + 1, 5));
    }
};

// Somebody who reads what the screen says: heals in need, else strikes as hard as it can, goes round fights when
// wounded, looks for the way down when strong enough, and wears what is better.
class SensiblePlayer : public RunPlayer {
public:
    HeldSkill Skill(const StoredBattlerData &hero, const Records<StoredUsingSkillData> &ready) override
    {
        // Of equal skills the first one wins, so the same state leads to the same choice without
        // any dice.
        return *std::max_element(ready.cbegin(), ready.cend(),
            [&](const HeldSkill &a, const HeldSkill &b) { return Use(hero, *a) < Use(hero, *b); });
    }

    int Room(const StoredCharaData &run, const QList<int> &open) override
    {
        return *std::max_element(open.cbegin(), open.cend(), [&](int a, int b) { return Way(run, a) < Way(run, b); });
    }

    bool Takes(const StoredEquipData &found, const StoredEquipData &worn) override
    {
        return Worth(found) > Worth(worn);
    }

    int Place(const StoredBattlerData &hero, const StoredUsingSkillData &found) override
    {
        const auto &held = hero.Skills;
        const auto same = std::find_if(
            held.cbegin(), held.cend(), [&](const HeldSkill &skill) { return skill->SkillID == found.SkillID; });
        // A skill that is already held goes to its own place, before free places are considered,
        // so it doesn't take up a second one.
        if (same != held.cend()) return int(same - held.cbegin());
        if (held.size() < 5) return int(held.size());
        const auto weakest = std::min_element(held.cbegin(), held.cend(),
            [&](const HeldSkill &a, const HeldSkill &b) { return Strength(hero, *a) < Strength(hero, *b); });
        const auto strikes = [&](const HeldSkill &skill) { return Of(hero, *skill).Harm > 0; };
        // Keeps the hero able to fight: with two striking skills or fewer, none of them gives way
        // to one that does no harm, however strong that is.
        if (strikes(*weakest) && Of(hero, found).Harm <= 0 && std::count_if(held.cbegin(), held.cend(), strikes) <= 2)
            return -1;
        return Strength(hero, found) > Strength(hero, **weakest) ? int(weakest - held.cbegin()) : -1;
    }

    bool SaysYes(const StoredBattlerData &hero, const Answer &yes, const Answer &no) override
    {
        // On a tie it says yes, while Takes and Place keep what is there when the new thing is
        // merely as good.
        return Hope(hero, yes) >= Hope(hero, no);
    }

private:
    // What an answer promises, as far as its button tells.
    static double Hope(const StoredBattlerData &hero, const Answer &answer)
    {
        const double health = hero.HP() / hero.MaxHP();
        double hope = 0;
        for (const EventSceneActionData &action : answer) {
            const QString type = action.Type();
            // Damage comes in percent of the full health. At half health, 40 would leave less than
            // a fifth and costs 100, which rules the answer out in practice; 20 costs just 1.
            if (type == "Damage") hope -= action.Value() / 100 > health - 0.2 ? 100 : action.Value() / 20;
            else if (type == "HealHP") hope += std::min(action.Value() / 100, 1 - health) * 10;
            else if (type == "GainParam") hope += action.ThisParam() && action.ThisParam()->IsGood() ? 2 : -2;
            else if (type == "AddBattle" || type == "AddEnemy") hope -= health > 0.7 ? 1 : 10;
            else if (type == "Trap" || type == "Acid" || type == "RemoveEquip" || type.startsWith("Pay")) hope -= 2;
            else if (type == "AddCorpse" || type == "LearnSkill" || type == "Forge" || type == "Refine"
                     || type.startsWith("Random"))
                hope += 3;
            else if (type != "PlaySE" && type != "CStrKey" && type != "StrKey") hope += 1;
        }
        return hope;
    }

    struct Effects {
        double Harm = 0, Help = 0, Heal = 0;
    };

    static Effects Of(const StoredBattlerData &hero, const StoredUsingSkillData &skill)
    {
        Effects effects;
        for (const SkillNode &node : skill.GetCurrentSkillEffects()) {
            const bool ofStat =
                node->Relate == "STR" || node->Relate == "DEX" || node->Relate == "INT" || node->Relate == "PIE";
            const double strike = ofStat ? hero.GetBaseParamValue(ParamKey(node->Relate)) : hero.GetMaxBaseParamValue();
            if (node->Type == "Attack")
                effects.Harm += node->ThisPower() * strike * std::min(node->Accuracy.value_or(100), 100.0) / 10'000;
            else if (node->Type == "Heal") effects.Heal += node->ThisPower();
            else effects.Help += 1;
        }
        return effects;
    }

    static double Use(const StoredBattlerData &hero, const StoredUsingSkillData &skill)
    {
        const Effects effects = Of(hero, skill);
        const double health = hero.HP() / hero.MaxHP(), strike = hero.GetMaxBaseParamValue();
        // Everything is measured in the hero's best stat. At 20, a helping effect is worth 12, a
        // skill that takes no turn gains 60, and a heal gains 200 below half health but loses 20
        // above it. So free skills tend to go first, and healing waits until it is needed.
        return effects.Harm + effects.Help * strike * 0.6 + !skill.ThisSkillUseTurn() * strike * 3
             + (effects.Heal > 0 && health < 0.5 ? strike * 10
                 : effects.Heal > 0              ? -strike
                                                 : 0);
    }

    // Of one turn, as often as the skill is ready.
    static double Strength(const StoredBattlerData &hero, const StoredUsingSkillData &skill)
    {
        const Effects effects = Of(hero, skill);
        const double strike = hero.GetMaxBaseParamValue();
        // Judges a skill for keeping, not for this moment, so a heal counts like one helping
        // effect whatever the health is. A cooldown of 10 halves the result.
        return (effects.Harm + (effects.Help + (effects.Heal > 0)) * strike * 0.6)
             * (10.0 / (10 + skill.ThisCoolDown()));
    }

    static double Worth(const StoredEquipData &item)
    {
        double worth = item.IsLegend ? 3 : 0;
        for (const StateRecord &state : item.States)
            if (const ExMasterData *effect = state->ThisEffect(); effect && effect->DefaultValue() > 0)
                worth += (effect->IsGood() ? 1 : -1) * std::sqrt(state->value / effect->DefaultValue());
        return worth;
    }

    // A room, and half of the best one behind it.
    static double Way(const StoredCharaData &run, int index)
    {
        // The rooms behind door 0 are at 2 and 3, those behind door 1 at 4 and 5. If none of them
        // is open or known, the -100 stays and the door loses 50.
        double behind = -100;
        for (const auto &room : run.ProgressRooms.mid(2 + 2 * index, 2))
            if (!room->Closed) behind = std::max(behind, Pull(run, *room));
        return Pull(run, *run.ProgressRooms[index]) + behind / 2;
    }

    // Once in a life, and not before one is as strong as he is.
    static bool WantsProphet(const StoredCharaData &run)
    {
        return UserData::FreeVal("KilledProphet") == 0 && run.CharaBattler->Level() >= run.CurrentEnemyLevelDisaster();
    }

    static double Pull(const StoredCharaData &run, const StoredRoomData &room)
    {
        const StoredBattlerData &hero = *run.CharaBattler;
        const double health = hero.HP() / hero.MaxHP();
        // Strong enough for a boss means healthy and at most one level below him. After 15 rooms
        // on the floor the level no longer matters, but health still does.
        const bool ready =
            health > 0.7 && (hero.Level() + 1 >= run.CurrentEnemyLevelBoss() || run.ProgressInFloor > 15);
        // An empty room stays at 0, which beats a battle when wounded (-3). Events add up, so a
        // corpse behind a battle makes up for it: -3 + 3.
        double pull = 0;
        for (const auto &event : room.NewRoomEvents) {
            const QString &type = event->RoomType;
            if (type == Run::ROOM_TYPE_BATTLE) pull += health > 0.6 ? 1 : -3;
            else if (type == Run::ROOM_TYPE_CORPSE || type == Run::ROOM_TYPE_EVENT) pull += 3;
            else if (type == Run::ROOM_TYPE_BOSS || type == Run::ROOM_TYPE_DUNGEON_BOSS
                     || type == Run::ROOM_TYPE_DUNGEON_BOSS_100)
                pull += ready ? 10 : -10;
            else if (type == Run::ROOM_TYPE_PROPHET) pull += WantsProphet(run) ? 5 : -10;
            else if (type != Run::ROOM_TYPE_OPENED_PLAYER_CORPSE && type != Run::ROOM_TYPE_EQUIP_SHOP) pull -= 10;
        }
        return pull;
    }
};
