#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/common/rulers/Options.h"

namespace game::influence {

/// A full screen of the war: its navigation bar has a countdown, and for a member his ore and his
/// faction in place of the money.
class InfSubController : public SubController {
protected:
    struct Frame {
        std::string title;                           ///< a picture
        std::optional<common::InfRules> rules = {};  ///< the page that the help icon opens
        bool showTitle = true;                       ///< ore and faction; else diamonds and stamina
        bool toRanks = true;                         ///< the ranks open when the war ends
        double levelSize = 18;                       ///< font size of the faction's level
    };
    explicit InfSubController(Frame frame);

    void init() override;
    void onEnter() override;
    /// At each opening, and when the game's clock has reached another second.
    virtual void tick();
    /// On the bar.
    void showText(const std::string& text);

private:
    std::shared_ptr<View> makeView() override;
    void adjust(ScreenOptions& options) override { options.swallow = true; }
    void onBtnHelpClick() override;
    void showStanding();

    Frame frame_;
    std::shared_ptr<View> warBar_;
};

}  // namespace game::influence
