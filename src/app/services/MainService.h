#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace game {

/// The town (`ixo.ms`): what it is busy with, for whoever would open something by itself, and what
/// it looks like.
class MainService {
public:
    virtual ~MainService() = default;

    /// A story is being told.
    virtual bool hasActiveEvent() const = 0;
    /// A tutorial leads the player.
    virtual bool hasActiveGuide() const = 0;

    /// The pictures and animations of a campsite's surroundings, as a Preloader takes them.
    virtual std::vector<std::string> mapAssets(int64_t campsite) const = 0;
};

}  // namespace game
