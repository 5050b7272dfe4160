#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/extension/mvc/Screen.h"
#include "app/manager/BattleSwitch.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/model/battle/Wounds.h"

/// The formation screen, through which every mode enters its fights:
///
///     ixo.game->openUI(team::TEAM, {.type = BattleType::PVE, .args = {.stage = stage}});
namespace game::team {

class Scene;

struct TeamOptions {
    BattleType type = {};
    BattleArgs args = {};   ///< go on to the battle; `formation` chooses the line-up to show
    std::string info = {};  ///< a hint in the place of the usual one
    std::optional<std::vector<Wounds>> hpMap = {};  ///< with one, figures show their life
    int minLv = 0;                                  ///< of those who may be added
    std::string battleTitle = {};                   ///< on the start button

    /// The start button only saves the formation, and then calls `onSaved`.
    bool disableBattle = false;
    std::function<void()> onSaved = {};
    /// Asked in place of starting: it calls the screen's `startBattle` or `close`, now or later.
    std::function<void(const std::shared_ptr<Scene>& screen)> onBattle = {};

    /// Three fight: the player and `team`, the other members of his competition team.
    bool isteamfight = false;
    std::vector<CompetitionMember> team = {};
};
inline constexpr Screen<TeamOptions> TEAM{"Team"};

}  // namespace game::team
