#pragma once

#include <memory>
#include <vector>

#include "app/config/social/Marriage_Jiezhi.h"
#include "app/extension/mvc/Controller.h"

namespace game::marriage {

/// One ring on offer.
class RingItem : public View {
public:
    explicit RingItem(const Marriage_JiezhiRow& ring);

    /// What depends on the bag: the price line and the button.
    void refresh();

private:
    const Marriage_JiezhiRow& ring_;
};

/// The rings: one is bought here, and then taken to a proposal.
class RingBuyController : public Controller {
    void viewDidLoad() override;
    void init() override { refresh(); }
    void onLoginSuccess() override { refresh(); }

    void refresh();
    void propose(const Marriage_JiezhiRow& ring);
    void buy(const Marriage_JiezhiRow& ring);

    std::vector<std::shared_ptr<RingItem>> rings_;
};

}  // namespace game::marriage
