#pragma once

#include <string>

#include "engine/base/Json.h"

namespace game {

/// Values of any shape that each player leaves on this device (`ixo.state`), in plain sight in the
/// file "local_state.ixo". Unused.
class LocalState {
public:
    LocalState();

    /// An empty object for what was never saved.
    engine::Json get(const std::string& key) const;
    void save(const std::string& key, engine::Json value);

private:
    void load();

    engine::Json players_;  ///< by user name, then by key
};

}  // namespace game
