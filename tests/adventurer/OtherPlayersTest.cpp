/*
 * Tests reading adventurers that others published, and fighting them. A record is written with
 * GetCloneForRanknigData, often changed as text or in its fields, packed twice and read by
 * OfAnotherPlayer, which gives null for what it refuses. Meet then turns the adventurer into the
 * enemy of the current one and starts the battle. From there the tests play turns with BattleSteps
 * and run the frames in between before a turn is ended.
 */
#include "BattleSteps.h"
#include "Frame.h"
#include "RandomRun.h"
#include "RealRun.h"
#include "S.h"
#include <QRegularExpression>

// Adventurers that others published: whatever their records hold, a meeting or a fight with them goes well.
class OtherPlayers : public RealRun {
protected:
    void SetUp() override
    {
        RealRun::SetUp();
        Run::CurrentChara = NewAdventurer();
        // A static flag, so TearDown has to take it back for the tests that follow.
        Run::IsTestRunner = true;
    }
    void TearDown() override
    {
        Run::IsTestRunner = false;
        // Forgets what is still waiting for a later frame, before the run that it may refer to is
        // taken down.
        Frame::I().Reset();
        RealRun::TearDown();
    }
    // Published records are zipped twice, and a record packed once is refused.
    static QString Packed(const QString &json) { return S::DoZip(S::DoZip(json)); }

    static Adventurer Read(const QString &json) { return StoredCharaData::OfAnotherPlayer(Packed(json)); }

    static void Meet(const Adventurer &other)
    {
        StoredBattlerData &foe = *other->CharaBattler;
        // Brings the other to the level of the hero, so the hero's level has to be set before Meet
        // is called.
        foe.ConvertEnemyLevel(Run::CurrentChara->CharaBattler->Level());
        foe.IsEnemy = true;
        for (const auto &skill : foe.Skills) skill->ParentIsEnemy = true;
        // Comes after the change of level, so that the health is full by the maximum it has now.
        foe.SetHP(foe.MaxHP());
        // The enemy is the same object as the other's battler, not a copy. What the fight does to
        // it can be read from the adventurer afterwards.
        Run::CurrentChara->CurrentEnemyBattler = other->CharaBattler;
        Run::CurrentChara->SetCurrentEnemyBattlerVersus();
        Run::CurrentChara->AfterSetEnemyBattleInit();
        BattleSteps::Initiate();
    }
    static void Fight(const Adventurer &other)
    {
        Meet(other);
        const auto end = [] {};
        // Six turns at most, since a fight between two strong ones need not end.
        for (int turn = 0; turn < 6 && !BattleSteps::IsOver(); ++turn) {
            if (BattleSteps::IsPlayersTurn()) {
                // LastUsedSkill carries the player's choice into ActAsPlayer. For the enemy
                // PickForEnemy makes it.
                Run::CurrentChara->CharaBattler->LastUsedSkill = Run::CurrentChara->CharaBattler->Skills.first();
                BattleSteps::ActAsPlayer(end);
            } else {
                BattleSteps::PickForEnemy();
                BattleSteps::ActAsEnemy(end);
            }
            // Lets steps that wait for later frames happen before the turn ends.
            for (int frame = 0; frame < 5; ++frame) Frame::I().Run(0);
            BattleSteps::EndTurn();
        }
    }
};

TEST_F(OtherPlayers, WhoIsNoAdventurerIsRefused)
{
    for (const char *json : {"", "null", "[]", "{}", "7", "{\"CharaBattler\":null}", "{\"CharaBattler\":{", "\"text\""})
        EXPECT_EQ(StoredCharaData::OfAnotherPlayer(Packed(json)), nullptr) << json;
    EXPECT_EQ(StoredCharaData::OfAnotherPlayer("no zip"), nullptr);
    EXPECT_EQ(StoredCharaData::OfAnotherPlayer(S::DoZip("{}")), nullptr) << "packed once";
    // The counterpart to the refusals: a reader that refused everything would pass the lines
    // above.
    EXPECT_NE(StoredCharaData::OfAnotherPlayer(Packed(Run::CurrentChara->GetCloneForRanknigData())), nullptr);
}

TEST_F(OtherPlayers, UnknownStatesAreDroppedAndImpossibleRecordsRefused)
{
    // Writes the record anew at each call, so it shows the changes made to the hero in between.
    const auto published = [] { return Run::CurrentChara->GetCloneForRanknigData(); };
    StoredBattlerData &hero = *Run::CurrentChara->CharaBattler;
    hero.AddFoodParam("Critical", 12.25);
    // The unknown state has to be a copy, or the new EffectID below would change the known one
    // too.
    const StateRecord known = hero.FoodParamList.last(), unknown = known->CopyThis();
    // Set by hand, so that the number surely stands in the text as 12.25, where the replacement
    // below looks for it.
    known->value = 12.25;
    unknown->EffectID = "EF-of-tomorrow";
    hero.Equips[0]->States = {unknown, known};
    hero.FoodParamList = {known, unknown};
    const auto other = Read(published());
    ASSERT_TRUE(other);
    // One of two is left in each list. The order differs between the lists, so neither the first
    // nor the last is dropped just for its place.
    EXPECT_EQ(other->CharaBattler->Equips[0]->States.size(), 1);
    EXPECT_EQ(other->CharaBattler->FoodParamList.size(), 1);
    EXPECT_FALSE(Json::Write(other).contains("EF-of-tomorrow"));

    // 1e999 is more than a double can hold. Such a number costs the whole record, not just its
    // state.
    EXPECT_FALSE(Read(published().replace(QRegularExpression(":12\\.25"), ":1e999")));
    // Four pieces are refused here and two below, so three is the one number accepted.
    hero.Equips.append(hero.Equips.first());
    EXPECT_FALSE(Read(published()));
    hero.Equips.resize(2);
    EXPECT_FALSE(Read(published()));
}

// What long runs with the best equipment leave behind is met as it was.
TEST_F(OtherPlayers, HonestAdventurersComeAsTheyWere)
{
    SensiblePlayer player;
    const MasterRows jobs = Masters::GetAll("job");
    int deepest = 0;
    for (int seed = 1; seed <= 12; ++seed) {
        // Job and profile change with the seed, so the twelve runs differ in how they play and not
        // only in their luck.
        RandomRun run(seed, jobs[seed % jobs.size()]->ID, player, 1, RandomRun::Profile(seed % 3));
        run.Play(300);
        const StoredBattlerData &hero = RandomRun::Hero();
        deepest = std::max(deepest, RandomRun::Chara().CurrentFloor);
        const auto other = Read(RandomRun::Chara().GetCloneForRanknigData());
        ASSERT_TRUE(other) << "seed " << seed;
        const StoredBattlerData &met = *other->CharaBattler;
        EXPECT_EQ(met.Level(), hero.Level());
        EXPECT_EQ(met.Skills.size(), hero.Skills.size()) << "seed " << seed;
        for (int slot = 0; slot < 3; ++slot)
            EXPECT_EQ(met.Equips[slot]->States.size(), hero.Equips[slot]->States.size()) << "seed " << seed;
        // Reading may lower some value, but an honest adventurer must keep more than 0.7 of the
        // worth of its equipment.
        EXPECT_GT(other->EquipsVal(), RandomRun::Chara().EquipsVal() * 0.7) << "seed " << seed;
    }
    // Short runs alone would prove little, since their values are far from what a reader might
    // cut.
    EXPECT_GT(deepest, 15) << "long ones were among them";
}

TEST_F(OtherPlayers, NobodyDiesOfStrikingOne)
{
    const auto strongest = [](const ExMasterData &effect, int level) {
        const Adventurer chara = NewAdventurer();
        chara->CharaBattler->SetLevel(level);
        const auto of = [&](double value) {
            const auto state = std::make_shared<StoredStateData>();
            state->EffectID = effect.ID;
            state->ParamKey = effect.ParamKey();
            state->value = value;
            // The entries share one state in memory, but each is written out by itself, so the
            // reader gets five in each piece and twenty more in the food list.
            for (const auto &item : chara->CharaBattler->Equips) item->States = Records<StoredStateData>(5, state);
            chara->CharaBattler->FoodParamList = Records<StoredStateData>(20, state);
            return Read(chara->GetCloneForRanknigData());
        };
        // Doubles the value until the next one is refused, to find nearly the strongest record
        // that is accepted: if 8 passes and 16 does not, it is 8. The bound keeps the search
        // finite for effects that are never refused. If even 1 is refused, the result is null and
        // the assertion below stops the test.
        double accepted = 1;
        while (accepted < 1e12 && of(accepted * 2)) accepted *= 2;
        return of(accepted);
    };
    for (const ExMasterData *effect : Masters::GetAll("effect")) {
        if (!effect->UseInEquip()) continue;
        for (const int level : {1, 400}) {
            const Adventurer other = strongest(*effect, level);
            ASSERT_TRUE(other);
            // A new hero for each record, since the last strike may have wounded the one before.
            Run::CurrentChara = NewAdventurer();
            StoredBattlerData &hero = *Run::CurrentChara->CharaBattler;
            hero.SetLevel(50);
            // The values have to be worked out for the new level before the health is filled up to
            // the maximum.
            hero.SetCurrentParamList();
            hero.SetHP(hero.MaxHP());
            Meet(other);
            hero.LastUsedSkill = hero.Skills.first();
            BattleSteps::ActAsPlayer([] {});
            // Harm that comes back to the striker may arrive in a later frame, so these run before
            // the check.
            for (int frame = 0; frame < 5; ++frame) Frame::I().Run(0);
            EXPECT_FALSE(hero.IsDead()) << qPrintable(effect->ParamKey()) << " of level " << level;
        }
    }
}

// Each of these states is some adventurer's; no one has them all.
TEST_F(OtherPlayers, NobodyUnhurtFallsInTheFirstRound)
{
    const Adventurer forged = NewAdventurer();
    StoredBattlerData &claimed = *forged->CharaBattler;
    for (const ParamKey key : {ParamKey("MaxHPPLv"), ParamKey("Revelation"), ParamKey("Firststrike"),
             ParamKey("EFJ00050"), ParamKey("Bottomlesswater"), ParamKey("PetrifyOT")})
        claimed.AddFoodParam(key, 1e9);
    // Replaces the skills by those in the dictionary that have a healing effect, so the enemy can
    // mend itself again and again.
    claimed.Skills.clear();
    for (const ExMasterData *row : Masters::GetAll("skill")) {
        const auto skill = std::make_shared<StoredUsingSkillData>();
        skill->Init(claimed, row->ID, 0, "", 99);
        const bool heals = std::ranges::any_of(
            skill->GetCurrentSkillEffects(), [](const SkillNode &node) { return node->Type == "Heal"; });
        if (row->OnDict() && heals) claimed.Skills.append(skill);
    }
    // Kept as text and read anew for each seed, so no fight begins with an enemy worn down by the
    // last.
    const QString record = forged->GetCloneForRanknigData();
    const auto finish = [] {
        for (int frame = 0; frame < 5; ++frame) Frame::I().Run(0);
        BattleSteps::EndTurn();
    };
    const auto beStruck = [&] {
        // A loop, because an enemy that acts several times in a row must have all its turns before
        // the hero's comes. If the hero begins, nothing happens here.
        while (!BattleSteps::IsPlayersTurn()) {
            BattleSteps::PickForEnemy();
            BattleSteps::ActAsEnemy([] {});
            finish();
        }
    };
    const auto rest = [&] {
        // No skill chosen: the hero lets the turn go by and does nothing to the enemy.
        Run::CurrentChara->CharaBattler->LastUsedSkill = nullptr;
        BattleSteps::ActAsPlayer([] {});
        finish();
    };
    int wounded = 0;
    for (int seed = 1; seed <= 24; ++seed) {
        Random::Seed(seed);
        Run::CurrentChara = NewAdventurer();
        StoredBattlerData &hero = *Run::CurrentChara->CharaBattler;
        hero.SetLevel(30);
        hero.SetCurrentParamList();
        hero.SetHP(hero.MaxHP());
        Meet(Read(record));
        beStruck();
        rest();
        beStruck();
        // Half the health must be left, rounded down: of 101 that is 50.
        EXPECT_GE(hero.HP(), std::floor(hero.MaxHP() / 2)) << "seed " << seed;
        wounded += hero.HP() < hero.MaxHP();
        rest();
        // Shows that the protection ends. After the hero's second turn a blow of this size has to
        // kill.
        hero.TakeDamage(1e6, true, "");
        EXPECT_TRUE(hero.IsDead()) << "from then on it is a fight like any other";
    }
    // More than half of the 24 heroes must have been hurt, or the check above would pass with
    // enemies that do nothing.
    EXPECT_GT(wounded, 12);
}

TEST_F(OtherPlayers, WhoeverIsMetIsSmall)
{
    // One entry has 34 characters, so 600 of them add 20,400 wherever the key stands. The comma at
    // its end lets them go in front of the entries already there.
    const QString published = Run::CurrentChara->GetCloneForRanknigData(),
                  empty = "{\"EffectID\":\"EF000001\",\"value\":1},";
    EXPECT_FALSE(Read(QString(published).replace("\"LastMessage\":\"", "\"LastMessage\":\"" + QString(200'000, 'x'))));
    for (const char *list : {"States", "Skills", "FoodParamList", "TempParamList", "FreeKeys"}) {
        const QString key = QString("\"%1\":[").arg(list);
        // Works on a copy, because replace changes the text in place. It hits each list with that
        // name, such as the states of all the pieces.
        const auto other = Read(QString(published).replace(key, key + empty.repeated(600)));
        // Refusing the record and cutting it down are both accepted. What may not happen is that
        // the full length gets through.
        if (other) EXPECT_LT(Json::Write(other).size(), 40'000) << list;
    }
    for (const char *text : {"ByName", "DispImage", "KilledSound", "SlayerName", "ParentID"}) {
        const QString key = QString("\"%1\":\"").arg(text);
        const auto other = Read(QString(published).replace(key, key + QString(5'000, 'x')));
        if (other) EXPECT_LT(Json::Write(other).size(), 20'000) << text;
    }
}

TEST_F(OtherPlayers, DamagedRecordsCanBeMetAndFought)
{
    Run::CurrentChara->CharaBattler->SetLevel(20);
    int tried = 0, met = 0;
    ForDamaged(Run::CurrentChara->GetCloneForRanknigData().toUtf8(), [&](const QByteArray &json,
                                                                         const std::string &damage) {
        ++tried;
        const auto other = StoredCharaData::OfAnotherPlayer(Packed(json));
        // Refusal is a valid answer to damage, but it is counted: the last check allows it for
        // fewer than a tenth of the records.
        if (!other) return;
        ++met;
        EXPECT_EQ(other->CharaBattler->Equips.size(), 3);
        EXPECT_NO_THROW(Fight(other)) << damage;
        // Damaged numbers must not turn the health of either side into infinity or something that
        // is no number.
        EXPECT_TRUE(std::isfinite(other->CharaBattler->HP()) && std::isfinite(Run::CurrentChara->CharaBattler->HP()))
            << damage;
        // The same hero fights them all, so its health is filled up again for the next one.
        Run::CurrentChara->CharaBattler->SetHP(100);
    });
    // Makes sure that the loop had enough to do, since with no damaged record the checks inside
    // would never run.
    EXPECT_GT(tried, 500);
    EXPECT_GT(met, tried * 0.9);
}
