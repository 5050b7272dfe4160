#pragma once

#include <memory>
#include <vector>

namespace game {

/// Everything that `ixo` points to: makes each announced Service in the order of the registry, and
/// ends them when it is destroyed.
class Services {
public:
    Services();
    ~Services();
    Services(const Services&) = delete;
    Services& operator=(const Services&) = delete;

private:
    /// Ends them newest first, also when a later one has failed to start.
    struct Running : std::vector<std::shared_ptr<void>> {
        ~Running() {
            while (!empty()) pop_back();
        }
    };
    Running running_;
};

}  // namespace game
