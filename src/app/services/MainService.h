#pragma once

namespace game {

/// What the town is busy with (`ixo.ms`): whoever would open something by itself asks first.
class MainService {
public:
    virtual ~MainService() = default;

    /// A story is being told.
    virtual bool hasActiveEvent() const = 0;
    /// A tutorial leads the player.
    virtual bool hasActiveGuide() const = 0;
};

}  // namespace game
