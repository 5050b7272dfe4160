/*
 * Runs the leaderboard screen. Choosing a tab empties the kept lists and restarts the strip, whose
 * page requests go through askPage; takePage adds the answer to ixo.rank and delivers just the
 * entries that are new. turn_ rises with each tab change and on exit, so that an answer asked for
 * earlier is dropped instead of landing in the wrong list.
 */
#include "app/module/arena/rank/RankMainController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/parse/Take.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/lists/PageStrip.h"
#include "net/Nets.h"
#include "proto/rank.pb.h"

namespace game::rank {

namespace {

// Used both for the range asked for and for the number of pages, which have to agree.
constexpr int PAGE = 20;

// Gives each panel type a plain function of the same signature, whose address can stand in the
// constexpr table.
template <class Panel>
std::shared_ptr<OwnEntry> panel() {
    return engine::make<Panel>();
}

struct Tab {
    RankingType type;
    const char* title;
    std::shared_ptr<OwnEntry> (*makeOwnEntry)();
};
// The order is that of the tab bar, which counts from 1; hence the - 1 wherever selected() is used
// as an index.
constexpr Tab TABS[] = {
    {RankingType::POWER, "rank.tab_power", panel<RoleInfo>},
    {RankingType::PETS, "rank.tab_pets", panel<PetInfo>},
    {RankingType::ACHIEVEMENTS, "rank.tab_achievements", panel<AchiInfo>},
    {RankingType::GUILDS, "rank.tab_guilds", panel<GroupInfo>},
    {RankingType::ARENA, "rank.tab_arena", panel<PvpInfo>},
};

}  // namespace

void RankMainController::viewDidLoad() {
    std::vector<std::string> titles;
    for (const Tab& tab : TABS) titles.push_back(ixo.text(tab.title));
    tabs_ = &common::tabsIn(view().get("tabs"), {titles, [this](int) { startTab(); }});

    strip_ = &common::pagedListIn<RankList::Entry, RankCell>(view().get("cards"),
                                                             {.sideways = true, .empty = {}});
    common::beginAtPage(*strip_);
    strip_->fill = [this](RankCell& card, const RankList::Entry& entry, int) {
        card.show(shownType(), entry);
    };
    strip_->tapped = [this](const RankList::Entry& entry, int) {
        RankCell::open(shownType(), entry);
    };
    strip_->fetch = [this](int page, Strip::Deliver deliver) { askPage(page, std::move(deliver)); };
}

void RankMainController::init() {
    // GUILDS, at index 3, selects tab 4.
    tabs_->select(int(std::ranges::find(TABS, arguments(RANK).tab, &Tab::type) - TABS) + 1);
}

void RankMainController::onExit() {
    ++turn_;
    ixo.rank->clearAll();
}

RankingType RankMainController::shownType() const { return TABS[tabs_->selected() - 1].type; }

// The kept lists must be empty before the restart, because takePage appends to them and treats
// their old size as the start of the new page. The own entry is removed as its class differs by
// tab; the next answer creates the right one.
void RankMainController::startTab() {
    ++turn_;
    ixo.rank->clearAll();
    if (ownEntry_) std::exchange(ownEntry_, nullptr)->remove();
    common::showEmptyNotice(view().get("cards"), false);
    strip_->showOnly({});
    strip_->restart();
}

/// The ladder's best come all at once.
void RankMainController::askPage(int page, Strip::Deliver deliver) {
    pb::RankReq req;
    req.set_type(int(shownType()));
    if (shownType() != RankingType::ARENA) {
        // Places count from 1 and both ends are included: page 3 asks for 41 to 60.
        req.set_start_idx((page - 1) * PAGE + 1);
        req.set_end_idx(page * PAGE);
    }
    nets.ask(
        "get.rank.list", req,
        [self = shared(this), turn = turn_, deliver](const pb::RankResp& resp) {
            if (turn == self->turn_) self->takePage(resp, deliver);
        },
        [](const pb::RankResp&) {
            ixo.game->showTip(ixo.text("common.refused", "get.rank.list"));
        });
}

void RankMainController::takePage(const pb::RankResp& resp, const Strip::Deliver& deliver) {
    // A reference to the kept list, so its size can be compared before and after addRank to find
    // what this page added.
    const RankList& list = ixo.rank->getRankList(shownType());
    const int before = int(list.group.size());
    ixo.rank->addRank(shownType(), resp);
    const int kept = int(list.group.size());
    const bool whole = shownType() == RankingType::ARENA;
    int total = whole ? kept : list.total;
    // Of the two counts that an answer may carry, total is taken last and so prevails; with
    // neither, the total known so far stays.
    if (!whole && resp.has_total_count()) game::take(total, resp.total_count());
    if (!whole && resp.has_total()) game::take(total, resp.total());
    ixo.rank->addRankTotal(shownType(), total);

    // Cuts off entries beyond the total: with 20 before, 40 kept and a total of 33, entries 20 to
    // 32 by index are delivered. A total below 20 delivers none.
    const int last = std::clamp(total, before, kept);
    // A total of 40 makes 2 pages and 41 makes 3; an empty board still counts as 1.
    deliver({list.group.begin() + before, list.group.begin() + last},
            whole ? 1 : (std::max(total, 1) - 1) / PAGE + 1);
    // Comes after deliver, since it judges by what the strip then holds.
    common::showEmptyNotice(view().get("cards"), strip_->items().empty(), ixo.text("rank.nobody"));
    showOwnEntry(list);
}

void RankMainController::showOwnEntry(const RankList& list) {
    // Created with the tab's first answer; later pages just update it.
    if (!ownEntry_) view().get("own").add(ownEntry_ = TABS[tabs_->selected() - 1].makeOwnEntry());
    ownEntry_->updateUI(list);
}

}  // namespace game::rank
