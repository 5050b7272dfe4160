#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game {

/// What the device remembers (`ixo.sets`), as far as the player's records need it.
class GameSettings {
public:
    virtual ~GameSettings() = default;

    // For the player's role alone: see UserInfoCache::ID.
    virtual std::optional<std::string> getRole(std::string_view key) const = 0;
    virtual void addToRole(std::string_view key, std::string value) = 0;
    /// Writes what was added.
    virtual void save() = 0;
};

}  // namespace game
