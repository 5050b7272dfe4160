#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// Who a letter is from. One that lasts can't be deleted where it is read.
enum class MailType : int { SYSTEM, LASTING, SIGNED, GUILD };

/// A letter that the server sends by its number, with what goes into its places.
struct MailTempRow {
    static constexpr const char* TABLE = "MailTemp";
    int64_t ID = 0;  ///< or the stage of a boss, for whoever strikes the last blow
    TextId TITLE;
    TextId CONTENT;
    TextId CONTENT1;  ///< another wording, which the server may ask for
    TextId FOOT;      ///< who signs it
    std::vector<ItemCount> REWARD;
    COLUMNS(MailTempRow, ID, TITLE, CONTENT, CONTENT1, FOOT, REWARD)
};

}  // namespace game
