/*
 * Gives the competition's screens common ways to reach its manager, draw tiers, heads and player
 * rows, and open a member or a recorded fight. The drawing functions find their widgets by fixed
 * node names, so a layout that uses them must have those nodes; "lab_tier" alone is looked for
 * first and may be missing. The heads of a team and of a single row both go through showHead,
 * which applies the level and badge choices of HeadLook.
 */
#include "app/module/arena/competition/CompetitionHelpers.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/battle/Options.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/services/battle/DecidedFight.h"
#include "app/services/social/RoleLookUp.h"

namespace game::competition {

using namespace engine;

namespace {

void showHead(Node& holder, const CompetitionMember& member, HeadLook look) {
    IconData head = iconOf(member);
    // Replaces the level that iconOf has set, unless rebirths are to count towards it.
    if (!look.rebirths) head.level = member.level;
    // SMALL and LARGE both pass the VIP level to the head; NONE passes nullopt.
    const bool badge = look.vip != VipBadge::NONE;
    const Node& icon = common::playerHeadIn(holder, std::move(head),
                                            badge ? std::optional(member.vip) : std::nullopt);
    if (look.vip != VipBadge::LARGE) return;
    // Only LARGE gets this far. It relies on the "vip" node of the head, for which a VIP level was
    // passed above, then moves that node and scales its icon.
    Node& plate = icon.get("vip");
    ex::set(plate, op().anchor(LEFT_BOTTOM).pos(0, common::ICON_SIZE));
    common::childOf<common::VipIcon>(plate)->setScale(0.7);
}

}  // namespace

CompetitionManager& competition() { return *ixo.competition; }

std::string picture(std::string_view name) { return formatText("View/Pvp2UI/{1}.png", name); }

void showTier(const View& view, int tier) {
    if (tier < 1 || tier > COMPETITION_TIERS) tier = 1;
    view.get<Sprite>("tier").setPicture(picture("level_" + std::to_string(tier)));
    if (view.find("lab_tier")) write(view, "lab_tier", CompetitionManager::getLevelName(tier));
}

void countToSeasonEnd(const View& view) {
    common::countDown(view.get("lab_timer"), {.until = ixo.time->toLocal(competition().over_time),
                                              .text = ixo.text("competition.season_ends_in"),
                                              .format = common::withDays});
}

void refreshAfterLogin(Controller& screen) {
    ixo.evt->regist(&screen, LOGIN_SUCCESS, [] { competition().getInfo(); });
}

// ---- Members

const CompetitionMember* memberAt(const CompetitionTeam& team, int place) {
    // Places count from 1 and must not be lower, as only the upper end is tested. In a team of 2,
    // place 2 gives members[1] and place 3 gives null.
    return place <= std::ssize(team.members) ? &team.members[size_t(place - 1)] : nullptr;
}

CharacterLook lookOf(const CompetitionMember& member) {
    CharacterLook look = fighterLook(member.image, member.equip_list);
    look.star = member.star;
    return look;
}

void showHeads(const View& view, const CompetitionTeam& team, HeadLook look) {
    // Goes through all places rather than the members, so that the holders of empty places are
    // hidden when a row is filled again for a smaller team.
    for (int place = 1; place <= COMPETITION_TEAM_SIZE; ++place) {
        Node& holder = view.get(formatText("head_{1}", place));
        const CompetitionMember* member = memberAt(team, place);
        holder.setVisible(member);
        if (member) showHead(holder, *member, look);
    }
}

void showPlayer(const View& row, const CompetitionMember& player) {
    constexpr double NAME_ROOM = 400;
    showHead(row.get("head"), player, {.vip = VipBadge::SMALL});
    write(row, "lab_name", player.nickname, NAME_ROOM);
    write(row, "lab_power", player.power);
}

void openMember(const CompetitionMember& member) {
    // The player's own name leads to the attributes; any other member goes to the popup as a
    // whole, copied into its options.
    if (isPlayer(member.username))
        showRoleAttri({member.username, member.nickname});
    else
        ixo.game->openUI(MAIN_EXTRA_COMPETITION, {member});
}

// ---- Fights

void watchFight(const pb::BattleRecord& rcd) {
    const auto args = std::make_shared<BattleArgs>();
    args->of<DuelArgs>().pvpType = pvp::COMPETITION;
    args->pvp_rcd = receiveFight(rcd);
    // receiveFight can come back empty, and then no battle scene is opened.
    if (args->pvp_rcd)
        ixo.game->openScene(battle::BATTLE, {ARENA_STAGE, BattleType::COMPETITION, args});
}

}  // namespace game::competition
