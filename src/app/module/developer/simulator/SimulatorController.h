#pragma once

#include "app/components/figures/Character.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/developer/simulator/Options.h"

namespace game::simulator {

/// Shows one character's figure with all its actions, or one of its cards; or times how long the
/// figure of every character takes to build.
class SimulatorController : public Controller {
private:
    void viewDidLoad() override;
    void showFigure(const SimulatorDefine& define);
    void configAction(const char* name);
    /// Times the next character.
    void performTest();

    std::shared_ptr<Character> figure_;
    engine::TimerId timing_;
    size_t no_ = 0;
    double tm_ = 0;  ///< seconds so far
};

}  // namespace game::simulator
