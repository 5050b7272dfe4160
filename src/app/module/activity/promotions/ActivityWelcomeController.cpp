/*
 * Leads through a short run of pictures by taps and closes after the last.
 */
#include "app/module/activity/promotions/ActivityWelcomeController.h"

#include "engine/draw/Sprite.h"

namespace game::activity {

void ActivityWelcomeController::viewDidLoad() {
    view().click("meButton", [this] { next(); });
}

void ActivityWelcomeController::next() {
    constexpr int SLIDES[] = {1, 2, 1, 2};
    // The first tap already moves to position 1; the fourth reaches 4 and closes.
    if (++position_ >= std::size(SLIDES)) return close();
    view().get<engine::Sprite>("slide").setPicture("View/ActivityUI/activity_" +
                                                   std::to_string(SLIDES[position_]) + ".png");
}

}  // namespace game::activity
