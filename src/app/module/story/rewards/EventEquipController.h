#pragma once

#include <optional>

#include "app/components/TabRow.h"
#include "app/extension/mvc/Controller.h"

namespace game::story {

/// A present of the story: the player sees his leader in each piece, and takes one.
class EventEquipController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void createItem(engine::Node& piece, int64_t equip);
    void confirm();

    std::optional<TabRow> pieces_;
};

}  // namespace game::story
