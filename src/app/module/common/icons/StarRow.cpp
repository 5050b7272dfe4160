/*
 * Builds a row of bright and dull stars, and builds it anew only when either count changes. The
 * number of children stands for the last `places`, so nothing else may be added to the row.
 */
#include "app/module/common/icons/StarRow.h"

#include <algorithm>

#include "engine/draw/Sprite.h"

namespace game::common {

using namespace engine;

void StarRow::setStars(int stars, int places) {
    constexpr int MOST = 32;  // the count may be another player's
    stars = std::clamp(stars, 0, MOST);
    places = std::clamp(places, stars, MOST);
    if (stars == stars_ && places == std::ssize(children())) return;
    stars_ = stars;
    removeChildren();

    double span = (places - 1) * options_.step;
    // Ten places at a step of 36 span 324; a limit of 180 brings the step down to 20.
    if (options_.span > 0) span = std::min(span, options_.span);
    const double step = places > 1 ? span / (places - 1) : 0;
    for (int i = 0; i < places; ++i) {
        const auto star = make<Sprite>(i < stars ? "View/Common/img/common_img_star.png"
                                                 : "View/Common/img/common_img_star_gray.png");
        star->setScale(options_.scale);
        star->setPosition(i * step - span * options_.align, 0);
        add(star);
    }
}

}  // namespace game::common
