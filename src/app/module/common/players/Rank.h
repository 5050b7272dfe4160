#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace game::common {

struct RankLook {
    std::string medal = "View/Common/kit/medal_{1}.png";  ///< of places 1 to 3
    std::string font = "rank";                            ///< see ImageNumber
};

/// A place in a ranking, in the middle of a holder and never larger than it: a medal for the first
/// three, digits for the others, a dash for 0, which is no place. Made at the first call.
void rankIn(engine::Node& holder, int64_t rank, const RankLook& look = {});

/// The number, or "Unranked" for 0.
std::string placeText(int64_t rank);

}  // namespace game::common
