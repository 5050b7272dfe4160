#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/config/Facing.h"
#include "engine/scene/Node.h"

namespace engine {
class FlipBook;
}

namespace game {

/// Hangs on a figure that can speak:
///
///     figure.attach<IDialogBubble>().setDialogBubbleBody(body, {120, 200});
class IDialogBubble {
public:
    /// The bubbles come above a body of this size; before that there are none.
    void setDialogBubbleBody(engine::Node& body, engine::Size size);

    struct Saying {
        std::vector<int64_t> msg;    ///< ids of texts, one of which is said
        Facing dir = Facing::RIGHT;  ///< see BubbleDialog
        double clear = 1;
        std::function<void()> callback = {};
    };
    void showDialogBubble(const Saying& saying);

private:
    engine::NodePtr top_;
};

/// Hangs on a figure that can show an emotion above its head, one at a time.
class ISmileBubble {
public:
    void setSmileBubbleBody(engine::Node& body, engine::Size size);

    struct Smile {
        int smile = 0;  ///< number of the emotion
        int loop = 1;   ///< how often it plays
        /// Always called, once: also when another emotion takes its place.
        std::function<void()> complete_callback = {};
    };
    void showSmileBubble(Smile smile);

private:
    void played();
    void end();

    engine::NodePtr top_;
    std::weak_ptr<engine::FlipBook> effect_;
    int left_ = 0;
    std::function<void()> complete_;
};

}  // namespace game
