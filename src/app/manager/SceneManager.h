#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"

namespace game {

/// The screen SCENE_LOADING covers the way into a town or a battle. Its caller starts it, and
/// closes it when all is in its place.
class SceneLoading : public Controller {
public:
    /// Loads the files, and the sounds that were added to those to preload; then calls back.
    virtual void startQueue(std::function<void()> loaded) = 0;
    /// The caller has taken one of its own steps.
    virtual void onOtherComplete() = 0;
};

/// The files of a picture that may be cut into slices: "x.png" itself if it is there, then
/// "x_slice_1.png", "x_slice_2.png" …
std::vector<std::string> get_image_slices(const std::string& path);

/// The way back to the town, from wherever the player is.
void preloadMain();

}  // namespace game
