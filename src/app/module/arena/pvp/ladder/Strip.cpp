/*
 * Sorts the targets by rank, moves the last robot among them towards the card nearest to ownRank,
 * and tells which card should end the first view.
 */
#include "app/module/arena/pvp/ladder/Strip.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"

namespace game::pvp {

Strip arrangeTargets(std::vector<PvpData::Target> targets, int ownRank) {
    using Target = PvpData::Target;
    if (targets.empty()) return {};
    std::ranges::stable_sort(targets, {}, &Target::rank_idx);
    const auto distance = [&](const Target& each) {
        return std::abs(int64_t(each.rank_idx) - ownRank);
    };
    const int nearest = int(std::ranges::min_element(targets, {}, distance) - targets.begin()) + 1;

    const auto robot = std::find_if(targets.rbegin(), targets.rend(), [](const Target& each) {
        return robotOf(*ixo.data, each.data.username);
    });
    if (robot != targets.rend()) {
        Target moved = std::move(*robot);
        targets.erase(std::next(robot).base());
        // With nearest 6 the robot becomes card 4; with nearest 3, 3 - 2 isn't above 1, so it
        // becomes card 3.
        const int place = nearest - 2 > 1 ? nearest - 2 : nearest;
        targets.insert(targets.begin() + place - 1, std::move(moved));
    }
    // Without a rank of his own, the player sees the strip's end.
    const int last = ownRank ? nearest : int(targets.size());
    return {std::move(targets), last};
}

}  // namespace game::pvp
