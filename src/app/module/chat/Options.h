#pragma once

#include <cstdint>
#include <string>

#include "app/extension/mvc/Screen.h"

/// The chat.
namespace game::chat {

struct ChatOptions {
    int index = 1;       ///< 1 world, 2 private, 3 guild, 7 competition, 8 influence, 9 wedding
    bool clear = false;  ///< a change of tab empties the input

    // The partner of a private chat.
    std::string username, nickname;
    int64_t image = 0;
    int vip = 0;
};
inline constexpr Screen<ChatOptions> CHAT{"Chat"};

}  // namespace game::chat
