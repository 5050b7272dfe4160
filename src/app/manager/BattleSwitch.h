#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/combat/record/BattleRecord.h"
#include "app/config/battle/BattleType.h"
#include "app/extension/mvc/ScreenOptions.h"
#include "app/services/campaign/BattleReturn.h"

namespace pb {
class EdenHuntFightResp;
class LeaderLevelUpNotify;
class ResourceSync;
}  // namespace pb

namespace game {

struct ResourceSummary;

/// The stage on which players fight each other.
constexpr int64_t ARENA_STAGE = 50960001;

/// What a monster leaves behind; with id 0, what the whole battle does.
struct DropCell {
    struct Item {
        int64_t id = 0;
        int64_t num = 0;
    };
    int64_t monster_id = 0;
    std::vector<Item> items;
};

/// All that belongs to one battle. The same record travels from the screen that starts the fight,
/// through the scene, to the result screen, and is written on the way.
struct BattleArgs {
    int64_t level = 0;             ///< the stage
    std::optional<int> formation;  ///< under which id the line-up is kept; else the battle type's

    // The campaign.
    bool isRuin = false;
    struct Ruin {
        int64_t id = 0;
        int64_t level = 0;  ///< the stage to show again, 0 for the ruin's newest
    } ruin;
    std::function<void()> turnBack;  ///< takes the place of the way back
    BattleReturn brd;

    // The tower, the devil trials, the cat gates and the bosses.
    int _level = 0;  ///< which tower
    int _floor = 0;
    int type = 0;    ///< of the devil trial
    double dmg = 0;  ///< that the devil has taken before
    int64_t id = 0;  ///< a row of Eden
    std::optional<int> diff;
    int64_t guid = 0;    ///< of the world boss
    int64_t roomid = 0;  ///< of the wedding
    std::shared_ptr<const pb::EdenHuntFightResp> resp;
    std::shared_ptr<const ResourceSummary> gains;  ///< of a hunt or ladder fight, applied already
    std::shared_ptr<const pb::LeaderLevelUpNotify> levelupEvent;  ///< kept back during a hunt

    // Fights that the server decides.
    std::shared_ptr<const combat::BattleRecord> pvp_rcd;  ///< from `combat::receiveRecord`
    std::shared_ptr<const pb::ResourceSync> rsync;
    std::string username;  ///< of the opponent, wherever there is one
    std::string nickname;  ///< of the opponent in a replay
    struct Qualities {
        int leader = 1;
        std::map<int64_t, int> pets;
    };
    /// The `evolve` of the opponent's heroes, for the result screen.
    std::optional<Qualities> pvpTargets;
    int pvpType = 0;              ///< the page of the arena to come back to
    std::optional<int> subIndex;  ///< the round of the cup's finals to come back to
    combat::Winner winner = combat::Winner::NONE;  ///< for that page, once the fight is over
    int rank = 0;                                  ///< of the opponent on the ladder
    int myRank = 0;                                ///< 0 for none
    std::optional<int64_t> reverg;                 ///< the fight to avenge

    // The group battle.
    std::vector<combat::Preview> preview;
    int64_t levelId = 0;  ///< a row of Team_War
    combat::Winner formresult = combat::Winner::NONE;

    // The guild.
    int64_t fortress = 0;
    int64_t guild = 0;  ///< whose territory it is
    std::optional<int64_t> npc_id;
    std::string enemy_nickname;
    int self_series_kill_times = 0;
    int enemy_series_kill_times = 0;
    int64_t self_battle_contribution = 0;
    int64_t enemy_battle_contribution = 0;
    bool revert = false;  ///< the player was the defender

    // The influence war.
    enum Mine { WORLD_MINE = 1, FIELD_MINE = 2, PLAYER = 3, OWN_MINE = 4 };
    int mine_type = 0;
    std::optional<int64_t> mine_id;
    std::optional<int> pos;
    std::optional<int64_t> cost_diamond;
    int64_t stage_id = 0;
    std::vector<DropCell> drop;
    std::string root;        ///< the screen to come back to
    ScreenArguments option;  ///< and its options
    int reward_type = 0;
    int64_t reward_num = 0;  ///< a late reply may still write it during the fight
    int64_t curProduction = 0;
    int64_t ob_num = 0;
    std::vector<int64_t> mine_data;  ///< the stages of the player's own mine that are won
    bool win = false;
};
using BattleArgsPtr = std::shared_ptr<BattleArgs>;

/// The one way into and out of every battle (`ixo.battle`):
///
///     ixo.battle->enter(lineUp, BattleType::CAT_COIN, {.level = stage, .id = gate, .diff = 2});
class BattleSwitch {
public:
    virtual ~BattleSwitch() = default;

    /// Asks the server for the fight and opens the battle scene; after a refusal the player stays
    /// where he is. The line-up is by place: 0 nobody, LEADER, or a pet.
    virtual void enter(const std::vector<int64_t>& roleIds, BattleType type, BattleArgs args) = 0;
    /// Settles a fight that is over or was skipped, opens its result and leads the player back.
    virtual void exit(const combat::BattleRecord& rcd, BattleType type, BattleArgsPtr args) = 0;
};

}  // namespace game
