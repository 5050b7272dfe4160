#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/module/battle/Options.h"

namespace game::battle {

/// Two portraits face each other, and their lines are typed out one by one.
class TalkUIController : public Controller {
private:
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    const TalkOptions& wanted() const { return arguments(BATTLE_TALK); }
    void comeIn();
    void turnLights();

    /// Closes the screen after the last.
    void beginLine(size_t line);
    void update(double seconds);
    void next();
    void highlight(TalkOptions::Side side);
    void goOut();

    size_t line_ = 0;
    std::vector<std::string> characters_;  ///< of that line
    size_t shown_ = 0;
    double seconds_ = 0;
    TalkOptions::Side highlighted_ = TalkOptions::NONE;
    bool closing_ = false;
};

}  // namespace game::battle
