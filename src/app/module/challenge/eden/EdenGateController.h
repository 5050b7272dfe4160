#pragma once

#include <optional>
#include <vector>

#include "app/components/CoverRotater.h"
#include "app/manager/SubController.h"

namespace game::eden {

/// A ring of seven cards, which lead to three of the cats and to their lab.
class EdenGateController : public SubController {
public:
    EdenGateController();

    bool guideReady() const override { return SubController::guideReady() && !cards_.empty(); }
    GuideButton getGuideButton(std::string_view name) override;

private:
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }

    void fetch();
    void onSynced();
    void initEden();
    void updateItems();
    void onCard(int index);

    std::vector<View*> cards_;  ///< none before the first reply
    CoverRotater ring_;
    /// The option `index` of this opening, until the ring has turned there.
    std::optional<int> wanted_;
};

}  // namespace game::eden
