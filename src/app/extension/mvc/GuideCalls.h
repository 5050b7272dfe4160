#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace game {

/// A screen is this too when guides call functions of it by name (`u_func`).
class GuideCalls {
public:
    virtual ~GuideCalls() = default;
    /// Does nothing for a name that the screen doesn't know.
    virtual void guideCall(std::string_view func, std::span<const int64_t> args) = 0;
};

}  // namespace game
