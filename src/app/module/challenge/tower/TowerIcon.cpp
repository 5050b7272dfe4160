/*
 * Draws fighters as small heads with life bars; a row keeps a copy of what it last drew and
 * rebuilds its icons only when the new list differs from it.
 */
#include "app/module/challenge/tower/TowerIcon.h"

#include <algorithm>
#include <cmath>

#include "app/module/common/icons/Icons.h"
#include "engine/ui/Bar.h"

namespace game::tower {

using namespace engine;

void TowerIcon::setData(const TowerFighter& fighter, bool monster) {
    const IconData head{.id = fighter.C_ID, .qua = monster ? std::optional(0) : std::nullopt};
    common::charIconIn(get("icon"), {.data = head}).setIsDead(fighter.left_hp <= 0);
    // Rounded down, so that 99.9 percent shows as 99 and a full bar means no life is missing.
    get<Bar>("hp").setPercent(std::floor(percentOf(fighter.left_hp, fighter.max_hp)));
}

void FighterRow::show(Node& holder, const std::vector<TowerFighter>& fighters, bool monsters) {
    constexpr double APART = 70;
    const auto looksAlike = [](const TowerFighter& a, const TowerFighter& b) {
        return a.C_ID == b.C_ID && a.left_hp == b.left_hp && a.max_hp == b.max_hp;
    };
    // Neither the holder nor the monsters flag is compared, so a row has to stay with one holder
    // and one side.
    if (std::ranges::equal(fighters, shown_, looksAlike)) return;
    shown_ = fighters;
    holder.removeChildren();
    for (size_t i = 0; i < fighters.size(); ++i) {
        const auto icon = make<TowerIcon>();
        icon->setName("fighter_" + std::to_string(i + 1));
        icon->setScale(0.7);
        icon->setX(APART * double(i));
        holder.add(icon);
        // Runs a frame later, so it takes a copy of the fighter and not a reference into the
        // caller's list.
        icon->nextFrame("fill", [icon = icon.get(), fighter = fighters[i], monsters] {
            icon->setData(fighter, monsters);
        });
    }
}

}  // namespace game::tower
