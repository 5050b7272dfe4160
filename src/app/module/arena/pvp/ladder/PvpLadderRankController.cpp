/*
 * Lists the best players in the order the reply gave them and opens a plain look at the one
 * tapped. The list and the player's own rank come from the PVP_CHARTS arguments. A row's rank
 * isn't taken from the player's data but is his index plus 1, both when drawn and when tapped, so
 * the list must arrive sorted from rank 1 without gaps.
 */
#include "app/module/arena/pvp/ladder/PvpLadderRankController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/common/players/Rank.h"
#include "proto/ladder.pb.h"

namespace game::pvp {

void PvpLadderRankController::viewDidLoad() {
    list_ = &common::listIn<RoleBaseInfo>(
        view().get("list"),
        {.layout = "View/PvpUI/PvpLadderRank.csb", .empty = ixo.text("rank.nobody")});
    list_->fill = [this](View& row, const RoleBaseInfo& player, int index) {
        showRow(row, player.snap, index + 1);
    };
    list_->tapped = [this](const RoleBaseInfo& player, int index) {
        lookAt(player.username, index + 1);
    };
}

void PvpLadderRankController::init() {
    write(view(), "lab_rank", common::placeText(arguments(PVP_CHARTS).rank));
    list_->show(arguments(PVP_CHARTS).role_list);
}

void PvpLadderRankController::showRow(View& row, const RoleSnapshot& player, int rank) const {
    ex::set(row.get("plate"), op().bgImg(picture(rank <= 3 ? "pvp_rank1_topBg" : "pvp_rank1_bg")));
    // Rows begin at rank 1, so an own rank of 0 marks none of them.
    row.get("own").setVisible(rank == arguments(PVP_CHARTS).rank);
    common::rankIn(row.get("rank"), rank, {.medal = picture("pvp_rank1_rank{1}")});
    common::playerHeadIn(row.get("head"), player);
    write(row, "lab_name", player.nickname);
    write(row, "lab_guild",
          player.group_name.empty() ? ixo.text("arena.no_guild") : player.group_name);
    write(row, "lab_power", std::to_string(player.pvp_power));
}

void PvpLadderRankController::lookAt(const std::string& username, int rank) {
    pb::PvpGetTargetDetailReq req;
    req.set_user_name(username);
    req.set_pvp_rank_flag(1);
    sendRequest("pvp.getDetail", req, {},
                [self = shared(this), rank](const pb::PvpGetTargetDetailResp& resp) {
                    PvpDetailOptions detail = parseDetail(resp.role_data());
                    // Makes the detail screen leave out the standing and the fight button, so a
                    // player can be looked at here but not challenged.
                    detail.simple = true;
                    detail.rank = rank;
                    // The reply may come after the list has closed, and then no detail opens.
                    if (self->inScene()) ixo.game->openUI(PVP_DETAIL, std::move(detail));
                });
}

}  // namespace game::pvp
