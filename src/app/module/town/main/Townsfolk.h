#pragma once

#include "app/module/town/main/Scene.h"

/// The NPCs whom the player finds on the road when he comes into a campsite.
namespace game::town {

/// Those who always stand there.
void createFixNPCs(Scene& town, Story& story, const CampRow& camp);
/// As a story's step has left them; after the fixed ones.
void restoreEventNPCs(Scene& town, Story& story, const Snapshot& snapshot);

}  // namespace game::town
