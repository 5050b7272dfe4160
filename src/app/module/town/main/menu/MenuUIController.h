#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>

#include "app/extension/mvc/Controller.h"
#include "app/module/town/main/menu/MenuRow.h"
#include "app/module/town/main/menu/NoticeButtons.h"

namespace game::town {

struct Feature;

/// The main menu, which lies over the town and lets the touches beside its buttons through. Its
/// feature buttons unfold from the hand in the corner.
class MenuUIController : public Controller {
public:
    void setMenuVisible(bool visible);
    bool menuVisible() const { return view().visible(); }

    enum class NavState { CLOSED, OPENED };
    /// Changes when a fold or unfold begins.
    NavState nav_state() const { return nav_state_; }
    bool moving() const { return moving_; }
    /// Folds or unfolds; ignored while either is under way.
    void onMenuHandClick(bool animated = true);
    /// Called at the end of each fold and of the next unfold, after which it is dropped.
    void setMenuHandle(std::function<void(NavState)> handle) { handle_ = std::move(handle); }
    /// Set by a guide that has unfolded the menu: the player's next choice folds it again.
    bool autoclose = false;

    /// Where coins, diamonds and stamina are counted: gains fly there.
    engine::Node& getOrunIcon() const { return view().get("zcoinButton"); }
    engine::Node& getDiamondIcon() const { return view().get("diamondButton"); }
    engine::Node& getPhypowerIcon() const { return view().get("phypower"); }
    /// On the screen.
    engine::Vec2 getBagPoint() const { return view().get("bagNode").toScreen({}); }

    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override;

    void initNav();
    MenuRow& rowOf(const Feature& feature);
    void updatePoint();
    void checkAutoClose();

    void unfold(bool animated);
    void fold(bool animated);
    void showHand(bool opened);
    /// Reveals the next newly opened function, or completes the unfold.
    void activeButton();
    void onOpenComplete();
    void onCloseComplete();

    std::optional<MenuRow> bottom_, right_;
    std::optional<NoticeButtons> notices_;
    NavState nav_state_ = NavState::CLOSED;
    bool moving_ = false;
    bool opening_ = false;          ///< it holds the UI lock
    std::deque<std::string> news_;  ///< screens that have opened since the last visit
    std::function<void(NavState)> handle_;
};

}  // namespace game::town
