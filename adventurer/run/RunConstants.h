/*
 * Fixes the strings and numbers by which events, room states, seeded draws and fighters are known.
 * Nothing is computed here and no object is needed: Run inherits the class, so other code writes
 * Run::ROOM_TYPE_BOSS and the like. The strings are plain character pointers. Comparing one with a
 * QString compares the text, while == between two of them compares addresses. A value that already
 * stands in a save has to keep its spelling or number, whatever becomes of its name.
 */
#pragma once

// The words and numbers by which rooms, their events and fighters are told apart in saves and rules.
class RunConstants {
public:
    // ---- what a room's event is

    static constexpr auto ROOM_TYPE_BATTLE = "battle";
    // Drawn and prepared like a plain battle: EnemyKind::All gives both types the same finder and
    // the same setter.
    static constexpr auto ROOM_TYPE_RISKY = "risky";
    // With the curse FSP00046 above 0 the enemy comes from the disasters, but still gets the level
    // and score of a boss.
    static constexpr auto ROOM_TYPE_BOSS = "boss";
    static constexpr auto ROOM_TYPE_CONQUEST = "conquest";
    static constexpr auto ROOM_TYPE_DISASTER = "disaster";
    static constexpr auto ROOM_TYPE_ROAMER = "roamer";
    static constexpr auto ROOM_TYPE_OPENED_PLAYER_CORPSE = "pcorpse";
    static constexpr auto ROOM_TYPE_SEASON_BOSS = "seasonboss";
    static constexpr auto ROOM_TYPE_SPECIAL_BATTLE = "sbattle";
    // Has no row in EnemyKind::All, so _GoProgressRoom_Battle brings no enemy for it; the same
    // holds for "roamer" and "jbattle-d".
    static constexpr auto ROOM_TYPE_MIMIC_BATTLE = "mimic";
    static constexpr auto ROOM_TYPE_JOB_BATTLE_DRAGOON = "jbattle-d";
    static constexpr auto ROOM_TYPE_BATTLE_PROPHET = "pbattle";
    static constexpr auto ROOM_TYPE_PROPHET = "prophet";
    static constexpr auto ROOM_TYPE_AFTER_PROPHET = "aprophet";
    static constexpr auto ROOM_TYPE_REVIVAL_SEASON_BOSS = "r-seasonboss";
    static constexpr auto ROOM_TYPE_CORPSE = "coapse";
    static constexpr auto ROOM_TYPE_EVENT = "event";
    static constexpr auto ROOM_TYPE_EVENT_BY_MASTER = "m-event";
    static constexpr auto ROOM_TYPE_CLASSIC = "classic";
    static constexpr auto ROOM_TYPE_BATTLE_BY_MASTER = "m-battle";
    static constexpr auto ROOM_TYPE_ENTER_NIGHTMARE = "e-nightmare";
    static constexpr auto ROOM_TYPE_ENTER_HELL = "e-hell";
    static constexpr auto ROOM_TYPE_ENTER_KARMA = "e-karma";
    static constexpr auto ROOM_TYPE_SPREAD_CURSE = "s-curse";
    static constexpr auto ROOM_TYPE_SPREAD_CURSE_RESULT = "s-curse-res";
    static constexpr auto ROOM_TYPE_GAIN_ITEM = "gainitem";
    static constexpr auto ROOM_TYPE_DEFEAT = "defeat";
    static constexpr auto ROOM_TYPE_OPENED_CONQUEST = "openconq";
    static constexpr auto ROOM_TYPE_OPENED_DISASTER = "opendisaster";
    static constexpr auto ROOM_TYPE_CORPSE_EQUIP = "corpse-eq";
    static constexpr auto ROOM_TYPE_CORPSE_SKILL = "corpse-sk";
    // Added as a further event when the conquest enemy is set in a room with RoomTreasure.
    static constexpr auto ROOM_TYPE_CORPSE_LEGEND = "corpse-lg";
    static constexpr auto ROOM_TYPE_REGISTER_VERSUS = "register-versus";
    // This word also begins the two below it, so the types must be compared whole; a test by
    // prefix would take all three for one.
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS = "d-boss";
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS_BATTLE = "d-boss-battle";
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS_AFTER = "d-boss-after";
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS_100 = "boss100";
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS_100_BATTLE = "boss100-battle";
    static constexpr auto ROOM_TYPE_DUNGEON_BOSS_100_AFTER = "boss100-after";
    static constexpr auto ROOM_TYPE_MULTIPLE_ROOM_STATE = "multi-state";
    static constexpr auto ROOM_TYPE_VERSUS_BATTLE = "karma-battle";
    static constexpr auto ROOM_TYPE_HALL_OF_FAME = "halloffame";
    static constexpr auto ROOM_TYPE_EQUIP_SHOP = "eq-shop";
    // Capitalised from here on, and QString's == heeds case: "revive" would not match.
    static constexpr auto ROOM_TYPE_REVIVE = "Revive";
    static constexpr auto ROOM_TYPE_EVENT_FORGE = "Forge";
    static constexpr auto ROOM_TYPE_EVENT_REFINE = "Refine";
    static constexpr auto ROOM_TYPE_EVENT_SKILL_MOD = "SkillMod";
    static constexpr auto ROOM_TYPE_EVENT_LEARN_SKILL = "LearnSkill";

    // ---- what happens in it

    enum {
        // The names count up from 1 to 42 at ROOM_EVENT_TYPE_SKILL_MOD. One inserted in the middle
        // would shift the number of all that follow up to there; a new one belongs after the last,
        // where 43 to 50 are free.
        ROOM_EVENT_TYPE_CHANGE_SKILL = 1,
        ROOM_EVENT_TYPE_CHANGE_EQUIP,
        ROOM_EVENT_TYPE_HEAL,
        ROOM_EVENT_TYPE_LIGHT,
        ROOM_EVENT_TYPE_SHORTCUT,
        ROOM_EVENT_TYPE_VIT,
        ROOM_EVENT_TYPE_HIDE,
        ROOM_EVENT_TYPE_GLYPH,
        ROOM_EVENT_TYPE_MAP,
        ROOM_EVENT_TYPE_VOICE,
        ROOM_EVENT_TYPE_FORGE,
        ROOM_EVENT_TYPE_STORE,
        ROOM_EVENT_TYPE_CHEST,
        ROOM_EVENT_TYPE_REST,
        ROOM_EVENT_TYPE_EXPLODE,
        ROOM_EVENT_TYPE_TRAP,
        ROOM_EVENT_TYPE_ACID,
        ROOM_EVENT_TYPE_PARALYZE,
        ROOM_EVENT_TYPE_MAZE,
        ROOM_EVENT_TYPE_IRON,
        ROOM_EVENT_TYPE_ALARM,
        ROOM_EVENT_TYPE_SEAL,
        ROOM_EVENT_TYPE_LUCK,
        ROOM_EVENT_TYPE_PICK_OTHER_EQUIP,
        ROOM_EVENT_TYPE_CAPTURE,
        ROOM_EVENT_TYPE_STEELEYES,
        ROOM_EVENT_TYPE_SHIELD,
        ROOM_EVENT_TYPE_POWERUP,
        ROOM_EVENT_TYPE_ARMOR,
        ROOM_EVENT_TYPE_JOB_SAINT,
        ROOM_EVENT_TYPE_SPEEDUP,
        ROOM_EVENT_TYPE_TELEPORT,
        ROOM_EVENT_TYPE_GLINT,
        ROOM_EVENT_TYPE_RUMMAGE,
        ROOM_EVENT_TYPE_COFFIN,
        ROOM_EVENT_TYPE_JOB_DRAGOON,
        ROOM_EVENT_TYPE_LITHOGRAPH,
        ROOM_EVENT_TYPE_LEARN_SKILL,
        ROOM_EVENT_TYPE_REFINE,
        ROOM_EVENT_TYPE_JOB_DARDELF,
        ROOM_EVENT_TYPE_CHANGE_CAMPITEM,
        ROOM_EVENT_TYPE_SKILL_MOD,
        // A second block, 51 to 55, set apart so that the first can grow without moving it.
        ROOM_EVENT_TYPE_NOARMOR = 51,
        ROOM_EVENT_TYPE_SLOW,
        ROOM_EVENT_TYPE_BLEED,
        ROOM_EVENT_TYPE_LAB_PARTS,
        ROOM_EVENT_TYPE_LAB_PARTS_RARE,
        ROOM_EVENT_TYPE_ONLYTEXT_RESULT = 99,
    };

    // ---- states and colours of rooms; a state is the `Order` of its "roomstate" row

    enum {
        ROOM_STATE_DARK = 1,
        ROOM_STATE_CLOSED,
        ROOM_STATE_BLESS,
        ROOM_STATE_BURN,
        ROOM_STATE_ELECTRIC,
        ROOM_STATE_SWAMP,
        ROOM_STATE_CHILL,
        ROOM_STATE_FALLING,
        ROOM_STATE_DROWN,
        ROOM_STATE_NARROW,
        ROOM_STATE_ZONE,
        ROOM_STATE_TAILWIND,
        ROOM_STATE_VAST,
        ROOM_STATE_TORCH,
        // Limits, not states of their own: 8 equals ROOM_STATE_FALLING, so the beginner's range
        // ends there, and 14 equals ROOM_STATE_TORCH. A state added after the torch needs
        // ROOM_STATE_MAX_NUM raised with it.
        ROOM_STATE_MAX_NUM_BEGINNER = 8,
        ROOM_STATE_MAX_NUM = 14,
        // Colours run from 0 to 7, which is why BossByColor pads its tally to eight entries.
        ROOM_COLOR_MAX_NUM = 7,
    };

    // ---- added to the seed of a seeded dungeon, one for each thing that is drawn from it

    static constexpr int SEED_ADD_FOR_BOSS_9 = 96370598;
    // The addends differ so that draws from one seed do not repeat each other. Changing one
    // changes what the same seed yields.
    static constexpr int SEED_ADD_FOR_BOSS_10 = 62294060;
    static constexpr int SEED_ADD_FOR_BOSS_25 = 23850398;
    static constexpr int SEED_ADD_FOR_BOSS_100 = 26145263;
    static constexpr int SEED_ADD_FOR_BOSS_EACH_FLOOR = 70871584;
    static constexpr int SEED_ADD_FOR_ROOMSTATE = 12693289;
    static constexpr int SEED_ADD_FOR_DUNGEON_VALUE = 19645690;
    static constexpr int SEED_ADD_FOR_WEEKLY_DUNGEON = 84229961;
    static constexpr int SEED_ADD_FOR_WEEKLY_DUNGEON_HARD = 22328844;
    // The largest addend: a seed kept in a 32-bit int may be at most 2,049,615,253, or the sum
    // overflows.
    static constexpr int SEED_ADD_FOR_HUNT_REWARD = 97868394;

    // ---- dungeons and fighters

    enum { DUNGEON_TYPE_NORMAL, DUNGEON_TYPE_HARD, DUNGEON_TYPE_HELL, DUNGEON_TYPE_KARMA };
    // StoredCharaData::Init keeps to the same limit with a literal of its own: it adds the blank
    // skill while there are at most 4.
    static constexpr int BATTLER_SKILL_NUM_MAX = 5;
    static constexpr auto BATTLER_PETRIFY_DEAD = "PDead";
    static constexpr auto BATTLER_SLAIN_DEAD = "SDead";
    static constexpr auto BATTLER_NEW_STRANGER = "Stranger";  // another player's, in the first round
    static constexpr auto BATTLER_USE_INIT_SKILL = "IniSkill";
    static constexpr auto CHARA_VAL_REVIVED = "Revived";
    // A prefix: the OpenKey of the adventurer's record follows it, so each key has its own flag.
    static constexpr auto PLAYER_PREFS_KEY_IN_BATTLE = "InBattle:";
};
