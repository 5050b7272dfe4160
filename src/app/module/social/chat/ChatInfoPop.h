#pragma once

#include "app/module/social/friend/PlayerCard.h"
#include "app/services/social/ChatManager.h"

namespace game::chat {

/// The card of somebody who has spoken in the chat.
class ChatInfoPop : public friends::PlayerCard {
    void viewDidLoad() override;
    void init() override;

    void befriend();
    bool sameServer() const;

    PlayerBrief speaker_;
    bool known_ = false;  ///< the server has described him
};

}  // namespace game::chat
