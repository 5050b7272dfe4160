#pragma once

#include <vector>

#include "app/module/common/results/ResultController.h"

namespace game::eden {

/// The end of a fight or sweep against a cat or the mascot: damage, coins or experience and items
/// slide in one after another.
class EdenResultController : public common::ResultController {
    void viewDidLoad() override;

    void fillLines();
    void slideIn(size_t line);
    void finish();

    std::vector<engine::Node*> lines_;  ///< those that have something to say
};

}  // namespace game::eden
