#pragma once

#include <functional>

namespace game {

/// Prepares the login while the first picture still shows (`ixo.loginService`).
class LoginService {
public:
    /// Loads the moving pictures behind the login, one after the other.
    void cacheLoginAssets(std::function<void()> done);
};

}  // namespace game
