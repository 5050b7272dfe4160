#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// How the two sides meet at the start of each wave.
enum class WaveEntrance {
    PARTY_WALKS_ON = 1,  // and the view follows it to the next wave
    MONSTERS_WALK_IN = 2,
    BOTH_WALK_IN = 3,
    PARTY_WALKS_IN = 4,
};

enum class StageKind { NORMAL = 0, CAT_RUN = 1 };

/// Each of the far isles, chapters 6 to 16, has a battlefield of its own: `Map` 100 + its chapter.
constexpr bool isFarMap(int map) { return map > 100; }
/// The battlefield whose layers and pieces a battlefield has: all far ones are cut like the tenth.
constexpr int layoutOfMap(int map) { return isFarMap(map) ? 10 : map; }

/// The face of a stage on maps and screens.
struct StageFace {
    int64_t character = 0;
    bool boss = false;
    int scale = 100;  // percent
    PARTS(StageFace, character, boss, scale)
};

/// A monster and the formation slot where it stands.
struct MonsterAtSlot {
    int64_t monster = 0;
    int slot = 0;
    PARTS(MonsterAtSlot, monster, slot)
};

/// A monster that follows a script in its choice of skills.
struct ScriptedMonster {
    int64_t monster = 0;
    int64_t ai = 0;  // Ai
    PARTS(ScriptedMonster, monster, ai)
};

/// What has to be so before a stage can be entered; 0 for what doesn't matter.
struct StageOpening {
    int64_t event = 0;  // a story event that is over
    First<int> level;   // the leader's
    FIELDS(StageOpening, event, level)
};

/// What a stage may give, some of it without a count.
struct ShownDrops : std::vector<ItemCount> {
    using std::vector<ItemCount>::vector;
    ShownDrops(std::vector<ItemCount> drops) : std::vector<ItemCount>(std::move(drops)) {}
    void read(const CellValue& value);
};

/// One fight: who waits where, how strong, and what is to be seen, heard and won. All stage tables
/// have rows of this shape; each lists the columns that it has, and the others keep these values.
struct StageRow {
    static constexpr const char* TABLE = "Stage";
    int64_t Stage_ID = 0;
    TextId Stage_Name;
    int64_t Belong_Fortress = 0;  // its area or ruin
    int64_t Front_Stage_ID = 0;
    int64_t Follow_Stage_ID = 0;
    int Stamina = 0;                      // its cost, and the leader's experience
    int Hero_Exp = 0;                     // for each pet of the party
    int Orun = 0;                         // coins
    ShownDrops Show_Drop;                 // without counts in the campaign
    std::vector<ItemCount> First_Reward;  // for the first time with five stars
    std::vector<int64_t> Drop;            // lotteries, which the server draws
    StageFace Boss_Image;
    int Map = 0;
    MaybeText BGM;  // empty: the music goes on
    WaveEntrance Monster_POType = WaveEntrance::PARTY_WALKS_ON;
    StageKind StageType = StageKind::NORMAL;

    // By wave; a wave may be missing.
    std::vector<std::vector<int64_t>> Monster_List;  // by slot, 0 for nobody
    std::vector<std::vector<int>> Boss;              // slots
    std::vector<First<int>> Blood;                   // style of the boss's bar, 0 for none

    /// Helpers on the player's side. On a cat run: the cats, in groups that start together.
    std::vector<std::vector<MonsterAtSlot>> Yuanzhu_List;
    /// Fits the monsters to the stage: percent of life, attack and magic attack, both damage
    /// reductions, percent of attack speed and SP gain, star, and the power that they shall have
    /// together (negative: in percent of the player's best).
    std::vector<double> Att_Aid;
    std::vector<ScriptedMonster> Ai;
    std::vector<int64_t> Z_Event;  // story events of the fight

    StageOpening Open_Con;
    int64_t Begin_Talk = 0;             // before the first fight
    std::vector<int64_t> Opening_Talk;  // by wave
    std::vector<int64_t> Ending_Talk;   // by wave
    int64_t Win_Talk = 0;
    int64_t Lost_Talk = 0;
    // For the server.
    int ADDITIONAL_REWARD = 0;
    int64_t Force_Drop = 0;
    int64_t First_Talk = 0;

    COLUMNS(StageRow, Stage_ID, Stage_Name, Belong_Fortress, Front_Stage_ID, Follow_Stage_ID,
            Stamina, Hero_Exp, Orun, Show_Drop, First_Reward, Drop, Boss_Image, Map, BGM,
            Monster_POType, StageType, Monster_List, Boss, Blood, Yuanzhu_List, Att_Aid, Ai,
            Z_Event, Open_Con, Begin_Talk, Opening_Talk, Ending_Talk, Win_Talk, Lost_Talk,
            ADDITIONAL_REWARD, Force_Drop, First_Talk)
};

/// The stages of the ruins.
struct Stage_YijiRow : StageRow {
    static constexpr const char* TABLE = "Stage_Yiji";
    TextId Describe;
    std::vector<int64_t> Drop2;  ///< unused: more lotteries
    COLUMNS(Stage_YijiRow, Stage_ID, Stage_Name, Describe, Belong_Fortress, Front_Stage_ID,
            Follow_Stage_ID, Stamina, Hero_Exp, Orun, Show_Drop, First_Reward, Drop, Boss_Image,
            Map, BGM, Monster_POType, Monster_List, Boss, Blood, Att_Aid, ADDITIONAL_REWARD, Drop2,
            First_Talk)
};

/// The stages of the guild's campaign, whose monsters stay worn down between fights.
struct Stage_ghRow : StageRow {
    static constexpr const char* TABLE = "Stage_gh";
    int jianzhu = 0;                    // the building on its button, 0 for the layout's own
    std::vector<int64_t> Canyu_Reward;  // shown for taking part
    COLUMNS(Stage_ghRow, Stage_ID, Stage_Name, Front_Stage_ID, Follow_Stage_ID, Stamina, Hero_Exp,
            Orun, Drop, Boss_Image, Map, BGM, Monster_POType, Monster_List, Boss, Blood, Att_Aid,
            Belong_Fortress, jianzhu, Show_Drop, Canyu_Reward, First_Reward, StageType,
            Yuanzhu_List, Z_Event, Open_Con, Begin_Talk, Opening_Talk, Ending_Talk,
            ADDITIONAL_REWARD, Force_Drop, First_Talk)
};

/// The levels of the hunting ground.
struct Stage_LeyuanRow : StageRow {
    static constexpr const char* TABLE = "Stage_Leyuan";
    int64_t Basic_Power = 0;
    int RandMove = 0;
    int Extra_Reward = 0;
    COLUMNS(Stage_LeyuanRow, Stage_ID, Stage_Name, Front_Stage_ID, Follow_Stage_ID, Stamina,
            Hero_Exp, Orun, Drop, Boss_Image, Map, BGM, Monster_POType, Monster_List, Boss, Blood,
            Att_Aid, Show_Drop, Ai, Basic_Power, RandMove, Extra_Reward)
};

/// The stages of the cat lab, each for the fragments of one pet.
struct Stage_CatlabRow : StageRow {
    static constexpr const char* TABLE = "Stage_Catlab";
    int Extra_Reward = 0;
    std::vector<ItemCount> Lost_Drop;  // what a defeat still gives
    COLUMNS(Stage_CatlabRow, Stage_ID, Stage_Name, Front_Stage_ID, Follow_Stage_ID, Stamina,
            Hero_Exp, Orun, Drop, Boss_Image, Map, BGM, Monster_POType, Monster_List, Boss, Blood,
            Att_Aid, Show_Drop, Ai, Extra_Reward, Lost_Drop)
};

/// The mines of the influence war and the guards of its field and world mines.
struct Stage_InfluenceRow : StageRow {
    static constexpr const char* TABLE = "Stage_Influence";
    int Production = 0;  // ore per ten minutes
    int Stage_Icon = 0;
    int Type = 0;  // 1: a stage of the player's own track
    int64_t Basic_Power = 0;
    COLUMNS(Stage_InfluenceRow, Stage_ID, Stage_Name, Front_Stage_ID, Follow_Stage_ID, Stamina,
            Hero_Exp, Orun, Drop, Boss_Image, Map, BGM, Monster_POType, Monster_List, Boss, Blood,
            Att_Aid, Production, Type, Stage_Icon, Basic_Power)
};

/// The same stages as the server keeps them.
struct Influence_StageRow : Stage_InfluenceRow {
    static constexpr const char* TABLE = "Influence_Stage";
    COLUMNS(Influence_StageRow, Stage_ID, Stage_Name, Front_Stage_ID, Follow_Stage_ID, Stamina,
            Hero_Exp, Orun, Drop, Boss_Image, Map, BGM, Monster_POType, Monster_List, Boss, Blood,
            Att_Aid, Production)
};

}  // namespace game
