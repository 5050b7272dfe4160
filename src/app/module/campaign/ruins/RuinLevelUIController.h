#pragma once

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/Stage.h"
#include "app/extension/mvc/Controller.h"
#include "app/model/campaign/PveData.h"
#include "app/module/common/lists/CellList.h"

namespace game::campaign {

/// A ruin: its stages with their few fights a day, and its chest.
class RuinLevelUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    struct Level {
        const Stage_YijiRow* row = nullptr;
        bool available = false;  ///< the one before it is passed

        /// As never fought while the player has no record of it.
        StageRecord data() const;
        int passesLeft() const;
        /// "3/5"
        std::string times() const;
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { onStageSynced(); }

    void onStageSynced();
    void fillCell(View& cell, const Level& level, int index) const;
    void showLevel(int index, bool force = false);
    void showBoss(int64_t character);
    void showChest();

    const Level& showingLevel() const { return levels_->items().at(size_t(shown_)); }
    bool isNextLevelAvailable() const;
    int calStarCount() const;

    void battle();
    void sweep(int runs);
    void askForRestTimes();
    void claimChest(Controller& chest);

    const Fortress_YijiRow* ruin_ = nullptr;
    common::CellList<Level>* levels_ = nullptr;
    int shown_ = 0;
};

}  // namespace game::campaign
