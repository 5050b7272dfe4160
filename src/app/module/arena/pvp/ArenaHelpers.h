#pragma once

#include <string>
#include <string_view>

#include "app/manager/BattleSwitch.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/common/controls/Labels.h"
#include "engine/scene/Node.h"

namespace pb {
class BattleRecord;
class PvpRole;
}  // namespace pb

/// What several of the arena's screens read, show and start.
namespace game {
struct SprobotRow;
}

namespace game::pvp {

PvpData& arena();
/// Of the team that the player would send into the arena.
int64_t ownPower();

/// "pvp_cup_fail" is "View/PvpUI/pvp_cup_fail.png".
std::string picture(std::string_view name);
std::string portraitOf(const SprobotRow& robot);
/// A special robot's own name, or else the nickname.
std::string nameOf(const std::string& username, const std::string& nickname);

using common::write;

/// Asks for the ladder's list, with `refresh` for other opponents, and stores it.
void fetchLadder(bool refresh, std::function<void()> stored);
PvpDetailOptions parseDetail(const pb::PvpRole& role);

/// To the formation screen, for a fight on the ladder.
void challenge(DuelArgs duel);
void challenge(const PvpDetailOptions& target, PvpType pvpType = HUB);
/// Plays a record that the server has kept; says so when it can't be shown.
void replay(const pb::BattleRecord& rcd, DuelArgs duel);

}  // namespace game::pvp
