#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/extension/mvc/SubController.h"
#include "app/model/guild/GuildTerritory.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/PagedList.h"

namespace game::guild {

/// Who has contributed most in the war for a territory, side by side and page by page.
class PvpRankUIController : public SubController {
public:
    PvpRankUIController();

private:
    /// Also the numbers of the tabs.
    enum Camp { DEFENCE = 1, ATTACK };
    struct Ranking {
        std::map<int, std::vector<GuildWarRank>> list;  ///< by page
        int count = 1;                                  ///< of pages
        int64_t rank = 0;                               ///< the player's
    };

    void viewDidLoad() override;
    void init() override;

    /// Page and tab change only once the page is there.
    void showPage(int page, Camp camp);
    void present(int page, Camp camp);
    void fill(View& cell, const GuildWarRank& entry, int index) const;

    std::map<Camp, Ranking> rankings_;
    int page_ = 1;
    Camp camp_ = ATTACK;
    int asked_ = 0;  ///< counts what was wanted, so that a late reply is known
    common::TabBar* tabs_ = nullptr;
    common::CellList<GuildWarRank>* list_ = nullptr;
    std::optional<common::Pager> pager_;
};

}  // namespace game::guild
