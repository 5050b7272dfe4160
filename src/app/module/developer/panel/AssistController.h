#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"

namespace game::developer {

/// The developer panel: levels, jobs, chapters and commands for the server, at a tap each.
class AssistController : public Controller {
public:
    struct Shortcut {
        std::string label;
        std::function<void()> act;
        std::string icon = {};
    };

private:
    void viewDidLoad() override;
    void fillRow(const char* holder, std::vector<Shortcut> shortcuts);
    void sendCommand();
};

}  // namespace game::developer
