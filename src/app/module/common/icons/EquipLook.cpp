/*
 * Maps plain numbers to looks for equipment: a quality to its effect, a seat to its empty picture,
 * and a star count to a bar's picture and filling.
 */
#include "app/module/common/icons/EquipLook.h"

#include <iterator>

#include "engine/draw/Sprite.h"
#include "engine/ui/Bar.h"

namespace game::common {

const char* shineOf(int quality) {
    if (quality >= 7) return "164001_3";
    if (quality == 6) return "164001_1";
    return quality == 5 ? "164001_2" : nullptr;
}

std::string emptySlot(int seat) {
    constexpr int SEATS = 8;
    const std::string number = seat >= 1 && seat <= SEATS ? "_" + std::to_string(seat) : "";
    return "View/Common/other/common_item_icon_bg" + number + ".png";
}

void showEquipStars(engine::Bar& bar, engine::Sprite& back, int star) {
    constexpr const char* TIERS[] = {"star", "moon", "sun"};
    constexpr int STEPS = 10, TIER = STEPS + 1;  // a tier begins with an empty bar
    if (const auto tier = size_t(star / TIER); tier < std::size(TIERS)) {
        const std::string picture = std::string("View/EquipUI/equip_pcs_") + TIERS[tier];
        bar.setPicture(picture + ".png");
        back.setPicture(picture + "_bg.png");
    }
    // Star 10 fills the star bar, 11 shows an empty moon bar, and 15 leaves 15 % 11 = 4, a moon
    // bar at 40 percent.
    bar.setPercent(100.0 * (star % TIER) / STEPS);
}

}  // namespace game::common
