#pragma once

#include "app/manager/SubController.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/arena/pvp/ladder/PvpLadderCell.h"
#include "app/module/common/lists/CellList.h"

namespace game::pvp {

/// The ladder: the player's rank and fights, the strip of those around him, and one button that
/// buys a fight, ends the rest or brings other opponents.
class PvpLadderController : public SubController {
public:
    PvpLadderController()
        : SubController({.title = "View/Common/txt/common_txt_pvp.png", .show_help = true}) {}

    GuideButton getGuideButton(std::string_view name) override;

private:
    struct Action {
        enum Kind { BUY, RESET, REFRESH } kind = BUY;
        int cost = 0;
        int64_t rest = 0;  ///< seconds
        bool operator==(const Action&) const = default;
    };
    enum class Wish { DETAIL, FIGHT };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override;
    void onBtnHelpClick() override;

    void fetch();
    void showStanding();
    void refreshTargetList();
    void updatePoints();

    Action action() const;
    void showAction();
    void act();
    void buyFight();
    void resetFight();

    /// Tells the player why he can't fight now.
    bool checkFightCD() const;
    void askForTarget(const PvpData::Target& target, Wish wish);
    void openDetailView(const PvpData::Target& target, PvpDetailOptions detail, Wish wish);
    void openRecords();
    void openCharts();

    common::CellList<PvpData::Target, PvpLadderCell>* strip_ = nullptr;
    int fightsLeft_ = 0;
    std::optional<Action> shownAction_;
};

}  // namespace game::pvp
