#pragma once

#include <functional>

#include "app/manager/SubController.h"
#include "app/model/challenge/BossFight.h"
#include "app/module/common/lists/CellList.h"

namespace game {
struct CharacterLook;
struct CharacterRecord;
struct Formation;
}  // namespace game

namespace game::challenge {

/// Asks for the day's first fifty.
void fetchTrialRanking(std::function<void(const DamageRanking&)> done);

/// The players who have dealt the most damage today, side by side.
class DevilTrialsRankUIController : public SubController {
public:
    DevilTrialsRankUIController();

private:
    void viewDidLoad() override;
    void init() override;

    common::CellList<DamageRanking::Entry>* list_ = nullptr;
};

/// One of them, with guild and team.
class DevilTrialsRankInfoUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void refresh(const CharacterLook& leader, const std::string& guild, const Formation& team,
                 const std::vector<CharacterRecord>& pets);
};

/// What the ranks earn, and what the player's own would.
class DevilTrialsRuleUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::challenge
