#pragma once

#include <map>
#include <vector>

#include "app/config/FunctionIds.h"
#include "app/extension/mvc/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game::character {

/// What the foster screens of the leader and of pets share: a row of tabs, each with a growth panel
/// that is made at its first visit and kept.
class FosterScreen : public SubController {
protected:
    enum class Growth { QUALITY, LEVEL, SKILL, STAR, TALENT, REBIRTH };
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

    /// From 1, locked or not.
    void showTab(int index) { tabBar_->select(index); }
    /// Fills the current panel and the frame anew.
    void refresh();

    int tab() const { return tabBar_->selected(); }
    common::TabBar& tabBar() const { return *tabBar_; }
    GuideButton tabButton(int index) const { return {tabBar_, &tabBar_->button(index)}; }
    /// What the current panel knows by that name.
    GuideButton panelButton(std::string_view name) const;

private:
    std::shared_ptr<GrowthPanel> makePanel(Growth growth);
    GrowthPanel* panel() const;
    const Tab& tabAt(int index) const { return tabs_.at(size_t(index) - 1); }
    /// All stars are lit, and their tab leads to the awakening.
    bool isAwakening(Growth growth) const;
    std::string labelOf(Growth growth) const;

    std::vector<Tab> tabs_;
    common::TabBar* tabBar_ = nullptr;
    std::map<int, GrowthPanel*> panels_;
};

}  // namespace game::character
