#pragma once

#include <map>
#include <vector>

#include "app/config/FunctionIds.h"
#include "app/config/heroes/growth/Growth.h"
#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game::character {

/// What the foster screens of the leader and of pets share: a row of tabs, each with a growth panel
/// that is made at its first visit and kept.
class FosterScreen : public SubController {
protected:
    struct Tab {
        Growth growth;
        int64_t function;   ///< what unlocks it
        const char* title;  ///< for the navigation bar; without one that stays as it is
    };

    explicit FosterScreen(std::vector<Tab> tabs);

    void viewDidLoad() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { refresh(); }

    /// Whom the screen shows: a pet or LEADER; 0 for nobody.
    virtual int64_t rid() const = 0;
    /// Tabs, red points and whatever else surrounds the panel.
    virtual void showFrame();
    virtual bool hasDot(Growth growth) const;

    /// Locked or not.
    void showTab(Growth growth) { tabBar_->select(numberOf(growth)); }
    /// Fills the current panel and the frame anew.
    void refresh();

    /// The tab that shows.
    Growth tab() const { return tabAt(tabBar_->selected()).growth; }
    void offerTab(Growth growth, bool offered) { tabBar_->setShown(numberOf(growth), offered); }
    GuideButton tabButton(Growth growth) const {
        return {tabBar_, &tabBar_->button(numberOf(growth))};
    }
    /// What the current panel knows by that name.
    GuideButton panelButton(std::string_view name) const;

private:
    std::shared_ptr<GrowthPanel> makePanel(Growth growth);
    GrowthPanel* panel() const;
    // Tabs are numbered from 1.
    const Tab& tabAt(int number) const { return tabs_.at(size_t(number) - 1); }
    int numberOf(Growth growth) const;
    /// All stars are lit, and their tab leads to the awakening.
    bool isAwakening(Growth growth) const;
    std::string labelOf(Growth growth) const;

    std::vector<Tab> tabs_;
    common::TabBar* tabBar_ = nullptr;
    std::map<int, GrowthPanel*> panels_;
};

}  // namespace game::character
