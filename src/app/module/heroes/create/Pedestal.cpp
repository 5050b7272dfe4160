/*
 * Sets up the circle, figure and pose that the screens for choosing a role share.
 */
#include "app/module/heroes/create/Pedestal.h"

namespace game::create {

using namespace engine;

void turnCircle(Node& circle) {
    // Both actions run side by side: the turning has a cycle of 16 seconds, the fading between
    // half and full opacity one of 2.
    circle.run(act::forever(act::sequence(act::rotateTo(8, 180), act::rotateTo(8, 360))));
    circle.run(act::forever(act::sequence(act::fadeTo(1, 255 / 2.0), act::fadeTo(1, 255))));
}

std::shared_ptr<story::CharacterNPC> addFigure(Node& place, story::NPCOptions who) {
    who.shadow = false;
    const auto figure = make<story::CharacterNPC>(std::move(who));
    place.add(figure);
    return figure;
}

void showChosen(story::CharacterNPC& figure, bool chosen) {
    figure.playAction(chosen ? action::WIN : action::IDLE, {.loop = story::NPCAction::ENDLESS});
}

}  // namespace game::create
