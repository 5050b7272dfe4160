#pragma once

#include <vector>

#include "app/config/campaign/Fortress.h"
#include "app/extension/mvc/Controller.h"

namespace game::campaign {

/// The star chests of an area, one at a time, and the button that claims it.
class ChestUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;

    /// From 1; false when it is shown already or there is no such chest.
    bool showNum(int num, bool force = false);
    void showDrop();
    void getReward();

    int64_t area_ = 0;
    std::vector<StarChest> chests_;
    int num_ = 0;
};

}  // namespace game::campaign
