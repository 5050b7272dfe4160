#pragma once

#include <cstdint>
#include <limits>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What the player is told for one `errcode` of a reply.
struct RefusalText {
    int64_t code;
    TextName text = {};   ///< none: nothing
    TextName title = {};  ///< with one it is a message box, else a toast
};
/// Stands for every code that has no row of its own.
inline constexpr int64_t OTHER_CODES = std::numeric_limits<int64_t>::min();

/// The table of one request: `const Refusals LEAVE{{1, "guild.busy_defending"}};`
using Refusals = std::vector<RefusalText>;

/// Shows the text of a code; for one that the table lacks, that it didn't work.
void tellRefusal(int64_t code, const Refusals& texts);

/// Whether a reply has an `errcode` other than 0, of which the player has then been told.
template <class Response>
bool refused(const Response& response, const Refusals& texts) {
    if (response.errcode() != 0) tellRefusal(response.errcode(), texts);
    return response.errcode() != 0;
}

}  // namespace game
