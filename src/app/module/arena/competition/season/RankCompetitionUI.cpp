/*
 * Asks the server for the season's ranking each time init runs and lists the teams in the order of
 * the answer. A row's rank is its position in that list, and comparing it with the own rank from
 * the same answer marks the player's team.
 */
#include "app/module/arena/competition/season/RankCompetitionUI.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/players/Rank.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

void RankCompetitionUI::viewDidLoad() {
    list_ = &common::listIn<CompetitionTeam>(view().get("list"),
                                             {.layout = "View/Pvp2UI/RankCell.csb",
                                              .gap = 0,
                                              .empty = ixo.text("competition.no_ranks")});
    list_->fill = [this](View& row, const CompetitionTeam& team, int index) {
        // The index starts at 0 and ranks at 1, so the first row has rank 1.
        fillRow(row, team, index + 1);
    };
}

void RankCompetitionUI::init() {
    sendRequest("competition.rank", pb::TeamFightSeasonRankReq(), {},
                [self = shared(this)](const pb::TeamFightSeasonRankResp& resp) {
                    // Must be set before the list is shown, as fillRow compares each row with it.
                    self->myrank_ = resp.myrank();
                    write(self->view(), "lab_myrank", resp.myrank());
                    self->list_->show(competition().parseTeams(resp.teamfight_list()));
                });
}

void RankCompetitionUI::fillRow(View& row, const CompetitionTeam& team, int rank) const {
    constexpr double NAME_ROOM = 150;
    // Rank 1 has a background of its own, ranks 2 and 3 share the second, and from 4 on the third
    // is used.
    ex::set(row.get("bg"), op().bgImg(picture(rank == 1   ? "rank_bg1"
                                              : rank <= 3 ? "rank_bg2"
                                                          : "rank_bg3")));
    common::rankIn(row.get("rank"), rank, {.font = "guild_rank"});
    // Ranks start at 1, so a myrank_ of 0 marks no row.
    row.get("own").setVisible(rank == myrank_);
    write(row, "lab_name", team.name, NAME_ROOM);
    showTier(row, team.tier());
    write(row, "lab_points", team.jifen);
    write(row, "lab_power", team.pow);
    showHeads(row, team);
}

}  // namespace game::competition
