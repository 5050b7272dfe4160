/*
 * Fills a card's fixed companion slots from a list; companions beyond COMPANION_PLACES are left
 * out.
 */
#include "app/module/common/players/TeamIcons.h"

#include "app/module/common/icons/Icons.h"

namespace game::common {

void showCompanions(const engine::Node& card, const std::vector<IconData>& companions,
                    const Call<int64_t>& tapped) {
    for (size_t place = 0; place < COMPANION_PLACES; ++place) {
        engine::Node& holder = card.get("pet_" + std::to_string(place + 1));
        if (place >= companions.size()) {
            // A card that is filled again may still hold a former companion here.
            holder.removeChildren();
            continue;
        }
        const IconData& companion = companions[place];
        CharIcon& icon = charIconIn(holder, {.data = companion, .showBgIfNoData = true});
        // Copies the callback and the id, since both arguments may be gone by the time of the tap.
        if (tapped) icon.onClick([tapped, id = companion.id] { tapped(id); });
    }
}

}  // namespace game::common
