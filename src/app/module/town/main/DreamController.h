#pragma once

#include <memory>

#include "app/extension/mvc/Controller.h"

namespace engine {
class Video;
}

namespace game::town {

/// The prologue of a new role: a film on a phone, a few words anywhere else. Then the town.
class DreamController : public Controller {
private:
    void viewDidLoad() override;
    void onEnter() override;
    void onExit() override;

    void playFilm();
    void playover();

    std::shared_ptr<engine::Video> video_;
};

}  // namespace game::town
