#pragma once

#include <array>
#include <memory>

#include "app/extension/mvc/Controller.h"

namespace game::story {
class CharacterNPC;
}

namespace game::create {

/// A new role: one of the two novices, and a name.
class CreateUIController : public Controller {
private:
    void viewDidLoad() override;
    void onEnter() override;

    /// By the number under which the server knows the novice.
    void choose(int image);
    void rollName();
    void create();
    void back();

    struct Novice {
        int image = 0;
        std::shared_ptr<story::CharacterNPC> figure;
        engine::NodePtr card;
        engine::Node* circle = nullptr;
    };
    std::array<Novice, 2> novices_;
    int image_ = 0;
};

}  // namespace game::create
