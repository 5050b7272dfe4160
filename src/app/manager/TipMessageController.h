#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/events/EventManager.h"
#include "engine/scene/Node.h"

namespace game {

/// Toasts (`ixo.tips`): a line on a dark strip that comes up in the middle of the screen and fades
/// away after two seconds. The newest stands in the centre, older ones above it.
class TipMessageController {
public:
    /// Also listens to PLAYER_NOTICE, and shows it with its sound.
    TipMessageController();

    /// The text may have marks in it: see RichLabelText.
    void show(const std::string& text);

private:
    ListenerSet notices_;
    std::vector<std::weak_ptr<engine::Node>> toasts_;  ///< in their slots, the newest first
};

}  // namespace game
