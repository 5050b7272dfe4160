#pragma once

#include <optional>
#include <vector>

#include "app/model/heroes/Account.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game::combat {

/// A side of heroes.
struct Team {
    struct Member {
        int idx = 0;  ///< the slot, 1 to 10
        CharacterRecord role;
        std::optional<Account> account;  ///< its own, in a team of several players
    };
    std::vector<Member> role_list;
    Account account;
};

}  // namespace game::combat
