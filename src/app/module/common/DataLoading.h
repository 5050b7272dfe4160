#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// Turns while the client waits for the server.
class DataLoading : public Controller {
    void init() override;
};

}  // namespace game::common
