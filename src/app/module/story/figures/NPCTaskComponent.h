#pragma once

#include "app/components/figures/GameObject.h"
#include "app/extension/mvc/ClickHandler.h"

namespace game::story {

class CharacterNPC;

/// An NPC who has a task to give or to take back: it shows a mark, and a tap plays the task's talk
/// and settles it. Offers come first. With the last one the NPC goes back to its own life.
class NPCTaskComponent : public Behavior {
public:
    /// False when the NPC has no task for the player.
    static bool resumeTasks(CharacterNPC& figure);

private:
    void start() override;
    void destroy() override;

    CharacterNPC* figure_ = nullptr;
    ClickHandler::Tag tap_ = 0;
};

}  // namespace game::story
