#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// How a battle ends: a banner, and five stars that fly into place. Those that the player hasn't
/// earned are carried off by thieves. Result screens derive from it and add what was won:
///
///     void viewDidLoad() override {
///         const bool win = arguments(GROUP_BATTLE_RESULT).win;
///         initEffect({.show_star = false, .over = !win});
///         playEffect(win ? std::optional(0) : std::nullopt, [this] { reveal(); });
///     }
class ResultController : public Controller {
protected:
    struct Banner {
        bool show_star = true;
        bool over = false;  ///< it is over without a winner
    };
    void initEffect(Banner banner);
    /// The banner is its way of coming in.
    void adjust(ScreenOptions& options) override { options.viewTransition = ViewTransition::NONE; }

    /// The banner, then `revealed`. Without it the stars follow, and then `starred`.
    void playEffect(std::optional<int> stars, std::function<void()> revealed = {},
                    std::function<void()> starred = {});
    void playGetStarEffect(int stars, std::function<void()> starred = {});
    /// Halts it all where it is.
    void stopEffect();

    /// From the start of the banner until all stars stand: the screen takes no taps. A screen that
    /// passes a `revealed` callback clears it itself.
    bool lock = false;
    /// The layer with the banner and its parts, above the screen's own view.
    View& effect() const { return *effect_; }

private:
    void flash(std::function<void()> next);
    void burst(const char* particles);
    void flyIn(int star);

    // The thieves (StarThieves.cpp).
    static constexpr int MOST_STOLEN = 4;
    void playStealStarEffect(int count);
    void effectForNoStar(int thief, int count);
    void showBubbleDialog(int thieves);

    std::shared_ptr<View> effect_;
    bool won_ = true;
};

}  // namespace game::common
