#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "app/extension/mvc/View.h"

namespace game::story {

/// Somebody in a lower corner of the screen who says one thing in a bubble. It takes no touches.
class SpeakerBubble : public View {
public:
    struct Saying {
        std::string words;
        int64_t cid = 0;  ///< 0 for the usual speaker
        bool left = true;
        bool goOn = true;  ///< a small arrow says that a tap goes on
    };

    SpeakerBubble();

    void say(const Saying& saying);
    void hide();

private:
    static void showSpeaker(engine::Node& side, const Saying& saying);
    static void showBubble(engine::Node& side, const Saying& saying);
};

/// The same in a battle's story, where a tap anywhere calls back and removes it.
class Bubble2Dialog : public SpeakerBubble {
public:
    Bubble2Dialog(const Saying& saying, std::function<void()> callback);
};

}  // namespace game::story
