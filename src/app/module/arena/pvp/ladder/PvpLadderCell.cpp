/*
 * Draws one target of the ladder on its card. setData switches the robot, fight and own marks both
 * on and off, so a card may be given one target after another. A robot shows the portrait of its
 * config row, a player the figure made from his snapshot.
 */
#include "app/module/arena/pvp/ladder/PvpLadderCell.h"

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/model/PlayerRules.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/GuildBadge.h"
#include "app/module/common/players/Rank.h"

namespace game::pvp {

namespace {

constexpr double TARGET_NAME_ROOM = 190, GUILD_ROOM = 140;

// Ranks 1 to 3 have a picture each, 4 to 10 share one, and others get the plain one: 2 ends in
// "_2", 7 in "_4", while 0 and 11 have no ending.
std::string backgroundOf(int rank) {
    if (rank < 1 || rank > 10) return picture("pvp_ladder_bg3");
    return picture("pvp_ladder_bg3_" + std::to_string(std::min(rank, 4)));
}

}  // namespace

void PvpLadderCell::setData(const PvpData::Target& target) {
    const RoleSnapshot& snap = target.data.snap;
    const SprobotRow* robot = robotOf(*ixo.data, target.data.username);
    const bool own = isPlayer(target.data.username);

    get<engine::Sprite>("card").setPicture(backgroundOf(target.rank_idx));
    common::rankIn(get("rank"), target.rank_idx, {.medal = picture("pvp_rank1_rank{1}")});
    get("robot").setVisible(robot);
    if (robot) {
        get<engine::Sprite>("portrait").setPicture(portraitOf(*robot));
        get("figure").removeChildren();
    } else {
        common::figureIn(get("figure"), lookOf(snap));
    }

    write(*this, "lab_name", nameOf(target.data.username, snap.nickname), TARGET_NAME_ROOM);
    write(*this, "lab_guild", snap.group_name, GUILD_ROOM);
    common::showBadge(get("badge"), snap.group_icon);
    // The name must be written before this, since its width places the badge: x 100 and width 80
    // give 100 - 40 - 16 = 44.
    const Node& guild = get("lab_guild");
    get("badge").setX(guild.position().x - guild.boundingBox().width / 2 - 16);
    common::showPower(get("strength"), own ? ownPower() : snap.pvp_power);
    get("btn_fight").setVisible(target.attack);
    get("own").setVisible(own && !target.attack);
}

}  // namespace game::pvp
