#pragma once

#include <string>
#include <vector>

#include "app/config/Values.h"

namespace game {

/// How the two sides meet at the start of each wave.
enum class WaveEntrance {
    PARTY_WALKS_ON = 1,  // and the view follows it to the next wave
    MONSTERS_WALK_IN = 2,
    BOTH_WALK_IN = 3,
    PARTY_WALKS_IN = 4,
};

enum class StageKind { NORMAL = 0, CAT_RUN = 1 };

/// The face of a stage on maps and screens.
struct StageFace {
    int64_t character = 0;
    bool boss = false;
    int scale = 100;  // percent
    template <class Parts>
    static void parts(Parts& p) {
        p (&StageFace::character) (&StageFace::boss)(&StageFace::scale);
    }
};

/// A monster and the formation slot where it stands.
struct MonsterAtSlot {
    int64_t monster = 0;
    int slot = 0;
    template <class Parts>
    static void parts(Parts& p) {
        p (&MonsterAtSlot::monster)(&MonsterAtSlot::slot);
    }
};

/// A monster that follows a script in its choice of skills.
struct ScriptedMonster {
    int64_t monster = 0;
    int64_t ai = 0;  // Ai
    template <class Parts>
    static void parts(Parts& p) {
        p (&ScriptedMonster::monster)(&ScriptedMonster::ai);
    }
};

/// What has to be so before a stage can be entered; 0 for what doesn't matter.
struct StageOpening {
    int64_t event = 0;  // a story event that is over
    int level = 0;      // the leader's
    template <class Fields>
    static void fields(Fields& f) {
        f("event", &StageOpening::event)("level", &StageOpening::level);
    }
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
    int Stamina = 0;   // its cost, and the leader's experience
    int Hero_Exp = 0;  // for each pet of the party
    int Orun = 0;      // coins
    std::vector<ItemCount> Show_Drop;
    std::vector<ItemCount> First_Reward;  // for the first time with five stars
    StageFace Boss_Image;
    int Map = 0;
    std::string BGM;  // empty: the music goes on
    WaveEntrance Monster_POType = WaveEntrance::PARTY_WALKS_ON;
    StageKind StageType = StageKind::NORMAL;

    // By wave; a wave may be missing.
    std::vector<std::vector<int64_t>> Monster_List;  // by slot, 0 for nobody
    std::vector<std::vector<int>> Boss;              // slots
    std::vector<int> Blood;                          // style of the boss's bar, 0 for none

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

    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
        c("Belong_Fortress", &StageRow::Belong_Fortress)("First_Reward", &StageRow::First_Reward)(
            "StageType", &StageRow::StageType)("Yuanzhu_List", &StageRow::Yuanzhu_List)(
            "Ai", &StageRow::Ai)("Z_Event", &StageRow::Z_Event)("Open_Con", &StageRow::Open_Con)(
            "Begin_Talk", &StageRow::Begin_Talk)("Opening_Talk", &StageRow::Opening_Talk)(
            "Ending_Talk", &StageRow::Ending_Talk)("Win_Talk", &StageRow::Win_Talk)(
            "Lost_Talk", &StageRow::Lost_Talk);
    }

protected:
    /// What every stage table has.
    template <class Columns>
    static void fightColumns(Columns& c) {
        c("Stage_ID", &StageRow::Stage_ID)("Stage_Name", &StageRow::Stage_Name)(
            "Stamina", &StageRow::Stamina)("Hero_Exp", &StageRow::Hero_Exp)(
            "Orun", &StageRow::Orun)("Show_Drop", &StageRow::Show_Drop)(
            "Boss_Image", &StageRow::Boss_Image)("Map", &StageRow::Map)("BGM", &StageRow::BGM)(
            "Monster_POType", &StageRow::Monster_POType)("Monster_List", &StageRow::Monster_List)(
            "Boss", &StageRow::Boss)("Blood", &StageRow::Blood)("Att_Aid", &StageRow::Att_Aid);
    }
};

/// The stages of the ruins.
struct Stage_YijiRow : StageRow {
    static constexpr const char* TABLE = "Stage_Yiji";
    TextId Describe;
    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
        c("Belong_Fortress", &StageRow::Belong_Fortress)(
            "Front_Stage_ID", &StageRow::Front_Stage_ID)("First_Reward", &StageRow::First_Reward)(
            "Describe", &Stage_YijiRow::Describe);
    }
};

/// The stages of the guild's campaign, whose monsters stay worn down between fights.
struct Stage_ghRow : StageRow {
    static constexpr const char* TABLE = "Stage_gh";
    int jianzhu = 0;                    // the building on its button, 0 for the layout's own
    std::vector<int64_t> Canyu_Reward;  // shown for taking part
    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
        c("Belong_Fortress", &StageRow::Belong_Fortress)(
            "Follow_Stage_ID", &StageRow::Follow_Stage_ID)("jianzhu", &Stage_ghRow::jianzhu)(
            "Canyu_Reward", &Stage_ghRow::Canyu_Reward);
    }
};

/// The levels of the hunting ground.
struct Stage_LeyuanRow : StageRow {
    static constexpr const char* TABLE = "Stage_Leyuan";
    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
    }
};

/// The stages of the cat lab, each for the fragments of one pet.
struct Stage_CatlabRow : StageRow {
    static constexpr const char* TABLE = "Stage_Catlab";
    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
    }
};

/// The mines of the territory war and the guards of its field and world mines.
struct Stage_InfluenceRow : StageRow {
    static constexpr const char* TABLE = "Stage_Influence";
    int Production = 0;  // ore per ten minutes
    int Stage_Icon = 0;
    int Type = 0;  // 1: a stage of the player's own track
    template <class Columns>
    static void columns(Columns& c) {
        fightColumns(c);
        c("Follow_Stage_ID", &StageRow::Follow_Stage_ID)("Production",
                                                         &Stage_InfluenceRow::Production)(
            "Stage_Icon", &Stage_InfluenceRow::Stage_Icon)("Type", &Stage_InfluenceRow::Type);
    }
};

}  // namespace game
