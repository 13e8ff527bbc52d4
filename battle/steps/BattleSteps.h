#pragma once
#include <functional>

// The turns of the current battle, one step at a time: who acts, what is chosen, the action, the end of the turn. The
// dungeon's step machine shows them on its screen; they run without one too.
class BattleSteps {
public:
    using Action = std::function<void()>;

    static bool Initiate();       // the player opens with its initiative skill
    static bool IsPlayersTurn();  // on equal orders it is

    // The choice of the player's act. Runaways, the confused and those without a ready skill don't choose; a skill that
    // was tapped ahead of time counts. False: the player has to pick, and ConfirmPick ends it.
    static bool PickByItself();
    static void ConfirmPick();
    static void PickForEnemy();

    static void ActAsPlayer(const Action &OnEnd);
    static void ActAsEnemy(const Action &OnEnd);
    static bool EndTurn();  // whether the battle goes on
    static bool IsOver();   // someone is dead or the player has escaped
};
