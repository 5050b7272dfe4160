#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game {

/// What the device remembers (`ixo.sets`): texts by name, in selections that keep apart what
/// belongs to the device, to an account and to a role.
class GameSettings {
public:
    virtual ~GameSettings() = default;

    static constexpr std::string_view DEFAULT = "default";
    virtual std::optional<std::string> get(std::string_view key,
                                           std::string_view selection = DEFAULT) const = 0;
    /// Changes are written by `save`, many at once.
    virtual void add(std::string_view key, std::string value,
                     std::string_view selection = DEFAULT) = 0;
    virtual void remove(std::string_view key, std::string_view selection = DEFAULT) = 0;
    virtual void removeSelection(std::string_view selection) = 0;  ///< unused
    virtual void save() = 0;

    // For the player's role alone, and for the account: see UserInfoCache::ID and ACC.
    std::optional<std::string> getRole(std::string_view key) const { return get(key, role()); }
    void addToRole(std::string_view key, std::string value) { add(key, std::move(value), role()); }
    void removeByRole(std::string_view key) { remove(key, role()); }
    /// Unused.
    std::optional<std::string> getAcc(std::string_view key) const { return get(key, account()); }
    void addToAcc(std::string_view key, std::string value) {  ///< unused
        add(key, std::move(value), account());
    }

protected:
    virtual std::string role() const = 0;
    virtual std::string account() const = 0;
};

}  // namespace game
