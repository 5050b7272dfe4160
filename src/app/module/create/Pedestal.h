#pragma once

#include <memory>

#include "app/module/event/CharacterNPC.h"

/// How heroes stand to be chosen.
namespace game::create {

/// The circle below their feet turns and glimmers.
void turnCircle(engine::Node& circle);

/// A figure without a shadow on a node of the layout.
std::shared_ptr<event::CharacterNPC> addFigure(engine::Node& place, event::NPCOptions who);
/// The chosen one cheers, the others wait.
void showChosen(event::CharacterNPC& figure, bool chosen);

}  // namespace game::create
