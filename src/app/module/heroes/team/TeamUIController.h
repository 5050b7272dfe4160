#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/team/LineUp.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/heroes/team/Scene.h"
#include "app/module/heroes/team/TeamSlots.h"

namespace game::common {
class PowerIndicator;
}

namespace game::team {

/// The formation screen: the player chooses who fights and where they stand, and then starts the
/// battle or only saves the formation.
class TeamUIController : public Scene {
public:
    TeamUIController();

    void startBattle() override;
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    const TeamOptions& wanted() const { return arguments(TEAM); }
    void loadEffects();
    void showHints();

    // The roster and the line-up.
    void selectTab(size_t tab);
    void reloadRoster();
    void fillIcon(View& cell, const Entry& entry);
    void onIconClick(const Entry& entry);
    bool addToTeam(const Entry& entry);
    void onBtnAutoClick();
    void updateTeam(TeamSlots::Arrival arrival);

    // The ways out.
    void onBtnBattleClick();
    void onBtnCloseClick() override;
    bool leavingCosts() const override { return wanted().disableBattle; }
    void fight();
    /// Closes the screen once the server has the formation.
    void save(std::function<void()> saved = {});
    void saveTeamList();
    void enterSeason();
    void backToCompetition();

    std::unique_ptr<LineUp> lineUp_;
    std::shared_ptr<TeamSlots> slots_;
    common::CellList<const Entry*>* list_ = nullptr;
    std::shared_ptr<common::PowerIndicator> power_;
    std::optional<Job> job_;  ///< of the tab; none for all
    int refusals_ = 0;        ///< of the line-up as it stands
};

}  // namespace game::team
