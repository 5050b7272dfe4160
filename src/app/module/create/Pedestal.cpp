/*
 * Sets up the figures and the circle for choosing a hero, with animations that run on without end.
 */
#include "app/module/create/Pedestal.h"

namespace game::create {

using namespace engine;

void turnCircle(Node& circle) {
    // Turning and fading run side by side: a full turn takes 16 seconds, a fade down and up 2.
    circle.run(act::forever(act::sequence(act::rotateTo(8, 180), act::rotateTo(8, 360))));
    circle.run(act::forever(act::sequence(act::fadeTo(1, 255 / 2.0), act::fadeTo(1, 255))));
}

std::shared_ptr<event::CharacterNPC> addFigure(Node& place, event::NPCOptions who) {
    who.shadow = false;
    const auto figure = make<event::CharacterNPC>(std::move(who));
    place.add(figure);
    return figure;
}

void showChosen(event::CharacterNPC& figure, bool chosen) {
    figure.playAction(chosen ? action::WIN : action::IDLE, {.loop = event::NPCAction::ENDLESS});
}

}  // namespace game::create
