#pragma once

#include <optional>

#include "app/extension/mvc/SubController.h"
#include "app/module/common/lists/PagedList.h"

namespace game::competition {

/// A screen that shows one page of a list, over the node "pager". Teams and applicants come and go,
/// so a page is fetched anew whenever it is turned to.
class PagedScreen : public SubController {
protected:
    using SubController::SubController;

    void viewDidLoad() override {
        pager_.emplace(view(), view().get("pager"), [this](int step) { load(page_ + step); });
    }
    /// Asks for a page, from 1; its reply calls `showPage`.
    virtual void load(int page) = 0;
    void showPage(int page, int64_t pages) {
        page_ = page;
        pager_->show(page, int(pages));
    }
    int page() const { return page_; }

private:
    std::optional<common::Pager> pager_;
    int page_ = 1;
};

}  // namespace game::competition
