#pragma once

#include <functional>
#include <memory>

#include "app/config/table/Values.h"
#include "app/model/battle/Wounds.h"
#include "app/model/guild/GuildTerritory.h"

namespace pb {
class GroupFightBattleNotify;
class GroupFightChangeFieldNotify;
}  // namespace pb

namespace game::combat {
struct BattleRecord;
}

/// What the player does in a territory (`GuildData::territory`), and what he hears of the others.
/// A refusal is shown as a tip, and nothing is called back.
namespace game::war {

using Arrived = std::function<void(const std::shared_ptr<GuildTerritory>& territory)>;

/// Calls back at once with a territory that is held, whosever it is, unless forced to ask.
void enter(int64_t owner, Arrived done, bool force = false);
/// Enters the territory of this very guild, calls back, and opens its screen, unless the player
/// has gone to another scene meanwhile.
void openTerritory(int64_t owner, bool force = false, std::function<void()> entered = {});
/// Opens the war's formation, whose start button bears this text and only saves it.
void askForFormation(TextName title, std::function<void()> saved);
void move(PvpField field, Arrived done);
void exit();

/// Starts the battle, unless the last one was too short a time ago.
void attack(const GuildFighter& target);
void attack(const GuildNpc& target);
/// Buys an early return to life; nothing while the player lives.
void revive(std::function<void()> done);

void onGuildPvpMove(const pb::GroupFightChangeFieldNotify& notify);
void onGuildPvpBattle(const pb::GroupFightBattleNotify& notify);

struct Life {
    double left = 0;
    double max = 0;
    double percent() const { return percentOf(left, max); }
};
/// Of the side that was attacked, when the fight was over.
Life getLeftHp(const combat::BattleRecord& rcd);

}  // namespace game::war
