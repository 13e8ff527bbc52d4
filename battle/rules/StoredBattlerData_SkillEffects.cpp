/*
 * Turns the nodes of a skill into those for one particular use. SetAdditionalSkillEffectsByParam()
 * runs the steps in a fixed order: spend a barrier for PowerCharge, add nodes for parameters, add
 * the mod's node, double entries, then weigh each power. Since weighing comes last, it also
 * reaches what the earlier steps added. The nodes are shared pointers, so a step that writes Power
 * changes the node wherever it stands.
 */
#include "Cases.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// What a fighter's parameters and the skill's mod add to one use of a skill.

namespace {

using Node = BattlerSkillNodeLogicData;

// Copies the node, so WeighNodes() can write its Power without touching the modNodes table.
void Add(SkillNodes &nodes, const Node &node) { nodes.append(std::make_shared<Node>(node)); }

// Further blows with the stat that the skill uses.
struct Echo {
    ParamKey Has;
    const char *Basis;
};
constexpr Echo echoes[] = {
    {"DragonFire", "STR"}, {"ThrowShuriken", "DEX"}, {"HiddenFairy", "INT"}, {"BriliantFlare", "PIE"}};

// clang-format off
const Cases<SkillModKey, Node> modNodes{
    {"Covering", {.Type = "Shield", .Relate = "Level", .Power = 25, .Accuracy = 2000, .Options = {"AbsHit"}}},
    {"Leaving", {.Type = "Runaway", .Options = {"AbsHit"}}},
    {"Stagnant", {.Type = "Gain", .Relate = "Const", .Effect = "Immobility", .Power = 1, .Accuracy = 1000, .Turn = 2}},
    {"Happy", {.Type = "Gain", .Relate = "Const", .Effect = "Experience", .Power = 25, .Accuracy = 1000, .Turn = 2}},
    {"Lucky", {.Type = "Gain", .Relate = "Const", .Effect = "Luck", .Power = 25, .Accuracy = 1000, .Turn = 2}},
    {"Robust", {.Type = "Gain", .Relate = "Const", .Effect = "Resistance", .Power = 50, .Accuracy = 1000, .Turn = 1}},
    {"Guarding", {.Type = "Gain", .Relate = "Const", .Effect = "DamageReduce", .Power = 25, .Accuracy = 1000, .Turn = 1}},
    {"Protecting", {.Type = "Barrier", .Relate = "Const", .Power = 1, .Accuracy = 1000}},
    {"Healing", {.Type = "Heal", .Relate = "MaxHPRate", .Power = 15, .Accuracy = 1000}},
    {"Bloody", {.Type = "SelfDmg", .Relate = "MaxHPRate", .Power = 25, .Accuracy = 1000}},
    {"Recovery", {.Type = "Cure1"}},
    {"Antispell", {.Type = "Dispell"}},
};
// clang-format on

}

int StoredBattlerData::numSkillsEffectsHasSpecificType(const SkillNodes &SkillEffects, NodeType type)
{
    return int(std::count_if(
        SkillEffects.cbegin(), SkillEffects.cend(), [&](const SkillNode &node) { return node->Type == type; }));
}

// Only the list is a copy; its nodes are shared with the caller, who sees their Power change too.
SkillNodes StoredBattlerData::SetAdditionalSkillEffectsByParam(const HeldSkill &skill, SkillNodes SkillEffects)
{
    // Noted before the barrier is spent, so that the last one still charges this use.
    const bool charged = barrier > 0 && HasP("PowerCharge");
    if (charged) UseBarrier(1);
    AddNodesOfParams(skill, SkillEffects);
    AddNodeOfMod(SkillEffects);
    // Halves each Attack in place and enters the same node a second time: 100 becomes twice 50.
    // The loop walks a copy because the list grows meanwhile.
    if (HasP("Dualwield")) {
        const SkillNodes before = SkillEffects;
        for (const SkillNode &node : before) {
            if (node->Type != "Attack") continue;
            node->Power = N::RatedPer(node->Power.value_or(0), 50.0);
            SkillEffects.append(node);
        }
    }
    // Doubles every place, so an Attack already split by Dualwield now stands in four.
    if (HasP("EFJ00050")) SkillEffects.append(SkillNodes(SkillEffects));  // Say It Twice
    WeighNodes(skill, SkillEffects, charged);
    return SkillEffects;
}

void StoredBattlerData::AddNodesOfParams(const HeldSkill &skill, SkillNodes &nodes)
{
    // Treated as possibly null, hence the tests of row before each use.
    const ExMasterData *row = skill->ThisSkill();
    const bool takesTurn = UseTurnCurrent();
    double pursuit = GetPursuitDamage() * (HasP("Necromancy") ? 2 : 1) * (Run::InRoom("RoomVine") ? 2 : 1);
    // Comes after the factors and overrides them; otherwise both together make 10 into 40.
    if (Run::InRoom("RoomDojo") || OpponentHas("Adaptability")) pursuit = 0;
    if (pursuit > 0 && (takesTurn || IsEnemy || HasP("Wavyattack")))
        Add(nodes,
            {.Type = "Attack", .Relate = "Const", .Power = pursuit, .Accuracy = 1000, .Options = {"AbsHit", "Remote"}});

    for (const Echo &echo : echoes)
        if (HasP(echo.Has) && row && row->ContainSkillRelate(echo.Basis))
            Add(nodes, {.Type = "Attack",
                           .Relate = QString(echo.Basis),
                           .Power = 100,
                           .Accuracy = 150,
                           .Options = {"Remote"}});
    if (HasP("Tsunami") && skill->ThisCoolDown() >= 5)
        Add(nodes, {.Type = "Attack", .Relate = "Level", .Power = 50, .Accuracy = 150, .Options = {"Remote"}});
    if (HasP("Bottomlesswater") && skill->ThisCoolDown() >= 5)
        Add(nodes, {.Type = "Heal", .Relate = "MaxHPRate", .Power = 100, .Accuracy = 1000, .Options = {"Remote"}});
    if (CanHiddenBlade())
        Add(nodes, {.Type = "Attack", .Relate = "Level", .Power = 5, .Accuracy = 90, .Options = {"Remote"}});
    if (HasP("Imperialwrath"))
        Add(nodes, {.Type = "Attack",
                       .Relate = "Const",
                       .Power = N::RatedPer(GetReflectDamage(), PVal("Imperialwrath")),
                       .Accuracy = 2000,
                       .Options = {"AbsHit", "Remote"}});
    if (HasP("Decree") && !HasP("Reusing") && skill->UseOnceOnly())
        Add(nodes,
            {.Type = "Attack", .Relate = "Const", .Power = 1, .Accuracy = 2000, .Options = {"AbsHit", "Deadly"}});
    // Not a node but an immediate effect: the cooldown is reduced while the list is still being
    // built.
    if (takesTurn && HasP("Godspeed")) ReduceCooldownToRandomSkill(1, true);
    if (!takesTurn && HasP("Shikigami"))
        Add(nodes, {.Type = "Gain",
                       .Relate = "Level",
                       .Effect = "Pursuit",
                       .Power = 20,
                       .Accuracy = 1000,
                       .Turn = 5,
                       .Options = {"AbsHit", "Deadly"}});
    // Handled here and not in modNodes because it needs two nodes, and the table yields one for
    // each mod.
    if (LastMod == "Laboring") {
        Add(nodes, {.Type = "GainSoulstone", .Relate = "Const", .Power = 1, .Accuracy = 1000, .Turn = 5});
        Add(nodes, {.Type = "Gain", .Relate = "Const", .Effect = "Earned", .Power = 1, .Accuracy = 1000, .Turn = 5});
    }
    if (HasP("Diving") && N::Dice() < EffectRows::LevelPower0("Diving"))
        Add(nodes, {.Type = "Gain",
                       .Relate = "Const",
                       .Effect = "Invincible",
                       .Power = 1,
                       .Accuracy = 1000,
                       .Turn = EffectRows::LevelPower1("Diving")});
    if (HasP("StanceofSagan") && row && row->ContainSkillActionType("Attack")) {
        // Also acts at once. The parameters are set again straight away, before the mod's node is
        // added and the powers are weighed.
        AddNewParam("Enpowered", 35, 2, 0, true, "StanceofSagan");
        SetCurrentParamList();
    }
}

Node StoredBattlerData::NodeOfMod(SkillModKey mod) { return modNodes.Find(mod); }

void StoredBattlerData::AddNodeOfMod(SkillNodes &nodes)
{
    const Node node = NodeOfMod(LastMod);
    // An empty Type stands for a mod without a node of its own. Leaving must also win its roll,
    // and the die is thrown for that mod alone.
    if (node.Type.IsEmpty() || (LastMod == "Leaving" && N::Dice() >= Masters::Values.SkillModRunAwayRate)) return;
    Add(nodes, node);
}

// Once for every place in the list: a node that stands in several is weighed several times.
void StoredBattlerData::WeighNodes(const HeldSkill &skill, const SkillNodes &nodes, bool charged)
{
    // The conditions are settled once, before the powers change. A single Heal in the list is
    // enough for Healincrisis to raise every node, attacks included.
    const bool desperate = hp < maxHP * 0.2f && HasP("Foolhardiness");
    const bool surprising = HasP("SurprisedBox") && skill->ThisSkill() && skill->ThisSkill()->OnceOnly();
    const bool healing = HasP("Healincrisis") && numSkillsEffectsHasSpecificType(nodes, "Heal") > 0;
    const bool wild = HasP("Cristic01");
    const auto raise = [](double &power, bool applies, double percent) {
        if (applies) power = N::GainedPer(power, percent);
    };
    for (const SkillNode &node : nodes) {
        // A node without a power counts as 0.
        double power = skill->PowerBySkillState(N::Int(node->Power.value_or(0)));
        // Counts places, so doubled entries strengthen it: 4 places give 4 * 25 + 100 = 200
        // percent. The raises that follow build on this result, one upon another.
        if (HasP("Rationalism")) power = N::RatedPer(power, double(nodes.size() * 25 + 100));
        raise(power, desperate, EffectRows::LevelPower0("Foolhardiness"));
        raise(power, charged, PVal("PowerCharge"));
        raise(power, surprising, EffectRows::LevelPower0("SurprisedBox"));
        raise(power, healing, EffectRows::LevelPower0("Healincrisis"));
        // Rolled afresh for each place in the list, so the nodes of one use can differ widely.
        if (wild) power = N::RatedPer(power, double(N::Dice(10, 300)));
        node->Power = power;
    }
}
