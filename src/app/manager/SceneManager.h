#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace game {

/// Of "SceneLoading", which covers the way into a town.
struct SceneLoadingOptions {
    std::vector<std::string> images;  ///< files to load, as a Preloader takes them
    bool request_camp = false;        ///< tells the stories first that the player is coming
    bool sounds = false;              ///< those of the town as well
};

/// Of "Main", the town.
struct MainOptions {
    std::weak_ptr<engine::Node> loading;  ///< the loading screen on top, which the town starts
};

/// The way back to the town, from wherever the player is.
void preloadMain();

}  // namespace game
