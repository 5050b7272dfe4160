#pragma once

#include <array>
#include <memory>
#include <optional>

#include "app/config/heroes/LeaderIds.h"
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

    void choose(Sex sex);
    void rollName();
    void create();
    void back();

    struct Novice {
        Sex sex = Sex::MAN;
        std::shared_ptr<story::CharacterNPC> figure;
        engine::NodePtr card;
        engine::Node* circle = nullptr;
    };
    std::array<Novice, 2> novices_;
    std::optional<Sex> sex_;  ///< of the chosen one
};

}  // namespace game::create
