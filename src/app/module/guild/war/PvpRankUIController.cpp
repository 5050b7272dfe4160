/*
 * Shows who contributed to a war, with one tab for each side and a pager. Tabs and pager both lead
 * to showPage, which presents a page that is already held or asks for it and presents it on
 * arrival. Pages are kept by side until the screen is opened anew. The current page and side
 * change only in present, so they describe what is on screen and not what is being waited for.
 */
#include "app/module/guild/war/PvpRankUIController.h"

#include "app/Registry.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/players/Rank.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_war.pb.h"

namespace game::guild {

namespace {

constexpr int PAGE_SIZE = 10;

}  // namespace

PvpRankUIController::PvpRankUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_rank.png"}) {}

void PvpRankUIController::viewDidLoad() {
    // Returning false keeps the tab bar from switching by itself. present marks the tab once there
    // is something to show.
    const auto turnTo = [this](int tab) {
        showPage(page_, WarSide(tab));
        return false;
    };
    tabs_ = &common::tabsIn(view().get("tabs"), {.titles = {ixo.text("guildwar.defenders_side"),
                                                            ixo.text("guildwar.attackers_side")},
                                                 .allowed = turnTo});
    list_ = &common::listIn<GuildWarRank>(view().get("list"),
                                          {.layout = "View/Guild/pvp/PvpRankCell.csb",
                                           .gap = 3,
                                           .empty = ixo.text("guildwar.no_ranks")});
    list_->fill = [this](View& cell, const GuildWarRank& entry, int i) { fill(cell, entry, i); };
    pager_.emplace(view(), view().get("pager"),
                   [this](int step) { showPage(page_ + step, side_); });
}

void PvpRankUIController::init() {
    const WarSide side = arguments(GUILD_PVP_RANK).side;
    // The arguments may name another guild this time, so no page of the last one may remain.
    rankings_.clear();
    // Shows the right tab with a hidden list while the first page is on its way.
    present(1, side);
    showPage(1, side);
}

void PvpRankUIController::showPage(int page, WarSide side) {
    // A side not seen yet gets a count of 1 here, so the range is valid. Going from page 3 to such
    // a side leads to page 1.
    page = std::clamp(page, 1, rankings_[side].count);
    // Counted before the look at the held pages, so that showing one of those also outdates a
    // reply still on its way.
    ++asked_;
    if (rankings_[side].list.contains(page)) return present(page, side);
    pb::GroupFightContributionRankReq req;
    req.set_groupid(arguments(GUILD_PVP_RANK).guild);
    req.set_page(page);
    req.set_camp(int(side));
    nets.ask("guild.pvp.rank.fetch", req,
             [self = shared(this), page, side,
              number = asked_](const pb::GroupFightContributionRankResp& resp) {
                 if (resp.has_errcode()) return tellRefusal(resp.errcode(), {});
                 // If request 1 is answered after request 2 was made, 1 differs from 2 and the
                 // reply is dropped, without being stored.
                 if (number != self->asked_) return;
                 Ranking& ranking = self->rankings_[side];
                 ranking.list[page] = parseGFRoleConbunInfoList(resp.list());
                 // The count never falls below the page just received: a total of 0 for page 1
                 // gives 1. This also keeps the clamp in showPage valid.
                 ranking.count = std::max(int(resp.total_page()), page);
                 ranking.rank = resp.myrank();
                 self->present(page, side);
             });
}

void PvpRankUIController::present(int page, WarSide side) {
    Ranking& ranking = rankings_[side_ = side];
    tabs_->mark(int(side));
    pager_->show(page_ = page, ranking.count, "guild.number_of");
    view().get("lab_rank").setVisible(ranking.rank > 0);
    write(view(), "lab_rank", ixo.text("common.your_place") + std::to_string(ranking.rank));
    // A missing page hides the list, so its text for an empty ranking doesn't appear during
    // loading.
    list_->setVisible(ranking.list.contains(page));
    if (list_->visible()) list_->show(ranking.list[page]);
}

void PvpRankUIController::fill(View& cell, const GuildWarRank& entry, int index) const {
    // Places run on across pages: the first row of page 3 is 2 * 10 + 0 + 1 = 21.
    common::rankIn(cell.get("place"), int64_t(page_ - 1) * PAGE_SIZE + index + 1,
                   {.font = "guild_rank"});
    cell.get("own").setVisible(isPlayer(entry.username));
    write(cell, "nickname", entry.nickname);
    write(cell, "guild", entry.groupname);
    write(cell, "kills", entry.kill_num);
    write(cell, "deaths", entry.killed_num);
    write(cell, "damage", entry.total_damage);
    write(cell, "contribution", entry.contribution);
}

}  // namespace game::guild
