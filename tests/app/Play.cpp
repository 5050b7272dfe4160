/*
 * Opens a screen by its name and hands it back once it can be used. The row decides between scene
 * and pop-up; frames then run until the screen has opened, its animation is over and no loading
 * screen shows. Each stage that fails throws with the screen's name.
 */
#include "app/Play.h"

#include <stdexcept>

#include "app/manager/LayerManager.h"

using game::Controller;

namespace {

Controller* openAsItsKind(const game::ScreenRow& row, game::ScreenArguments arguments) {
    if (row.kind != game::ScreenKind::SCENE)
        return ixo.game->openUI(row.name, std::move(arguments));
    ixo.game->openScene(row.name, std::move(arguments));
    return ixo.layers->sceneLayer ? ixo.layers->sceneLayer->subForPath(row.path) : nullptr;
}

}  // namespace

Controller& Play::open(std::string_view name, game::ScreenArguments arguments) {
    const game::ScreenRow* const row = game::Screens::find(name);
    if (!row) throw std::logic_error("there is no screen " + std::string(name));
    Controller* const opened = openAsItsKind(*row, std::move(arguments));
    if (!opened) throw std::runtime_error(std::string(name) + " doesn't open: is it unlocked?");
    // Holds the screen while frames run: one that closes meanwhile loses its parent, and can still
    // be asked for it.
    const auto screen = std::static_pointer_cast<Controller>(opened->shared_from_this());
    const auto there = [&] {
        return screen->opened() && !screen->animating() && !shows("Loading");
    };
    if (!until(there) || !screen->parent())
        throw std::runtime_error(std::string(name) + " hasn't come in");
    frames(6);  // for what it has asked the server at once
    if (!screen->parent()) throw std::runtime_error(std::string(name) + " has closed by itself");
    return *screen;
}
