#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/common/lists/PagedList.h"
#include "app/module/town/hall/achievements/AchiFosterCell.h"

namespace game::hall {

/// The achievements of one type, ten to a page, under the player's points and level.
class AchiFosterController : public SubController {
public:
    AchiFosterController() : SubController({}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { refresh(); }
    void onBtnCloseClick() override;

    AchievementType type() const;
    void turnTo(int page);
    /// From the records, on the same page.
    void refresh();
    void showHeader();

    common::CellList<int64_t, AchiFosterCell>* list_ = nullptr;
    std::optional<common::Pager> pager_;
    int page_ = 1;
};

}  // namespace game::hall
