#include "BattleSettlement.h"
#include "FightTest.h"
#include "PlayedFight.h"
#include "masterdata/SmallTables.h"
#include <QFile>
#include <QProcess>

// What every trait that the rules know changes in a few deeds. traits.txt beside this file tells it, and first what
// each deed does without a trait:
//
//   (suffers): hero HP=450
//   parameter Dignity, suffers: hero HP=475      the blow leaves a hero with this trait 475 HP instead of 450
//
// What several deeds show alike stands there once. The tables are the test's own, so that changes of the game's tables
// don't reach it. All draws of a deed give the same number, so that a rule that draws once more disturbs no other.
class TraitsTest : public FightTest {
protected:
    struct Tables : SmallTables {
        using SmallTables::Add;
    };
    struct Deed {
        const char *Name;
        void (*Do)(const Fighter &hero, const Fighter &foe);
        double Draw;        // 10: what is likely happens, 0: whatever can, 99: nothing
        bool Worn = false;  // both are hurt and hold some states
    };

    static QStringList Words(const QString &list)
    {
        QFile file(SOURCE_DIR "/tools/pack_data/words.txt");
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        const QString lists = QString::fromUtf8(file.readAll()).replace("\n  ", " ");
        return lists.section("\n" + list + ": ", 1, 1).section('\n', 0, 0).split(' ');
    }
    static bool SitsOnSkill(const QString &trait) { return trait.contains(QRegularExpression("^Skill(?!Boost)")); }

    static void AddTraits(const QString &table, const QString &list)
    {
        static const QRegularExpression bad("^(Bind|Bleed|Blind|Capture|Confuse|DamageGain|DelayDamage|Forget|Petrify|"
                                            "Poison|Pollution|Slow|Weaken)$");
        QStringList rows{"ID;ParamKey;Order;IsGood;Tag;IsVisible;MaxValue;UseValue;NeedLevel1;NeedLevel2;LevelPower0;"
                         "LevelPower1;LevelPower2"};
        for (const QString &trait : Words(list))
            rows.append(QString("%1-%2;%2;%3;%4;%5;1;9999;1;20;40;10;20;30")
                            .arg(table, trait, QString::number(rows.size()), trait.contains(bad) ? "0" : "1",
                                SitsOnSkill(trait) ? "ForSkill" : ""));
        Tables::Add(table, rows);
    }

    void LoadTables() override
    {
        static int loading = -1;
        if (loading == Masters::Loading()) return;
        GameContent::Load();
        const JsonDocument names(Masters::GetJsonLoadedMastersNum().toUtf8());
        Masters::Clear();
        Masters::Values = {};
        for (int i = 0; i < names.Root().Size(); ++i) Tables::Add(names.Root().KeyAt(i), {"ID"});
        AddTraits("effect", "parameter");
        AddTraits("roomstate", "room state");
        AddTraits("skillmod", "skill mod");
        // clang-format off
        Tables::Add("job", {"ID;PossSkills", "Job;Skill"});
        Tables::Add("skill", {"ID;Order;Cooldown;CooldownLv1;CooldownLv2;UseTurn;OnceOnly;NeedLevel1;NeedLevel2",
            "Skill;1;5;5;5;1;0;1;3",
            "Trick;2;2;2;2;0;1;1;3"});
        Tables::Add("sknode", {"ID;ParentID;ParamKey;Order;Type;Relate;Power;Effect;Accuracy;Turn",
            "1;Skill;Default;1;Attack;STR;50;;90;0",
            "2;Skill;Default;2;Add;Const;10;Bleed;90;5",
            "3;Skill;Default;3;Heal;PIE;50;;0;0",
            "4;Skill;Default;4;Shield;DEX;50;;0;0",
            "5;Skill;Default;5;Barrier;Const;3;;0;0",
            "6;Skill;Default;6;Gain;INT;10;Luck;0;3",
            "7;Trick;Default;1;SelfDmg;Const;20;;0;0"});
        // clang-format on
        loading = Masters::Loading();
    }
    void TearDown() override
    {
        FightTest::TearDown();
        Masters::Clear();
    }

    // Both fighters have 100 for every stat and 500 HP.
    Facts After(const Deed &deed, const std::function<void()> &give)
    {
        SetUp();
        Run::CurrentChara->JobID = "Job";
        for (const Fighter &fighter : {hero, foe}) {
            fighter->SetLevel(46);
            Hold(fighter, "Skill")->SkillLevelPlus = deed.Worn;
            Hold(fighter, "Trick", 5);
            fighter->SetMaxHP(500);
            fighter->SetHP(500);
            if (!deed.Worn) continue;
            for (const char *state : {"STR", "DEX", "INT", "PIE", "DamageReduce", "Reflect", "Pursuit", "Poison",
                     "Shield", "Heal", "Vampire"})
                Give(fighter, QString(state), 10);
            fighter->SetShield(20);
            fighter->SetHP(90);
        }
        Hold(hero, "Trick");
        give();

        Facts facts;
        Run::BattleFailed.AddListener([&](const QString &failure) { facts["fault"] = failure; });
        Random::Script(std::deque<double>(500, deed.Draw));
        deed.Do(hero, foe);
        Random::Script({});
        Run::BattleFailed.RemoveAllListeners();
        facts.insert(Now());
        facts["exp"] = TextFormat::Number(hero->Exp());
        return facts;
    }

    static void Compare(const QStringList &lines)
    {
        const QString known = SOURCE_DIR "/tests/battle/traits.txt";
        QFile now(QCoreApplication::applicationDirPath() + "/traits.txt");
        EXPECT_TRUE(now.open(QIODevice::WriteOnly) && now.write(lines.join('\n').toUtf8() + '\n') > 0);
        now.close();
        QProcess diff;
        diff.start("diff", {known, now.fileName()});
        EXPECT_TRUE(diff.waitForFinished());
        if (diff.exitCode() != 0)
            ADD_FAILURE() << "What they did (<) and what they do now (>):\n"
                          << diff.readAll().left(3000).toStdString() << "\n\nIf that is meant: cp '"
                          << now.fileName().toStdString() << "' '" << known.toStdString() << "'";
    }
};

// The foe acts when the hero uses no skill.
static void Act(const StoredBattlerData::HeldSkill &skill = nullptr)
{
    Run::TempSelectedSkill = skill;
    Run::CurrentChara->CurrentEnemyBattler->SetActOrder(skill ? 0 : -1);
    PlayedFight().PlayTurn();
}

TEST_F(TraitsTest, DoWhatTheyDid)
{
    // clang-format off
    const Deed deeds[] = {
        {"acts", AFTER(Act(hero->Skills.first())), 10},
        {"suffers", AFTER(Act()), 10},
        {"acts worn", AFTER(hero->SetBarrier(2); Act(hero->Skills.first())), 10, true},
        {"suffers worn", AFTER(Act()), 10, true},
        {"acts luckily but confused", AFTER(Give(hero, "Confuse"); Act(hero->Skills.first())), 0},
        {"suffers bad luck", AFTER(Act()), 0},
        {"misses", AFTER(Act(hero->Skills.first())), 99},
        {"uses a trick", AFTER(Act(hero->Skills.last())), 10},
        {"parries", AFTER(Give(hero, "Parry", 50); Act()), 10},
        {"dodges", AFTER(Give(hero, "Avoid", 50); Act()), 10},
        {"falls", AFTER(hero->SetHP(1); Act()), 10},
        {"meets a foe", AFTER(Give(hero, "Barrier", 2); Run::CurrentChara->AfterSetEnemyBattleInit()), 10, true},
        {"beats a boss", AFTER(
            Run::CurrentChara->CurrentRoom->AddEvent(Run::ROOM_TYPE_BOSS, 0);
            foe->IsBoss = true;
            foe->SetHP(0);
            hero->SetExp(hero->NeedExpNext() - 1);
            BattleSettlement::FinishBattleScreen()), 10},
    };
    const std::pair<const char *, std::function<void(const QString &)>> kinds[] = {  // by their lists in words.txt
        {"parameter", [&](const QString &trait) {
            if (SitsOnSkill(trait)) hero->Skills.first()->AddSkillState(trait, 30, 5);
            else Give(hero, trait, 30);
        }},
        {"burden", [](const QString &trait) { Curse(trait); }},
        {"room state", [](const QString &trait) { SetRoom(trait); }},
        {"skill mod", [&](const QString &trait) { hero->Skills.first()->SkillModID = "skillmod-" + trait; }},
    };
    // clang-format on

    QStringList lines;
    QList<Facts> plain;
    for (const Deed &deed : deeds) {
        plain.append(After(deed, [] {}));
        Facts all = plain.last();
        for (const auto &[count, value] : Run::CurrentChara->Statistic->Values)
            all["#" + count] = TextFormat::Number(value.Current());
        for (const QString &fact : all.keys()) lines.append(QString("(%1): %2=%3").arg(deed.Name, fact, all[fact]));
    }
    for (const auto &[kind, give] : kinds)
        for (const QString &trait : Words(kind)) {
            QSet<std::string> told = {""};
            for (size_t i = 0; i < std::size(deeds); ++i) {
                Facts without = plain[i], with = After(deeds[i], [&] { give(trait); });
                for (Facts *facts : {&without, &with}) facts->remove("hero " + trait + "*");  // the trait itself
                const std::string change = Difference(without, with);
                if (told.contains(change)) continue;
                told.insert(change);
                lines.append(QString("%1 %2, %3: ").arg(kind, trait, deeds[i].Name) + QString::fromStdString(change));
            }
        }
    Compare(lines);
}
