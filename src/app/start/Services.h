#pragma once

#include <memory>

namespace game {

/// Everything that `ixo` points to: made in a fixed order when the game starts, each able to use
/// those before it, and gone when this is.
class Services {
public:
    Services();
    ~Services();
    Services(const Services&) = delete;
    Services& operator=(const Services&) = delete;

private:
    struct All;
    std::unique_ptr<All> all_;
};

}  // namespace game
