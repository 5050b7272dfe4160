#pragma once

#include <string>

#include "app/extension/mvc/PopupBaseView.h"

namespace engine {
class TextField;
}

namespace game::town {

/// A new name for the role, for diamonds.
class MainEditController : public PopupBaseView {
private:
    void viewDidLoad() override;
    void closeSelf() override { popSelf(); }

    engine::TextField& input() const;
    void confirm();
    void rename(const std::string& name);
};

}  // namespace game::town
