#pragma once

#include <vector>

#include "app/config/heroes/Units.h"
#include "app/manager/SubController.h"

namespace game::ex {
class TableNode;
}

namespace game::pet {

class PetCell;
class UITab;

/// Every pet of the game, two in a row: those that can be made, the player's own, and below a line
/// the missing ones. Other screens let the player pick one of the own.
class PetMainController : public SubController {
public:
    PetMainController();
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { rebuild(true); }

    void rebuild(bool keepPlace);
    /// Scrolls to a pet, at which the next guide then points.
    void locate(int64_t rid);
    /// In `list_`; -1 for a pet that isn't there.
    int placeOf(int64_t rid) const;
    bool isSeparator(int row) const;

    engine::NodePtr makeRow();
    void fillRow(engine::Node& row, int number) const;

    void tapped(const PetCell& cell);
    void pick(int64_t rid);
    void openPanel(int64_t rid);
    static void merge(int64_t rid);

    ex::TableNode* table_ = nullptr;
    UITab* tabs_ = nullptr;
    std::vector<int64_t> list_;  ///< pets and separator markers
    bool picking_ = false;
    Job index_ = Job::GENERAL;  ///< whose pets are listed; GENERAL for all
    int guideTarget_ = 0;
};

}  // namespace game::pet
