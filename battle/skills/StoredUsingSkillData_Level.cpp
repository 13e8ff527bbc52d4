/*
 * Keeps the level of a skill and builds its effect nodes from it. SkillLevelPlus is the stored
 * number; CurrentSkillLevel turns it into the level that counts, which the two EnableLevel tests
 * compare with the row's thresholds. GetCurrentSkillEffects then lays the bonus nodes of the
 * reached levels over the plain ones. LevelUp, LevelDown and Mixed change or combine the stored
 * number.
 */
#include "BadContent.h"
#include "Cases.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "N.h"
#include "StoredBattlerData.h"

// The first case that fits wins: a once-only skill uses its stored number as it is, "Cristic06"
// fixes the level for its owner, "Completed" lands one above the second threshold, and otherwise
// "Successor" adds one, though not for camp items.
int StoredUsingSkillData::CurrentSkillLevel() const
{
    const ExMasterData *skill = ThisSkill();
    if (skill && skill->OnceOnly()) return SkillLevelPlus;
    const StoredBattlerData *owner = Parent();
    if (owner && owner->HasP("Cristic06")) return EffectRows::LevelPower0("Cristic06");
    if (skill && ModKey() == "Completed") return skill->NeedLevel2() + 1;
    return SkillLevelPlus + (owner && skill && !skill->CampItem() && owner->HasP("Successor"));
}

bool StoredUsingSkillData::EnableLevel1() const
{
    const ExMasterData *skill = ThisSkill();
    // A threshold of 0 means that the row has no such bonus; without this test a skill at level 0
    // would reach it.
    return skill && skill->NeedLevel1() > 0 && CurrentSkillLevel() >= skill->NeedLevel1();
}

bool StoredUsingSkillData::EnableLevel2() const
{
    const ExMasterData *skill = ThisSkill();
    return skill && skill->NeedLevel2() > 0 && CurrentSkillLevel() >= skill->NeedLevel2();
}

// The curse stops everything, the action at the end included. The cap of 99 comes after the
// possible extra level, and the action runs last so that it sees the final number.
void StoredUsingSkillData::LevelUp(int up)
{
    StoredBattlerData *owner = Parent();
    if (owner && owner->HasCurse("FSP00050")) return;  // Slow Learner
    SkillLevelPlus += up;
    if (owner && owner->HasP("Understanding") && N::Dice() < owner->PPowByLv("Understanding", 0)) ++SkillLevelPlus;
    SkillLevelPlus = std::min(SkillLevelPlus, 99);
    if (owner) owner->DoActionByActionTiming("SkillLevelUp");
}

void StoredUsingSkillData::LevelDown(int down) { SkillLevelPlus = std::max(0, SkillLevelPlus - down); }

// With another skill, or without an owner, the material itself comes back. Otherwise a new skill
// is made and both sources stay as they are: levels 3 and 2 give 3 + 2 + 1 = 6, or 3 under the
// curse.
std::shared_ptr<StoredUsingSkillData> StoredUsingSkillData::Mixed(
    const std::shared_ptr<StoredUsingSkillData> &material, const QString &modID) const
{
    StoredBattlerData *owner = Parent();
    if (!owner || material->SkillID != SkillID) return material;
    auto mixed = std::make_shared<StoredUsingSkillData>();
    // Init writes SkillLevelPlus too, so it has to run before the levels are set.
    mixed->Init(*owner, SkillID, 0, modID);
    mixed->SkillLevelPlus = SkillLevelPlus;
    if (!owner->HasCurse("FSP00050")) mixed->SkillLevelPlus += material->SkillLevelPlus + 1;  // Slow Learner
    return mixed;
}

// ---- the nodes at a level

SkillNodes StoredUsingSkillData::GetCurrentSkillEffects() const
{
    const ExMasterData *skill = ThisSkill();
    if (!skill) return {};
    SkillNodes nodes = BattlerSkillNodeLogicDataEx::Convert(skill->SkillDetailByJson());
    if (nodes.isEmpty()) BadContent::Report("the skill " + SkillID + " has no nodes");
    if (CurrentSkillLevel() <= 0) return nodes;
    if (EnableLevel1())
        nodes = ApplyLevelPlusEffects(nodes, BattlerSkillNodeLogicDataEx::Convert(skill->SkillDetailLv1ByJson()));
    // Works on the result of level 1, so its changes also reach the nodes that level 1 has added.
    if (EnableLevel2())
        nodes = ApplyLevelPlusEffects(nodes, BattlerSkillNodeLogicDataEx::Convert(skill->SkillDetailLv2ByJson()));
    return nodes;
}

// A change reaches every node that is there by then; any other bonus node joins the list.
SkillNodes StoredUsingSkillData::ApplyLevelPlusEffects(SkillNodes base, const SkillNodes &bonus)
{
    using Change = void (*)(BattlerSkillNodeLogicData & node, const BattlerSkillNodeLogicData &by);
    // clang-format off
    static const Cases<NodeType, Change> changes{
        {"IncPower", [](auto &node, const auto &by) {
            // If either side has no number, the node ends up without one.
            if (node.Power && by.Power) *node.Power += *by.Power;
            else node.Power.reset();
        }},
        {"IncTurn", [](auto &node, const auto &by) { node.Turn = node.ThisTurn() + by.ThisPower(); }},
        {"RedTurn", [](auto &node, const auto &by) { node.Turn = node.ThisTurn() - by.ThisPower(); }},
        {"AddOption", [](auto &node, const auto &by) { for (const NodeOption option : by.Options) node.AddOption(option); }},
    };
    // clang-format on
    for (const SkillNode &by : bonus) {
        // The list is a copy but its nodes are shared pointers, so a change alters the objects
        // that the caller's list points to.
        if (const Change change = changes.Find(by->Type))
            for (const SkillNode &node : std::as_const(base)) change(*node, *by);
        else base.append(by);
    }
    return base;
}
