#pragma once

#include <memory>

#include "app/module/story/figures/CharacterNPC.h"

/// How heroes stand to be chosen.
namespace game::create {

/// The circle below their feet turns and glimmers.
void turnCircle(engine::Node& circle);

/// A figure without a shadow on a node of the layout.
std::shared_ptr<story::CharacterNPC> addFigure(engine::Node& place, story::NPCOptions who);
/// The chosen one cheers, the others wait.
void showChosen(story::CharacterNPC& figure, bool chosen);

}  // namespace game::create
