#pragma once

#include "app/extension/mvc/View.h"
#include "app/services/social/ChatManager.h"

namespace game::ex {
class RichLabelText;
}

namespace game::chat {

/// One message in its bubble: another player's from the left, the player's own from the right.
class ChatCell : public View {
public:
    static constexpr double BASE_HEIGHT = 100;

    ChatCell();

    /// Of the message's row in a list of this width. Its text is laid out for this only once.
    static double heightOf(ChatMessage& message, double width);
    void setData(ChatMessagePtr message, double width);
    const ChatMessagePtr& message() const { return message_; }

private:
    void showSpeaker();
    void showText();
    /// At a distance from the speaker's edge of the row, and from its top.
    void put(engine::Node& node, double inwards, double down) const;

    ChatMessagePtr message_;
    std::shared_ptr<ex::RichLabelText> words_;
};

}  // namespace game::chat
