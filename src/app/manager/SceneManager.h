#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"

namespace game {

/// Of "SceneLoading".
struct SceneLoadingOptions {
    std::vector<std::string> images;  ///< files to load, as a Preloader takes them
    int otherCount = 0;               ///< further steps, which the caller takes himself
    bool request_camp = false;        ///< tells the stories first that the player is coming
    bool sounds = false;              ///< those of the town as well
};

/// The screen "SceneLoading" covers the way into a town or a battle. Its caller starts it, and
/// closes it when all is in its place.
class SceneLoading : public Controller {
public:
    /// Loads the files, and the sounds that were added to those to preload; then calls back.
    virtual void startQueue(std::function<void()> loaded) = 0;
    /// The caller has taken one of his own steps.
    virtual void onOtherComplete() = 0;
};

/// Of "Main", the town.
struct MainOptions {
    std::weak_ptr<engine::Node> loading;  ///< the SceneLoading on top, which the town starts
};

/// The way back to the town, from wherever the player is.
void preloadMain();

}  // namespace game
