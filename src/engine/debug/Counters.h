#pragma once

#include <map>
#include <string>
#include <vector>

namespace engine::debug {

struct TextureUse {
    std::string name;
    int width, height;
    long holders;  ///< nodes and caches
};

/// What the engine holds and does at the moment.
struct Counters {
    std::map<std::string, int> nodes;  ///< all that live, by kind
    std::vector<TextureUse> textures;
    int timers = 0;
    int actions = 0;
    int drawCalls = 0;  ///< of the last frame, as its time
    double frameSeconds = 0;
    int errors = 0;  ///< caught since the start

    std::string toText() const;
};
Counters counters();

}  // namespace engine::debug
