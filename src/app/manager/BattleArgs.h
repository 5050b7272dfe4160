#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "app/combat/record/BattleRecord.h"
#include "app/config/battle/BattleType.h"
#include "app/config/table/Values.h"
#include "app/extension/mvc/ScreenOptions.h"
#include "app/manager/BattleReturn.h"

namespace pb {
class EdenHuntFightResp;
class LeaderLevelUpNotify;
class ResourceSync;
}  // namespace pb

namespace game {

struct ResourceSummary;
enum class MineType;
namespace influence {
enum RewardType : int;
}
namespace pvp {
enum PvpType : int;
}

/// The stage on which players fight each other.
constexpr int64_t ARENA_STAGE = 50960001;

/// What a monster leaves behind; with id 0, what the whole battle does.
struct DropCell {
    int64_t monster_id = 0;
    std::vector<ItemCount> items;
};

// ---- What belongs to the battles of one mode

struct CampaignArgs {
    struct Ruin {
        int64_t id = 0;
        int64_t stage = 0;  ///< to show again, 0 for the ruin's newest
    };
    std::optional<Ruin> ruin;        ///< the stage is one of a ruin's
    std::function<void()> turnBack;  ///< takes the place of the way back
    BattleReturn brd;
};

struct TowerArgs {
    int level = 0;  ///< which tower
    int floor = 0;
};

struct DevilArgs {
    int type = 0;    ///< the difficulty
    double dmg = 0;  ///< that the devil has taken before
};

/// The cats of Eden.
struct GateArgs {
    int64_t id = 0;  ///< a row of Eden
    std::optional<int> diff;
};

struct WorldBossArgs {
    int64_t guid = 0;
};

struct WeddingBossArgs {
    int64_t roomid = 0;
};

struct HuntArgs {
    std::shared_ptr<const pb::EdenHuntFightResp> resp;
    std::shared_ptr<const ResourceSummary> gains;                 ///< applied already
    std::shared_ptr<const pb::LeaderLevelUpNotify> levelupEvent;  ///< kept back during the fight
};

/// The ladder, the cup, the competition, friends, and replays of all these.
struct DuelArgs {
    std::string username;  ///< of the opponent
    std::string nickname;  ///< unused: of the opponent in a replay
    struct Qualities {
        int leader = 1;
        std::map<int64_t, int> pets;
    };
    /// The `evolve` of the opponent's heroes, for the result screen.
    std::optional<Qualities> pvpTargets;
    pvp::PvpType pvpType = {};    ///< the page of the arena to come back to
    std::optional<int> subIndex;  ///< the round of the cup's finals to come back to
    combat::Winner winner = combat::Winner::NONE;  ///< for that page, once the fight is over
    int rank = 0;                                  ///< of the opponent on the ladder
    int myRank = 0;                                ///< 0 for none
    std::optional<int64_t> reverg;                 ///< the fight to avenge
    std::shared_ptr<const ResourceSummary> gains;  ///< of the ladder, applied already
};

/// The battle of a group, which the server sends frame by frame.
struct GroupArgs {
    std::vector<combat::Preview> preview;
    int64_t levelId = 0;  ///< unused: a row of Team_War
    combat::Winner formresult = combat::Winner::NONE;
};

struct GuildStageArgs {
    int64_t fortress = 0;
};

struct GuildWarArgs {
    int64_t guild = 0;              ///< whose territory it is
    std::string username;           ///< whom to attack: a player …
    std::optional<int64_t> npc_id;  ///< … or a guard
    std::string enemy_nickname;
    int self_series_kill_times = 0;
    int enemy_series_kill_times = 0;
    int64_t self_battle_contribution = 0;
    int64_t enemy_battle_contribution = 0;  ///< unused
    bool revert = false;                    ///< the player was the defender
};

/// The influence war.
struct MineArgs {
    MineType mine_type = {};
    std::string username;  ///< whom to attack, wherever there is somebody
    std::optional<int64_t> mine_id;
    std::optional<int> pos;
    std::optional<int64_t> cost_diamond;
    std::vector<DropCell> drop;
    std::string root;        ///< the screen to come back to
    ScreenArguments option;  ///< and its options
    influence::RewardType reward_type = {};
    int64_t reward_num = 0;  ///< a late reply may still write it during the fight
    int64_t curProduction = 0;
    std::shared_ptr<const pb::ResourceSync> rsync;
    int64_t ob_num = 0;
    std::vector<int64_t> mine_data;  ///< the stages of the player's own mine that are won
    bool win = false;
};

/// All that belongs to one battle. The same record travels from the screen that starts the fight,
/// through the scene, to the result screen, and is written on the way.
struct BattleArgs {
    int64_t stage = 0;
    std::optional<BattleType> formation;  ///< whose line-up fights; else the battle type's own
    /// Of a fight that the server has decided, from `combat::receiveRecord`.
    std::shared_ptr<const combat::BattleRecord> pvp_rcd;
    std::variant<std::monostate, CampaignArgs, TowerArgs, DevilArgs, GateArgs, WorldBossArgs,
                 WeddingBossArgs, HuntArgs, DuelArgs, GroupArgs, GuildStageArgs, GuildWarArgs,
                 MineArgs>
        mode;

    /// What belongs to the battle's mode, by default nothing in particular. Throws when the battle
    /// is one of another mode.
    template <class Mode>
    Mode& of() {
        if (std::holds_alternative<std::monostate>(mode)) mode.emplace<Mode>();
        return std::get<Mode>(mode);
    }
    template <class Mode>
    const Mode& of() const {
        static const Mode nothing;
        return std::holds_alternative<std::monostate>(mode) ? nothing : std::get<Mode>(mode);
    }
};
using BattleArgsPtr = std::shared_ptr<BattleArgs>;

}  // namespace game
