#pragma once

#include <string>
#include <variant>
#include <vector>

#include "app/config/table/Values.h"

namespace server {

class Role;

struct Letter {
    /// A row of MailTemp, which gives the words, the sender and, unless one is named, the reward.
    int64_t tempid = 0;
    std::vector<std::variant<int64_t, std::string>> params = {};  ///< for the places of its text
    /// For a letter that no table has.
    std::string title = {}, content = {}, sender = {};
    std::vector<game::ItemCount> reward = {};
    bool wordsOnly = false;  ///< without the reward of its row
};

/// Puts a letter into the role's `mail_list` and pushes it. Made-up players get none. Whoever
/// hands out its reward passes each entry to `Trade::give`.
///
///     sendMail(role, {.tempid = CUP_PRIZE, .params = {rank}, .reward = row.REWARD});
void sendMail(Role& role, const Letter& letter);
/// What was earned and never claimed, all of a kind together. Nothing is sent where nothing was
/// left.
void mailUnclaimed(Role& role, Letter letter);

}  // namespace server
