#pragma once

#include <string>
#include <string_view>

#include "app/components/figures/CharacterLook.h"
#include "app/config/table/Values.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/arena/competition/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/services/arena/CompetitionManager.h"

namespace pb {
class BattleRecord;
}

/// What several of the competition's screens read, show and start.
namespace game::competition {

CompetitionManager& competition();

/// "rank_bg1" is "View/Pvp2UI/rank_bg1.png".
std::string picture(std::string_view name);
/// Its flip-books.
constexpr const char* EFFECTS = "View/Pvp2";

using common::write;
/// The badge "tier" of a view, and "lab_tier" if it has one. A tier that there isn't is the first.
void showTier(const View& view, int tier);
/// On the label "lab_timer", until the season's fights end.
void countToSeasonEnd(const View& view);
/// Fetches the competition's state anew after a lost connection, while the screen is open.
void refreshAfterLogin(Controller& screen);

/// The member of a place from 1, or null.
const CompetitionMember* memberAt(const CompetitionTeam& team, int place);
CharacterLook lookOf(const CompetitionMember& member);

/// The large badge stands on the head's left corner.
enum class VipBadge { NONE, SMALL, LARGE };
struct HeadLook {
    bool rebirths = false;  ///< count towards the level
    VipBadge vip = VipBadge::NONE;
};
/// In the holders "head_1" to "head_3"; those without a member hide.
void showHeads(const View& view, const CompetitionTeam& team, HeadLook look = {});
/// A row "View/Pvp2UI/MainApplyListCell", without its buttons.
void showPlayer(const View& row, const CompetitionMember& player);

/// The player's own attributes, or what can be done with another member.
void openMember(const CompetitionMember& member);
/// Plays a fight that the server has decided; says so when it can't be shown.
void watchFight(const pb::BattleRecord& rcd);

}  // namespace game::competition
