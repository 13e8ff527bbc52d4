#include "FightTest.h"
#include "LangManager.h"
#include "SkillWords.h"

// What a skill's row and its details tell, compared with what the fight does, over all skills of the game.
class SkillFiguresTest : public FightTest {
protected:
    using Node = BattlerSkillNodeLogicData;

    void SetUp() override
    {
        FightTest::SetUp();
        LangManager().InitLang();
    }

    // The texts of one deed alone, without colours.
    static QString Told(SkillFigures skill, const SkillNode &node)
    {
        skill.Nodes = {node};
        return SkillWords::InBrief(skill).remove(QRegularExpression("<[^>]*>"));
    }
    static double Number(const char *pattern, const QString &text)
    {
        const auto match = QRegularExpression(pattern).match(text);
        return match.hasMatch() ? match.captured(1).toDouble() : -1;
    }

    // One fighter after the other takes its turn. Counted is what the state is there for: deeds of its holder, deeds of
    // the other one, or turns.
    int TurnsCounted(const Fighter &holder, ParamKey state, bool heroActs) const
    {
        int ownDeeds = 0, othersDeeds = 0, turns = 0;
        for (; holder->HasP(state); heroActs = !heroActs) {
            const Fighter &actor = heroActs ? hero : foe;
            turns += actor == holder;
            hero->SetHP(hero->MaxHP()), foe->SetHP(foe->MaxHP());
            actor->PastBattlerTurn();
            if (holder->HasP(state)) ++(actor == holder ? ownDeeds : othersDeeds);
        }
        const ExMasterData *effect = EffectRows::Row(state);
        return effect->HasTag("EachTurn") ? turns : effect->HasTag("BetweenTurns") ? othersDeeds : ownDeeds;
    }

    // A fight in which figures stay exact.
    void MakeHuge() const
    {
        SetRoom("RoomDream");  // without limits
        for (const ParamKey stat : {ParamKey("STR"), ParamKey("DEX"), ParamKey("INT"), ParamKey("PIE")})
            Give(hero, stat, 1e4);
        for (const Fighter &fighter : {hero, foe}) fighter->SetMaxHP(1e6), fighter->SetHP(1e6);
    }
    double AmountOf(Node node, SkillModKey mod) const
    {
        hero->LastMod = mod;
        Random::Script({99, 10});  // nothing penetrates, and a blow of full strength
        const double amount = hero->CalcedDamage(node, *foe, false, false);
        Random::Script({});
        return amount;
    }
};

TEST_F(SkillFiguresTest, ThePowerToldIsTheOneThatStrikesAtEveryLevelAndWithEveryMod)
{
    MakeHuge();
    int compared = 0;
    for (const ExMasterData *row : Masters::GetAll("skill"))
        for (const int level : {0, int(row->NeedLevel1()), int(row->NeedLevel2())})
            for (const char *mod : {"", "Enhanced", "Light", "Short", "Legendary", "Full-power", "Five", "Compact",
                     "Outstanding", "Completed", "Accurate", "Aimed"}) {
                if (row->NeedLevel2() <= 0 && (level > 0 || *mod)) continue;
                hero->Skills.clear();
                const auto skill = Hold(hero, row->ID, 0, mod);
                skill->SkillLevelPlus = level;
                const SkillFigures told = skill->Figures();
                hero->LastMod = skill->ModKey();
                const SkillNodes done = hero->GetNewSkillEffects(skill);
                ASSERT_GE(done.size(), told.Nodes.size());
                for (int i = 0; i < told.Nodes.size(); ++i) {
                    const QString text = Told(told, told.Nodes[i]);
                    hero->LastMod = skill->ModKey();
                    if (done[i]->Type == "Attack" && !done[i]->HasOption("AbsHit"))
                        EXPECT_EQ(Number("Hit\\W(\\d+)", text), hero->CalcedHitrate(*done[i], *foe))
                            << skill->DispName().toStdString();
                    const double power = Number("(?|Power\\W(\\d+)|[+-](\\d+)|(\\d+)%)", text);
                    const double hundred =
                        AmountOf({.Type = "Attack", .Relate = told.Nodes[i]->Relate, .Power = 100}, {});
                    const bool isNoAmount = told.Nodes[i]->Type == "Merchant" || told.Nodes[i]->Type == "ExtractParam";
                    if (power < 0 || hundred < 100 || isNoAmount) continue;
                    const double real = AmountOf(*done[i], skill->ModKey()) / hundred * 100;
                    EXPECT_NEAR(power, real, 0.51)
                        << skill->DispName().toStdString() << " at " << level << ": " << text.toStdString();
                    ++compared;
                }
            }
    EXPECT_GT(compared, 4000);
}

TEST_F(SkillFiguresTest, TheCooldownToldIsTheOneThatIsWaited)
{
    for (const ExMasterData *row : Masters::GetAll("skill"))
        for (const int level : {0, int(row->NeedLevel1()), int(row->NeedLevel2())})
            for (const char *mod : {"", "Light", "Long", "Triple", "Three", "Compact", "Handy"}) {
                if (row->CampItem() && *mod) continue;
                hero->Skills.clear();
                const auto skill = hero->LastUsedSkill = Hold(hero, row->ID, 0, mod);
                if (!row->OnceOnly()) skill->SkillLevelPlus = level;
                skill->SetCooldown();
                const QString text = skill->SkillDetailText(true);
                EXPECT_EQ(Number("Cooldown (\\d+)", text), skill->LastCooldown)
                    << skill->DispName().toStdString() << " at " << level;
                EXPECT_FALSE(text.contains("\n <")) << "a line off the margin: " << text.toStdString();
            }
}

// One fighter after the other takes its turn, the user at once if the skill has cost none.
TEST_F(SkillFiguresTest, TheTurnsToldAreThoseThatTheStateCountsFor)
{
    int compared = 0;
    for (const ExMasterData *row : Masters::GetAll("skill"))
        for (const SkillNode &node : SkillFigures(*row).Nodes) {
            if ((node->Type != "Gain" && node->Type != "Add") || node->ThisTurn() <= 0) continue;
            FightTest::SetUp();
            const Fighter &holder = node->Type == "Gain" ? hero : foe;
            if (row->UseTurn()) hero->PastBattlerTurn();
            GiveFor(holder, node->Effect, 1, node->ThisTurn());
            EXPECT_EQ(Number("(\\d+) turn", Told(*row, node)), TurnsCounted(holder, node->Effect, !row->UseTurn()))
                << row->DispName().toStdString();
            ++compared;
        }
    EXPECT_GT(compared, 100);
}

// Who has a trait or uses a changed skill deals or takes a blow, or heals; then the other one acts.
TEST_F(SkillFiguresTest, TraitsAndModsTellTheTurnsThatTheirStatesCountFor)
{
    static const QStringList words{"no", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"};
    static const QRegularExpression told("(\\w+) turns");
    static constexpr void (*deeds[])(const Fighter &, const Fighter &) = {
        AFTER(hero->AfterAttackHit(100, true, true)),
        AFTER(hero->AfterBeParried(true, 100)),
        AFTER(hero->AfterBeAvoided(100)),
        AFTER(foe->TakeDamage(10, true, "")),
        AFTER(hero->SetHP(1); hero->HealHP(10)),
        AFTER(const Node gift = StoredBattlerData::NodeOfMod(hero->LastMod);
              if (gift.Turn) GiveFor(hero, gift.Effect, 1, *gift.Turn))
    };
    Random::Seed(1);
    int compared = 0;
    for (const ExMasterData *row : Masters::GetAll("effect") + Masters::GetAll("skillmod")) {
        const QString number = told.match(row->DispDesc()).captured(1);
        const int turns = std::max(int(words.indexOf(number)), number.toInt());
        for (const auto deed : deeds)
            for (const Fighter *owner : {&hero, &foe}) {
                if (turns <= 0) continue;
                FightTest::SetUp();
                if (row->ID.startsWith("SM")) (*owner)->LastMod = SkillModKey(row->ParamKey());
                else Give(*owner, row->ParamKey());
                deed(hero, foe);
                for (const Fighter &holder : {hero, foe})
                    for (const StateRecord &state : Records<StoredStateData>(holder->TempParamList)) {
                        holder->SetCurrentParamList();
                        EXPECT_EQ(turns, TurnsCounted(holder, state->Key(), false)) << row->DispDesc().toStdString();
                        ++compared;
                    }
            }
    }
    EXPECT_GT(compared, 15);
}
