/*
 * Adds single blows to a damage ranking, keeping it sorted and within its limit, and looks up a
 * player's place in it.
 */
#include "app/model/challenge/BossFight.h"

#include "app/config/challenge/BossRules.h"

namespace game {

void DamageRanking::count(const BossBlow& blow) {
    auto striker = std::ranges::find(list, blow.username,
                                     [](const Entry& entry) { return entry.role.username; });
    if (striker == list.end()) {
        // Sums are held for listed players only, so a newcomer to a full list is judged by this
        // one blow, and a tie doesn't let him in.
        if (list.size() >= DAMAGE_RANKING_PLACES && blow.damage <= list.back().damage) return;
        const RoleSnapshot snap{.image = blow.image,
                                .level = blow.level,
                                .nickname = blow.nickname,
                                .vip_level = blow.vip};
        striker = list.insert(list.end(), {.role = {.username = blow.username, .snap = snap}});
    }
    striker->damage += blow.damage;
    // Only he has moved: up, past those that he has overtaken.
    const auto place = std::ranges::upper_bound(list.begin(), striker, striker->damage,
                                                std::greater(), &Entry::damage);
    std::rotate(place, striker, striker + 1);
    if (list.size() > DAMAGE_RANKING_PLACES) list.pop_back();
}

int DamageRanking::placeOf(const std::string& username) const {
    const auto own =
        std::ranges::find(list, username, [](const Entry& entry) { return entry.role.username; });
    // Places count from 1; a player outside the list gets the rank stored beside it.
    return own == list.end() ? rank : int(own - list.begin()) + 1;
}

}  // namespace game
