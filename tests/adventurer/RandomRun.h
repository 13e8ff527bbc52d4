/*
 * Plays an adventurer's run by itself and keeps a diary of it. The constructor puts its own user
 * data and a new adventurer into the game's globals. Play then repeats Step, which fights a
 * waiting foe, or else opens an event of the room, or else moves on. Choices go to the RunPlayer,
 * chance comes from the seeded Random, and checks along the way write what is out of bounds into
 * Fault, which ends the run. Since the user data, the current adventurer and the Frame are global,
 * only one such object can be in use at a time.
 */
#pragma once
#include "BattleSettlement.h"
#include "EventSceneActionData.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Random.h"
#include "RunPlayer.h"
#include "StoredContractData.h"
#include "StoredLabPartsData.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "battle/PlayedFight.h"

// A whole run out of a seed, on the real content and without a screen: a new player's adventurer goes from room to
// room, fights by the rules of battle, takes or leaves what it finds, until it dies or has seen enough rooms. The same
// seed gives the same run. Shops, curses and the corpses of other players are passed by.
class RandomRun {
public:
    struct Floor {
        int Rooms = 0, Level = 0;
        double Score = 0, Soulstones = 0;
    };  // all but the rooms: when it was left
    struct Diary {
        QMap<QString, int> Rooms, Enemies, Items;  // by type, by kind and rank, by rarity
        QMap<int, Floor> Floors;
        QMap<QString, int> Stalemates;  // enemies that nobody beat in 300 turns, nor they the adventurer
        QMap<QString, int> Scenes;      // by row
        QString Death;                  // by whom
        int Shops = 0;                  // behind a door that could be taken
    };

    // Rich: good lab parts on the job, a good contract, an amulet, all drawn. Best: the most that the town can make.
    // Both have read the tablets, so the prophet waits for them.
    enum Profile { New, Rich, Best };

    // With a save, the run belongs to the player of an earlier one.
    RandomRun(quint32 seed, const QString &jobID, RunPlayer &player, int dungeon = 0, Profile profile = New,
        const std::shared_ptr<StoredUserData2> &save = {})
        : player(player), week(int(seed))
    {
        // The static calls below work on this instance, so it is set first. The address of owner
        // and, further down, this are handed out, so the object must stay where it is until the
        // destructor has taken both back.
        UserData::SetInstance(&owner);
        // The save is shared, not copied: what this run gains is written into the caller's object.
        owner.Data2 = save ? save : std::make_shared<StoredUserData2>();
        UserData::UserID();  // both are drawn once for all runs
        UserData::UserPS();
        // Seeded after the two ids, which are drawn in the first run only and must not shift its
        // sequence, and before the fitting out, whose draws belong to the seed.
        Random::Seed(seed);
        Frame::I().Reset();
        Run::IsTestRunner = true;
        Run::LastCause = "";
        Run::BattleFailed.AddListener([this](const QString &failure) { Fault = failure; });
        if (profile != New) UserData::SetFreeValue("LITHOGRAPH", 5);
        const auto chara = std::make_shared<StoredCharaData>();
        // Must come before the contract is read, because both ways of fitting out gain one. For a
        // new player without a save the list is empty, value(0) gives null, and Init gets an empty
        // key.
        const QString amulet = profile == Best ? FitOutBest(jobID) : profile == Rich ? FitOut(jobID) : "";
        const auto contract = owner.Data2->Contracts.value(0);
        chara->Init("Rig", jobID, contract ? contract->OpenKey : "", "", amulet);
        SetOutAs(chara, dungeon);
    }
    // Takes back what the constructor has put into the globals. The listener captures this and the
    // instance points to owner, so neither may outlive the object.
    ~RandomRun()
    {
        Frame::I().Reset();
        Run::BattleFailed.RemoveAllListeners();
        Run::CurrentChara.reset();
        Run::LastAttacker.reset();
        Run::IsTestRunner = false;
        UserData::SetInstance(nullptr);
    }

    Diary Seen;
    int Moves = 0;
    QString Fault;  // what went wrong; empty while all is well

    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static StoredBattlerData &Hero() { return *Chara().CharaBattler; }
    bool IsOver() const { return isOver || !Fault.isEmpty(); }

    // So many rooms further, and all that happens in them.
    void Play(int rooms)
    {
        // Reaching the number of rooms is not enough: the last room must also be quiet. With Moves
        // at 10, Play(5) makes the 15th move and then goes on stepping until its foe and its
        // events are done. Play(0) only finishes the present room.
        for (const int last = Moves + rooms; !IsOver(); Step())
            if (Moves == last && IsQuiet()) return;
    }

    static QByteArray Record() { return PlayedFight::Record(); }
    void SaveAndLoad()
    {
        PlayedFight saved;
        saved.SaveAndLoad();
        // Appended, so that a fault from before is kept.
        Fault += saved.Fault;
    }

    void SetOutAs(const std::shared_ptr<StoredCharaData> &chara, int dungeon)
    {
        chara->ThisDungeonTypes = chara->CharaBattler->ThisDungeonTypes = dungeon;
        chara->SeedForDungeon = week;
        // Hero() reads through Run::CurrentChara, so the adventurer has to be in place before the
        // dungeon's states are added below.
        Run::CurrentChara = chara;
        // Keys that begin with "DefStat:" name a state that the dungeon gives from the start.
        // section(':', 1) keeps what follows the first colon, so "DefStat:Slow" would add "Slow".
        for (const auto &[key, amount] : chara->ThisDungeon()->AllDungeonValue())
            if (key.startsWith("DefStat:"))
                Hero().AddFoodParam(key.section(':', 1), chara->ThisDungeon()->DungeonValue(key));
        Hero().SetCurrentParamList();
    }

    // States for the whole run, which begins in full health.
    static void SetOutWith(const Records<StoredStateData> &states)
    {
        for (const StateRecord &state : states) Hero().AddFoodParam(state->ParamKey, state->value);
        Hero().SetCurrentParamList();
        // Comes last, because the added states may change MaxHP.
        Hero().SetHP(Hero().MaxHP());
    }

    // Goes on with another adventurer, for example a loaded one. Seen and Moves are kept, so the
    // diary and the count of rooms run on.
    void GoOnAs(const std::shared_ptr<StoredCharaData> &chara)
    {
        Run::CurrentChara = chara;
        isOver = false;
        Fault = "";
    }

    // A fight that leaves no trace, from full health and with these states added: the share of the foe's health that
    // the adventurer takes. The same seed gives the same foe.
    double Spar(quint32 seed, int level, const Records<StoredStateData> &added)
    {
        // The fight is fought by a deep copy, while the real adventurer waits in this pointer and
        // is put back at the end. Fight's settlement is not called here, so no win or defeat is
        // booked.
        const auto real = std::exchange(Run::CurrentChara, Json::DeepCopy(Chara()));
        Frame::I().Reset();
        Run::ContinuousTurn = 0;
        SetOutWith(added);
        // Seeded right before the foe is chosen, so that nothing done earlier can change which one
        // comes up.
        Random::Seed(seed);
        const auto isFloorBoss = [](const ExMasterData *row) { return row->BossFlg() == 1; };
        Chara().SetCurrentEnemyBattlerCommon(Masters::GetOneByCond("enemy", isFloorBoss, true), level, 0, true);
        Chara().AfterSetEnemyBattleInit();
        RunFight fight(player);
        fight.Open();
        fight.Play(60);
        const StoredBattlerData &foe = *Chara().CurrentEnemyBattler;
        // A foe of 1000 hit points with 250 left gives 0.75. The clamp keeps the share within 0
        // and 1 if the foe ends below zero or above its maximum.
        const double taken = std::clamp(1 - foe.HP() / foe.MaxHP(), 0.0, 1.0);
        Run::CurrentChara = real;
        return taken;
    }

private:
    // Both give the amulet.
    static QString FitOut(const QString &jobID)
    {
        const int category = Masters::GetByID(jobID)->JobCategory();
        // Takes parts that may turn up, of rarity 4 or more, and made for this job's category or
        // for no particular one. mid() below gives fewer than REMODEL_MAX if fewer fit.
        MasterRows parts = Masters::GetByCond(
            "lab",
            [category](const ExMasterData *row) {
                return row->AllowPop() && row->Rarity() >= 4 && (!row->JobCategory() || row->JobCategory() == category);
            },
            true);
        for (const ExMasterData *part : parts.mid(0, UserData::REMODEL_MAX))
            UserData::EquipPartsToJob(jobID, StoredLabPartsData::Made(*part->StateFromThis()));
        UserData::GainNewContract(Masters::GetOneByCond(
            "food", [](const ExMasterData *row) { return row->Rarity() == 4; }, true));
        return MasterQuery::GetRandomAmuletSkillPickup(3)->ID;
    }

    QString FitOutBest(const QString &jobID)
    {
        for (const char *part : {"LB000050", "LB000020", "LB000024", "LB000027", "LB000036"})
            UserData::EquipPartsToJob(jobID, StoredLabPartsData::Made(*Masters::GetByID(part)->StateFromThis()));
        // The contract must be gained before the loop, because first() needs a list that is not
        // empty. The others are merged into the first one, which is also the one that the
        // constructor hands to Init.
        UserData::GainNewContract(Masters::GetByID("FD000021"));
        for (const char *material : {"FD000022", "FD000020", "FD000012"})
            owner.Data2->Contracts.first()->MergeContract(
                *StoredContractData::MakeByFoodMaster(Masters::GetByID(material)));
        return "SK008009";
    }

    using Room = StoredRoomData;
    using Event = StoredRoomEventData;

    static bool IsQuiet() { return !Chara().CurrentEnemyBattler && Chara().CurrentRoom->NewRoomEvents.isEmpty(); }

    // One thing at a time, and the order matters: a foe is dealt with before the room's events,
    // and the hero leaves only when both are gone. Opening an event may bring a foe or another
    // event, which the next call then finds.
    void Step()
    {
        if (Chara().CurrentEnemyBattler) Fight();
        else if (const auto event = Chara().CurrentRoom->Recent()) Open(*event);
        else Move();
    }

    // ---- moving

    void Move()
    {
        // Holds at the start of a run, before any rooms have been laid out. The lines below need
        // at least the indices 0 and 1.
        if (Chara().ProgressRooms.size() < 6) Chara().ResetFloorRoomsData();
        QList<int> open;
        // Only the first two rooms can be entered from here; those after them lie behind one of
        // these doors. The player is offered the open ones by index.
        for (int index : {0, 1})
            if (!Chara().ProgressRooms[index]->Closed) open.append(index);
        if (open.isEmpty()) {
            Fault = "no way on";
            return;
        }
        // Counted before the move, because the step replaces the rooms ahead. Shops behind both
        // open doors count, also the one not taken.
        for (const int index : std::as_const(open))
            for (const auto &event : std::as_const(Chara().ProgressRooms[index]->NewRoomEvents))
                Seen.Shops += event->RoomType == Run::ROOM_TYPE_EQUIP_SHOP;
        Chara().GoProgressRoom(player.Room(Chara(), open));
        ++Moves;
        // CurrentFloor is read after the step, so a room that begins a new floor counts for the
        // new one. A missing key in a QMap starts with zeros, so nothing has to be set up first.
        ++Seen.Floors[Chara().CurrentFloor].Rooms;
        const auto &events = Chara().CurrentRoom->NewRoomEvents;
        if (events.isEmpty()) ++Seen.Rooms["(nothing)"];
        for (const auto &event : events) ++Seen.Rooms[event->RoomType];
        CheckRooms();
    }

    void Expect(const char *what, double value, double least, double most)
    {
        // Keeps the first fault, since later ones may only follow from it. The range is tested for
        // being met and then negated, so a value that is not a number fails too; value < least ||
        // value > most would let it pass.
        if (Fault.isEmpty() && !(value >= least && value <= most)) Fault = QString("%1 is %2").arg(what).arg(value);
    }

    // Runs after each move, before foes and events are dealt with. The hero must still have 1 HP,
    // since walking never kills, and may exceed MaxHP only with Overheal.
    void CheckRooms()
    {
        const StoredCharaData &run = Chara();
        Expect("the number of rooms ahead", run.ProgressRooms.size(), 6, 8);
        Expect("the floor", run.CurrentFloor, 1, 200'000);
        Expect("the progress on the floor", run.ProgressInFloor, 0, 2e6);
        Expect("the rate of bosses", run.CurrentBossRate, 6, 1e9);
        Expect("the score", run.CurrentScore, 0, 1e12);
        Expect("the number of rerolls", run.LastRerollNum(), 0, 12);
        Expect("the hero's HP", Hero().HP(), 1, Hero().HasP("Overheal") ? 1e9 : Hero().MaxHP());
        for (const auto &room : run.ProgressRooms) {
            Expect("a room's colour", room->RoomColor, 0, 7);
            Expect("the number of a room's events", room->NewRoomEvents.size(), 0, 4);
            // The comparison serves as the lower bound: a room with a RoomState must list at least
            // 1 state, one without may list 0.
            Expect("the number of a room's states", room->ThisRoomStateList().size(), room->RoomState > 0, 2);
        }
    }

    // ---- fights

    struct RunFight : PlayedFight {
        explicit RunFight(RunPlayer &player) : player(player) {}
        // Called with the skills that are ready; the choice is passed on to the player of the run,
        // together with the hero as he stands at that moment.
        StoredBattlerData::HeldSkill Pick(const Records<StoredUsingSkillData> &ready) override
        {
            return player.Skill(Hero(), ready);
        }
        RunPlayer &player;
    };

    // The names in the table are found by BossFlg, clamped to 0 to 10 so that a higher number
    // cannot read past the end. A foe without an enemy row is a wanderer. Ranks are padded to two
    // places, "rank  7" and "rank 10", so that the sorted keys of the diary follow the numbers.
    static QString KindOf(const StoredBattlerData &foe)
    {
        static const char *const kinds[] = {"", "floor boss", "big boss", "conqueror", "disaster", "prophet", "", "",
            "special", "season boss", "season boss"};
        const ExMasterData *enemy = foe.ThisEnemy();
        if (!enemy) return "wanderer";
        if (enemy->BossFlg() == 0)
            return enemy->Rank() > 0 && enemy->Rank() <= 10 ? QString("rank %1").arg(enemy->Rank(), 2) : "dungeon boss";
        return kinds[std::clamp(enemy->BossFlg(), 0, 10)];
    }

    static bool CanStrike()
    {
        return std::ranges::any_of(
            Hero().Skills, [](const auto &skill) { return skill->ThisSkill()->HasTag("foratk"); });
    }

    void Fight()
    {
        const Fighter hero = Chara().CharaBattler, foe = Chara().CurrentEnemyBattler;
        const QString kind = KindOf(*foe);
        // Read before the fight, so the figures at the end go to the floor on which it was fought.
        const int floor = Chara().CurrentFloor;
        ++Seen.Enemies[kind];
        Expect("the foe's level", foe->Level(), 1, 10'000);
        Expect("the foe's HP", foe->HP(), 1, 1e9);
        RunFight fight(player);
        fight.Open();
        fight.Play(300);
        if (Fault.isEmpty()) Fault = fight.Fault;
        // The foe is dropped after the fight but the hero goes on into the next, so his marks of
        // turn order are cleared here.
        hero->Initiated = false;
        hero->SetActOrder(0);
        // The hero is asked first, so if both are dead it counts as his defeat. If neither is, he
        // has run away or the 300 turns are over, and only the latter is noted as a stalemate.
        // "unarmed: " marks those in which he had no skill for attacking.
        if (hero->IsDead()) {
            BattleSettlement::DefeatAtBattle();
            Seen.Death = kind + " " + foe->ByName;
            isOver = true;
        } else if (foe->IsDead()) {
            Frame::I().Run(BattleSettlement::FinishBattleScreen());
        } else {
            if (!hero->SuccessRunaway()) ++Seen.Stalemates[(CanStrike() ? "" : "unarmed: ") + kind + " " + foe->ByName];
            BattleSettlement::RunawayBattleScreen();
        }
        // Without this, Step would find the same foe and fight again. The figures below are
        // overwritten after each fight, so the last fight on a floor decides them.
        Chara().CurrentEnemyBattler.reset();
        Floor &left = Seen.Floors[floor];
        left.Level = hero->Level();
        left.Score = Chara().CurrentScore;
        left.Soulstones = Soulstones();
    }

    // With what finished missions have put into the gift box.
    double Soulstones() const
    {
        double all = UserData::CurrentSoulstone();
        for (const auto &gift : std::as_const(owner.Data2->GiftBox))
            if (gift->category == "Soulstone") all += gift->content.toDouble();
        return all;
    }

    // The boss is looked up by the run's seed and the floor, not simply by the current floor. As
    // in the other two ways of meeting a foe, AfterSetEnemyBattleInit has to follow once the foe
    // is in place.
    void MeetBoss(int floor, int score)
    {
        Chara().SetCurrentEnemyBattlerCommon(
            Chara().ThisDungeon()->CurrentEnemyBossForHunt(Chara().SeedForDungeon, floor),
            Chara().CurrentEnemyLevelDisaster(), score, true);
        Chara().AfterSetEnemyBattleInit();
    }

    void MeetProphet()
    {
        Chara().SetCurrentEnemyBattlerProphet(Chara().CurrentEnemyProphet());
        Chara().AfterSetEnemyBattleInit();
    }

    void MeetWanderer()
    {
        const auto other = std::make_shared<StoredCharaData>();
        other->Init("Wanderer", MasterQuery::GetRandomJob()->ID, "", "", "");
        other->CharaBattler->SetRandomCreate(*other);
        for (const auto &skill : std::as_const(other->CharaBattler->Skills)) skill->ParentIsEnemy = true;
        // SetCurrentEnemyBattlerVersus takes no argument, so the foe must already be in its place
        // when it is called. The other adventurer himself is only needed inside this method; his
        // battler is what stays behind as the foe.
        Chara().CurrentEnemyBattler = other->CharaBattler;
        Chara().SetCurrentEnemyBattlerVersus();
        other->CharaBattler->SetCurrentParamList();
        Chara().AfterSetEnemyBattleInit();
    }

    // ---- what lies in the room

    void Open(const Event &event)
    {
        const QString type = event.RoomType;
        // These types return before the event is removed, so it is still in the room when the foe
        // appears.
        if (type == Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE) return MeetBoss(25, 100'000);
        if (type == Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE) return MeetBoss(100, 1'000'000);
        if (type == Run::ROOM_TYPE_BATTLE_PROPHET) return MeetProphet();
        if (type == Run::ROOM_TYPE_ROAMER || type == Run::ROOM_TYPE_VERSUS_BATTLE) return MeetWanderer();
        // Holds the event beyond its removal, since Search and PlayScene still read from it.
        const auto found = Chara().CurrentRoom->Recent();
        Chara().RemoveRecentEvent();
        // A boss or prophet is only announced here: the event is exchanged for that of the battle,
        // the next Step opens it and brings the foe, and the one after fights. A type without a
        // branch is simply gone after the removal, which is how shops are passed by.
        if (type == Run::ROOM_TYPE_DUNGEON_BOSS) Chara().InsertRecentEvent(Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE);
        else if (type == Run::ROOM_TYPE_DUNGEON_BOSS_100)
            Chara().InsertRecentEvent(Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE);
        else if (type == Run::ROOM_TYPE_PROPHET) Chara().InsertRecentEvent(Run::ROOM_TYPE_BATTLE_PROPHET);
        else if (type == Run::ROOM_TYPE_CORPSE) Search(*found);
        else if (type == Run::ROOM_TYPE_CORPSE_EQUIP) Offer(Chara().CreateRandomNewEquip(N::Dice(0, 3), 4, 2));
        else if (type == Run::ROOM_TYPE_CORPSE_LEGEND) Offer(Chara().CreateRandomLegendaryEquip(N::Dice(0, 3), ""));
        else if (type == Run::ROOM_TYPE_CORPSE_SKILL || type == Run::ROOM_TYPE_EVENT_LEARN_SKILL)
            OfferSkill(Chara().PickupRandomNewSkill(1, 4)->ID);
        else if (type == Run::ROOM_TYPE_EVENT_FORGE) Offer(Chara().CreateForgedEquip(N::Dice(0, 3)), true);
        else if (type == Run::ROOM_TYPE_EVENT_REFINE) Offer(Chara().CreateRefinedEquip(N::Dice(0, 3)));
        else if (type == Run::ROOM_TYPE_EVENT_SKILL_MOD) ModSkill();
        else if (type == Run::ROOM_TYPE_EVENT || type == Run::ROOM_TYPE_EVENT_BY_MASTER) PlayScene(found->ThisMaster());
    }

    void PlayScene(const ExMasterData *scene)
    {
        // An event without a row of its own gets a scene by draw; if that gives none, nothing
        // happens.
        if (!scene) scene = MasterQuery::DoGachaMaster(MasterQuery::GetRandomEventScene(), "Rarity");
        if (!scene) return;
        ++Seen.Scenes[scene->ID];
        const auto yes = EventSceneActionData::ReadList(scene->YesData()),
                   no = EventSceneActionData::ReadList(scene->NoData());
        // The condition reads as (no text for "no", or the player says yes) ? yes : no. A scene
        // that offers no refusal therefore runs its yes actions without asking.
        for (const auto &action : scene->NoText().isEmpty() || player.SaysYes(Hero(), yes, no) ? yes : no)
            RunEventSceneAction(action);
        if (!Hero().IsDead()) return;
        Seen.Death = "an event scene";
        isOver = true;
    }

    void ModSkill()
    {
        if (Hero().Skills.isEmpty()) return;
        // A reference into the list, because the mixed skill below replaces the old one in its
        // place. The upper end of Dice is exclusive, so size() gives a valid index, and the empty
        // list has to be turned away before.
        auto &skill = Hero().Skills[N::Dice(0, int(Hero().Skills.size()))];
        const ExMasterData *mod = Chara().RandomSkillMod(*skill->ThisSkill());
        if (mod && skill->SkillModID.isEmpty()) skill = skill->Mixed(skill, mod->ID);
    }

    // What the corpse was given beforehand goes first, an item before a skill. Only an empty one
    // is left to the dice, which decide between a new item and a new skill.
    void Search(const Event &corpse)
    {
        if (corpse.PickingItem) Offer(corpse.PickingItem);
        else if (!corpse.PickingSkillID.isEmpty()) OfferSkill(corpse.PickingSkillID);
        else if (N::Dice() < Masters::Values.DungeonDropItemFromCorpse)
            Offer(Chara().CreateRandomNewEquip(N::Dice(0, 3), 3, 1));
        else OfferSkill(Chara().PickupRandomNewSkill(1, 4)->ID);
    }

    // A forged item keeps the lines of the worn one, also those that acid has eaten down to 0.
    void Offer(const RunPlayer::Equip &item, bool isForged = false)
    {
        int rarity = 0;
        for (const StateRecord &state : std::as_const(item->States)) {
            // The rarity noted is the highest among the states up to 3; rarer ones are left out.
            // States of rarity 1, 3 and 5 make the item "rarity 3".
            const ExMasterData *effect = state->ThisEffect();
            if (!effect) Fault = "an item with a state that nobody knows";
            else if (effect->Rarity() <= 3) rarity = std::max(rarity, effect->Rarity());
            Expect(qPrintable("the state " + state->ParamKey + " of an item"), state->value, isForged ? 0 : 0.5, 1e9);
        }
        Expect("the number of an item's states", item->States.size(), Chara().CanHaveParams(item->ThisPos) ? 1 : 0, 9);
        Expect("an item's place", item->ThisPos, 0, 2);
        // Also keeps a place outside 0 to 2 from being used as an index into Equips below.
        if (!Fault.isEmpty()) return;
        ++Seen.Items[item->IsLegend ? "legendary" : QString("rarity %1").arg(rarity)];
        if (!player.Takes(*item, *Hero().Equips[item->ThisPos])) return;
        Hero().Equips[item->ThisPos] = item;
        // The list of the equipment is made anew before the current one, so that the change of
        // item reaches the hero's values.
        Hero().SetEquipParamList();
        Hero().SetCurrentParamList();
    }

    void OfferSkill(const QString &skillID)
    {
        const auto skill = std::make_shared<StoredUsingSkillData>();
        skill->Init(Hero(), skillID);
        ++Seen.Items[QString("skill of rarity %1").arg(skill->ThisSkill()->Rarity())];
        // A negative answer leaves the skill, one beyond the end adds it, and any other replaces
        // the skill at that place.
        const int place = player.Place(Hero(), *skill);
        if (place < 0) return;
        if (place >= Hero().Skills.size()) {
            Hero().Skills.append(skill);
        } else {
            // Finding the same skill again adds both levels and 1 more: 2 held and 0 found make 3,
            // while 50 and 60 stop at 99.
            if (Hero().Skills[place]->SkillID == skillID)
                skill->SkillLevelPlus = std::min(99, Hero().Skills[place]->SkillLevelPlus + skill->SkillLevelPlus + 1);
            Hero().Skills[place] = skill;
        }
        Hero().SortSKills();
    }

    // Only referred to, so the caller's player must live longer than the run.
    RunPlayer &player;
    int week;  // the bosses and rooms of hunts and weekly dungeons
    UserData owner;
    bool isOver = false;
};
