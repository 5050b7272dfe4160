#pragma once

#include "app/config/heroes/growth/Feed_Project.h"
#include "app/extension/mvc/Controller.h"

namespace pb {
class FeedResp;
}

namespace game::character {

/// Feeds the leader or a pet, one bite a tap.
class FeedUIController : public Controller {
    struct Progress {
        int level = 0;
        double percent = 0;
    };

    void viewDidLoad() override;
    void init() override;

    /// So many levels above the present one; empty beyond the top.
    Feed_ProjectRow step(int ahead) const;
    Progress progress() const;
    void refresh();
    void showGains();
    void showLevel(int level);
    void showFoods(const std::vector<int64_t>& foods);
    /// At the last level nothing is eaten any more.
    bool full() const { return step(1).ID == 0; }
    void feed(int64_t food);
    void onFed(const pb::FeedResp& resp);
    void animate(Progress from, Progress to);

    int64_t rid_ = 0;
};

}  // namespace game::character
