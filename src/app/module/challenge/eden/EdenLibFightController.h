#pragma once

#include <array>
#include <optional>

#include "app/manager/SubController.h"

namespace game::eden {

class EdenLibFightCell;

/// The cat lab: eight stages for the fragments of pets, which diamonds deal anew.
class EdenLibFightController : public SubController {
public:
    EdenLibFightController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    void showLab();
    /// From 1; 0 for none.
    void updateSelect(int index);
    void updateReward();
    /// Null without a selection, and for an empty cell.
    const EdenLibFightCell* selectedCell() const;
    void fight() const;

    std::array<EdenLibFightCell*, 8> cells_{};
    int selected_ = 0;
};

}  // namespace game::eden
