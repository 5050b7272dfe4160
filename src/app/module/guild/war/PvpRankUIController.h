#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/manager/SubController.h"
#include "app/model/guild/GuildTerritory.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/PagedList.h"

namespace game::guild {

/// Who has contributed most in the war for a territory, side by side and page by page.
class PvpRankUIController : public SubController {
public:
    PvpRankUIController();

private:
    struct Ranking {
        std::map<int, std::vector<GuildWarRank>> list;  ///< by page
        int count = 1;                                  ///< of pages
        int64_t rank = 0;                               ///< the player's
    };

    void viewDidLoad() override;
    void init() override;

    /// Page and tab change only once the page is there.
    void showPage(int page, WarSide side);
    void present(int page, WarSide side);
    void fill(View& cell, const GuildWarRank& entry, int index) const;

    std::map<WarSide, Ranking> rankings_;
    int page_ = 1;
    WarSide side_ = WarSide::ATTACKERS;
    int asked_ = 0;  ///< counts what was wanted, so that a late reply is known
    common::TabBar* tabs_ = nullptr;
    common::CellList<GuildWarRank>* list_ = nullptr;
    std::optional<common::Pager> pager_;
};

}  // namespace game::guild
