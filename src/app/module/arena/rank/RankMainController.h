#pragma once

#include "app/manager/SubController.h"
#include "app/module/arena/rank/OwnEntries.h"
#include "app/module/arena/rank/RankCell.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/PagedList.h"

namespace game::rank {

/// The leaderboards: for each tab a strip of cards that grows as it is scrolled, and the player's
/// own place below it.
class RankMainController : public SubController {
public:
    RankMainController()
        : SubController({.title = "View/Common/txt/common_txt_navi_rank.png", .clean = true}) {}

private:
    using Strip = common::PagedList<RankList::Entry, RankCell>;

    void viewDidLoad() override;
    void init() override;
    void onExit() override;

    RankingType shownType() const;
    void startTab();
    void askPage(int page, Strip::Deliver deliver);
    void takePage(const pb::RankResp& resp, const Strip::Deliver& deliver);
    void showOwnEntry(const RankList& list);

    common::TabBar* tabs_ = nullptr;
    Strip* strip_ = nullptr;
    std::shared_ptr<OwnEntry> ownEntry_;
    int turn_ = 0;  ///< counts the tabs chosen, so that a late page is known
};

}  // namespace game::rank
