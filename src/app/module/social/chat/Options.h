#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "app/extension/mvc/Screen.h"
#include "app/model/PlayerBrief.h"
#include "app/services/social/ChatLink.h"

namespace game {
struct ChatMessage;
}

/// The chat.
namespace game::chat {

struct ChatOptions {
    int index = 1;       ///< 1 world, 2 private, 3 guild, 7 competition, 8 influence, 9 wedding
    bool clear = false;  ///< a change of tab empties the input

    PlayerBrief partner = {};  ///< of a private chat

    std::optional<ChatLink> link = {};  ///< for the next message
};
inline constexpr Screen<ChatOptions> CHAT{"Chat"};

struct WarChatOptions {
    int64_t gid = 0;  ///< the guild whose territory it is
    int index = 1;    ///< the tab, 1 or 2
};
inline constexpr Screen<WarChatOptions> CHAT_UF{"ChatUF"};

struct ChatInfoOptions {
    std::shared_ptr<const ChatMessage> chat = {};  ///< whose speaker the card shows
};
inline constexpr Screen<ChatInfoOptions> CHAT_INFO{"ChatInfo"};

struct LinkOptions {
    ChatLink val = {};
};
inline constexpr Screen<LinkOptions> PET_LINK{"PetLink"};
inline constexpr Screen<LinkOptions> EQUIP_LINK{"EquipLink"};
inline constexpr Screen<LinkOptions> ITEM_LINK{"ItemLink"};
inline constexpr Screen<LinkOptions> CARD_LINK{"CardLink"};

}  // namespace game::chat
